// The effects that play on pieces of furniture.
#pragma once

#include <vector>

#include "data/TableStore.h"

struct VfxData {
    // One figure of the effect, on the piece with this variant of the picture.
    struct Entry {
        int action = 0, x = 0, y = 0, percent = 100, variant = 0;
    };
    int id = -1;
    std::vector<Entry> entries;
};

class VfxDataManager : public TableStore<VfxData> {
public:
    static VfxDataManager* getInstance() {
        static auto* const instance = new VfxDataManager;
        return instance;
    }
    const VfxData* getItemById(int id) const { return find(&VfxData::id, id); }

private:
    VfxDataManager();
};
