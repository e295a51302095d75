// A group of tabs, of which exactly one is chosen.
//
//     m_tabs.addTab(button, {this, &UIArenaSelect::showNpc});
#pragma once

#include <vector>

#include "ui/KivoSpriteTouch.h"

class cUIButtonTab;

// Of the words on a tab: the chosen one is paper, the others are dark wood.
constexpr Color tabWords(bool chosen) {
    return chosen ? Color{57, 32, 12, 255} : Color{255, 243, 220, 255};
}

class UITabControl {
public:
    using Handler = Callback<KivoSpriteTouch*>;

    int addTab(KivoSpriteTouch* tab, Handler chosen);  // its number; -1 for null
    void setTab(int index);                            // as if the player had tapped it
    void initTab(int index);                           // shows it as chosen, and tells nobody
    int current() const { return m_current; }          // -1 while none was chosen
    int size() const { return static_cast<int>(m_tabs.size()); }

    bool isSelected();  // for the screen's poll: runs a tapped tab's handler
    void removeTab(KivoSpriteTouch* tab);
    void removeTab(int index);
    void removeAllTab() { m_tabs.clear(); }
    void setEnable(bool on);
    void setTouchEnableByIndex(int index, bool on);

private:
    struct Tab {
        Ptr<KivoSpriteTouch> button;
        Handler chosen;
    };
    void show(int index);

    std::vector<Tab> m_tabs;
    int m_current = -1;
    bool m_enabled = true;
};
