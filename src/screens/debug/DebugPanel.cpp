/*
 * Gives the testers' panels their shared behaviour: a press runs the button's own action and then
 * the panel's `refresh`, and a group of buttons is repainted so that one stands out.
 */
#include "screens/debug/DebugPanel.h"

#include "core/Format.h"
#include "engine/Sprite.h"
#include "ui/Buttons.h"

void DebugPanel::addControl(UIResource* r, const std::string& caption, std::function<void()> press, Point at) {
    auto* button = addButton(r, caption, {this, [this, press] {
                                              press();
                                              refresh();
                                          }}, 10);
    if (!button) return;
    // A negative x, as in the default, leaves the button where it is.
    if (at.x >= 0) button->setPosition(at);
    m_controls.push_back(button);
}

void DebugPanel::mark(const char* buttons, int first, int count, int chosen) {
    // `chosen` counts from 0 whatever `first` is: with `first` 1 and `chosen` 2, button 3 turns
    // orange. With -1 all turn yellow.
    for (int i = 0; i < count; ++i)
        if (auto* button = element<Sprite>(MakeStr(buttons, first + i)))
            button->setPicture(addResourceRoot(
                MakeStr("UI_Resources_Q/Image_Dummy/btn_%s_44.png", i == chosen ? "orange" : "yellow")));
}
