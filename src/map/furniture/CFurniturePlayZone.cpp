/*
 * Keeps a play zone's state, work time and password, and shows the icon that fits the state. The
 * saved row fills the fields first, and the icon methods then read them. A tap while the zone is
 * collecting sends a request to the server, and completeCollectingProgress takes the reward icon
 * down.
 */
#include "map/furniture/CFurniturePlayZone.h"

#include "data/furniture/FuncFurDataManager.h"
#include "map/FloorCalls.h"
#include "map/animation/CkivoCharacter.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/SavedPiece.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconPlayZoneMng.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerVisit.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"

void CFurniturePlayZone::takeSaved(const SavedPiece& row) {
    FurnitureFunc::takeSaved(row);
    const Row state(row.state);
    // The number is cast as it stands, so saved values must match PlayZoneState: -1 waits, 0
    // works, 1 collects.
    m_state = static_cast<PlayZoneState>(state.number(0, -1));
    m_workSeconds = state.integer(1, -1);
    m_workStart = state.number(2, -1);
    m_password = state.integer(3);
}

void CFurniturePlayZone::selectFurniture() {
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(m_type);
    if (!m_isAccessible || m_state != PlayZoneState::collecting || !row) return;
    const PlayZoneRewardInfo& reward = row->reward;
    // Room is checked before the server is asked, so a full inventory leaves the reward in the
    // zone. A count of 0 needs no room and skips the check.
    if (reward.count > 0 &&
        !InventoryItemDataManager::getInstance()->checkCanReciveItme(reward.type, reward.id, reward.count))
        return CommonAlertPopupHelper::showNoSpaceMtrlInventory(nullptr, Z::top);
    server::takeFromPlayZone(*this);
}

// --- Its icons

void CFurniturePlayZone::initState() { CIconPlayZoneMng::sharedMng()->removeIconWaitAll(m_objectID); }

void CFurniturePlayZone::setPlayZoneState_WAIT() {
    // Old wait icons go first, so that a repeated call does not stack a second one.
    initState();
    CIconPlayZoneMng::sharedMng()->createIconWait(this);
}

void CFurniturePlayZone::setPlayZoneState_DOING() { initState(); }

void CFurniturePlayZone::setPlayZoneState_COLLECTING() {
    if (m_state == PlayZoneState::collecting) CIconPlayZoneMng::sharedMng()->creeatePlayZoneRewardIcon(this);
}

void CFurniturePlayZone::initPlayZoneState() {
    // A visitor sees the wait icon even on a zone that is not accessible, while the reward icon
    // below is kept from visitors.
    if ((isVisiting() || m_isAccessible) && m_state == PlayZoneState::wait) setPlayZoneState_WAIT();
}

void CFurniturePlayZone::initPlayZoneViewState() {
    if (!isVisiting() && m_isAccessible) setPlayZoneState_COLLECTING();
}

void CFurniturePlayZone::completeCollectingProgress(Node* bubble) {
    if (bubble) CIconPlayZoneMng::sharedMng()->removeIconCollectPlayZone(this);
}

// --- Who works there

void CFurniturePlayZone::setCounter(CkivoCharacter* character) {
    constexpr int kHands = 15;
    if (character) character->setClothesWithSubParts(kHands, m_type);
}

bool CFurniturePlayZone::IsCanAlba() const {
    constexpr int64_t kNpcFriend = 100;
    const PlayerVisit& player = *PlayerVisit::sharedData();
    if (isVisiting() && player.visitedFriendNumber == kNpcFriend) return true;
    // With a start of 1000 and 600 seconds of work, this holds up to 1599 and ends at 1600.
    return m_state == PlayZoneState::doing &&
           PlayerClock::sharedData()->get_totalsecond() < m_workStart + m_workSeconds;
}
