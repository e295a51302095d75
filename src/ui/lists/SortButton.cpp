#include "ui/lists/SortButton.h"

#include <algorithm>
#include <utility>

#include "core/KivoSoundManager.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "ui/KivoSpriteTouch.h"

SortButton* SortButton::addButton(Callback<Node*> chosen, const std::string& image, const std::string& title,
                                  Color color, float fontSize) {
    auto* button = make<engine::Button>(image);
    button->setTitle(title);
    button->title()->setTextColor(color);
    button->title()->setFontSize(fontSize);
    const size_t index = m_buttons.size();
    button->onClick({this, [this, index] { clicked(index); }});
    m_buttons.push_back(button);
    m_choices.push_back({std::move(chosen), title});
    return this;
}

SortButton* SortButton::show(Node* parent, int z) {
    if (!parent) return nullptr;
    if (m_buttons.empty()) return this;
    setSize(m_buttons.front()->size());
    float y = size().height / 2;
    for (const auto& button : m_buttons) {
        button->setPosition(size().width / 2, y);
        y -= button->size().height;
        add(button);
    }
    setlistVisible(false);
    parent->add(this, z);
    return this;
}

void SortButton::setlistVisible(bool visible) {
    m_isListVisible = visible;
    for (size_t i = 1; i < m_buttons.size(); ++i) m_buttons[i]->setVisible(visible);
}

void SortButton::choose(const std::string& title) {
    const auto found = std::ranges::find(m_choices, title, &Choice::title);
    if (found != m_choices.end()) toFront(static_cast<size_t>(found - m_choices.begin()));
}

void SortButton::toFront(size_t index) {
    std::swap(m_choices.front(), m_choices[index]);
    for (size_t i : {size_t{0}, index}) m_buttons[i]->setTitle(m_choices[i].title);
}

void SortButton::clicked(size_t index) {
    KivoSoundManager::getInstance()->PlaySoundEffecIdx(KivoSpriteTouch::kClickSound);
    setlistVisible(!m_isListVisible);
    if (index == 0) return;
    toFront(index);
    const auto chosen = m_choices.front().chosen;
    chosen(m_buttons[index]);
}
