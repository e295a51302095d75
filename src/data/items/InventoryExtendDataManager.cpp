/*
 * Loads the slots and costs of two kinds of storage through one column layout, each into a shared
 * instance of its own. The file name that a subclass passes to the constructor is what sets the
 * two tables apart.
 */
#include "data/items/InventoryExtendDataManager.h"

using D = InventoryExtendData;

InventoryExtendTable::InventoryExtendTable(const char* file)
    : TableStore(file, {{"index", &D::grade},
                        {"slot", &D::slot},
                        {"gold", &D::gold},
                        {"cash", &D::cash},
                        materialPair("mtrl1", &D::materials, 0),
                        materialPair("mtrl2", &D::materials, 1),
                        materialPair("mtrl3", &D::materials, 2)}) {}

// An unknown grade counts as 0 kinds, so a 0 alone does not prove that the grade exists.
int InventoryExtendTable::getNeedMtrlKindCount(int grade) const {
    const D* row = getItemByIndex(grade);
    return row ? countNeeded(row->materials) : 0;
}

InventoryExtendDataManager* InventoryExtendDataManager::getInstance() {
    static auto* const instance = new InventoryExtendDataManager;
    return instance;
}

InventoryEquipExtendDataManager* InventoryEquipExtendDataManager::getInstance() {
    static auto* const instance = new InventoryEquipExtendDataManager;
    return instance;
}
