// Whom and what the player has for adventures: heroes, their gear, and pets.
#include "server/Neighbours.h"

namespace demo {
namespace {

Value owned(Call& call, const char* what) {
    const Value& rows = call.player.more[what];
    return rows.isArray() ? rows : list();
}

const Commands heroes{
    // Of a neighbour, whoever they lend.
    {"mercenaryinvenlist", [](Call& call) {
         const Neighbour* host = neighbour(call.number(0));
         if (!host) return owned(call, "heroes");
         const Player shop = shopOf(*host, call.now);
         const Value& lent = shop.more["heroes"];
         return lent.isArray() ? lent : list();
     }},
    {"equipment_list", [](Call& call) { return owned(call, "gear"); }},
    {"mypetlist", [](Call& call) { return owned(call, "pets"); }},
};

}  // namespace
}  // namespace demo
