/*
 * Keeps the heroes as copies in three lists, the player's own, rented ones and those of friends,
 * beside the table whose rows describe them. Heroes enter through add, which also sees to their
 * places for gear, and are then known by their localIndex. Changes to one of the player's own go
 * through setElementByFunc, which finds him and hands him to a small function. A dismissed hero
 * moves to m_gone. The indices of those away in dungeons are a separate list, which the flags on
 * the heroes don't follow.
 */
#include "state/mercenary/CMercenaryDataManager.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/StatColumns.h"
#include "engine/Label.h"
#include "state/PlayerNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"

using M = sMERCENARY;

namespace {

// A cell with numbers for some of the skills; their levels are those of a hero who has not learned more.
Column<M> skills(const char* name, size_t first, size_t count) {
    return {name, [=](M& row, const char* text) {
                // Numbers beyond count are ignored, so a cell cannot write into the skills after
                // its own. "7, 9" under Askill gives the first active skill the id 7 and the next
                // one 9.
                const std::vector<int> numbers = cells::numbersIn(text, " \t,");
                for (size_t i = 0; i < std::min(count, numbers.size()); ++i) row.skills[first + i] = {numbers[i], 0};
            }};
}

std::vector<Column<M>> mercenaryColumns() {
    std::vector<Column<M>> columns{
        {"npc_id", &M::npc_id},
        {"NO",
         [](M& row, const char* text) {
             // The number has to be read before the next step, which looks up the awakening skill
             // by it. Without such data the skill keeps its default, which
             // getMercenaryListFromPlist compares with -1.
             cells::read(text, row.NO);
             if (const auto* awakening = MercenaryAbilityManager::getInstance()->getMercAwakenData(row.NO))
                 row.skills[M::kAwakening] = {awakening->skill, 0};
         }},
        {"grade", &M::grade},
        {"gradeMIN", &M::gradeMIN},
        {"gradeMAX",
         [](M& row, const char* text) {
             // A 0 in this cell means that a further grade follows.
             cells::read(text, row.gradeMAX);
             row.hasNextGrade = row.gradeMAX == 0;
         }},
        {"job", &M::job},
        {"properties", &M::properties},
        {"kind", &M::kind},
        {"AttackType", &M::AttackType},
        {"skillup_group", &M::skillup_group},
        skills("Pskill", M::kPassive, 1),
        skills("Askill", M::kActive1, 2),
        {"StageBonus", &M::StageBonus},
        {"StageBonusRate", &M::StageBonusRate},
        {"StageBonusMtrl", &M::StageBonusMtrl},
        {"gacha", &M::gacha},
        {"sell_ticket", &M::sell_ticket},
        {"stack_num", &M::stack_num},
        {"dic_view", [](M& row, const char* text) { row.isInBook = engine::toInt(text) == 1; }},
        {"nickname", &M::nickname},
        {"thumb", &M::thumb},
        {"ani_yuhu", &M::idleAnimations, " \t,"}};
    // Gives each name the next index in the list, starting at 0. The order of the names below
    // therefore decides where a value lands, and a name put in the middle shifts those after it.
    const auto fill = [&](auto list, std::initializer_list<const char*> names) {
        int place = 0;
        for (const char* name : names) columns.emplace_back(name, list, place++);
    };
    fill(&M::clothes, {"cloth_Hair", "cloth_eye", "cloth_hat", "cloth_top", "cloth_bottom", "cloth_glass",
                       "cloth_shoes", "cloth_fur"});
    fill(&M::weapons, {"weaponA", "weaponB", "weaponC"});
    fill(&M::animations, {"ani_wait", "ani_attack", "ani_hit", "ani_lose", "ani_win", "ani_move", "ani_skill",
                          "ani_speical", "ani_down"});
    return withStats(std::move(columns), "Basic_Search", "battle_point");
}

auto hasIndex(int localIndex) {
    return [=](const M& one) { return one.localIndex == localIndex; };
}

void add(std::list<M>& list, const M& one) {
    list.push_back(one);
    // Places for gear are made when the index has none yet, so a hero who is loaded again keeps
    // what he wears. This holds for all three lists, as the index is the key.
    auto* gear = MercenaryEquipmentDataManager::getInstance();
    if (!gear->hasEquipmentPartDatas(one.localIndex)) gear->initMercenaryPartDatas(one.localIndex, one.grade);
}

}  // namespace

// The player's own hero comes before a rented one with the same index. Heroes of friends are not
// searched.
const M* sMERCENARY::find(int localIndex) {
    const auto* heroes = CMercenaryDataManager::Instance();
    const M* own = heroes->getMyMercenaryDataByLocalIdx(localIndex);
    return own ? own : heroes->getRentedMercenaryDataByLocalIdx(localIndex);
}

