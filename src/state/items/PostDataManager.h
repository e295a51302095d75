// What lies in the post box. The letters themselves belong to the screen that asks for them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "state/items/RewardPostData.h"

struct PostData {
    static constexpr int kMovie = 100;            // a kind: for watching an ad

    int postId = 0, postKind = 0;
    RewardType rewardType{};
    int64_t rewardValue = 0;                      // amount or id
    int rewardSecondValue = 0;                    // a friend's gift has gold and experience
    int rewardItemKind = -1, rewardItemCount = -1;
    std::string firstText, secondText;
    std::string expiry;                           // YYMMDDhhmmss
    std::string detail;                           // of a hero: his number in the table
    std::string message, title;                   // the title "0" is that of the reward's type
    RewardPostData reward;                        // its picture
    int64_t sender = 0;                           // his member number; 0 and 100 have no photo
};

// News: the letters have come, and one was taken.
struct PostsArrived {
    const std::vector<PostData>& posts;
};
struct PostTaken {
    enum Code { kPlain = 0, kMercenary = 1, kRealTicket = 3 };
    int code = kPlain;
    int kind = -1, value = -1;                    // what a box gave; -1: there was none
    int count = 1;                                // of it
};
struct PostRefused {};
struct PostCountChanged {
    int waiting;
};

class PostDataManager : public Lasting<PostDataManager, Until::otherPlayer> {
public:
    void forget() override { m_waiting = 0, m_hasMovie = false; }

    int getCheckPostCount() const { return m_waiting; }           // letters that wait; the HUD marks them
    void setCheckPostCount(int count);
    void letterCame() { setCheckPostCount(m_waiting + 1); }       // a reward is sent by post

    static bool canGetAllPostRewardType(RewardType type);         // "take all" takes it

    bool getAddMoviePost() const { return m_hasMovie; }           // an ad is among the letters
    void setAddMoviePost(bool on) { m_hasMovie = on; }

    // --- A second way: `setCheckPostCount`
    void decreasePostCount() { setCheckPostCount(m_waiting - 1); }

private:
    int m_waiting = 0;
    bool m_hasMovie = false;
};
