// The icons over the play zones: how long they still run, and what they give.
#pragma once

#include "core/NotBuilt.h"

class CFurniturePlayZone;

class CIconPlayZoneMng {
public:
    static CIconPlayZoneMng* sharedMng() {
        static auto* const manager = new CIconPlayZoneMng;
        return manager;
    }
    void showIconWait(int floor) NOT_BUILT();
    void hideIconWait(int floor) NOT_BUILT();
    void showPlayZoneRewardIcon(int floor) NOT_BUILT();
    void hidePlayZoneRewardIcon(int floor) NOT_BUILT();
    void createIconWait(CFurniturePlayZone* zone) NOT_BUILT();
    void removeIconWaitAll(int id) NOT_BUILT();                      // of the zone with this object id
    void creeatePlayZoneRewardIcon(CFurniturePlayZone* zone) NOT_BUILT();
    void removeIconCollectPlayZone(CFurniturePlayZone* zone) NOT_BUILT();
};
