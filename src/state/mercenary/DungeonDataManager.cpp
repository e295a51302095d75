/*
 * Loads the world map's dungeons and the daily ones from two plists and answers questions about
 * the former. Lists of columns pair each heading with the member it fills or with a small reader,
 * and the lookups then hand out pointers to the finished rows. Two other classes have methods here
 * because they start from or end at a dungeon: one goes from a dungeon to its monsters, the other
 * from a material through its box to a dungeon.
 */
#include "state/mercenary/DungeonDataManager.h"

#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"

using D = DungeonData;
using E = EventDungeonMetaData;

namespace {

// "[1,5],[2,30]"; "0" is none.
void readConditions(E& row, const char* text) {
    if (std::string_view(text) == "0") return;
    // Cutting at the closing bracket leaves ",[2,30" as the second piece, so comma and opening
    // bracket both count as separators. A piece that doesn't yield exactly two numbers is dropped
    // silently.
    for (const std::string& part : cells::partsIn(text, ']'))
        if (const std::vector<int> pair = cells::numbersIn(part, "[, "); pair.size() == 2)
            row.blockConditions.push_back({pair[0], pair[1]});
}

std::vector<Column<D>> dungeonColumns() {
    // The monsters who fight come from RegenMonster_test; RegenMonster fills a separate single
    // number.
    std::vector<Column<D>> columns{
        {"ID", &D::id},
        {"Level", &D::level},
        {"Stage", &D::stage},
        {"Difficulty", &D::difficulty},
        {"Order", &D::order},
        {"AttackTime", &D::attackTime},
        {"Name", &D::name},
        {"Description", &D::description},
        {"Tip", &D::tip},
        {"MiniMapImage", &D::miniMapImage},
        {"LoadingImage", &D::loadingImage},
        {"BgMap", &D::bgMap},
        {"BgEffect", &D::bgEffect},
        {"Location",
         [](D& row, const char* text) {
             // The cell holds whole numbers at twice the scale of the location: 101 and 40 become
             // 50.5 and 20. Casting before the division keeps the half.
             std::array<int, 2> at{};
             cells::read(text, at);
             row.location = {static_cast<float>(at[0]) / 2, static_cast<float>(at[1]) / 2};
         }},
        {"Dungeon_Ani",
         [](D& row, const char* text) {
             for (const auto& [id, flag] : cells::rowsIn<2>(text)) row.animations.push_back({id, flag != 0});
         }},
        {"Slot2Unlock", &D::slot2Unlock},
        {"Slot2UnlockCash", &D::slot2UnlockCash},
        {"Slot3Unlock", &D::slot3Unlock},
        {"Slot3UnlockCash", &D::slot3UnlockCash},
        {"ClassLock", &D::classLock},
        {"RequiredItem", &D::requiredItem},
        {"ItemCount", &D::itemCount},
        {"CashEnter", &D::cashEnter},
        {"Quest", &D::openQuest},
        {"ReciepeLevel", &D::openRecipe},
        {"PreDungeon", &D::preDungeon},
        {"RegenMonster", &D::regenMonster},
        {"RegenMonster_test", &D::monsters},
        {"Gold", &D::gold},
        {"EXP", &D::exp},
        {"Mercenary_EXP", &D::mercenaryExp},
        {"Reward", &D::rewardBox},
        {"RewardTable", &D::rewardTable},
        {"Impossible_dun", &D::impossibleDungeon}};
    // Adds the three columns of one kind of ticket. Their readers outlive this call, so they copy
    // kind instead of referring to it.
    const auto roll = [&](size_t kind, const char* rate, const char* counts, const char* weights) {
        columns.push_back({rate, [=](D& row, const char* text) { cells::read(text, row.rolls[kind].rate); }});
        columns.push_back({counts, [=](D& row, const char* text) { cells::read(text, row.rolls[kind].counts); }});
        columns.push_back({weights, [=](D& row, const char* text) { cells::read(text, row.rolls[kind].weights); }});
    };
    // The third kind gets no columns, so its counts stay empty and dropRate() gives 0 for it.
    roll(DungeonDataManager::kNormalTickets, "Normal_droprate", "Normal_value", "Normal_gatcha");
    roll(DungeonDataManager::kSpecialTickets, "Special_droprate", "Special_value", "Special_gatcha");
    return columns;
}

}  // namespace

