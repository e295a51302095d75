/*
 * Takes the server's answers about guilds, turns their nested rows into guild data and keeps it in
 * GuildDataManager. executeCallBack picks the handler by the command's name and stops failed
 * answers before any handler sees them. Small readers such as guildOf and memberOf each translate
 * one row by column position, and all() applies them to whole lists. Handlers store first and tell
 * the news afterwards, so that listeners find the new state. Some then ask for more: contributions
 * name their members from the stored guild, so the guild has to be there before them.
 */
#include "commands/guild/KivoCallBackGuild.h"

#include "commands/KivoCallBack.h"
#include "commands/guild/KivoSendDataGuild.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/Refill.h"
#include "data/StringDefineDataManager.h"
#include "engine/Value.h"
#include "screens/guild/PopupGuildAttendReward.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/PostDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

GuildDataManager& guilds() { return *GuildDataManager::getInstance(); }

// Of applicants only the user id is known; all others are shown by their member numbers.
void keepPhoto(const GuildUserData& user) {
    // The photo is stored once under each number that is known; 0 means unknown and is skipped, or
    // people without a number would overwrite each other's photo under "0".
    for (const int64_t key : {user.userId, user.memberNo})
        if (key != 0) cFriendManager::getInstance()->addPhotoList(std::to_string(key), user.photoUrl);
}

GuildData guildOf(Row row) {
    // Column positions in the server's row. The trophies fill three columns, 6 to 8, which is why
    // kMembers starts again at 9; columns 10, 12 and 14 are not read. kHasVoted follows as 16.
    enum { kName, kEmblem, kPlaces, kNotice, kPermission, kVote, kTrophies, kMembers = 9, kAttended = 11, kId = 13,
           kHasAttended = 15, kHasVoted };
    // Designated initialisers must keep the order in which the struct declares its fields,
    // whatever the order of the columns is.
    return {.guildId = row.integer(kId),
            .guildName = row.text(kName),
            .comment = row.text(kNotice),
            .emblemIndex = row.integer(kEmblem),
            .maxMemberCount = row.integer(kPlaces),
            .memberCount = row.integer(kMembers),
            .todayAttendCount = row.integer(kAttended),
            .joinPermission = row.integer(kPermission),
            .voteState = row.integer(kVote),
            .trophyCounts = {row.integer(kTrophies), row.integer(kTrophies + 1), row.integer(kTrophies + 2)},
            .isVoted = row.integer(kHasVoted),
            .isAttended = row.integer(kHasAttended)};
}

// Besides reading the row it files the member's photo, so reading a list fills the photo list too.
// Attendance falls back to -1, which keeps "not told" apart from a real 0.
GuildUserData memberOf(Row row) {
    enum { kId, kName, kGrade, kPhoto, kLastTime, kLevel, kMember, kHelps, kAttended };
    const GuildUserData member{.userId = row.number(kId),
                               .userName = row.text(kName),
                               .grade = row.integer(kGrade),
                               .photoUrl = row.text(kPhoto),
                               .lastTime = row.number(kLastTime),
                               .level = row.integer(kLevel),
                               .memberNo = row.number(kMember),
                               .helpCount = row.integer(kHelps),
                               .todayAttend = row.integer(kAttended, -1)};
    keepPhoto(member);
    return member;
}

GuildUserData applicantOf(Row row) {
    const GuildUserData user{.userId = row.number(0), .userName = row.text(1), .photoUrl = row.text(2)};
    keepPhoto(user);
    return user;
}

GuildUserData entryOf(Row row) {
    // Not the order of a member's row: the entry's own number comes first and becomes boardId, and
    // the writer's user id is only second.
    enum { kEntry, kUser, kName, kPhoto, kTime, kText, kMember };
    const GuildUserData entry{.userId = row.number(kUser),
                              .userName = row.text(kName),
                              .photoUrl = row.text(kPhoto),
                              .lastTime = row.number(kTime),
                              .message = row.text(kText),
                              .boardId = row.integer(kEntry),
                              .memberNo = row.number(kMember)};
    keepPhoto(entry);
    return entry;
}

HistoryData historyOf(Row row) {
    const HistoryData entry{.userName = row.text(0), .level = row.integer(1), .message = row.text(2),
                            .time = row.number(3), .photoUrl = row.text(4), .userId = row.number(5)};
    // History rows carry no member number, so the photo is filed under the user id alone.
    cFriendManager::getInstance()->addPhotoList(std::to_string(entry.userId), entry.photoUrl);
    return entry;
}

