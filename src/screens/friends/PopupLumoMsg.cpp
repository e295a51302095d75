/*
 * Shows a paper with a ready-made message to one friend and hands it to the messenger when the
 * player presses the button. The words are not stored: text() composes them once for the paper and
 * again for sending, and the friend is looked up by his number each time. Both buttons end by
 * closing the popup.
 */
#include "screens/friends/PopupLumoMsg.h"

#include "core/KivoStringUtils.h"
#include "data/StringDefineDataManager.h"
#include "data/texts/lumoMessageManager.h"
#include "platform/RWLumoMain.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupLumoMsg::PopupLumoMsg(int message, int64_t member, int item) : m_message(message), m_item(item), m_member(member) {
    load("UI_Resources_Q/Xml/profile_popup3.xml");
    setPositionCenter();
}

void PopupLumoMsg::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("sp_paper"):
            if (Sprite* paper = createSprite("sp_paper"))
                addText(paper, text(), part(0.5, 0.5),
                        {.size = 12, .color = {67, 53, 33, 255}, .box = {paper->size().width * 0.9f, 0}});
            break;
        case hashStr("btn_lumo"): addButton(r, textOf("DESC_FRIENDS_MENT_26"), {this, &PopupLumoMsg::onBtnLumo}); break;
        case hashStr("btn_cancel"):
            addButton(r, textOf("SCRIPT_STR_CANCEL"), {this, [this] { BackToGamePlay(); }});
            break;
        default: createSprite(r->id.c_str());
    }
}

std::string PopupLumoMsg::text() const {
    enum TableKind { kInvitations = 1, kWishes = 4 };
    constexpr int kAnyItem = -1;
    const tFriendInfo* one = cFriendManager::getInstance()->GetFriendInfoByMemberNo(m_member);
    // A wish goes only to a known friend in the game. An unknown number or a friend who is only on
    // the messenger gets an invitation, even if a wish was asked for.
    const bool isInvitation = m_message == kInvitation || !one || one->nRelation == tFriendInfo::kMessengerOnly;
    const auto rows = lumoMessageManager::getInstance()->getListByKind(isInvitation ? kInvitations : kWishes,
                                                                       isInvitation ? kAnyItem : m_item);
    std::string text = rows.empty() ? textOf("DESC_INVITE_MENT") : rows.front()->message;
    text = KivoStringUtils::replaceAll(text, "${user_name}", RWSocialUserData::sharedRWSocialUserData()->getNickname());
    if (one) text = KivoStringUtils::replaceAll(text, "${friend_name}", one->szSocialName);
    // Comes last, so stars in either name are changed as well.
    return KivoStringUtils::replaceAll(text, "*", "☆");
}

void PopupLumoMsg::onBtnLumo() {
    RWLumoMain& messenger = *RWLumoMain::getInstance();
    const tFriendInfo* one = cFriendManager::getInstance()->GetFriendInfoByMemberNo(m_member);
    if (one && one->nRelation == tFriendInfo::kMessengerOnly)
        RWSocialUserData::sharedRWSocialUserData()->setSendFriendID(one->szPhotoUrl);  // which ends with his id
    // The messenger is shared and keeps the receiver and the item, so both are set before the
    // message goes out. For an unknown friend the plain number stands in for his member text.
    messenger.receiver = m_member;
    messenger.setSendItem(one ? one->nRelation : int{kInvitation}, m_item);
    messenger.lumoSendMessage(one ? one->strMemberNo : std::to_string(m_member), m_message, 0, text());
    BackToGamePlay();
}

static TourStop stop{
    "message", [] { return openPopup(new PopupLumoMsg(PopupLumoMsg::kInvitation, 2001, 0), {.tag = Tag::message}); }};
