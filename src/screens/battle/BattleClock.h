// The bar over a battle, with the time that is left.
//
//     case hashStr("time_progress"): m_clock.build(r, m_topLayer); break;
//     m_clock.show(secondsLeft, dungeon.attackTime);
#pragma once

#include <cstdint>

#include "core/Engine.h"

namespace engine {
class ProgressTimer;
}
struct UIResource;

class BattleClock {
public:
    enum Bar { kFills, kEmpties };                // as the time goes by

    explicit BattleClock(Bar bar = kFills);
    ~BattleClock();
    void build(UIResource* bar, Node* parent);
    void show(int64_t left, int64_t whole);

private:
    const Bar m_bar;
    Ptr<engine::ProgressTimer> m_progress;
    Ptr<Label> m_label;
};
