// Before a run through a daily dungeon: the player's deck, who waits there, and what their tastes make of his strength.
#pragma once

#include "screens/battle/DeckRoom.h"

struct EventDungeonMetaData;
struct MonsterData;

class UIDailyDungeonWaitRoom : public DeckRoom {
public:
    UIDailyDungeonWaitRoom(int group, int stage);
    static UIDailyDungeonWaitRoom* open(int group, int stage);   // unless one is open; null then

    void createControl(UIResource* r) override;
    static bool isEventGoMerc(const EventDungeonMetaData& row, const sMERCENARY& hero);  // may he go?
    static bool isBuffMerc(const EventDungeonMetaData& row, const sMERCENARY& hero);     // is he stronger there?
    // What becomes of his strength against an enemy of this element.
    static double getElementRate(const EventDungeonMetaData& row, const sMERCENARY& hero, int enemy);

private:
    struct Enemy {                                                // one of them, or an empty place
        const MonsterData* monster = nullptr;
        const sMERCENARY* hero = nullptr;
        int element() const;
        int power() const;
    };
    MercenaryList candidates(int order) const override;
    const char* nobodyLeft() const override { return "DAILY_DUNGEON_NEEDS_PLACED"; }
    UIArenaWaitRoomDP* makeCell(int hero) override;
    bool isFavoured(const sMERCENARY& hero) const override { return isBuffMerc(m_row, hero); }
    void setBattlePoint() override;
    bool mayGo(const sMERCENARY& hero) const override;
    void addPanel();
    void addEnemy(UIResource* r);
    void createBuffMerc();
    void createBlcokConditionIcon();

    void onBtnStart();
    void onBtnBack();

    const EventDungeonMetaData& m_row;
    std::array<Enemy, kPlaces> m_enemies;
    Label *m_deckPowerLabel = nullptr, *m_influenceLabel = nullptr, *m_missing = nullptr;  // children
};
