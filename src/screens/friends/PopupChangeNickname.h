// Gives the player another name.
#pragma once

#include "screens/friends/NicknamePopup.h"

struct NicknameChecked;

class PopupChangeNickname : public NicknamePopup {
public:
    PopupChangeNickname();

private:
    void onYes(const std::string& name) override;
    void onNo() override { BackToGamePlay(); }
    void checked(const NicknameChecked& checked);
    void setErrorMsg(int code);                    // of the server's answer
    void closePopup(const std::string& nickname);  // it is his name now
};
