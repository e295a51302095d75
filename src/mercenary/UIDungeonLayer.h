// The lobby of a dungeon.
#pragma once

#include "core/News.h"
#include "state/PlayerNews.h"
#include "ui/NotBuiltScreen.h"

class UIDungeonLayer : public NotBuiltScreen {
public:
    UIDungeonLayer() : NotBuiltScreen("UIDungeonLayer") {
        // Subscribes as soon as the layer is made, so bought action points lead to
        // updataSweepLabel on it.
        news::hear<ActionPointsBought>({this, &UIDungeonLayer::updataSweepLabel});
    }
    void updataSweepLabel() NOT_BUILT();
};
