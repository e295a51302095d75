// The player's guild, and what guilds cost.
#pragma once

#include <cstdint>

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

private:
    int m_openLevel = 0;
    int64_t m_priceGold = 0, m_priceCash = 0;
};
