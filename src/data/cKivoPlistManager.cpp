/*
 * Reads the data tables into one map by file name and hands out their rows. loadAllPlistFiles()
 * drops the old map, reads three lists of names, each from its own folders, and only then starts
 * the icons and the animation numbers. table() serves from that map and adds a file outside the
 * lists when it is first asked for. A file that yields no table keeps an entry with null, so it
 * isn't tried again until init() empties the map. An empty map stands for "not loaded yet".
 */
#include "data/cKivoPlistManager.h"

#include "core/KivoUtility.h"
#include "data/effects/CanimationId.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Log.h"

namespace {

// Looked for in the downloaded folder alone: without a usable file there the entry is null, even
// if the packaged folder has one of that name.
constexpr const char* kDownloaded[] = {
    "gameData.plist",
    "ShopItems.plist",
    "bakingSupply.plist",
    "NPC_ment.plist",
    "ShopExtendTable.plist",
    "FarmExtendTable.plist",
    "NPC.plist",
    "dropBase.plist",
    "level_cap.plist",
    "sound.plist",
    "Gold.plist",
    "Cash.plist",
    "Trainning.plist",
    "popBase.plist",
    "popBase2.plist",
    "popBase3.plist",
    "cloth.plist",
    "recipe.plist",
    "recipe_mtrl.plist",
    "task_mtrl.plist",
    "bread_quantity.plist",
    "recipe_set.plist",
    "level_xp.plist",
    "levelup_ment.plist",
    "resultment.plist",
    "selectment.plist",
    "advice_resultment.plist",
    "advice_selectment.plist",
    "love_degree.plist",
    "unlock_recipe.plist",
    "unlock_furniture.plist",
    "lumo_message.plist",
    "notice.plist",
    "collect.plist",
    "shopstep.plist",
    "shopment.plist",
    "BoxItems.plist",
    "BoxList.plist",
    "story_quest1.plist",
    "story_quest2.plist",
    "story_quest3.plist",
    "advance.plist",
    "allcleanItem.plist",
    "showcasebonus.plist",
    "alba_expand.plist",
    "SISItems.plist",
    "SISItems2.plist",
    "CarData.plist",
    "drive_reward.plist",
    "rider.plist",
    "riderzone.plist",
    "deliverylist.plist",
    "consumeBonus.plist",
    "vfxlist.plist",
    "StageMap.plist",
    "Dungeon.plist",
    "ClassBaseBattlePower.plist",
    "Monster.plist",
    "guide_ment.plist",
    "level_reward.plist",
    "TipDesc.plist",
    "FloorExtendTable.plist",
    "recipe_mtrl2.plist",
    "recipe_mtrl2_extendtable.plist",
    "inventory_extendtable.plist",
    "gear_extendtable.plist",
    "SpecialRecipe.plist",
    "guild_order_story.plist",
    "guild_order_rewardboxIcon.plist",
    "guild_order_RankInfo.plist",
    "order_extend.plist",
    "order_story.plist",
    "order_species.plist",
    "order_rewardboxIcon.plist",
    "event_order_story.plist",
    "deco_effect.plist",
    "Character_Info.plist",
    "PassiveSkill.plist",
    "Trade_slot.plist",
    "Trade_slot_NPC.plist",
    "CityMerchant_slot_NPC.plist",
    "Trade_slot_NPCitem.plist",
    "AttendReward.plist",
    "NPC_soldier.plist",
    "NPC_upgrade_point.plist",
    "NPC_upgrade.plist",
    "Mercenery_Level_XP.plist",
    "Enchant.plist",
    "story.plist",
    "Achievement.plist",
    "gear.plist",
    "XP_Shop.plist",
    "Synastry.plist",
    "ani_sound.plist",
    "Inven_stack.plist",
    "CraftRecipe.plist",
    "CraftSlotExtendTable.plist",
    "FieldVFxList.plist",
    "Dynamic_VFX_List.plist",
    "Dynamic_VFX_Furniture.plist",
    "ziro_Soldier.plist",
    "skill.plist",
    "skill_function.plist",
    "skill_levelup.plist",
    "PVP_NPClist.plist",
    "PVP_RankInfo.plist",
    "PVP_Shop.plist",
    "story_event.plist",
    "story_event_ment.plist",
    "Awaken.plist",
    "event_dungeon.plist",
    "Mix_mtrl.plist",
    "LuckyBoxList.plist",
    "LuckyBoxItems.plist",
    "LuckyBoxBonus.plist",
    "ap_shop.plist",
    "dragon_basic.plist",
    "dragon_food.plist",
    "dragon_info.plist",
    "dragon_skill.plist",
    "dragon_upgrade.plist",
    "GuildAttendReward.plist",
    "Lab_Boost.plist",
    "Lab_Boost_Ability.plist",
    "Gear_Awaken.plist",
    "Mix_soldier.plist",
};
constexpr const char* kPackaged[] = {"tutorial.plist", "emblem.plist", "guildtab.plist"};
// Here a packaged copy steps in, but only when the downloaded file gives no table.
constexpr const char* kDownloadedElsePackaged[] = {"Merc_Encahnt.plist", "trancend_cost.plist"};

std::string downloaded() { return KivoUtility::getRootPath(true) + "/Plist/"; }
// Puts no slash before the folder, unlike downloaded(), so the root has to bring its own where one
// is needed.
std::string packaged() { return KivoUtility::getRootPath(false) + "Plist/"; }

// The order of the folders is their rank: the first that yields a table wins and the later ones
// aren't read. Null when none does.
std::shared_ptr<const Table> readFrom(const std::vector<std::string>& folders, std::string_view file) {
    std::shared_ptr<const Table> table;
    for (const std::string& folder : folders)
        if (!table) table = Table::read(folder + std::string(file));
    return table;
}

}  // namespace

