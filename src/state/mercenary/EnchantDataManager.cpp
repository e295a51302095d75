/*
 * Loads four tables of costs and gains, for enchanting gear, enchanting heroes, breaking limits
 * and awakening gear, and finds rows in them by level, grade or type. The gear table is the odd
 * one: it is wide, with a column for each pair of number and grade, and is folded into one entry
 * per grade while it is read. Lookups by gear grade build on the lookup by level, and a missing
 * row ends as null or as 0 points.
 */
#include "state/mercenary/EnchantDataManager.h"

#include "core/Order.h"
#include "data/mercenary/EquipmentData.h"

using G = EnchantGradeData;
using H = MercEnchantData;
using T = TrancendCostData;
using A = EquipmentAwakenData;

namespace {

constexpr const char* kGrades[] = {"D", "C", "B", "A", "S", "SS"};

// One column for each number and grade of gear, such as "Pay_SS".
std::vector<Column<EnchantLevelData>> levelColumns() {
    // The columns keep bare pointers to these names, so the strings must outlive them and must not
    // move. The list is therefore filled once, before the first c_str(), and never destroyed.
    static const auto* const names = new std::vector<std::string>([] {
        std::vector<std::string> all;
        for (const char* grade : kGrades)
            for (const char* number : {"Success_Standard_", "Success_Rate_", "Pay_", "Rock_", "BattlePoint_", "Fish_",
                                       "Shell_", "Tree_", "Seaweed_", "Flower_", "Murshroom_", "Egg_", "Meet_", "Hide_",
                                       "Jewel_"})
                all.push_back(std::string(number) + grade);
        return all;
    }());
    // The names above must keep this layout: three numbers of the grade's own, then the stats in
    // the order in which they are indexed, kNumbers in all for each grade.
    constexpr size_t kOwn = 3, kNumbers = kOwn + kRateTypes;  // before the stats, and with them
    std::vector<Column<EnchantLevelData>> columns{{"EnchantGrade", &EnchantLevelData::enchantLevel}};
    for (size_t i = 0; i < names->size(); ++i)
        columns.push_back({(*names)[i].c_str(), [=](EnchantLevelData& row, const char* text) {
                               constexpr int G::*kOwnNumbers[kOwn] = {&G::successStandard, &G::successRate, &G::pay};
                               // With 15 names to a grade, i = 32 gives grade 2 and number 2,
                               // which is Pay_B.
                               const size_t grade = i / kNumbers, number = i % kNumbers;
                               G& one = row.grades[grade];
                               // Marks the entry as filled. Grades are stored from 1, D being 1
                               // and SS 6, while the array counts from 0.
                               one.grade = static_cast<int>(grade) + 1;
                               cells::read(text, number < kOwn ? one.*kOwnNumbers[number] : one.stats[number - kOwn]);
                           }});
    return columns;
}

Column<H> cost(const char* name, size_t grade) {
    return {name, [=](H& row, const char* text) { cells::read(text, row.costs[grade]); }};
}

}  // namespace

// The row has no value for type 0, so the other types sit one place lower, apart from the swapped
// pair: type 3 reads stats[2], type 4 stats[4] and type 5 stats[3]. A type without a place gives
// 0.
int MercEnchantData::stat(int type) const {
    // Magic comes before the defence here.
    constexpr int kPlaces[kRateTypes] = {-1, 0, 1, 2, 4, 3, 5, 6, 7, 8, 9, 10};
    const int* place = at(kPlaces, type);
    const int* value = place ? at(stats, *place) : nullptr;
    return value ? *value : 0;
}

EnchantDataManager::EnchantDataManager()
    : m_levels("Enchant.plist", levelColumns()),
      m_heroes("Merc_Encahnt.plist", {{"No", &H::number},
                                      {"Merc_Grade", &H::mercGrade},
                                      {"Enchant_Grade", &H::enchantGrade},
                                      cost("D_Grade", 0),
                                      cost("C_Grade", 1),
                                      cost("B_Grade", 2),
                                      cost("A_Grade", 3),
                                      cost("S_Grade", 4),
                                      cost("SS_Grade", 5),
                                      {"Stat", &H::stats}}),
      m_transcend("trancend_cost.plist", {{"grade", &T::grade},
                                          {"transcendGrade", &T::transcendGrade},
                                          {"costType", &T::costType},
                                          {"costValue", &T::costValue}}),
      m_awakenings("Gear_Awaken.plist", {{"Index", &A::number},
                                         {"Awaken_Type", &A::awakenType},
                                         {"Gear_Grade", &A::gearGrade},
                                         {"Cost_Awaken_Type", &A::costAwakenType},
                                         {"Cost_Awaken", &A::costAwaken},
                                         {"Cost_Retry_Type", &A::costRetryType},
                                         {"Cost_Retry", &A::costRetry},
                                         {"Mtrl_type", &A::materialType},
                                         {"Mtrl_id", &A::materialId},
                                         {"Mtrl_qty", &A::materialCount}}) {}

// Built on the first call and never deleted. The results of enchanting a hero thus pile up until
// removeMercEnchanResultData clears them.
EnchantDataManager* EnchantDataManager::getInstance() {
    static auto* const instance = new EnchantDataManager;
    return instance;
}

const EnchantLevelData* EnchantDataManager::getEnchantLevelData(int enchantLevel) const {
    return m_levels.find(&EnchantLevelData::enchantLevel, enchantLevel);
}

const G* EnchantDataManager::getEnchantGradeDataByLevel(int enchantLevel, int grade) const {
    const EnchantLevelData* row = getEnchantLevelData(enchantLevel);
    // An entry that was never filled has grade 0, so without the check on grade a request for 0
    // would return such an empty entry.
    return row ? firstOf(row->grades, [=](const G& one) { return one.grade == grade && grade > 0; }) : nullptr;
}

int EnchantDataManager::getEnchantAddPointByIndex(int enchantLevel, int grade, int stat) const {
    const G* row = getEnchantGradeDataByLevel(enchantLevel, grade);
    return row ? row->stats.of(stat) : 0;
}

const H* EnchantDataManager::getMercenaryEnchantData(int mercGrade, int enchantGrade) const {
    return m_heroes.findIf(
        [=](const H& row) { return row.mercGrade == mercGrade && row.enchantGrade == enchantGrade; });
}

const T* EnchantDataManager::getTrancendCostData(int grade, int transcendGrade) const {
    return m_transcend.findIf([=](const T& row) { return row.grade == grade && row.transcendGrade == transcendGrade; });
}

// Searches by type alone; rows that differ just in gearGrade can't be told apart here.
const A* EnchantDataManager::getEquipmentAwakenData(int awakenType) const {
    return m_awakenings.find(&A::awakenType, awakenType);
}

Color EnchantDataManager::getColorByEnchantLevel(int enchantLevel) {
    constexpr Color kBands[] = {
        {98, 96, 94, 255}, {133, 197, 50, 255}, {72, 146, 214, 255}, {179, 76, 197, 255}, {255, 162, 0, 255}};
    if (enchantLevel < 0 || enchantLevel > 15) return engine::kWhite;
    // Levels 0 to 3 share the first colour, and from 4 on each three levels share one: 6 gives 5 /
    // 3 = 1, 7 gives 6 / 3 = 2, and 15 gives 4, the last. Level 16 would give 5, past the end,
    // hence the limit above.
    return kBands[enchantLevel < 4 ? 0 : (enchantLevel - 1) / 3];
}
