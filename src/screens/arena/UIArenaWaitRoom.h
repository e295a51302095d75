// Before a fight in the arena: the player's deck, and that of his opponent.
#pragma once

#include <vector>

#include "screens/battle/DeckRoom.h"

struct ArenaTargetData;
struct _npcRivalData;

class UIArenaWaitRoom : public DeckRoom {
public:
    static constexpr int kOtherPlayer = -1;           // whose deck ArenaManager has

    explicit UIArenaWaitRoom(int rival);              // _npcRivalData::no
    static UIArenaWaitRoom* open(int rival);          // unless one is open; null then

    void createControl(UIResource* r) override;

private:
    struct Foe {
        sMERCENARY hero;
        int power = 0;
    };
    MercenaryList candidates(int order) const override;
    UIArenaWaitRoomDP* makeCell(int hero) override;
    void setBattlePoint() override;
    void findFoes();
    void addNames();

    void checkUserDeck();                             // keeps it, when it is another one
    void onBtnRivalBattle();
    void fight(bool forCash);
    void onBtnBack();

    const _npcRivalData* const m_rival;               // or
    const ArenaTargetData* const m_target;
    std::vector<Foe> m_foes;
    Label* m_myPowerLabel = nullptr;                  // a child
};
