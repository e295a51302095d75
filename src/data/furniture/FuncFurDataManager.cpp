/*
 * Reads the furniture that people can use from SISItems2.plist and answers questions about its
 * paths and rewards. Small helpers make the columns whose cells go into a nested member or need
 * parsing of their own, and columns() puts them together for the base class. The lookups go
 * through the records in the table's order, so the first row that fits decides.
 */
#include "data/furniture/FuncFurDataManager.h"

#include <string_view>

namespace {

using D = FuncFurnitureData;

// "0,1,5^1,0,4", or "-1" for none.
Column<D> tiles(const char* name, std::vector<ActionTile> D::*list) {
    // The member pointer is captured by value, since the column keeps the reader long after this
    // call has returned.
    return {name, [list](D& row, const char* text) {
                // Leaves the list as it is, so "-1" doesn't end up as a tile.
                if (std::string_view(text) == "-1") return;
                for (const auto [a, b, face] : cells::rowsIn<3>(text)) (row.*list).push_back({a, b, face});
            }};
}

// Columns count from 1 and places from 0: Req_Item2_ID goes to needs[1].id. The place isn't
// checked, so it must lie inside needs.
Column<D> need(const char* name, size_t place, int PlayZoneWorkNeedItem::*field) {
    return {name, [place, field](D& row, const char* text) { cells::read(text, row.needs[place].*field); }};
}

// Several columns fill the one reward of a row, a field each.
Column<D> reward(const char* name, int PlayZoneRewardInfo::*field) {
    return {name, [field](D& row, const char* text) { cells::read(text, row.reward.*field); }};
}

std::vector<Column<D>> columns() {
    using Need = PlayZoneWorkNeedItem;
    using Reward = PlayZoneRewardInfo;
    // The names must match the table's spelling. A wrong one only adds a line to the log, and its
    // member keeps the start value in every record.
    return {{"ObjectNum", &D::objectNum},
            {"S_Tile", &D::shopTile},
            {"path_type", &D::pathTypes},
            {"action_tile", &D::action_tile},
            tiles("clerk_action_tile", &D::clerkTiles),
            tiles("guest_action_tile", &D::guestTiles),
            {"Alba_Gold", &D::albaGold},
            {"Alba_Exp", &D::albaExp},
            {"Job_time", &D::jobTime},
            {"Alba_name", &D::albaName},
            {"change_tile", &D::changeTile},
            {"reject_time", &D::rejectTime},
            {"NPC", &D::npc},
            {"NPC_SEX", &D::npcSex},
            {"NPC_ment_IN", &D::entryLine},
            {"NPC_ment_OUT", &D::exitLine},
            {"cloth", &D::npcClothes},
            {"NPC_location", &D::npcLocation},
            {"ANI_Staff_IDLE", &D::aniIdle},
            {"ANI_Staff_WORK", &D::aniWork},
            {"ANI_Customer", &D::aniCustomer},
            {"Icon_Type", &D::iconType},
            {"Alba_ImgNum", &D::albaImage},
            {"aniplaycount", &D::playCount},
            {"playtime", &D::playTime},
            {"cloth_change", &D::clothesChange},
            need("Req_Item1_Type", 0, &Need::type),
            need("Req_Item1_ID", 0, &Need::id),
            need("Req_Item1_Count", 0, &Need::count),
            need("Req_Item2_Type", 1, &Need::type),
            need("Req_Item2_ID", 1, &Need::id),
            need("Req_Item2_Count", 1, &Need::count),
            need("Req_Item3_Type", 2, &Need::type),
            need("Req_Item3_ID", 2, &Need::id),
            need("Req_Item3_Count", 2, &Need::count),
            reward("reward_balloon", &Reward::balloon),
            reward("reward_EXP", &Reward::exp),
            reward("Reward_Item", &Reward::id),
            reward("Reward_Item_Type", &Reward::type),
            reward("Reward_Item_Count", &Reward::count),
            {"changemale_parts", &D::maleParts, "^"},
            {"changefemale_parts", &D::femaleParts, "^"}};
}

}  // namespace

FuncFurDataManager::FuncFurDataManager() : TableStore("SISItems2.plist", columns()) {}

FuncFurDataManager* FuncFurDataManager::getInstance() {
    static auto* const instance = new FuncFurDataManager;
    return instance;
}

// Says whether the piece lists this path type. An unknown piece isn't walkable.
bool FuncFurDataManager::getIsWalkable(int type, int pathType) const {
    const FuncFurnitureData* row = getItemByObjectNum(type);
    if (!row) return false;
    // The first -1 closes the list, and what follows it is ignored: with 1,3,-1,4 type 3 is
    // walkable and 4 isn't. Asking for -1 itself is therefore false, and a list that starts with
    // it allows nothing.
    const auto end = std::find(row->pathTypes.begin(), row->pathTypes.end(), -1);
    return std::find(row->pathTypes.begin(), end, pathType) != end;
}

// The item that using the piece yields, or -1 when no row of it gives one.
int FuncFurDataManager::getRewarditemNumberByObjectNum(int type) const {
    // The count is part of the search and not a check afterwards, so a row without a reward
    // doesn't hide a later row of the same piece that has one.
    const FuncFurnitureData* row =
        findIf([type](const D& one) { return one.objectNum == type && one.reward.count > 0; });
    return row ? row->reward.id : -1;
}

// The way back from a reward to its piece, -1 when no row names the item. Where several pieces
// give the same item, the first in the table is the answer.
int FuncFurDataManager::getFurnitureIDByRewardItemID(int item) const {
    const FuncFurnitureData* row = findIf([item](const D& one) { return one.reward.id == item; });
    return row ? row->objectNum : -1;
}
