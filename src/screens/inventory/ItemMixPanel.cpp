/*
 * Shows one chosen mix and sends it off when the player taps the button. Choosing another rebuilds
 * the whole layer, while a change of amount only refreshes the counts and the price. The panel
 * keeps the mix's ID and looks its row up at each use, so each step has to cope with finding none.
 */
#include "screens/inventory/ItemMixPanel.h"

#include <algorithm>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "state/Cost.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/AmountPicker.h"
#include "ui/Buttons.h"
#include "ui/UIBasePopup.h"

namespace {

constexpr Size kSize{250, 220};
constexpr Color kShort{150, 150, 150, 255}, kLacking{173, 42, 25, 255};

Cost priceOf(const ItemMixData& row, int times) {
    // Widened before multiplying: 50,000 gold times 50,000 is 2.5 billion, more than a 32-bit int
    // holds.
    return {Currency::gold, int64_t{row.gold} * times};
}

int heldFor(const ItemMixData& row) {
    return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kMaterials, row.needed);
}

}  // namespace

ItemMixPanel::ItemMixPanel(UIBasePopup& bag) {
    setSize(kSize);
    m_button = bag.addPictureButton(this, "UI_Resources_Q/Image_Inventory/mix", "", part(0.5, 0.06),
                                    {this, &ItemMixPanel::onBtnMix});
    // Comes after the button is made, because choosing nothing also hides it.
    setSelectMixItem(-1);
}

const ItemMixData* ItemMixPanel::row() const {
    return InventoryItemDataManager::getInstance()->getMixItemByID(m_mix);
}

bool ItemMixPanel::isOutdated() const {
    const ItemMixData* mix = row();
    // m_held is the stock counted when the layer was built. With no mix chosen nothing can be
    // outdated.
    return mix && heldFor(*mix) != m_held;
}

void ItemMixPanel::setSelectMixItem(int mix) {
    m_mix = mix;
    // The old picker and texts hang on this layer and go with it. The picker is held weakly, so it
    // doesn't outlive its layer through this panel.
    if (m_shown) m_shown->removeFromParent();
    m_shown = make<Node>();
    m_shown->setSize(kSize);
    add(m_shown);
    if (m_button) m_button->setVisible(false);
    if (const ItemMixData* chosen = row())
        createMixLayer(*chosen);
    else
        addText(m_shown, textOf("ITEM_MIX_CHOOSE"), part(0.5, 0.5), {.size = 12, .maxWidth = 230});
}

void ItemMixPanel::createMixLayer(const ItemMixData& row) {
    // Builds one side and returns its count label still empty, for showAmount to fill. Without a
    // picture or a material row it returns null, which showAmount allows for.
    const auto side = [this](int material, double x) -> Ptr<Label> {
        const MaterialNeed item({material, 1});
        Sprite* place = addPicture(m_shown, "UI_Resources_Q/Image_Inventory/place", part(x, 0.68));
        if (!place || !item.row) return nullptr;
        addText(place, item.row->name, part(0.5, 1.15), {.size = 12, .maxWidth = 100});
        put(item.icon(42), place, part(0.5, 0.56));
        addText(place, textOf("SCRIPT_STR_HAS_PIECES", item.held), part(0.5, -0.14), {.size = 10, .maxWidth = 100});
        return addText(place, "", part(0.5, 0.15), {.z = 1});
    };
    m_needed = side(row.needed, 0.24);
    m_made = side(row.reward, 0.76);
    addPicture(m_shown, "UI_Resources_Q/Image_Common/arrow_right4", part(0.5, 0.68));
    m_held = heldFor(row);
    // Whole mixes only: 17 held at 5 each give 3. A needed count of zero gives 0 instead of a
    // division by zero, and so hides the button.
    const int most = row.neededCount > 0 ? m_held / row.neededCount : 0;
    if (m_button) m_button->setVisible(most > 0);
    if (most > 0)
        m_amount = addAmountPicker(m_shown, 1, most, part(0.5, 0.32), {this, &ItemMixPanel::showAmount});
    else
        addText(m_shown, textOf("ITEM_MIX_LACKS", std::max(0, row.neededCount - m_held)), part(0.24, 0.42),
                {.size = 10, .color = kLacking, .maxWidth = 100});
    // Fills the labels for the first time. Without a picker they show the counts for a single mix.
    showAmount();
}

void ItemMixPanel::showAmount() {
    const ItemMixData* mix = row();
    if (!mix) return;
    const int times = m_amount ? m_amount->value() : 1;
    if (m_needed) m_needed->setText(std::to_string(mix->neededCount * times));
    if (m_made) m_made->setText(std::to_string(mix->rewardCount * times));
    if (!m_button) return;
    const Cost price = priceOf(*mix, times);
    m_button->setColor(price.canPay() ? engine::kWhite : kShort);
    // The price is a child of the button, so the former one must go or the two would overlap. Grey
    // only marks a price he can't pay; the button still takes the tap, and onBtnMix then offers
    // gold.
    m_button->removeChildren();
    addCost(m_button, price, part(0.5, 0.55), {.size = 13});
}

void ItemMixPanel::onBtnMix() {
    const ItemMixData* mix = row();
    if (!mix || !m_amount) return;
    const int times = m_amount->value();
    if (!priceOf(*mix, times).canPay()) return offerMoney(Currency::gold);
    KivoSendDataItem::callItemMix(mix->id, times);
}
