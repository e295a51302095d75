// The gauge over a party table: a party that waits to be started, or one that is played. Full, it moves the party on.
#pragma once

#include "ui/UIBase.h"

class CFurnitureTable;

class CIconBattleProgress : public UIBase {
public:
    enum Kind { kPlaying = 0, kParty = 1 };

    CIconBattleProgress(int kind, CFurnitureTable* table);
    void createControl(UIResource* element) override;
    void progressGaugeMake(int milliseconds);
    void setForTutorial() { m_forTutorial = true; }
    void removeCircleGauge();  // at once, as if it was full
    void BackToGamePlay() override;

private:
    const int m_kind;
    const Weak<CFurnitureTable> m_table;
    Ptr<engine::ProgressTimer> m_gauge;
    bool m_forTutorial = false;
};
