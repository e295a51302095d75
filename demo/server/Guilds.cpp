/*
 * Keeps the guilds of the town and of the player as JSON values. Those of the town are built anew
 * from a table and the clock at each call, until the player leaves or closes one: then its entry
 * in "leftGuilds" takes the place of the table's. His own guild lies in player.more["guild"],
 * where enterGuild puts it and leaveGuild or closeGuild takes it away. What neighbours have done
 * is never counted up step by step: meetMembers works it out from the time, so it has to run
 * before their points or attendance are read.
 */
#include "server/Guilds.h"

#include <algorithm>
#include <utility>

#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

constexpr int places = 15;
constexpr int64_t firstFounded = 9001;   // the numbers of the player's own guilds
constexpr int64_t firstRace = 2960;  // a week in autumn 2026

void givePointsTo(Value& points, int64_t member, int64_t more) {
    Value& sum = points[std::to_string(member)];
    sum = numberOf(sum) + more;
}
enum Permission { forAll, onRequest };

// The first one leads, the second one helps him.
struct TownGuild {
    int id;
    const char* name;
    int emblem, places;
    Permission permission;
    const char* notice;
    int64_t firstMember;   // those of his hundred belong to it
};

constexpr TownGuild town[]{{1, "Early Birds", 1, 15, forAll, "Up before the sun. Bring rolls.", 2005},
                           {2, "Crumb Club", 2, 15, onRequest, "We leave no crumb behind.", 2201},
                           {3, "Night Ovens", 3, 3, forAll, "Quiet, please: the dough sleeps.", 2301},
                           {4, "Jam Session", 4, 15, forAll, "Sticky fingers welcome.", 2401},
                           {5, "Honey Spoons", 5, 15, onRequest, "Sweet, but only after nine.", 2501}};

// The hundred of 2005 is 2000 to 2099. The partition brings the leader to the front and leaves the
// others in their order, as made() gives out the grades by position.
std::vector<Neighbour> membersOf(const TownGuild& guild) {
    std::vector<Neighbour> members;
    for (const Neighbour& one : everybody())
        if (one.id / 100 == guild.firstMember / 100) members.push_back(one);
    std::ranges::stable_partition(members, [&](const Neighbour& one) { return one.id == guild.firstMember; });
    return members;
}

Value memberRow(int64_t id, const std::string& name, int grade, int64_t level, int64_t now) {
    return list(id, name, grade, "", now, level, std::to_string(id), 2 * level, 0);
}

// Members have to be in before meetMembers, which works out points and attendance row by row, and
// before the leader's row is read for the history and the board.
Value made(const TownGuild& one, int64_t now) {
    Value guild = newGuild(one.id, one.name, one.emblem, one.permission, one.notice);
    guild["info"][guildPlaces] = one.places;
    for (const int trophy : {0, 1, 2}) guild["info"][guildTrophies + trophy] = one.id + 2 * trophy;
    const std::vector<Neighbour> members = membersOf(one);
    for (size_t i = 0; i < members.size(); ++i) {
        const Neighbour& n = members[i];
        guild["members"].append(memberRow(n.id, n.name, i < 2 ? static_cast<int>(i) + 1 : guildMember, n.level, now));
    }
    meetMembers(guild, now);
    const Value& leader = guild["members"][0];
    guild["everHistory"].append(list(leader[memberName], "founded " + std::string(one.name) + ".", now - 90 * kDay));
    guild["board"].append(
        list(1, leader[memberId], leader[memberName], "", now - 7200, one.notice, leader[memberNumber]));
    return guild;
}

// What he did before the player let him in went to nobody's race.
int64_t broughtIn(const Value& guild, const Neighbour& one, int64_t week, int64_t now) {
    const int64_t joined = numberOf(guild["joinedAt"][std::to_string(one.id)]);
    if (joined == 0 || week > weekOf(joined)) return guildPoints(one, week, now);
    return week < weekOf(joined) ? 0 : guildPoints(one, week, now) - guildPoints(one, week, joined);
}

