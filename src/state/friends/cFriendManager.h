// Everybody whom the player knows: friends, and others by their member number.
#pragma once

#include <cstdint>
#include <string>

#include "core/NotBuilt.h"
#include "state/friends/tUserProfile.h"

struct tFriendInfo;

class cFriendManager {
public:
    static cFriendManager* getInstance() {
        static auto* const instance = new cFriendManager;
        return instance;
    }
    void Init() NOT_BUILT();                                      // nobody is known yet
    int64_t GetInviteSocialID() const NOT_BUILT(0);               // who invited the player; 0: nobody
    void setInviteCount(int count) NOT_BUILT();                   // friends who were invited
    void setInviteRewarded(int step) NOT_BUILT();                 // 0 to 5: this reward for invitations was taken
    tFriendInfo* GetFriendInfoByMemberNo(int64_t member) const NOT_BUILT(nullptr);
    const tFriendInfo* GetNotFriendInfoByMemberNo(int64_t member) const NOT_BUILT(nullptr);
    void AddNotFriend(int64_t member, const std::string& photo) NOT_BUILT();
    bool canCareFor(int64_t member) const NOT_BUILT(true);        // not yet today

    // --- Friends of the platform and of the messenger
    void AddFriendTemp(const std::string& name, const std::string& member, const std::string& photo) NOT_BUILT();
    // The kinds: 2 and 2 for one who plays, 1 and 1 for one who does not.
    void AddFriendLUMO(const std::string& name, const std::string& member, int kind, int socialKind,
                       const std::string& photo, bool refusesMessages, bool fromHost) NOT_BUILT();
    void AuthFriendInfo() NOT_BUILT();                            // makes the list below
    std::string GetMemberNoList() const NOT_BUILT({});            // what the request for the friends carries
    void addPhotoList(const std::string& member, const std::string& address) NOT_BUILT();
    std::string GetPicturePath(int64_t member) const NOT_BUILT({});  // empty without a photo
    bool isFromMessenger(int64_t member) const NOT_BUILT(false);  // a friend there
    void countInvitation() NOT_BUILT();                           // one more was sent
    // The player who was asked about last, or whose card is shown.
    tUserProfile& profile() { return m_profile; }
    // A friend in the game, favourite or not.
    bool isFavourite(int64_t member) const NOT_BUILT(false);
    std::string getMyGreeting() const NOT_BUILT({});              // of the player's own profile

private:
    tUserProfile m_profile;
};
