// The materials of the recipes.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "data/TableStore.h"
#include "data/recipes/RecipeManager.h"

struct DungeonData;

struct RecipeMtrlData {
    int index = -1, mtrlNum = -1, kind = -1;
    int parts = -1;           // what a clerk holds while he works with it
    std::string name, image;  // its icon, in "/Icon_Resources/Rmtrl"
    int getPlace = 0;         // where it comes from: 1 farm, 2 dungeons, 3 riders, 4 orders
    int costType = -1, gold = -1, cash = -1;  // of one: 1 gold, else cash
    int type = -1;                            // 1: it can be composed, of these two
    RecipeMtrl form1, form2;
};

class RecipeMtrlManager : public TableStore<RecipeMtrlData> {
public:
    static RecipeMtrlManager* getInstance() {
        static auto* const instance = new RecipeMtrlManager;
        return instance;
    }
    const RecipeMtrlData* getItemByID(int material) const { return find(&RecipeMtrlData::mtrlNum, material); }
    // A material's icon, fetched if it is not there yet; a vegetable for an unknown one.
    Sprite* createIcon(int material) NOT_BUILT(nullptr);
    const DungeonData* getDropDungeon(int material) const NOT_BUILT(nullptr);  // whose prize it is
    const char* getDifficultyString(int difficulty) const NOT_BUILT("NONE");   // "EASY" …
    void LoadMtrlImage() NOT_BUILT();  // fetches the icons that are not there yet

private:
    RecipeMtrlManager()
        : TableStore("recipe_mtrl.plist", {{"mtrlNum", &RecipeMtrlData::mtrlNum},
                                           {"mtrlName", &RecipeMtrlData::name},
                                           {"kind", &RecipeMtrlData::kind},
                                           {"mtrlImage", &RecipeMtrlData::image},
                                           {"parts", &RecipeMtrlData::parts},
                                           {"get_place", &RecipeMtrlData::getPlace},
                                           {"mtrlCostType", &RecipeMtrlData::costType},
                                           {"mtrlGold", &RecipeMtrlData::gold},
                                           {"mtrlCash", &RecipeMtrlData::cash},
                                           {"mtrlType", &RecipeMtrlData::type},
                                           form("mtrlForm1", &RecipeMtrlData::form1, &RecipeMtrl::no),
                                           form("mtrlForm1_num", &RecipeMtrlData::form1, &RecipeMtrl::quantity),
                                           form("mtrlForm2", &RecipeMtrlData::form2, &RecipeMtrl::no),
                                           form("mtrlForm2_num", &RecipeMtrlData::form2, &RecipeMtrl::quantity)}) {}

    static Column<RecipeMtrlData> form(const char* name, RecipeMtrl RecipeMtrlData::*source, int RecipeMtrl::*field) {
        return {name, [source, field](RecipeMtrlData& row, const char* text) { cells::read(text, row.*source.*field); }};
    }
};
