/*
 * Keeps the player's guild with its members, the lists that guild screens show, and three fixed
 * tables. setMyGuild fills guild and members, and the lookups by user, member number and grade
 * read that one member list. setHelpRanking reads it too, so the members have to be set before the
 * ranking. ClearMyGuildInfo empties what hangs on the player's own guild, and forget adds other
 * guilds, histories and contribution rewards. Member pointers point into the list and end with the
 * next set or clear.
 */
#include "state/guild/GuildDataManager.h"

#include <algorithm>

#include "core/Order.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerLogin.h"

namespace {

using Help = GuildHelpRankingData;

// The grade is captured by value, since the test runs after showsTo has returned. A tab with an
// empty list of grades is shown to nobody.
template <class Row>
auto showsTo(int grade) {
    return
        [grade](const Row& tab) { return std::find(tab.grades.begin(), tab.grades.end(), grade) != tab.grades.end(); };
}

}  // namespace

GuildDataManager::GuildDataManager()
    : m_emblems("emblem.plist", {{"idx", &EmblemData::idx}, {"imgpath", &EmblemData::imgpath}}),
      m_tabs("guildtab.plist", {{"main", &TabInfoData::main},
                                {"sub", &TabInfoData::sub},
                                {"name", &TabInfoData::name},
                                {"func", &TabInfoData::func},
                                {"grade", &TabInfoData::grades}}),
      m_attendRewards("GuildAttendReward.plist", {{"Check.Type", &GuildAttendRewardData::type},
                                                  {"Need.Count", &GuildAttendRewardData::needCount},
                                                  {"Icon", &GuildAttendRewardData::icon},
                                                  {"Text.Reward", &GuildAttendRewardData::textReward}}) {}

// The tables, the opening level and the prices stay, as they are not the player's own.
void GuildDataManager::forget() {
    ClearMyGuildInfo();
    otherGuild.reset();
    otherGuildUsers.clear();
    recommendGuilds.clear(), findGuilds.clear();
    history.clear(), everHistory.clear();
    contributeRewards.clear();
}

// --- Tables

std::string GuildDataManager::getEmblemImg(int idx) const {
    const EmblemData* emblem = m_emblems.find(&EmblemData::idx, idx);
    return emblem ? emblem->imgpath : std::string();
}

std::vector<const TabInfoData*> GuildDataManager::getListMainTabInfoData(int grade) const {
    return m_tabs.findAllIf([&](const TabInfoData& tab) { return tab.sub == 0 && showsTo<TabInfoData>(grade)(tab); });
}

std::vector<const TabInfoData*> GuildDataManager::getListSubTabInfoData(int main, int grade) const {
    return m_tabs.findAllIf([&](const TabInfoData& tab) {
        return tab.main == main && tab.sub != 0 && showsTo<TabInfoData>(grade)(tab);
    });
}

// Sub 0 asks for the main tab's own key; an unknown pair gives an empty string.
std::string GuildDataManager::getFuncKey(int main, int sub) const {
    const TabInfoData* found =
        m_tabs.findIf([&](const TabInfoData& tab) { return tab.main == main && tab.sub == sub; });
    return found ? found->func : std::string();
}

const GuildAttendRewardData* GuildDataManager::getGuildAttendRewardDataByNeedCount(int count, int type) const {
    return m_attendRewards.findIf(
        [&](const GuildAttendRewardData& reward) { return reward.needCount == count && reward.type == type; });
}

// --- Attendance

bool GuildUserAttendRewardData::isTaken(const GuildAttendRewardData& reward) const {
    // A type other than kSoloAttend counts as team. A taken reward is known by its needCount, not
    // by its place in the table.
    const auto& taken = reward.type == kSoloAttend ? listMyRewardTaken : listTeamRewardTaken;
    return std::ranges::find(taken, reward.needCount) != taken.end();
}

bool GuildUserAttendRewardData::isDue(const GuildAttendRewardData& reward) const {
    // A reward stays due after its count is passed: a solo one that needs 5 is due at 7 days,
    // until 5 stands in listMyRewardTaken.
    return (reward.type == kSoloAttend ? myAttendCount : teamAttendCount) >= reward.needCount && !isTaken(reward);
}

// --- The player's guild

