/*
 * Builds the standard question window and its extras: cost bars, a material icon and the height of
 * the buttons. The constructor loads one of three layouts, and createControl picks from it the
 * buttons that fit the button type. Popups made with the default constructor have button type 0
 * and get none of these buttons. The extras are measured against the popup's size, so the layout
 * has to be loaded before them, except for the cost bar that placeCostBar can move later.
 */
#include "ui/dialogs/CommonPopup.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Sprite.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"

namespace {

// Indexed by COMMONPOPUP_SIZE_TYPE, so the order must follow that enum.
constexpr const char* kLayouts[] = {"UI_Resources_Q/Xml/farm_popup5.xml", "UI_Resources_Q/Xml/farm_popup4.xml",
                                    "UI_Resources_Q/Xml/popup2.xml"};
constexpr const char* kBar = "UI_Resources_Q/Image_Manage/pn_cost3";

}  // namespace

CommonPopup::CommonPopup(int buttonType, int sizeType, KivoSpriteTouch::TapHandler selected)
    : m_selected(std::move(selected)), m_buttonType(buttonType) {
    // Has to be settled before load, because createControl hands m_selected to the button. While
    // this constructor runs, virtual calls end in CommonPopup's own createControl, not in a
    // derived one.
    if (!m_selected) m_selected = {this, &CommonPopup::onBtnYes};
    if (sizeType >= kSmall && sizeType <= kWide) load(kLayouts[sizeType]);
    setPositionCenter();
}

void CommonPopup::createControl(UIResource* r) {
    const bool asks = m_buttonType == kYesNo;
    switch (hashStr(r->id)) {
        case hashStr("sub_pop"): createSprite("sub_pop"); break;
        case hashStr("btn_ok"):
            if (asks) m_btnYes = addButton(r, textOf("SCRIPT_STR_YES"), m_selected);
            break;
        case hashStr("btn_cancel"):
            if (asks) m_btnNo = addButton(r, textOf("SCRIPT_STR_NO"), {this, &CommonPopup::onBtnNo});
            break;
        case hashStr("btn_confirm"):
            if (m_buttonType == kConfirm) m_btnYes = addButton(r, textOf("SCRIPT_STR_CONFIRM"), m_selected);
            break;
    }
}

void CommonPopup::onBtnYes() { m_yesCallback ? m_yesCallback(this) : BackToGamePlay(); }
void CommonPopup::onBtnNo() { m_noCallback ? m_noCallback(this) : BackToGamePlay(); }

// With a popupCount of 2 or more the HUD is not asked back, whatever m_restoreHud says.
void CommonPopup::BackToGamePlay() { BackToGamePlayWithIconControl(popupCount < 2 && m_restoreHud); }

void CommonPopup::onExit() {
    // m_btnYes, m_btnNo and m_costBar point at children, so they must not be used after this.
    removeChildren();
    UISwallowPopup::onExit();
}

CommonPopup* CommonPopup::setCostBar(const Cost& cost, float yOffset) {
    // Remembered so that placeCostBar can move it; after a second call only the newer bar is
    // moved.
    Node* bar = m_costBar = addPicture(this, kBar, points(0, 0), {0.5f, 0.5f}, 1);
    m_costOffset = yOffset;
    placeCostBar();
    addText(bar,
            cost.currency == Currency::cash ? textOf("POPUP_NEED_CASH_VALUE", cost.amount)
                                            : KivoUtility::getPriceString(cost.amount),
            part(0.5, 0.5));
    addPicture(bar, cost.icon(), part(0.1, 0.5), {0.5f, 0.5f}, 1);
    return this;
}

void CommonPopup::placeCostBar() {
    // In a popup 200 high with an offset of 10, the bar stands at 86 + 10 = 96.
    if (m_costBar) m_costBar->setPosition({175, size().height * 0.43f + m_costOffset});
}

// This bar is not kept in m_costBar, so it stays at the given point when the popup gets its size.
CommonPopup* CommonPopup::setCostBar(const Cost& cost, Point at) {
    Node* bar = addPicture(this, kBar, points(at.x, at.y), {0.5f, 0.5f}, 1);
    addText(bar,
            cost.currency == Currency::gold
                ? textOf("SCRIPT_STR_GOLD_VALUE_STR", KivoUtility::getPriceString(cost.amount))
                : textOf("POPUP_NEED_CASH_VALUE", cost.amount),
            part(0.97, 0.5), {.anchor = {1, 0.5f}});
    addPicture(bar, cost.icon(), part(0.5, 0.5), {0.5f, 0.5f}, 1);
    addText(bar, "COST", part(0.05, 0.5), {.anchor = {0, 0.5f}});
    return this;
}

CommonPopup* CommonPopup::setMtrlIcon(int material, int count) {
    constexpr const char* kFolder = "/Icon_Resources/Rmtrl";
    const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(material);
    // Without a row or an image file only the icon is left out; the bar and the count still
    // appear.
    if (row && KivoUtility::isExistFile(kFolder, row->image))
        if (Sprite* icon = KivoUtility::initKivoSpriteDown(KivoUtility::getResourceFilePath(kFolder, row->image))) {
            icon->setPosition(part(0.5, 0.55).in(*this));
            add(icon);
        }
    Node* bar = addPicture(this, kBar, points(155, size().height * 0.418f), {0, 0});
    addText(bar, std::to_string(count), part(0.5, 0.5), {.color = engine::kWhite});
    return this;
}

void CommonPopup::setBtnYPosRate(float rate) {
    for (Node* button : {m_btnYes, m_btnNo}) {
        if (!button) continue;
        // With a height of 200, a rate of 0.1 and a single button 40 high, y is 20 + 20 = 40,
        // which puts its lower edge at 20. Yes and no would get 20 as their middle.
        const float middle = m_buttonType == kConfirm ? button->size().height / 2 : 0;
        button->setY(size().height * rate + middle);
    }
}
