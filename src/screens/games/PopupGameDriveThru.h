// Somebody in a car at the drive-through window orders burgers, which the player stacks.
#pragma once

#include "ui/NotBuiltScreen.h"

class GCharacter;

class PopupGameDriveThru : public NotBuiltScreen {
public:
    PopupGameDriveThru(int, GCharacter*) : NotBuiltScreen("PopupGameDriveThru") {}
};
