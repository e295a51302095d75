/*
 * Holds the number of waiting letters, sends news whenever it is set, even to the same number, and
 * decides which rewards "take all" covers.
 */
#include "state/items/PostDataManager.h"

#include "core/News.h"
#include "data/StringDefineDataManager.h"

void PostDataManager::setCheckPostCount(int count) {
    m_waiting = count;
    news::tell(PostCountChanged{count});
}

bool PostDataManager::canGetAllPostRewardType(RewardType type) {
    switch (type) {
        using enum RewardType;
        case gold:
        case cash:
        case friendGift:
        case energy:
        case ticket:
        case ticketHigh:
        case exp:
        case ticketTheme:
        case specialPoints:
        case ticketPremium: return true;
        // A new reward type is refused until it is listed above.
        default: return false;
    }
}
