#include "state/mercenary/ArenaManager.h"

using Rival = _npcRivalData;
using Rank = _pvpRankData;
using Ware = _pvpShopData;

namespace {

constexpr const char* kSlotColumns[][4] = {{"Slot_1", "Slot_1_Lv", "slot_1_equip", "slot_1_equip_lv"},
                                           {"Slot_2", "Slot_2_Lv", "slot_2_equip", "slot_2_equip_lv"},
                                           {"Slot_3", "Slot_3_Lv", "slot_3_equip", "slot_3_equip_lv"},
                                           {"Slot_4", "Slot_4_Lv", "slot_4_equip", "slot_4_equip_lv"}};
constexpr const char* kRewardColumns[][2] = {
    {"Reward1_kind", "Reward1_qty"}, {"Reward2_kind", "Reward2_qty"}, {"Reward3_kind", "Reward3_qty"}};

std::vector<Column<Rival>> rivalColumns() {
    std::vector<Column<Rival>> columns{{"No", &Rival::no},
                                       {"Lv", &Rival::lv},
                                       {"Rank", &Rival::rank},
                                       {"name", &Rival::name},
                                       {"Reward_Honor", &Rival::rewardHonor},
                                       {"Cooltime", &Rival::coolTime}};
    const auto gear = [&](const char* name, size_t slot, int EquipmentLevel::*member) {
        columns.push_back({name, [=](Rival& row, const char* text) {
                               auto& pieces = row.slots[slot].gear;
                               const std::vector<int> numbers = cells::numbersIn(text);
                               for (size_t i = 0; i < std::min(numbers.size(), pieces.size()); ++i)
                                   pieces[i].*member = numbers[i];
                           }});
    };
    for (size_t i = 0; i < std::size(kSlotColumns); ++i) {
        const auto& [hero, level, pieces, enchants] = kSlotColumns[i];
        columns.push_back({hero, [=](Rival& row, const char* text) { cells::read(text, row.slots[i].npcId); }});
        columns.push_back({level, [=](Rival& row, const char* text) { cells::read(text, row.slots[i].level); }});
        gear(pieces, i, &EquipmentLevel::id);
        gear(enchants, i, &EquipmentLevel::enchant);
    }
    for (size_t i = 0; i < std::size(kRewardColumns); ++i) {
        const auto& [kind, quantity] = kRewardColumns[i];
        columns.push_back({kind, [=](Rival& row, const char* text) { cells::read(text, row.rewards[i].kind); }});
        columns.push_back({quantity, [=](Rival& row, const char* text) { cells::read(text, row.rewards[i].quantity); }});
    }
    return columns;
}

}  // namespace

ArenaManager::ArenaManager()
    : m_rivalTable("PVP_NPClist.plist", rivalColumns()),
      m_ranks("PVP_RankInfo.plist", {{"No", &Rank::no},
                                     {"Req_RankPoint_min", &Rank::reqRankPointMin},
                                     {"Req_RankPoint_max", &Rank::reqRankPointMax},
                                     {"Req_Rank", &Rank::reqRank},
                                     {"Reward_battle", &Rank::rewardBattle},
                                     {"Reward_kind", &Rank::rewardKind},
                                     {"Reward_qty", &Rank::rewardQty},
                                     {"Image", &Rank::image},
                                     {"Description", &Rank::description}}),
      m_shopTable("PVP_Shop.plist", {{"No", &Ware::no},
                                     {"Name", &Ware::name},
                                     {"Image", &Ware::image},
                                     {"kind", &Ware::kind},
                                     {"tab", &Ware::tab},
                                     {"ID",
                                      [](Ware& row, const char* text) {
                                          row.id = text;
                                          std::erase_if(row.id, [](char c) { return c == '[' || c == ']'; });
                                          const std::vector<int> ids = cells::numbersIn(row.id);
                                          if (!ids.empty()) row.itemId = ids.front();
                                      }},
                                     {"Cost", &Ware::cost},
                                     {"limit", &Ware::limit},
                                     {"limit_period", &Ware::limitPeriod},
                                     {"limit_count", &Ware::limitCount}}) {}
