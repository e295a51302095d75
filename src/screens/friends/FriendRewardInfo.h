// Six rewards for invitations, one for each goal.
//
// Rests: only the tour opens it at present.
#pragma once

#include <array>

#include "data/InstanceManager.h"
#include "state/friends/cFriendManager.h"
#include "ui/UIBasePopup.h"

class FriendRewardInfo : public UISwallowPopup {
public:
    FriendRewardInfo();

private:
    struct Slot {
        Node *reward = nullptr, *touch = nullptr;  // children
    };
    void setDefaultContents();
    void addSlot(int place);
    void setDPState();
    void onBtnGetReward(int place);

    std::array<Slot, cFriendManager::kInviteRewards> m_slots;
    InstanceManager::Entry m_entry{"FriendRewardInfo", this};
};
