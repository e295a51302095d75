// The post box: letters with rewards. Money and the like are the player's at once, everything else when the server has
// answered.
#pragma once

#include <string>
#include <vector>

#include "data/InstanceManager.h"
#include "state/items/PostDataManager.h"
#include "ui/UIBasePopup.h"

class PopupPostBox : public UISwallowPopup {
public:
    PopupPostBox();
    void createControl(UIResource* element) override;

    void itemReceive(int postId);
    void allReceive();
    void removeMoviePostItem();                    // the ads among the letters, while no film is ready
    void addEffectMtrl(RewardType type, int index);  // it flies out of the box; those with an index wait their turn

private:
    void showPosts();
    void take(const std::vector<PostData>& posts); // they are his now
    void choose(const PostData& post);
    void taken(const PostTaken& news);
    void showTaken(const PostData& post, const PostTaken& news);
    void drop(const PostData& post);
    bool dropReturned();
    void askForAll();

    std::vector<PostData> m_posts, m_asked;        // the newest first; what the server is asked for
    bool m_isKnown = false;                        // the letters have come
    Label* m_count = nullptr;                      // a child
    InstanceManager::Entry m_entry{"PopupPostBox", this};
};
