// The arrow that points at what the player is to touch next. Touches go through it.
#pragma once

#include "ui/UIBase.h"

class UIArrowAni : public UIBase {
public:
    enum Direction { right = 0, left = 1, up = 2, down = 3 };

    void setMoveAni(int direction, Point at, Point offset);  // points at `at`
    void BackToGamePlay() override;

    // --- Second ways: `BackToGamePlay`
    void stopAni();  // it stands still
    void removeArrow() { BackToGamePlay(); }

private:
    Ptr<Sprite> m_arrow;
};
