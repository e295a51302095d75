// What a further floor costs in hearts and in gems, and whether the player may have it.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/UIBasePopup.h"

struct FloorExtendData;

class PopupFloorExtend : public UISwallowPopup {
public:
    explicit PopupFloorExtend(int floor);        // one without a row has no price
    void createControl(UIResource* element) override;

private:
    void onBtnHeart();
    void onBtnCash();

    const FloorExtendData* const m_floor;
};
