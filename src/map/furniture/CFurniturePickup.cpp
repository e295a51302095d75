/*
 * Shows a drink on the counter by hanging its picture on the counter's own sprite, one drink at a
 * time, and makes the bubble for waiting.
 */
#include "map/furniture/CFurniturePickup.h"

#include "core/KivoUtility.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Sprite.h"
#include "map/furniture/ShopFloor.h"

void CFurniturePickup::setRecipeSprite(int recipe) {
    removeRecipeSprite();
    const std::string drink = RecipeManager::getInstance()->getRecipePartsName(recipe);
    // The old drink is already off here, so a recipe without a picture name leaves the counter
    // empty.
    if (drink.empty() || !m_sprite) return;
    // The second picture of the sheet shows it as it is served.
    const auto frames =
        engine::cut(KivoUtility::initTextureDown(KivoUtility::getResourceFilePath("/Images", drink + ".png")), 4, 2);
    if (frames.empty()) return;
    m_recipe = make<Sprite>(frames[1]);
    m_recipe->setPosition(22, 34);
    m_sprite->add(m_recipe);
}

void CFurniturePickup::removeRecipeSprite() { shopfloor::takeOff(m_recipe); }

Sprite* CFurniturePickup::getFurnitureWaitBubble() {
    m_waitBubble = KivoUtility::initSprite("balloon_bg2", "UI_Resources_Q/Image_Care/");
    return m_waitBubble;
}
