// The animations in the background of the shop floor.
#pragma once

#include "data/TableStore.h"

struct BgAniData {
    int index = 0, action = 0;
    int x = 0, y = 0, offsetX = 0, offsetY = 0;   // its cell, and points from there
    int layer = 0;                                // other than 0: before the shop
    bool isTouchable = false;
    int width = 0, height = 0;                    // of the touch area
    int deleteLevel = 0;                          // the player's, from which on a tap leads to the shop
};

class BgAniDataManager : public TableStore<BgAniData> {
public:
    static BgAniDataManager* getInstance() {
        static auto* const instance = new BgAniDataManager;
        return instance;
    }
    const std::vector<BgAniData>& getBgAniList() const { return all(); }

private:
    BgAniDataManager()
        : TableStore("FieldVFxList.plist", {{"AniID", &BgAniData::action},
                                            {"xPos", &BgAniData::x},
                                            {"yPos", &BgAniData::y},
                                            {"xOff", &BgAniData::offsetX},
                                            {"yOff", &BgAniData::offsetY},
                                            {"LayerInfo", &BgAniData::layer},
                                            {"isTouch", &BgAniData::isTouchable},
                                            {"Width", &BgAniData::width},
                                            {"Height", &BgAniData::height},
                                            {"DeleteLevel", &BgAniData::deleteLevel}}) {}
};
