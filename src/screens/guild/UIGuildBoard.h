// What the members write to each other.
#pragma once

#include "engine/Widget.h"
#include "screens/guild/GuildPage.h"

class UIGuildBoard : public GuildPage, public engine::EditBoxDelegate {
public:
    UIGuildBoard();
    void createControl(UIResource* element) override;

private:
    void updateData();
    void setDPList();
    void onBtnWrite();
};
