/*
 * Fills and clears three floor lists: bubbles to collect, trouble balloons and reward balloons.
 * Tables and pickup counters share the trouble list, so whatever shows, finds or removes a balloon
 * there works for both. The lists handle placing and visibility; what is decided here is the kind
 * of balloon and which list it goes to.
 */
#include "map/icons/CIconFurnitureSISMng.h"

#include "map/CStateBalloon.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/CFurnitureTable.h"

namespace {
enum BalloonKind { kTrouble = 38, kReward = 39 };
}

void CIconFurnitureSISMng::createIconCollectSis(CFurnitureSIS* piece, int gold, int exp) {
    // One bubble for a piece: a second call keeps the first one with its amounts.
    if (!m_bubbles.over(piece)) m_bubbles.add(eICON_COLLECTING_TYPE::shopInShop, gold, exp, piece);
}

void CIconFurnitureSISMng::removeIconFurnitureSis(CFurnitureSIS* piece) { m_bubbles.removeOver(piece); }

CIconCollecting* CIconFurnitureSISMng::getIconWithTargetFurniture(const CFurnitureSIS* piece) const {
    return m_bubbles.over(piece);
}

void CIconFurnitureSISMng::showFloor(bool shown, int floor) {
    m_bubbles.show(shown, floor);
    m_battles.show(shown, floor);
    m_rewards.show(shown, floor);
}

void CIconFurnitureSISMng::createIconBattle(CFurnitureTable* table) {
    m_battles.add(table, [&](CStateBalloon& balloon) { balloon.BalloonWithKind(kTrouble, table, false); });
}

// Uses the same balloon kind and list as a table's battle.
void CIconFurnitureSISMng::createIconFire(CFurniturePickup* counter) {
    m_battles.add(counter, [&](CStateBalloon& balloon) { balloon.BalloonWithKind(kTrouble, counter, false); });
}

void CIconFurnitureSISMng::createIconReward(CFurnitureTable* table) {
    m_rewards.add(table, [&](CStateBalloon& balloon) { balloon.BalloonWithKind(kReward, table, false); });
}

void CIconFurnitureSISMng::forget() {
    m_bubbles.clear();
    m_battles.clear();
    m_rewards.clear();
}
