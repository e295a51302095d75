#include "commands/guild/KivoSendDataGuild.h"

#include "network/CallBackFuncManager.h"
#include "network/PlayerRequest.h"

namespace {

using Items = std::vector<Request::Item>;

// The answer's handler calls whoever has asked for this command last.
void listen(const char* command, KivoSendDataGuild::Done done) {
    CallBackFuncSecondManager::getInstance()->AddFunc(command, std::move(done));
}

void ask(const char* command, Items values, KivoSendDataGuild::Done done, Request::Item context = {}) {
    listen(command, std::move(done));
    PlayerRequest(command, Procedure::guild, std::move(values), std::move(context)).send();
}

// Those that don't tell who asks.
void look(const char* command, Items values, KivoSendDataGuild::Done done) {
    listen(command, std::move(done));
    Request(command, Procedure::guild, std::move(values)).send();
}

}  // namespace

// --- The player's guild

void KivoSendDataGuild::callMyGuildInfo(Done done) { ask("getguild", {}, std::move(done)); }

void KivoSendDataGuild::callCreateGuild(const Settings& guild, int payment, Done done) {
    ask("guildopen", {guild.name, guild.emblem, guild.joinPermission, guild.comment, payment}, std::move(done));
}

void KivoSendDataGuild::callCheckGuildName(const std::string& name, Done done) {
    look("guildnamecheck", {name}, std::move(done));
}

void KivoSendDataGuild::callGuildEdit(int guild, const Settings& changes, Done done) {
    ask("guildedit", {guild, changes.name, changes.emblem, changes.joinPermission, changes.comment}, std::move(done));
}

void KivoSendDataGuild::callGuildOut(int guild, Done done) { ask("guildout", {guild}, std::move(done)); }

// --- Other guilds

void KivoSendDataGuild::callGuildInfo(int guild, Done done) {
    constexpr int kWithMembers = 1;
    look("guildinfo", {guild, kWithMembers}, std::move(done));
}

void KivoSendDataGuild::callRecommendedGuild(Done done) { look("guildrecommend", {}, std::move(done)); }

void KivoSendDataGuild::callFindGuild(const std::string& text, Done done) { look("guildsearch", {text}, std::move(done)); }

void KivoSendDataGuild::callJoinGuild(int guild, Done done) { ask("guildjoin", {guild}, std::move(done)); }

// --- Members and applicants

void KivoSendDataGuild::callGuildJoininglist(int guild, Done done) { look("guildjoininglist", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildJoinCheck(int guild, int userId, bool accepts, Done done) {
    ask("guildjoincheck", {guild, userId, accepts}, std::move(done));
}

void KivoSendDataGuild::callGuildMemberStatus(int guild, int userId, Status status, Done done) {
    ask("guildmemberstatus", {guild, userId, status}, std::move(done));
}

// --- The vote about the master's dismissal

void KivoSendDataGuild::callGuildVoteStart(int guild, Done done) { ask("guildvotestart", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildVoteCancel(int guild, Done done) { ask("guildvotecancel", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildVoteResult(int guild, Done done) { look("guildvoteresult", {guild}, std::move(done)); }

// The last vote decides: there may be no guild afterwards.
void KivoSendDataGuild::callGuildVote(int guild, bool against) {
    PlayerRequest("guildvote", Procedure::guild, {guild, against}).then([] { callMyGuildInfo({}); }).send();
}

// --- History, board, help and attendance

void KivoSendDataGuild::callGuildHistory(int guild) { Request("guildhistorylist", Procedure::guild, {guild}).send(); }

void KivoSendDataGuild::callGuildBoardList(int guild, Done done) { look("guildboardlist", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildBoardWrite(int guild, const std::string& text, int entry, Done done) {
    ask("guildboardwrite", {guild, text, entry}, std::move(done));
}

void KivoSendDataGuild::callGuildBoardDelete(int guild, int entry, Done done) {
    ask("guildboarddel", {guild, entry}, std::move(done));
}

void KivoSendDataGuild::callGuildHelpList(int guild, Done done) { ask("order_help_list", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildHelpRanking(int guild, Done done) { look("help_cnt_list", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildAttend(int guild, Done done) { ask("guildattend", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildAttendInfo(int guild, Done done) {
    ask("guildattend_info", {guild}, std::move(done), {guild});
}

void KivoSendDataGuild::callGuildAttendReward(int guild, int type, int count, Done done) {
    ask("guildattend_reward", {guild, type, count}, std::move(done), {type, count});
}

// --- Points for the guild's orders

void KivoSendDataGuild::callGuildOrderContribute(int guild, int week) {
    if (guild != -1) Request("guildcontribute", Procedure::guild, {guild, week}, Request::Item(week)).send();
}

void KivoSendDataGuild::callGuildOrderContributeReward() { Request("guildcontributereward", Procedure::guild).send(); }
