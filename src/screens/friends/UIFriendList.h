// All friends, and the way into their shops.
#pragma once

#include "data/InstanceManager.h"
#include "engine/Widget.h"
#include "state/friends/cFriendManager.h"
#include "ui/UIBasePopup.h"

class UIFriendList : public UISwallowPopup, public engine::EditBoxDelegate {
public:
    UIFriendList();

    void createControl(UIResource* element) override;
    void editReturned(engine::EditBox* box) override;  // looks for this name
    void BackToGamePlay() override;

    // --- What its menu chooses
    void onFriendEdit();                             // opens or closes the menu
    void onFriendEdit_Sort(int kind);                // cFriendManager::SortKind
    void onFriendEdit_Delete();                      // friends leave at a tap, until the next call

private:
    enum Tab { kFriends, kFavourites, kRequests, kRecommended, kMessenger, kGuild };

    void addOwnCard(UIResource* element);
    void addHelpPanel(UIResource* element, const char* caption, Point at, Point anchor, int count, int most);
    void addOrders(UIResource* element);
    void addSearchBox();

    void show(int tab);
    void showTabs();
    void showList();
    std::string emptyText() const;
    void startSearch();
    void onBtnProfile();
    void onBtnInviteReward();

    int m_tab = kFriends;
    bool m_isSearching = false, m_isDeleting = false, m_wasAnswered = false;
    Label *m_count = nullptr, *m_delete = nullptr, *m_empty = nullptr;  // these are children
    engine::EditBox* m_name = nullptr;
    Ptr<CellList> m_list;
    InstanceManager::Entry m_entry{"UIFriendList", this};
};
