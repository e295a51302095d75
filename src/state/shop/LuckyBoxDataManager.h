// Lucky boxes: what lies in them, what they add when they are bought often, and how often the player has.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct LuckyBoxList {
    int index = -1;
    int no = -1;                                  // the box's number
    int cost = -1, costType = 2;
    int sort = -1, rewardType = -1, rewardInfo = -1;
    bool isNew = false;
    std::string name, image, funitureIcon;
    int vipBuy = 0, level = 0;
};

struct LuckyBoxItem {
    int index = -1;
    int boxId = -1, order = -1, itemId = -1;
    std::string slot1, slot1Lv;
};

struct LuckyBoxBonus {
    struct Reward {
        std::string text;
        int kind = -1, qty = -1;
    };
    int index = -1;
    int boxId = -1;
    std::array<Reward, 5> rewards;
};

// News: the player has opened one.
struct LuckyBoxWon {
    int box;
    int kind = -1, value = -1, count = 1;
};

class LuckyBoxDataManager : public Lasting<LuckyBoxDataManager, Until::otherPlayer> {
public:
    LuckyBoxDataManager();
    void forget() override { m_buyLog.clear(); }

    const std::vector<LuckyBoxList>& getList() const { return m_boxes.all(); }
    const LuckyBoxList* getLuckyBoxByID(int box) const { return m_boxes.find(&LuckyBoxList::no, box); }
    std::vector<const LuckyBoxItem*> getItems(int box) const;
    const LuckyBoxBonus* getBonus(int box) const { return m_bonuses.find(&LuckyBoxBonus::boxId, box); }

    // --- How often each was bought, 0 to 49, and then from 0 on again
    void clearBoxBuyLog() { m_buyLog.clear(); }
    void setBoxBuyLog(int box, int count) { m_buyLog[box] = count; }
    int getBoxBuyLog(int box) const;
    static int getRemainReward(int count);        // purchases until the next bonus
    std::string latestBonus(int box) const;       // what the latest purchase has brought by post; else empty

private:
    static constexpr std::array kBonuses{2, 10, 25, 50};  // come with so many purchases

    TableStore<LuckyBoxList> m_boxes;
    TableStore<LuckyBoxItem> m_items;
    TableStore<LuckyBoxBonus> m_bonuses;
    std::map<int, int> m_buyLog;
};
