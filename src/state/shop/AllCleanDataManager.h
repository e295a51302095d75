// Who keeps the shop clean for a while, and the points that gems buy.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

// Somebody who sweeps the shop for a while.
struct AllCleanData {
    int no = -1, costType = -1, cost = -1, minutes = -1;
    std::string name, timeText, image;
};

// Points for gems: energy, or sweeps of a dungeon.
struct ApItemData {
    enum APKIND { kEnergy = 0, kSweeps = 1 };

    int index = -1;                                // from 0 on, over both kinds
    std::string name;
    int cash = -1, points = -1, kind = kEnergy, vipBonus = 0;
};

struct AutoTrashBought {};  // news

class AllCleanDataManager : public Lasting<AllCleanDataManager, Until::otherPlayer> {
public:
    AllCleanDataManager();
    void forget() override { m_end.clear(); }

    const std::vector<AllCleanData>& getList() const { return m_cleaners.all(); }
    std::vector<const ApItemData*> getApItemList(int kind) const { return m_points.findAll(&ApItemData::kind, kind); }

    void startAutoTrash(const std::string& end) { m_end = end; }  // YYMMDDhhmmss
    int64_t getLeftTime() const;                   // seconds; 0 without a cleaner

private:
    TableStore<AllCleanData> m_cleaners;
    TableStore<ApItemData> m_points;
    std::string m_end;
};
