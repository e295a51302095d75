// The travelling salesman gives something to whoever watches a film for him; then he goes.
//
// Rests: only the tour opens it at present.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class GCharacter;

class PopupSalesMan : public UISwallowPopup {
public:
    explicit PopupSalesMan(GCharacter* salesman);  // null: nobody is in the shop
    void createControl(UIResource* element) override;

private:
    void addSalesman(Node* place);
    void onBtnAd();
    void onBtnGetReward();
    void updateUI();                               // the film is over

    const Weak<GCharacter> m_salesman;
    Label* m_speech = nullptr;                     // a child
    InstanceManager::Entry m_entry{"PopupSalesMan", this};
};
