// How much an attack gains or loses by the elements of both sides.
#pragma once

#include <vector>

#include "data/TableStore.h"

struct sSYNASTRY_DATA {
    int element = 0;          // of the attacker: 1 water, 2 fire, 3 forest, 4 dark, 5 light
    std::vector<int> values;  // in percent, against element 1 and so on
};

class CSynastryDataManager : public TableStore<sSYNASTRY_DATA> {
public:
    static CSynastryDataManager* Instance();

    int getValueByElement(int defending, int attacking) const;  // in percent

private:
    CSynastryDataManager();
};
