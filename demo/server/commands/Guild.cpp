// Guilds: the player's own with its members, and those of the town that he may join.
#include <algorithm>
#include <utility>

#include "server/Ending.h"
#include "server/Guilds.h"
#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Answers the game's requests about guilds: joining, founding, governing, the board, help and
// attendance. The player's guild is one JSON value under more["guild"], and the commands change it
// in place through the reference that needGuild gives, once call.need has checked rank and state.
// An application waits in "guildAsked" until myGuild finds that it is old enough. Attendance is
// noted by attend and rewarded by takeAttendanceReward; what was left untaken is sent by endDay
// or, when the player leaves, by settleWithMember, which has to run while the guild is still
// there.
constexpr int64_t timeToAccept = 60;   // of a guild that wants to be asked
// join answers with these numbers, so their order matters to the game: leftOneLately is 0, joined
// 4 and isGone 6.
enum Join { leftOneLately, isDismissed, isFull, isMember, joined, applied, isGone };

// Gives the row itself and not a copy, for changeMember writes a new grade through it.
Value& own(Call& call, Value& guild) { return call.need(findRow(guild["members"], call.player.id)); }

// Callers let master and manager through with <= guildManager, so a smaller number is a higher
// rank.
int64_t gradeIn(Call& call, Value& guild) { return numberOf(own(call, guild)[memberGrade]); }

// Rows as the game gets them: with the photos of those whom they name.
Value withPhotos(const Call& call, Value rows, int who, int photo) {
    // The rows came by value, so the photos go into the answer and not into what is stored. A row
    // whose id is no neighbour's keeps what its photo column holds.
    for (Value& row : rows)
        if (const int64_t id = numberOf(row[who]); neighbour(id)) row[photo] = photoOf(call, id);
    return rows;
}

Value describe(const Call& call, const Value& guild) {
    return list(guild["info"], withPhotos(call, guild["members"], memberId, memberPhoto));
}

// He may have asked several guilds, {guild: when}. The first one that has made up its mind takes him in.
void acceptPlayer(Call& call) {
    // This points into the list that is removed further down, so the id is copied to "first" and
    // "asked" isn't touched after that.
    const Value& asked = call.player.more["guildAsked"];
    // Starts as the latest moment that is long enough ago and then sinks to the earliest one
    // found. At 1000 the limit is 940: with {7: 900, 9: 870}, 7 passes first, then 9 passes
    // against 900 and wins.
    int64_t first = 0, since = call.now - timeToAccept;
    for (const std::string& guild : asked.getMemberNames())
        if (numberOf(guild) > 0 && numberOf(asked[guild]) <= since)   // older servers kept words there
            first = numberOf(guild), since = numberOf(asked[guild]);
    // Nobody has decided yet, so the list stays for the next time.
    if (first == 0) return;
    const Value guild = guildOfTown(call.player, first, call.now);
    // All applications end here, even if the chosen guild no longer exists; then he has to ask
    // again.
    call.player.more.removeMember("guildAsked");
    if (!guild.isNull()) enterGuild(call.player, guild, guildMember, call.now);
}

// An application is only decided when the game asks for the guild, for nothing else here calls
// acceptPlayer. Without a guild the answer is -1.
Value myGuild(Call& call) {
    if (!call.player.more["guild"].isObject()) acceptPlayer(call);
    const Value& guild = call.player.more["guild"];
    return guild.isObject() ? describe(call, guild) : Value(-1);
}

// Goes to the game as a number through "guildnamecheck": 0 taken, 1 free, 2 no usable name.
enum NameCheck { isTaken, isFree, isNone };

// Names are compared exactly, so a different case makes a different name. An unusable name is
// turned down before the town is searched.
NameCheck checkName(const Call& call, const std::string& name) {
    const auto hasIt = [&](const Value& guild) { return guild["info"][guildName] == name; };
    if (!isSeen(name)) return isNone;
    return std::ranges::any_of(guildsOfTown(call.player, call.now), hasIt) ? isTaken : isFree;
}

