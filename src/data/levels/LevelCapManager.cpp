/*
 * Answers two questions from one row of limits per level: how many pieces of a furniture kind are
 * allowed, and how hard the order in a slot of the board is. Columns that belong together fill the
 * places of one array, so the order of names in columns() has to agree with the index arithmetic
 * of the lookups. The first question takes its level from the caller, the second from the player.
 */
#include "data/levels/LevelCapManager.h"

#include <map>

#include "data/Player.h"
#include "data/furniture/FurnitureKind.h"
#include "engine/Random.h"

namespace {

// The limit of every other kind that has one.
const std::map<int, int LevelCapData::*>& limits() {
    // Member pointers let one table serve the rows of all levels. A kind that is missing here and
    // lies outside the two array ranges gets the limit 0.
    static const std::map<int, int LevelCapData::*> table{
        {kindRug, &LevelCapData::rug},           {kindSpecialRecipe, &LevelCapData::specialRecipe},
        {kindCart, &LevelCapData::cart},         {kindField, &LevelCapData::field},
        {kindTree, &LevelCapData::tree},         {kindPlot, &LevelCapData::farm},
        {kindBoat, &LevelCapData::boat},         {kindCounter, &LevelCapData::counter},
        {kindPlayZone, &LevelCapData::tasting},  {kindTraining, &LevelCapData::training},
        {kindTable, &LevelCapData::table},       {kindChair, &LevelCapData::chair}};
    return table;
}

std::vector<Column<LevelCapData>> columns() {
    using D = LevelCapData;
    std::vector<Column<D>> list{
        {"level", &D::level},         {"COUNTER", &D::counter},     {"SPECIAL_RECIPE", &D::specialRecipe},
        {"TASTE_TRY", &D::tasting},   {"CART", &D::cart},           {"FIELD", &D::field},
        {"TREE", &D::tree},           {"FARM", &D::farm},           {"BOAT", &D::boat},
        {"RUG", &D::rug},             {"Table", &D::table},         {"Chair", &D::chair},
        {"Rug2f", &D::rugSecondFloor}, {"Serving", &D::serving},    {"RegenTime", &D::regenTime},
        {"PlayZone", &D::playZones},  {"rider", &D::rider},         {"TrainFurnituer", &D::training}};

    // A name's position in the list becomes its place in the array, so reordering names moves
    // limits to other kinds. Orders differ between groups: place 1 is ShieldDP in stands but
    // ArmorTable in workbenches.
    const auto addGroup = [&list](std::initializer_list<const char*> names, auto member) {
        int place = 0;
        for (const char* name : names) list.emplace_back(name, member, place++);
    };
    addGroup({"VEGETABLES_DISPLAY", "GRAIN_DISPLAY", "BAKERY_DISPLAY", "MEAT_DISPLAY", "FOOD_DISPLAY",
              "AQUATIC_DISPLAY", "FREEZE_DISPLAY", "INDUSTRIAL_DISPLAY", "FRESH_DISPLAY"},
             &D::display);
    addGroup({"VEGETABLES", "GRAIN", "BAKERY", "MEAT", "FOOD", "AQUATIC", "FREEZE", "INDUSTRIAL", "FRESH"},
             &D::production);
    addGroup({"WeaponDP", "ShieldDP", "ArmorDP", "MagicDP", "AlchemyDP"}, &D::stands);
    addGroup({"WeaponTable", "ArmorTable", "AlchemyTable", "MagicTable", "ShieldTable"}, &D::workbenches);
    // CookNPC has to stay first, as employees() reads place 1, which is WeaponNPC.
    addGroup({"CookNPC", "WeaponNPC", "ArmorNPC", "AlchemyNPC", "MagicNPC"}, &D::staff);
    addGroup({"CHICKEN", "PIG", "COW", "DAIRYCATTLE", "GOAT"}, &D::animals);
    addGroup({"order_easy", "order_normal", "order_hard", "order_special", "order_premium"}, &D::orders);
    return list;
}

}  // namespace

LevelCapManager::LevelCapManager() : TableStore("level_cap.plist", columns()) {}

LevelCapManager* LevelCapManager::getInstance() {
    static LevelCapManager* const manager = new LevelCapManager;
    return manager;
}

int LevelCapManager::getMaxCountByFurnitureKind(int level, int kind) const {
    const LevelCapData* row = getItemByLevel(level);
    if (!row) return 0;
    // The offset from the first kind is the index. With production kinds 11 to 19, kind 13 reads
    // place 2, BAKERY; kind 33 falls outside and goes on to the display array.
    if (const int* limit = ::at(row->production, kind - kindVegetables)) return *limit;
    if (const int* limit = ::at(row->display, kind - kindVegetablesDisplay)) return *limit;
    const auto found = limits().find(kind);
    return found == limits().end() ? 0 : row->*found->second;
}

int LevelCapManager::getOrderDiffcultByMissionIdx(int slot) const {
    constexpr int kCommonDifficulties = 3;
    if (const LevelCapData* row = getItemByLevel(player::level()); row && slot >= 0) {
        int end = 0;
        for (size_t difficulty = 0; difficulty < row->orders.size(); ++difficulty) {
            // Running totals turn the counts into ranges of slots. Orders of 2, 1, 1, 0, 1 give
            // ends of 2, 3, 4, 4, 5: slot 1 is easy, slot 3 hard and slot 4 premium. A negative
            // count adds nothing, so the end cannot move back.
            end += std::max(0, row->orders[difficulty]);
            if (slot < end) return static_cast<int>(difficulty);
        }
    }
    // Reached by a slot past the last total, a negative slot or a level without a row; premium and
    // special are left out of the draw.
    return engine::randomBetween(0, kCommonDifficulties - 1);
}