EverHistoryData everHistoryOf(Row row) { return {row.text(0), row.text(1), row.number(2)}; }

GuildHelpData helpOf(Row row) {
    // These are columns of the inner row, the order that needs help; the outer row holds the user
    // id, this inner row and the help value. Columns 5 and 6 are not read, and column 4 is stored
    // as the helper's user id.
    enum { kKind, kItem, kCount, kState, kValue, kHelperMember = 7, kHelperPhoto };
    GuildHelpData help{.userId = row.number(0), .helpValue = row.integer(2)};
    const Row box = row.row(1);
    // A member without an open request sends an empty inner row. He still gets his entry, only
    // with helpMission left unset.
    if (box.size() == 0) return help;
    help.helpMission = FournitureSubMissionData{.itemId = box.integer(kItem),
                                                .kind = box.integer(kKind),
                                                .count = box.integer(kCount),
                                                .state = box.integer(kState),
                                                .helpUserId = box.number(kValue),
                                                .helpMemberNo = box.text(kHelperMember),
                                                .helpPhotoUrl = box.text(kHelperPhoto)};
    return help;
}

GuildHelpRankingData rankOf(Row row) {
    // Column 1 is not used, and the two counts come in the opposite order to the fields.
    return {.userId = row.number(0), .extraCount = row.integer(3), .helpCount = row.integer(2)};
}

// The reader's return type decides the type of the list, so callers name only the function. The
// server's order is kept, and no rows give an empty list, which clears what was stored before.
template <class Data>
std::vector<Data> all(Row rows, Data (*read)(Row)) {
    std::vector<Data> list;
    for (Row row : rows) list.push_back(read(row));
    return list;
}

const std::string& today() { return PlayerClock::sharedData()->getM_sYYMMDD(); }

// Midnight has come since the rewards were shown, or the server says why; then they are shown as they are now.
void refusePresence(CommonMap reply) {
    // The popup has to go first: callBackGuildAttendInfo opens a new one only while it finds none
    // on the floor.
    if (auto* rewards = findOnFloor<PopupGuildAttendReward>()) rewards->BackToGamePlay();
    // The stored day was set when the rewards were fetched. If it differs from today's, the player
    // hears only that the time is over; the server's message isn't shown and nothing is fetched
    // again.
    if (guilds().attendRewards.day != today()) return tell(textOf("MISSION_OVER"));
    KivoCallBack::showErrorMsg(reply);
    // The guild is fetched before the rewards because the refusal may mean that the player is no
    // longer a member. His guild id is read only once that answer is here, and without a guild no
    // rewards are asked for.
    KivoSendDataGuild::callMyGuildInfo({KivoUtility::floorNode(), [] {
                                            if (guilds().IsJoinGuild())
                                                KivoSendDataGuild::callGuildAttendInfo(guilds().getMyGuildId());
                                        }});
}

}  // namespace

void KivoCallBackGuild::executeCallBack(CommonMap reply, const std::string& command) {
    using Guild = KivoCallBackGuild;
    // Built at the first call and kept for the life of the process, so it isn't destroyed at exit
    // while answers may still come. Commands without data of their own are listed with done,
    // because the listing is what gets their errors shown: a command that isn't here gets neither
    // handler nor message.
    static const auto* const handlers = new std::map<std::string, void (Guild::*)(CommonMap)>{
        {"guildinfo", &Guild::callBackGuildInfo},
        {"getguild", &Guild::callBackMyGuildInfo},
        {"guildopen", &Guild::callBackCreateGuild},
        {"guildnamecheck", &Guild::done},
        {"guildrecommend", &Guild::callBackRecommendedGuild},
        {"guildjoin", &Guild::done},
        {"guildsearch", &Guild::callBackFindGuild},
        {"guildjoininglist", &Guild::callBackJoiningGuildList},
        {"guildjoincheck", &Guild::done},
        {"guildout", &Guild::callBackGuildOut},
        {"guildvotestart", &Guild::done},
        {"guildvotecancel", &Guild::done},
        {"guildhistorylist", &Guild::callBackGuildHistory},
        {"guildboardlist", &Guild::callBackGuildListBoard},
        {"guildboardwrite", &Guild::done},
        {"guildboarddel", &Guild::done},
        {"guildvoteresult", &Guild::callBackGuildVoteResult},
        {"guildattend", &Guild::done},
        {"guildmemberstatus", &Guild::done},
        {"guildedit", &Guild::done},
        {"order_help_list", &Guild::callBackGuildHelpList},
        {"help_cnt_list", &Guild::callBackGuildHelpRanking},
        {"guildattend_info", &Guild::callBackGuildAttendInfo},
        {"guildattend_reward", &Guild::callBackGuildAttendReward},
        {"guildcontribute", &Guild::callBackGuildOrderContribute},
        {"guildcontributereward", &Guild::callBackGuildOrderContributeReward},
    };
    const auto found = handlers->find(command);
    if (found == handlers->end()) return;
    // Handlers run only for answers that are ok and needn't check that themselves. A refused
    // attendance reward is the one special case, since its popup shows outdated rewards.
    if (!reply->ok()) {
        if (command == "guildattend_reward") return refusePresence(reply);
        return KivoCallBack::showErrorMsg(reply);
    }
    (sharedCallBack()->*found->second)(reply);
}

