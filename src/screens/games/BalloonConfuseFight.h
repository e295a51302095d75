// The cloud of dust between two guests who fight.
#pragma once

#include <vector>

#include "map/IntPoint.h"
#include "ui/UIBase.h"

class BalloonConfuseFight : public UIBase {
public:
    void addCI(int character) { m_fighters.push_back(character); }
    void setTilePos(IntPoint cell) { m_cell = cell; }
    IntPoint getTilePos() const { return m_cell; }

private:
    std::vector<int> m_fighters;              // character indexes
    IntPoint m_cell;
};
