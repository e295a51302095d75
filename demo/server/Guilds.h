#pragma once

#include "server/Command.h"

namespace demo {

// The places in a guild's row, and in those of its members.
enum GuildColumn {
    guildName, guildEmblem, guildPlaces, guildNotice, guildPermission, guildVote, guildTrophies, guildMembers = 9,
    guildAttended = 11, guildId = 13, guildHasAttended = 15, guildHasVoted
};
enum MemberColumn { memberId, memberName, memberGrade, memberPhoto, memberLastTime, memberLevel, memberNumber, memberHelps, memberAttended };
enum GuildGrade { guildMaster = 1, guildManager, guildMember };

// A guild is {info, members, applicants, board, history, everHistory} and more that its commands keep.
Value newGuild(int64_t id, const std::string& name, int64_t emblem, int64_t permission, const std::string& notice, int64_t now);
std::vector<Value> guildsOfTown(int64_t now);                        // all that others have founded
Value guildOfTown(int64_t id, int64_t now);                          // null without one
void enterGuild(Player& player, Value guild, GuildGrade grade, int64_t now);

Value& needGuild(Call& call, int64_t id);                            // the player's own
void noteInGuild(Value& guild, const Value& member, const std::string& text, int64_t now);   // in its history
void givePoints(Value& guild, int64_t member, int64_t points);       // for this week's orders

// Some boxes of the guild's orders ask for deeds. The player has done one.
enum Deed { bakingDeed = 2, orderDeed = 61, craftDeed = 70 };
void workForGuild(Player& player, Deed deed);

}  // namespace demo
