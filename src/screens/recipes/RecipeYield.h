// What a batch brings and how long it takes, with all that the clerks, the furniture and the laboratory add.
#pragma once

#include <cstdint>

#include "screens/recipes/RecipeDPInfo.h"
#include "ui/MadeInCode.h"

class CFurnitureMake;
class CFurnitureSpecialRecipe;

// What is sent when a batch is started. The server adds the rest by itself.
struct RecipeBatch {
    RecipeBatch(const RecipeData& recipe, const CFurnitureMake& machine);
    int count;
    int64_t seconds;
};

// What it is made on, which may be missing: in the recipe book. `kind` is that of the machine's recipes, -1 for any.
struct RecipePlace {
    const CFurnitureMake* machine = nullptr;
    const CFurnitureSpecialRecipe* bench = nullptr;
    int kind = -1;
};

struct RecipeYield {
    struct Figure {
        int64_t value = 0;
        bool isBoosted = false;
    };
    RecipeYield(const RecipeDPInfo& recipe, const RecipePlace& place);

    Figure gold, exp, seconds, count;
};

// A figure that a bonus has raised is green. One without a rim lies on a card as light as that, and gets a ground.
TextLook boosted(TextLook look);

// What a clerk of this skill adds to a batch: whole pieces, and nothing when it is one or less.
int clerksExtra(int count, int percent);
// The item of this furniture is paid for with cash, which makes it better.
bool isCashFurniture(const CFurnitureSpecialRecipe* bench);
// Whether the laboratory's research on factories holds for it, or that on the shop's own machines.
bool isFactoryPlace(int furnitureType, int furnitureKind);