bool leads(const Value& guild, int64_t member) {
    return std::ranges::any_of(guild["members"], [member](const Value& one) {
        return numberOf(one[memberId]) == member && numberOf(one[memberGrade]) == guildMaster;
    });
}

// Whoever has followed the player into his guild has left his old one for it.
void withoutThoseOf(Value& guild, const Value& own) {
    if (!own.isObject() || guild["info"][guildId] == own["info"][guildId]) return;
    for (const Value& member : own["members"]) {
        if (!neighbour(numberOf(member[memberId]))) continue;
        removeRow(guild["members"], numberOf(member[memberId]));
        for (const char* sums : {"points", "lastPoints", "everPoints"})
            guild[sums].removeMember(textOf(member[memberId]));
    }
    guild["info"][guildMembers] = guild["members"].size();
}

}  // namespace

Value newGuild(int64_t id, const std::string& name, int64_t emblem, int64_t permission, const std::string& notice) {
    Value guild(Json::objectValue);
    // The order is that of GuildColumn: the id has to be at 13, and the zeros hold the places of
    // votes, trophies and counts that are filled in later.
    guild["info"] = list(name, emblem, places, notice, permission, 0, 0, 0, 0, 0, 0, 0, 0, id, 0, 0, 0);
    for (const char* rows : {"members", "applicants", "board", "history", "everHistory"}) guild[rows] = list();
    return guild;
}

std::vector<Value> guildsOfTown(const Player& player, int64_t now) {
    const Value& left = player.more["leftGuilds"];
    std::vector<Value> guilds;
    // A closed guild still has its key, with false as the value, so it isn't made again from the
    // table and the next loop passes it over.
    for (const TownGuild& one : town)
        if (!left.isMember(std::to_string(one.id))) guilds.push_back(made(one, now));
    for (const Value& known : left) {
        if (!known.isObject()) continue;             // closed
        meetMembers(guilds.emplace_back(known), now);
    }
    for (Value& guild : guilds) {
        // Only guilds that the player founded draw members away from others, besides the one he is
        // in now.
        for (const Value& known : left)
            if (known.isObject() && numberOf(known["info"][guildId]) >= firstFounded) withoutThoseOf(guild, known);
        withoutThoseOf(guild, player.more["guild"]);
    }
    return guilds;
}

Value guildOfTown(const Player& player, int64_t id, int64_t now) {
    for (const Value& one : guildsOfTown(player, now))
        if (numberOf(one["info"][guildId]) == id) return one;
    return {};
}

// The note needs his row, so it is written before the row goes. The guild is copied to
// "leftGuilds" before "guild" is removed, because the reference ends with it.
void leaveGuild(Player& player, int64_t now) {
    Value& guild = player.more["guild"];
    if (const Value* self = findRow(guild["members"], player.id)) noteInGuild(guild, Value(*self), "has left.", now);
    removeRow(guild["members"], player.id);
    player.more["leftGuilds"][textOf(guild["info"][guildId])] = guild;
    player.more.removeMember("guild");
}

void closeGuild(Player& player) {
    player.more["leftGuilds"][textOf(player.more["guild"]["info"][guildId])] = false;
    player.more.removeMember("guild");
}

void helpInGuild(Call& call, int64_t member) {
    constexpr int64_t oneHelp = 4, extraBox = 6;   // the list counts so
    Value& guild = call.player.more["guild"];
    if (!guild.isObject() || !findRow(guild["members"], member)) return;
    Value& helps = (*findRow(guild["members"], call.player.id))[memberHelps];
    const int64_t before = numberOf(helps);
    // A box comes whenever the sum passes a multiple of 6: from 0 to 4 none, from 4 to 8 one, from
    // 8 to 12 another, from 12 to 16 none. So three helps bring two boxes.
    helps = before + oneHelp;
    if (numberOf(helps) / extraBox > before / extraBox)
        sendPost(call, boxReward, "[11,1,0]", "Your guild", "An extra box, for all your help with orders.");
}

