// Asks a new player for a name.
#pragma once

#include "core/News.h"
#include "state/PlayerNews.h"
#include "ui/NotBuiltScreen.h"

class PopupCreateNickname : public NotBuiltScreen {
public:
    PopupCreateNickname() : NotBuiltScreen("PopupCreateNickname") {
        news::hear<NicknameChecked>({this, &PopupCreateNickname::recvMsg_permissionNickname});
        news::hear<NicknameRefused>({this, &PopupCreateNickname::alertText});
    }

private:
    void recvMsg_permissionNickname(const NicknameChecked& checked) NOT_BUILT();
    void alertText(const NicknameRefused& refused) NOT_BUILT();
};
