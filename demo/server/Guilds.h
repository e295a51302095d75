#pragma once

#include "server/Command.h"

namespace demo {

struct Neighbour;

// The places in a guild's row, and in those of its members.
enum GuildColumn {
    guildName, guildEmblem, guildPlaces, guildNotice, guildPermission, guildVote, guildTrophies, guildMembers = 9,
    guildAttended = 11, guildId = 13, guildHasAttended = 15, guildHasVoted
};
enum MemberColumn {
    memberId,
    memberName,
    memberGrade,
    memberPhoto,
    memberLastTime,
    memberLevel,
    memberNumber,
    memberHelps,
    memberAttended
};
enum GuildGrade { guildMaster = 1, guildManager, guildMember };

// A guild is {info, members, applicants, board, history, everHistory} and more that its commands keep.
Value newGuild(int64_t id, const std::string& name, int64_t emblem, int64_t permission, const std::string& notice);
std::vector<Value> guildsOfTown(const Player& player, int64_t now);  // all but the player's, which stay as he left them
void meetMembers(Value& guild, int64_t now);                         // what they have done meanwhile
void letOthersApply(Player& player, int64_t now);                    // to a guild that he has founded
void answerApplicants(Player& player, int64_t now);                  // as its leader does when he has handed it on
void letIn(Value& guild, const Neighbour& one, int64_t now);
Value guildOfTown(const Player& player, int64_t id, int64_t now);    // null without one
void enterGuild(Player& player, Value guild, GuildGrade grade, int64_t now);
void leaveGuild(Player& player, int64_t now);
void closeGuild(Player& player);                                     // for everybody
int64_t nextGuildId(const Player& player);                           // for one that he founds

Value& needGuild(Call& call, int64_t id);                            // the player's own
void noteInGuild(Value& guild, const Value& member, const std::string& text, int64_t now);   // in its history

bool isBoxDay(int64_t now);   // Monday: leaders choose the boxes of the guild's orders, and nobody packs any

// Points for the guild's orders, {member: points}, lie under "points", of last week under "lastPoints", and all that he
// ever had under "everPoints". The others' are known by the clock; the player's own are given.
void givePoints(Value& guild, int64_t member, int64_t points);       // for this week's orders
int64_t pointsOf(const Value& guild, const char* week = "points");
std::vector<Value> rankedGuilds(const Player& player, int64_t now, const char* week = "points");  // the best first

// How the members have voted until now about closing the guild: [close, keep]. They do it one after the other, and are
// of two minds, so that the player's vote decides.
Value votesIn(const Value& guild, int64_t now);

// What places bring: [from, to, kind of the reward, what]
Value prizesForMembers();

// Some boxes of the guild's orders ask for deeds. The player has done one.
enum Deed { bakingDeed = 2, orderDeed = 61, craftDeed = 70 };
void workForGuild(Player& player, Deed deed);
void settleBoxes(Call& call, Value& guild);                          // their week is over
void settleWithMember(Call& call, Value& guild);                     // before he leaves: what is his comes by post
void helpInGuild(Call& call, int64_t member);                        // with an order, as the list of helpers tells

}  // namespace demo
