// The bonuses that a display stand can be given.
#pragma once

#include <string>

#include "data/TableStore.h"

struct StandBuffData {
    int index = 0, number = -1;
    std::string name, timeText, image;
    int costType = -1, cost = -1, time = -1, bonus = 0;
};

// Keeps two things in one instance: the table of bonuses, and the end of the mercenaries' boost,
// which does not come from the table but is set while the game runs.
class StandBuffDataManager : public TableStore<StandBuffData> {
public:
    static StandBuffDataManager* getInstance() {
        static auto* const instance = new StandBuffDataManager;
        return instance;
    }
    const std::vector<StandBuffData>& getList() const { return all(); }
    int64_t getMercExpBoostRemainTime() const;              // seconds for which mercenaries learn faster
    // An end of 0 or less is ignored and the former one stays, so this cannot clear a boost. A
    // positive end replaces the old one even if it is earlier.
    void setMercExpBoostEnd(int64_t end) { if (end > 0) m_mercBoostEnd = end; }  // the server's second
    // Searches by the "no" column, not by the place in the list.
    const StandBuffData* getItemByID(int number) const { return find(&StandBuffData::number, number); }

private:
    StandBuffDataManager()
        : TableStore("showcasebonus.plist", {{"no", &StandBuffData::number},
                                             {"name", &StandBuffData::name},
                                             {"costtype", &StandBuffData::costType},
                                             {"cost", &StandBuffData::cost},
                                             {"Time", &StandBuffData::time},
                                             {"UI_Time", &StandBuffData::timeText},
                                             {"Image", &StandBuffData::image},
                                             {"bonusvalue", &StandBuffData::bonus}}) {}

    // Stays 0 until an end is set, which reads as no time remaining.
    int64_t m_mercBoostEnd = 0;
};
