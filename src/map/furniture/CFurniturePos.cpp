/*
 * Runs a sales counter: whether it has a cashier, and who stands in its queue. The saved clerk key
 * decides between noCashier and open in checkState, and changeState then swaps the balloon and the
 * cashier to match. The queue is a fixed row of places holding character indexes, with -1 for a
 * free one, and guests move up it one place per call.
 */
#include "map/furniture/CFurniturePos.h"

#include "map/CStateBalloon.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/SavedPiece.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/FSMUtil.h"
#include "state/player/PlayerVisit.h"

void CFurniturePos::takeSaved(const SavedPiece& row) {
    FurnitureStaffed::takeSaved(row);
    m_clerkKey = row.clerk();
}

void CFurniturePos::checkState() {
    if (m_counterState != eCOUNTER_FUR_STATE::held)
        changeState(m_clerkKey == -1 ? eCOUNTER_FUR_STATE::noCashier : eCOUNTER_FUR_STATE::open);
}

void CFurniturePos::changeState(eCOUNTER_FUR_STATE state) {
    // Repeated checks end here, so the balloon and the cashier's animation are not started afresh
    // each time.
    if (state == m_counterState) return;
    dropBalloon();
    m_counterState = state;
    if (state == eCOUNTER_FUR_STATE::unset) return;
    if (state == eCOUNTER_FUR_STATE::noCashier) {
        constexpr int kNobody = 6;
        if (!isVisiting())
            putBalloon([this](auto& balloon) { balloon.BalloonWithKind(kNobody, this, true); });
        shopfloor::removeCharacter(m_workerCharacter);
    }
    // A cashier is made just once: a key without a character means that the clerk is hired but
    // does not stand here yet.
    if (m_clerkKey != -1 && m_workerCharacter == -1)
        if (const auto place = getActionTileData(0))
            if (GCharacter* cashier = addClerk(*place, jobCashier)) bindClerk(*cashier);
    if (GCharacter* cashier = shopfloor::character(m_workerCharacter))
        FSMUtil::setAnimationByDirection(cashier, m_aniIdle, 0);
}

// --- The queue

bool CFurniturePos::moveForwardWaitPos(int character) {
    // A newcomer has place -1 and tries 2, the back; a guest at 2 tries 1. The one at the front
    // gets -1 and is refused below, as is anyone whose next place is taken.
    const int place = getWaitingGuestIdx(character), next = place == -1 ? kPlaces - 1 : place - 1;
    if (next < 0 || m_waiting[static_cast<size_t>(next)] != -1) return false;
    if (place != -1) m_waiting[static_cast<size_t>(place)] = -1;
    m_waiting[static_cast<size_t>(next)] = character;
    return true;
}

int CFurniturePos::getWaitingGuestIdx(int character) const {
    const auto found = std::find(m_waiting.begin(), m_waiting.end(), character);
    return found == m_waiting.end() ? -1 : static_cast<int>(found - m_waiting.begin());
}

std::optional<IntPoint> CFurniturePos::getWaitingGuestPos(int character) const {
    const int place = getWaitingGuestIdx(character);
    // The shift grows with the place: 0 for the front guest, -2 for the last.
    return place == -1 ? std::nullopt : std::optional(KivoUtility::shiftPos(-place, 1, m_tile));
}

void CFurniturePos::delWaitingGuest(int character) {
    if (m_waiting[0] == character) m_waiting[0] = -1;
}
