// A clerk wants to talk.
#pragma once

#include "ui/NotBuiltScreen.h"

class ClerkData;

class UILoveDegreeGame : public NotBuiltScreen {
public:
    explicit UILoveDegreeGame(ClerkData*) : NotBuiltScreen("UILoveDegreeGame") {}
};
