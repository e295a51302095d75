/*
 * Shows one item's icon, name and description in a window laid out by an XML resource. The
 * constructor picks the small or the large layout, and createControl() turns its elements into
 * buttons, pictures and texts by their ids. The kind and id given to the constructor decide all
 * that is shown.
 */
#include "screens/inventory/PopupItemInfo.h"

#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "screens/market/TradedItem.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupItemInfo::PopupItemInfo(bool isSmall, int id, int kind) : m_isSmall(isSmall), m_id(id), m_kind(kind) {
    load(isSmall ? "UI_Resources_Q/Xml/item_popup2.xml" : "UI_Resources_Q/Xml/item_popup.xml");
}

void PopupItemInfo::createControl(UIResource* r) {
    // A passing item, made anew for each element, just to find the recipe, special recipe or
    // material row behind the kind and id.
    const InventoryItemData item(-1, m_kind, m_id, 1);
    switch (hashStr(r->id)) {
        case hashStr("btn_yes"):
            addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupItemInfo::BackToGamePlay});
            break;
        case hashStr("btn_x"): makeButton(r, {this, &PopupItemInfo::BackToGamePlay}, this); break;
        case hashStr("sub_pop"): {
            // The first row found gives the text: recipe, then special recipe, then material. With
            // none of them the window stays without a description.
            const std::string about = item.recipe     ? item.recipe->explain
                                      : item.special  ? item.special->explain
                                      : item.material ? item.material->explain
                                                      : "";
            if (Sprite* window = createSprite("sub_pop"))
                addText(window, about, part(0.64, 0.5),
                        {.size = m_isSmall ? 9.f : 11.f, .box = {window->size().width * 0.5f, 0}});
            break;
        }
        case hashStr("sp_box"):
            if (Sprite* box = createSprite("sp_box")) {
                addItemIcon(box, m_kind, m_id, box->size().height * 0.7f, part(0.5, 0.58));
                // The name needs one of the rows; the icon above is asked for by kind and id
                // alone.
                if (item.recipe || item.special || item.material)
                    addText(box, InventoryItemDataManager::getItemNameString(m_kind, m_id), part(0.5, 0.12),
                            {.size = 10, .maxWidth = box->size().width * 0.95f});
            }
            break;
        // Elements without a case of their own are plain pictures.
        default: createSprite(r->id.c_str());
    }
}

static TourStop stop{"item info", [] {
                         constexpr int kPlanks = 20;
                         return openPopup(new PopupItemInfo(false, kPlanks, InventoryItemData::kOrderedMaterials));
                     }};
