// The bonuses that a display stand can be given, and the boost with which mercenaries learn faster.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct StandBuffData {
    int index = 0, number = -1;
    std::string name, timeText, image;
    int costType = -1, cost = -1, time = -1, bonus = 0;
};

// A boost as the shop sells it.
struct MercExpBuffItem {
    int index = 0, id = 0;
    int seconds = 0, price = 0;

    std::string name() const;
};

// News
struct MercExpBoostKnown {};                    // the server has told its end
struct StandBuffBought { int furniture; };      // below 0: for none

class StandBuffDataManager : public TableStore<StandBuffData>,
                             public Lasting<StandBuffDataManager, Until::otherPlayer> {
public:
    void forget() override { m_boostEnd = 0; }

    const std::vector<StandBuffData>& getList() const { return all(); }
    const StandBuffData* getItemByID(int number) const { return find(&StandBuffData::number, number); }

    // --- The mercenaries' boost
    static const std::array<MercExpBuffItem, 2>& boostItems();
    static const MercExpBuffItem* getMercExpBuffItem(int id);
    bool isOnBoost() const { return getMercExpBoostRemainTime() > 0; }
    int64_t getMercExpBoostRemainTime() const;  // seconds
    void setMercExpBoostEnd(int64_t end) { if (end > 0) m_boostEnd = end; }  // the server's second
    void addBoostRemainTime(int seconds) { m_boostEnd += seconds; }
    void addBoostDays(int days);                // from now on, or more of the one that is running
    static constexpr int64_t dayToSec(int days) { return int64_t{86400} * days; }

private:
    friend Lasting;
    StandBuffDataManager();

    int64_t m_boostEnd = 0;
};