Value found(Call& call) {
    enum { level, gold, cash };
    enum { withGold = 1, withCash };
    // Three numbers: the lowest level, the price in gold and the price in cash. The size is tested
    // before the first of them is read.
    const auto rules = call.tables.all("gameData").front().numbers("Guild");
    call.need(rules.size() == 3 && call.player["level"] >= rules[level]);
    call.need(!call.player.more["guild"].isObject() && checkName(call, call.text(1)) == isFree);
    call.need(call.number(5) == withGold || call.number(5) == withCash);
    // Paid only after name, level and currency have passed, so that a refused founding costs
    // nothing.
    if (call.number(5) == withGold) call.pay("gold", rules[gold]);
    else call.pay("cash", rules[cash]);
    Value guild = newGuild(nextGuildId(call.player), call.text(1), call.number(2), call.number(3), call.text(4));
    guild["foundedAt"] = call.now;
    guild["everHistory"].append(list(call.player.name, "founded " + call.text(1) + ".", call.now));
    // An application must not outlive the founding: acceptPlayer would act on it as soon as he is
    // without a guild again.
    call.player.more.removeMember("guildAsked");
    enterGuild(call.player, guild, guildMaster, call.now);
    letOthersApply(call.player, call.now);
    return call.player.more["guild"]["info"];
}

// His own guild is read from his own state, where his changes are; others come from the town. An
// unknown id gives an empty list.
Value lookAt(Call& call) {
    const Value& own = call.player.more["guild"];
    const bool isOwn = own.isObject() && numberOf(own["info"][guildId]) == call.number(0);
    const Value guild = isOwn ? own : guildOfTown(call.player, call.number(0), call.now);
    return guild.isNull() ? list() : describe(call, guild);
}

Value search(Call& call) {
    Value rows = list();
    // isObject has to come first: in JsonCpp, [] on a null value turns it into an object, and from
    // then on he would pass for a member of a guild.
    const int64_t mine =
        numberOf(call.player.more["guild"].isObject() ? call.player.more["guild"]["info"][guildId] : Value());
    for (const Value& guild : guildsOfTown(call.player, call.now))
        if (numberOf(guild["info"][guildId]) != mine && isFoundBy(textOf(guild["info"][guildName]), call.text(0)))
            rows.append(guild["info"]);
    return rows;
}

Value join(Call& call) {
    enum { forAll };
    // The order of the tests decides which answer he gets when several fit: a member hears
    // isMember, even if he also left another guild today.
    if (call.player.more["guild"].isObject()) return isMember;
    // leave notes the day, so the bar lifts when the day changes and not after 24 hours.
    if (call.player.more["guildLeftOn"] == dayOf(call.now)) return leftOneLately;
    const Value guild = guildOfTown(call.player, call.number(1), call.now);
    if (guild.isNull()) return isGone;
    // Tested before the permission, so a full guild takes no applications either.
    if (guild["members"].size() >= guild["info"][guildPlaces].asUInt()) return isFull;
    Value& asked = call.player.more["guildAsked"];
    if (guild["info"][guildPermission] != forAll) {
        // Keyed by guild, so asking the same one again replaces the time and starts the wait anew.
        asked[std::to_string(call.number(1))] = call.now;
        return applied;
    }
    // Being in, he withdraws what he asked of other guilds.
    asked = {};
    enterGuild(call.player, guild, guildMember, call.now);
    return joined;
}

Value leave(Call& call) {
    Value& guild = needGuild(call, call.number(1));
    // A master has to hand over with changeMember before he can go, so that the guild isn't left
    // without one.
    call.need(gradeIn(call, guild) != guildMaster);
    // Pays out what is still due, and so must come before leaveGuild. "guild" isn't used after
    // that.
    settleWithMember(call, guild);
    leaveGuild(call.player, call.now);
    call.player.more["guildLeftOn"] = dayOf(call.now);
    return list();
}

Value answerApplicant(Call& call) {
    Value& guild = needGuild(call, call.number(1));
    call.need(gradeIn(call, guild) <= guildManager);
    call.need(findRow(guild["applicants"], call.number(2)));
    // Any answer but 1 turns the applicant away. A full guild refuses the call before anything
    // changes, so he stays on the list; otherwise he leaves it, let in or not.
    if (call.number(3) == 1) {
        call.need(guild["members"].size() < guild["info"][guildPlaces].asUInt());
        letIn(guild, needNeighbour(call, call.number(2)), call.now);
    }
    removeRow(guild["applicants"], call.number(2));
    return list();
}

