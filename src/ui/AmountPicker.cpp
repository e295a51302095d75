/*
 * Lets the player choose a whole number with a minus button, a plus button and, where there is a
 * choice, a slider. They all go through setValue, which limits the number, refreshes the display
 * and then tells the owner. The number starts at the least one, and the owner is not told of that.
 */
#include "ui/AmountPicker.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "ui/Buttons.h"

namespace {

constexpr Size kSize{250, 60};
constexpr float kBarY = 16, kNumberY = 44;

}  // namespace

// A most below the least is raised to it, as clamp needs ordered bounds: 1 and 0 become 1 to 1,
// which gets no slider.
AmountPicker::AmountPicker(int least, int most, Callback<int> changed)
    : m_least(least), m_most(std::max(least, most)), m_value(least), m_changed(std::move(changed)) {
    setSize(kSize);
    m_label = addText(this, "", points(kSize.width / 2, kNumberY), {.size = 16});
    const auto button = [this](const char* picture, float x, int step) {
        engine::Button* made = KivoUtility::buttonWithFile(picture);
        if (made) made->onClick({this, [this, step] { setValue(m_value + step); }});
        return put(made, this, points(x, kBarY));
    };
    m_minus = button("UI_Resources_Q/Image_Common/btn_minus", 16, -1);
    m_plus = button("UI_Resources_Q/Image_Common/btn_plus", kSize.width - 16, 1);
    show();
    if (m_most == m_least) return;
    const auto picture = [](const char* name) {
        return KivoUtility::spriteWithFile(std::string("UI_Resources_Q/Image_Common/") + name);
    };
    Sprite *track = picture("slide_back"), *filled = picture("slide_full"), *thumb = picture("slide_thumb");
    if (!track || !filled || !thumb) return;
    m_slider = make<engine::Slider>(track, filled, thumb);
    m_slider->setRange(static_cast<float>(m_least), static_cast<float>(m_most));
    m_slider->setValue(static_cast<float>(m_value));
    // Connected last, so that setting the range and the first value above does not come back as a
    // change.
    m_slider->onChange(
        {this, [this](engine::Slider*, float value) { setValue(static_cast<int>(value)); }});
    put(m_slider.get(), this, points(kSize.width / 2, kBarY));
}

void AmountPicker::setValue(int value) {
    value = std::clamp(value, m_least, m_most);
    if (value == m_value) return;
    m_value = value;
    show();
    // The thumb is moved only if its whole part differs: dragged to 3.7 it stays there while the
    // number is 3. Should moving it report a change, that call ends above, since m_value already
    // holds the number.
    if (m_slider && static_cast<int>(m_slider->value()) != value) m_slider->setValue(static_cast<float>(value));
    m_changed(value);
}

void AmountPicker::show() {
    if (m_label) m_label->setText(std::to_string(m_value));
    showSteps(m_minus, m_value > m_least, m_plus, m_value < m_most);
    if (m_confirm) m_confirm->setLooksOff(m_value == 0);
}

// Shows at once, so that the button looks off from the start if the number is 0.
void AmountPicker::isFor(cUIButton* confirm) {
    m_confirm = confirm;
    show();
}

AmountPicker* addAmountPicker(Node* parent, int least, int most, Place place, Callback<int> changed) {
    return put(make<AmountPicker>(least, most, std::move(changed)), parent, place);
}
