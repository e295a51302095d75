// Second tabs, on the sheet of a screen. The first one is chosen.
//
//     m_tastes = put(make<PillTabs>(hub, titles, Callback<int>{this, &Book::show}), this, points(28, 255), {0, 0});
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"

class UIBasePopup;

class PillTabs : public Node {
public:
    PillTabs(UIBasePopup& screen, const std::vector<std::string>& titles, Callback<int> chosen);
    void choose(int index);                       // as if the player had tapped it
    int chosen() const { return m_chosen; }
    Node* tab(int index) const;                   // null past the end

private:
    struct Tab {
        Ptr<Node> off, on;
    };
    std::vector<Tab> m_tabs;
    Callback<int> m_onChosen;
    int m_chosen = 0;
};
