// A place of the world map: its story, and its dungeons of the difficulty that the player has chosen there.
//
//     openPopup(new UIStageInfoLayer(stage), {.z = Z::screen, .move = tUiMove::fromRight});
#pragma once

#include "ui/UIBasePopup.h"

struct _StageMapData;

class UIStageInfoLayer : public UISwallowPopup {
public:
    explicit UIStageInfoLayer(const _StageMapData& stage);
    void createControl(UIResource* element) override;
    void onTouchEnded(Touch& touch) override;      // beside it: closes it

private:
    void addStory(Node* panel);

    const _StageMapData& m_stage;
};
