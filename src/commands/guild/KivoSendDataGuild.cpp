/*
 * Sends the guild commands; their answers are stored by KivoCallBackGuild, which finds its handler
 * by the command's name, so no handler is given here. ask is for commands that tell the server who
 * the player is, look for those that need not. In both, the caller's done is wrapped by whenDone
 * and gets a number when the answer has come. A context, where there is one, is what the handler
 * later reads through asked().
 */
#include "commands/guild/KivoSendDataGuild.h"

#include "commands/WhenDone.h"
#include "network/PlayerRequest.h"

namespace {

using Items = std::vector<Request::Item>;

// The context comes last and is mostly left out; values and done are moved on, so a caller can't
// use them afterwards.
void ask(const char* command, Items values, KivoSendDataGuild::Done done, Request::Item context = {}) {
    PlayerRequest(command, Procedure::guild, std::move(values), std::move(context))
        .then(whenDone(std::move(done)))
        .send();
}

// Those that don't tell who asks.
void look(const char* command, Items values, KivoSendDataGuild::Done done) {
    Request(command, Procedure::guild, std::move(values)).then(whenDone(std::move(done))).send();
}

}  // namespace

// --- The player's guild

void KivoSendDataGuild::callMyGuildInfo(Done done) {
    // Having no guild is a good answer with empty data. This turns it into -1 for done, and into 0
    // when there is a guild, so the caller can tell the two apart.
    const auto membership = [](const Reply& reply) { return reply.data().size() > 0 ? 0 : -1; };
    PlayerRequest("getguild", Procedure::guild).then(whenDone(std::move(done), membership)).send();
}

void KivoSendDataGuild::callCreateGuild(const Settings& guild, int payment, Done done) {
    ask("guildopen", {guild.name, guild.emblem, guild.joinPermission, guild.comment, payment}, std::move(done));
}

void KivoSendDataGuild::callCheckGuildName(const std::string& name, Done done) {
    // toldNumber makes done get the number that the answer itself tells, not just whether it came.
    Request("guildnamecheck", Procedure::guild, {name}).then(whenDone(std::move(done), &toldNumber)).send();
}

void KivoSendDataGuild::callGuildEdit(int guild, const Settings& changes, Done done) {
    // Same order of settings as for guildopen, but with the guild's id in front and no payment at
    // the end.
    ask("guildedit", {guild, changes.name, changes.emblem, changes.joinPermission, changes.comment}, std::move(done));
}

void KivoSendDataGuild::callGuildOut(int guild, Done done) { ask("guildout", {guild}, std::move(done)); }

// --- Other guilds

void KivoSendDataGuild::callGuildInfo(int guild, Done done) {
    // Asks for the members along with the guild, which callBackGuildInfo takes as a pair of guild
    // and member rows.
    constexpr int kWithMembers = 1;
    look("guildinfo", {guild, kWithMembers}, std::move(done));
}

void KivoSendDataGuild::callRecommendedGuild(Done done) {
    Request r("guildrecommend", Procedure::guild);
    // The command has no values, yet an empty list is sent under "data".
    r.more.emplace("data", engine::Value(engine::ValueList{}));
    r.then(whenDone(std::move(done))).send();
}

void KivoSendDataGuild::callFindGuild(const std::string& text, Done done) {
    look("guildsearch", {text}, std::move(done));
}

void KivoSendDataGuild::callJoinGuild(int guild, Done done) {
    PlayerRequest("guildjoin", Procedure::guild, {guild}).then(whenDone(std::move(done), &toldNumber)).send();
}

// --- Members and applicants

void KivoSendDataGuild::callGuildJoininglist(int guild, Done done) {
    look("guildjoininglist", {guild}, std::move(done));
}

void KivoSendDataGuild::callGuildJoinCheck(int guild, int64_t userId, bool accepts, Done done) {
    // The target is read before done is moved into the lambda below, which leaves nothing
    // dependable behind.
    engine::Ref* const list = done.target();  // it shows him still when the server refuses
    // whenDone isn't used here: done hears each code directly, a refusal's too, and is left
    // uncalled only for kNoCode.
    PlayerRequest("guildjoincheck", Procedure::guild, {guild, userId, accepts})
        .then({list, [done = std::move(done)](int code) { if (code != Reply::kNoCode) done(code); }})
        .send();
}

void KivoSendDataGuild::callGuildMemberStatus(int guild, int64_t userId, Status status, Done done) {
    ask("guildmemberstatus", {guild, userId, status}, std::move(done));
}

// --- The vote about the master's dismissal

void KivoSendDataGuild::callGuildVoteStart(int guild, Done done) { ask("guildvotestart", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildVoteCancel(int guild, Done done) { ask("guildvotecancel", {guild}, std::move(done)); }

void KivoSendDataGuild::callGuildVoteResult(int guild, Done done) { look("guildvoteresult", {guild}, std::move(done)); }

// The last vote decides: there may be no guild afterwards.
void KivoSendDataGuild::callGuildVote(int guild, bool against) {
    // The guild is fetched anew after the vote, and callBackMyGuildInfo then updates or clears the
    // stored one. The empty Done means that nobody is called back.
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
    // The guild's id is repeated as context because callBackGuildAttendInfo opens its popup only
    // when it finds an id there.
    ask("guildattend_info", {guild}, std::move(done), {guild});
}

void KivoSendDataGuild::callGuildAttendReward(int guild, int type, int count, Done done) {
    // Type and count are kept as context too, in this order, for the news GuildAttendRewarded.
    ask("guildattend_reward", {guild, type, count}, std::move(done), {type, count});
}

// --- Points for the guild's orders

void KivoSendDataGuild::callGuildOrderContribute(int guild, int week) {
    // -1 stands for no guild, and then nothing is sent. The handler takes the week from the
    // answer, not from the context given here.
    if (guild != -1) Request("guildcontribute", Procedure::guild, {guild, week}, Request::Item(week)).send();
}

void KivoSendDataGuild::callGuildOrderContributeReward() { Request("guildcontributereward", Procedure::guild).send(); }
