/*
 * Shows the time left in a battle as text and as a bar, both made by build; if the resource gives
 * no sprite, show changes nothing on the screen.
 */
#include "screens/battle/BattleClock.h"

#include <algorithm>

#include "core/Format.h"
#include "engine/Sprite.h"
#include "state/KivoUtilityTime.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

BattleClock::BattleClock(Bar bar) : m_bar(bar) {}
BattleClock::~BattleClock() = default;

void BattleClock::build(UIResource* r, Node* parent) {
    Sprite* bar = uiutil::SpriteWithResource(r);
    if (!bar) return;
    const Rect box = bar->box();
    m_progress = make<engine::ProgressTimer>(bar);
    m_progress->setMidpoint({0, 0.5f});
    put(m_progress.get(), parent, points(box.x, box.y), {0, 0});
    m_label = addText(parent, "", points(box.middle().x, box.middle().y),
                      {.size = 12, .color = {255, 255, 250, 255}, .outline = 1, .outlineColor = {57, 32, 0, 255}});
}

void BattleClock::show(int64_t left, int64_t whole) {
    left = std::max<int64_t>(left, 0);
    if (m_label) m_label->setText(KivoUtility::shortClockText(left));
    // A whole below 1 can't be divided by, so only the text changes then.
    if (!m_progress || whole < 1) return;
    // With 30 of 120 seconds left, part is 25: kEmpties shows 25, kFills 75.
    const float part = static_cast<float>(left) * 100 / static_cast<float>(whole);
    m_progress->setPercentage(m_bar == kFills ? 100 - part : part);
}
