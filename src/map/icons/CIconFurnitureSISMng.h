// The icons over shops in the shop, party tables and pickup counters.
#pragma once

#include "core/Lasting.h"
#include "map/icons/FloorIcons.h"

class CFurniturePickup;
class CFurnitureSIS;
class CFurnitureTable;

class CIconFurnitureSISMng : public Lasting<CIconFurnitureSISMng, Until::floorEnds> {
public:
    void createIconCollectSis(CFurnitureSIS* piece, int gold, int exp);
    void removeIconFurnitureSis(CFurnitureSIS* piece);
    void removeIconFurnitureSis(CIconCollecting* bubble) { m_bubbles.remove(bubble); }
    CIconCollecting* getIconWithTargetFurniture(const CFurnitureSIS* piece) const;
    void CollectingAll_Process() { m_bubbles.collectAll(); }
    // Unlike showFloor, this and hideIconAll touch only the bubbles and leave both kinds of
    // balloons as they are.
    void showIconAll() { m_bubbles.show(true); }
    void hideIconAll() { m_bubbles.show(false); }
    void showFloor(bool shown, int floor);                           // and the balloons
    void DeleteIconAll() { m_bubbles.clear(); }                      // the balloons stay

    void createIconBattle(CFurnitureTable* table);
    void removeIconBattle(CStateBalloon* icon) { m_battles.remove(icon); }
    // Finds a counter's fire as well, as both are kept in m_battles; indexes run over the two
    // together.
    CStateBalloon* getIconBattleByFurnitureId(int id) const { return m_battles.over(id); }
    CStateBalloon* getIconBattleByIndex(int index) const { return m_battles.at(index); }
    void createIconFire(CFurniturePickup* counter);
    // Goes by the piece's id, while removeIconBattle takes the balloon itself. Any balloon in
    // m_battles over that piece is meant, whichever method made it.
    void removeIconFire(int id) { m_battles.removeOver(id); }

    void createIconReward(CFurnitureTable* table);
    void removeIconReward(CStateBalloon* icon) { m_rewards.remove(icon); }
    CStateBalloon* getIconRewardByFurnitureId(int id) const { return m_rewards.over(id); }
    CStateBalloon* getIconRewardByIndex(int index) const { return m_rewards.at(index); }

private:
    // Clears the balloons along with the bubbles when the floor ends, where DeleteIconAll clears
    // the bubbles alone.
    void forget() override;

    FloorBubbles m_bubbles;
    FloorBalloons m_battles, m_rewards;
};
