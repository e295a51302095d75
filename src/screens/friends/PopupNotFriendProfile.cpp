/*
 * Shows the card of another player, from which he can be added, visited, blocked or bookmarked.
 * createControl() builds it from a copy of his profile, which stays as it is while the card is
 * open, and m_isFriend decides between the bookmark button and the add button. The presses only
 * send requests. The words on the block and bookmark buttons change later, when news of a change
 * arrives and showButtons() reads cFriendManager again.
 */
#include "screens/friends/PopupNotFriendProfile.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "scene/Visit.h"
#include "screens/friends/ProfileParts.h"
#include "state/friends/FriendNews.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

PopupNotFriendProfile::PopupNotFriendProfile(const tUserProfile& profile, bool isFriend)
    : m_profile(profile), m_isFriend(isFriend) {
    load("UI_Resources_Q/Xml/main_friend_popup.xml");
    setPositionCenter();
    // Has to follow load(), since the two labels it fills are made with the layout and start
    // empty. The news below then keeps them up to date.
    showButtons();
    news::hear<FavouriteChanged>({this, &PopupNotFriendProfile::showButtons});
    news::hear<BlockedUsersChanged>({this, &PopupNotFriendProfile::showButtons});
}

void PopupNotFriendProfile::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("sp_photo"): addPhoto(createSprite("sp_photo"), m_profile); break;
        case hashStr("sp_level"): addFacts(r); break;
        case hashStr("pn_visitor"): addCounts(createSprite("pn_visitor"), m_profile); break;
        case hashStr("icon_vip"):
            // Compared once, while the card is built. A vipEnd equal to the present second already
            // counts as over.
            createSprite("icon_vip", m_profile.vipEnd > PlayerClock::sharedData()->get_totalsecond());
            break;
        case hashStr("icon_male"): createSprite("icon_male", m_profile.isMale); break;
        case hashStr("icon_female"): createSprite("icon_female", !m_profile.isMale); break;
        case hashStr("balloon_intro_say"):
            if (Sprite* balloon = createSprite("balloon_intro_say"))
                addText(balloon, m_profile.greeting, part(0.5, 0.5),
                        {.size = 12,
                         .color = {63, 63, 63, 255},
                         .box = {balloon->size().width * 0.84f, balloon->size().height * 0.7f},
                         .fits = true});
            break;
        case hashStr("btn_bookmark"):
            // For a stranger m_favourite stays null, and showButtons() leaves it out. The request
            // names only the player and no wanted state, unlike the one for blocking.
            if (!m_isFriend) break;
            m_favourite = addText(
                makeButton(r, {this, [this] { KivoSendDataSocial::callSetFavoriteFriend(m_profile.userId); }}, this),
                "", part(0.5, 0.55), {.size = 12, .maxWidth = 90});
            break;
        case hashStr("btn_add"):
            // The counterpart of btn_bookmark: a card has one of the two, never both.
            if (!m_isFriend) addButton(r, textOf("DESC_FRIENDS_ADD"), {this, &PopupNotFriendProfile::onBtnAddFriend});
            break;
        case hashStr("btn_visit"):
            addButton(r, textOf("GUILDUSERINFOLAYER_VISIT_BTN"), {this, &PopupNotFriendProfile::onBtnVisitFriend});
            break;
        case hashStr("btn_block"):
            m_block = addText(makeButton(r,
                                         {this,
                                          [this] {
                                              // Read at the moment of the press and not when the
                                              // card opens, so the request asks for the opposite
                                              // of what holds now. If he is not blocked, it sends
                                              // true; once the block is known, the next press
                                              // sends false.
                                              const bool isBlocked =
                                                  cFriendManager::getInstance()->findBlockUser(m_profile.userId);
                                              KivoSendDataSocial::callFriendBlock(m_profile.userId, !isBlocked);
                                          }},
                                         this),
                              "", part(0.5, 0.55), {.size = 12, .maxWidth = 90});
            break;
        default: createSprite(r->id.c_str());
    }
}

// Level and name sit on the plate, anchored at its left and right ends so that they grow towards
// each other. Age and joining day hang on the popup itself at fixed points, and need their z of 1
// to lie above the layout's pictures.
void PopupNotFriendProfile::addFacts(UIResource* r) {
    constexpr Color kPale{255, 243, 220, 255};
    Node* plate = createSprite(r->id.c_str());
    addText(plate, MakeStr("Lv %d", m_profile.level), part(0.06, 0.5),
            {.size = 11, .color = kPale, .anchor = {0, 0.5f}});
    addText(plate, m_profile.nickname, part(0.94, 0.5),
            {.size = 12, .color = kPale, .maxWidth = 80, .anchor = {1, 0.5f}});
    addText(this, textOf("SCRIPT_AGE", m_profile.age), points(150, 102),
            {.size = 11, .color = {116, 93, 67, 255}, .anchor = {1, 0.5f}, .z = 1});
    addText(this, textOf("DESC_FRIENDS_MENT_45", dayOf(m_profile.joined)), points(310, 105),
            {.size = 11, .color = {116, 93, 67, 255}, .z = 1});
}

// Works from cFriendManager alone and keeps no state, so it may run at any time and any number of
// times. Favourites are looked up by member and blocked players by userId; the two numbers must
// not be swapped.
void PopupNotFriendProfile::showButtons() {
    const cFriendManager& known = *cFriendManager::getInstance();
    if (m_favourite)
        m_favourite->setText(
            textOf(known.isFavourite(m_profile.member) ? "DESC_FRIENDS_MENT_44" : "DESC_FRIENDS_MENT_43"));
    if (m_block)
        m_block->setText(textOf(known.findBlockUser(m_profile.userId) ? "POPUP_MENT_UNBLOCK" : "POPUP_MENT_BLOCK"));
}

void PopupNotFriendProfile::onBtnAddFriend() {
    // Asks first whether a block stands between the two. If so, the player is told and the card
    // stays open. If not, the request goes out and the card closes without waiting for its answer.
    KivoSendDataSocial::callFriendBlockCheck(m_profile.userId, {this, [this](bool isShutOut) {
                                                                    if (isShutOut)
                                                                        return tell(textOf("POPUP_MENT_BLOCK_ADD"));
                                                                    KivoSendDataSocial::callAddFriend(m_profile.member);
                                                                    BackToGamePlay();
                                                                }});
}

void PopupNotFriendProfile::onBtnVisitFriend() { visitIfWelcome(m_profile.member, m_profile.userId); }

// An example of a stranger: with false for isFriend the card has the add button and no bookmark.
// His userId and member are the same here, so a mix-up of the two would not show.
static TourStop stop{"stranger", [] {
                         return openPopup(new PopupNotFriendProfile({.userId = 2201,
                                                                     .member = 2201,
                                                                     .nickname = "Wilma",
                                                                     .photo = "",
                                                                     .greeting = "Come in, the kettle is on.",
                                                                     .age = 68,
                                                                     .isMale = false,
                                                                     .level = 22,
                                                                     .joined = "250411",
                                                                     .counts = {5, 880, 27, 22}},
                                                                    false),
                                          {.tag = Tag::stranger, .z = Z::panel});
                     }};