// --- The player's guild

void KivoCallBackGuild::callBackMyGuildInfo(CommonMap reply) {
    const Row data = reply->data();
    // Must be read before the guild is set or cleared; afterwards the comparison below could never
    // see a change.
    const int before = guilds().getMyGuildId();
    const bool isMember = data.isList() && data.size() > 0;
    // Row 0 is the guild and row 1 its members. An empty answer is no error: it means that the
    // player has no guild, and the stored one is cleared.
    if (isMember) guilds().setMyGuild(guildOf(data.row(0)), all(data.row(1), memberOf));
    else guilds().ClearMyGuildInfo();
    news::tell(GuildChanged{isMember});
    // Only a changed id makes the rankings worth fetching: joining, leaving or changing guilds
    // does, reloading the same guild does not.
    if (guilds().getMyGuildId() != before) KivoSendDataFourniture::callAllGuildRankings();  // they name it
    if (!isMember) return;
    // Asked for only now, because callBackGuildOrderContribute looks up names and grades among the
    // members stored above.
    KivoSendDataGuild::callGuildOrderContribute(guilds().getMyGuildId(), static_cast<int>(eWeek::lastWeek));
    if (CommonDataManager::getInstance()->getUseGuildOrderSheet()) KivoSendDataFourniture::callGuildOrderList(false);
}

void KivoCallBackGuild::callBackCreateGuild(CommonMap reply) {
    const PlayerLogin& player = *PlayerLogin::sharedData();
    // Here the data is the guild's row itself, with no list of members. The founder is therefore
    // entered by hand as the only member, with the master's grade, until the guild is next
    // fetched.
    guilds().setMyGuild(guildOf(reply->data()), {{.userId = player.userID(),
                                                  .grade = GuildUserData::kMaster,
                                                  .level = PlayerMoney::sharedData()->getM_level()}});
    KivoCallBack::updateUserData(reply);  // the price is paid before anybody looks
    news::tell(GuildChanged{true});
    KivoSendDataFourniture::callAllGuildRankings();
}

void KivoCallBackGuild::callBackGuildOut(CommonMap) {
    // Cleared before the news, so that whoever hears it already finds no guild.
    guilds().ClearMyGuildInfo();
    news::tell(GuildChanged{false});
    KivoSendDataFourniture::callAllGuildRankings();
}

// --- Other guilds

void KivoCallBackGuild::callBackGuildInfo(CommonMap reply) {
    // Emptied before the answer is looked at; an empty answer then leaves no guild, and not the
    // one viewed before.
    guilds().otherGuild.reset();
    guilds().otherGuildUsers.clear();
    const Row data = reply->data();
    if (data.size() == 0) return;
    // The answer has two forms: a pair of guild and members, or the guild's row alone. The length
    // tells them apart, since guildOf reads columns up to 16 and a guild's row is thus far longer
    // than 2.
    const bool hasMembers = data.size() == 2;
    guilds().otherGuild = guildOf(hasMembers ? data.row(0) : data);
    if (hasMembers) guilds().otherGuildUsers = all(data.row(1), memberOf);
}

void KivoCallBackGuild::callBackRecommendedGuild(CommonMap reply) {
    guilds().recommendGuilds = all(reply->data(), guildOf);
}

void KivoCallBackGuild::callBackFindGuild(CommonMap reply) {
    guilds().findGuilds = all(reply->data(), guildOf);
}

