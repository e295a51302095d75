// Who shall train at a piece of the shop: one hero, for some time, for some experience.
#pragma once

#include "ui/UIBasePopup.h"

class CFurnitureTrain;
class PopupMercenaryTaskDP;

class PopupMercenaryTask : public UISwallowPopup {
public:
    explicit PopupMercenaryTask(CFurnitureTrain* piece);
    void createControl(UIResource* r) override;

private:
    void selectedDP(PopupMercenaryTaskDP* cell);
    void onBtnTask();

    const int m_key, m_exp, m_seconds;            // of the piece, for the server; what it gives, and how long it takes
    Ptr<PopupMercenaryTaskDP> m_chosen;
};
