// A hero's numbers: the sum with which he fights and that screens show, and what it is made of.
#include "state/mercenary/MercenaryStatManager.h"

#include <algorithm>

#include "data/mercenary/MercenaryAbilityManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"

namespace {

const MercenaryAbilityManager& abilities() { return *MercenaryAbilityManager::getInstance(); }
const MercenaryEquipmentDataManager& equipment() { return *MercenaryEquipmentDataManager::getInstance(); }
const CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// An enchant below 1 adds nothing and skips the lookup, so the -1 with which EquipmentLevel starts
// counts as not enchanted.
int enchantOf(const _EquipmentData& piece, int enchant, int stat) {
    return enchant < 1 ? 0 : EnchantDataManager::getInstance()->getEnchantAddPointByIndex(enchant, piece.rank, stat);
}

// His own number, with what awakening adds.
int bodyOf(const sMERCENARY& one, int stat) {
    // Awakening is looked up under the hero's NO, not his npc_id. RATE_SEARCH is left out, so
    // awakening never changes that number, and a missing row adds 0.
    const auto* awakening = one.isAwakened && stat != RATE_SEARCH ? abilities().getMercAwakenData(one.NO) : nullptr;
    return one.stats.of(stat) + (awakening ? awakening->stats.of(stat) : 0);
}

// The level is passed apart from the hero, so that a bare table row can be asked about any level.
// A combination without a row gives 0.
int levelOf(const sMERCENARY& one, int level, int stat) {
    const auto* row = abilities().getMercenaryData(one.job, one.grade, level);
    return row ? row->stats.of(stat) : 0;
}

// Takes each listed part without looking at its status; getMercenaryEquipmentSkillNumbers is
// stricter and wants kWorn.
EquipmentList wornBy(int localIndex) {
    EquipmentList pieces;
    for (const auto& [type, part] : equipment().getEquipmentPartDatas(localIndex)) pieces.push_back(part.equip);
    return pieces;
}

// What these pieces give him: less, if they were made for somebody else.
int gearOf(int localIndex, const EquipmentList& pieces, int stat) {
    const int no = heroes().getGroupNumberByLocalIndex(localIndex);
    int sum = 0;
    // Each piece is raised by its enchant first and reduced afterwards, so the reduction also hits
    // the enchant's share. The floor of 0 holds for each piece, not for the sum: pieces that come
    // to 30 and -5 give 30, not 25. Pieces with a negative id are skipped.
    for (const _UserEquipmentData& piece : pieces)
        if (piece.data->id >= 0)
            sum += std::max(0, MercenaryEquipmentDataManager::reduced(
                                   CMercenaryDataManager::getTotalRateEnchant(*piece.data, piece.enchant, stat),
                                   equipment().getPrivateEquipPanaltyRate(piece.data->id, no)));
    return sum;
}

}  // namespace

MercenaryStatManager* MercenaryStatManager::getInstance() {
    static auto* const instance = new MercenaryStatManager;
    return instance;
}

// The sum lives in CMercenaryDataManager::getTotalRate, which calls back into getStatWithoutGear
// here. Keep that method free of calls to this one, or the two would recurse without end.
int MercenaryStatManager::getMercenaryTotalStat(int localIndex, int stat) const {
    return CMercenaryDataManager::getTotalRate(localIndex, stat);
}

// Adds three independent parts, for example 100 of his own, 40 for his level and 10 for his
// enchant make 150. It reads only the hero passed in, so he needn't be in the player's list; gear
// is added by getTotalRate.
int MercenaryStatManager::getStatWithoutGear(const sMERCENARY& hero, int stat) const {
    return bodyOf(hero, stat) + levelOf(hero, hero.level, stat) +
           getMercenaryEnchantStat(stat, hero.grade, hero.enchantLevel);
}

int MercenaryStatManager::getMercenaryStat(int localIndex, int stat) const {
    const sMERCENARY* one = sMERCENARY::find(localIndex);
    return one ? bodyOf(*one, stat) : 0;
}

int MercenaryStatManager::getMercenaryEquipStat(int localIndex, int stat) const {
    return gearOf(localIndex, wornBy(localIndex), stat);
}

// Only worn parts from EQUIPMENT_JEWEL1 upwards count, and only with a skill above 0. Two parts
// with the same skill put its number in the list twice.
std::vector<int> MercenaryStatManager::getMercenaryEquipmentSkillNumbers(int localIndex) const {
    std::vector<int> skills;
    for (const auto& [type, part] : equipment().getEquipmentPartDatas(localIndex))
        if (part.status == _PartEquipmentData::kWorn && part.kind >= EQUIPMENT_JEWEL1 && part.equip.data->skill > 0)
            skills.push_back(part.equip.data->skill);
    return skills;
}

int MercenaryStatManager::getMercenaryPureStat(int npcId, int stat) const {
    const sMERCENARY* row = heroes().getMercenaryDataFromPlistByIdx(npcId);
    return row ? row->stats.of(stat) : 0;
}

// For types below RATE_HP only the level's share is returned, while from RATE_HP on the row's own
// number is added to it.
int MercenaryStatManager::getMercenaryBodyAndLevelStat(int npcId, int level, int stat) const {
    const sMERCENARY* row = heroes().getMercenaryDataFromPlistByIdx(npcId);
    return row ? (stat >= RATE_HP ? row->stats.of(stat) : 0) + levelOf(*row, level, stat) : 0;
}

