// Which pieces of furniture carry a live effect.
#pragma once

#include <vector>

#include "data/TableStore.h"

struct DynamicVfxFurnitureData {
    int type = 0, effect = 0;                 // the furniture's item, and a DynamicVfxData
    int x = 0, y = 0;                         // where it sits, from the cell's point
};

// Joins a furniture item to its effect: look up the piece here, then pass the record's effect
// number to DynamicVfxDataManager::getDynamicVfxData() for the animations.
class DynamicVfxFurnitureDataManager : public TableStore<DynamicVfxFurnitureData> {
public:
    static DynamicVfxFurnitureDataManager* getInstance() {
        static auto* const instance = new DynamicVfxFurnitureDataManager;
        return instance;
    }
    // Null means that the piece has no row and so carries no effect. The first row of a type
    // counts; a further one shows up only in the whole list.
    const DynamicVfxFurnitureData* getDynamicVfxFurnitureData(int type) const {
        return find(&DynamicVfxFurnitureData::type, type);
    }
    const std::vector<DynamicVfxFurnitureData>& getDynamicVfxFurnitureList() const { return all(); }

private:
    // Without an offset in its row, an effect keeps 0 and sits right at the cell's point.
    DynamicVfxFurnitureDataManager()
        : TableStore("Dynamic_VFX_Furniture.plist", {{"ObjectNum", &DynamicVfxFurnitureData::type},
                                                     {"FxID", &DynamicVfxFurnitureData::effect},
                                                     {"xOff", &DynamicVfxFurnitureData::x},
                                                     {"yOff", &DynamicVfxFurnitureData::y}}) {}
};