Value changeMember(Call& call) {
    enum { toMember = 0, toManager = 10, toMaster = 20, expel = 30 };
    Value& guild = needGuild(call, call.number(1));
    // Nobody changes his own row this way, so the master can neither expel nor demote himself.
    call.need(gradeIn(call, guild) == guildMaster && call.number(2) != call.player.id);
    Value& member = call.need(findRow(guild["members"], call.number(2)));
    switch (call.number(3)) {
        case toMember: member[memberGrade] = guildMember; break;
        case toManager: member[memberGrade] = guildManager; break;
        // Both rows change together: the old master becomes a plain member, not a manager, and
        // there is still one master.
        case toMaster:
            member[memberGrade] = guildMaster;
            own(call, guild)[memberGrade] = guildMember;
            break;
        // "member" pointed at this row and must not be used any more.
        case expel: removeRow(guild["members"], call.number(2)); break;
        default: call.refuse();
    }
    return list();
}

Value edit(Call& call) {
    Value& guild = needGuild(call, call.number(1));
    call.need(gradeIn(call, guild) == guildMaster);
    // "-1" or -1 keeps the old name, emblem or permission. The notice has no such mark and is
    // written each time, so the game must send the old text to keep it.
    if (call.text(2) != "-1") guild["info"][guildName] = call.text(2);
    if (call.number(3) != -1) guild["info"][guildEmblem] = call.number(3);
    if (call.number(4) != -1) guild["info"][guildPermission] = call.number(4);
    guild["info"][guildNotice] = call.text(5);
    return list();
}

// --- The vote about closing the guild

Value startVote(Call& call) {
    enum { running = 1 };
    Value& guild = needGuild(call, call.number(1));
    call.need(gradeIn(call, guild) == guildMaster && numberOf(guild["info"][guildVote]) == 0);
    // A new vote wipes the traces of the last one; with guildHasVoted still set, vote would refuse
    // the player.
    guild["info"][guildVote] = running;
    guild["info"][guildHasVoted] = 0;
    guild["voteSince"] = call.now;
    guild.removeMember("ownVote");
    return list();
}

Value cancelVote(Call& call) {
    Value& guild = needGuild(call, call.number(1));
    call.need(gradeIn(call, guild) == guildMaster);
    // "voteSince" and "ownVote" stay behind; startVote sets or removes them before the next vote.
    guild["info"][guildVote] = 0;
    return list();
}

Value vote(Call& call) {
    Value& guild = needGuild(call, call.number(1));
    // One vote for each round: guildHasVoted is set below and only startVote takes it back.
    call.need(numberOf(guild["info"][guildVote]) == 1 && numberOf(guild["info"][guildHasVoted]) == 0);
    guild["ownVote"] = call.number(2) == 1 ? 1 : 0;
    guild["info"][guildHasVoted] = 1;
    return list();
}

// --- Board

Value writeOnBoard(Call& call) {
    Value &guild = needGuild(call, call.number(1)), &board = guild["board"];
    enum { entry, writer, text = 5 };
    call.need(!call.text(2).empty());
    // A key above 0 changes an old entry, anything else writes a new one.
    if (call.number(3) > 0) {
        Value& old = call.need(findRow(board, call.number(3)));
        // Only the writer may change his words. Master and manager may remove them, but not
        // rewrite them.
        call.need(numberOf(old[writer]) == call.player.id);
        old[text] = call.text(2);
        return list();
    }
    // The newest entry comes first, so the list is built anew behind it. nextKey must see the old
    // board. The empty text in column 3 is where "guildboardlist" puts the photo.
    Value rows = list(list(nextKey(board), call.player.id, call.player.name, "", call.now, call.text(2),
                           std::to_string(call.player.id)));
    for (const Value& older : board) rows.append(older);
    board = rows;
    return list();
}

Value removeFromBoard(Call& call) {
    enum { writer = 1 };
    Value& guild = needGuild(call, call.number(1));
    // Points into the board, so the writer is compared before the row goes.
    const Value& entry = call.need(findRow(guild["board"], call.number(2)));
    call.need(numberOf(entry[writer]) == call.player.id || gradeIn(call, guild) <= guildManager);
    removeRow(guild["board"], call.number(2));
    return list();
}

// --- Help with orders

