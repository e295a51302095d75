/*
 * Answers questions about pets by searching five tables loaded at construction and joining them
 * with the player's own pets, which are put in from outside. Many lookups take the kind of the
 * selected pet, found by its position in the pet list, so without a selected pet they usually come
 * back empty. A skill's effect is found by going from the pet to its skill and level, raising the
 * level by the bonus of the sixth skill, and then reading the skill table. Pointers to pets lead
 * into the list itself and must not be kept once pets are added or cleared.
 */
#include "state/mercenary/PetDataManager.h"

#include <algorithm>

#include "engine/Settings.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerMoney.h"

using Basic = PetBasicData;
using Food = PetFoodInfo;
using Level = PetLvExpData;
using Skill = PetSkillData;
using Upgrade = PetUpgradeData;
using Pet = UserPetData;

namespace {

constexpr const char* kSelectedKey = "LASTPET";

// The last digit of a skill's number tells its type, those before it the kind of pet.
int typeOf(int skill) { return skill % 10; }
// Skill 23 is thus type 3 of kind 2.
int kindOf(int skill) { return skill / 10; }

// "type^item^count".
Column<Upgrade> material(const char* name, size_t place) {
    // The place is captured by value because the reader runs later, after this call has returned.
    // A cell "1^205^3" becomes type 1, item 205 and count 3. The fields start at -1, which
    // getPetUpgradeNeedItemCount takes as not needed.
    return {name, [=](Upgrade& row, const char* text) {
                std::array<int, 3> item{-1, -1, -1};
                cells::read(text, item, "^");
                row.materials[place] = {item[0], item[1], item[2]};
            }};
}

}  // namespace

const Pet* UserPetData::find(int localIndex) {
    return PetDataManager::getInstance()->getUserPetDataByLocalIndex(localIndex);
}

// Each pair ties a column of the plist to a field, and the names must match the file's spelling,
// including "ID" and "Name" with capitals. The selected position is read from the settings while
// the pet list is still empty, so getSelectedPet gives null until pets have been put in.
PetDataManager::PetDataManager()
    : m_basics("dragon_basic.plist", {{"index", &Basic::number},
                                      {"kind", &Basic::kind},
                                      {"group", &Basic::group},
                                      {"grade", &Basic::grade},
                                      {"monster", &Basic::monster},
                                      {"name", &Basic::name}}),
      m_foods("dragon_food.plist", {{"index", &Food::number},
                                    {"type", &Food::type},
                                    {"kind", &Food::kind},
                                    {"ref_value", &Food::refValue},
                                    {"eat_gold", &Food::eatGold},
                                    {"dragon_kind", &Food::dragonKind},
                                    {"Name", &Food::name}}),
      m_levels("dragon_info.plist", {{"index", &Level::number},
                                     {"kind", &Level::kind},
                                     {"grade", &Level::grade},
                                     {"level", &Level::level},
                                     {"level_exp", &Level::levelExp},
                                     {"dragon_battle", &Level::dragonBattle},
                                     {"dragon_mtrl", &Level::dragonMtrl},
                                     {"reset_gold", &Level::resetGold},
                                     {"reset_cash", &Level::resetCash}}),
      m_skills("dragon_skill.plist", {{"ID", &Skill::id},
                                      {"dragon_kind", &Skill::dragonKind},
                                      {"kind", &Skill::kind},
                                      {"grade", &Skill::grade},
                                      {"ref_value_per", &Skill::refValuePer},
                                      {"ref_value", &Skill::refValue},
                                      {"gold", &Skill::gold},
                                      {"Name", &Skill::name},
                                      {"explain1", &Skill::explain1},
                                      {"explain2", &Skill::explain2}}),
      m_upgrades("dragon_upgrade.plist", {{"index", &Upgrade::number},
                                          {"kind", &Upgrade::kind},
                                          {"grade", &Upgrade::grade},
                                          {"level_max", &Upgrade::levelMax},
                                          {"upgrade_gold", &Upgrade::upgradeGold},
                                          {"upgrade_cash", &Upgrade::upgradeCash},
                                          material("upgrade_mtrl1", 0),
                                          material("upgrade_mtrl2", 1),
                                          material("upgrade_mtrl3", 2),
                                          material("upgrade_mtrl4", 3),
                                          material("upgrade_mtrl5", 4)}),
      m_selected(engine::settings::number(kSelectedKey)) {}

