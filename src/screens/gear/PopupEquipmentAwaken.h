// Awakens a piece of gear: it becomes a better one of its own kind, or for less of any.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

struct _EquipmentData;

class PopupEquipmentAwaken : public UISwallowPopup {
public:
    enum Mode { kChoosing = 0, kFixed = 1, kByChance = 2 };  // as the server numbers the ways
    explicit PopupEquipmentAwaken(int serial);
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }
    void createComponentLayer(Mode mode);

private:
    void showChoice();
    void showPrice();
    void confirm();

    const int m_serial;
    const _EquipmentData* m_fixed = nullptr;  // what it surely becomes; null when it can't
    Mode m_mode = kChoosing;
    Ptr<Node> m_window, m_shown;
    InstanceManager::Entry m_entry{"PopupEquipmentAwaken", this};
};
