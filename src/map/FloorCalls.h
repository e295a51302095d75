// What the shop floor asks of the server by itself: work begins, its time is over, or the player takes in what it has
// brought. The commands send it.
#pragma once

#include <cstdint>

class CFurniturePlayZone;
class CFurnitureSIS;
class FurnitureFunc;
class FurnitureFuncDessert;
class FurnitureFuncStand;
class FurnitureSelling;
struct BakingCommand;
struct PlayZoneWork;

namespace server {

// --- Ovens
void bake(const FurnitureFunc& oven, const BakingCommand& order, int count, int64_t seconds, int clerk);
void endBatch(const FurnitureSelling& oven);
void carryBatch(const FurnitureSelling& oven, const FurnitureFuncStand& stand, int count, int more);  // more in percent

// --- Stands, and machines for desserts
void putOnSale(const FurnitureFuncStand& stand, int recipe, int level, int count, bool tutorial);
void putOnSale(const FurnitureFuncDessert& machine, int npc);  // what it has made
void endSale(const FurnitureFuncStand& stand);
void endSale(const FurnitureFuncDessert& machine);
void takeFromStand(const FurnitureSelling& stand);
void takeFromDesserts(const FurnitureSelling& machine);

// --- Play zones
void startPlayZone(const PlayZoneWork& work);
void endPlayZone(const CFurniturePlayZone& zone);
void takeFromPlayZone(const CFurniturePlayZone& zone, bool isOneOfMany = false);

// --- Others
void takeFromShopInShop(const CFurnitureSIS& shop);
void takeFromRider(int rider);
void askForHelper(int64_t member);    // his profile
void addLove(int clerk, int points);
void addGuestsGift();

}  // namespace server
