// Gives the player another name.
#pragma once

#include <string>

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class PopupChangeNickname : public NotBuiltScreen {
public:
    PopupChangeNickname() : NotBuiltScreen("PopupChangeNickname") {}
    void setErrorMsg(int code) NOT_BUILT();                      // of the server's answer
    void closePopup(const std::string& nickname) NOT_BUILT();    // it is his name now

private:
    InstanceManager::Entry m_entry{"PopupChangeNickname", this};
};
