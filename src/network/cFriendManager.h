// Everybody whom the player knows: friends, and others by their member number.
#pragma once

#include <cstdint>
#include <string>

#include "core/NotBuilt.h"

struct tFriendInfo;

class cFriendManager {
public:
    static cFriendManager* getInstance() {
        static auto* const instance = new cFriendManager;
        return instance;
    }
    void Init() NOT_BUILT();                                      // nobody is known yet
    int64_t GetInviteSocialID() const NOT_BUILT(0);               // who invited the player; 0: nobody
    tFriendInfo* GetFriendInfoByMemberNo(int64_t member) const NOT_BUILT(nullptr);
    const tFriendInfo* GetNotFriendInfoByMemberNo(int64_t member) const NOT_BUILT(nullptr);
    void AddNotFriend(int64_t member, const std::string& nickname) NOT_BUILT();
};
