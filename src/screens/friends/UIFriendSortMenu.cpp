/*
 * Builds the small menu over the friend list from a table that ties a button's id to its caption
 * and its order. While the layout loads, an element found in the table becomes a button and the
 * others plain pictures. A tap closes the menu first and then hands the choice to the list, which
 * does the sorting or deleting.
 */
#include "screens/friends/UIFriendSortMenu.h"

#include "data/StringDefineDataManager.h"
#include "screens/friends/UIFriendList.h"

namespace {

struct Entry {
    const char *button, *caption;
    int kind;
};
// These share the field kind with cFriendManager's orders, so neither may equal one of them.
constexpr int kLevel = -1, kDelete = -2;
constexpr Entry kEntries[] = {{"friend_sort_LVD", "DESC_SORT_LVD", kLevel},
                              {"friend_sort_LVU", "DESC_SORT_LVU", kLevel},
                              {"friend_sort_Lumo", "DESC_SORT_HEART", cFriendManager::byMessenger},
                              {"friend_sort_Friend", "DESC_SORT_FRIEND", cFriendManager::byCross},
                              {"friend_sort_Alba", "DESC_SORT_ALBA", cFriendManager::byHelp},
                              {"friend_sort_Help", "DESC_SORT_HELP", cFriendManager::byOrder},
                              {"friend_sort_Delete", "DESC_SORT_DELETE", kDelete}};

// With the highest level first the menu offers to turn that order round, else to go back to it.
bool isFalling() { return cFriendManager::getInstance()->sortKind == cFriendManager::byLevel; }

}  // namespace

UIFriendSortMenu::UIFriendSortMenu(UIFriendList& list) : m_list(&list) {
    load("UI_Resources_brask/Xml/Friend_myfriend_tooltip1_List.xml");
    setPositionCenter();
}

void UIFriendSortMenu::createControl(UIResource* r) {
    const Entry* entry = firstOf(kEntries, [r](const Entry& one) { return r->id == one.button; });
    if (!entry) return void(createSprite(r->id.c_str()));
    // Of the two level buttons one is made: LVD while the list is byLevel, LVU under any other
    // order.
    if (entry->kind == kLevel && isFalling() != (r->id == "friend_sort_LVD")) return;
    addButton(r, textOf(entry->caption), {this, [this, entry] { onBtnSelect(entry->kind); }}, 11);
}

void UIFriendSortMenu::onBtnSelect(int kind) {
    // Taken before the menu closes, so that nothing afterwards reads a member of this object; it
    // is empty if the list has gone.
    const Ptr<UIFriendList> list(m_list.get());
    BackToGamePlay();
    if (!list) return;
    if (kind == kDelete) return list->onFriendEdit_Delete();
    list->onFriendEdit_Sort(kind != kLevel ? kind
                            : isFalling()  ? int{cFriendManager::byLevelRising}
                                           : int{cFriendManager::byLevel});
}
