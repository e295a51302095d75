// The player's goods, by kind and number.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

// A play zone that is about to start, and for which the materials were put aside.
struct PlayZoneWork {
    int key = -1, objectId = -1, seconds = 0, type = 0;
};

class InventoryItemDataManager {
public:
    static InventoryItemDataManager* getInstance() {
        static InventoryItemDataManager* const manager = new InventoryItemDataManager;
        return manager;
    }
    static constexpr int kTicket = 10;                               // a kind of item
    void use(int type, int id) NOT_BUILT();                          // one of them
    int getItemTotalCount(int category, int id) const NOT_BUILT(0);
    bool checkCanReciveItme(int type, int id, int count) const NOT_BUILT(true);  // there is room for them

    std::string getFileNameString(int type, int id) const NOT_BUILT({});  // its icon
    bool checkCanRecipeTake(int recipe, int count) const NOT_BUILT(true);  // there is room for the finished goods

    void removeDummyItemCount() NOT_BUILT();                         // nothing is put aside any more
    void removePlayZoneInfoList() NOT_BUILT();
    void makePlayZoneInfoList(int key, int objectId, int seconds, int type) NOT_BUILT();
    std::vector<PlayZoneWork> playZoneInfoList() const NOT_BUILT({});
};
