// The player's guild with its members, other guilds that he looks at, and what guilds cost and give.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"
#include "state/items/RewardPostData.h"
#include "state/orders/FournitureMissionDataManager.h"

struct GuildData {
    int guildId = 0;
    std::string guildName, comment;               // the comment is the guild's notice
    int emblemIndex = 0;
    int maxMemberCount = 0, memberCount = 0, todayAttendCount = 0;
    int joinPermission = 0;                       // the text "POPUPCREATEGUILD_PERMISSION%d" tells it
    int voteState = 0;                            // about the master's dismissal: 1 runs, 2 has ended
    std::array<int, 3> trophyCounts{};
    int isVoted = 0, isAttended = 0;              // 1: the player has, today
};

// A member, an applicant, or who wrote what is shown.
struct GuildUserData {
    enum Grade { kViewer = 0, kMaster = 1, kManager = 2, kMember = 3 };
    int64_t userId = 0;
    std::string userName{};
    int grade = 0;
    std::string photoUrl{};
    int64_t lastTime = 0;                             // the server's second: he played, or wrote
    int level = 0;
    std::string message{};                          // of an entry
    int boardId = 0;
    int64_t memberNo = 0;
    int helpCount = 0;
    int todayAttend = 0;                          // 1: yes; -1: unknown
};

struct HistoryData {
    std::string userName;
    int level = 0;
    std::string message;
    int64_t time = 0;                             // the server's second
    std::string photoUrl;
    int64_t userId = 0;
};

// Of the history that is never cut.
struct EverHistoryData {
    std::string userName, message;
    int64_t time = 0;
};

struct VoteData {
    int yesCount = 0, noCount = 0;
};

struct GuildHelpData {
    int64_t userId = 0;                               // who asks
    int helpValue = 0;
    std::optional<FournitureSubMissionData> helpMission{};
};

struct GuildHelpRankingData {
    int rank = 0;
    int64_t userId = 0;
    int extraCount = 0, helpCount = 0, memberHelpCount = 0;
};

// What a member has done for the guild's orders in a week.
struct GuildContributeData {
    int64_t memberNo = 0;
    int point = 0, rank = 0, grade = 1, level = 1;
    std::string userName;
};

struct GuildContributeRewardData {
    int rankFrom = 0, rankTo = 0;
    RewardPostData reward;
    bool isSingleRank() const { return rankFrom == rankTo; }
};

enum eGuildAttendType { kTeamAttend = 0, kSoloAttend = 1 };

struct GuildAttendRewardData {
    int type = 0, needCount = 0;
    std::string icon, textReward;
};

struct GuildUserAttendRewardData {
    int myAttendCount = 0, teamAttendCount = 0;
    std::vector<int> listMyRewardTaken, listTeamRewardTaken;  // by the count that they need
    std::string day{};                                        // of the server, on which it was so

    bool isTaken(const GuildAttendRewardData& reward) const;
    bool isDue(const GuildAttendRewardData& reward) const;
};

struct EmblemData {
    int idx = 0;
    std::string imgpath;
};

// A tab of the guild's window. Sub 0: a main tab.
struct TabInfoData {
    int main = 0, sub = 0;
    std::string name, func;                       // what it opens, "guildinfo" for one
    std::vector<int> grades;                      // who sees it
};

enum class eWeek { thisWeek = 0, lastWeek = 1 };

// News: the player's guild or its members are others now.
struct GuildChanged {
    bool isMember;
};
struct GuildHistoryTold {};
struct GuildContributionsTold {
    eWeek week;
};
// News: he has taken a reward for attendance.
struct GuildAttendRewarded {
    int type, count;                              // eGuildAttendType, and what it needed
};

class GuildDataManager : public Lasting<GuildDataManager, Until::otherPlayer> {
public:
    GuildDataManager();
    void forget() override;

    // --- What the rules say: the level from which on guilds are open, and what founding one costs
    void setOpening(int level, int64_t gold, int64_t cash) {
        m_openLevel = level, m_priceGold = gold, m_priceCash = cash;
    }
    int getOpenLevel() const { return m_openLevel; }
    int64_t getPriceGold() const { return m_priceGold; }
    int64_t getPriceCash() const { return m_priceCash; }

