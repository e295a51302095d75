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
