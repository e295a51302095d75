// How much of an item the player gives for a box of the guild's orders.
#pragma once

#include "state/guild/GuildOrderManager.h"
#include "ui/AmountPicker.h"
#include "ui/dialogs/CommonPopup.h"

class PopupGuildOrderSlider : public CommonPopup {
public:
    explicit PopupGuildOrderSlider(const GuildOrderSubMission& box);

private:
    void deliver();

    const int m_box, m_missing;
    AmountPicker* m_amount = nullptr;              // a child
};
