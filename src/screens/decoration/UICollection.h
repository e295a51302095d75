// The sets of recipes that the player collects, and their rewards.
#pragma once

#include "core/News.h"
#include "state/recipes/RecipeSetManager.h"
#include "ui/NotBuiltScreen.h"

class UICollection : public NotBuiltScreen {
public:
    UICollection() : NotBuiltScreen("UICollection") {
        news::hear<RecipeSetRewarded>({this, &UICollection::complete});
    }

private:
    void complete() NOT_BUILT();
};
