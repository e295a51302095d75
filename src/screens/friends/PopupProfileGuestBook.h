// The player's profile and guest book.
#pragma once

#include <string>

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class PopupProfileGuestBook : public NotBuiltScreen {
public:
    PopupProfileGuestBook() : NotBuiltScreen("PopupProfileGuestBook") {}

    void setEditDiary(const std::string& greeting) NOT_BUILT();  // typed on the host's keyboard
    void showMsg(const std::string& message) NOT_BUILT();        // the same, for the guest book

private:
    InstanceManager::Entry m_entry{"PopupProfileGuestBook", this};
};
