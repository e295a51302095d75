// The special recipes: each level of a recipe is a row.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

struct SpecialRecipeData {
    int index = -1, number = -1, lv = -1;
    int time = 0, timeForCash = 0;   // seconds of making, on a bench bought for gold and for cash
    std::vector<int> needFurniture;  // items that must stand in the shop
    std::string imageName;           // its icon, in "/Icon_Resources/Recipe"
};

class SpecialRecipeDataManager : public TableStore<SpecialRecipeData> {
public:
    static SpecialRecipeDataManager* getInstance() {
        static auto* const instance = new SpecialRecipeDataManager;
        return instance;
    }
    const SpecialRecipeData* getItemById(int recipe) const { return find(&SpecialRecipeData::number, recipe); }
    const SpecialRecipeData* getItemByIdAndLv(int recipe, int level) const {
        return findIf([=](const SpecialRecipeData& row) { return row.number == recipe && row.lv == level; });
    }

private:
    SpecialRecipeDataManager()
        : TableStore("SpecialRecipe.plist", {{"No", &SpecialRecipeData::number},
                                             {"lv", &SpecialRecipeData::lv},
                                             {"cost_time", &SpecialRecipeData::time},
                                             {"cost_time_cash", &SpecialRecipeData::timeForCash},
                                             {"Need_Furniture", &SpecialRecipeData::needFurniture},
                                             {"Image", &SpecialRecipeData::imageName}}) {}
};
