// What several visits at once have brought.
#pragma once

#include "screens/dungeons/DungeonRewards.h"
#include "ui/UIBasePopup.h"

class SweepRewardItemPopup : public UISwallowPopup {
public:
    SweepRewardItemPopup(int runs, const DungeonRewards& rewards);
    void createControl(UIResource* element) override;

private:
    void done();

    const int m_runs;
    // A copy, so that the popup doesn't depend on the caller's object. The dungeon behind it must
    // still live on.
    const DungeonRewards m_rewards;
};
