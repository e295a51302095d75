// The menu of the friend list: its order, and the way to part with somebody.
#pragma once

#include "ui/UIBasePopup.h"

class UIFriendList;

class UIFriendSortMenu : public UIBasePopup {
public:
    explicit UIFriendSortMenu(UIFriendList& list);
    void createControl(UIResource* element) override;

private:
    void onBtnSelect(int kind);

    const Weak<UIFriendList> m_list;
};
