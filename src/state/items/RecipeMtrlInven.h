// The player's materials, and the slots that they take.
#pragma once

#include <vector>

#include "core/Lasting.h"
#include "data/recipes/RecipeMtrlManager.h"

struct InvenRmtrlInfo {
    int mtrlNo = -1, quantity = 0;
    int stackSize = 1;                          // how many of it a slot holds
    const RecipeMtrlData* mtrlData = nullptr;
};

struct MtrlInvenSlotData {
    int mtrlNo = -1, quantity = 0, freeSpace = 0, stackSize = 1;
    bool isFull = false;
};

// News.
struct MaterialBought { int material, count; };
struct MaterialSown {};                         // it grows on the farm
struct MaterialHarvested {};

class RecipeMtrlInven : public Lasting<RecipeMtrlInven, Until::otherPlayer> {
public:
    // A material that the table lacks is not stored.
    void set(int material, int quantity);
    void add(int material, int quantity);
    void consume(int material, int quantity);  // nothing changes when there are too few
    void remove(int material);
    void removeAllData() { m_stock.clear(); }

    const InvenRmtrlInfo* get(int material) const;
    const std::vector<InvenRmtrlInfo>& getList() const { return m_stock; }
    std::vector<const InvenRmtrlInfo*> getListByKind(int kind) const;  // -1: all
    bool isMaterialExistByID(int material, int quantity) const;        // he has as many

    std::vector<MtrlInvenSlotData> getSeparatedList() const;           // the slots, in the order of the stock
    int usedSlots() const { return static_cast<int>(getSeparatedList().size()); }

    void forget() override { removeAllData(); }

private:
    std::vector<InvenRmtrlInfo> m_stock;
};
