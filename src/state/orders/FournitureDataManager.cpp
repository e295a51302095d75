/*
 * Reads the places of the order board from a table and decides by the player's level which are
 * open.
 */
#include "state/orders/FournitureDataManager.h"

#include "state/player/PlayerMoney.h"

FournitureDataManager::FournitureDataManager()
    : m_slots("order_extend.plist", {{"index", &FournitureData::slot},
                                     {"level", &FournitureData::level},
                                     {"quest_type", &FournitureData::questType},
                                     {"quest_story_no", &FournitureData::questStoryNo}}) {}

bool FournitureDataManager::checkOrderSlotOpen(int slot) const {
    if (slot == 1) return true;
    const FournitureData* row = getItemByIndex(slot);
    // A level of -1 or a missing row keeps the place shut; level 7 opens it from 7 on.
    return row && row->level >= 0 && PlayerMoney::sharedData()->getM_level() >= row->level;
}
