// The terms: the host shows them, and the player ticks both boxes to go on.
#pragma once

#include "ui/UIBasePopup.h"

class MenuSceneClause : public UISwallowPopup {
public:
    MenuSceneClause();
    void createControl(UIResource* element) override;

private:
    void tick(KivoSpriteTouch* mark);

    cUIButtonAction* m_marks[2] = {};
};
