/*
 * Reads the contents of reward boxes from BoxItems.plist and picks rows by box and type. Besides
 * the table it keeps a short-lived list of reward groups for the box being opened:
 * setRemainRewardItemCountByBoxID fills it, then getRemainGroupNumbers counts and removes from it.
 * The singleton has one such list, so only one box can be tracked at a time.
 */
#include "data/shop/BoxItemsDataManager.h"


namespace {

using D = BoxItemsData;

}  // namespace

BoxItemsDataManager* BoxItemsDataManager::getInstance() {
    static auto* const manager = new BoxItemsDataManager;
    return manager;
}

BoxItemsDataManager::BoxItemsDataManager()
    : TableStore("BoxItems.plist", {{"BoxID", &D::boxId},
                                    {"ItemType", &D::itemType},
                                    {"ItemID", &D::itemId},
                                    {"ItemLevel", &D::itemLevel},
                                    {"RotaryRate", &D::rotaryRate},
                                    {"Type1", &D::type1},
                                    {"Type2", &D::type2},
                                    {"Reward_qty", &D::rewardQty},
                                    {"SurpriseType", &D::surpriseType},
                                    {"StackNumber", &D::stackNumber},
                                    {"LimitboxNumber", &D::limitboxNumber},
                                    {"ResetKey", &D::resetKey},
                                    {"ItemName", &D::itemName},
                                    {"Image", &D::image},
                                    {"Exception", &D::exception}}) {}

const D* BoxItemsDataManager::getItemByKindAndType(int shop, int type1, int type2) const {
    // The shop's number is one below that of its box: shop 0 looks in box 1.
    return findIf([=](const D& row) { return row.boxId == shop + 1 && row.type1 == type1 && row.type2 == type2; });
}

std::vector<const D*> BoxItemsDataManager::getBoxList(int box, bool withoutException) const {
    return findAllIf([=](const D& row) { return row.boxId == box && !(withoutException && row.exception == 1); });
}

const char* BoxItemsDataManager::getBoxItemIconCDNPath(BoxItemType type) {
    switch (type) {
        case BoxItemType::furniture: return "/Icon_Resources/Furniture";
        case BoxItemType::material: return "/Icon_Resources/Rmtrl";
        case BoxItemType::recipe: return "/Icon_Resources/Recipe";
        case BoxItemType::equipment: return "/Icon_Resources/gear";
        default: return "";
    }
}

void BoxItemsDataManager::setRemainRewardItemCountByBoxID(int box) {
    // Clearing first drops what an earlier box left over. Two rows with the same quantity make two
    // entries.
    m_remainGroups.clear();
    for (const D* row : findAll(&D::boxId, box)) m_remainGroups.push_back(row->rewardQty);
}

int BoxItemsDataManager::getRemainGroupNumbers(int group) {
    // Counted before the removal, so the entry being taken is included: with 5, 5 and 10 left,
    // asking for 5 gives 2, then 1, then 0.
    const auto count = static_cast<int>(std::count(m_remainGroups.begin(), m_remainGroups.end(), group));
    // Without a match, std::next would step past rend(), which is undefined. The base of the
    // iterator one further on points at the found element itself, so the last match goes.
    if (count > 0)
        m_remainGroups.erase(std::next(std::find(m_remainGroups.rbegin(), m_remainGroups.rend(), group)).base());
    return count;
}
