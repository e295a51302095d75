// The zones to which riders deliver.
#pragma once

#include <vector>

#include "data/TableStore.h"

// Keeps the delivery zones of riderzone.plist and finds them by zone number, by unlock level or by
// lying beyond the open ones. The constructor ties the columns to fields, and the lookups hand out
// pointers to the rows themselves.
struct RiderZoneData {
    int price = 0, zone = 0, unlockLevel = 0, dragon = -1;
};

class RiderZoneDataManager : public TableStore<RiderZoneData> {
public:
    static RiderZoneDataManager* getInstance() {
        static auto* const instance = new RiderZoneDataManager;
        return instance;
    }
    const std::vector<RiderZoneData>& getList() const { return all(); }
    const RiderZoneData* getDataByZone(int zone) const { return find(&RiderZoneData::zone, zone); }
    // The level must equal the unlock level: one that lies between two of them finds nothing.
    const RiderZoneData* getDataByLv(int level) const { return find(&RiderZoneData::unlockLevel, level); }
    // Those after the zones that are open.
    std::vector<const RiderZoneData*> getListUnlock(int open) const {
        // With 2 as the open zone, zones 3 and up are listed; zone 2 itself is not.
        return findAllIf([open](const RiderZoneData& row) { return row.zone > open; });
    }

private:
    RiderZoneDataManager()
        : TableStore("riderzone.plist", {{"Price", &RiderZoneData::price},
                                         {"riderzone", &RiderZoneData::zone},
                                         {"unlock_level", &RiderZoneData::unlockLevel},
                                         {"Dragon", &RiderZoneData::dragon}}) {}
};
