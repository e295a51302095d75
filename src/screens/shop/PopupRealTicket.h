// The tickets that can be exchanged for real goods, and the way to do so.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupRealTicket : public NotBuiltScreen {
public:
    PopupRealTicket() : NotBuiltScreen("PopupRealTicket") {}
};
