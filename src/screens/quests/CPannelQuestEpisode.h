// The book of a story line's episodes, open at the running one: three quests, of which the running one can be tapped.
#pragma once

#include "ui/UIBasePopup.h"

struct EpDataSet;

class CPannelQuestEpisode : public UISwallowPopup {
public:
    CPannelQuestEpisode(int part, int line);

    void createControl(UIResource* r) override;
    void BackToGamePlay() override;

private:
    enum Reward { kFurniture = 3 };

    void createControlsNoXml();
    void showQuest(int column, const EpDataSet& quest);
    void story_Image_Touch();

    const int m_line;
    int m_running = -1;  // its column
};