void GuildDataManager::setMyGuild(GuildData guild, std::vector<GuildUserData> members) {
    // Members go in first because myUserData searches them, and the id is read before the guild is
    // moved away. If the player is not in the list, the guild is kept but m_guildId is -1.
    m_members = std::move(members);
    m_guildId = myUserData() ? guild.guildId : -1;
    m_guild = std::move(guild);
    cFriendManager::getInstance()->listGuildFriends();
}

void GuildDataManager::ClearMyGuildInfo() {
    m_guild.reset();
    m_guildId = -1;
    m_members.clear();
    joiningUsers.clear(), board.clear();
    helpRequests.clear(), m_helpRanking.clear();
    attendRewards = {};
    vote = {};
    m_contributions = {};
    // Comes last, when guild and members are already empty; setMyGuild makes the same call once
    // they are filled.
    cFriendManager::getInstance()->listGuildFriends();
}

const GuildUserData* GuildDataManager::getUserData(int64_t userId) const {
    return firstOf(m_members, [userId](const GuildUserData& one) { return one.userId == userId; });
}

const GuildUserData* GuildDataManager::getUserDataByMemberNo(int64_t member) const {
    return firstOf(m_members, [member](const GuildUserData& one) { return one.memberNo == member; });
}

const GuildUserData* GuildDataManager::myUserData() const {
    return firstOf(m_members, [](const GuildUserData& one) { return PlayerLogin::sharedData()->isMine(one.userId); });
}

int GuildDataManager::getMyGrade() const {
    // Without a guild, or when the list lacks him, the player counts as a viewer, so callers need
    // no null check.
    const GuildUserData* own = myUserData();
    return own ? own->grade : GuildUserData::kViewer;
}

bool GuildDataManager::getIsGuildManager() const {
    return getMyGrade() == GuildUserData::kMaster || getMyGrade() == GuildUserData::kManager;
}

// --- History

GuildUserData GuildDataManager::convertHistoryData(const HistoryData& entry) {
    return {.userId = entry.userId, .userName = entry.userName, .photoUrl = entry.photoUrl, .lastTime = entry.time,
            .level = entry.level, .message = entry.message};
}

GuildUserData GuildDataManager::convertEverHistoryData(const EverHistoryData& entry) {
    // These entries carry no user id, so userId stays 0 and getUserData cannot find the writer by
    // it.
    return {.userName = entry.userName, .lastTime = entry.time, .message = entry.message};
}

// --- Help

void GuildDataManager::setHelpRanking(std::vector<Help> ranking) {
    // Members missing from the given ranking join it with zero counts.
    for (const GuildUserData& member : m_members)
        if (!firstOf(ranking, [&](const Help& one) { return one.userId == member.userId; }))
            ranking.push_back({.userId = member.userId});
    // Rows of users who are not members keep the memberHelpCount they came with.
    for (Help& one : ranking)
        if (const GuildUserData* member = getUserData(one.userId)) one.memberHelpCount = member->helpCount;
    // The second sort decides. This one settles the order among equal helpCount, and matters only
    // as long as the second leaves equal rows in their order.
    sortBy(ranking, &Help::memberHelpCount);
    sortBy(ranking, &Help::helpCount, Order::falling);
    // Equal counts share a rank and no rank is skipped after them: 9, 9, 4 gives 1, 1, 2. Rows
    // from the fourth on keep the rank they came with, which is 0 for added members.
    for (size_t i = 0; i < std::min<size_t>(3, ranking.size()); ++i)
        ranking[i].rank = i == 0                                               ? 1
                          : ranking[i].helpCount == ranking[i - 1].helpCount ? ranking[i - 1].rank
                                                                               : ranking[i - 1].rank + 1;
    m_helpRanking = std::move(ranking);
}

// --- Points

void GuildDataManager::setContributions(eWeek week, std::vector<GuildContributeData> members) {
    const RWSocialUserData& account = *RWSocialUserData::sharedRWSocialUserData();
    Contributions& now = m_contributions[static_cast<size_t>(week)];
    // Starts anew, so a second answer for the same week does not add to the old total. The own
    // entry begins with number and name alone and is replaced whole if the player's row turns up.
    now = {};
    now.own.memberNo = RWSocialUserData::ownMember();
    now.own.userName = account.getNickname();
    for (const GuildContributeData& one : members) {
        now.total += one.point;
        if (one.memberNo == now.own.memberNo) now.own = one;
    }
    // Moved only after the loop, which still reads the list.
    now.members = std::move(members);
}
