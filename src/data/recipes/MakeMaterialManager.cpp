/*
 * Loads what the storage places produce, works out for each row how much time a unit of cash
 * saves, and finds the row for a material, falling back to a neighbour.
 */
#include "data/recipes/MakeMaterialManager.h"

using D = MakeMaterialData;

MakeMaterialManager::MakeMaterialManager()
    : TableStore("bakingSupply.plist", {{"Name", &D::name},
                                        {"Image", &D::image},
                                        {"Time", &D::seconds},
                                        {"Gold", &D::gold},
                                        {"GetMtrl", &D::mtrlNum},
                                        {"level", &D::level},
                                        {"cash", &D::cash},
                                        {"Kind", &D::kind}}) {}

MakeMaterialManager* MakeMaterialManager::getInstance() {
    static auto* const instance = new MakeMaterialManager;
    return instance;
}

// Whole seconds, rounded down: 3600 seconds for 7 cash give 514. A row that costs no cash gets 0,
// which avoids dividing by zero.
void MakeMaterialManager::complete(MakeMaterialData& row, const QZStrDict&) const {
    row.secPerCash = row.cash ? row.seconds / row.cash : 0;
}

const MakeMaterialData* MakeMaterialManager::getItemByBpMtrl(int material) const {
    const D* exact = find(&D::mtrlNum, material);
    // The fallback needs at least two rows: a table with just material 8 gives null for 5.
    if (exact || size() < 2) return exact;
    // With materials 3, 8 and 12, asking for 5 gives 8, and asking for 13 gives null.
    auto higher = findAllIf([=](const D& row) { return row.mtrlNum > material; });
    sortBy(higher, &D::mtrlNum);
    return higher.empty() ? nullptr : higher.front();
}