// --- What members read

void KivoCallBackGuild::callBackJoiningGuildList(CommonMap reply) {
    guilds().joiningUsers = all(reply->data(), applicantOf);
}

void KivoCallBackGuild::callBackGuildVoteResult(CommonMap reply) {
    guilds().vote = {reply->data().integer(0), reply->data().integer(1)};
}

void KivoCallBackGuild::callBackGuildHistory(CommonMap reply) {
    // An empty answer keeps the history that is already stored. The news goes out in either case,
    // so nobody who waits for it is left waiting.
    if (const Row data = reply->data(); data.size() > 0) {
        guilds().history = all(data.row(0), historyOf);
        guilds().everHistory = all(data.row(1), everHistoryOf);
    }
    news::tell(GuildHistoryTold{});
}

void KivoCallBackGuild::callBackGuildListBoard(CommonMap reply) {
    guilds().board = all(reply->data(), entryOf);
}

void KivoCallBackGuild::callBackGuildHelpList(CommonMap reply) {
    guilds().helpRequests = all(reply->data(), helpOf);
}

void KivoCallBackGuild::callBackGuildHelpRanking(CommonMap reply) {
    guilds().setHelpRanking(all(reply->data(), rankOf));
}

// --- Attendance

void KivoCallBackGuild::callBackGuildAttendInfo(CommonMap reply) {
    const Row data = reply->data();
    if (!data.isList()) return;
    // Counts and lists alternate in the answer: own count, own rewards taken, team count, team
    // rewards taken. The day is stamped from the player's clock and is what refusePresence later
    // compares with.
    guilds().attendRewards = {.myAttendCount = data.integer(0),
                              .teamAttendCount = data.integer(2),
                              .listMyRewardTaken = integersIn(data.row(1)),
                              .listTeamRewardTaken = integersIn(data.row(3)),
                              .day = today()};
    // The guild id comes from the context that callGuildAttendInfo gave. Without one it is -1, and
    // then only the data is renewed. A popup that is already open is left alone, so there are
    // never two.
    const int guild = reply->asked().integer(0, -1);
    if (guild >= 0 && !findOnFloor<PopupGuildAttendReward>())
        openPopup(new PopupGuildAttendReward(guild), {.tag = Tag::guildAttendance});
}

void KivoCallBackGuild::callBackGuildAttendReward(CommonMap reply) {
    // The reward comes by post, so the post box is told of a letter. The news repeats the type and
    // count from the request's context, as nothing is read from the answer itself.
    PostDataManager::getInstance()->letterCame();
    news::tell(GuildAttendRewarded{reply->asked().integer(0), reply->asked().integer(1)});
}

// --- Points for the guild's orders

void KivoCallBackGuild::callBackGuildOrderContribute(CommonMap reply) {
    // The week is taken from the answer and checked before it becomes an eWeek. If it is missing
    // or is neither of the two weeks, the whole answer is dropped and the stored points stay.
    const int64_t asked = reply->row("rdata2").asNumber(-1);
    if (asked != static_cast<int>(eWeek::thisWeek) && asked != static_cast<int>(eWeek::lastWeek)) return;
    const eWeek week{static_cast<int>(asked)};
    std::vector<GuildContributeData> members;
    for (Row row : reply->data()) {
        GuildContributeData& one = members.emplace_back();
        one.point = row.integer(1);
        // The rank is the place in the answer, so the server has to send the rows already sorted.
        // The entry was added just before, which makes the first one 1 and not 0.
        one.rank = static_cast<int>(members.size());
        // Somebody who has points but is no longer among the stored members keeps his points and
        // rank, only without name, grade, level and member number.
        if (const GuildUserData* member = guilds().getUserData(row.number(0)))
            one.memberNo = member->memberNo, one.grade = member->grade, one.level = member->level,
            one.userName = member->userName;
    }
    guilds().setContributions(week, std::move(members));
    news::tell(GuildContributionsTold{week});
}

void KivoCallBackGuild::callBackGuildOrderContributeReward(CommonMap reply) {
    enum { kFrom, kTo, kType, kReward };
    // Rows are appended below, so without this a second answer would double the list.
    guilds().contributeRewards.clear();
    for (Row row : reply->data())
        guilds().contributeRewards.push_back(
            {row.integer(kFrom), row.integer(kTo),
             RewardPostData(static_cast<RewardType>(row.integer(kType)), row.text(kReward))});
}
