/*
 * Lists the extensions still open to the player and converts between shop level and map size. Shop
 * and farm are two tables with the same columns; mapType chooses between them where a method takes
 * it. An extension is open while its shopLevel is above the size already reached.
 */
#include "data/Player.h"
#include "data/levels/ShopExtendDataManager.h"

#include <algorithm>


namespace {

// Has to be built before the constructor copies from it, so getInstance() must not be called while
// globals of other sources are being set up.
const std::vector<Column<ShopExtendData>> kColumns = {
    {"Level", &ShopExtendData::level}, {"ShopLevel", &ShopExtendData::shopLevel}, {"floor", &ShopExtendData::floor},
    {"X", &ShopExtendData::width},     {"Y", &ShopExtendData::height},            {"deco", &ShopExtendData::deco},
    {"heart", &ShopExtendData::heart}, {"gold", &ShopExtendData::gold},           {"cash", &ShopExtendData::cash},
    {"price", &ShopExtendData::price},
};

}  // namespace

ShopExtendDataManager::ShopExtendDataManager()
    : m_shop("ShopExtendTable.plist", kColumns), m_farm("FarmExtendTable.plist", kColumns) {}

ShopExtendDataManager* ShopExtendDataManager::getInstance() {
    static auto* const instance = new ShopExtendDataManager;
    return instance;
}

std::vector<const ShopExtendData*> ShopExtendDataManager::getListByTargetFloor(int floor) const {
    const int reached = player::shopSize(floor);
    return m_shop.findAllIf([=](const ShopExtendData& step) {
        // The table counts floors one higher than the caller: floor 0 matches steps marked 1. A
        // floor of -1 matches steps marked 0 or -1.
        return step.shopLevel > reached && (step.floor == floor + 1 || (step.floor == -1 && floor == -1));
    });
}

std::vector<const ShopExtendData*> ShopExtendDataManager::getListInFarm() const {
    const int reached = player::farmSize();
    return m_farm.findAllIf([=](const ShopExtendData& step) { return step.shopLevel > reached; });
}

int ShopExtendDataManager::getMapSizeByLevel(int shopLevel, int floor, int mapType) const {
    return steps(mapType).value(&ShopExtendData::shopLevel, shopLevel, &ShopExtendData::width, kSmallest);
}

int ShopExtendDataManager::getMapMaxSize(int mapType) const {
    // Starting at kSmallest makes it the answer for an empty table as well.
    int size = kSmallest;
    for (const ShopExtendData& step : steps(mapType).all()) size = std::max(size, step.width);
    return size;
}

int ShopExtendDataManager::getShopLevelWithShopSize(int size) const {
    int level = 0;
    for (const ShopExtendData& step : m_shop.all())
        if (step.width == size && step.height == size) level = step.shopLevel;
    return level;
}
