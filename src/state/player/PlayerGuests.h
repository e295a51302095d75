// Who comes into the shop and who works there: guests, part-timers, trainees, heroes on a visit.
#pragma once

#include <algorithm>

#include "core/Engine.h"
#include "state/KivoValue.h"
#include "state/player/PerFloor.h"

class PlayerGuests {
    KIVO_VALUE(bool, get_NoPathToCounter, set_NoPathToCounter, false)  // no walkable path to the counter
    KIVO_VALUE(int, get_iCashierIndex, set_iCashierIndex, -1)  // character registered as cashier
    KIVO_VALUE(int, getAlbaCount, setAlbaCount, 0)  // part-time workers
    KIVO_VALUE(bool, getM_bClerkCreate, setM_bClerkCreate, false)  // clerks have been created on the map
    // Time gathered toward the next mercenary visitor.
    KIVO_VALUE(double, getM_lastMercenaryAddedTime, setM_lastMercenaryAddedTime, 0)
    KIVO_VALUE(int, get_TrainingRequestMax, set_TrainingRequestMax, 10)  // maximum training requests
    KIVO_VALUE(bool, getM_bTrainingCreateMode, setM_bTrainingCreateMode, false)  // training-creation mode
    // A finished training reward is waiting.
    KIVO_VALUE(bool, getFinishTrainingReward, setFinishTrainingReward, false)

public:
    static PlayerGuests* sharedData();

    // --- How often a guest comes in. Times are milliseconds.
    int getTimeForNewGuest(int floor) const;
    int getTimeForNewGuestMax(int floor) const;
    int getGuestRespawn(int floor) const;
    int getBaseCustomer(int floor) const;
    int getGuestAverage_pop(int floor) const;
    int getGuestNumberPerHour() const;
    int getGuestMaxNumberPerHour() const;
    int getM_createClientTime(int floor) const { return m_createClientTime[floor]; }
    void setM_createClientTime(int time, int floor) { m_createClientTime[floor] = time; }
    int getM_baseCustomerNum(int floor) const { return m_baseCustomer[floor]; }
    void setM_baseCustomerNum(int count, int floor) { m_baseCustomer[floor] = count; }
    double getM_lastPlayerAddedTime(int floor) const { return m_lastPlayerAdded[floor]; }
    void setM_lastPlayerAddedTime(double time, int floor) { m_lastPlayerAdded[floor] = time; }
    int todayVisitors = 0;

    float popularity = 5;
    float getM_Popularity() const { return popularity; }
    void addPopularity(int ignored, int floor);
    void addPopularityBonus(int amount, bool show, Sprite* from);
    void addPopularityBonus(int amount, bool show);

    void addM_npcGift(int amount) { m_npcGifts += amount; }
    void subM_npcGift(int amount) { m_npcGifts = std::max(0, m_npcGifts - amount); }
    void setM_npcGift(int amount) { m_npcGifts = std::max(0, amount); }
    int getM_npcGift() const { return m_npcGifts; }
    void setTrainingCreateMode();

private:
    PerFloor<int> m_createClientTime{20}, m_baseCustomer{1};
    PerFloor<double> m_lastPlayerAdded;
    int m_npcGifts = 0;
};
