/*
 * Keeps buttons with their handlers in one vector, whose positions are the tab numbers, and
 * redraws all of them when another is chosen. A screen polls isSelected(), which passes a tapped
 * button to setTab(); initTab() takes the same way without the handler.
 */
#include "ui/lists/UITabControl.h"

#include "core/Order.h"
#include "ui/Buttons.h"

namespace {

constexpr int kUnchosenOpacity = 130;  // of buttons that are not made as tabs

void look(KivoSpriteTouch* button, bool chosen) {
    auto* tab = dynamic_cast<cUIButtonTab*>(button);
    if (!tab) {
        button->setOpacity(chosen ? 255 : kUnchosenOpacity);
    } else {
        tab->setVisible(chosen);
        tab->setUnselected();
    }
}

void enable(KivoSpriteTouch* button, bool on) {
    if (auto* tab = dynamic_cast<cUIButtonTab*>(button))
        tab->setTabTouchEnable(on);
    else
        button->setTouchStop(!on);
}

}  // namespace

int UITabControl::addTab(KivoSpriteTouch* tab, Handler chosen) {
    if (!tab) return -1;
    m_tabs.push_back({tab, std::move(chosen)});
    // A tab that joins while the group is off must sleep as well; the next setEnable(true) wakes
    // it with the others.
    if (!m_enabled) enable(tab, false);
    look(tab, false);
    return size() - 1;
}

void UITabControl::show(int index) {
    m_current = index;
    for (int i = 0; i < size(); ++i) look(m_tabs[static_cast<size_t>(i)].button, i == index);
}

void UITabControl::initTab(int index) {
    if (at(m_tabs, index)) show(index);
}

// The look and current() change before the handler runs, so the handler already sees the new
// choice. Setting the current tab again runs its handler again; a number out of range does
// nothing.
void UITabControl::setTab(int index) {
    const Tab* tab = at(m_tabs, index);
    if (!tab) return;
    const Tab chosen = *tab;  // the handler may change the tabs
    show(index);
    chosen.chosen(chosen.button);
}

bool UITabControl::isSelected() {
    // One tab is handled for each call, the last one first: with 0 and 2 both tapped, 2 wins. The
    // loop must end after setTab(), since the handler may have changed m_tabs.
    for (int i = size() - 1; i >= 0; --i) {
        KivoSpriteTouch* button = m_tabs[static_cast<size_t>(i)].button;
        if (!button->isSelected()) continue;
        setTab(i);
        return true;
    }
    return false;
}

void UITabControl::removeTab(KivoSpriteTouch* tab) {
    std::erase_if(m_tabs, [tab](const Tab& t) { return t.button.get() == tab; });
}

void UITabControl::removeTab(int index) {
    if (at(m_tabs, index)) m_tabs.erase(m_tabs.begin() + index);
}

// Overrides what setTouchEnableByIndex() set for single tabs; that one leaves m_enabled alone.
void UITabControl::setEnable(bool on) {
    m_enabled = on;
    for (const Tab& tab : m_tabs) enable(tab.button, on);
}

void UITabControl::setTouchEnableByIndex(int index, bool on) {
    if (const Tab* tab = at(m_tabs, index)) enable(tab->button, on);
}
