// How the shop and the farm grow, step by step.
#pragma once

#include "data/TableStore.h"

struct ShopExtendData {
    int index = -1;
    int level = -1;                      // the player's, from which on it can be bought
    int shopLevel = -1;                  // the shop's or farm's, which it brings
    int floor = -1;                      // counted from 1
    int width = -1, height = -1;         // of the map then, in cells
    int deco = -1, heart = -1, gold = -1, cash = -1;
    int price = -1;                      // which of these is asked
};

class ShopExtendDataManager {
public:
    static constexpr int kShop = 1, kFarm = 2;   // the map types
    static constexpr int kSmallest = 8;

    static ShopExtendDataManager* getInstance();

    const ShopExtendData* getItemByIndex(int index) const { return m_shop.at(index); }
    const std::vector<ShopExtendData>& getAllList() const { return m_shop.all(); }
    const std::vector<ShopExtendData>& getAllFarmList() const { return m_farm.all(); }
    // What can still be bought.
    std::vector<const ShopExtendData*> getListByTargetFloor(int floor) const;
    std::vector<const ShopExtendData*> getListInFarm() const;

    int getMapSizeByLevel(int shopLevel, int floor, int mapType) const;
    int getMapMaxSize(int mapType) const;

    // --- A second way: the player's shop knows its level (PlayerFloors::getM_shopLevel).
    int getShopLevelWithShopSize(int size) const;  // 0 when no step brings it

private:
    using Store = TableStore<ShopExtendData>;
    ShopExtendDataManager();
    const Store& steps(int mapType) const { return mapType == kShop ? m_shop : m_farm; }

    Store m_shop, m_farm;
};
