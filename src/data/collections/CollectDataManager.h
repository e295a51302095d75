// Collections: things to gather while an event runs, and the rewards for them.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/TableStore.h"

struct CollectData {
    static constexpr int kRewards = 6;
    using Numbers = std::array<int, kRewards>;

    int index = -1, id = -1;
    int start = -1, end = -1;  // its first and last day, YYMMDD
    Numbers rewards{-1, -1, -1, -1, -1, -1}, rewardValues = rewards, pops = rewards, cash = rewards;
    std::array<std::string, kRewards> rewardNames;
    std::string title, subject, item, message, notice, listButton, uiButton;
};

class CollectDataManager : public TableStore<CollectData> {
public:
    static CollectDataManager* getInstance();

    const CollectData* getItemByID(int id) const { return find(&CollectData::id, id); }
    std::vector<const CollectData*> getListCollect() const;  // those that run today

private:
    CollectDataManager();
};