// [who asks, the box, 0]. Boxes are [kind, item, count, state, 0, 0, 0, helper, photo].
Value helpWanted(Call& call) {
    enum { asksGuild = 4 };
    Value& guild = needGuild(call, call.number(1));
    Value rows = list();
    const Value& orders = call.player.more["orders"];
    for (auto order = orders.begin(); order != orders.end(); ++order)
        for (const Value& box : (*order)["boxes"])
            if (numberOf(box[3]) == asksGuild)
                rows.append(list(call.player.id, list(box[0], box[1], box[2], box[3], 0, 0, 0, "", ""), 0));
    for (const Value& member : guild["members"]) {
        const Neighbour* one = neighbour(numberOf(member[memberId]));
        // The player's own boxes count towards the five: with three of them at most two neighbours
        // follow, with five none. His own are never cut.
        if (!one || !asksForHelp(call, *one) || rows.size() >= 5) continue;
        const WantedBox wanted = wantedBy(*one, call.now);
        rows.append(list(one->id, list(wanted.kind, wanted.item, wanted.count, asksGuild, 0, 0, 0, "", ""), 0));
    }
    return rows;
}

Value helpRanking(Call& call) {
    Value rows = list();
    for (const Value& member : needGuild(call, call.number(0))["members"])
        if (const int64_t helps = numberOf(member[memberHelps]); helps > 0)
            rows.append(list(member[memberId], 0, helps / 4, helps / 6));
    return rows;
}

// --- Attendance

Value attend(Call& call) {
    Value& guild = needGuild(call, call.number(1));
    // Once a day. The count of days, by which the solo rewards go, rises only here.
    call.need(guild["attendedOn"] != dayOf(call.now));
    guild["attendedOn"] = dayOf(call.now);
    guild["days"] = numberOf(guild["days"]) + 1;
    return list();
}

Value attendance(Call& call) {
    Value& guild = needGuild(call, call.number(1));
    for (const char* taken : {"soloTaken", "teamTaken"})
        if (guild[taken].isNull()) guild[taken] = list();
    // takeAttendanceReward reads this by position: the player's days at 0, the guild's presence at
    // 2.
    return list(numberOf(guild["days"]), guild["soloTaken"], guild["info"][guildAttended], guild["teamTaken"]);
}

// Compared with "Check.Type" in the table and with the number the game sends, so the values must
// stay 0 and 1.
enum { team, solo };
constexpr char prizeTitle[] = "Guild";

// What so much presence has brought, and he hasn't taken. From now on he has.
Prizes takeRest(Call& call, Value& guild, int64_t type, const Value& presence) {
    // The threshold itself is the mark for a taken reward. With a presence of 12, rows at 5, 10
    // and 15 and 5 already taken, only 10 is added. The marks are set at once, so the caller must
    // send the prizes or they are lost.
    Value& taken = guild[type == team ? "teamTaken" : "soloTaken"];
    Prizes prizes;
    for (const TableRow& row : call.tables.all("GuildAttendReward")) {
        const int64_t need = row.number("Need.Count");
        const auto isIt = [need](const Value& one) { return numberOf(one) == need; };
        if (row.number("Check.Type") != type || need > numberOf(presence) || std::ranges::any_of(taken, isIt)) continue;
        taken.append(need);
        prizes.push_back({row.number("Reward.Type"), row.text("Reward.Value")});
    }
    return prizes;
}

// Each day's presence brings its own rewards, for those who were there.
void endDay(Call& call) {
    Value& guild = call.player.more["guild"];
    if (!guild.isObject() || guild["metOn"] == dayOf(call.now)) return;
    // "metOn" is the last day seen here. On the first time it is null and nothing is due; later
    // the team's rewards go only to someone who attended on that very day.
    if (const Value day = guild["metOn"]; !day.isNull() && guild["attendedOn"] == day) {
        // A copy, brought to the last second of that day, so that neither the late presence nor
        // the marks of takeRest get into the stored guild.
        Value then = guild;
        meetMembers(then, timeOf(textOf(day) + "235959"));
        sendUntaken(call, prizeTitle, takeRest(call, then, team, then["info"][guildAttended]));
    }
    guild["metOn"] = dayOf(call.now);
    // The team's rewards start anew each day. "soloTaken" stays, since the days it is measured by
    // go on adding up.
    guild["teamTaken"] = list();
}

const Ending days{endDay};

