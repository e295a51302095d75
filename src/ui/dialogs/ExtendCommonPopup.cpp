/*
 * Builds a popup that names a cost and a value before and after, with two buttons that close it.
 * The setters run first and leave each label's place as a part of the popup's size; `layOut` turns
 * these parts into points. `createControl` makes what the layout names and hands each button the
 * callback stored by then, so callbacks must be set before the layout is built.
 */
#include "ui/dialogs/ExtendCommonPopup.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

// The place is a part of the popup's size, which is not known before `layOut`.
ExtendCommonPopup* ExtendCommonPopup::write(Label*& label, const std::string& text, Point at, float size, Color color) {
    // The first call makes the label and fixes its size and colour; later calls change only its
    // text and place.
    if (!label) label = addText(this, text, points(0, 0), {.size = size, .color = color, .z = 1});
    label->setText(text);
    label->setPosition(at);
    return this;
}

ExtendCommonPopup* ExtendCommonPopup::setMessage(const std::string& text, Point part) {
    return write(m_component.message, text, part, 14, engine::kBlack);
}

ExtendCommonPopup* ExtendCommonPopup::setMessageKey(const std::string& key, Point part) {
    return setMessage(textOf(key.c_str()), part);
}

ExtendCommonPopup* ExtendCommonPopup::setCachCost(int cash, Point part) {
    return write(m_component.cashCost, std::to_string(cash), part, 15, engine::kBlack);
}

ExtendCommonPopup* ExtendCommonPopup::setExtendCurrent(int value, Point part) {
    return write(m_component.extendCurrent, std::to_string(value), part, 13, engine::kBlack);
}

ExtendCommonPopup* ExtendCommonPopup::setExtendNext(int value, Point part) {
    return write(m_component.extendNext, std::to_string(value), part, 13, {255, 0, 0, 255});
}

ExtendCommonPopup* ExtendCommonPopup::setPositiveButton(Pressed pressed) {
    m_positiveCallback = std::move(pressed);
    return this;
}

ExtendCommonPopup* ExtendCommonPopup::setNegativeButton(Pressed pressed) {
    m_negativeCallback = std::move(pressed);
    return this;
}

void ExtendCommonPopup::layOut() {
    // Reads each position as a part and writes points back: in a popup of 300 by 200, {0.6, 0.55}
    // becomes 180, 110. A second run would take those points for parts. Labels that were not
    // written are null and are skipped.
    for (Label* label : {m_component.message, m_component.cashCost, m_component.extendCurrent, m_component.extendNext})
        if (label) label->setPosition(part(label->position().x, label->position().y).in(*this));
}

void ExtendCommonPopup::createControl(UIResource* r) {
    // An element with another id gets no control here.
    switch (hashStr(r->id)) {
        case hashStr("sub_pop"): m_component.subPop = createSprite("sub_pop"); break;
        case hashStr("sp_expend"):
            if (Sprite* title = makeSprite(r, this)) title->setPosition(part(0.5, 0.92).in(*this));
            break;
        case hashStr("btn_ok"):
            m_component.okButton = addButton("btn_ok", textOf("SCRIPT_STR_CONFIRM"), m_positiveCallback);
            break;
        case hashStr("btn_cancel"): m_component.cancelButton = addButton("btn_cancel", "", m_negativeCallback); break;
    }
}

engine::Button* ExtendCommonPopup::addButton(const char* id, const std::string& caption, const Pressed& pressed) {
    engine::Button* button = uiutil::ButtonWithResource(resource(id));
    if (!button) return nullptr;
    add(button);
    if (!caption.empty()) addText(button, caption, part(0.5, 0.55), {.size = 14});
    // The handler holds its own copy of the callback, which runs while the popup is still in
    // place. Removal comes last because it may destroy the popup.
    poll(button, {this, [this, pressed] {
                      click();
                      pressed(this);
                      removeFromParent();
                  }});
    return button;
}

static TourStop stop{"extension", [] {
                         return ExtendCommonPopup::create()
                             ->setMessage("Room for one more hero.", {0.5f, 0.7f})
                             ->setCachCost(30, {0.6f, 0.55f})
                             ->setExtendCurrent(5, {0.33f, 0.392f})
                             ->setExtendNext(6, {0.65f, 0.392f})
                             ->show(KivoUtility::floorNode(), Z::popup);
                     }};
