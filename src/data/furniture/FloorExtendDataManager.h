// What building each further floor of the shop costs.
//
// Rests with PopupFloorExtend, which alone asks for it.
#pragma once

#include "data/TableStore.h"

struct FloorExtendData {
    int floors = -1;                              // that the shop has then
    int cashLevel = -1, heartLevel = -1;          // the player's levels from which on each price is open
    int heart = 0, cash = 0;
    int popularity = -1, popularityFloor = 0;     // decoration points, and the floor (from 1 on) that needs them
};

class FloorExtendDataManager : public TableStore<FloorExtendData> {
public:
    static FloorExtendDataManager* getInstance() {
        static auto* const instance = new FloorExtendDataManager;
        return instance;
    }
    const FloorExtendData* getSelectItemByExtendFloor(int floors) const {
        return find(&FloorExtendData::floors, floors);
    }

private:
    FloorExtendDataManager()
        : TableStore("FloorExtendTable.plist", {{"extend_floor", &FloorExtendData::floors},
                                                {"level_cash", &FloorExtendData::cashLevel},
                                                {"level_heart", &FloorExtendData::heartLevel},
                                                {"heart", &FloorExtendData::heart},
                                                {"cash", &FloorExtendData::cash},
                                                {"pop", &FloorExtendData::popularity},
                                                {"pop_floor", &FloorExtendData::popularityFloor}}) {}
};
