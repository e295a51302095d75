/*
 * Binds the columns of the two crafting tables, the recipes and the prices of slots, to their
 * records. Most columns map straight to a field; the materials of a slot pack two numbers into one
 * cell and need a reader of their own. Both stores are filled in by the one constructor.
 */
#include "data/recipes/CraftDataManager.h"

namespace {

using R = CraftRecipeData;
using S = CraftSlotExtendData;

// "7^20": twenty of material 7.
Column<S> material(const char* name, size_t place) {
    // The place is captured by value, because the reader is called long after this function has
    // returned.
    return {name, [place](S& row, const char* text) {
                // Starts at -1, the mark for "not given" in these records, so a number that is not
                // read does not pass for a real one.
                std::array<int, 2> pair{-1, -1};
                cells::read(text, pair, "^");
                row.materials[place] = {pair[0], pair[1]};
            }};
}

}  // namespace

// A recipe is found by its No column, not by its index. The three mtrl columns fill parallel
// arrays: the same place in each belongs to the same material.
CraftDataManager::CraftDataManager()
    : m_recipes("CraftRecipe.plist", {{"No", &R::number},
                                      {"req_level", &R::limitLevel},
                                      {"req_fame", &R::limitFame},
                                      {"req_gold", &R::learnGold},
                                      {"mtrl_no", &R::materials},
                                      {"mtrl_kind", &R::materialKinds},
                                      {"mtrl_qty", &R::quantities},
                                      {"cost_time", &R::seconds},
                                      {"making_gold", &R::makingGold},
                                      {"cost_cash", &R::cashPerMinute},
                                      {"rwd_no", &R::reward},
                                      {"rwd_kind", &R::rewardKind},
                                      {"rwd_qty", &R::rewardCount},
                                      {"view", &R::view},
                                      {"name", &R::name},
                                      {"Image", &R::imageName}}),
      m_extensions("CraftSlotExtendTable.plist", {{"Index", &S::slot},
                                                  {"gold", &S::gold},
                                                  {"cash", &S::cash},
                                                  material("mtrl1", 0),
                                                  material("mtrl2", 1),
                                                  material("mtrl3", 2)}) {}
