// The columns of a table whose rows have `stats`: after its own come the twelve, the first two of which have another
// name in each table, or none.
#pragma once

#include "data/TableStore.h"
#include "data/mercenary/MercenaryStats.h"

template <class Record>
std::vector<Column<Record>> withStats(std::vector<Column<Record>> columns, const char* search,
                                      const char* battlePoint) {
    const char* names[kRateTypes] = {search, battlePoint, "HP",  "AD",        "AD_def", "AP",
                                     "AP_def", "speed",   "cri", "cri_avoid", "def",    "def_avoid"};
    for (int type = 0; type < kRateTypes; ++type)
        if (names[type]) columns.emplace_back(names[type], &Record::stats, type);
    return columns;
}
