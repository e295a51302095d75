/*
 * Lets the player choose how many goods to take off a stand and sends the request. The constructor
 * builds the layout and adds a picker with an upper limit; onBtnYes then tests the choice against
 * the stand's present state, as the sale goes on while the popup is open. addGoodsName is shared
 * with PopupDPItemQuickSell.
 */
#include "screens/decoration/PopupSlider.h"

#include <algorithm>

#include "commands/recipes/KivoSendDataStand.h"
#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/AmountPicker.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"

void addGoodsName(Node* frame, const RecipeData* recipe, int level) {
    if (!frame || !recipe) return;
    constexpr Color kSoft{116, 93, 67, 255};
    // The name is held to 95% of the frame, so a frame 200 wide leaves it 190.
    addText(frame, recipe->name, part(0.5, 0.3), {.size = 15, .color = kSoft, .maxWidth = frame->size().width * 0.95f});
    addText(frame, MakeStr("Lv.%d", level), part(0.06, 0.779), {.size = 13, .color = kSoft, .anchor = {0, 0.5f}});
}

PopupSlider::PopupSlider(FurnitureFuncStand& stand)
    : m_stand(&stand), m_recipe(RecipeManager::getInstance()->getItemByID(stand.recipeId())) {
    load("UI_Resources_Q/Xml/display_popup2.xml");
    const int left = stand.getRemainCntBySimulation();
    m_amount =
        addAmountPicker(this, 0, std::max(0, left == stand.getMakeCntForDB() ? left - 1 : left), part(0.5, 0.36));
    // Ties the picker to the confirm button, which exists only after load.
    m_amount->isFor(element<cUIButton>("btn_yes"));
}

void PopupSlider::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_x"): makeButton(r, {this, &PopupSlider::BackToGamePlay}, this); break;
        case hashStr("btn_no"):
            addButton(r, textOf("SCRIPT_STR_CANCEL"), {this, &PopupSlider::BackToGamePlay}, 11);
            break;
        case hashStr("btn_yes"): addButton(r, textOf("SCRIPT_STR_TAKE_OUT"), {this, &PopupSlider::onBtnYes}, 11); break;
        case hashStr("dummy"):
            if (Sprite* place = createSprite("dummy"); place && m_recipe)
                put(KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", m_recipe->imageName, place->size(),
                                                      {0.5f, 0.5f}),
                    place, part(0.5, 0.5));
            break;
        case hashStr("sp_count"):
            // The number is the size of the whole batch, not what is left of it.
            addText(createSprite("sp_count"), textOf("POPUP_RECIEP_DP_QUICK_SELL_06", m_stand->getMakeCntForDB()),
                    part(0.5, 0.5), {.size = 13, .color = {67, 53, 33, 255}, .maxWidth = 134});
            break;
        case hashStr("sp_name"): addGoodsName(createSprite("sp_name"), m_recipe, m_stand->recipeLevel()); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupSlider::onBtnYes() {
    if (!m_stand || !m_stand->isOnSale()) return BackToGamePlay();  // all of it was sold meanwhile
    // The picker's limit dates from the opening, so what would stay is worked out anew from the
    // stand's stored count. With 8 chosen and 5 remaining it is -3, and nothing is sent.
    const int count = m_amount->value(), left = m_stand->getRemainCntForDB() - count;
    if (count < 1 || left < 0) return;
    // The bag is tested before the request. If the goods don't fit, the popup stays open behind
    // the notice, and a smaller number can be tried.
    if (!InventoryItemDataManager::getInstance()->checkCanRecipeTake(m_stand->recipeId(), count))
        return tell(textOf("POPUP_MENT_NEED_MORE_INVEN"));
    KivoSendDataStand::callStandRecipeTake(m_stand->getKeyForDB(), m_stand->getM_objectID(), count, left);
    BackToGamePlay();
}
