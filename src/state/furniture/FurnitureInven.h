// The player's furniture that stands nowhere at the moment.
#pragma once

#include <vector>

#include "core/Lasting.h"
#include "data/furniture/FurnitureKind.h"

struct FurnitureData;

struct InvenFurnitureInfo {
    int type = -1, count = 0;
    const FurnitureData* furniture = nullptr;  // null for an item that the catalogue lacks
};

// News: the server has told what lies in the storage; something new stands in the shop.
struct FurnitureStored {};
struct FurnitureBought {};

class FurnitureInven : public Lasting<FurnitureInven, Until::otherPlayer> {
public:
    using List = std::vector<const InvenFurnitureInfo*>;

    void forget() override { clear(); }

    void clear() { m_entries.clear(); }
    void set(int type, int count) { entryOf(type).count = count; }
    void add(int type, int count) { set(type, count); }
    void addAmount(int type) { ++entryOf(type).count; }  // one more

    const InvenFurnitureInfo* get(int type) const;
    const InvenFurnitureInfo* getFurniture(int type) const { return get(type); }
    const std::vector<InvenFurnitureInfo>& getList() const { return m_entries; }
    List getListByKind(int kind) const;
    List getListByKindBuyType(int kind, int buyType) const;

    // One page of what the decoration shop shows of the storage.
    struct Page {
        int kind = kindNone, buyType = 0;
        bool onlySpecial = false;
        bool anyLocation = false;
        int location = 0;                                // of decoration: a sub-category less 1
    };
    List getListByKindBuyType(const Page& page) const;

private:
    InvenFurnitureInfo& entryOf(int type);               // a new one when there is none

    std::vector<InvenFurnitureInfo> m_entries;
};
