// One level of a recipe, ordinary or special, as all recipe screens show it, with what the player has of it.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/recipes/RecipeManager.h"
#include "state/Cost.h"

class cKivoIcon;
struct RecipeMtrlData;
struct SpecialRecipeData;

struct RecipeDPInfo {
    explicit RecipeDPInfo(const RecipeData& row);
    explicit RecipeDPInfo(const SpecialRecipeData& row);
    // The row of this number and level; nothing when the table lacks it.
    static std::optional<RecipeDPInfo> find(bool special, int number, int level);
    std::optional<RecipeDPInfo> nextLevel() const { return find(special, number, level + 1); }

    bool isSpecial() const { return special; }
    bool isOwned() const;               // at just this level
    int heldGoods() const;              // the player has so many finished ones
    cKivoIcon* icon(float size) const;  // its picture, with the anchor in the middle

    void learn(bool tutorial) const;  // the request for it
    void levelUp() const;             // to this level

    const RecipeData* recipe = nullptr;  // one of these
    const SpecialRecipeData* special = nullptr;

    std::string name, image;
    int number = 0, level = 0;
    int levelLimit = 0, fameLimit = 0;  // what the player needs to learn it
    int gold = 0, exp = 0, rewardFame = 0;
    Cost cost;                 // of learning it
    int levelUpPrice = 0;      // gold
    int needed = 0, done = 0;  // batches for the next level; below 1 needed: there is none
    std::array<RecipeMtrl, 3> materials;
};

std::vector<std::string> recipeSorts();  // the orders in which lists of recipes can stand, by their numbers

// One of the things that something needs, and how much of it the player has. Most are materials; `type` is the kind in
// the bag.
struct MaterialNeed {
    MaterialNeed(RecipeMtrl need, int type = 0);
    bool isShort() const { return held < needed; }
    std::string text() const;           // "3/5"
    std::string name() const;
    cKivoIcon* icon(float size) const;  // with the anchor in the middle

    const int type, id;
    const RecipeMtrlData* row;  // null for finished goods, and for a place that is not used
    int held = 0, needed = 0;
};
