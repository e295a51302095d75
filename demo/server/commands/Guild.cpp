// The player's guild.
#include "server/Command.h"

namespace demo {
namespace {

const Commands guild{
    {"getguild", [](Call& call) {
         const Value& guild = call.player.more["guild"];
         return guild.isObject() ? list(guild["info"], guild["members"]) : Value(-1);
     }},
    {"guildjoininglist", [](Call& call) {
         const Value& guild = call.player.more["guild"];
         return guild.isObject() ? guild["applicants"] : list();
     }},
};

}  // namespace
}  // namespace demo