// The tables and the selected position stay; only what belongs to the player's pets and the
// dungeon's doubled groups goes.
void PetDataManager::forget() {
    m_pets.clear();
    m_bonusGroups.clear();
}

// --- The tables

int PetDataManager::selectedKind() const {
    // The position may point past the end of the list, for instance before the pets have arrived;
    // then the kind is -1.
    const Pet* pet = getSelectedPet();
    return pet ? pet->kind : -1;
}

PetDataManager::List<Basic> PetDataManager::getPetBasicDataListByKind(int kind) const {
    return m_basics.findAll(&Basic::kind, kind);
}

const Basic* PetDataManager::getPetBasicDataByGrade(int grade, int kind) const {
    // Only -1 stands for the selected pet's kind. With no pet selected either, the search runs
    // with -1 itself.
    const int wanted = kind == -1 ? selectedKind() : kind;
    return m_basics.findIf([=](const Basic& row) { return row.kind == wanted && row.grade == grade; });
}

const Basic* PetDataManager::getPetBasicDataByGroup(int group) const {
    // The kind is worked out once, when the lambda is made, and not again for each row.
    return m_basics.findIf(
        [=, kind = selectedKind()](const Basic& row) { return row.kind == kind && row.group == group; });
}

bool PetDataManager::isPetKind(int kind) const { return m_basics.find(&Basic::kind, kind); }

PetDataManager::List<Food> PetDataManager::getPetFoodItemList(int kind) const {
    return m_foods.findAll(&Food::dragonKind, kind);
}

const Level* PetDataManager::getExpDataByGradeAndLevel(int grade, int level, int kind) const {
    return m_levels.findIf(
        [=](const Level& row) { return row.grade == grade && row.level == level && row.kind == kind; });
}

// The given level is included, and there is no upper bound but the end of the grade's rows.
PetDataManager::List<Level> PetDataManager::getExpDataListByGradeAndLevel(int grade, int level, int kind) const {
    return m_levels.findAllIf(
        [=](const Level& row) { return row.grade == grade && row.level >= level && row.kind == kind; });
}

// Sums from the given level on, that level included: if levels 3, 4 and 5 need 100, 200 and 300,
// level 3 gives 600. Experience the pet has already gathered is not taken off.
int PetDataManager::getExpGradeMaxLevel(int grade, int level, int kind) const {
    int sum = 0;
    for (const Level* row : getExpDataListByGradeAndLevel(grade, level, kind)) sum += row->levelExp;
    return sum;
}

int PetDataManager::getMaxLevelByGrade(int grade) const {
    const auto rows = getExpDataListByGradeAndLevel(grade, 0, selectedKind());
    // Takes the last row found, not the largest level, so the table must list the levels of a
    // grade in rising order.
    return rows.empty() ? -1 : rows.back()->level;
}

// Here the skill is the full number, matched against the row's kind, while kind is the pet's and
// is matched against dragonKind.
const Skill* PetDataManager::getPetSkillDataBySkillNumAndLevel(int skill, int level, int kind) const {
    return m_skills.findIf(
        [=](const Skill& row) { return row.kind == skill && row.grade == level && row.dragonKind == kind; });
}

