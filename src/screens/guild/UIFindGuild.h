// Other guilds: those that the server recommends, or that are called like what the player types.
#pragma once

#include "engine/Widget.h"
#include "screens/guild/GuildPage.h"

class UIFindGuild : public GuildPage, public engine::EditBoxDelegate {
public:
    UIFindGuild();
    void createControl(UIResource* element) override;
    void editReturned(engine::EditBox*) override { onBtnFind(); }

private:
    void onBtnFind();
    void setDPList(const std::vector<GuildData>& guilds);

    Ptr<Node> m_empty;
};
