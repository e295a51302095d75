// Sends a mercenary to train.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurnitureTrain;

class PopupMercenaryTask : public NotBuiltScreen {
public:
    explicit PopupMercenaryTask(CFurnitureTrain*) : NotBuiltScreen("PopupMercenaryTask") {}
};
