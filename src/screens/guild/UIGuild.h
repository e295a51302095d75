// The guild's window: main tabs, more tabs on them, and the page of the chosen one. The table "guildtab" tells who sees
// which.
#pragma once

#include <string>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/PillTabs.h"

class GuildPage;

class UIGuild : public UISwallowPopup {
public:
    UIGuild();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;
    void initMainTab(int main);
    void initSubTab(int place);                       // among those that are shown, from 0 on

private:
    void update();
    void excuteFunc(const std::string& function);

    int m_main = 0, m_sub = 0;                        // of the tab table
    Ptr<Node> m_mainTabs, m_content;
    Ptr<PillTabs> m_subTabs;
    InstanceManager::Entry m_entry{"UIGuild", this};
};
