// How long a mercenary still trains.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurnitureTrain;
struct sMERCENARY;

class PopupMercenaryTaskState : public NotBuiltScreen {
public:
    PopupMercenaryTaskState(const sMERCENARY*, CFurnitureTrain*) : NotBuiltScreen("PopupMercenaryTaskState") {}
};
