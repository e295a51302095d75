// What a well-timed tap on a machine's gauge pays, by the player's level and the tap's grade.
#pragma once

#include <array>

#include "data/TableStore.h"

// Holds the experience and gold for a tap on a machine's gauge, one row per player level. A caller
// finds the row by level and then indexes both arrays with the tap's grade, 0 to 3.
struct AdvanceData {
    static constexpr int kGrades = 4;  // 0 missed to 3 wonderful
    int level = 0;
    std::array<int, kGrades> exp{}, gold{};
};

class AdvanceDataManager : public TableStore<AdvanceData> {
public:
    static AdvanceDataManager* getInstance() {
        static auto* const instance = new AdvanceDataManager;
        return instance;
    }
    // Null for a level that the table lacks, so test it before indexing.
    const AdvanceData* getDataByLevel(int level) const { return find(&AdvanceData::level, level); }

private:
    // The digit in a column's name equals its place in the array. A further grade needs a larger
    // kGrades and a new exp and gold column here.
    AdvanceDataManager()
        : TableStore("advance.plist", {{"level", &AdvanceData::level},
                                       {"exp0", &AdvanceData::exp, 0},
                                       {"exp1", &AdvanceData::exp, 1},
                                       {"exp2", &AdvanceData::exp, 2},
                                       {"exp3", &AdvanceData::exp, 3},
                                       {"gold0", &AdvanceData::gold, 0},
                                       {"gold1", &AdvanceData::gold, 1},
                                       {"gold2", &AdvanceData::gold, 2},
                                       {"gold3", &AdvanceData::gold, 3}}) {}
};
