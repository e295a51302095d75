// The answers about recipes.
#pragma once

#include "core/NotBuilt.h"
#include "network/Request.h"

class KivoCallBackRecipe : public ReplyHandlers<KivoCallBackRecipe> {
public:
    static void processForRecipeList(Row recipes) NOT_BUILT();  // [recipe, level, times made]
};
