// Two guests who fight. In its turn each tap of the player brings gold, until they have enough or the time is over.
#pragma once

#include <vector>

#include "map/IntPoint.h"
#include "ui/UIBase.h"

class BalloonConfuseFight : public UIBase {
public:
    void addCI(int character) { m_fighters.push_back(character); }
    const std::vector<int>& fighters() const { return m_fighters; }
    void setTilePos(IntPoint cell) { m_cell = cell; }
    IntPoint getTilePos() const { return m_cell; }

    void startTouchAction(Callback<> ended);       // its turn
    bool isFinished() const { return m_isFinished; }

    bool onTouchBegan(Touch& touch) override;      // anywhere
    void onEnter() override;

private:
    void finish();

    std::vector<int> m_fighters;                   // character indexes
    IntPoint m_cell;
    Callback<> m_ended;
    int m_taps = 0;
    bool m_isRunning = false, m_isFinished = false;
};
