// A panel with all of a hero's numbers, and what his gear adds to each.
//
// Rests: only the tour opens it at present.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBase.h"

class StatList;

class MercenaryStatsDetailLayer : public UIBase {
public:
    explicit MercenaryStatsDetailLayer(int hero);  // one of the player's

private:
    void setLabelData();

    const int m_hero;
    StatList* m_list = nullptr;  // a child
    InstanceManager::Entry m_entry{"MercenaryStatsDetailLayer", this};
};
