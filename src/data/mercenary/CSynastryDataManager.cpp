/*
 * Looks up the percentage for a pair of elements in one shared table, by a row for the attacker
 * and a place in it for the defender.
 */
#include "data/mercenary/CSynastryDataManager.h"

CSynastryDataManager::CSynastryDataManager()
    : TableStore("Synastry.plist",
                 {{"MecenaryElement", &sSYNASTRY_DATA::element}, {"Value", &sSYNASTRY_DATA::values}}) {}

CSynastryDataManager* CSynastryDataManager::Instance() {
    static auto* const instance = new CSynastryDataManager;
    return instance;
}

int CSynastryDataManager::getValueByElement(int defending, int attacking) const {
    if (defending < 1 || attacking < 1 || defending > size() || attacking > size()) return 0;
    const sSYNASTRY_DATA* row = find(&sSYNASTRY_DATA::element, attacking);
    // Elements count from 1 and the vector from 0, so defender 3 reads values[2].
    const int* value = row ? ::at(row->values, defending - 1) : nullptr;
    return value ? *value : 0;
}
