/*
 * Decides whether a cleaned shop yields a material, in three steps: the level picks a row, a roll
 * against that row's chance decides if there is a find, and the row then decides which material it
 * is.
 */
#include "data/items/LicenseMtrlDropManage.h"

#include "core/Order.h"
#include "data/recipes/RecipeMtrlManager.h"

namespace {

using D = LicenseMtrlDropData;

}  // namespace

LicenseMtrlDropManage::LicenseMtrlDropManage()
    : TableStore("dropBase.plist", {{"lowlevel", &D::lowLevel},
                                    {"uplevel", &D::upLevel},
                                    {"myChance", &D::ownChance},
                                    {"friendChance", &D::friendChance},
                                    {"random", &D::random},
                                    {"have", &D::have}}) {}

LicenseMtrlDropManage* LicenseMtrlDropManage::getInstance() {
    static auto* const instance = new LicenseMtrlDropManage;
    return instance;
}

const RecipeMtrlData* LicenseMtrlDropManage::getDropItemByLevel(int level, tItemDrop where) const {
    // Both ends of a band belong to it. Where bands overlap, the last matching row wins.
    const auto rows = findAllIf([=](const D& row) { return row.lowLevel <= level && level <= row.upLevel; });
    if (rows.empty()) return nullptr;
    const D& drop = *rows.back();
    // A roll equal to the chance already fails: at a chance of 30, a 29 passes and a 30 does not.
    if (randomPercent() >= (where == tItemDrop::ownShop ? drop.ownChance : drop.friendChance)) return nullptr;
    return RecipeMtrlManager::getInstance()->getItemByID(getItemIdNumber(drop));
}
