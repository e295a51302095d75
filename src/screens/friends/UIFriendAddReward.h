// What the player gets for friends whom he has invited, and for those who have come.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class UIFriendAddReward : public UISwallowPopup {
public:
    UIFriendAddReward();
    void createControl(UIResource* element) override;

private:
    void initRewardInfo();
    void updateRewardBtn();

    InstanceManager::Entry m_entry{"UIFriendAddReward", this};
};

// Those who have come.
class PopupInvitedFriend : public UISwallowPopup {
public:
    PopupInvitedFriend();
    void createControl(UIResource* element) override;
};
