// The places of the order board, and the rankings of the players by their orders.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct FournitureData {
    int slot = -1;                                // from 1 on
    int level = -1;                               // from which it is open
    int questType = -1, questStoryNo = -1;
};

struct FournitureRankingData {
    int rank = 0;                                 // 0: none
    int point = 0;
    int64_t userId = 0;
    std::string name;
    int64_t memberNo = 0;
};

// News: the server has told a ranking, or whether its reward is the player's.
struct OrderRankingTold {
    bool drone;
};
struct OrderRankingRewarded {
    bool drone, isPaid;
};

class FournitureDataManager : public Lasting<FournitureDataManager, Until::otherPlayer> {
public:
    FournitureDataManager();
    void forget() override { m_rankings = {}; }

    const std::vector<FournitureData>& getList() const { return m_slots.all(); }
    const FournitureData* getItemByIndex(int slot) const { return m_slots.find(&FournitureData::slot, slot); }
    const FournitureData* getItemByLevel(int level) const { return m_slots.find(&FournitureData::level, level); }
    bool checkOrderSlotOpen(int slot) const;      // 1 to 6

    struct Ranking {
        std::vector<FournitureRankingData> players;
        std::optional<FournitureRankingData> own; // none before the server has told it
        bool canTakeReward = false;
    };
    Ranking& ranking(bool drone) { return m_rankings[drone]; }

private:
    TableStore<FournitureData> m_slots;
    std::array<Ranking, 2> m_rankings;
};