CMercenaryDataManager::CMercenaryDataManager() : m_table("NPC_soldier.plist", mercenaryColumns()) {}

// The table stays, since it is the same for whoever plays. Clear empties just the lists of heroes,
// so the rest of the player's state is reset here.
void CMercenaryDataManager::forget() {
    Clear();
    m_working.clear();
    m_tickets = {};
    m_maxArranged = m_maxInven = kPlaces;
}

// --- The table

const M* CMercenaryDataManager::getMercenaryDataFromPlistByIdx(int npcId) const {
    return m_table.find(&M::npc_id, npcId);
}

const M* CMercenaryDataManager::getMercenaryDataFromPlistByGroupNumber(int no) const {
    return m_table.find(&M::NO, no);
}

const M* CMercenaryDataManager::getMercenaryDataFromPlistByIdxAndGrade(int no, int grade) const {
    return m_table.findIf([=](const M& row) { return row.NO == no && row.grade == grade; });
}

const M* CMercenaryDataManager::getMercenaryDataFromPlist(int job) const {
    const MercenaryList rows = m_table.findAll(&M::job, job);
    return pick(rows);
}

// Rows with the same number differ in grade, and the highest is wanted: grades 3, 4 and 5 give 5.
// Without a row the result is -1.
int CMercenaryDataManager::getMercenaryLastGradeFromPlistByGroupNumber(int no) const {
    int last = -1;
    for (const M* row : m_table.findAll(&M::NO, no)) last = std::max(last, row->grade);
    return last;
}

std::string CMercenaryDataManager::getMercenaryNameFromPlistByGroup(int no) const {
    const M* row = getMercenaryDataFromPlistByGroupNumber(no);
    return row ? row->nickname : "";
}

MercenaryList CMercenaryDataManager::getMercenaryListFromPlist(int grade, int job, int element, int awakening) const {
    // A wanted value of 0 or less accepts all. Grade 3, job 0 and element 2 thus finds heroes of
    // grade 3 and element 2 with whatever job.
    const auto fits = [](int wanted, int value) { return wanted <= 0 || wanted == value; };
    return m_table.findAllIf([=](const M& row) {
        if (!fits(grade, row.grade) || !fits(job, row.job) || !fits(element, row.properties)) return false;
        const bool canAwaken = row.skills[M::kAwakening].skillId != -1;
        // There are three cases: kCanAwaken wants an awakening skill, kCannotAwaken wants none,
        // and other values accept both.
        return awakening == kCanAwaken ? canAwaken : awakening != kCannotAwaken || !canAwaken;
    });
}

// --- What the answers fill

void CMercenaryDataManager::AddMercenaryToInvenList(const M& one) { add(m_inven, one); }
void CMercenaryDataManager::AddFriendMercenaryToInvenList(const M& one) { add(m_friendInven, one); }
void CMercenaryDataManager::AddRentedMercenaryList(const M& one) { add(m_rented, one); }

void CMercenaryDataManager::ClearRentedList() {
    retire(m_rented);
    // The story's rental is worked out here from MercenaryRentalManager, so it must be put back
    // after the list is emptied. Clear leaves it out.
    addRentalOfStory();
}

void CMercenaryDataManager::Clear() {
    retire(m_inven);
    retire(m_rented);
    retire(m_friendInven);
}

void CMercenaryDataManager::addRentalOfStory() {
    constexpr int kLevel = 30;
    const auto* rentals = MercenaryRentalManager::getInstance();
    // He is added while the rental's state is 0 and time remains; otherwise the list stays as it
    // is.
    if (rentals->getNpcRentState() != 0 || rentals->getRemainRentTime() <= 0) return;
    const M* row = getMercenaryDataFromPlistByIdx(rentals->getNpcRentMercID());
    if (!row) return;
    // A copy is changed, so the table's row keeps its own level and times.
    M one = *row;
    one.startTime = rentals->getNpcRentTime();
    // The end follows from the start: a rental begun at 1000 that lasts 3600 ends at 4600.
    one.endTime = one.startTime + rentals->getRentTimeByMercID(row->npc_id);
    one.isArranged = true;
    one.level = kLevel;
    AddRentedMercenaryList(one);
}

// --- One of the player's own

const M* CMercenaryDataManager::getMyMercenaryDataByLocalIdx(int localIndex) const {
    return firstOf(m_inven, hasIndex(localIndex));
}

const M* CMercenaryDataManager::getRentedMercenaryDataByLocalIdx(int localIndex) const {
    return firstOf(m_rented, hasIndex(localIndex));
}