cKivoPlistManager* cKivoPlistManager::GetInstance() {
    static auto* const instance = new cKivoPlistManager;
    return instance;
}

std::vector<std::string> cKivoPlistManager::loadAllPlistFiles() {
    init();
    std::vector<std::string> missing;
    const auto load = [&](const char* file, const std::vector<std::string>& folders) {
        // The entry is made for a null result too. It keeps table() from reading the file again,
        // and the count in the log below relies on it.
        if (!(m_tables[file] = readFrom(folders, file))) missing.emplace_back(file);
    };
    for (const char* file : kDownloaded) load(file, {downloaded()});
    for (const char* file : kPackaged) load(file, {packaged()});
    for (const char* file : kDownloadedElsePackaged) load(file, {downloaded(), packaged()});
    // init() emptied the map and each listed name has left one entry, so 10 entries with 2 missing
    // are logged as 8 loaded.
    engine::log("Tables: " + std::to_string(m_tables.size() - missing.size()) + " loaded");
    for (const std::string& file : missing) engine::log("missing or without rows: " + file);

    RecipeMtrlManager::getInstance()->LoadMtrlImage();
    CanimationId::sharedCanimationId()->loadJson();
    return missing;
}

const Table* cKivoPlistManager::table(std::string_view file) const {
    // Without this, a request before loading would leave an entry, and the map would pass for
    // loaded from then on. A store that gets null here stays empty and asks again at its next use.
    if (m_tables.empty()) return nullptr;
    auto found = m_tables.find(file);
    // An entry that holds null counts as found, so a missing file is read and logged here just
    // once.
    if (found == m_tables.end()) {
        found = m_tables.emplace(file, readFrom({downloaded(), packaged()}, file)).first;
        if (!found->second) engine::log("Tables: missing or without rows: " + found->first);
    }
    // The map holds the table, so the pointer mustn't be used past init(), which
    // loadAllPlistFiles() calls as well.
    return found->second.get();
}
