// The world map, from which mercenaries go into battle.
#pragma once

#include "ui/NotBuiltScreen.h"

struct DungeonData;

class UIWorldMapLayer : public NotBuiltScreen {
public:
    UIWorldMapLayer() : NotBuiltScreen("UIWorldMapLayer") {}
    void goDungeonDirectly(const DungeonData*) NOT_BUILT();  // into its lobby
    void goDungeonStage(const DungeonData*) NOT_BUILT();     // to its place on the map
};