Value takeAttendanceReward(Call& call) {
    // The count must be that of a row of this type, so a freely chosen number finds no reward.
    const TableRow& reward =
        call.needRow("GuildAttendReward", {{"Check.Type", call.number(2)}, {"Need.Count", call.number(3)}});
    const Value known = attendance(call);
    const bool isTeam = call.number(2) == team;
    Value& taken = needGuild(call, call.number(1))[isTeam ? "teamTaken" : "soloTaken"];
    call.need(numberOf(known[isTeam ? 2 : 0]) >= call.number(3));
    call.need(std::ranges::none_of(taken, [&](const Value& one) { return numberOf(one) == call.number(3); }));
    // Marked as taken in the same list that takeRest reads, so endDay or settleWithMember won't
    // send it a second time.
    taken.append(call.number(3));
    sendPost(call, reward.number("Reward.Type"), reward.text("Reward.Value"), prizeTitle, "Thank you for coming!");
    return list();
}

// --- Points for the guild's orders

Value contributions(Call& call) {
    enum { thisWeek };
    Value& guild = needGuild(call, call.number(0));
    // 0 asks for this week, any other number for the last one.
    const Value& points = guild[call.number(1) == thisWeek ? "points" : "lastPoints"];
    std::vector<std::pair<int64_t, int64_t>> members;
    for (const Value& member : guild["members"])
        if (const int64_t sum = numberOf(points[textOf(member[memberId])]); sum > 0)
            members.emplace_back(sum, numberOf(member[memberId]));
    // Pairs compare by points and then by id, both falling: 30 points of member 5, 30 of member 9
    // and 40 of member 2 give 2, 9, 5.
    std::ranges::sort(members, std::greater());
    Value rows = list();
    for (const auto& [sum, id] : members) rows.append(list(id, sum));
    return rows;
}

// The kinds in braces begin with argument 1, not 0: "guildopen" lists five, which found reads as 1
// to 5.
const Commands guild{
    {"getguild", myGuild},
    {"guildopen", {Is::text, Is::number, Is::number, Is::text, Is::currency}, found},
    {"guildnamecheck", [](Call& call) { return Value(checkName(call, call.text(0))); }},
    {"guildinfo", lookAt},
    {"guildrecommend", search},
    {"guildsearch", search},
    {"guildjoin", {Is::number}, join},
    {"guildout", {Is::number}, leave},
    {"guildjoininglist",
     [](Call& call) { return withPhotos(call, needGuild(call, call.number(0))["applicants"], 0, 2); }},
    {"guildjoincheck", {Is::number, Is::person, Is::flag}, answerApplicant},
    {"guildmemberstatus", {Is::number, Is::person, Is::number}, changeMember},
    {"guildedit", {Is::number, Is::text, Is::number, Is::number, Is::text}, edit},
    {"guildvotestart", {Is::number}, startVote},
    {"guildvotecancel", {Is::number}, cancelVote},
    {"guildvote", {Is::number, Is::flag}, vote},
    {"guildvoteresult", [](Call& call) { return votesIn(needGuild(call, call.number(0)), call.now); }},
    {"guildhistorylist",
     [](Call& call) {
         const Value& guild = needGuild(call, call.number(0));
         return list(withPhotos(call, guild["history"], 5, 4), guild["everHistory"]);
     }},
    {"guildboardlist", [](Call& call) { return withPhotos(call, needGuild(call, call.number(0))["board"], 1, 3); }},
    {"guildboardwrite", {Is::number, Is::text, Is::number}, writeOnBoard},
    {"guildboarddel", {Is::number, Is::number}, removeFromBoard},
    {"order_help_list", {Is::number}, helpWanted},
    {"help_cnt_list", helpRanking},
    {"guildattend", {Is::number}, attend},
    {"guildattend_info", {Is::number}, attendance},
    {"guildattend_reward", {Is::number, Is::number, Is::number}, takeAttendanceReward},
    {"guildcontribute", {Is::number}, contributions},
    {"guildcontributereward", [](Call&) { return prizesForMembers(); }},
};

}  // namespace

void settleWithMember(Call& call, Value& guild) {
    settleBoxes(call, guild);
    Prizes prizes = takeRest(call, guild, solo, guild["days"]);
    // The team's presence counts only for someone who attended today, as in endDay; the solo
    // rewards go by all his days.
    if (guild["attendedOn"] == dayOf(call.now))
        for (Prize& one : takeRest(call, guild, team, guild["info"][guildAttended])) prizes.push_back(std::move(one));
    sendUntaken(call, prizeTitle, prizes);
    guild.removeMember("metOn");   // should he come back, this day is over
}

}  // namespace demo
