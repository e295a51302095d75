// How long a hero still trains, and the way to call him back.
#pragma once

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class CFurnitureTrain;
struct sMERCENARY;

class PopupMercenaryTaskState : public UISwallowPopup {
public:
    PopupMercenaryTaskState(const sMERCENARY* hero, CFurnitureTrain* piece);  // null: he is gone
    void createControl(UIResource* r) override;

private:
    void showTime(int64_t left);
    void onBtnStop();

    const int m_key, m_hero;                      // of the piece, for the server; sMERCENARY::localIndex
    const int64_t m_end;
    Ptr<Label> m_time;
    Countdown m_left;
};
