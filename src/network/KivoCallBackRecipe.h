// The answers about recipes.
#pragma once

#include "network/Request.h"

class KivoCallBackRecipe : public ReplyHandlers<KivoCallBackRecipe> {
public:
    static void processForRecipeList(Row recipes);  // [recipe, level, times made]

    void callBackRecipeList(CommonMap reply);
    void callBackSpecialRecipeList(CommonMap reply);
};
