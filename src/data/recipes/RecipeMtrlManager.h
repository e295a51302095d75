// The materials: all goods that the player can hold, finished products aside.
#pragma once

#include <array>

#include "core/Engine.h"
#include "data/TableStore.h"
#include "data/recipes/RecipeManager.h"

struct DungeonData;

struct RecipeMtrlData {
    int index = -1, mtrlNum = -1, kind = -1;  // the kind is the type under which the inventory files it
    int parts = -1;                           // what a clerk holds while he works with it
    std::string name, image, explain;         // its icon, in "/Icon_Resources/Rmtrl"
    int getPlace = 0;                         // where it comes from: 1 farm, 2 dungeons, 3 riders, 4 orders
    int orderGroup = 0;                       // 0: cannot be ordered
    int category = -1, sortNum = -1;          // in the inventory
    int costType = -1, gold = -1, cash = -1;  // of one: 1 gold, else cash
    int sellCost = 0;
    int tradeMinCost = -1, tradeMaxCost = -1;  // 0: cannot be traded
    int dungeonGroup = -1;                     // that drops it
    int type = -1;                             // 1: it can be composed, of these two
    RecipeMtrl form1, form2;
    std::array<int, 6> actions{-1, -1, -1, -1, -1, -1};  // animations

    bool hasIcon() const { return image != "Defaultmtrl.png"; }
};

class RecipeMtrlManager : public TableStore<RecipeMtrlData> {
public:
    static RecipeMtrlManager* getInstance();

    const RecipeMtrlData* getItemByID(int material) const;
    std::vector<const RecipeMtrlData*> getListByKind(int kind) const;      // -1: all
    std::vector<const RecipeMtrlData*> getListForSearch() const;           // those that players look for in shops
    std::vector<const RecipeMtrlData*> getInventoryItemList() const;       // those with an icon of their own
    int getItemKindById(int material) const {
        return value(&RecipeMtrlData::mtrlNum, material, &RecipeMtrlData::kind, -1);
    }
    int getCategoryNumber(int material) const {
        return value(&RecipeMtrlData::mtrlNum, material, &RecipeMtrlData::category, -1);
    }
    int getOrderGroupNumByID(int material) const {
        return value(&RecipeMtrlData::mtrlNum, material, &RecipeMtrlData::orderGroup, 0);
    }
    bool IsOre(int material) const { return getOrderGroupNumByID(material) == 8; }

    const DungeonData* getDropDungeon(int material) const;                 // whose prize it is; null without one
    int getDropDungeonDifficulty(int material) const;                      // 1 without one
    static const char* getDifficultyString(int difficulty);                // "EASY" …

    Sprite* createIcon(int material) const;  // a vegetable while it is unknown or has not been fetched
    void LoadMtrlImage() const;              // fetches the icons that are not there yet

    // --- A second way
    int getAllRecipeMtrlItemCount() const { return size(); }

private:
    RecipeMtrlManager();
};
