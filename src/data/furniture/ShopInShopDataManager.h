// The shops in the shop, by the number of their item.
#pragma once

#include <array>
#include <string>

#include "data/TableStore.h"

struct ShopInShopData {
    int index = -1, objectNum = -1;
    int aniCustomer = -1, aniIdle = -1, aniWork = -1;  // animation numbers
    std::array<int, 3> awards{-1, -1, -1};
    int awardType = -1;
    int shopTile = -1;                      // its footprint: columns * 10 + rows
    int customerCell = -1, staffCell = -1;  // of the footprint
    int staffSex = -1;
    std::string cutLine;
    int hours = -1;  // until it has earned something
    int driveThruRate = 0;
    std::array<std::string, 3> staffClothes;                                                    // by level
    std::array<int, 10> upgrade1{-1, -1, -1, -1, -1, -1, -1, -1, -1, -1}, upgrade2 = upgrade1;  // recipes
};

class ShopInShopDataManager : public TableStore<ShopInShopData> {
public:
    static ShopInShopDataManager* getInstance();

    const ShopInShopData* getItemByIndex(int index) const { return at(index); }
    const ShopInShopData* getItemByObjectNum(int type) const { return find(&ShopInShopData::objectNum, type); }
    int getDrivethruRewardRate(int type) const {
        return value(&ShopInShopData::objectNum, type, &ShopInShopData::driveThruRate, 1);
    }

private:
    ShopInShopDataManager();
};
