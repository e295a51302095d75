// What lies in the reward boxes: those of the shop, of dungeons and of orders.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

// The numbers of rewards in boxes. Letters have others, see RewardType.
enum class BoxItemType { furniture = 1, material = 3, recipe = 7, equipment = 8, mercenary = 11, realTicket = 99 };

struct BoxItemsData {
    int index = -1;
    int boxId = -1;
    BoxItemType itemType{};
    int itemId = -1, itemLevel = -1;
    int rotaryRate = -1;                          // how often it is drawn; in dungeons the search that is sure of it
    int type1 = -1, type2 = -1;                   // the id of what it is, and a second one
    int rewardQty = -1;
    int surpriseType = -1, stackNumber = -1, limitboxNumber = -1, resetKey = -1;
    std::string itemName, image;
    int exception = 0;                            // 1: some lists leave it out
};

// What a box held: its BoxItemType, which thing, and how many.
struct BoxFind {
    int type = 0, value = 0, count = 1;
};
using BoxFinds = std::vector<BoxFind>;

class BoxItemsDataManager : public TableStore<BoxItemsData> {
public:
    static BoxItemsDataManager* getInstance();

    const BoxItemsData* getItemByID(int box) const { return find(&BoxItemsData::boxId, box); }  // its first one
    const BoxItemsData* getItemByImageName(const std::string& image) const { return find(&BoxItemsData::image, image); }
    const BoxItemsData* getItemByKindAndType(int shop, int type1, int type2) const;
    int getBoxIdByItemId(int item) const { return value(&BoxItemsData::type1, item, &BoxItemsData::boxId, -1); }
    std::vector<const BoxItemsData*> getBoxList(int box, bool withoutException = false) const;
    static const char* getBoxItemIconCDNPath(BoxItemType type);       // "" for those without a folder

    // --- The groups that are left in a box while it is opened
    void setRemainRewardItemCountByBoxID(int box);
    int getRemainGroupNumbers(int group);                             // takes one out

    // --- A second way: RecipeMtrlManager::getDropDungeon finds where a material lies.
    std::vector<const BoxItemsData*> getBoxListByDungeonReward(int reward) const {
        return findAll(&BoxItemsData::type1, reward);
    }

private:
    BoxItemsDataManager();

    std::vector<int> m_remainGroups;
};
