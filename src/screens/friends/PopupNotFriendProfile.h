// The small card of another player, who may become a friend. A friend has one, too, over an open guest book.
#pragma once

#include "state/friends/tUserProfile.h"
#include "ui/UIBasePopup.h"

class PopupNotFriendProfile : public UISwallowPopup {
public:
    PopupNotFriendProfile(const tUserProfile& profile, bool isFriend);
    void createControl(UIResource* element) override;

private:
    void addFacts(UIResource* element);
    void showButtons();
    void onBtnAddFriend();
    void onBtnVisitFriend();

    const tUserProfile m_profile;
    const bool m_isFriend;
    Label *m_favourite = nullptr, *m_block = nullptr;  // these are children
};