// Asks among the player's own heroes, so a rented one gives -1 here even though sMERCENARY::find
// knows him.
int CMercenaryDataManager::getGroupNumberByLocalIndex(int localIndex) const {
    const M* one = getMyMercenaryDataByLocalIdx(localIndex);
    return one ? one->NO : -1;
}

int CMercenaryDataManager::getElementValueByLocalIndex(int localIndex) const {
    const M* one = getMyMercenaryDataByLocalIdx(localIndex);
    return one ? one->properties : -1;
}

int CMercenaryDataManager::getExpTypeByLocalIndex(int localIndex) const {
    const M* one = getMyMercenaryDataByLocalIdx(localIndex);
    // An unknown hero is treated as an ordinary one, unlike the -1 of the two methods above.
    return one ? one->kind : M::kHero;
}

bool CMercenaryDataManager::isMercenaryExist(int npcId) const { return !getListByID(npcId).empty(); }

// The one way by which the setters below reach a hero. An index that is not among the player's own
// changes nothing and is not reported, and rented heroes cannot be changed through it. The
// function runs before this returns, so it may capture what lives in the caller.
void CMercenaryDataManager::setElementByFunc(int localIndex, const std::function<void(M&)>& change) {
    if (M* one = firstOf(m_inven, hasIndex(localIndex))) change(*one);
}

void CMercenaryDataManager::setMercenaryArrange(int localIndex, bool arranged) {
    setElementByFunc(localIndex, [=](M& one) { one.isArranged = arranged; });
}

void CMercenaryDataManager::setMercenaryWork(int localIndex, bool working, int64_t endTime) {
    setElementByFunc(localIndex, [=](M& one) {
        one.isWorking = working;
        // The end time is written when work stops too, so the caller must pass a fitting value
        // then as well.
        one.endTime = endTime;
    });
}

void CMercenaryDataManager::setMercenaryCurrentLvExp(int localIndex, int level, int exp) {
    setElementByFunc(localIndex, [=](M& one) {
        one.level = level;
        one.exp = exp;
    });
}

void CMercenaryDataManager::setMercenaryCurrentIdGradeLvExp(int localIndex, int npcId, int level, int exp) {
    const M* row = getMercenaryDataFromPlistByIdx(npcId);
    setElementByFunc(localIndex, [=](M& one) {
        // With a new npc_id he takes over from its row what is listed here. The rest, such as his
        // nickname, skills and enchantment, stays as it was. With the same id, or one that the
        // table doesn't know, just level and experience change.
        if (row && npcId != one.npc_id) {
            one.npc_id = npcId;
            one.sell_ticket = row->sell_ticket;
            one.grade = row->grade;
            one.job = row->job;
            one.stats = row->stats;
            one.hasNextGrade = row->hasNextGrade;
            one.gradeMAX = row->gradeMAX;
            one.thumb = row->thumb;
            one.clothes = row->clothes;
        }
        one.level = level;
        one.exp = exp;
    });
}

void CMercenaryDataManager::setMercenaryCurrentExp(int localIndex, int exp) {
    setElementByFunc(localIndex, [=](M& one) { one.exp = exp; });
}

void CMercenaryDataManager::setMercenaryLevel(int localIndex, int level) {
    setElementByFunc(localIndex, [=](M& one) { one.level = level; });
}

void CMercenaryDataManager::setMercenaryAwaken(int localIndex) {
    setElementByFunc(localIndex, [](M& one) { one.isAwakened = true; });
}

void CMercenaryDataManager::setMercenaryAwakenSkill(int localIndex, int slot, int skill) {
    setElementByFunc(localIndex, [=](M& one) {
        // The id changes and the skill's level stays; setMercenarySkillLevel does the reverse.
        if (M::Skill* place = at(one.skills, slot)) place->skillId = skill;
    });
}

void CMercenaryDataManager::setMercenarySkillLevel(int localIndex, int slot, int level) {
    setElementByFunc(localIndex, [=](M& one) {
        if (M::Skill* place = at(one.skills, slot)) place->skillLevel = level;
    });
}

void CMercenaryDataManager::setMercenaryEnchant(int localIndex, int level, int gauge) {
    setElementByFunc(localIndex, [=](M& one) {
        one.enchantLevel = level;
        one.enchantGauge = gauge;
    });
}

void CMercenaryDataManager::setMercenaryLimitBreakLv(int localIndex, int level) {
    setElementByFunc(localIndex, [=](M& one) { one.limitBreakLevel = level; });
}

// The two steps don't depend on each other: if the one who comes is unknown, the other still
// leaves. With the same index twice, this order leaves him arranged.
void CMercenaryDataManager::SwapAtoBFromArrangedList(int leaves, int comes) {
    setMercenaryArrange(leaves, false);
    setMercenaryArrange(comes, true);
}

