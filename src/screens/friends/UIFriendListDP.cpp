/*
 * Builds one card of the friend list from a shared friend record and decides what a tap on it
 * does. The layout calls createControl once for each element, and the relation in the record picks
 * the badges and buttons that appear. Help news later changes two of those badges in place. A tap
 * on the box leads to a visit, a profile request or, in delete mode, a question; strangers and
 * people known only from the messenger have buttons of their own instead.
 */
#include "screens/friends/UIFriendListDP.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "state/RWSocialUserData.h"
#include "scene/Visit.h"
#include "screens/friends/ProfileParts.h"
#include "state/friends/FriendNews.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerVisit.h"
#include "ui/dialogs/Notices.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"

using Info = tFriendInfo;

// Delete mode is fixed for the life of the card, so switching the mode takes new cards.
UIFriendListDP::UIFriendListDP(UIBasePopup* list, cFriendManager::Friend one, bool isDeleting)
    : PopupCell(list, "UI_Resources_Q/Xml/manage_F1_list.xml"), m_friend(std::move(one)), m_isDeleting(isDeleting) {
    news::hear<FriendHelpChanged>({this, &UIFriendListDP::showHelp});
}

// kMessengerOnly is not among these two, so code that means everybody from the messenger has to
// test for it as well.
bool UIFriendListDP::isStranger() const {
    return m_friend->nRelation == Info::kMessengerPlays || m_friend->nRelation == Info::kFound;
}

// --- What it shows

