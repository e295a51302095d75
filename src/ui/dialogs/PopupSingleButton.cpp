/*
 * Shows a heading, a text and one button, which calls back and leaves the popup open.
 */
#include "ui/dialogs/PopupSingleButton.h"

#include "data/StringDefineDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupSingleButton::PopupSingleButton(Callback<> closed) : m_closed(std::move(closed)) {
    // When the layout does not load, the window stays without its texts.
    if (!load("UI_Resources/popupWindow.xml")) return;
    addText(this, "NOTICE", part(0.5, 0.75), {.z = 1});
    addText(this, textOf("SCRIPT_SELECT_06"), part(0.5, 0.56), {.size = 10, .color = {101, 70, 35, 255}, .z = 1});
}

void PopupSingleButton::createControl(UIResource* r) {
    if (r->id != "btn_ok") return;
    cUIButtonAction* button = createSpriteButtonAction("btn_ok", "", 10, engine::kWhite, 1);
    if (!button) return;
    addText(button, textOf("DESC_CONFIRM"), part(0.5, 0.55), {.size = 10, .color = {64, 44, 13, 255}});
    button->setTapHandler({this, [this] { m_closed(); }});
    // As the result is dropped, the call serves for what it does to the button.
    every(0, {button, [button] { button->isSelected(); }}, "poll");
}

static TourStop stop{"single button", [] { return openPopup(new PopupSingleButton); }};
