/*
 * Draws the small parts of the recipe book: a member's dish, its name plate, and an entry of the
 * wheel. Each loads a layout and lets createControl pick the elements that suit its recipe or set;
 * the rest are left out. The recipe must be set before load, which leads to createControl. The
 * dish and the plate refer to the recipe, while an entry of the wheel holds its own copy of the
 * set's record.
 */
#include "screens/decoration/UICollectionDP.h"

#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "ui/MadeInCode.h"

// Those are served on a plate.
static bool isCrafted(const RecipeData& recipe) {
    constexpr int kFirst = 12, kLast = 14;
    return recipe.kind >= kFirst && recipe.kind <= kLast;
}

UICollectionDP::UICollectionDP(const RecipeData& recipe, Point at) : m_recipe(recipe) {
    constexpr Color kMissing{172, 172, 172, 255};
    load("UI_Resources/collection_dish.xml");
    setPosition(at);
    cKivoIcon* food =
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", recipe.imageName, {40, 40}, {0.5f, 0.5f}), this,
            isCrafted(recipe) ? points(54, 63) : points(62.7, 51.75), {0.5f, 0.5f}, 415);
    if (RecipeManager::getRecipeState(&recipe) != RecipeManager::kOwned) food->setColor(kMissing);
}

void UICollectionDP::createControl(UIResource* r) {
    const bool isPlate = r->id == "plate_c";
    // Kinds 12 to 14 get plate_c and nothing else of the layout; other kinds get everything but
    // plate_c.
    if (isPlate == isCrafted(m_recipe)) createSprite(r->id.c_str());
}

UICollectionNameDP::UICollectionNameDP(const RecipeData& recipe, Point at) : m_recipe(recipe) {
    load("UI_Resources_brask/Xml/collection_name.xml");
    setPosition(at);
}

void UICollectionNameDP::createControl(UIResource* r) {
    // In the order of the levels 1 to 4: a recipe of level 2 gets icon_it. Any other level is kept
    // from the array by the range check and gets no icon.
    constexpr const char* kKinds[] = {"icon_normal", "icon_it", "icon_secret", "icon_legend"};
    if (r->id != "plate") {
        if (m_recipe.lv >= 1 && m_recipe.lv <= 4 && r->id == kKinds[m_recipe.lv - 1]) createSprite(r->id.c_str());
        return;
    }
    Sprite* plate = createSprite("plate");
    const TextLook look{.size = 10, .color = engine::kWhite, .maxWidth = 78, .anchor = {0, 0.5f}};
    addText(plate, m_recipe.name, part(0.34, 0.52), look);
    addText(plate, textOf("DESC_RIDER_LEVEL", m_recipe.limitLevel), part(0.04, 0.52),
            {.size = 9, .color = engine::kWhite, .maxWidth = 24, .anchor = {0, 0.5f}});
}

void CStorePicker::createControl(UIResource* r) {
    const bool isLegend = m_set.setData->isLegendary;
    // The first case that holds wins: reward taken, set whole, new, legendary. A whole set that is
    // also new shows "reward"; a new legendary one gets neither "new" nor "legend".
    const char* badge = m_set.isRewarded()    ? "complete"
                        : m_set.isCompleted() ? "reward"
                        : m_set.isNew         ? (isLegend ? "" : "new")
                        : isLegend            ? "legend"
                                              : "";
    if (r->id == "box")
        addText(createSprite("box"), m_set.setData->name, part(0.5, 0.5),
                {.size = 11, .color = {64, 31, 12, 255}, .maxWidth = 92});
    else if (r->id == badge) createSprite(badge);
}
