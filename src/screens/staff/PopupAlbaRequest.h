// A friend wants to help at one of the player's pieces: yes or no.
//
// Rests: only the tour opens it at present.
#pragma once

#include "state/items/TrainingInven.h"
#include "ui/UIBasePopup.h"

class PopupAlbaRequest : public UISwallowPopup {
public:
    explicit PopupAlbaRequest(int furniture);      // the server's key of the piece
    void createControl(UIResource* r) override;

private:
    void answer(bool isWelcome);

    const int m_furniture;
};
