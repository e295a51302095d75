// Gives the player another name.
#pragma once

#include <string>

#include "ui/NotBuiltScreen.h"

struct NicknameChecked;

class PopupChangeNickname : public NotBuiltScreen {
public:
    PopupChangeNickname();

private:
    void checked(const NicknameChecked& checked);
    void setErrorMsg(int code) NOT_BUILT();                      // of the server's answer
    void closePopup(const std::string& nickname) NOT_BUILT();    // it is his name now
};
