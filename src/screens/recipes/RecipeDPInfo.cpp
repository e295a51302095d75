/*
 * Brings ordinary and special recipe rows into one form, so screens need not know which table a
 * recipe came from. The constructors copy the figures, keep a pointer to the row and add the
 * player's progress; exactly one of the two pointers is set, and later calls choose their table,
 * bag or request by it. MaterialNeed does the same for a single ingredient, joining the amount
 * needed with the amount held.
 */
#include "screens/recipes/RecipeDPInfo.h"

#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/recipes/RecipeInven.h"

// Only the row's address is kept, so the row must outlive this object and its copies. A cost type
// of 0 takes the gold column, and others take the cash column. `done` stays 0 for a level the
// player does not have.
RecipeDPInfo::RecipeDPInfo(const RecipeData& row)
    : recipe(&row),
      name(row.name),
      image(row.imageName),
      number(row.recipeNum),
      level(row.lv),
      levelLimit(row.limitLevel),
      fameLimit(row.limitFame),
      gold(row.price),
      exp(row.exp),
      rewardFame(row.rewardFame),
      cost{currencyFrom0(row.costType), row.costType == 0 ? row.costGold : row.costCash},
      levelUpPrice(row.levelUpPrice),
      needed(row.requiredMakes),
      materials(row.materials) {
    if (const auto* owned = RecipeInven::getInstance()->getRecipe(number, level)) done = owned->makeCount;
}

RecipeDPInfo::RecipeDPInfo(const SpecialRecipeData& row)
    : special(&row),
      name(row.name),
      image(row.imageName),
      number(row.number),
      level(row.lv),
      levelLimit(row.limitLevel),
      fameLimit(row.limitFame),
      gold(row.gold),
      exp(row.exp),
      rewardFame(row.fame),
      cost{currencyFrom0(row.costType), row.cost},
      levelUpPrice(row.levelUpPrice),
      needed(row.requiredMakes),
      materials(row.materials) {
    // Looked up by number alone, unlike the ordinary kind, so each level of a special recipe shows
    // the same count.
    if (const auto* owned = RecipeInven::getInstance()->getSpecialRecipe(number)) done = owned->makeCount;
}

// A missing row gives an empty result, which is also how nextLevel() tells that a recipe is at its
// last level.
std::optional<RecipeDPInfo> RecipeDPInfo::find(bool special, int number, int level) {
    if (special) {
        const auto* row = SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(number, level);
        return row ? std::optional<RecipeDPInfo>(*row) : std::nullopt;
    }
    const auto* row = RecipeManager::getInstance()->getItemByIdAndLv(number, level);
    return row ? std::optional<RecipeDPInfo>(*row) : std::nullopt;
}

bool RecipeDPInfo::isOwned() const {
    const auto* owned = RecipeInven::getInstance();
    // A special recipe counts as owned only at the highest level reached: at level 3, this is true
    // for the row of level 3 and false for level 2. An ordinary one is looked up by its exact
    // level.
    return special ? owned->getMyMaximumLevelById(number, true) == level : owned->getRecipe(number, level) != nullptr;
}

int RecipeDPInfo::heldGoods() const {
    // Goods are counted by recipe number without the level.
    return InventoryItemDataManager::getInstance()->getItemTotalCount(
        special ? InventoryItemData::kSpecialGoods : InventoryItemData::kGoods, number);
}

cKivoIcon* RecipeDPInfo::icon(float size) const {
    return KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", image, {size, size}, {0.5f, 0.5f});
}

void RecipeDPInfo::learn(bool tutorial) const {
    // Only the ordinary request carries the tutorial flag.
    if (special) return KivoSendDataRecipe::callSpecialRecipeLearn(*special);
    KivoSendDataRecipe::callRecipeLearn(*recipe, recipe->costGold, tutorial);
}

void RecipeDPInfo::levelUp() const {
    if (special) return KivoSendDataRecipe::callSpecialRecipeLevelup(*special);
    KivoSendDataRecipe::callRecipeLevelup(*recipe);
}

// The row is looked up only for a number above 0. For an unused place held and needed both stay 0,
// so isShort() is false and it never blocks anything.
MaterialNeed::MaterialNeed(RecipeMtrl need, int type)
    : type(type), id(need.no), row(need.no > 0 ? InventoryItemData(-1, type, need.no, 0).material : nullptr) {
    if (id <= 0) return;
    held = InventoryItemDataManager::getInstance()->getItemTotalCount(type, id);
    needed = need.quantity;
}

std::string MaterialNeed::text() const { return KivoUtility::progressText(held, needed); }

std::string MaterialNeed::name() const {
    return InventoryItemDataManager::getItemNameString(type, id);
}

cKivoIcon* MaterialNeed::icon(float size) const {
    return KivoUtility::createDownloadSprite(InventoryItemDataManager::getFileCDNPathByItemType(type),
                                             InventoryItemDataManager::getFileNameString(type, id), {size, size},
                                             {0.5f, 0.5f});
}

// The position in this list is the number of the order, so entries must not be moved on their own.
std::vector<std::string> recipeSorts() {
    return {textOf("DESC_RECIPE_SORT_01"), textOf("DESC_RECIPE_SORT_02"), textOf("DESC_RECIPE_SORT_03"),
            textOf("DESC_RECIPE_SORT_04")};
}
