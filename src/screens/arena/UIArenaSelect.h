// Whom to fight in the arena: the rivals of the story, or other players.
#pragma once

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

struct ArenaTargetKnown;

class UIArenaSelect : public UISwallowPopup {
public:
    enum Tab { kRivals, kPlayers };

    explicit UIArenaSelect(int tab);
    static void open(int tab);                    // unless it is open; kRivals: whom he fought last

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

    int m_tab = kRivals;
    Ptr<Node> m_refreshButton;
    Ptr<Label> m_refreshLabel;
    Countdown m_free;
};
