/*
 * Keeps three lists over the play zones: balloons for waiting, balloons for rewards, and bubbles
 * to collect. Rewards and bubbles are limited to one for each zone, waiting balloons are not.
 * Waiting balloons and bubbles are shown and hidden together, rewards by calls of their own.
 */
#include "map/icons/CIconPlayZoneMng.h"

#include "data/furniture/FuncFurDataManager.h"
#include "map/CStateBalloon.h"
#include "map/furniture/CFurniturePlayZone.h"

void CIconPlayZoneMng::createIconWait(CFurniturePlayZone* zone) {
    constexpr int kReady = 100;
    // No earlier balloon is looked for, so a second call adds a second one.
    if (zone && CFurnitureUtil::isUsableFurniture(*zone))
        m_waits.add(zone, [&](CStateBalloon& balloon) { balloon.BalloonWithKindAni(kReady, zone, true); });
}

void CIconPlayZoneMng::creeatePlayZoneRewardIcon(CFurniturePlayZone* zone) {
    if (!zone || !CFurnitureUtil::isUsableFurniture(*zone) || m_rewards.over(zone->getM_objectID())) return;
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(zone->getM_type());
    // Without an item the zone gives gold or experience.
    const bool givesItem = row && row->reward.id > 0 && row->reward.type > 0 && row->reward.count > 0;
    // Id, type and count must all be above 0. An id of 7 with a count of 0 still gives item 0, the
    // case without an item.
    const int item = givesItem ? row->reward.id : 0;
    m_rewards.add(zone, [&](CStateBalloon& balloon) { balloon.BalloonWithKindPlayZone(zone, item); });
}

void CIconPlayZoneMng::createIconCollectPlayZone(CFurniturePlayZone* zone, int gold, int exp) {
    if (!m_bubbles.over(zone)) m_bubbles.add(eICON_COLLECTING_TYPE::playZone, gold, exp, zone);
}

void CIconPlayZoneMng::removeIconCollectPlayZone(CFurniturePlayZone* zone) { m_bubbles.removeOver(zone); }

CIconCollecting* CIconPlayZoneMng::getIconWithTargetPlayZone(const CFurniturePlayZone* zone) const {
    return m_bubbles.over(zone);
}

void CIconPlayZoneMng::showWait(bool visible, int floor) {
    m_waits.show(visible, floor);
    m_bubbles.show(visible, floor);
}

void CIconPlayZoneMng::hideIconAll() {
    // Like every show and hide of the lists, this changes nothing during a visit.
    showWait(false, flooricons::kEveryFloor);
    m_rewards.show(false);
}

void CIconPlayZoneMng::DeleteIconAll() {
    m_waits.clear();
    m_bubbles.clear();
    m_rewards.clear();
}
