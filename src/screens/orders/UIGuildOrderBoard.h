// How the guilds of the player's league stand: their carts race along a road with boxes, and a list tells more.
#pragma once

#include <array>

#include "data/InstanceManager.h"
#include "state/guild/GuildOrderManager.h"
#include "ui/UIBasePopup.h"

class UIGuildOrderBoard : public UISwallowPopup {
public:
    enum Panel { kRace, kList, kRewards, kPanels };

    UIGuildOrderBoard();
    void show(int panel);

    void createControl(UIResource* r) override;
    void onEnter() override;

private:
    static constexpr int kMost = 6;                // guilds, and boxes
    void addRow(int row);
    void addBoxes(Point road, float length);
    Sprite* moveTo(Node* panel, UIResource* r);    // a picture of the layout, onto the panel that it lies on

    const std::vector<GuildOrderLeagueData> m_guilds;
    std::array<Ptr<Sprite>, kPanels> m_panels;
    InstanceManager::Entry m_entry{"UIGuildOrderBoard", this};
};
