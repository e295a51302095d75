// What a run may bring, each thing with its chance around it.
#pragma once

#include <vector>

#include "ui/UIBasePopup.h"

struct DungeonData;

class DungeonRewardItemListLayer : public UIBasePopup {
public:
    explicit DungeonRewardItemListLayer(const DungeonData& dungeon);
    void update(const std::vector<int>& deck, int pet);  // as these would find it

private:
    const DungeonData& m_dungeon;
};
