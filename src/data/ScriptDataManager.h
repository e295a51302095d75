// The recipes and the clothes, for scripted content.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include "core/Engine.h"
#include "data/recipes/RecipeManager.h"
#include "data/staff/CostumeManager.h"

class ScriptDataManager : public Ref {
public:
    ScriptDataManager() { loadAllData(); }
    void loadAllData() {
        m_recipes = RecipeManager::getInstance();
        m_costumes = CostumeManager::getInstance();
    }
    const RecipeManager& recipes() const { return *m_recipes; }
    const CostumeManager& costumes() const { return *m_costumes; }

private:
    const RecipeManager* m_recipes = nullptr;
    const CostumeManager* m_costumes = nullptr;
};
