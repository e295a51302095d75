// The riders: where they wait and what they wear.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/TableStore.h"

// Loads the riders from rider.plist and looks them up by number or by level through the searches
// of TableStore. The constructor ties each column to a field, and callers get const pointers or
// references to the stored rows, not records of their own to change. Clothes and place come in two
// sets, the second for a rider who is still locked.
struct RiderData {
    int number = 0, level = 0, priceType = 0, price = 0;
    int lockedAction = 0;                         // what he does before he can be hired
    std::array<int, 8> clothes{}, lockedClothes{};
    std::array<int, 2> place{-1, -1}, lockedPlace{-1, -1};  // cells
    std::string name;
};

class RiderDataManager : public TableStore<RiderData> {
public:
    static RiderDataManager* getInstance() {
        // Made at the first call and not deleted, so pointers to its rows do not dangle while the
        // program shuts down.
        static auto* const instance = new RiderDataManager;
        return instance;
    }
    const std::vector<RiderData>& getList() const { return all(); }
    const RiderData* getDataById(int number) const { return find(&RiderData::number, number); }
    // Gives a single rider even if several share the level, which must match exactly.
    const RiderData* getDataByLevel(int level) const { return find(&RiderData::level, level); }

private:
    RiderDataManager()
        : TableStore("rider.plist", {{"rider_num", &RiderData::number},
                                     {"Name", &RiderData::name},
                                     {"level", &RiderData::level},
                                     {"Price_type", &RiderData::priceType},
                                     {"Price", &RiderData::price},
                                     {"Location", &RiderData::place},
                                     {"Location_lock", &RiderData::lockedPlace},
                                     {"parts", &RiderData::clothes, "^"},
                                     {"parts_lock", &RiderData::lockedClothes, "^"},
                                     {"PreLevelAni", &RiderData::lockedAction}}) {}
};
