#pragma once

#include "state/guild/GuildDataManager.h"
#include "ui/UIBasePopup.h"

// A guild on its panel: emblem, name, members, trophies and notice.
void addGuildFacts(Node* panel, const GuildData& guild);

// Another guild, with its members and a way in. `joined` is called when the player belongs to it.
class PopupGuildInfo : public UISwallowPopup {
public:
    explicit PopupGuildInfo(int guild);
    void createControl(UIResource* element) override;

private:
    void show();
    void receiveJoin(int result);

    const int m_guildId;
};
