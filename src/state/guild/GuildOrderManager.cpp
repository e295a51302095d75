/*
 * Answers questions about the guild's order sheet and its league, each held as it was last given.
 * Box lookups walk the pages of m_mission. The sheet also names the player's guild, so league
 * queries find no own entry until a sheet is set. A box is the player's current work while he is
 * its worker and it is not complete; page number, box and kind of deed all rest on that test. Only
 * setGuildMission tells news, while changes to the league are silent.
 */
#include "state/guild/GuildOrderManager.h"

#include <algorithm>

#include "core/Format.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerLogin.h"

namespace {

using Box = GuildOrderSubMission;
using Info = GuildOrderSubMissionInfo;

constexpr int kMonday = 2;  // of get_DayOfWeek

struct Deed {
    int kind;
    const char* text;
};
// Found by kind, so the order of rows is free. A kind without a row here gets "db table error" for
// both its text and its icon.
constexpr Deed kDeeds[] = {{Info::kMakeRecipes, "SCRIPT_GUILD_ORDER_06"},
                           {Info::kDungeons, "SCRIPT_GUILD_ORDER_09"},
                           {Info::kOrders, "SCRIPT_GUILD_ORDER_08"},
                           {Info::kCraft, "SCRIPT_GUILD_ORDER_07"}};

// Makes sense only for a special box, so callers look at isSpecial first. In a box for items,
// itemKind is an item type, and type 2 would pass for kMakeRecipes.
const Deed* deedOf(const Info& info) {
    return firstOf(kDeeds, [&](const Deed& one) { return one.kind == info.itemKind; });
}

}  // namespace

GuildOrderManager::GuildOrderManager()
    : m_rewards("guild_order_rewardboxIcon.plist", {{"gold", &GuildOrderReward::gold},
                                                    {"exp", &GuildOrderReward::exp},
                                                    {"point", &GuildOrderReward::point},
                                                    {"icon", &GuildOrderReward::icon}}),
      m_weekRewards("guild_order_RankInfo.plist", {{"Min_Rank", &GuildOrderWeekReward::minRank},
                                                   {"Max_Rank", &GuildOrderWeekReward::maxRank},
                                                   {"Reward_Type", &GuildOrderWeekReward::rewardType},
                                                   {"Reward_qty", &GuildOrderWeekReward::rewardQty},
                                                   {"Icon", &GuildOrderWeekReward::icon},
                                                   {"Reward_name", &GuildOrderWeekReward::rewardName}}) {}

// The two reward tables stay loaded; only what was told about this player and his guild goes.
void GuildOrderManager::forget() {
    m_mission.reset();
    m_league.clear();
    overall = week = prevWeek = {};
    m_needsList = m_needsLeague = false;
}

// --- The sheet

void GuildOrderManager::setGuildMission(GuildOrderMission mission, int workedAt) {
    // The sheet is replaced before the news goes out, so that listeners read the new one. Box
    // pointers taken from the old sheet are invalid from here on.
    m_mission = std::move(mission);
    news::tell(GuildOrdersChanged{workedAt});
}

// The pointer leads into m_mission and lasts until the sheet is replaced or dropped. If an id
// stood twice, the first page with it would win.
const Box* GuildOrderManager::getGuildSubMission(int id) const {
    if (m_mission)
        for (const GuildOrderPageData& page : m_mission->pages)
            for (const Box& box : page.boxes)
                if (box.id == id) return &box;
    return nullptr;
}

int64_t GuildOrderManager::getDoingUserID(int id) const {
    const Box* box = getGuildSubMission(id);
    // -1 means that there is no such box. A box that exists gives its worker as it is, which is 0
    // by default.
    return box ? box->worker : -1;
}

const Box* GuildOrderManager::myBox() const {
    const int page = getProgressPageNum();
    // A page other than -1 also proves that m_mission is set, so it can be read below. The test
    // for the box has to stay the same as in getProgressPageNum, or the page found may hold no
    // match.
    if (page == -1) return nullptr;
    return firstOf(m_mission->pages[static_cast<size_t>(page)].boxes, [](const Box& box) {
        return box.state == 0 && PlayerLogin::sharedData()->isMine(box.worker);
    });
}

