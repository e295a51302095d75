// What the person of a shop class says, by the class's level.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/TableStore.h"

// The class is below the player's level, at it, or above it.
enum SHOPCLASS_MENT_TYPE : int { mentLow = 1, mentNormal = 2, mentHigh = 3 };

struct ShopClassMentData {
    int index = -1, level = -1;
    std::vector<std::string> low, normal, high;
};

class ShopClassMentManager : public TableStore<ShopClassMentData> {
public:
    static ShopClassMentManager* getInstance();

    const std::vector<ShopClassMentData>& getSortList() const { return all(); }
    const ShopClassMentData* getItemByLevel(int level) const { return find(&ShopClassMentData::level, level); }
    std::string getRandomMentByLevel(int level, int type) const;  // empty when there is none

private:
    ShopClassMentManager();
};
