// The catalogue of all furniture.
#pragma once

#include <algorithm>
#include <cstdint>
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
    int groupNum = -1, sortNum = -1, isNew = 0;
    int view = 0;                   // -1: no list shows it
    int heartSort = 0;              // not 0: also sold for hearts
    int heartSortLevel = 0;         // its place among those
    bool isSpecial = false, isGarden = false;
    bool isBig = false;             // drawn smaller
    int frames = 0, frameTime = 0;  // of its animation; milliseconds
    bool spins = false;             // faces four ways
    int vfxIndex = -1;              // an effect that plays on it
    int timeBonus = 0;              // percent by which production is shorter
    int balloonPiece = 0;           // which cell its balloon hangs over
    float balloonX = 0, balloonY = 0;
    std::vector<float> farmLuck;

    // What takes so long elsewhere. In whole numbers, as the server reckons: fractions come out otherwise on a phone.
    int64_t productionTime(int64_t seconds) const { return seconds * (100 - std::max(0, timeBonus)) / 100; }
    int cells() const { return tile < 10 ? tile : tile / 10 * (tile % 10); }
};

// Which price a list is for; 0 takes every piece that is not for hearts alone.
enum DB_FURNITURE_KIND_BUY_TYPE : int { buyForMoney = 0, buyForEither = 2, buyForHearts = 3 };

class FurnituresManager : public TableStore<FurnitureData> {
public:
    using List = std::vector<const FurnitureData*>;

    static FurnituresManager* getInstance();

    const FurnitureData* getItemByID(int type) const { return find(&FurnitureData::objectNum, type); }
    int getFurnitureKindByObjectID(int type) const {
        return value(&FurnitureData::objectNum, type, &FurnitureData::kind, kindNone);
    }
    int getFurSubKindByObjNum(int type) const {
        return value(&FurnitureData::objectNum, type, &FurnitureData::subKind, 0);
    }
    int getDecoPopPoint(int type) const { return value(&FurnitureData::objectNum, type, &FurnitureData::popPoints, 0); }
    std::string getGroupName(int type) const {
        return value(&FurnitureData::objectNum, type, &FurnitureData::groupName, std::string());
    }
    static bool isForSale(const FurnitureData& piece, int buyType) {
        return buyType == buyForMoney ? piece.priceType != buyForHearts : piece.priceType == buyType;
    }

    // --- Lists, sorted as the shop shows them
    List getListByGroup(int group) const { return findAll(&FurnitureData::groupNum, group); }  // as in the table
    List getListByKind(int kind) const;
    List getListByLevel(int level, bool onlyInShop) const;  // the machines that open at just this level
    List getListByKindBuyType(bool onlyInShop, int kind, int buyType) const;

    // One page of the decoration shop.
    struct ShopPage {
        int kind = kindNone;
        int buyType = buyForMoney;
        bool onlyNew = false, onlySpecial = false;
        bool inShop = false;                                // else on the farm, where decoration has pages
        int location = 0;                                   // of decoration: a sub-category less 1
    };
    List getListByKindBuyType(const ShopPage& page) const;

    // The first of its kind: it comes with the kind itself.
    bool isProductUnlockFurniture(int kind, int type) const;

    // --- The tabs of the decoration shop, with the kinds of each. The shop's upper floors and the farm have their own.
    struct Tab {
        int tab = -1, slot = -1;
        bool operator==(const Tab&) const = default;
    };
    static Tab getKindIdxFromList(int kind, bool inShop);   // -1 and -1 for a kind that is not sold
    static bool isContainKindByTopKind(int kind, int tab, bool inShop);
    static const std::vector<std::vector<int>>& kindsByTab(bool inShop);

    void LoadFurnitureResource() const;                     // fetches the pictures of all machines and stands

private:
    FurnituresManager();
    void complete(FurnitureData& row, const QZStrDict&) const override;
};
