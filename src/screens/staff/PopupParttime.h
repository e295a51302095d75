// The player offers his help at a friend's play zone: for how long, and what he gets for it.
#pragma once

#include "data/InstanceManager.h"
#include "map/icons/CIconCare.h"
#include "ui/UIBasePopup.h"

class CFurniturePlayZone;
struct FuncFurnitureData;

class PopupParttime : public UISwallowPopup {
public:
    explicit PopupParttime(CIconCare* balloon);

    void createControl(UIResource* r) override;
    void BackToGamePlay() override;                // the balloon waits again

private:
    CFurniturePlayZone* zone() const;              // null once the floor has changed
    int shift() const;                             // seconds
    void OnBtnAlbaRequest();
    void requestAlba();

    const Weak<CIconCare> m_balloon;
    const int m_piece;                             // its object id
    const FuncFurnitureData* m_row = nullptr;
    InstanceManager::Entry m_entry{"PopupParttime", this};
};
