/*
 * Finds the picture of an item and the prices it may be traded for, both by kind and id.
 */
#include "screens/market/TradedItem.h"

#include <algorithm>

#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "state/items/InventoryItemDataManager.h"

Node* addItemIcon(Node* parent, int kind, int id, float size, Place place) {
    const std::string file = InventoryItemDataManager::getFileNameString(kind, id);
    if (file.empty()) return nullptr;
    return put(KivoUtility::createDownloadSprite(InventoryItemDataManager::getFileCDNPathByItemType(kind), file,
                                                 {size, size}, {0.5f, 0.5f}),
               parent, place);
}

PriceRange tradePriceOf(int kind, int id) {
    const InventoryItemData item(-1, kind, id, 1);
    // Written for any of the three row types. No row gives 0 to 0, and a most below the least is
    // raised to it: 10 and 0 become 10 to 10.
    const auto range = [](const auto* row) {
        return row ? PriceRange{row->tradeMinCost, std::max(row->tradeMinCost, row->tradeMaxCost)} : PriceRange{};
    };
    return item.recipe ? range(item.recipe) : item.special ? range(item.special) : range(item.material);
}
