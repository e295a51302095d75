// The catalogue of all furniture.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"
#include "data/furniture/FurnitureKind.h"

struct FurnitureData {
    int index = -1, objectNum = 0, imageNum = 0;
    int kind = kindNone, subKind = 0, partition = 0, locationKind = -1, subCategory = 0;
    int tile = 0;   // 1, 2, or columns * 10 + rows
    int level = 0;  // the player's, that unlocks it
    int priceType = 0, price = 0, priceCash = 0, priceHeart = 0, sell = 0, saleValue = 0;
    int capacity = 0, displayCapacity = 0, noCapacity = 0;
    int time = 0, award = 0, learnExp = 0;
    int popPoints = 0;  // popularity that it adds, or takes when below 0
    std::string name, groupName;
    int groupNum = -1, sortNum = -1, heartSort = 0, view = 0, isNew = 0;
    bool isSpecial = false, isGarden = false;
    bool isBig = false;             // drawn smaller
    int frames = 0, frameTime = 0;  // of its animation; milliseconds
    bool spins = false;             // faces four ways
    int vfxIndex = -1;              // an effect that plays on it
    int timeBonus = 0;              // percent by which production is shorter
    int balloonPiece = 0;           // which cell its balloon hangs over
    float balloonX = 0, balloonY = 0;
    std::vector<float> farmLuck;

    bool isHeadOfGroup() const { return groupNum == objectNum; }
    int cells() const { return tile < 10 ? tile : tile / 10 * (tile % 10); }
};

class FurnituresManager : public TableStore<FurnitureData> {
public:
    static FurnituresManager* getInstance();

    const FurnitureData* getItemByID(int type) const { return find(&FurnitureData::objectNum, type); }
    // The machines that open at just this level, as the shop lists them.
    std::vector<const FurnitureData*> getListByLevel(int level, bool onlyInShop) const;
    int getFurnitureKindByObjectID(int type) const {
        return value(&FurnitureData::objectNum, type, &FurnitureData::kind, kindNone);
    }
    int getFurSubKindByObjNum(int type) const {
        return value(&FurnitureData::objectNum, type, &FurnitureData::subKind, 0);
    }
    int getDecoPopPoint(int type) const { return value(&FurnitureData::objectNum, type, &FurnitureData::popPoints, 0); }

private:
    FurnituresManager();
};
