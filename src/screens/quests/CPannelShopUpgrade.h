// The whole story of a line: six groups of three episodes, those of the running group with what is done of them. The
// running episode opens its book.
//
// Rests: only the tour opens it at present.
#pragma once

#include <vector>

#include "data/quests/QuestData.h"
#include "ui/UIBasePopup.h"

class CPannelShopUpgrade : public UISwallowPopup {
public:
    explicit CPannelShopUpgrade(int line);
    void createControl(UIResource* r) override;

private:
    void addTab(UIResource* element);
    void addEpisode(UIResource* element);
    void story_Image_Touch();

    const int m_line;
    const std::vector<EpisodeData> m_episodes;
    int m_running = 0, m_group = 0;               // the running episode's place, and its group's
};
