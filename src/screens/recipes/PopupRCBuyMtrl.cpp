/*
 * Shows materials that the player has none of, each with a price button if it is for sale, and one
 * button for the total. open() filters the list, the constructor adds up the prices and loads the
 * layout, and createControl() matches elements to m_missing by their number. No press buys
 * anything here: onSelect() leads on to the mixing popup or to the material shop.
 */
#include "screens/recipes/PopupRCBuyMtrl.h"

#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/recipes/PopupRcMtrlCompose.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

bool isForSale(const RecipeMtrlData& material) {
    constexpr int kFirstNotForSale = 3;
    return material.type < kFirstNotForSale;
}

}  // namespace

PopupRCBuyMtrl* PopupRCBuyMtrl::open(std::vector<const RecipeMtrlData*> materials) {
    constexpr size_t kPlaces = 3;
    // Filtering comes before the cut to three, so a material that he has takes no place: of five
    // with two held, the other three show.
    std::erase_if(materials, [](const auto* one) {
        return !one || InventoryItemDataManager::getInstance()->getItemTotalCount(0, one->mtrlNum) > 0;
    });
    if (materials.size() > kPlaces) materials.resize(kPlaces);
    return materials.empty() ? nullptr : openPopup(new PopupRCBuyMtrl(std::move(materials)));
}

PopupRCBuyMtrl::PopupRCBuyMtrl(std::vector<const RecipeMtrlData*> missing) : m_missing(std::move(missing)) {
    // Has to precede load(), as createControl() reads m_total for the buy button. The entries must
    // not be null, and a negative price counts as 0.
    for (const auto* one : m_missing)
        if (isForSale(*one)) m_total += std::max(0, one->cash);
    load("UI_Resources_brask/Xml/recipe_pop.xml");
    addText(this, textOf("DESC_POPUP_LC_BUY_LMTRL_TEXT01"), part(0.5, 0.84),
            {.size = 12, .maxWidth = size().width * 0.85f});
    addText(this, textOf("DESC_POPUP_LC_BUY_LMTRL_TEXT02"), part(0.5, 0.76),
            {.size = 10, .maxWidth = size().width * 0.85f});
}

void PopupRCBuyMtrl::createControl(UIResource* r) {
    // Numbers start at 0 here; a negative one becomes a huge size_t and fails the test against the
    // size as well.
    const auto place = static_cast<size_t>(r->number());
    const RecipeMtrlData* material = place < m_missing.size() ? m_missing[place] : nullptr;
    switch (hashStr(r->name())) {
        case hashStr("sp_mtrl"):
            if (Sprite* box = material ? createSprite(r->id.c_str()) : nullptr) {
                put(MaterialNeed({material->mtrlNum, 1}).icon(box->size().width * 0.8f), box, part(0.5, 0.5));
                if (!isForSale(*material)) box->setOpacity(0);  // only its picture shows
            }
            break;
        case hashStr("btn_mtrl"):
            if (material && isForSale(*material))
                addCost(makeButton(r, {this, [this, place] { onSelect(place); }}, this),
                        {Currency::cash, std::max(0, material->cash)}, part(0.5, 0.55), {.size = 10});
            break;
        case hashStr("sub_pop"): createSprite("sub_pop"); break;
        case hashStr("btn_close"): makeButton(r, {this, &PopupRCBuyMtrl::BackToGamePlay}, this); break;
        case hashStr("btn_yes"):
            // size() is one past the last place, so onSelect() finds no material and goes to the
            // shop. With a total of 0 there is no button.
            if (m_total > 0)
                addButton(r, textOf("SCRIPT_BUY_SOMETHING", m_total), {this, [this] { onSelect(m_missing.size()); }},
                          11);
            break;
        default: break;
    }
}

// One that can be mixed is mixed; the others are for sale in the material shop.
void PopupRCBuyMtrl::onSelect(size_t place) {
    constexpr int kCanBeMixed = 1;
    const RecipeMtrlData* material = place < m_missing.size() ? m_missing[place] : nullptr;
    // material is a copy of the pointer, so nothing of the popup is read once it is closed.
    BackToGamePlay();
    if (material && material->type == kCanBeMixed)
        openPopup(new PopupRcMtrlCompose(tRecipeComposeKind::compose, *material));
    else if (GameSceneUI* hud = KivoUtility::getGameSceneUI())
        hud->onBtnMtrlShop();
}

static TourStop stop{"missing materials", [] {
                         const auto* materials = RecipeMtrlManager::getInstance();
                         return openPopup(new PopupRCBuyMtrl({materials->getItemByID(3), materials->getItemByID(4)}));
                     }};
