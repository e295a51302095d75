// How many slots each grade of the inventory has, and what the grade costs.
#pragma once

#include "data/recipes/RecipeMtrl.h"

struct InventoryExtendData {
    int grade = -1, slot = -1;              // slots at this grade
    Materials materials;               // to reach it: materials and gold, or cash
    int gold = -1, cash = -1;
};

class InventoryExtendTable : public TableStore<InventoryExtendData> {
public:
    const InventoryExtendData* getItemByIndex(int grade) const { return find(&InventoryExtendData::grade, grade); }

    // --- A second way: `countNeeded` tells it of the row's materials.
    int getNeedMtrlKindCount(int grade) const;

protected:
    explicit InventoryExtendTable(const char* file);
};

// Of the bag.
class InventoryExtendDataManager : public InventoryExtendTable {
public:
    static InventoryExtendDataManager* getInstance();
    int slotsOf(int grade) const {          // -1 for a grade that the table lacks
        return value(&InventoryExtendData::grade, grade, &InventoryExtendData::slot, -1);
    }

private:
    InventoryExtendDataManager() : InventoryExtendTable("inventory_extendtable.plist") {}
};

// Of the mercenaries' equipment.
class InventoryEquipExtendDataManager : public InventoryExtendTable {
public:
    static InventoryEquipExtendDataManager* getInstance();
    int getEmptyEquipSpace() const;         // below 0 when more is held; 0 for an unknown grade

private:
    InventoryEquipExtendDataManager() : InventoryExtendTable("gear_extendtable.plist") {}
};
