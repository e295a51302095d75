/*
 * A drop-down made of two parallel lists: the buttons keep their places, while the choices behind
 * them change places so that the taken one is first. Add the buttons before `show`, which stacks
 * them, hides all but the first and attaches the node to its parent.
 */
#include "ui/lists/SortButton.h"

#include <algorithm>
#include <utility>

#include "core/KivoSoundManager.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/Shield.h"
#include "ui/UIBase.h"

namespace {

constexpr const char *kKey = "UI_Resources_Q/Image_Common/btn_drop_down.png",
                     *kChoice = "UI_Resources_Q/Image_Common/btn_drop_choice.png";

}  // namespace

SortButton* SortButton::addButton(Callback<Node*> chosen, const std::string& title) {
    constexpr float kLetters = 9;
    const size_t index = m_buttons.size();
    auto* button = make<engine::Button>(UIBase::addResourceRoot(index == 0 ? kKey : kChoice));
    button->setTitle(title);
    button->title()->setTextColor({255, 243, 220, 255});
    button->title()->setFontSize(kLetters);
    // The index is that of the button, not of the choice, which may have moved by the time of the
    // tap.
    button->onClick({this, [this, index] { clicked(index); }});
    m_buttons.push_back(button);
    m_choices.push_back({std::move(chosen), title});
    return this;
}

SortButton* SortButton::show(Node* parent, int z) {
    if (!parent) return nullptr;
    // Without buttons nothing is attached to the parent.
    if (m_buttons.empty()) return this;
    constexpr float kMargin = 5, kTriangle = 12;  // at the right end of the key
    setSize(m_buttons.front()->size());
    float y = size().height / 2;
    for (const auto& button : m_buttons) {
        button->setPosition(size().width / 2, y);
        // With buttons 30 high the middles lie at 15, -15 and -45, so the list hangs below the
        // node's own box.
        y -= button->size().height;
        add(button);
        // At a width of 100 the key leaves 78 for its title, the others 90.
        const float room = size().width - 2 * kMargin - (button == m_buttons.front() ? kTriangle : 0);
        button->title()->setPosition(kMargin + room / 2, button->size().height / 2);
        button->title()->setMaxWidth(room);
    }
    setlistVisible(false);
    // Asked before all others, so that a touch anywhere else closes the list and does there what it would do anyway.
    setTouchHandler({.began = {this, &SortButton::closeBesides}, .swallows = false, .priority = -1});
    parent->add(this, z);
    return this;
}

bool SortButton::closeBesides(Touch& touch) {
    const auto isTouched = [&touch](const auto& button) { return touch.isOver(*button); };
    // Touches on the buttons are left to `clicked`; closing here as well would make its toggle
    // open the list again.
    if (m_isListVisible && std::ranges::none_of(m_buttons, isTouched)) setlistVisible(false);
    return false;
}

void SortButton::setlistVisible(bool visible) {
    m_isListVisible = visible;
    // Needs at least one button.
    m_buttons.front()->setName(visible ? kOpenSheet : "");
    for (size_t i = 1; i < m_buttons.size(); ++i) m_buttons[i]->setVisible(visible);
}

void SortButton::choose(const std::string& title) {
    const auto found = std::ranges::find(m_choices, title, &Choice::title);
    if (found != m_choices.end()) toFront(static_cast<size_t>(found - m_choices.begin()));
}

void SortButton::toFront(size_t index) {
    // Taking the third of A, B, C gives C, B, A: only two titles change.
    std::swap(m_choices.front(), m_choices[index]);
    for (size_t i : {size_t{0}, index}) m_buttons[i]->setTitle(m_choices[i].title);
}

void SortButton::clicked(size_t index) {
    playSound(KivoSpriteTouch::kClickSound);
    setlistVisible(!m_isListVisible);
    if (index == 0) return;
    toFront(index);
    // Copied, so that the call holds even if the listener changes `m_choices`. The button passed
    // on already bears the former choice's title.
    const auto chosen = m_choices.front().chosen;
    chosen(m_buttons[index]);
}
