// What the shop may hold at each level.
#pragma once

#include <array>
#include <vector>

#include "data/TableStore.h"

struct LevelCapData {
    int index = -1, level = -1;
    // Pieces of the furniture kinds 31 to 39, and 11 to 19.
    std::array<int, 9> display{-1, -1, -1, -1, -1, -1, -1, -1, -1}, production{-1, -1, -1, -1, -1, -1, -1, -1, -1};
    int counter = -1, specialRecipe = -1, tasting = -1, cart = -1;
    int field = -1, tree = -1, farm = -1, boat = -1, training = 0;
    int rug = -1, rugSecondFloor = -1, table = -1, chair = -1, serving = -1;
    std::array<int, 5> stands{-1, -1, -1, -1, -1}, workbenches{-1, -1, -1, -1, -1};  // of the five trades
    std::array<int, 5> staff{-1, -1, -1, -1, -1};                                     // cook first
    std::array<int, 5> animals{};                                                     // chicken, pig, cow, dairy, goat
    std::array<int, 5> orders{};  // how many orders of each difficulty, easy first, the board hands out
    int rider = -1;
    int regenTime = -1;  // milliseconds more until the next guest
    int spare = -1;
    std::vector<int> playZones;

    int employees() const { return staff[1]; }
};

class LevelCapManager : public TableStore<LevelCapData> {
public:
    static LevelCapManager* getInstance();

    const LevelCapData* getItemByLevel(int level) const { return find(&LevelCapData::level, level); }

    // 0 for a kind without a limit, and for a level that the table lacks.
    int getMaxCountByFurnitureKind(int level, int kind) const;

    // The difficulty of an order in that slot of the board at the player's level: 0 easy to 4 premium.
    int getOrderDiffcultByMissionIdx(int slot) const;

    // The floor in view may hold more ovens or stands than it does.
    bool checkFurnitureNeedIcon() const;

private:
    LevelCapManager();
};
