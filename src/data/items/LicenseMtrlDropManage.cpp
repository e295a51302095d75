#include "data/items/LicenseMtrlDropManage.h"

#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "state/recipes/RecipeInven.h"

namespace {

using D = LicenseMtrlDropData;

}  // namespace

LicenseMtrlDropManage::LicenseMtrlDropManage()
    : TableStore("dropBase.plist", {{"lowlevel", &D::lowLevel},
                                    {"uplevel", &D::upLevel},
                                    {"myChance", &D::ownChance},
                                    {"friendChance", &D::friendChance},
                                    {"random", &D::random},
                                    {"have", &D::have}}) {}

LicenseMtrlDropManage* LicenseMtrlDropManage::getInstance() {
    static auto* const instance = new LicenseMtrlDropManage;
    return instance;
}

const RecipeMtrlData* LicenseMtrlDropManage::getDropItemByLevel(int level, tItemDrop where) const {
    const auto rows = findAllIf([=](const D& row) { return row.lowLevel <= level && level <= row.upLevel; });
    if (rows.empty()) return nullptr;
    const D& drop = *rows.back();
    if (randomPercent() >= (where == tItemDrop::ownShop ? drop.ownChance : drop.friendChance)) return nullptr;
    return RecipeMtrlManager::getInstance()->getItemByID(getItemIdNumber(drop));
}

int LicenseMtrlDropManage::getItemIdNumber(const LicenseMtrlDropData& drop) {
    constexpr int kWithoutRecipes = 1, kLatestLevels = 7, kFound = 16;  // a material, levels, a sound
    std::vector<int> materials;
    if (const int kind = randomPercent(); kind < drop.random) {
        for (const RecipeMtrlData& row : RecipeMtrlManager::getInstance()->all()) materials.push_back(row.mtrlNum);
    } else {
        const auto recipes = RecipeInven::getInstance()->getListByKind(-1);
        int lowest = 0;
        if (kind >= drop.random + drop.have)
            for (const RecipeData* recipe : recipes) lowest = std::max(lowest, recipe->limitLevel - kLatestLevels + 1);
        for (const RecipeData* recipe : recipes)
            if (lowest == 0 || recipe->limitLevel >= lowest)
                materials.insert(materials.end(), recipe->mtrl.begin(), recipe->mtrl.end());
    }
    const int* found = pick(materials);
    if (!found) return kWithoutRecipes;
    if (*found > 0) KivoSoundManager::getInstance()->PlaySoundEffecIdx(kFound);  // recipes may leave places empty
    return *found;
}
