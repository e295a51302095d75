// Who waits in the dungeon, and how the player's deck does against them.
#pragma once

#include "ui/UIBasePopup.h"

struct DungeonData;

class CBattleInfoLayer : public UIBasePopup {
public:
    CBattleInfoLayer(const DungeonData& dungeon, bool isOpen);

    void Update(int playerBattlePoint);
    void closeDetail();
    int getMonsterBattlePoint() const { return m_monsterBattlePoint; }
    bool isSuccess() const { return m_isSuccess; }  // drawn by the deck's strength, each time it changes

    void createControl(UIResource* element) override;

private:
    void addMonsters();

    const DungeonData& m_dungeon;
    const bool m_isOpen;
    int m_monsterBattlePoint = 0;
    bool m_isSuccess = false;
    Ptr<Node> m_bg, m_detail;
    Ptr<Sprite> m_oddsImage;
    Ptr<Label> m_oddsLabel;
};
