#include "data/recipes/SpecialRecipeDataManager.h"

namespace {

using D = SpecialRecipeData;

Column<D> material(const char* name, size_t place, int RecipeMtrl::*field) {
    return {name, [place, field](D& row, const char* text) { cells::read(text, row.materials[place].*field); }};
}

}  // namespace

SpecialRecipeDataManager::SpecialRecipeDataManager()
    : TableStore("SpecialRecipe.plist", {{"No", &D::number},
                                         {"lv", &D::lv},
                                         {"name", &D::name},
                                         {"Image", &D::imageName},
                                         {"req_level", &D::limitLevel},
                                         {"req_fame", &D::limitFame},
                                         {"cost_kind", &D::costType},
                                         {"cost_qty", &D::cost},
                                         {"upcost_make", &D::requiredMakes},
                                         {"upcost_qty", &D::levelUpPrice},
                                         {"cost_time", &D::time},
                                         {"cost_time_cash", &D::timeForCash},
                                         {"cost_time_cash_percent", &D::timeSavedForCash},
                                         {"cost_cash", &D::finishCash},
                                         {"cost_add_cash", &D::finishAddCash},
                                         {"rwd_gold", &D::gold},
                                         {"rwd_exp", &D::exp},
                                         {"rwd_Fame", &D::fame},
                                         {"rwd_qty", &D::count},
                                         {"rwd_qty_cash", &D::moreForCash},
                                         {"Need_Furniture", &D::needFurniture},
                                         material("mtrl1_no", 0, &RecipeMtrl::no),
                                         material("mtrl1_qty", 0, &RecipeMtrl::quantity),
                                         material("mtrl2_no", 1, &RecipeMtrl::no),
                                         material("mtrl2_qty", 1, &RecipeMtrl::quantity),
                                         material("mtrl3_no", 2, &RecipeMtrl::no),
                                         material("mtrl3_qty", 2, &RecipeMtrl::quantity)}) {}

SpecialRecipeDataManager* SpecialRecipeDataManager::getInstance() {
    static auto* const instance = new SpecialRecipeDataManager;
    return instance;
}