DungeonDataManager::DungeonDataManager()
    : m_dungeons("Dungeon.plist", dungeonColumns()),
      m_events("event_dungeon.plist", {{"group", &E::group},
                                       {"stage", &E::stage},
                                       {"dungeonName", &E::dungeonName},
                                       {"dungeonDesc", &E::dungeonDesc},
                                       {"kind", &E::kind},
                                       {"monster", &E::monsters},
                                       {"rewardGold", &E::rewardGold},
                                       {"rewardExpSuccess", &E::rewardExpSuccess},
                                       {"rewardExpFail", &E::rewardExpFail},
                                       {"rewardBox", &E::rewardBox},
                                       {"openDay", &E::openDays},
                                       {"startDay", &E::startDay},
                                       {"endDay", &E::endDay},
                                       {"BgMap", &E::bgMap},
                                       {"BgEffect", &E::bgEffect},
                                       {"ap", &E::ap},
                                       {"add", &E::add},
                                       {"buff_Npc", &E::buffNpc},
                                       {"soldierLevel", &E::soldierLevel},
                                       {"blockCondition", readConditions},
                                       {"RewardImage", &E::rewardImage}}) {}

// Several dungeons may share a box. Only the local list of pointers is sorted, so the table keeps
// the order that getDungeonDataNearToLevel walks through.
const D* DungeonDataManager::getItemByBoxNum(int box) const {
    std::vector<const D*> rows = m_dungeons.findAll(&D::rewardBox, box);
    sortBy(rows, &D::level);
    return at(rows, 0);
}

// Goes by the order of the table, so levels must rise from row to row. With levels 1, 5 and 10,
// asking for 5 stops at the 10 and returns the row of 5; asking for 10 finds nothing higher and
// returns null.
const D* DungeonDataManager::getDungeonDataNearToLevel(int level) const {
    for (int i = 1; i < m_dungeons.size(); ++i)
        if (getItemByIndex(i)->level > level) return getItemByIndex(i - 1);
    return nullptr;
}

const D* DungeonDataManager::getDungeonData(int stage, int order, int difficulty) const {
    return m_dungeons.findIf(
        [=](const D& row) { return row.stage == stage && row.order == order && row.difficulty == difficulty; });
}

int DungeonDataManager::getRewardTicketCount(int dungeon, int kind) const {
    const D* row = getItemById(dungeon);
    const D::Roll* roll = row ? at(row->rolls, kind) : nullptr;
    // Lists of different lengths also make dropRate() 0, so past this line an index into weights
    // fits counts.
    if (!roll || roll->dropRate() == 0) return 0;
    const int* drawn = pickWeighted(roll->weights, [](int weight) { return weight; });
    // The pick is a pointer into weights, and its distance from the start is the index into
    // counts. With counts 1, 3 and weights 70, 30, drawing the 30 gives index 1 and so 3 tickets.
    return drawn ? roll->counts[static_cast<size_t>(drawn - roll->weights.data())] : 0;
}

std::string DungeonDataManager::getDropStageName(const D& dungeon, bool withStageName) const {
    constexpr const char* kText = "SCRIPT_MTRL_DROP_STAGE_DUNGEONANME";
    // Stages count from 0 but are shown from 1. Without the name no stage is looked up; with it,
    // an unknown stage gives an empty text.
    if (!withStageName) return textOf(kText, dungeon.stage + 1, "");
    const _StageMapData* stage = WorldMapDataManager::getInstance()->getStageMapDataByID(dungeon.stage);
    return stage ? textOf(kText, stage->id + 1, stage->name) : "";
}

// --- What fights in them, and what is found there

std::vector<const MonsterData*> MonsterDataManager::getMonsterListByDungeonId(int dungeon) const {
    // Follows the order of the dungeon's list, repeats included: an id that stands there twice
    // adds its monsters twice.
    std::vector<const MonsterData*> monsters;
    if (const DungeonData* row = DungeonDataManager::getInstance()->getItemById(dungeon))
        for (int id : row->monsters)
            for (const MonsterData* monster : findAll(&MonsterData::id, id)) monsters.push_back(monster);
    return monsters;
}

const DungeonData* RecipeMtrlManager::getDropDungeon(int material) const {
    const int box = BoxItemsDataManager::getInstance()->getBoxIdByItemId(material);
    // -1 must not reach the search, since rewardBox is -1 in a dungeon without a box and such a
    // one would be found.
    return box == -1 ? nullptr : DungeonDataManager::getInstance()->getItemByBoxNum(box);
}

int RecipeMtrlManager::getDropDungeonDifficulty(int material) const {
    const DungeonData* dungeon = getDropDungeon(material);
    // Difficulties count from 1, so a material without a dungeon gets the lowest.
    return dungeon ? dungeon->difficulty : 1;
}
