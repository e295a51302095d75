/*
 * Reads three tables, of boxes, their contents and their bonuses, which are joined by the box
 * number. Beside them it keeps a purchase count for each box, from which it tells how far the next
 * bonus is and which one the latest purchase brought.
 */
#include "state/shop/LuckyBoxDataManager.h"

namespace {

using List = LuckyBoxList;
using Item = LuckyBoxItem;
using Bonus = LuckyBoxBonus;

// Gives 16 columns: the box number, then text, kind and quantity for each of five rewards. The
// rewards lie in an array of structs, so each column needs a function that writes to its place.
std::vector<Column<Bonus>> bonusColumns() {
    static const char* const kNames[][3] = {{"Reward_1_text", "Reward_1_kind", "Reward_1_qty"},
                                            {"Reward_2_text", "Reward_2_kind", "Reward_2_qty"},
                                            {"Reward_3_text", "Reward_3_kind", "Reward_3_qty"},
                                            {"Reward_4_text", "Reward_4_kind", "Reward_4_qty"},
                                            {"Reward_5_text", "Reward_5_kind", "Reward_5_qty"}};
    std::vector<Column<Bonus>> columns{{"BoxID", &Bonus::boxId}};
    for (size_t i = 0; i < std::size(kNames); ++i) {
        // The index is captured by value, because the functions run after this loop has ended.
        columns.push_back({kNames[i][0], [i](Bonus& row, const char* text) { row.rewards[i].text = text; }});
        columns.push_back(
            {kNames[i][1], [i](Bonus& row, const char* text) { cells::read(text, row.rewards[i].kind); }});
        columns.push_back({kNames[i][2], [i](Bonus& row, const char* text) { cells::read(text, row.rewards[i].qty); }});
    }
    return columns;
}

}  // namespace

LuckyBoxDataManager::LuckyBoxDataManager()
    : m_boxes("LuckyBoxList.plist", {{"No", &List::no},
                                     {"cost", &List::cost},
                                     {"cost_type", &List::costType},
                                     {"sort", &List::sort},
                                     {"RewardType", &List::rewardType},
                                     {"RewardInfo", &List::rewardInfo},
                                     {"new", &List::isNew},
                                     {"Name", &List::name},
                                     {"Image", &List::image},
                                     {"Funiture_Icon", &List::funitureIcon},
                                     {"VIP_Buy", &List::vipBuy},
                                     {"Level", &List::level}}),
      m_items("LuckyBoxItems.plist", {{"BoxID", &Item::boxId},
                                      {"Order", &Item::order},
                                      {"ItemID", &Item::itemId},
                                      {"Slot_1", &Item::slot1},
                                      {"Slot_1_Lv", &Item::slot1Lv}}),
      m_bonuses("LuckyBoxBonus.plist", bonusColumns()) {}

std::vector<const Item*> LuckyBoxDataManager::getItems(int box) const {
    auto items = m_items.findAll(&Item::boxId, box);
    sortBy(items, &Item::order);
    return items;
}

int LuckyBoxDataManager::getBoxBuyLog(int box) const {
    // A box without an entry counts as bought 0 times, and asking does not create one.
    const auto found = m_buyLog.find(box);
    return found == m_buyLog.end() ? 0 : found->second;
}

// Takes the first threshold above the count: 7 gives 3, and 10 gives 15, since a bonus just
// reached no longer counts. From 50 on it counts to the next multiple of fifty: 50 gives 50 and 60
// gives 40.
int LuckyBoxDataManager::getRemainReward(int count) {
    for (const int bonus : kBonuses)
        if (count < bonus) return bonus - count;
    return kBonuses.back() - count % kBonuses.back();
}

// To be asked after a purchase, since a box without an entry also has the count 0, which stands
// for the fiftieth here.
std::string LuckyBoxDataManager::latestBonus(int box) const {
    const LuckyBoxBonus* bonus = getBonus(box);
    const int bought = getBoxBuyLog(box);
    // The remainder turns the thresholds into 2, 10, 25 and 0, because the count starts again from
    // 0 at the fiftieth purchase. The position of the threshold is also that of its reward.
    // Without a bonus row the loop does not run and the text stays empty.
    for (size_t i = 0; bonus && i < kBonuses.size(); ++i)
        if (kBonuses[i] % kBonuses.back() == bought) return bonus->rewards[i].text;
    return {};
}
