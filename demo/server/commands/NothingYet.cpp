// What the game asks for as it starts, of things that nobody has in the demo world yet: mercenaries, equipment, pets
// and battles. Whoever builds one of them moves its commands into a file of their own.
#include "server/Command.h"

namespace demo {
namespace {

const Commands empty{
    {"mercenaryrentallist", noted},
    {"npc_merc_rent_state", noted},
    {"boxlistdata", noted},
    {"sol_gacha", noted},
    {"luckyboxbuylog", noted},
    {"getgoldkey", noted},
    {"battlezone_list", [](Call&) { return list(list(), list()); }},
    {"battlezone_view", noted},
    {"battlezone_end", noted},
    {"event_dungeon_list", noted},
    {"arenadecklist", [](Call&) { return list(list(-1, -1, -1, -1), 0); }},
    {"pverivallist", noted},
    {"pvpshopitembuylist", noted},
    {"myarenainfo", [](Call&) { return list(0, 0, 0, 0, 0); }},
    {"getpvplist", noted},
    {"getpvptopranking", noted},
};

}  // namespace
}  // namespace demo