// Each guild left or closed for the first time adds an entry, so the next number is a new one:
// 9001 with none, 9002 after one.
int64_t nextGuildId(const Player& player) { return firstFounded + player.more["leftGuilds"].size(); }

// The time of joining is what broughtIn counts from. The number of members in "info" follows with
// the next meetMembers.
void letIn(Value& guild, const Neighbour& one, int64_t now) {
    guild["members"].append(list(one.id, one.name, guildMember, "", now, one.level, std::to_string(one.id), 0, 0));
    guild["joinedAt"][std::to_string(one.id)] = now;
    noteInGuild(guild, guild["members"][guild["members"].size() - 1], "has joined.", now);
}

// Word of a new guild travels: two hear of it at once, and in some weeks it has eight members.
void letOthersApply(Player& player, int64_t now) {
    constexpr int64_t interested[] = {2101, 2102, 2504, 2203, 2303, 2503, 2003}, atOnce = 2, every = 3 * kDay;
    Value& guild = player.more["guild"];
    if (!guild.isObject() || numberOf(guild["info"][guildId]) < firstFounded) return;
    Value& founded = guild["foundedAt"];
    if (founded.isNull()) founded = now;  // older servers didn't note it
    // A week after the founding it is 2 + 7 / 3 = 4 who have heard of it; all seven have after 15
    // days.
    const int64_t heard = atOnce + (now - numberOf(founded)) / every;
    for (int64_t next = numberOf(guild["heard"]); next < std::min(heard, std::ssize(interested)); ++next) {
        // Noted before the checks, so that each one is considered once, even if he is passed over
        // because he leads a guild the player left or is known here already.
        guild["heard"] = next + 1;
        const int64_t id = interested[next];
        const bool isBusy = std::ranges::any_of(player.more["leftGuilds"],
                                                [id](const Value& one) { return one.isObject() && leads(one, id); });
        const bool isKnown = findRow(guild["members"], id) || findRow(guild["applicants"], id);
        if (!isBusy && !isKnown) guild["applicants"].append(list(id, neighbour(id)->name, ""));
    }
}

void answerApplicants(Player& player, int64_t now) {
    Value& guild = player.more["guild"];
    const Value* self = findRow(guild["members"], player.id);
    // A leader or his helper decides himself; the applicants are answered for him only when he is
    // a plain member.
    if (!self || numberOf((*self)[memberGrade]) <= guildManager) return;
    // The list is emptied first, and whoever finds no place is dropped. With 14 members, 15 places
    // and three applicants, the first gets in and the other two are gone.
    const Value applicants = std::exchange(guild["applicants"], list());
    for (const Value& one : applicants)
        if (guild["members"].size() < guild["info"][guildPlaces].asUInt())
            letIn(guild, *neighbour(numberOf(one[0])), now);
}

void meetMembers(Value& guild, int64_t now) {
    const int64_t week = weekOf(now);
    // The day is kept, not a flag, so his attendance lapses by itself when the next day begins.
    const int hasAttendedHimself = guild["attendedOn"] == dayOf(now) ? 1 : 0;
    guild["info"][guildHasAttended] = hasAttendedHimself;
    for (Value& member : guild["members"]) {
        const Neighbour* one = neighbour(numberOf(member[memberId]));
        member[memberLastTime] = one ? lastPlayed(*one, now) : now;
        member[memberAttended] = one ? wasInGuild(*one, now) : hasAttendedHimself;
        // Whoever is no neighbour is the player: his points are given by givePoints and must not
        // be overwritten here.
        if (!one) continue;
        const std::string id = std::to_string(one->id);
        guild["points"][id] = broughtIn(guild, *one, week, now);
        guild["lastPoints"][id] = broughtIn(guild, *one, week - 1, now);
        // Starts from zero each time, as the loop adds up every week since the first race;
        // otherwise a second call would double the sum.
        guild["everPoints"][id] = 0;
        for (int64_t past = firstRace; past <= week; ++past)
            givePointsTo(guild["everPoints"], one->id, broughtIn(guild, *one, past, now));
    }
    guild["info"][guildMembers] = guild["members"].size();
    const auto hasAttended = [](const Value& one) { return numberOf(one[memberAttended]) == 1; };
    guild["info"][guildAttended] = static_cast<int>(std::ranges::count_if(guild["members"], hasAttended));
}

