/*
 * Checks both stores for a free place and tells the player which of them is full.
 */
#include "ui/dialogs/RoomForRewards.h"

#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/dialogs/Notices.h"

bool hasRoomForRewards() {
    const bool hasRoom = InventoryItemDataManager::getInstance()->getM_iRemainSpace() >= 1;
    const bool hasGearRoom = InventoryEquipExtendDataManager::getInstance()->getEmptyEquipSpace() >= 1;
    if (hasRoom && hasGearRoom) return true;
    // At least one is full here, so room for items means that the gear is full.
    tell(textOf(hasRoom       ? "POPUP_CANT_GET_REWARD_EQUIE"
                : hasGearRoom ? "POPUP_CANT_GET_REWARD_ITEM"
                              : "POPUP_CANT_GET_REWARD_BOTH"));
    return false;
}
