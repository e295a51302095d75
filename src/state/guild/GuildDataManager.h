// The player's guild, and what guilds cost.
#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "core/NotBuilt.h"

class GuildDataManager {
public:
    static GuildDataManager* getInstance() {
        static GuildDataManager* const manager = new GuildDataManager;
        return manager;
    }

    // The level from which on guilds are open, and what founding one costs.
    void setOpening(int level, int64_t gold, int64_t cash) { m_openLevel = level, m_priceGold = gold, m_priceCash = cash; }
    int getOpenLevel() const { return m_openLevel; }
    int64_t getPriceGold() const { return m_priceGold; }
    int64_t getPriceCash() const { return m_priceCash; }

    // --- The vote about the master's dismissal
    int getMyGuildId() const NOT_BUILT(-1);
    std::string getMyGuildName() const NOT_BUILT({});
    bool IsVoting() const NOT_BUILT(false);
    bool IsVote() const NOT_BUILT(false);                       // the player has voted
    std::pair<int, int> getVoteData() const NOT_BUILT({0, 0});  // for and against

private:
    int m_openLevel = 0;
    int64_t m_priceGold = 0, m_priceCash = 0;
};
