/*
 * Gives back what a battle or the decoration shop left behind: level-ups by position, and the last
 * tab and mode from one of three slots, which shopMemory picks for writer and readers alike.
 */
#include "state/player/PlayerNotes.h"

#include "data/Player.h"

MercenaryLevelUp PlayerNotes::mercLevelup(int at) const {
    // A position outside the list reads as an all-zero entry.
    return at >= 0 && at < getMercLevelupDataSize() ? m_mercLevelups[static_cast<size_t>(at)] : MercenaryLevelUp();
}

PlayerNotes::ShopMemory PlayerNotes::shopMemory(bool isShop) const {
    return !isShop ? kFarm : player::floorInView() == 0 ? kGroundFloor : kOtherFloors;
}

void PlayerNotes::setLastShopTab(bool isShop, ShopTab tab, int mode) {
    const ShopMemory slot = shopMemory(isShop);
    m_lastShopTab[slot] = tab;
    m_lastShopMode[slot] = mode;
}

ShopTab PlayerNotes::getLastShopTab(bool isShop) const { return m_lastShopTab[shopMemory(isShop)]; }

int PlayerNotes::getLastShopMode(bool isShop) const { return m_lastShopMode[shopMemory(isShop)]; }
