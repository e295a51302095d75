// The arrow that points at what the player is to touch next. Touches go through it.
#pragma once

#include "ui/UIBase.h"

class UIArrowAni : public UIBase {
public:
    enum Direction { right = 0, left = 1, up = 2, down = 3 };

    void setMoveAni(int direction, Point at, Point offset);  // points at `at`
    void stopAni();
    void removeArrow() { BackToGamePlay(); }
    void BackToGamePlay() override;

    // The quest book's notes: whether it shows the arrow, and where it has put it.
    bool m_isActive = false;
    int m_placement = 0;

private:
    Ptr<Sprite> m_arrow;
};
