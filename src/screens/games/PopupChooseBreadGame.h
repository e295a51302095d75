// A guest asks for advice: which goods would he like?
#pragma once

#include "ui/NotBuiltScreen.h"

class GCharacter;

class PopupChooseBreadGame : public NotBuiltScreen {
public:
    explicit PopupChooseBreadGame(GCharacter*) : NotBuiltScreen("PopupChooseBreadGame") {}
};
