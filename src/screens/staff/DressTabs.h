// The tabs of the screens that dress people: one for each kind of clothes.
#pragma once

#include "ui/UIBasePopup.h"

class DressTabs {
public:
    explicit DressTabs(Callback<int> chosen) : m_chosen(std::move(chosen)) {}  // a number of eCOSTUME_KIND
    // Takes the element if it is one of the tabs.
    bool add(UIBasePopup& screen, UIResource* element);
    int kind() const { return m_tabs.current(); }

private:
    UITabControl m_tabs;
    Callback<int> m_chosen;
};
