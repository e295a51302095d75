// The guild window.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIGuild : public NotBuiltScreen {
public:
    UIGuild() : NotBuiltScreen("UIGuild") {}
};
