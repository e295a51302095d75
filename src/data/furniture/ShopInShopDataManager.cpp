/*
 * Ties the columns of the plist for shops in the shop to the fields of their rows, and keeps the
 * one table that the lookups in the class search.
 */
#include "data/furniture/ShopInShopDataManager.h"

using D = ShopInShopData;

// A number after the field picks one slot of an array, counted from 0: Award_3 fills awards[2],
// and cloth_1 fills staffClothes[0]. The two recipe columns name no slot, as they stand for a
// whole array.
ShopInShopDataManager::ShopInShopDataManager()
    : TableStore("SISItems.plist", {{"ANI_Customer", &D::aniCustomer},  {"ANI_Staff_IDLE", &D::aniIdle},
                                    {"ANI_Staff_WORK", &D::aniWork},    {"Award_1", &D::awards, 0},
                                    {"Award_2", &D::awards, 1},         {"Award_3", &D::awards, 2},
                                    {"Award_type", &D::awardType},      {"C_where", &D::customerCell},
                                    {"Cut_ment", &D::cutLine},          {"NPC_SEX", &D::staffSex},
                                    {"ObjectNum", &D::objectNum},       {"S_Tile", &D::shopTile},
                                    {"S_where", &D::staffCell},         {"Time", &D::hours},
                                    {"reward_rate", &D::driveThruRate}, {"cloth_1", &D::staffClothes, 0},
                                    {"cloth_2", &D::staffClothes, 1},   {"cloth_3", &D::staffClothes, 2},
                                    {"upgrd_recipe1", &D::upgrade1},    {"upgrd_recipe2", &D::upgrade2}}) {}

ShopInShopDataManager* ShopInShopDataManager::getInstance() {
    static auto* const instance = new ShopInShopDataManager;
    return instance;
}
