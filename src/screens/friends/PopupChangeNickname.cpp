/*
 * Changes the name in two trips to the server with a question between them. onYes has the name
 * checked; a code of 0 leads to the question, and a yes there sends the change. Its answer, again
 * with 0 for success, ends in closePopup, while any other code puts a message under the field and
 * leaves the popup open.
 */
#include "screens/friends/PopupChangeNickname.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "screens/friends/UIFriendList.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kNameTaken = 7, kNoTicket = 41, kTooShort = 1907231038, kTakenMeanwhile = 1907231040;

}  // namespace

PopupChangeNickname::PopupChangeNickname() {
    build();
    news::hear<NicknameChecked>({this, &PopupChangeNickname::checked});
    news::hear<NicknameChanged>({this, [this](const NicknameChanged& changed) {
                                     if (changed.code == 0) closePopup(changed.nickname);
                                     else setErrorMsg(changed.code);
                                 }});
}

void PopupChangeNickname::onYes(const std::string& name) {
    if (name.empty()) return alert("DESC_POPUP_CREATENICKNAME_TEXT9");
    KivoSendDataUser::callCheckNickname(name, true);
}

void PopupChangeNickname::checked(const NicknameChecked& checked) {
    if (checked.code != 0) return setErrorMsg(checked.code);
    // The handler keeps its own copy of the nickname, since checked is a reference that need not
    // last until the player answers.
    ask(textOf("DESC_POPUP_CREATENICKNAME_TEXT8", RWSocialUserData::sharedRWSocialUserData()->getNickname(),
               checked.nickname),
        {this, [nickname = checked.nickname] { KivoSendDataUser::callChangeNickname(nickname); }});
}

void PopupChangeNickname::setErrorMsg(int code) {
    switch (code) {
        // Both answers to a taken name share one text, for this method serves the check as well as
        // the later change.
        case kNameTaken:
        case kTakenMeanwhile: return alert("DESC_POPUP_CREATENICKNAME_TEXT3");
        case kNoTicket: return alert("NAME_TICKET_MISSING");
        case kTooShort: return alert("DESC_POPUP_CREATENICKNAME_TEXT4");
        default: return alert("DESC_POPUP_CREATENICKNAME_TEXT9");
    }
}

void PopupChangeNickname::closePopup(const std::string& nickname) {
    // The name kept on the phone changes here, after the server has accepted it, and not when the
    // player confirms.
    RWSocialUserData::sharedRWSocialUserData()->setNickname(nickname);
    if (auto* card = findOnFloor<PopupProfileGuestBook>()) card->BackToGamePlay();  // they show the old one
    if (auto* list = findOnFloor<UIFriendList>()) list->BackToGamePlay();
    BackToGamePlay();
}
