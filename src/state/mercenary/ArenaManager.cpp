/*
 * Answers questions about the arena from three plist tables and from the player's state, which is
 * put in through setters and wiped by forget. A table row gives the fixed part, such as a rival or
 * a ware, and a map keyed by its number adds the player's part, such as the time of a challenge or
 * the count bought. Score and ranking lead to a tier, and the tier leads to its medals. The chosen
 * opponent's deck is kept apart from the player's heroes, so his stats are summed from m_target
 * alone. The list of top players is sorted and given its ranks when it is asked for.
 */
#include "state/mercenary/ArenaManager.h"

#include <algorithm>
#include <tuple>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "state/KivoUtilityTime.h"
#include "state/ServerCalls.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerClock.h"

using Rival = _npcRivalData;
using Rank = _pvpRankData;
using Ware = _pvpShopData;

namespace {

// A row's position here is the index into _npcRivalData::slots, which has four places, so both
// have to grow together. Within a row the order is hero, level, pieces, enchants, as the
// structured binding in rivalColumns takes them apart.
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
    // Makes one column for a single member of the gear. It is used twice for a slot, once for the
    // ids and once for the enchants.
    const auto gear = [&](const char* name, size_t slot, int EquipmentLevel::*member) {
        // The slot and the member are captured by value because the columns are used after this
        // function has returned.
        columns.push_back({name, [=](Rival& row, const char* text) {
                               auto& pieces = row.slots[slot].gear;
                               const std::vector<int> numbers = cells::numbersIn(text);
                               // Ids and enchants come from two cells and are matched by position:
                               // "301,302" beside "5,0" gives piece 301 the enchant 5 and piece
                               // 302 the enchant 0. Numbers beyond the ten places are dropped, and
                               // places without a number keep their defaults.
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
        columns.push_back(
            {quantity, [=](Rival& row, const char* text) { cells::read(text, row.rewards[i].quantity); }});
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
                                          // The text is kept without its brackets, and the first
                                          // number in it becomes the item: "[12,4]" leaves "12,4"
                                          // as id and 12 as itemId. A cell without a number leaves
                                          // itemId at -1.
                                          row.id = text;
                                          std::erase_if(row.id, [](char c) { return c == '[' || c == ']'; });
                                          const std::vector<int> ids = cells::numbersIn(row.id);
                                          if (!ids.empty()) row.itemId = ids.front();
                                      }},
                                     {"Cost", &Ware::cost},
                                     {"limit", &Ware::limit},
                                     {"limit_period", &Ware::limitPeriod},
                                     {"limit_count", &Ware::limitCount}}) {}

// Puts the player's part back to the values that a new manager starts with. The three tables stay,
// since they don't depend on who plays.
void ArenaManager::forget() {
    mArenaTier = -1, mArenaScore = 1000, mArenaServerRanking = 0;
    m_challenges.clear();
    m_bought.clear();
    m_matchUps.clear();
    m_top.clear();
    deleteTargetData();
    // The deck is refilled with zeros and not cleared, because setDeck writes into existing places
    // and never adds one.
    m_deck.assign(kDeckSize, 0);
    m_victories = m_defeats = 0, m_weekReward = -1, m_formation = 1;
    m_needsRanking = false;
}

// --- Score and tier

// Above the lower tiers it is the place in the ranking that counts. Nobody ranked stays at the first of the highest.
int ArenaManager::getArenaTierByScore(int score, int ranking) const {
    // A tier is the index of its row in the table, so the order of the rows matters. Rows 0 to 11
    // are chosen by score, row 12 needs its minimum score, and rows 13 to 16 need a place in the
    // ranking as well.
    constexpr size_t kRanked = 12, kHighest = 16;
    const auto& tiers = m_ranks.all();
    // Both ends of a score range belong to it, and the first range that fits wins. The smaller
    // bound keeps a shorter table from being read past its end.
    for (size_t tier = 0; tier < std::min(kRanked, tiers.size()); ++tier)
        if (tiers[tier].reqRankPointMin <= score && score <= tiers[tier].reqRankPointMax) return static_cast<int>(tier);
    // A score that no range held and that is below the minimum of row 12 has no tier.
    if (tiers.size() <= kRanked || score < tiers[kRanked].reqRankPointMin) return -1;
    // The ranking must be above 0, because 0 means no place and would otherwise pass as better
    // than the first. The search goes from the hardest tier down: if row 16 asked for place 1 and
    // row 15 for place 10, a player in place 5 would fail the first and get 15.
    if (ranking > 0 && tiers.size() > kHighest)
        for (size_t tier = kHighest; tier > kRanked; --tier)
            if (ranking <= tiers[tier].reqRank) return static_cast<int>(tier);
    return kRanked;
}

std::string ArenaManager::getArenaRankNameString(int tier) {
    constexpr int kTiers = 17;
    // A tier outside 0 to 16, such as the -1 of a player without one, gets the text for no tier.
    return textOf(tier >= 0 && tier < kTiers ? MakeStr("ARENA_TIER_NAME_%d", tier) : "ARENA_TIER_NAME_NONE");
}

Size ArenaManager::getIconSizeByTier(int icon) {
    // Each entry covers the icons up to its last one, so the entries must stay in rising order.
    // Icon 5, which is tier 4, passes over the entry ending at 4 and takes the one ending at 7.
    static constexpr struct {
        int last;
        Size pixels;
    } kIcons[] = {{0, {0, 0}},      {4, {136, 166}},  {7, {136, 170}}, {10, {141, 166}},
                  {13, {137, 166}}, {16, {150, 166}}, {17, {179, 171}}};
    const auto* size = firstOf(kIcons, [=](const auto& one) { return icon <= one.last; });
    // The table holds full pixels and the result is half of them: 136 by 170 becomes 68 by 85. An
    // icon above 17 gets an empty size.
    return size ? Size{size->pixels.width / 2, size->pixels.height / 2} : Size{};
}

int ArenaManager::getRewardMedalByScore(int score, int ranking) const {
    const Rank* tier = m_ranks.at(getArenaTierByScore(score, ranking));
    return tier ? tier->rewardBattle : 0;
}

std::vector<const Rank*> ArenaManager::getPvPRankList() const {
    // The condition accepts all rows because pointers are wanted, which can be sorted without
    // moving the table's own rows. Their order there decides the tier.
    auto tiers = m_ranks.findAllIf([](const Rank&) { return true; });
    sortBy(tiers, &Rank::no, Order::falling);
    return tiers;
}

float ArenaManager::getVictoryRate() const {
    const int fights = m_victories + m_defeats;
    // Without a fight there is nothing to divide by, and the rate is 0. Three victories and one
    // defeat give 75.
    return fights > 0 ? 100.0f * static_cast<float>(m_victories) / static_cast<float>(fights) : 0;
}

// --- Shop and rivals

std::vector<ArenaShopItemData> ArenaManager::getArenaShopItemList(int tab) const {
    std::vector<ArenaShopItemData> wares;
    for (const Ware* ware : m_shopTable.findAll(&Ware::tab, tab)) {
        // Searched with find, so that asking about a ware never bought adds no entry to the map;
        // it counts as 0.
        const auto bought = m_bought.find(ware->no);
        wares.push_back({ware->no, bought == m_bought.end() ? 0 : bought->second, ware});
    }
    return wares;
}

std::vector<RivalData> ArenaManager::getRivalDataList() const {
    std::vector<RivalData> rivals;
    for (const Rival& one : m_rivalTable.all()) rivals.push_back({one.no, getRivalChallengeTime(one.no), &one});
    return rivals;
}

int64_t ArenaManager::getRivalChallengeTime(int no) const {
    const auto found = m_challenges.find(no);
    return found == m_challenges.end() ? 0 : found->second;
}

// --- The player's deck

void ArenaManager::setDeck(int slot, int localIndex) {
    if (int* place = at(m_deck, slot)) *place = localIndex;
}

// An empty place holds 0, so one positive index is enough for the deck to count as set.
bool ArenaManager::isDeckSetted() const {
    return std::any_of(m_deck.begin(), m_deck.end(), [](int hero) { return hero > 0; });
}

bool ArenaManager::getIsArenaUseMercenary(int localIndex) const {
    // Empty places are compared too, so an index of 0 is found while a place is free. Ask with the
    // index of a real hero.
    return std::find(m_deck.begin(), m_deck.end(), localIndex) != m_deck.end();
}

// --- Opponents

void ArenaManager::changeStateTargetUserData(int64_t userId, int state) {
    if (auto* one = firstOf(m_matchUps, [=](const ArenaMatchUpData& one) { return one.userId == userId; }))
        one->battleState = state;
}

const ArenaMatchUpData* ArenaManager::getMatchUpDataByID(int64_t userId) const {
    // The pointer leads into m_matchUps and is good until an opponent is added or the list is
    // cleared.
    return firstOf(m_matchUps, [=](const ArenaMatchUpData& one) { return one.userId == userId; });
}

std::vector<const ArenaMatchUpData*> ArenaManager::getMatchUpUserList() const {
    std::vector<const ArenaMatchUpData*> list;
    for (const ArenaMatchUpData& one : m_matchUps) list.push_back(&one);
    // The key is false for an opponent not beaten and true for a beaten one, and false sorts
    // first. Fights that are new, running or lost all count as not beaten.
    sortBy(list, [](const ArenaMatchUpData* one) { return one->battleState == ArenaMatchUpData::kWon; });
    return list;
}

bool ArenaManager::checkUnFinishedBattle() const {
    bool isThere = false;
    for (const ArenaMatchUpData& one : m_matchUps) {
        if (one.battleState != ArenaMatchUpData::kFighting) continue;
        // The state is not changed here. While it stays kFighting, another call reports the same
        // fight again.
        server::giveUpArenaFight(one.userId);
        isThere = true;
    }
    return isThere;
}

int ArenaManager::getTargetStat(int localIndex, int stat) const {
    const auto* gear = MercenaryEquipmentDataManager::getInstance();
    // The index is looked up among the target's heroes, not the player's, and an unknown one gives
    // 0. To the value without gear are added the points of the pieces that carry his index: 100
    // with pieces worth 20 and 5 makes 125.
    const sMERCENARY* hero =
        firstOf(m_target.mercenaries, [=](const sMERCENARY& one) { return one.localIndex == localIndex; });
    if (!hero) return 0;
    int sum = MercenaryStatManager::getInstance()->getStatWithoutGear(*hero, stat);
    for (const ArenaTargetData::Gear& piece : m_target.equipments)
        if (piece.localIndex == localIndex)
            sum += gear->getEquipmentPlusPoint(piece.id, piece.level, stat, hero->npc_id);
    return sum;
}

int ArenaManager::getTargetBattlePoint() const {
    int sum = 0;
    // Without a target the list is empty and the sum is 0, so m_hasTarget need not be asked.
    for (const sMERCENARY& hero : m_target.mercenaries) sum += getTargetStat(hero.localIndex, RATE_BATTLE_POINT);
    return sum;
}

// The week's rewards are counted then.
int64_t ArenaManager::secondsUntilOpen() {
    constexpr int kMonday = 2;
    constexpr size_t kDate = 6;
    const PlayerClock& player = *PlayerClock::sharedData();
    if (player.get_DayOfWeek() != kMonday) return 0;
    // The first six characters of the clock's text are the date, and the added digits set the time
    // to seven in the morning.
    const std::string opening = player.getM_todayDate().substr(0, kDate) + "070000";
    // At 06:58:20 on a Monday this gives 100. After seven the difference is negative and is raised
    // to 0, which checkCanUseArena takes as open.
    return std::max<int64_t>(0, KivoUtility::calcTotalSec(opening) - KivoUtility::getCurrentTimeSecond());
}

// --- The ranking. Equal ones share the lowest of their places.

const std::vector<ArenaTopRankerData>& ArenaManager::getArenaTopUserList() {
    // The same key serves for sorting and for comparing neighbours. If the two differed, equal
    // players might not stand side by side and would not share a rank.
    const auto worth = [](const ArenaTopRankerData& one) {
        return std::tuple(one.score, one.winRate, one.victoryCount);
    };
    sortBy(m_top, worth, Order::falling);
    // Goes from the last to the first, so that the rank of the next player is already known when
    // it is shared. Scores of 9, 7, 7 and 5, with all else equal, get the ranks 1, 3, 3 and 4.
    for (size_t i = m_top.size(); i-- > 0;) {
        const bool isShared = i + 1 < m_top.size() && worth(m_top[i]) == worth(m_top[i + 1]);
        m_top[i].rank = isShared ? m_top[i + 1].rank : static_cast<int>(i) + 1;
    }
    return m_top;
}
