// The clothes that can be worn.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/TableStore.h"

// The parts of the body that clothes are for. Tables, files and the server name them by these numbers.
enum CAT_CHR_PART : int { partTop = 9, partBottom = 10 };

// The tabs of the lists of clothes.
enum eCOSTUME_KIND : int {
    costumePart0 = 0,
    costumePart3 = 1,
    costumeTop = 2,
    costumeBottom = 3,
    costumeOnePiece = 4,
    costumePart6 = 5,
    costumeExtras = 6,                    // parts 2 and 12
};

struct CostumeData {
    int number = -1;
    int part = -1, type = -1;             // and which one of that part
    int gender = -1;                      // 0 or 1
    int costType = 0, gold = -1, cash = -1, sellGold = -1;
    int buyLevel = -1;
    int sortNumber = -1, view = 0;        // -1: the shop does not show it
    int popularity = 0;                   // that it adds to the shop
    bool isOnePiece = false, isDefault = false;
    std::string name, fileName;

    bool isPriced() const { return gold > 0 || cash > 0; }
};

class CostumeManager : public TableStore<CostumeData> {
public:
    using List = std::vector<const CostumeData*>;

    static CostumeManager* getInstance();

    const CostumeData* getItemByID(int number) const;
    const CostumeData* getItemByKindType(int part, int type) const;
    const CostumeData* getItemByIndex(int index) const;
    int getPopularPoint(int part, int type) const;
    // The top or bottom that everybody of this gender owns, which is in no list; null for other parts.
    const CostumeData* getDefaultCostume(int gender, int part) const;

    bool isContainedKind(const CostumeData& piece, int kind) const;
    static bool isOwn(const CostumeData& piece);
    static bool isExiestInven(const CostumeData& piece);  // one lies in the wardrobe

    // As the shop lists them.
    List getList() const;
    List getList(int gender) const;
    List getListByKind(int gender, int kind, bool onlyInShop) const;
    List getListOwnByKind(int gender, int kind) const;
    List getListInvenByKind(int gender, int kind) const;
    List getListDefaultByKind(int gender, int kind) const;

private:
    CostumeManager();
    void complete(CostumeData& row, const QZStrDict&) const override;
    template <class Fits>
    List sorted(Fits fits) const;
};
