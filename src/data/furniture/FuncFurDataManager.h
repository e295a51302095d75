// What people do at a piece of furniture, by the number of its item.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "data/TableStore.h"

// Where somebody acts at a piece of direction 0: steps from it along a and b, and the way he faces there (0 to 7).
struct ActionTile {
    int a = 0, b = 0, face = 0;

    // Of a piece that is turned: the axes change places, and so does the facing.
    ActionTile turned(bool on) const { return on ? ActionTile{b, a, face ^ 1} : *this; }
    bool operator==(const ActionTile&) const = default;
};

struct PlayZoneWorkNeedItem {
    int id = -1, type = -1, count = -1;
};
struct PlayZoneRewardInfo {
    int balloon = -1, exp = -1, id = -1, type = -1, count = -1;
};

struct FuncFurnitureData {
    int index = -1, objectNum = -1;
    int shopTile = -1;                 // its footprint: columns * 10 + rows
    std::vector<int> pathTypes;        // who may walk through it
    std::array<int, 4> action_tile{};  // steps a and b to where one uses it
    std::vector<ActionTile> guestTiles, clerkTiles;
    int npc = 0, npcSex = 0;            // not 0: somebody of the shop stands there
    std::array<int, 2> npcLocation{};   // the cell of the footprint, and the facing
    int entryLine = -1, exitLine = -1;  // what he says
    std::string npcClothes;
    int aniIdle = 0, aniWork = 0, aniCustomer = 0;  // animation numbers
    int albaGold = 0, albaExp = 0, albaImage = -1;  // the part-timer's
    std::string albaName, iconType;
    int jobTime = 0, rejectTime = 0, changeTile = -1;
    int playCount = 1;  // how often a guest's animation plays
    int playTime = -1;  // seconds of a shift, or of a training
    int clothesChange = 0;
    std::array<int, 8> maleParts{-1, -1, -1, -1, -1, -1, -1, -1}, femaleParts = maleParts;
    std::array<PlayZoneWorkNeedItem, 3> needs;
    PlayZoneRewardInfo reward;

    int needCount() const {
        return static_cast<int>(
            std::count_if(needs.begin(), needs.end(), [](const auto& item) { return item.type > 0; }));
    }
    int columns() const { return std::max(0, shopTile) / 10; }
    int rows() const { return std::max(0, shopTile) % 10; }
    // Where somebody of the shop stands on it; nothing when nobody does.
    std::optional<ActionTile> npcTile(bool isTurned) const {
        if (npc == 0) return std::nullopt;
        const int cell = npcLocation[0], wide = columns();
        return ActionTile{wide ? -(cell % wide) : -cell, wide ? -(cell / wide) : 0, npcLocation[1]}.turned(isTurned);
    }
};

class FuncFurDataManager : public TableStore<FuncFurnitureData> {
public:
    static FuncFurDataManager* getInstance();

    const FuncFurnitureData* getItemByObjectNum(int type, int = 1) const {
        return find(&FuncFurnitureData::objectNum, type);
    }
    const FuncFurnitureData* getItemByIndex(int index) const { return at(index); }
    bool getIsWalkable(int type, int pathType) const;
    std::string getAlbaNameByObjectNum(int type) const {
        return value(&FuncFurnitureData::objectNum, type, &FuncFurnitureData::albaName, std::string());
    }
    int getRewarditemNumberByObjectNum(int type) const;  // -1: it gives none
    int getFurnitureIDByRewardItemID(int item) const;    // -1: no piece gives it
    static int getUpgradeCost(int, int, int) { return 10; }

private:
    FuncFurDataManager();
};
