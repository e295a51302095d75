// The materials that the player finds as he cleans a shop.
#pragma once

#include "data/TableStore.h"

struct RecipeMtrlData;

enum class tItemDrop { ownShop, friendShop };

struct LicenseMtrlDropData {
    int lowLevel = -1, upLevel = -1;         // players of these levels
    int ownChance = -1, friendChance = -1;   // percent
    // What it is, in percent: any material, one of a recipe that he has, or else one of his latest recipes.
    int random = -1, have = -1;
};

class LicenseMtrlDropManage : public TableStore<LicenseMtrlDropData> {
public:
    static LicenseMtrlDropManage* getInstance();

    const RecipeMtrlData* getDropItemByLevel(int level, tItemDrop where) const;  // null when there is nothing

private:
    LicenseMtrlDropManage();
    static int getItemIdNumber(const LicenseMtrlDropData& drop);
};
