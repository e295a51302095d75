/*
 * Tells the player what a mix has given, with a light shining behind the window. The constructor
 * loads the layout and adds the light; createControl() builds the elements and has showResult()
 * fill the window from the mix's row.
 */
#include "screens/inventory/PopupItemMixResult.h"

#include "data/StringDefineDataManager.h"
#include "map/effects/CPopupEffectSprite.h"
#include "screens/market/TradedItem.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupItemMixResult::PopupItemMixResult(int mix, int count) : m_mix(mix), m_count(count) {
    load("UI_Resources_Q/Xml/inventroy_popup.xml");
    auto* light = make<CPopupEffectSprite>();
    light->CreateBgSprite();
    // The same height as the item's icon in showResult(), though measured on the whole popup and
    // not on its window.
    if (Sprite* shine = light->sprite()) shine->setPosition(part(0.5, 0.62).in(*this));
    // The negative order puts the light behind the popup's other children.
    add(light, -1);
}

void PopupItemMixResult::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_yes"):
            addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupItemMixResult::BackToGamePlay});
            break;
        case hashStr("btn_no"): makeButton(r, {this, &PopupItemMixResult::BackToGamePlay}, this); break;
        case hashStr("sp_bg"):
            if (Sprite* window = createSprite("sp_bg")) showResult(*window);
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupItemMixResult::showResult(Node& window) {
    const ItemMixData* mix = InventoryItemDataManager::getInstance()->getMixItemByID(m_mix);
    // An unknown mix leaves the window with its buttons but no result.
    if (!mix) return;
    addItemIcon(&window, InventoryItemData::kMaterials, mix->reward, 72, part(0.5, 0.62));
    // The count is for all the mixes together: a mix that gives 3, made twice, shows 6.
    addText(
        &window,
        textOf("ITEM_MIX_MENT", InventoryItemDataManager::getItemNameString(InventoryItemData::kMaterials, mix->reward),
               mix->rewardCount * m_count),
        part(0.5, 0.37), {.size = 13, .maxWidth = window.size().width * 0.85f});
}

static TourStop stop{"mixed items", [] { return openPopup(new PopupItemMixResult(1, 2), {.tag = Tag::mixResult}); }};