// Dismisses the hero and then frees his gear. Setting the changed flag belongs to the second step,
// so the method without unequipping doesn't do it.
void CMercenaryDataManager::FireMercenary(int localIndex) {
    FireMercenaryWithoutUnequip(localIndex);
    auto* gear = MercenaryEquipmentDataManager::getInstance();
    gear->unequipMercenaryPartDatas(localIndex);
    gear->setDataChanged(true);
}

void CMercenaryDataManager::FireMercenaryWithoutUnequip(int localIndex) {
    // The iterator moves on before the splice, because afterwards the element belongs to m_gone
    // and going on from it would walk through that list. Splicing moves the element without
    // copying or destroying it, so pointers to the hero stay good while m_gone holds him.
    for (auto one = m_inven.begin(); one != m_inven.end();)
        if (const auto here = one++; here->localIndex == localIndex) m_gone.splice(m_gone.end(), m_inven, here);
}

// --- Away in dungeons

bool CMercenaryDataManager::isWorkingContainIdx(int localIndex) const {
    return std::find(m_working.begin(), m_working.end(), localIndex) != m_working.end();
}

void CMercenaryDataManager::AddWorkingMercenaryIdx(int localIndex) {
    // Keeps an index from being listed twice. This list is separate from isWorking, which
    // setMercenaryWork sets, so a caller who needs both must change both.
    if (!isWorkingContainIdx(localIndex)) m_working.push_back(localIndex);
}

void CMercenaryDataManager::DeleteWorkingMercenaryIdx(int localIndex) { std::erase(m_working, localIndex); }

// --- On screens

void CMercenaryDataManager::MercenaryNoticeUpdate() const {
    // The news is told at each call, whether or not the answer has changed. With room for 5, three
    // arranged heroes give true and five give false.
    news::tell(MercenariesNeeded{static_cast<int>(getArrangedList().size()) < m_maxArranged});
}

// Builds the label from up to three pieces, adds it to the parent and returns it. The point is a
// share of the parent's size: 0.5 across a parent 200 wide is 100.
Node* CMercenaryDataManager::getMercenaryNameLabel(int localIndex, Node* parent, Point at, float fontSize,
                                                   bool withLevel) const {
    constexpr Color kGold{252, 223, 8, 255}, kOrange{255, 144, 0, 255}, kCream{255, 239, 201, 255},
        kGreen{26, 178, 6, 255};
    const auto* abilities = MercenaryAbilityManager::getInstance();
    const M* own = getMyMercenaryDataByLocalIdx(localIndex);
    const M* one = own ? own : M::find(localIndex);
    // One of the player's own also needs ability data for his job, grade and level, or there is no
    // label. A rented hero is not held to that.
    if (!one || !parent || (own && !abilities->getMercenaryData(own->job, own->grade, own->level))) return nullptr;

    const auto allAreFrom = [&](int level) {
        // The range stops before kAwakening, so the awakening skill has no say in the colour. The
        // skills that count must keep their indices from kPassive up to there.
        return std::all_of(&one->skills[M::kPassive], &one->skills[M::kAwakening],
                           [=](const M::Skill& skill) { return skill.skillLevel >= level; });
    };
    const bool isTrained = std::any_of(&one->skills[M::kPassive], &one->skills[M::kAwakening],
                                       [](const M::Skill& skill) { return skill.skillLevel >= 1; });
    const bool isGrown = abilities->isMaxLevel(one->job, one->grade, one->level, one->limitBreakLevel);
    constexpr int kMastered = 5;
    // The first case that fits wins, so training hides full growth. Skill levels of 5, 5 and 4
    // give orange even at the highest level, while untrained skills give gold there and white
    // below it.
    const Color levelColor = allAreFrom(kMastered) ? kGold : isTrained ? kOrange : isGrown ? kGold : engine::kWhite;

    auto* label = make<engine::RichText>();
    const auto addPiece = [&](const std::string& text, Color color) {
        label->addText(text, {.size = fontSize, .color = color});
    };
    // The pieces appear in the order in which they are added. A hero at level 30 with enchantment
    // 2 reads "Lv.30 ", his nickname, " +2"; an enchantment of 0 is left out.
    if (withLevel) addPiece(MakeStr("Lv.%d ", one->level), levelColor);
    addPiece(one->nickname, kCream);
    if (one->enchantLevel != 0) addPiece(MakeStr(" +%d", one->enchantLevel), kGreen);
    label->setPosition(parent->size().width * at.x, parent->size().height * at.y);
    parent->add(label);
    return label;
}
