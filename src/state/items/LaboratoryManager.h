// The laboratory's research, and the boosts that it gives while it runs.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct ResearchData {
    enum Type {
        kFields = 1, kTrees, kAnimals, kBoats, kFactoryTime, kMachineCount, kMachineTime, kFactoryCount, kRiderReward,
        kRiderTime, kOrderGold, kSpecialCount, kSpecialTime
    };
    int index = -1, number = -1;
    int type = -1;                              // what it boosts: a Type
    int hours = -1;
    int unique = -1;                            // 0: always offered, 1: for a ticket
    std::string name, disc, thumb;
    std::vector<std::array<int, 3>> needs;      // [item type, item, count]
    std::vector<int> abilities;                 // the first one tells how much
};

// One that the player has started.
struct DoingResearch {
    int number = -1, type = -1;
    int64_t startTime = -1, endTime = -1;       // the server's seconds
    std::vector<int> abilities;
    std::string disc;
};

// News: another research runs, or none.
struct ResearchChanged {};

class LaboratoryManager : public Lasting<LaboratoryManager, Until::otherPlayer> {
public:
    LaboratoryManager();

    // --- What the laboratory offers
    const ResearchData* getResearchDataByNumber(int number) const {
        return m_researches.find(&ResearchData::number, number);
    }
    std::vector<const ResearchData*> getResearchTaskList() const;     // those for a ticket first
    bool checkResearchCanDo(int number) const;                        // it is not running
    bool checkSameEffectBoost(int number) const;                      // and none that boosts the same is

    // --- What is running
    void addDoingResearchData(int number, int64_t start, int64_t end, std::vector<int> abilities);
    void removeAllDoingResearchData() { m_doing.clear(); }
    std::vector<DoingResearch> getDoingResearchData() const;          // whose end is still ahead
    void checkDoingResearch();  // shows the HUD's icons anew if one began or ended
    bool isOnResearchBuff(int type) const;
    float getBuffRate(int type) const;                                // percent; that of the first one, not their sum
    float getBuffRateFromEffectPlist(int ability) const;
    float harvestBoost(int furnitureKind) const;                      // percent, for what this piece of the farm gives
    int withOrderBonus(int gold) const;                               // what an order really pays
    bool checkPackingCornerBuff() const;                              // makes the packing corner faster

    // --- Tickets for unique research
    void addUniqueBoost(int number, int count) { m_tickets.push_back({number, count}); }
    void removeAllUniqueBoostList() { m_tickets.clear(); }
    int getRemainUniqueBoostCount(int number) const;
    int consumeBoostTicket(int number);                               // how many are left

    void forget() override;

private:
    struct Ability {
        int id = -1, value = -1;
    };
    struct Ticket {
        int number = -1, count = 0;
    };

    TableStore<Ability> m_abilities;
    TableStore<ResearchData> m_researches;
    std::vector<DoingResearch> m_doing;
    std::vector<Ticket> m_tickets;
    std::vector<int> m_shown;                                         // numbers of those with an icon
};
