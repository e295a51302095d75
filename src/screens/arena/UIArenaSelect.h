// Whom to fight in the arena: the rivals of the story, or other players.
#pragma once

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

struct ArenaTargetKnown;

class UIArenaSelect : public UISwallowPopup {
public:
    enum Tab { kRivals, kPlayers };

    explicit UIArenaSelect(int tab, int rival = -1);
    // Unless it is open; kRivals: whom he fought last. The list begins with this rival.
    static void open(int tab, int rival = -1);

    void createControl(UIResource* r) override;

private:
    void onBtnTab(int tab);
    void showPlayers();
    void targetKnown(const ArenaTargetKnown& target);

    // --- Other opponents: free after a while, or for gems at once
    void checkRefreshBtn();
    void updateFreeCashTime(int64_t left);
    void onBtnRefresh();
    void refresh();

    const int m_rival;                            // RivalData::no; -1: the list's first
    int m_tab = kRivals;
    Ptr<Node> m_refreshButton;
    Ptr<Label> m_refreshLabel;
    Countdown m_free;
};
