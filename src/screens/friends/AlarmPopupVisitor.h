// Somebody has visited the player's shop: his photo, and the way to the list. It leaves by itself.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBase.h"

class AlarmPopupVisitor : public UIBase {
public:
    AlarmPopupVisitor();
    void createControl(UIResource* element) override;

private:
    InstanceManager::Entry m_entry{"AlarmPopupVisitor", this};
};
