// The materials of the recipes.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"

class RecipeMtrlManager {
public:
    static RecipeMtrlManager* getInstance() {
        static auto* const instance = new RecipeMtrlManager;
        return instance;
    }
    // A material's icon, fetched if it is not there yet; a vegetable for an unknown one.
    Sprite* createIcon(int material) NOT_BUILT(nullptr);
    void LoadMtrlImage() NOT_BUILT();  // fetches the icons that are not there yet
};