PetDataManager::List<Skill> PetDataManager::getPetSkillDataWithNextLevel(int skill, int level, int kind) const {
    const Pet* pet = getSelectedPet();
    if (!pet) return {};
    // The level shown includes the bonus, except for the SS rank skill, which doesn't raise
    // itself. Level 3 with a bonus of 2 finds the rows 5 and 6; at the top level only one row is
    // left.
    const int reached = level + (typeOf(skill) == Skill::kSSRank ? 0 : bonusOfSSRank(*pet));
    return m_skills.findAllIf([=](const Skill& row) {
        return row.kind == skill && row.dragonKind == kind && (row.grade == reached || row.grade == reached + 1);
    });
}

// The value is a number of levels: bonusOfSSRank hands it on, and it is added to the levels of
// skills.
int PetDataManager::getSSRankSKillValue(int level, int kind) const {
    const Skill* row = m_skills.findIf([=](const Skill& one) {
        return typeOf(one.kind) == Skill::kSSRank && one.dragonKind == kind && one.grade == level;
    });
    return row ? row->refValue : 0;
}

// The best skill of a pet raises all its others.
int PetDataManager::bonusOfSSRank(const Pet& pet) const {
    constexpr int kSSRank = 6;  // grade, and place of the skill
    // Both conditions are needed: the pet has reached grade 6 and has a sixth skill. That skill is
    // taken by its place in the list, so the order of pet.skills matters.
    const auto* skill = pet.grade >= kSSRank ? at(pet.skills, kSSRank - 1) : nullptr;
    return skill ? getSSRankSKillValue(skill->second, pet.kind) : 0;
}

int PetDataManager::getMaxSkillLvBySkillNumber(int skill, int level) const {
    // A skill's type is also the place of the grade that limits it: skill 23 looks at the third
    // upgrade row of kind 2. The rows must therefore stand in order of grade. Without such a row
    // the result is at most -1.
    const auto grades = getPetUpgradeDataListByKind(kindOf(skill));
    const Upgrade* grade = at(grades, typeOf(skill) - 1);
    return std::min(level, grade ? grade->levelMax : -1);
}

std::string PetDataManager::getNextRankSkillName() const {
    const Pet* pet = getSelectedPet();
    // Without a row for the next grade there is no next skill, and the name is empty.
    if (!pet || !canRankUp(pet->grade, pet->kind)) return {};
    const Skill* row = m_skills.findIf([=](const Skill& one) {
        // Each grade brings the skill whose type equals it, so a pet of grade 3 gets the name of
        // type 4, read from its first level.
        return one.dragonKind == pet->kind && typeOf(one.kind) == pet->grade + 1 && one.grade == 1;
    });
    return row ? row->name : "";
}

PetDataManager::List<Upgrade> PetDataManager::getPetUpgradeDataListByKind(int kind) const {
    return m_upgrades.findAll(&Upgrade::kind, kind);
}

const Upgrade* PetDataManager::getPetUpgradeData(int grade) const {
    return m_upgrades.findIf(
        [=, kind = selectedKind()](const Upgrade& row) { return row.kind == kind && row.grade == grade; });
}

// Gives up to two rows, in the order of the table; at the highest grade just one.
PetDataManager::List<Upgrade> PetDataManager::getPetUpgradeDataList(int grade) const {
    return m_upgrades.findAllIf([=, kind = selectedKind()](const Upgrade& row) {
        return row.kind == kind && (row.grade == grade || row.grade == grade + 1);
    });
}

int PetDataManager::getPetUpgradeNeedItemCount(int grade, int kind) const {
    int count = 0;
    for (const Upgrade* row : getPetUpgradeDataListByKind(kind))
        if (row->grade == grade)
            for (const PetUpgradeItemInfo& item : row->materials) count += item.count > 0;
    return count;
}

// Kind 0 has no limit, and isBuyTypeDragonPossible reads that 0 as not to be had this way. Kind 1
// uses the first entry of the rule list. Negative kinds and those past its end get 99.
int PetDataManager::getKindLimitLevel(int kind) const {
    constexpr int kNever = 99;
    if (kind == 0) return 0;
    const int* level = kind > 0 ? at(KivoRuleData::sharedData()->m_Second_Dragon_Level, kind - 1) : nullptr;
    return level ? *level : kNever;
}

