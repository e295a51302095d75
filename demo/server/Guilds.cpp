#include "server/Guilds.h"

#include <algorithm>

#include "server/Neighbours.h"

namespace demo {
namespace {

constexpr int places = 15;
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
                           {3, "Midnight Ovens", 3, 3, forAll, "Quiet, please: the dough sleeps.", 2301},
                           {4, "Jam Session", 4, 15, forAll, "Sticky fingers welcome.", 2401},
                           {5, "Honey Spoons", 5, 15, onRequest, "Sweet, but only after nine.", 2501}};

std::vector<Neighbour> membersOf(const TownGuild& guild) {
    std::vector<Neighbour> members;
    for (const Neighbour& one : everybody())
        if (one.id / 100 == guild.firstMember / 100) members.push_back(one);
    std::ranges::stable_partition(members, [&](const Neighbour& one) { return one.id == guild.firstMember; });
    return members;
}

Value memberRow(int64_t id, const std::string& name, int grade, int64_t level, int64_t now) {
    return list(id, name, grade, "", now - 600 * level, level, std::to_string(id), 2 * level, level % 2);
}

Value made(const TownGuild& one, int64_t now) {
    Value guild = newGuild(one.id, one.name, one.emblem, one.permission, one.notice, now);
    guild["info"][guildPlaces] = one.places;
    for (const int trophy : {0, 1, 2}) guild["info"][guildTrophies + trophy] = one.id + 2 * trophy;
    const std::vector<Neighbour> members = membersOf(one);
    for (size_t i = 0; i < members.size(); ++i) {
        const Neighbour& n = members[i];
        guild["members"].append(memberRow(n.id, n.name, i < 2 ? static_cast<int>(i) + 1 : guildMember, n.level, now));
        givePoints(guild, n.id, 10 * n.level);
        guild["lastPoints"][std::to_string(n.id)] = 8 * n.level;
    }
    guild["info"][guildMembers] = guild["members"].size();
    const Value& leader = guild["members"][0];
    guild["everHistory"].append(list(leader[memberName], "founded " + std::string(one.name) + ".", now - 90 * 24 * 3600));
    guild["board"].append(list(1, leader[memberId], leader[memberName], "", now - 7200, one.notice, leader[memberNumber]));
    return guild;
}

}  // namespace

Value newGuild(int64_t id, const std::string& name, int64_t emblem, int64_t permission, const std::string& notice, int64_t) {
    Value guild(Json::objectValue);
    guild["info"] = list(name, emblem, places, notice, permission, 0, 0, 0, 0, 0, 0, 0, 0, id, 0, 0, 0);
    for (const char* rows : {"members", "applicants", "board", "history", "everHistory"}) guild[rows] = list();
    return guild;
}

std::vector<Value> guildsOfTown(int64_t now) {
    std::vector<Value> guilds;
    for (const TownGuild& one : town) guilds.push_back(made(one, now));
    return guilds;
}

Value guildOfTown(int64_t id, int64_t now) {
    for (const TownGuild& one : town)
        if (one.id == id) return made(one, now);
    return {};
}

void enterGuild(Player& player, Value guild, GuildGrade grade, int64_t now) {
    const Value row = memberRow(player.id, player.name, grade, player["level"], now);
    guild["members"].append(row);
    Value& own = guild["members"][guild["members"].size() - 1];
    own[memberLastTime] = now;
    own[memberHelps] = own[memberAttended] = 0;
    guild["info"][guildMembers] = guild["members"].size();
    noteInGuild(guild, own, grade == guildMaster ? "leads the guild." : "has joined.", now);
    player.more["guild"] = std::move(guild);
}

Value& needGuild(Call& call, int64_t id) {
    Value& guild = call.player.more["guild"];
    call.need(guild.isObject() && numberOf(guild["info"][guildId]) == id);
    return guild;
}

void noteInGuild(Value& guild, const Value& member, const std::string& text, int64_t now) {
    Value rows = list(list(member[memberName], member[memberLevel], text, now, member[memberPhoto], member[memberId]));
    for (const Value& older : guild["history"]) rows.append(older);
    guild["history"] = rows;
}

void givePoints(Value& guild, int64_t member, int64_t points) {
    Value& sum = guild["points"][std::to_string(member)];
    sum = numberOf(sum) + points;
}

}  // namespace demo
