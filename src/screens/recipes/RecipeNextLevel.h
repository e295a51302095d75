// Asks whether a recipe is to reach its next level, and tells what that brings.
//
// Rests with RecipeShelf, which alone asks for it.
#pragma once

#include <cstdint>

#include "screens/recipes/RecipeDPInfo.h"

class CommonAlertPopup;

// Seconds: a special recipe's on its workbench, an ordinary one's on the stand.
int64_t secondsOf(const RecipeDPInfo& recipe);

// Null at the recipe's last level. It takes more gold than the price, so that some is left.
CommonAlertPopup* askForNextLevel(const RecipeDPInfo& recipe);
