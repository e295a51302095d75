/*
 * Lists the blocked players, each with a button that asks for the block to be lifted. A tap
 * changes nothing here by itself: the row stays until BlockedUsersChanged arrives and setScroll
 * fills the list again from cFriendManager.
 */
#include "screens/friends/UIBlockUser.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "state/friends/FriendNews.h"
#include "state/friends/cFriendManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/lists/PopupCell.h"

namespace {

class UIBlockUserDP : public PopupCell {
public:
    UIBlockUserDP(UIBasePopup* list, const tBlockUserInfo& user)
        : PopupCell(list, "UI_Resources_Q/Xml/friend_block_list.xml"), m_user(user) {}

    void createControl(UIResource* r) override {
        constexpr int kPhotoSize = 25;
        // The false asks to lift the block rather than to set one.
        if (r->id == "btn")
            addButton(r, textOf("POPUP_MENT_UNBLOCK"),
                      {this, [id = m_user.userId] { KivoSendDataSocial::callFriendBlock(id, false); }}, 10);
        if (r->id != "bg") return;
        Sprite* ground = createSprite("bg");
        addText(ground, m_user.nickname, part(0.25, 0.5), {.size = 11, .maxWidth = 56, .anchor = {0, 0.5f}});
        put(UserPhotoManager::getInstance()->getUserPhoto(m_user.userId, kPhotoSize, true), ground, points(5, 5),
            {0, 0});
    }

private:
    // A copy, so the row doesn't depend on blockedUsers, which can change while the popup is open.
    const tBlockUserInfo m_user;
};

}  // namespace

UIBlockUser::UIBlockUser() {
    load("UI_Resources_Q/Xml/popup_ban.xml");
    setPositionCenter();
    // Has to follow load(), because that is when createControl makes the notice which setScroll
    // shows or hides.
    setScroll();
    news::hear<BlockedUsersChanged>({this, &UIBlockUser::setScroll});
}

void UIBlockUser::createControl(UIResource* r) {
    if (r->id == "sp_bg") m_none = addText(createSprite("sp_bg"), textOf("POPUP_MENT_BLOCK_LIST_NONE"), part(0.5, 0.5));
    else if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    else createSprite(r->id.c_str());
}

void UIBlockUser::setScroll() {
    const auto& users = cFriendManager::getInstance()->blockedUsers;
    // The notice and the list share one place: the notice is visible just when there are no rows.
    // It is null if the layout has no sp_bg.
    if (m_none) m_none->setVisible(users.empty());
    fillList({.cell = {153.5f, 38}, .visible = 5, .at = {23, 34}, .lines = 2}, users,
             [this](const tBlockUserInfo& user) { return new UIBlockUserDP(this, user); });
}

static TourStop stop{
    "blocked users", [] {
        // The list is set before the popup is made, because the constructor reads it at once.
        cFriendManager::getInstance()->blockedUsers = {{2001, "Bora", ""}, {2002, "Leon", ""}, {2003, "Ines", ""}};
        return openPopup(new UIBlockUser);
    }};