int GuildOrderManager::getProgressPageNum() const {
    // The missing sheet is caught in the loop's condition, before pages is touched. Completed
    // boxes are passed over even if the player is still their worker. A match on the third page
    // gives 2.
    for (int page = 0; m_mission && page < static_cast<int>(m_mission->pages.size()); ++page)
        for (const Box& box : m_mission->pages[static_cast<size_t>(page)].boxes)
            if (box.state == 0 && PlayerLogin::sharedData()->isMine(box.worker)) return page;
    return -1;
}

int GuildOrderManager::getDoingMissionTypeNum() const {
    const Box* box = myBox();
    // Work on a box for items gives -1 too, so hasDone asks for a new list only when the deed fits
    // a special box.
    return box && box->info.isSpecial == 1 ? box->info.itemKind : -1;
}

bool GuildOrderManager::getPageAllClear(int place) const {
    const GuildOrderPageData* page = m_mission ? at(m_mission->pages, place) : nullptr;
    // No sheet gives false, but a page without boxes counts as clear, since all_of holds for an
    // empty list.
    return page && std::all_of(page->boxes.begin(), page->boxes.end(), [](const Box& box) { return box.state == 1; });
}

std::string GuildOrderManager::getMissionDesc(int id) const {
    const Box* box = getGuildSubMission(id);
    if (!box) return {};
    if (!box->info.isSpecial) return InventoryItemDataManager::getItemNameString(box->info.itemKind, box->info.itemId);
    const Deed* deed = deedOf(box->info);
    return deed ? textOf(deed->text) : "db table error";
}

std::string GuildOrderManager::getMissionThumb(int id) const {
    const Box* box = getGuildSubMission(id);
    if (!box || box->info.isSpecial != 1) return {};
    if (!deedOf(box->info)) return "db table error";
    // The kind itself is part of the file name: 58 gives guild_order_icon_58.png.
    return MakeStr("UI_Resources_Q/Image_Legacy/guild_order_icon_%d.png", box->info.itemKind);
}

bool GuildOrderManager::checkCanUseMissionChange() { return PlayerClock::sharedData()->get_DayOfWeek() == kMonday; }

// Missions may be changed on Monday, which is a period of its own; the other one ends with Sunday.
int64_t GuildOrderManager::getGuildOrderRemainTime() {
    return KivoUtility::secondsUntil(checkCanUseMissionChange() ? WEEKDAY::tuesday : WEEKDAY::monday);
}

// --- The league

std::vector<GuildOrderLeagueData> GuildOrderManager::getGuildOrderLeagueList() const {
    // Sorts a copy, so m_league keeps the order in which it was given.
    std::vector<GuildOrderLeagueData> guilds = m_league;
    if (m_mission)
        sortBy(guilds, [this](const GuildOrderLeagueData& one) { return one.guildId != m_mission->guildId; });
    return guilds;
}

std::vector<GuildOrderLeagueData> GuildOrderManager::getGuildOrderLeagueRanking() const {
    std::vector<GuildOrderLeagueData> guilds = m_league;
    sortBy(guilds, &GuildOrderLeagueData::lp);
    return guilds;
}

// Null has two causes: no sheet yet, so the own guild is unknown, or a league list without it.
const GuildOrderLeagueData* GuildOrderManager::getMyGuildOrderLeagueData() const {
    if (!m_mission) return nullptr;
    return firstOf(m_league, [this](const GuildOrderLeagueData& one) { return one.guildId == m_mission->guildId; });
}

int GuildOrderManager::getGuildLp() const {
    const GuildOrderLeagueData* own = getMyGuildOrderLeagueData();
    // 0 can mean no points as well as no entry, so it does not prove that the league is known.
    return own ? own->lp : 0;
}

int GuildOrderManager::getMaxLp() { return KivoRuleData::sharedData()->getGuildOrderMaxDef(); }

// Raises the stored entry, so getGuildLp is right before the league is told again: 120 and a gain
// of 30 read as 150. Without a sheet nothing changes.
void GuildOrderManager::gainGuildLp(int points) {
    for (GuildOrderLeagueData& one : m_league)
        if (m_mission && one.guildId == m_mission->guildId) one.lp += points;
}

// Follows the table's rows without sorting them.
std::vector<int> GuildOrderManager::getRewardPointList() const {
    std::vector<int> points;
    for (const GuildOrderReward& reward : m_rewards.all()) points.push_back(reward.point);
    return points;
}
