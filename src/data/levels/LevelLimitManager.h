// The level at which each kind of furniture and of recipe unlocks.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include "data/TableStore.h"

struct LevelLimitFurnitureData {
    int kind = 500, level = -1;
};
struct LevelLimitRecipeData {
    int kind = -1, level = -1;
};

class LevelLimitManager {
public:
    static LevelLimitManager* getInstance();

    const LevelLimitFurnitureData* getFrunitureItemByKind(int kind) const {
        return m_furniture.find(&LevelLimitFurnitureData::kind, kind);
    }
    const LevelLimitRecipeData* getRecipeItemByKind(int kind) const {
        return m_recipes.find(&LevelLimitRecipeData::kind, kind);
    }

private:
    TableStore<LevelLimitFurnitureData> m_furniture{
        "unlock_furniture.plist",
        {{"KindNum", &LevelLimitFurnitureData::kind}, {"level", &LevelLimitFurnitureData::level}}};
    TableStore<LevelLimitRecipeData> m_recipes{
        "unlock_recipe.plist", {{"KindNum", &LevelLimitRecipeData::kind}, {"level", &LevelLimitRecipeData::level}}};
};

inline LevelLimitManager* LevelLimitManager::getInstance() {
    static LevelLimitManager* const manager = new LevelLimitManager;
    return manager;
}
