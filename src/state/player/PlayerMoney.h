// Money, experience and level, and the points that the player spends: what the top of the HUD shows, and the arena.
#pragma once

#include <cstdint>

#include "state/KivoValue.h"

class PlayerMoney {
    KIVO_VALUE(int, getFame, setFame, 0)  // fame
    KIVO_VALUE(int64_t, getLastApGetTime, setLastApGetTime, 0)  // clock second of the last action-point grant
    KIVO_VALUE(int, getArenaActionPoint, setArenaActionPoint, 0)  // arena action points
    KIVO_VALUE(int64_t, getArenaApChargeTime, setArenaApChargeTime, 0)  // arena action-point charge time
    KIVO_VALUE(int, getArenaHonorMedal, setArenaHonorMedal, 0)  // arena honour medals

public:
    static PlayerMoney* sharedData();

    // --- Reducing never goes below 0.
    int64_t getM_gold() const { return m_gold; }
    void setGold(int64_t gold) { m_gold = gold; }
    void addGold(int64_t amount) { m_gold += amount; }
    void reduceGold(int64_t amount);
    int getM_cash() const { return m_cash; }
    void setCash(int cash) { m_cash = cash; }
    void addCash(int amount) { m_cash += amount; }
    void reduceCash(int amount);

    int64_t getM_Exp() const { return m_exp; }
    void setEXP(int64_t exp);                                // may gain one level
    void addEXP(int64_t amount);
    int getM_level() const { return m_level; }
    void setM_level(int level);
    int maximumLevel = 1000;
    bool amIMaxLevel() const { return maximumLevel <= m_level; }
    void LevelUp();

    int getM_AP() const { return m_AP; }
    void setM_AP(int points) { m_AP = points; }
    int getM_APlimit() const { return m_APlimit; }
    int64_t getM_lastAddAPtime() const { return m_lastAddAPtime; }
    void setM_lastAddAPtime(int64_t time) { m_lastAddAPtime = time; }
    int getM_SP() const { return m_SP; }
    void setM_SP(int points) { m_SP = points; }

private:
    int64_t m_gold = 0, m_exp = 0, m_lastAddAPtime = 0;
    int m_cash = 0, m_level = 1, m_AP = 0, m_APlimit = 1, m_SP = 0;
};
