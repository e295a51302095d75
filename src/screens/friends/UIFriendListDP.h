// The card of somebody in the friend list. A tap leads into his shop.
#pragma once

#include "state/friends/cFriendManager.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/PopupCell.h"

struct FriendHelpChanged;

class UIFriendListDP : public PopupCell {
public:
    UIFriendListDP(UIBasePopup* list, cFriendManager::Friend one, bool isDeleting);

    void createControl(UIResource* element) override;
    bool touchEndedWithLocation(Point at) override;

private:
    bool isStranger() const;                       // the server is asked to make him a friend first
    void addBox(UIResource* element);
    void addPhoto(UIResource* element);
    void showHelp(const FriendHelpChanged& changed);
    void onBtnMainBox();
    void onBtnAddFriend();
    void invite();

    const cFriendManager::Friend m_friend;
    const bool m_isDeleting;
};
