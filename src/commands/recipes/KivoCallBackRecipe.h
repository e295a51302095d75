// The answers about recipes.
#pragma once

#include "network/Request.h"

// The handlers take the server's data and the echo of the request from one reply, and change
// nothing unless that reply is ok.
class KivoCallBackRecipe : public ReplyHandlers<KivoCallBackRecipe> {
public:
    // Needs no reply, so rows that came with another answer can be handed in, too. The caller has
    // to check for success; anything but a list is ignored.
    static void processForRecipeList(Row recipes);  // [recipe, level, times made]

    void callBackRecipeList(CommonMap reply);
    void callBackRecipeLearn(CommonMap reply);
    void callBackRecipeLevelup(CommonMap reply);
    void callBackSpecialRecipeList(CommonMap reply);
    void callBackSpecialRecipeLearn(CommonMap reply);
    void callBackSpecialRecipeLevelup(CommonMap reply);
    void callBackRecipeMtrlList(CommonMap reply);
    void callBackRecipeMtrlBuy(CommonMap reply);
    void callBackRecipeMtrlCompose(CommonMap reply);
    // The echo holds the kind of reward and the set, the data what is given.
    void callBackRecipeReward(CommonMap reply);      // of a whole set
    void callBackRewardSetList(CommonMap reply);

    // --- Crafting (KivoCallBackRecipeCraft.cpp)
    void callBackCraftRecipeLearn(CommonMap reply);  // all that is learned
    void callBackCraftSlotState(CommonMap reply);
    void callBackCraftSlotBuy(CommonMap reply);
    void callBackCraftMakingList(CommonMap reply);
    void callBackCraftMakeStart(CommonMap reply);
    void callBackCraftMakeComplete(CommonMap reply);
};