// The guild comes as a copy and replaces what lies under "guild", so a guild he is still in has to
// be left first.
void enterGuild(Player& player, Value guild, GuildGrade grade, int64_t now) {
    const Value row = memberRow(player.id, player.name, grade, player["level"], now);
    guild["members"].append(row);
    Value& own = guild["members"][guild["members"].size() - 1];
    own[memberLastTime] = now;
    // memberRow gives helps by level, which suits neighbours; the player starts with none.
    own[memberHelps] = own[memberAttended] = 0;
    guild["info"][guildMembers] = guild["members"].size();
    noteInGuild(guild, own, grade == guildMaster ? "leads the guild." : "has joined.", now);
    player.more["guild"] = std::move(guild);
}

// The reference leads into the player's own state, so what a command changes through it stays in
// his guild.
Value& needGuild(Call& call, int64_t id) {
    Value& guild = call.player.more["guild"];
    call.need(guild.isObject() && numberOf(guild["info"][guildId]) == id);
    return guild;
}

// The newest row comes first, so the list is built again with the older ones behind it. Name,
// level and photo are copied, and the row still reads the same after the member has left.
void noteInGuild(Value& guild, const Value& member, const std::string& text, int64_t now) {
    Value rows = list(list(member[memberName], member[memberLevel], text, now, member[memberPhoto], member[memberId]));
    for (const Value& older : guild["history"]) rows.append(older);
    guild["history"] = rows;
}

bool isBoxDay(int64_t now) { return now - startOfWeek(weekOf(now)) < kDay; }

// Meant for the player: a neighbour's points would be lost at the next meetMembers, which sets
// them by the clock.
void givePoints(Value& guild, int64_t member, int64_t points) {
    for (const char* sums : {"points", "everPoints"}) givePointsTo(guild[sums], member, points);
}

int64_t pointsOf(const Value& guild, const char* week) {
    int64_t sum = 0;
    for (const Value& points : guild[week]) sum += numberOf(points);
    return sum;
}

std::vector<Value> rankedGuilds(const Player& player, int64_t now, const char* week) {
    std::vector<Value> guilds = guildsOfTown(player, now);
    if (const Value& own = player.more["guild"]; own.isObject()) {
        // The town's list can hold a guild with the same id, made from the table or kept from an
        // earlier leaving; the player's own version takes its place. It is ranked as it is stored,
        // without meetMembers being called on it here.
        std::erase_if(guilds, [&](const Value& one) { return one["info"][guildId] == own["info"][guildId]; });
        guilds.push_back(own);
    }
    // With equal points the order stays, so the player's guild, added last, comes after the
    // others.
    std::ranges::stable_sort(guilds, std::greater(), [&](const Value& one) { return pointsOf(one, week); });
    return guilds;
}

Value votesIn(const Value& guild, int64_t now) {
    constexpr int64_t eachSeconds = 600;
    const int64_t since = numberOf(guild["voteSince"], now);
    int64_t votes[2]{}, next = since;
    bool isNextForKeeping = false;
    for (const Value& member : guild["members"]) {
        const int64_t id = numberOf(member[memberId]);
        if (!neighbour(id)) {
            // His vote counts at once: 1 is for keeping, anything else for closing.
            if (const Value& own = guild["ownVote"]; !own.isNull()) ++votes[numberOf(own) == 1];
        } else if ((next += eachSeconds) <= now) {
            ++votes[isNextForKeeping];
            isNextForKeeping = !isNextForKeeping;
        }
    }
    return list(votes[0], votes[1]);
}

Value prizesForMembers() {
    // The ranges follow each other without a gap from 1 to 15, as many as a new guild has places.
    return list(list(1, 1, "2", "30"), list(2, 3, "2", "20"), list(4, 8, "2", "10"), list(9, 15, "1", "5000"));
}

}  // namespace demo
