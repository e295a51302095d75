// How a fight in the arena has ended, and what it has brought. It closes the stage, too.
//
//     UIArenaResult::open(settled);
#pragma once

#include "state/mercenary/ArenaNews.h"
#include "ui/UIBasePopup.h"

class UIArenaResult : public UISwallowPopup {
public:
    explicit UIArenaResult(const ArenaFightSettled& fight);
    static UIArenaResult* open(const ArenaFightSettled& fight);  // unless one is open; null then
    void BackToGamePlay() override;

private:
    void showPvEResultPannel(Node* board);
    void showPvPResultPannel(Node* board);

    const ArenaFightSettled m_fight;
    const int m_tierBefore;
};
