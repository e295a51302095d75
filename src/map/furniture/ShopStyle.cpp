// What the shop's furniture sells and makes, for its style.
#include <set>

#include "core/Order.h"
#include "data/recipes/RecipeManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncDessert.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "state/recipes/NGameData.h"
#include "state/recipes/RecipeSetManager.h"

namespace {

// Looks the recipe up by its number alone; the level on the piece plays no part.
const RecipeData* displayed(const FurnitureSelling& piece) {
    return RecipeManager::getInstance()->getItemByID(piece.recipeId());
}

// What a machine is making, or has made and still holds; null when that is nothing.
const RecipeData* underWay(const Furniture* piece) {
    // A main oven is settled here, even when it holds nothing, and never reaches the test for the
    // other machines below.
    if (const auto* oven = dynamic_cast<const CFurnitureMake*>(piece); oven && oven->isMainFurniture())
        return oven->getMakeCnt() > 0
                   ? RecipeManager::getInstance()->getItemByIdAndLv(oven->getRcpId(), oven->getRcpLv())
                   : nullptr;
    const auto* machine = dynamic_cast<const FurnitureFuncMake*>(piece);
    return machine && machine->recipeMake() && machine->recipeMake()->count > 0 ? machine->recipeMake()->recipe
                                                                               : nullptr;
}

}  // namespace

// Goes through the pieces in the manager's order and keeps duplicates: two stands with the same
// recipe give two entries.
NGameData::Recipes NGameData::getServiceStyleList() {
    Recipes list;
    const auto add = [&](const RecipeData* recipe) {
        if (recipe) list.push_back(recipe);
    };
    for (Furniture* piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList()) {
        const auto* selling = dynamic_cast<FurnitureSelling*>(piece);
        // Any other kind of selling piece is left out, though it may still count below as a
        // machine.
        const bool sells = dynamic_cast<FurnitureFuncStand*>(piece) || dynamic_cast<FurnitureFuncDessert*>(piece);
        // Unlike in the set bonus below, a stand that is sold out, with 0 remaining, does not
        // count here.
        if (sells && selling->getRemainCntForDB() > 0) add(displayed(*selling));
        add(underWay(piece));
    }
    return list;
}

int NGameData::getLicenceSetBonusRate(int recipe, bool isGroup) const {
    const RecipeSetData* set = RecipeSetManager::getInstance()->getItemByRecipeID(recipe);
    // A recipe that belongs to no set earns no bonus.
    if (!set) return 0;
    // Being a set, it counts a recipe once however many pieces hold it. With slots 101, 102 and 0,
    // two stands that both sell 101 make one match.
    std::set<int> keys;
    for (Furniture* piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList()) {
        // A stand that has sold out counts until its takings are collected.
        if (const auto* stand = dynamic_cast<FurnitureFuncStand*>(piece); stand && stand->getRemainCntForDB() >= 0)
            if (const RecipeData* one = displayed(*stand)) keys.insert(one->group > 0 ? one->group : one->recipeNum);
        if (const RecipeData* one = underWay(piece)) keys.insert(isGroup ? one->group : one->recipeNum);
    }
    // Slots of 0 or less are passed over, so a key of 0, from a recipe without a group, never
    // matches.
    const auto matches =
        std::count_if(set->recipes.begin(), set->recipes.end(), [&](int slot) { return slot > 0 && keys.count(slot); });
    return getLicenceSetBonusRateByShopStyle({set, static_cast<int>(matches)});
}
