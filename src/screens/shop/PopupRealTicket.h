// The tickets for real goods: how many there are, and until when they are good.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class PopupRealTicket : public UISwallowPopup {
public:
    PopupRealTicket();
    static void open();                               // once
    void createControl(UIResource* element) override;

private:
    InstanceManager::Entry m_entry{"PopupRealTicket", this};
};