// Built from the table row alone, so neither awakening nor the hero's enchant is in it. Gear is
// added outside the condition and counts even when npcId has no row.
int MercenaryStatManager::getRivalMercenaryTotalStat(int npcId, int stat, int level,
                                                     const std::vector<EquipmentLevel>& gear) const {
    const sMERCENARY* row = heroes().getMercenaryDataFromPlistByIdx(npcId);
    return (row ? row->stats.of(stat) + levelOf(*row, level, stat) : 0) + getRivalMercenaryEquipStat(stat, gear);
}

int MercenaryStatManager::getRivalMercenaryEquipStat(int stat, const std::vector<EquipmentLevel>& gear) const {
    int sum = 0;
    for (const EquipmentLevel& piece : gear) {
        const _EquipmentData* row = equipment().getEquipmentData(piece.id);
        const int own = row ? row->stats.of(stat) : 0;
        // An enchant strengthens only what the piece already gives: with 0 of a stat it adds
        // nothing, whatever its enchant. Unlike gearOf, nothing is taken off here for pieces made
        // for another hero.
        if (own > 0) sum += own + enchantOf(*row, piece.enchant, stat);
    }
    return sum;
}

int MercenaryStatManager::getMercenaryLevelStat(int stat, int job, int grade, int level) const {
    const auto* row = abilities().getMercenaryData(job, grade, level);
    return row ? row->stats.of(stat) : 0;
}

int MercenaryStatManager::getMercenaryEnchantStat(int stat, int mercGrade, int enchantGrade) const {
    const MercEnchantData* row = EnchantDataManager::getInstance()->getMercenaryEnchantData(mercGrade, enchantGrade);
    return row ? row->stat(stat) : 0;
}

// --- The sum

int CMercenaryDataManager::getTotalRate(int localIndex, const EquipmentList& pieces, int type) {
    const sMERCENARY* one = sMERCENARY::find(localIndex);
    if (!one) return 0;
    return MercenaryStatManager::getInstance()->getStatWithoutGear(*one, type) + gearOf(localIndex, pieces, type);
}

int CMercenaryDataManager::getTotalRate(int localIndex, int type) {
    return getTotalRate(localIndex, wornBy(localIndex), type);
}

int CMercenaryDataManager::getTotalRate(const std::vector<int>& deck, int type, int stage) {
    int sum = 0;
    for (int localIndex : deck) {
        // Negative entries stand for empty places in the deck.
        if (localIndex < 0) continue;
        sum += getTotalRate(localIndex, type);
        const sMERCENARY* own = heroes().getMyMercenaryDataByLocalIdx(localIndex);
        const sMERCENARY* row = own ? heroes().getMercenaryDataFromPlistByIdx(own->npc_id) : nullptr;
        // The stage bonus is added once for each matching hero and whatever the type asked for. It
        // needs a hero found by getMyMercenaryDataByLocalIdx; others add just their own sum.
        if (row && row->StageBonus == stage) sum += row->StageBonusMtrl;
    }
    return sum;
}

int CMercenaryDataManager::getTotalRateEnchant(const _EquipmentData& piece, int enchant, int type) {
    const int own = piece.stats.of(type);
    // A number of 0 or less is returned as it is, without enchant; gearOf then lifts negatives to
    // 0.
    return own > 0 ? own + enchantOf(piece, enchant, type) : own;
}

std::map<int, int> CMercenaryDataManager::getEquipedEquipmentStats(const EquipmentList& pieces, int localIndex) {
    std::map<int, int> sums;
    // Each type gets an entry, so a lookup finds a 0 instead of a gap; a localIndex of 0 or less
    // gives zeros throughout.
    for (int type = 0; type < kRateTypes; ++type) sums[type] = localIndex > 0 ? gearOf(localIndex, pieces, type) : 0;
    return sums;
}

std::vector<int> CMercenaryDataManager::getMajorStatList() {
    return {RATE_HP,    RATE_AD,  RATE_AD_DEF,    RATE_AP,  RATE_AP_DEF,
            RATE_SPEED, RATE_CRI, RATE_CRI_AVOID, RATE_DEF, RATE_DEF_AVOID};
}

int CMercenaryDataManager::getStatsCount(const sMERCENARY& one) {
    // Indexed by grade from 0, so grade 4 gives 5. A grade outside the table falls back to the
    // first entry, 2.
    constexpr int kByGrade[] = {2, 3, 3, 4, 5, 6, 6};
    const int* count = ::at(kByGrade, one.grade);
    return count ? *count : kByGrade[0];
}

std::vector<int> CMercenaryDataManager::getHighestStat(const sMERCENARY& one) {
    const size_t limit = static_cast<size_t>(getStatsCount(one));
    std::vector<int> types{RATE_SEARCH, RATE_BATTLE_POINT};
    // The list already holds two types and grows to at most limit + 1, so a limit of 3 leaves room
    // for two more. They are taken in the order of the types, not by size, and those below 1 are
    // passed over.
    for (int type = RATE_HP; type < kRateTypes && types.size() <= limit; ++type)
        if (one.stats.of(type) >= 1) types.push_back(type);
    return types;
}
