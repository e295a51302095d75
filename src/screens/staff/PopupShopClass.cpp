/*
 * Shows one of two popups about a shop class, each with its own layout, and fills in the skill the
 * class opens. Confirming the first opens the second for the same class; confirming the second
 * only closes it. The class is held by reference throughout, so its data must outlive both popups.
 */
#include "screens/staff/PopupShopClass.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/ShopClassManager.h"
#include "map/effects/CPopupEffectSprite.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupShopClass::PopupShopClass(POPUP_SHOPCLASS_STATE state, const ShopClassData& shopClass)
    : m_state(state), m_class(shopClass) {
    // The layout has to be loaded before setRegist() or setComplete() runs, since both hang their
    // texts on elements they look up by id.
    const bool isDone = state == shopClassCompleted;
    load(isDone ? "UI_Resources_brask/Xml/class_popup2.xml" : "UI_Resources_brask/Xml/class_popup.xml");
    isDone ? setComplete() : setRegist();
    setPositionCenter();
    if (!isDone) return;
    auto* light = make<CPopupEffectSprite>();
    light->CreateBgSprite();
    put(light, this, part(0.5, 0.5), {0.5f, 0.5f}, -1);
}

void PopupShopClass::createControl(UIResource* r) {
    if (r->id == "btn_yes")
        addButton(r, textOf("DESC_CONFIRM"), {this, &PopupShopClass::onSelectYes}, 13);
    else
        createSprite(r->id.c_str());
}

void PopupShopClass::setRegist() {
    const char* skill = m_class.skill.c_str();
    addText(element("sp_text"),
            m_class.skill + " " + textOf("DESC_POPUP_SHOPCLASS_REGIEST_TEXT1") + "\n" +
                textOf("DESC_POPUP_SHOPCLASS_REGIEST_TEXT2") + "\n" +
                textOf("DESC_POPUP_SHOPCLASS_REGIEST_TEXT3", skill),
            part(0.5, 0.5), {.size = 10});
}

void PopupShopClass::setComplete() {
    Node* frame = element("sp_bg");
    addText(frame, m_class.skill + " " + textOf("DESC_POPUP_SHOPCLASS_COMPLETE_TEXT1"), points(148, 55));
    addPicture(frame, "UI_Resources_Q/Image_Class/" + m_class.gradeImage, points(148, 131));
}

void PopupShopClass::onSelectYes() {
    // The next popup is opened before this one closes, while m_class can still be read from this
    // object.
    if (m_state == shopClassRegistered) openPopup(new PopupShopClass(shopClassCompleted, m_class));
    BackToGamePlay();
}

namespace {

// Takes the first class that names a skill, as both texts begin with it. Without such a class it
// opens nothing and returns null.
Node* openFor(POPUP_SHOPCLASS_STATE state) {
    const ShopClassData* first =
        ShopClassManager::getInstance()->findIf([](const ShopClassData& one) { return !one.skill.empty(); });
    return first ? openPopup(new PopupShopClass(state, *first)) : nullptr;
}

}  // namespace

static TourStop registered{"shop class opens something", [] { return openFor(shopClassRegistered); }};
static TourStop completed{"shop class has opened it", [] { return openFor(shopClassCompleted); }};
