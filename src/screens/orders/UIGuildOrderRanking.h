// The guilds with the most points for their orders.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class UIGuildOrderRanking : public UISwallowPopup {
public:
    UIGuildOrderRanking();
    void createControl(UIResource* r) override;
    void onEnter() override;

private:
    InstanceManager::Entry m_entry{"UIGuildOrderRanking", this};
};
