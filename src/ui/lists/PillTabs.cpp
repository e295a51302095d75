/*
 * Builds a row of tabs, in which a lit picture lies over the plain button of the chosen one. A tap
 * runs `choose`, which keeps the index, moves the light and then tells the listener. The
 * constructor lights the first tab without telling anyone.
 */
#include "ui/lists/PillTabs.h"

#include "core/Order.h"
#include "engine/Sprite.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

PillTabs::PillTabs(UIBasePopup& screen, const std::vector<std::string>& titles, Callback<int> chosen)
    : m_onChosen(std::move(chosen)) {
    constexpr float kWidth = 82, kStep = 85, kHeight = 26;
    constexpr const char *kOff = "UI_Resources_Q/Image_Common/pill_off", *kOn = "UI_Resources_Q/Image_Common/pill_on";
    setSize({kStep * static_cast<float>(titles.size()), kHeight});
    float x = kWidth / 2;
    for (int i = 0; const std::string& title : titles) {
        Node* off =
            screen.addPictureButton(this, kOff, title, points(x, kHeight / 2), {this, [this, i] { choose(i); }});
        Node* on = addPicture(this, kOn, points(x, kHeight / 2));
        addText(on, title, part(0.5, 0.55), {.size = 13, .maxWidth = kWidth * 0.9f});
        if (on) on->setVisible(i == 0);
        m_tabs.push_back({off, on});
        x += kStep;
        ++i;
    }
}

Node* PillTabs::tab(int index) const {
    const Tab* one = at(m_tabs, index);
    return one ? one->off.get() : nullptr;
}

void PillTabs::choose(int index) {
    // An index past the end changes nothing and tells nobody.
    if (!at(m_tabs, index)) return;
    m_chosen = index;
    for (int i = 0; const Tab& one : m_tabs)
        if (one.on) one.on->setVisible(i++ == index);
    // Told last, so the listener already reads the new `chosen()`; choosing the same tab again
    // tells it too.
    m_onChosen(index);
}
