// The level that was reached and is not announced yet. While one is, no story and no tutorial begins. The screens
// announce it (screens/notices).
#pragma once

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
    // At each start. What he had risen to when the game ended, and hadn't been told of, is announced now.
    void beginAt(int level);
    // The level up to which he has had the gifts until now; from now on up to this one. He may rise several at once.
    int giftedUntil(int level);

private:
    void announced() { m_bLevelUp = m_isKnown = false, m_levelUpDelay = 0; }
    void setGifted(int level);

    bool m_bLevelUp = false, m_isKnown = false;
    float m_levelUpDelay = 0;
    int m_gifted = 0;
};
