#pragma once

#include <string>
#include <vector>

#include "server/Command.h"

namespace demo {

enum Sex { male, female };

// The other shopkeepers of the street, who are the player's friends and visitors.
struct Neighbour {
    int64_t id;   // their member number as well
    std::string name;
    int level;
    std::string greeting{};   // on their card
    int age = 0;
    Sex sex = female;
};

constexpr int64_t mina = 100;                                // everybody's friend
const std::vector<Neighbour>& neighbours();
const std::vector<Neighbour>& everybody();                   // Mina first, and those of the other streets last
const Neighbour* neighbour(int64_t id);                      // any of them; null when nobody has this number
std::string photoOf(const Call& call, int64_t id);           // its address
const Neighbour& needNeighbour(const Call& call, int64_t id);   // refuses then
bool isFoundBy(const std::string& name, const std::string& text);   // a part of it, whatever the capitals
bool isSeen(const std::string& name);  // it isn't of blanks alone, and of signs without a picture
Player shopOf(const Neighbour& neighbour, int64_t now);

// --- What they do by themselves, by the clock
bool isShutOut(const Player& player, const Neighbour& one);  // by the player: he keeps away from his shop
// One of those who were here last: he buys, helps and asks. Null when all of them are shut out.
const Neighbour* passerBy(const Player& player, int64_t number, int64_t now);
int64_t lastPlayed(const Neighbour& one, int64_t now);
bool wasInGuild(const Neighbour& one, int64_t now);          // today
bool cameToday(const Player& player, const Neighbour& one, int64_t now);   // into his shop
int64_t visitorsToday(const Player& player, int64_t now);
int64_t guestsToday(const Neighbour& host, int64_t now);     // in his own shop
// Points that he has in that week until now: for his guild's boxes, and for his own orders.
int64_t guildPoints(const Neighbour& one, int64_t week, int64_t now);
int64_t orderPoints(const Neighbour& one, int64_t week, int64_t now);
int64_t dronePoints(const Neighbour& one, int64_t week, int64_t now);

// --- Help with orders, whose board is open from some level on
const Neighbour* bakerOf(Call& call, int64_t recipe);          // one who knows it, each day another; null without any
bool hasBoard(const Neighbour& one);
bool asksForHelp(const Call& call, const Neighbour& one);      // and nobody has helped him yet

// The box that he asks others for. Each has an order after another, all through the day.
struct WantedBox {
    int64_t kind, item, count;
};
WantedBox wantedBy(const Neighbour& neighbour, int64_t now);
int64_t orderEnds(const Neighbour& neighbour, int64_t now);
bool isHelped(const Call& call, const Neighbour& neighbour);   // by the player, with this order
// How often he has helped with orders today ("helps"), or asked for help with his own ("helpAsked").
int64_t countToday(const Call& call, const char* what);
void addToday(Call& call, const char* what);
void noteHelp(Call& call, const Neighbour& neighbour);

// --- What they write into the player's guest book
void letGuestWrite(Call& call);                                // one of those who came, once a day
void thankInBook(Call& call, const Neighbour& helped);

}  // namespace demo