    // --- Tables
    const std::vector<EmblemData>& emblems() const { return m_emblems.all(); }
    std::string getEmblemImg(int idx) const;      // empty for an unknown one
    std::vector<const TabInfoData*> getListMainTabInfoData(int grade) const;
    std::vector<const TabInfoData*> getListSubTabInfoData(int main, int grade) const;
    std::string getFuncKey(int main, int sub) const;
    std::vector<const GuildAttendRewardData*> getGuildAttendRewardDataByType(int type) const {
        return m_attendRewards.findAll(&GuildAttendRewardData::type, type);
    }
    const GuildAttendRewardData* getGuildAttendRewardDataByNeedCount(int count, int type) const;

    // --- The player's guild
    bool IsJoinGuild() const { return m_guild.has_value(); }
    const GuildData* getMyGuildData() const { return m_guild ? &*m_guild : nullptr; }
    int getMyGuildId() const { return m_guildId; }        // -1: none
    std::string getMyGuildName() const { return m_guild ? m_guild->guildName : std::string(); }
    void setMyGuild(GuildData guild, std::vector<GuildUserData> members);
    void ClearMyGuildInfo();                              // he has none, or another one soon
    bool IsVoting() const { return m_guild && m_guild->voteState == 1; }
    bool IsVoteEnd() const { return m_guild && m_guild->voteState == 2; }
    bool IsVote() const { return m_guild && m_guild->isVoted == 1; }
    bool IsAttend() const { return m_guild && m_guild->isAttended == 1; }

    // --- Its members
    const std::vector<GuildUserData>& members() const { return m_members; }
    const GuildUserData* getUserData(int64_t userId) const;
    const GuildUserData* getUserDataByMemberNo(int64_t member) const;
    const GuildUserData* myUserData() const;              // the player as a member
    int getMyGrade() const;                               // GuildUserData::Grade
    bool getIsGuildManager() const;                       // or master

    // --- What the answers bring for the guild's screens
    std::optional<GuildData> otherGuild;                  // one that is looked at
    std::vector<GuildUserData> otherGuildUsers;
    std::vector<GuildData> recommendGuilds, findGuilds;
    std::vector<GuildUserData> joiningUsers;              // who want to join
    std::vector<GuildUserData> board;
    std::vector<HistoryData> history;
    std::vector<EverHistoryData> everHistory;
    static GuildUserData convertHistoryData(const HistoryData& entry);  // as a member's row shows it
    static GuildUserData convertEverHistoryData(const EverHistoryData& entry);
    VoteData vote;
    std::vector<GuildHelpData> helpRequests;
    GuildUserAttendRewardData attendRewards;

    // --- Who has helped most: members who never did stand at the end, and the first three have ranks
    const std::vector<GuildHelpRankingData>& helpRanking() const { return m_helpRanking; }
    void setHelpRanking(std::vector<GuildHelpRankingData> ranking);

    // --- Points for the guild's orders, this week and last week
    struct Contributions {
        std::vector<GuildContributeData> members;         // as the server ranks them
        int64_t total = 0;
        GuildContributeData own;                          // of rank 0 while he has none
    };
    const Contributions& contributions(eWeek week) const { return m_contributions[static_cast<int>(week)]; }
    void setContributions(eWeek week, std::vector<GuildContributeData> members);
    std::vector<GuildContributeRewardData> contributeRewards;

private:
    TableStore<EmblemData> m_emblems;
    TableStore<TabInfoData> m_tabs;
    TableStore<GuildAttendRewardData> m_attendRewards;
    int m_openLevel = 7;
    int64_t m_priceGold = 500000, m_priceCash = 15;
    int m_guildId = -1;
    std::optional<GuildData> m_guild;
    std::vector<GuildUserData> m_members;
    std::vector<GuildHelpRankingData> m_helpRanking;
    std::array<Contributions, 2> m_contributions;
};
