// Asks a new player for a name, and makes his account with it.
#pragma once

#include "screens/friends/NicknamePopup.h"

struct NicknameChecked;

class PopupCreateNickname : public NicknamePopup {
public:
    PopupCreateNickname();

private:
    void onYes(const std::string& name) override;
    void onNo() override { clear(); }              // he has to have one
    void recvMsg_permissionNickname(const NicknameChecked& checked);
};