void UIFriendListDP::createControl(UIResource* r) {
    const Info& one = *m_friend;
    const bool isKnown = one.nRelation == Info::kFriend;
    const std::string& own = RWSocialUserData::sharedRWSocialUserData()->getUserId();
    // Ids are hashed because a switch cannot take strings. Two cases with the same hash would not
    // compile. An id without a case is drawn as a plain sprite.
    switch (hashStr(r->id.c_str())) {
        case hashStr("img_mainbox"): addBox(r); break;
        case hashStr("pic_profile"): addPhoto(r); break;
        case hashStr("vip_outline"): createSprite("vip_outline", one.isVip()); break;
        case hashStr("bg_level"):
            if (one.nRelation == Info::kMessengerOnly) break;  // he has no shop
            // The level is kept within 1 to 99 for display only: 0 is shown as 1, and 120 as 99.
            addText(createSprite("bg_level"), std::to_string(std::clamp(one.nLevel, 1, 99)), part(0.5, 0.5),
                    {.size = 10, .color = {255, 239, 201, 255}});
            break;
        // These badges also need the kFriend relation, so flags in the record of a recommended or
        // found person do not light them.
        case hashStr("img_profile_new"): createSprite("img_profile_new", isKnown && !one.wasVisited()); break;
        case hashStr("img_profile_zzz"): createSprite("img_profile_zzz", isKnown && one.isIdle()); break;
        case hashStr("img_profile_work"): createSprite("img_profile_work", isKnown && one.bCanCare); break;
        case hashStr("img_profile_alba"): createSprite("img_profile_alba", isKnown && one.canHelp()); break;
        case hashStr("img_profile_order"): createSprite("img_profile_order", isKnown && one.nOrderState == 1); break;
        case hashStr("img_fbFnd"): createSprite("img_fbFnd", one.nSocialKind == Info::kMessengerPlays); break;
        case hashStr("img_bycrossFnd"): createSprite("img_bycrossFnd", one.nByCrossFriend == 1); break;
        case hashStr("friend_delete"):
            // The mark follows the same limit as the tap in onBtnMainBox: id 1000 gets none, 1001
            // does. Change both together.
            createSprite("friend_delete", m_isDeleting && isKnown && one.nUserID > 1000);
            break;
        case hashStr("btn_friend_add"):
            // A search can turn up the player himself or somebody who is a friend already; neither
            // gets the add button.
            if (isStranger() && one.strMemberNo != own && !cFriendManager::getInstance()->isGameFriend(one.llMemberNo))
                addButton(r, textOf("DESC_FRIENDS_ADD"), {this, [this] { onBtnAddFriend(); }}, 9);
            break;
        case hashStr("btn_lumo_request"):
            if (one.nRelation != Info::kMessengerOnly) break;
            if (auto* button = addButton(r, textOf("DESC_FRIENDS_MENT_46"), {this, [this] { invite(); }}, 9);
                button && !one.bCanSendMessage) {
                constexpr Color kGrey{160, 160, 160, 255};
                button->setEnabled(false);
                button->setColor(kGrey);
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIFriendListDP::addBox(UIResource* r) {
    const Info& one = *m_friend;
    Sprite* box = createSprite(r->id.c_str());
    // Somebody visited today gets a different box. UIFriendShop writes that date into the friend's
    // record when a visit opens.
    if (KivoUtility::IsSameTodayWithOtherDay(one.szLastVisitDate))
        KivoUtility::initSpriteWithFile(box, "UI_Resources_Q/Image_Friend/pn_friend2");
    const bool isFromMessenger = one.nRelation == Info::kMessengerOnly || isStranger();
    addText(box, isFromMessenger ? one.szSocialName : one.szNickName, points(41, 98), {.size = 11, .maxWidth = 76});
}

void UIFriendListDP::addPhoto(UIResource* r) { addFace(createSprite(r->id.c_str()), m_friend->llMemberNo); }

void UIFriendListDP::showHelp(const FriendHelpChanged& changed) {
    // Each card in the list hears this news, so it has to pick out its own friend. The badges are
    // read from the record, not from the news, so the record must be up to date before the news is
    // sent.
    if (changed.userId != m_friend->nUserID) return;
    if (Node* help = element("img_profile_alba")) help->setVisible(m_friend->canHelp());
    if (Node* order = element("img_profile_order")) order->setVisible(m_friend->nOrderState == 1);
}

// --- What it does

bool UIFriendListDP::touchEndedWithLocation(Point at) {
    const Node* box = element("img_mainbox");
    // For these relations the box does not count as touched, and the method returns false just as
    // for a tap outside it.
    if (!box || !box->worldBox().contains(at) || isStranger() || m_friend->nRelation == Info::kMessengerOnly)
        return false;
    onBtnMainBox();
    return true;
}

void UIFriendListDP::onBtnMainBox() {
    const Info& one = *m_friend;
    // The player is in this shop already, so there is nowhere to go.
    if (one.llMemberNo == PlayerVisit::sharedData()->visitedFriendNumber) return;
    // Tested before delete mode, so a recommendation or a request opens its profile in either mode
    // and is never offered for deletion.
    if (one.nRelation == Info::kRecommended || one.nRelation == Info::kRequest)
        return KivoSendDataSocial::callGetUserProfile(one.llMemberNo, KivoSendDataSocial::kCard);
    if (!m_isDeleting) return visitIfWelcome(one.llMemberNo, one.nUserID);
    // In delete mode an id up to 1000 does nothing at all. For the others the id is copied into
    // the callback, so the answer does not depend on this card still being there.
    if (one.nUserID > 1000)
        ask(MakeStr("[ %s ]\n%s", one.szNickName, textOf("STR_FRIEND_DELETE")),
            {popup(), [id = one.nUserID] { KivoSendDataSocial::calldelfriend(id); }});
}

void UIFriendListDP::onBtnAddFriend() {
    // A message state other than 0 ends in a notice, and no profile is requested.
    if (m_friend->nMessageState != 0)
        return tell(textOf("DESC_FRIENDS_MENT_13") + "\n" + textOf("DESC_FRIENDS_MENT_14"));
    KivoSendDataSocial::callGetUserProfile(m_friend->llMemberNo, KivoSendDataSocial::kCard);
}

// By a message, which he may not want, or has got already today.
void UIFriendListDP::invite() {
    const Info& one = *m_friend;
    // All three conditions must hold before the question opens; if one fails, the player is told
    // why below.
    if (one.bCanSendMessage && one.nMessageState == 0 && !one.bMessageBlocked)
        return void(openPopup(
            new PopupXmlTwoButton(PopupXmlTwoButton::kMessage, {.text = one.szSocialName, .key = one.llMemberNo}),
            {.tag = Tag::question}));
    // The texts come in pairs, and line is the first of the pair. If bFromHost is set and messages
    // can be sent but are blocked, line is 17 and texts 17 and 18 are shown. Without bFromHost it
    // is 15 and 16, whatever the other flags say.
    const int line = !one.bFromHost ? 15 : one.bCanSendMessage ? 17 : 19;
    tell(textOf(MakeStr("DESC_FRIENDS_MENT_%d", line)) + "\n" + textOf(MakeStr("DESC_FRIENDS_MENT_%d", line + 1)));
}
