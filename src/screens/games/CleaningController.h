// The dirt in the shop, and the game of cleaning it away.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"

class GameScene;

class CleaningController : public Ref {
public:
    explicit CleaningController(GameScene* scene) {}
    void updateFrame(float seconds) NOT_BUILT();
    void MakeAllTrashWithTime(int away) NOT_BUILT();                // how dirty it has become; 100 is all over
    void startCleaningModeAtGamePlaying() NOT_BUILT();              // with new dirt, and the crow
    void finishCleaningMode() NOT_BUILT();
    bool touchCleanEndedWithLocation(Point at) NOT_BUILT(false);    // whether it used the tap
    void showDirtyThingsByFloor() NOT_BUILT();                      // that of the floor shown alone
};
