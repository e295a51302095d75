// The level that was reached and is not announced yet. While one is, no story and no tutorial begins. The screens
// announce it (screens/notices).
#pragma once

#include <algorithm>
#include <utility>

#include "core/Lasting.h"

// News
struct LevelReached { int level; };                  // it is announced to the player
struct LevelSeen { int level; };                     // he has closed the announcement

class LevelUpManager : public Lasting<LevelUpManager, Until::otherPlayer> {
public:
    void forget() override { announced(), m_gifted = 0; }

    void setM_bLevelUp(bool pending) { m_bLevelUp = pending, m_isKnown = false; }
    bool getM_bLevelUp() const { return m_bLevelUp; }
    void setKnown() { m_isKnown = true; }            // announced while the floor stood still, where it shows later
    void LevelUp_update(float seconds);              // in each frame of the player's own shop
    void beginAt(int level) { announced(), m_gifted = level; }
    // The level up to which he has had the gifts until now; from now on up to this one. He may rise several at once.
    int giftedUntil(int level) {
        const int before = std::exchange(m_gifted, std::max(m_gifted, level));
        return before > 0 ? before : level - 1;
    }

private:
    void announced() { m_bLevelUp = m_isKnown = false, m_levelUpDelay = 0; }

    bool m_bLevelUp = false, m_isKnown = false;
    float m_levelUpDelay = 0;
    int m_gifted = 0;
};
