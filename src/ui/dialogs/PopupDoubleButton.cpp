/*
 * Shows a text and two buttons, and passes true for btn_confirm and false for btn_no to one
 * callback.
 */
#include "ui/dialogs/PopupDoubleButton.h"

#include "data/StringDefineDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

// The callback is stored before `load`, which builds the controls. A subclass's `createControl`
// would not be reached from this constructor.
PopupDoubleButton::PopupDoubleButton(Callback<bool> answered) : m_answered(std::move(answered)) {
    if (load("UI_Resources/Popup_S_5.xml"))
        addText(this, textOf("STR_POPUP_SPECIAL_ITEM"), part(0.5, 0.6),
                {.color = {111, 55, 24, 255}, .box = {240, 40}, .z = 1});
}

void PopupDoubleButton::createControl(UIResource* r) {
    const bool yes = r->id == "btn_confirm";
    if (!yes && r->id != "btn_no") return;
    cUIButtonAction* button = createSpriteButtonAction(r->id.c_str(), "", 10, engine::kWhite, 1);
    if (!button) return;
    addText(button, textOf(yes ? "SCRIPT_SELECT_08" : "SCRIPT_STR_CLOSE"), part(0.5, 0.55));
    button->setTapHandler({this, [this, yes] { m_answered(yes); }});
    // The result is dropped: the call is made for its effect on the button. The id as a name keeps
    // the two buttons' polls apart.
    every(0, {button, [button] { button->isSelected(); }}, r->id);
}

static TourStop stop{"special item", [] { return openPopup(new PopupDoubleButton); }};
