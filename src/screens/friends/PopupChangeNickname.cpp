#include "screens/friends/PopupChangeNickname.h"

#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "network/KivoSendDataUser.h"
#include "platform/RWSocialUserData.h"
#include "state/PlayerNews.h"
#include "ui/dialogs/Notices.h"

PopupChangeNickname::PopupChangeNickname() : NotBuiltScreen("PopupChangeNickname") {
    news::hear<NicknameChecked>({this, &PopupChangeNickname::checked});
    news::hear<NicknameChanged>({this, [this](const NicknameChanged& changed) {
                                     if (changed.code == 0) closePopup(changed.nickname);
                                     else setErrorMsg(changed.code);
                                 }});
}

void PopupChangeNickname::checked(const NicknameChecked& checked) {
    constexpr int kNameTaken = 7;
    if (checked.code == kNameTaken) setErrorMsg(checked.code);
    if (checked.code == 0)
        ask(textOf("DESC_POPUP_CREATENICKNAME_TEXT8", RWSocialUserData::sharedRWSocialUserData()->getNickname(),
                   checked.nickname),
            {this, [nickname = checked.nickname] { KivoSendDataUser::callChangeNickname(nickname); }});
}
