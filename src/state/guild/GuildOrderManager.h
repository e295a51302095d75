// The orders that the guild fills together: a sheet of pages with boxes for each week, and how guilds rank by them.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

// What a box asks for and gives.
struct GuildOrderSubMissionInfo {
    enum Kind { kMakeRecipes = 2, kDungeons = 58, kOrders = 61, kCraft = 70 };  // of a deed, in place of a type

    int id = 0;
    int isSpecial = 0;                            // 1: deeds of one kind; 0: items
    int itemKind = 0, itemId = 0;                 // the item's type, or the kind of deed
    int required = 0;
    int rewardGold = 0, rewardExp = 0, rewardLp = 0;
    int cashPrice = 0;                            // of the whole box
    int64_t deadline = -1, coolEnd = -1;          // the server's seconds; -1: none
    int workTime = -1;                            // seconds
};

struct GuildOrderSubMission {
    int id = 0;
    GuildOrderSubMissionInfo info;
    int delivered = 0;
    int state = 0;                                // 1: complete
    int64_t worker = 0;                           // the user who has taken it
};

struct GuildOrderPageData {
    int firstValue = 0;
    int rewardTaken = 0;
    int thirdValue = 0;
    std::vector<GuildOrderSubMission> boxes;
};

struct GuildOrderMission {
    int guildId = 0, league = 0;
    std::vector<GuildOrderPageData> pages;
    int carriesUsed = -1;                         // deliveries of this period; -1: unknown
};

struct GuildOrderLeagueData {
    int guildId = 0;
    std::string name;
    int emblem = 0;
    int lp = 0;
    int firstCounter = 0, secondCounter = 0;
};

struct GuildOrderRankingData {
    int guildId = -1;
    std::string name;
    int emblem = -1, points = 0, rank = 0;
};

// A box that opens at so many points.
struct GuildOrderReward {
    int index = -1, gold = -1, exp = -1, point = -1;
    std::string icon;
};

struct GuildOrderWeekReward {
    int index = -1, minRank = -1, maxRank = -1;
    std::string rewardType, rewardQty, icon, rewardName;
};

// News: the sheet is another one; the player has worked at this box, or -1.
struct GuildOrdersChanged {
    int box = -1;
};
// News: a box is full, and pays him.
struct GuildBoxPaid {
    int box, gold, exp;
};
struct GuildPagePaid {
    int page;
};
struct GuildRankingsTold {};
struct GuildLeagueTold {
    bool opens;                                   // the league's board was asked for
};

class GuildOrderManager : public Lasting<GuildOrderManager, Until::otherPlayer> {
public:
    GuildOrderManager();
    void forget() override;

    // --- The sheet
    const GuildOrderMission* guildMission() const { return m_mission ? &*m_mission : nullptr; }  // null: none yet
    void setGuildMission(GuildOrderMission mission, int workedAt = -1);
    const GuildOrderSubMission* getGuildSubMission(int id) const;
    int64_t getDoingUserID(int id) const;                     // who has taken the box; -1: there is none
    const GuildOrderSubMission* myBox() const;            // the one at which the player works
    bool checkAmIDoing() const { return myBox(); }
    int getProgressPageNum() const;                       // its page, from 0 on; -1: none
    int getDoingMissionTypeNum() const;                   // the kind of deed that it asks for; -1: none
    bool getPageAllClear(int page) const;
    std::string getMissionDesc(int id) const;
    std::string getMissionThumb(int id) const;            // the icon of a deed; empty for items
    static bool checkCanUseMissionChange();               // on Mondays only
    static int64_t getGuildOrderRemainTime();             // seconds until the week's orders end

    // The server must be asked again before they are shown.
    bool getNeedUpdateList() const { return m_needsList; }
    void setNeedUpdateList(bool needed) { m_needsList = needed; }
    void hasDone(int deed) { m_needsList |= getDoingMissionTypeNum() == deed; }
    bool getNeedUpdateLeagueInfo() const { return m_needsLeague; }
    void setNeedUpdateLeagueInfo(bool needed) { m_needsLeague = needed; }

    // --- The league. Its entries are the only place where points are known.
    int getGuildLp() const;                               // of the player's guild
    static int getMaxLp();                                // the whole race, for all guilds
    void gainGuildLp(int points);                         // it has just earned them
    void setGuildLeague(std::vector<GuildOrderLeagueData> guilds) { m_league = std::move(guilds); }
    std::vector<GuildOrderLeagueData> getGuildOrderLeagueList() const;     // the player's guild first
    std::vector<GuildOrderLeagueData> getGuildOrderLeagueRanking() const;  // fewest points first
    const GuildOrderLeagueData* getMyGuildOrderLeagueData() const;

    // --- Rankings
    struct Ranking {
        std::vector<GuildOrderRankingData> guilds;        // the best first
        std::optional<GuildOrderRankingData> own;
    };
    Ranking overall, week, prevWeek;

    // --- Tables
    const GuildOrderReward* getGuildOrderReward(int place) const { return m_rewards.at(place); }
    std::vector<int> getRewardPointList() const;
    const GuildOrderWeekReward* getGuildOrderWeekReward(int place) const { return m_weekRewards.at(place); }

    // --- A second way: `forget`
    void removeAllDatas() { m_mission.reset(); }

private:
    TableStore<GuildOrderReward> m_rewards;
    TableStore<GuildOrderWeekReward> m_weekRewards;
    std::optional<GuildOrderMission> m_mission;
    std::vector<GuildOrderLeagueData> m_league;
    bool m_needsList = false, m_needsLeague = false;
};
