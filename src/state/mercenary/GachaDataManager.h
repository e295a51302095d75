// Where heroes are drawn: the boxes with their prices, the premium list, and events that reward many draws.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "state/items/RewardPostData.h"

// One box. Boxes 1 to 4 are the normal, the high, the theme's and the premium one.
struct BoxListData {
    int type = -1;
    int costType = -1;                            // 1 gold, else cash
    int oneDrawPrice1 = -1, tenDrawPrice1 = -1;   // in gold
    int oneDrawPrice2 = -1, tenDrawPrice2 = -1;   // in cash
    int oneDrawTickets = -1, tenDrawTickets = -1;
    int extraValue1 = -1, extraValue2 = -1;       // the first one opens the list of its heroes
};

struct sPremiumItem {
    int mercenary = 0;                            // his number in the table
    bool isSpecial = false;                       // with a ribbon
};

// A reward for so many draws.
struct RewardItem {
    static constexpr int kAtOnce = 2;             // a subject: it needs no draws
    int subject = 0, count = 0;
    RewardPostData reward;
    std::string name;
};

struct GachaEvent {
    int subject = 0;                              // the box's type
    std::string startDate, endDate;               // YYYYMMDD
    int resetCycle = 0, drawCount = 0;
    std::vector<RewardItem> rewards;
};

// Heroes who come together for a while.
struct sThemeInfo {
    std::vector<int> mercenaries;                 // their numbers in the table
    int64_t start = -1, end = -1;                 // on the server's clock, in seconds
};
struct ThemesKnown {};                            // news

class GachaDataManager : public Lasting<GachaDataManager, Until::otherPlayer> {
public:
    void forget() override { boxes.clear(), premium.clear(), themes.clear(), m_events.clear(); }

    std::vector<BoxListData> boxes;               // as the server lists them
    std::vector<sPremiumItem> premium;
    std::vector<sThemeInfo> themes;
    const sThemeInfo& getUnderwayTheme() const;   // the last one that runs now; else an empty one

    // --- Events, one a box. Box 0 has none.
    void AddGachaEventData(GachaEvent event);     // the first of a box counts
    const GachaEvent* getGachaEventData(int subject) const;
    void removeAllGachaEventData() { m_events.clear(); }
    void updataGacahEventByMyCount(int subject, int draws);
    int getCurrentRewardIndex(int subject);       // the step that comes next
    const RewardItem* getCurrentRewardItem(int subject);

private:
    std::map<int, GachaEvent> m_events;
};
