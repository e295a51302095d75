// What an order is made of, by the player's level and its difficulty, and the boxes that it may bring.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

struct FournitureSelectData {
    struct FixItem {
        int group = 0, count = 0;                 // so many items of this group belong to it
    };
    struct RewardBox {
        int id = 0, rate = 100;                   // percent
    };

    int index = -1, difficulty = -1, level = -1;
    int speciesMin = -1, speciesMax = -1;         // boxes to pack
    int rewardNum = -1;
    int time = -1;                                // seconds for it
    int completeGold = -1, completeExp = -1;      // percent of what its boxes are worth
    int kind = -1, count = -1, orderPoint = -1;
    std::vector<std::string> boxIcons1, boxIcons2;
    std::string desc1, desc2;
    std::vector<FixItem> fixItems;
    std::vector<RewardBox> rewardBoxes;
};

class FournitureSelectDataManager : public TableStore<FournitureSelectData> {
public:
    static FournitureSelectDataManager* getInstance();

    const FournitureSelectData* getItemByUserLevelAndDiffcult(int difficulty) const;  // null: no such order
    std::vector<int> getRewardBoxIdList(int difficulty) const;  // by chance; the first one always comes

private:
    FournitureSelectDataManager();
    void complete(FournitureSelectData& record, const QZStrDict& row) const override;
};
