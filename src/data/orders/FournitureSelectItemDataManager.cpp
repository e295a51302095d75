/*
 * Keeps the goods that orders may ask for, one table per level, and picks from them by difficulty,
 * by reward or for lent heroes. Each table is read when its level is first asked for and then
 * stays in m_levels. The lookups hand out pointers into that store, so its lists must not change
 * once they are filled.
 */
#include "data/orders/FournitureSelectItemDataManager.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/Player.h"
#include "data/items/ItemType.h"
#include "data/recipes/RecipeMtrlManager.h"

namespace {

using D = FournitureSelectItemData;

// Levels 0 to 99 can have a table.
constexpr int kMostLevels = 100;

// Builds one item from its row. The level comes from the caller, as it is part of the file's name.
D read(const QZStrDict& row, int level) {
    const auto* materials = RecipeMtrlManager::getInstance();
    D item;
    item.level = level;
    item.difficulty = row.number("difficulty", -1);
    item.mtrlId = row.number("mtrl", -1);
    item.kind = row.number("kind", -1);
    item.minCount = row.number("mtrl_min", -1);
    // The maximum is never below the minimum: without "mtrl_max", or with a smaller one, both are
    // equal.
    item.maxCount = std::max(item.minCount, row.number("mtrl_max", item.minCount));
    item.rewardGold = row.number("rwd_gold", -1);
    item.rewardExp = row.number("rwd_exp", -1);
    item.selectPoint = row.number("select_point", -1);
    item.cash = row.number("cash", -1);
    item.rewardDispatch = row.number("rwd_dispatch");
    const bool isProduct = ItemType::isGoods(item.kind);
    // The recipe materials are asked only about things that are not products, and a product's
    // order group is simply its kind.
    item.isOre = !isProduct && materials->IsOre(item.mtrlId);
    item.orderGroup = isProduct ? item.kind : materials->getOrderGroupNumByID(item.mtrlId);
    return item;
}

}  // namespace

FournitureSelectItemDataManager* FournitureSelectItemDataManager::getInstance() {
    static auto* const manager = new FournitureSelectItemDataManager;
    return manager;
}

// Gives a level's items, reading their file the first time. The entry is made before the file is
// read, so a level whose file can't be read stays as an empty list and is not tried again. Adding
// further levels doesn't move the lists in a std::map, so earlier pointers stay valid.
const FournitureSelectItemDataManager::Items& FournitureSelectItemDataManager::ofLevel(int level) const {
    // Such a level gets a shared empty list and leaves no entry in the map.
    if (level < 0 || level >= kMostLevels) {
        static const Items none;
        return none;
    }
    const auto [place, isNew] = m_levels.try_emplace(level);
    if (isNew)
        if (const auto table = KivoUtility::getListFromXml(
                MakeStr("%s/Plist/order_mtrl_%d.plist", KivoUtility::getRootPath(true), level)))
            for (const QZStrDict& row : *table) place->second.push_back(read(row, level));
    return place->second;
}

// Items with a select point of 0 are never chosen, and those of kind -1 have no kind set, so both
// are left out.
std::vector<const D*> FournitureSelectItemDataManager::getListByLevelAndDiffcult(int difficulty) const {
    std::vector<const D*> fits;
    for (const D& item : ofLevel(player::level()))
        if (item.selectPoint != 0 && item.kind != -1 && item.difficulty == difficulty) fits.push_back(&item);
    return fits;
}

// Narrows the items of difficulty 3 at the player's level to those marked with 1 for lent heroes.
std::vector<const D*> FournitureSelectItemDataManager::getItemListForRentReward() const {
    constexpr int kSpecialOrders = 3;
    auto fits = getListByLevelAndDiffcult(kSpecialOrders);
    std::erase_if(fits, [](const D* item) { return item->rewardDispatch != 1; });
    return fits;
}

// Looks through all levels read so far, from the lowest up. An item with the same gold and exp
// wins at once; otherwise the first with the right kind and material is given, whatever its
// rewards. Null means that no level read so far has it.
const D* FournitureSelectItemDataManager::getItemByKindAndId(int kind, int material, int gold, int exp) const {
    // Called only to have this level's table read before the search.
    ofLevel(player::levelInView());
    const D* any = nullptr;
    for (const auto& [level, items] : m_levels)
        for (const D& item : items) {
            if (item.kind != kind || item.mtrlId != material) continue;
            if (item.rewardGold == gold && item.rewardExp == exp) return &item;
            if (!any) any = &item;
        }
    return any;
}
