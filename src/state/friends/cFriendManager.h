// Everybody whom the player knows: friends, and others by their member number.
//
//     for (const auto& one : cFriendManager::getInstance()->list(FriendList::friends)) show(*one);
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "state/friends/tFriendInfo.h"
#include "state/friends/tUserProfile.h"

enum class FriendList {
    friends,      // in the game
    messenger,    // of the messenger, who are no friends in the game
    guild,        // friends who are in the player's guild
    favourites,
    requests,     // who want to be friends
    notAdded,     // whom the collection's messenger button has gathered
    found,        // by nickname
    recommended,
    visitors,     // the last ones
    invited,
    count
};

struct tBlockUserInfo {
    int64_t userId = 0;
    std::string nickname, photo;
};

// An entry of a guest book.
struct GUEST_BOOK_FILE {
    std::array<std::string, 6> texts;  // the second is the writer's member number, the fourth his photo
    int number = 0;
    const std::string& writer() const { return texts[1]; }
    const std::string& photo() const { return texts[3]; }
};

// What invitations are rewarded with, at so many friends.
struct FriendAddRewardData {
    int goal = 0;
    std::string reward, icon;
};

// How far the player has come with inviting: friends, and rewards that he has taken.
struct InviteCounts {
    int invited = 0, joined = 0, rewardsTaken = 0, joinRewardsTaken = 0;
};

class cFriendManager : public Lasting<cFriendManager, Until::otherPlayer> {
public:
    using Friend = std::shared_ptr<tFriendInfo>;

    cFriendManager() { Init(); }
    void Init();                                                  // the platform's friends are not known yet
    void forget() override;

    // --- The lists. One record may stand in several.
    const std::vector<Friend>& list(FriendList which) const { return m_lists[static_cast<size_t>(which)]; }
    void add(FriendList which, Friend one);                       // and keeps his photo's address
    void remove(FriendList which, int64_t userId);
    void clear(FriendList which) { m_lists[static_cast<size_t>(which)].clear(); }
    void ResetFriendList();                                       // before the server's list is read
    tFriendInfo* find(FriendList which, int64_t userId) const;
    void addGuildFriend(const Friend& one);                       // when he is a member of the player's guild
    void listGuildFriends();                                      // its members are others now
    bool isFriend(int64_t userId) const { return find(FriendList::friends, userId); }

    // --- Their orders
    enum SortKind { byLevel = 0, byHearts = 1, byCare = 2, byHelp = 3, byCross = 4, byMessenger = 5, byOrder = 6,
                    byLevelRising = 100 };
    int sortKind = byLevel;                                       // the player's choice
    void SortFaFriendListNew();                                   // the friends, by that choice
    void SortNotFaFriendList();                                   // who can be written to first

    // --- By member number. `AddFriend` and `AddNotFriend` change nothing for somebody who is there already.
    Friend AddFriend(const std::string& nickname, int64_t member);
    void AddNotFriend(int64_t member, const std::string& photo);
    bool isKnown(int64_t member) const { return GetFriendInfoByMemberNo(member) || GetNotFriendInfoByMemberNo(member); }
    tFriendInfo* GetFriendInfoByMemberNo(int64_t member) const;
    tFriendInfo* host() const;  // whose shop is shown; null for the own, or a stranger's
    const tFriendInfo* GetNotFriendInfoByMemberNo(int64_t member) const;
    tFriendInfo* GetFriendInfoByUserID(int64_t userId) const;
    bool isGameFriend(int64_t member) const;                      // not only of the messenger
    bool canCareFor(int64_t member) const;                        // not yet today
    bool isFavourite(int64_t member) const;
    bool isFromMessenger(int64_t member) const;                   // a friend there
    void FriendUserDataRefresh(int64_t userId, int orderState, int remainAlba);  // what he can be helped with

    // --- Friends of the platform and of the messenger
    void AddFriendTemp(const std::string& name, const std::string& member, const std::string& photo);
    // The kinds: 2 and 2 for one who plays, 1 and 1 for one who does not.
    void AddFriendLUMO(const std::string& name, const std::string& member, int kind, int socialKind,
                       const std::string& photo, bool refusesMessages, bool fromHost);
    void AuthFriendInfo(int64_t own);                             // makes the list below, his own number first
    void listMessengerFriends();                                  // who are no friends in the game
    const std::string& GetMemberNoList() const { return m_memberNumbers; }  // what the request for the friends carries

    // --- Photos, by member number or by user id
    void addPhotoList(const std::string& key, const std::string& address);
    std::string GetPicturePath(const std::string& key) const;     // empty without a photo
    std::string GetPicturePath(int64_t key) const { return GetPicturePath(std::to_string(key)); }

    // --- The player who was asked about last, or whose card is shown, and his guest book
    const tUserProfile& profile() const { return m_profile; }
    void AddUserProfile(const tUserProfile& profile);
    const tUserProfile& ownProfile() const { return m_ownProfile; }
    std::string getMyGreeting() const { return m_ownProfile.greeting; }
    std::vector<GUEST_BOOK_FILE> guestBook;
    int guestBookTotal = 0;

    // --- Blocked users
    std::vector<tBlockUserInfo> blockedUsers;
    bool findBlockUser(int64_t userId) const;

    // --- Invitations, and the rewards for them and for friends
    int64_t GetInviteSocialID() const { return m_inviter; }       // who invited the player; 0: nobody
    void SetInviteSocialID(int64_t member) { m_inviter = member; }
    void setInviteCount(int count) { m_invitations = count; }     // friends who were invited
    void countInvitation() { ++m_invitations; }                   // one more was sent
    int getInviteCount() const { return m_invitations; }
    static constexpr int kInviteRewards = 6;
    static int getRewardGoal_FriendInvite(int place);             // 5 to 40 friends; 0 past the end
    bool isInviteRewarded(int place) const;                       // from 0
    void setInviteRewarded(int step);                             // 1 to 6: this reward for invitations was taken
    void setFriendRewarded(int step);                             // 1 to 3: this one for friends
    int RestInviteFcnt() const;                                   // still missing for the next reward
    int RestAddFcnt() const;
    InviteCounts inviteCounts;
    std::vector<FriendAddRewardData> inviteRewards, inviteSuccessRewards;
    int addedFriends = 0;                                         // as the rewards for them count
    void InitSuccessRewardState(int joined);                      // so many of the invited have come
    int GetSuccessRewardCount(int place) const;                   // 1, 4 and 8
    bool GetSuccessRewardState(int place) const;

private:
    std::array<std::vector<Friend>, static_cast<size_t>(FriendList::count)> m_lists;
    std::map<int64_t, Friend> m_mapFriend, m_mapNotFriend, m_mapFriendTemp;  // by member number
    std::map<std::string, std::string> m_photos;                  // addresses
    std::string m_memberNumbers;
    tUserProfile m_profile, m_ownProfile;
    int64_t m_inviter = 0, m_lastWithoutGame = 0;
    int m_invitations = 0;
    std::array<bool, 3> m_friendRewards{}, m_successes{};         // which were taken, or reached
    std::array<bool, 6> m_inviteRewards{};
};
