// The icons over the play zones: those that wait for work, and those that have a reward.
#pragma once

#include "core/Lasting.h"
#include "map/icons/FloorIcons.h"

class CFurniturePlayZone;

// Hands nearly everything on to its lists. A removal by pointer takes off a single icon, a removal
// by object id or zone takes off all those over the zone in that one list, so a zone that goes
// away needs one call for each list.
class CIconPlayZoneMng : public Lasting<CIconPlayZoneMng, Until::floorEnds> {
public:
    void createIconWait(CFurniturePlayZone* zone);
    void removeIconWait(CStateBalloon* balloon) { m_waits.remove(balloon); }
    void removeIconWaitAll(int id) { m_waits.removeOver(id); }       // of the zone with this object id
    // The index is the place in order of creation. Removing a balloon moves the later ones down by
    // one, so an index doesn't last beyond a removal.
    CStateBalloon* getIconWaitByIndex(int index) const { return m_waits.at(index); }
    CStateBalloon* getIconFurWaitByFurnitureId(int id) const { return m_waits.over(id); }

    void creeatePlayZoneRewardIcon(CFurniturePlayZone* zone);        // none when it has one
    void removePlayZoneRewardIcon(CStateBalloon* balloon) { m_rewards.remove(balloon); }
    void removePlayZoneRewardIconAll(int id) { m_rewards.removeOver(id); }
    CStateBalloon* getIconPlayZoneRewardByIndex(int index) const { return m_rewards.at(index); }
    CStateBalloon* getIconPlayZoneRewardByFurnitureId(int id) const { return m_rewards.over(id); }

    void createIconCollectPlayZone(CFurniturePlayZone* zone, int gold, int exp);
    void removeIconCollectPlayZone(CFurniturePlayZone* zone);
    void removeIconCollectPlayZone(CIconCollecting* bubble) { m_bubbles.remove(bubble); }
    // Null when the zone has no bubble.
    CIconCollecting* getIconWithTargetPlayZone(const CFurniturePlayZone* zone) const;

    void showIconWait(int floor) { showWait(true, floor); }          // and bubbles
    void hideIconWait(int floor) { showWait(false, floor); }
    // Not part of showIconWait: whoever changes floors has to call both.
    void showPlayZoneRewardIcon(int floor) { m_rewards.show(true, floor); }
    void hidePlayZoneRewardIcon(int floor) { m_rewards.show(false, floor); }
    void hideIconAll();
    void DeleteIconAll();

private:
    // Removes the icons rather than hiding them, and does so during a visit as well.
    void forget() override { DeleteIconAll(); }
    void showWait(bool visible, int floor);

    FloorBalloons m_waits, m_rewards;
    FloorBubbles m_bubbles;
};
