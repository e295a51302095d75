// The goods that orders ask for at each level. Each level has a table of its own, read when it is needed first.
#pragma once

#include <map>
#include <vector>

struct FournitureSelectItemData {
    int difficulty = -1, level = -1;
    int mtrlId = -1, kind = -1;
    int minCount = -1, maxCount = -1;
    int rewardGold = -1, rewardExp = -1;          // of one
    int selectPoint = -1;                         // how often it is chosen; 0: never
    int cash = -1;                                // for the whole box
    bool isOre = false;
    int orderGroup = 0;
    int rewardDispatch = 0;                       // 1: lent heroes may bring it
};

class FournitureSelectItemDataManager {
public:
    static FournitureSelectItemDataManager* getInstance();

    std::vector<const FournitureSelectItemData*> getListByLevelAndDiffcult(int difficulty) const;
    std::vector<const FournitureSelectItemData*> getItemListForRentReward() const;
    // Of any level that was read; the one with these rewards first.
    const FournitureSelectItemData* getItemByKindAndId(int kind, int material, int gold, int exp) const;

private:
    using Items = std::vector<FournitureSelectItemData>;
    const Items& ofLevel(int level) const;

    mutable std::map<int, Items> m_levels;
};