// --- The player's

void PetDataManager::setUserPetDataOverWrite(const Pet& pet) {
    for (Pet& one : m_pets)
        if (one.localIndex == pet.localIndex) one = pet;
}

const Pet* PetDataManager::getUserPetData(int position) const { return at(m_pets, position); }

const Pet* PetDataManager::getUserPetDataByLocalIndex(int localIndex) const {
    return firstOf(m_pets, [=](const Pet& one) { return one.localIndex == localIndex; });
}

int PetDataManager::getUserMaxPetLocalIndex() const {
    // Grade outweighs level: grade 5 at level 1 beats grade 4 at level 30.
    const auto strength = [](const Pet& pet) { return std::pair(pet.grade, pet.level); };
    // max_element keeps the first of equals, so running backwards makes the pet added last win a
    // tie.
    const auto best = std::max_element(m_pets.rbegin(), m_pets.rend(),
                                       [&](const Pet& a, const Pet& b) { return strength(a) < strength(b); });
    return best == m_pets.rend() ? -1 : best->localIndex;
}

bool PetDataManager::isBuyTypeDragon(int kind) const {
    return std::any_of(m_pets.begin(), m_pets.end(), [=](const Pet& one) { return one.kind == kind; });
}

// All must hold: the kind exists, he has none of it, it has a limit other than 0, and his level
// reaches that limit.
bool PetDataManager::isBuyTypeDragonPossible(int kind) const {
    const int limit = getKindLimitLevel(kind);
    return isPetKind(kind) && !isBuyTypeDragon(kind) && limit != 0 && PlayerMoney::sharedData()->getM_level() >= limit;
}

bool PetDataManager::canBuyNextPet() const {
    return m_basics.findIf([this](const Basic& row) { return isBuyTypeDragonPossible(row.kind); });
}

// setSelectedPetPosition changes only memory; without this call the choice is gone at the next
// start. What is stored is the position, not the pet's key, so it depends on the order of the
// list.
void PetDataManager::saveSelectedPetPosition() const {
    engine::settings::set(kSelectedKey, m_selected);
    engine::settings::flush();
}

// --- What their skills give

const Skill* PetDataManager::abilityOf(int localIndex, int type) const {
    const Pet* pet = getUserPetDataByLocalIndex(localIndex);
    if (!pet) return nullptr;
    const int bonus = bonusOfSSRank(*pet);
    // The level is raised by the bonus before the row is sought. If that raised level has no row,
    // the search goes on to the next skill of the same type, and null comes back when none fits.
    for (const auto& [skill, level] : pet->skills)
        if (typeOf(skill) == type)
            if (const Skill* row = getPetSkillDataBySkillNumAndLevel(skill, level + bonus, pet->kind)) return row;
    return nullptr;
}

// An unknown pet and a pet without the skill both give 0, so the result can be added without
// asking first.
int PetDataManager::getPetAbilityValueBySkillType(int localIndex, int type) const {
    const Skill* row = abilityOf(localIndex, type);
    return row ? row->refValue : 0;
}

float PetDataManager::getPetAbilityRateBySkillType(int localIndex, int type) const {
    const Skill* row = abilityOf(localIndex, type);
    return row ? row->refValuePer : 0;
}

// --- Doubled items

void PetDataManager::addBonusItemGruopNumber(int group) {
    // Keeps each group in the list once, so the count below is 0 or 1 however often the group is
    // reported.
    if (!getBonusItemGroupNumberCount(group)) m_bonusGroups.push_back(group);
}

int PetDataManager::getBonusItemGroupNumberCount(int group) const {
    return static_cast<int>(std::count(m_bonusGroups.begin(), m_bonusGroups.end(), group));
}
