#pragma once

#include <vector>

#include "server/Player.h"

// How the shops of those who are there before the player are furnished.
namespace demo {

// A piece on its cell: steps along a and b from the far corner of the floor.
struct Place {
    int a, b, type, kind, size = 1, direction = 0;
};

constexpr int shopOriginX = 25;
Value rowOf(const Place& place, int originX = shopOriginX);  // [x, y, type, kind, size, order, direction]
void furnish(Player& player, int floor, const std::vector<Place>& places);
void decorate(Player& player, int floor, int tile, int wall);  // the whole of it
// None is sold, and guests sit down only where there is one: the first shops were begun without.
void hangSodaTap(Player& player);

// What grows on the farm, and when it will be ripe; a task of -1 leaves a field empty.
struct Planted {
    Place place;
    int task = -1;
    int64_t seconds = 0;
};

void plant(Player& player, int64_t now, const std::vector<Planted>& pieces);

// Somebody for the first piece of that type at which nobody stands.
struct Worker {
    int npc;
    const char* name;
    int job, sex, type;
};
void hire(Player& player, const Worker& one);

namespace furniture {

constexpr int bakeryOven = 12003, breadStand = 22006, counter = 24013, baskets = 23001, door = 1201, cakeOven = 41501,
              cakeStand = 43501, iceMachine = 41701, iceStand = 43701, tastingTable = 53301, eggTasting = 45301,
              chocolateTasting = 45302, practiceDough = 21701, flowerCorner = 7501, singingOven = 41303,
              royalCakeStand = 43503, harbourStand = 43302, gumballMachine = 40253, breadBear = 40252,
              singingPiano = 40254, cakeCarousel = 40255, laboratory = 25001, driveInWindow = 60701,
              copperOven = 41302, grandmothersOven = 41503, marketStand = 43301, lilacCakeStand = 43502,
              icebergStand = 43702, moonlightOven = 41504, penguinMachine = 41711, sodaTap = 20001,
              workbench = 7301, partyTable = 22501, chair = 22601;

constexpr int field = 44301, appleTree = 44401, cherryTree = 44402, beeGarden = 44501, honeybee = 44601,
              cowMeadow = 44502, cow = 44602, lemonTree = 44403, goatHill = 44503, goat = 44603;

}  // namespace furniture
}  // namespace demo
