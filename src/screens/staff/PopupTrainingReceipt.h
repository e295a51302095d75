// Help between friends is over: who has helped, and what it brings.
//
// Rests: only the tour opens it at present.
#pragma once

#include "state/items/TrainingInven.h"
#include "ui/UIBasePopup.h"

class PopupTrainingReceipt : public UISwallowPopup {
public:
    explicit PopupTrainingReceipt(const InvenSendRequestTrainingInfo& sent);          // the player has helped
    explicit PopupTrainingReceipt(const InvenReceiveRequestTrainingInfo& received);   // a friend has
    void createControl(UIResource* r) override;

private:
    void build(const std::string& name, int gold, int exp);

    const int64_t m_member;
    const Callback<> m_confirmed;                  // settles it
};
