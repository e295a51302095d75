// How fond a clerk can be of the player.
#pragma once

#include <algorithm>
#include <string>

#include "data/TableStore.h"

// Reads love_degree.plist into rows and answers questions about a single degree. The constructor
// ties each column to a field, and the lookups search the rows that the base class holds. Numeric
// fields start at -1, the same number that the lookups give for an unknown degree, so a caller
// cannot tell the two apart.
struct LoveDegreeData {
    std::string name;
    int maxPoints = -1, degree = -1, upgradeGold = -1;
};

class LoveDegreeManager : public TableStore<LoveDegreeData> {
public:
    static LoveDegreeManager* getInstance() {
        static auto* const instance = new LoveDegreeManager;
        return instance;
    }
    const std::vector<LoveDegreeData>& getSortList() const { return all(); }
    const LoveDegreeData* getItemByDegree(int degree) const { return find(&LoveDegreeData::degree, degree); }
    int getMaxLevel() const {
        // Starting from 0 means that an empty table, or one whose rows all hold -1, gives 0 and
        // not -1.
        int highest = 0;
        for (const LoveDegreeData& row : all()) highest = std::max(highest, row.degree);
        return highest;
    }
    // -1 for a degree that the table lacks.
    int getMaxPoint(int degree) const {
        return value(&LoveDegreeData::degree, degree, &LoveDegreeData::maxPoints, -1);
    }
    int getUpgradeGold(int degree) const {
        return value(&LoveDegreeData::degree, degree, &LoveDegreeData::upgradeGold, -1);
    }

private:
    LoveDegreeManager()
        : TableStore("love_degree.plist", {{"num", &LoveDegreeData::degree},
                                           {"name", &LoveDegreeData::name},
                                           {"max", &LoveDegreeData::maxPoints},
                                           {"gold", &LoveDegreeData::upgradeGold}}) {}
};
