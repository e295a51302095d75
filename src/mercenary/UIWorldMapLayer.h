// The world map, from which mercenaries go into battle.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIWorldMapLayer : public NotBuiltScreen {
public:
    UIWorldMapLayer() : NotBuiltScreen("UIWorldMapLayer") {}
};
