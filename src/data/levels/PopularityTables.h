// How popular a shop of a player's level may be, and how many guests that brings. Each floor has a table of its own.
#pragma once

#include "data/cKivoPlistManager.h"

inline int popularityValue(int floor, int level, const char* column, int otherwise = 0) {
    const char* file = floor == 1 ? "popBase2.plist" : floor == 2 ? "popBase3.plist" : "popBase.plist";
    const Table* table = cKivoPlistManager::GetInstance()->table(file);
    const QZStrDict* row = table ? table->find("level", level) : nullptr;
    return row ? row->number(column) : otherwise;
}
