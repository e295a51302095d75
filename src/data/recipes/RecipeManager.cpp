#include "data/recipes/RecipeManager.h"

#include "core/Format.h"

namespace {

using D = RecipeData;

Column<D> material(const char* name, size_t place, int RecipeMtrl::*field) {
    return {name, [place, field](D& row, const char* text) { cells::read(text, row.materials[place].*field); }};
}

}  // namespace

RecipeManager::RecipeManager()
    : TableStore("recipe.plist", {{"RecipeNum", &D::recipeNum},
                                  {"RecipeName", &D::name},
                                  {"ImageName", &D::imageName},
                                  {"Kind", &D::kind},
                                  {"Job", &D::job},
                                  {"PartsNum", &D::partsNum},
                                  {"lv", &D::lv},
                                  {"Price", &D::price},
                                  {"Exp", &D::exp},
                                  {"selling_qty", &D::sellingQuantity},
                                  {"time_making", &D::makingTime},
                                  {"BattlePower", &D::battlePower},
                                  {"explain", &D::explain},
                                  {"limit_level", &D::limitLevel},
                                  {"LimitFame", &D::limitFame},
                                  {"cost_type", &D::costType},
                                  {"cost_gold", &D::costGold},
                                  {"cost_cash", &D::costCash},
                                  {"req_recipe_no", &D::requiredRecipe},
                                  {"req_recipe_lv", &D::requiredLevel},
                                  {"getfree_cash", &D::freeCash},
                                  {"req_make", &D::requiredMakes},
                                  {"upcost_qty", &D::levelUpPrice},
                                  {"RewardFame", &D::rewardFame},
                                  {"make_cash", &D::finishCash},
                                  {"make_add_cash", &D::finishAddCash},
                                  {"SortNum", &D::sortNum},
                                  {"Group", &D::group},
                                  {"max_level", &D::maxLevel},
                                  {"hapsung", &D::composes},
                                  {"New", &D::isNew},
                                  {"view", &D::view},
                                  material("mtrl1_no", 0, &RecipeMtrl::no),
                                  material("mtrl1_qty", 0, &RecipeMtrl::quantity),
                                  material("mtrl2_no", 1, &RecipeMtrl::no),
                                  material("mtrl2_qty", 1, &RecipeMtrl::quantity),
                                  material("mtrl3_no", 2, &RecipeMtrl::no),
                                  material("mtrl3_qty", 2, &RecipeMtrl::quantity)}) {}

RecipeManager* RecipeManager::getInstance() {
    static auto* const instance = new RecipeManager;
    return instance;
}

std::string RecipeManager::getRecipePartsName(int recipe) const {
    const RecipeData* row = getItemByID(recipe);
    if (!row) return {};
    const std::string file = MakeStr(row->imageName.c_str(), recipe);
    const size_t start = file.find_first_not_of('.');
    if (start == std::string::npos) return {};
    return MakeStr(row->partsNum < 1000 ? "%s_s_recipe_%03d" : "%s_s_recipe_%04d",
                   file.substr(start, file.find('.', start) - start), row->partsNum);
}
