/*
 * Shows one animated arrow beside a point and replaces the one before.
 */
#include "map/effects/UIArrowAni.h"

#include "engine/Sprite.h"
#include "ui/MadeInCode.h"

void UIArrowAni::setMoveAni(int direction, Point at, Point offset) {
    constexpr const char* kNames[] = {"right", "left", "up", "down"};
    BackToGamePlay();
    // The old arrow is already gone here, so an unknown direction simply leaves none.
    if (direction < right || direction > down) return;
    m_arrow = addStrip(this, std::string("UI_Resources_Q/Image_tutorial/tutorial_arrow_ani_") + kNames[direction],
                       {.columns = 4, .rows = 4, .seconds = 0.05f}, points(0, 0));
    if (!m_arrow) return;
    const Size size = m_arrow->size();
    // An arrow 80 wide stands 40 left of the point when it points right, and 40 right of it when
    // it points left. Up and down both stand one full height above.
    const Point beside = direction == right  ? Point{-size.width / 2, 0}
                         : direction == left ? Point{size.width / 2, 0}
                                             : Point{0, size.height};
    m_arrow->setPosition(at + offset + beside);
}

void UIArrowAni::stopAni() {
    if (m_arrow) m_arrow->stopActions();
}

void UIArrowAni::BackToGamePlay() {
    if (m_arrow) m_arrow->removeFromParent();
    m_arrow = nullptr;
}
