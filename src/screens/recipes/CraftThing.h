// What a craft recipe makes: its picture, and the questions about it.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Types.h"

struct Cost;
struct CraftRecipeData;

constexpr Color kMissingMaterial{255, 140, 120, 255};  // of its number, on a dark plate

struct CraftPicture {
    std::string folder, file;  // of the downloaded pictures; no file for an unknown thing
};
CraftPicture craftPicture(const CraftRecipeData& recipe);

// At most so large, with the anchor in the middle; null for an unknown thing.
Node* makeCraftPicture(const CraftRecipeData& recipe, Size box);

// Shows the thing with its name and the price, and calls when the player says yes.
void askAboutCraft(const CraftRecipeData& recipe, const std::string& question, const Cost& cost, Callback<> yes);
