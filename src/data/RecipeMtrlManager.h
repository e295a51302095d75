// The materials of the recipes.
#pragma once

#include "core/NotBuilt.h"

class RecipeMtrlManager {
public:
    static RecipeMtrlManager* getInstance() {
        static auto* const instance = new RecipeMtrlManager;
        return instance;
    }
    void LoadMtrlImage() NOT_BUILT();  // fetches the icons that are not there yet
};
