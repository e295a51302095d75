/*
 * Loads the furniture catalogue from its plist by way of a column table, and answers the shop's
 * questions about it: which pieces a list shows, in what order, and on which tab a kind is found.
 * The lists hold pointers to catalogue rows, filtered first and sorted afterwards. Two things come
 * from the player's state: the level, copied into new rows as they are completed, and the floor in
 * view, which picks the set of tabs.
 */
#include "data/furniture/FurnituresManager.h"

#include "core/KivoStringUtils.h"
#include "data/Player.h"
#include "data/furniture/FurnitureKind.h"

namespace {

std::vector<Column<FurnitureData>> columns() {
    using D = FurnitureData;
    // Makes a setter for a yes-or-no field: a text that reads as 1 gives true, while 0, 2 or
    // another number gives false.
    const auto isOne = [](bool D::*flag) {
        return [flag](D& row, const char* text) { row.*flag = engine::toInt(text) == 1; };
    };
    return {{"ObjectNum", &D::objectNum},
            {"ImgNum", &D::imageNum},
            {"Kind", &D::kind},
            {"SubKind", &D::subKind},
            {"partition", &D::partition},
            {"Tile", &D::tile},
            {"Level", &D::level},
            {"Price_type", &D::priceType},
            {"Price", &D::price},
            {"Price_cash", &D::priceCash},
            {"Price_heart", &D::priceHeart},
            {"Sell", &D::sell},
            {"Capa", &D::capacity},
            {"display_capa", &D::displayCapacity},
            {"NoCapa", &D::noCapacity},
            {"Time", &D::time},
            {"Award", &D::award},
            {"LearnExp", &D::learnExp},
            {"POP", &D::popPoints},
            {"Name", &D::name},
            {"view", &D::view},
            {"SortNum", &D::sortNum},
            {"heartsort", &D::heartSort},
            {"New", &D::isNew},
            {"Special_F", isOne(&D::isSpecial)},
            {"frame", &D::frames},
            {"FrameTime", &D::frameTime},
            {"garden", isOne(&D::isGarden)},
            {"sale_f", &D::saleValue},
            {"isBig", isOne(&D::isBig)},
            {"VFXIndex", &D::vfxIndex},
            {"GroupNum", &D::groupNum},
            {"GroupName", &D::groupName},
            {"floor", &D::groupName},  // takes the place of the group's name
            {"Time_Bonus", &D::timeBonus},
            {"Spin", isOne(&D::spins)},
            {"location_kind", &D::locationKind},
            {"sub_category", &D::subCategory},
            {"balloon_furidx", &D::balloonPiece},
            {"adjust_x", &D::balloonX},
            {"adjust_y", &D::balloonY},
            {"Farm_lucky", [](D& row, const char* text) {
                 // One cell holds several numbers: "0.5^2" appends 0.5 and then 2, in the order of
                 // the text.
                 for (const std::string& number : KivoStringUtils::split(text, '^'))
                     row.farmLuck.push_back(engine::toFloat(number));
             }}};
}

}  // namespace

FurnituresManager::FurnituresManager() : TableStore("ShopItems.plist", columns()) {}

// Made at the first call and kept until the program ends, since nothing deletes it.
FurnituresManager* FurnituresManager::getInstance() {
    static auto* const instance = new FurnituresManager;
    return instance;
}

// New pieces stand where the player's level is.
void FurnituresManager::complete(FurnitureData& row, const QZStrDict&) const {
    // The level is copied here, not looked up when a list is sorted, so a later level-up moves a
    // new piece only if its row is completed again.
    row.heartSortLevel = row.isNew == 1 ? player::level() : row.sortNum;
}

// --- Lists

namespace {

// Of two with the same number, the later row comes first.
FurnituresManager::List byNumber(FurnituresManager::List list) {
    // The reversal has to come before the sort, and it counts on sortBy keeping equal elements in
    // order: rows A and C with one number go in as C, A and stay so.
    std::reverse(list.begin(), list.end());
    sortBy(list, &FurnitureData::sortNum);
    return list;
}

}  // namespace

FurnituresManager::List FurnituresManager::getListByKind(int kind) const {
    return byNumber(findAll(&FurnitureData::kind, kind));
}

// The level has to match exactly; pieces of lower levels are left out. Without onlyInShop, hidden
// machines (view -1) are in the list too.
FurnituresManager::List FurnituresManager::getListByLevel(int level, bool onlyInShop) const {
    return byNumber(findAllIf([=](const FurnitureData& row) {
        return row.level == level && isBakingFurniture(row.kind) && (!onlyInShop || row.view != -1);
    }));
}

// A piece of price type 2 is in the list for buyType 0 as well as in the one for 2. With buyType 3
// just price type 3 counts, which is narrower than the hearts page of the other overload.
FurnituresManager::List FurnituresManager::getListByKindBuyType(bool onlyInShop, int kind, int buyType) const {
    return byNumber(findAllIf([=](const FurnitureData& row) {
        return row.kind == kind && isForSale(row, buyType) && (!onlyInShop || row.view != -1);
    }));
}

FurnituresManager::List FurnituresManager::getListByKindBuyType(const ShopPage& page) const {
    const bool forHearts = page.buyType == buyForHearts;
    const auto isSold = [&](const FurnitureData& row) {
        // A hearts page also takes pieces sold for either price, provided heartSort is not 0. It
        // returns before the location is looked at, so sub-categories do not divide it.
        if (forHearts) return (row.priceType == buyForEither || row.priceType == buyForHearts) && row.heartSort != 0;
        // Decoration on the farm is the one case split into pages: location 0 shows sub-category
        // 1, location 1 shows sub-category 2.
        const bool anyPlace = page.kind != kindDecoration || page.inShop;
        return isForSale(row, page.buyType) && (anyPlace || row.subCategory == page.location + 1);
    };
    // A locationKind of 1 keeps a piece out of the shop's pages and 0 out of the farm's; other
    // values, such as the default -1, pass in both.
    List list = findAllIf([&](const FurnitureData& row) {
        return row.view != -1 && (!page.onlyNew || row.isNew == 1) && (!page.onlySpecial || row.isSpecial) &&
               row.locationKind != (page.inShop ? 1 : 0) && row.kind == page.kind && isSold(row);
    });
    // The last sort weighs most, and the earlier ones settle its ties as long as sortBy keeps
    // equal elements in order. For hearts that means heartSortLevel, then sortNum, then heartSort.
    // At level 20 a new piece with sortNum 90 therefore ranks beside an older one with sortNum 20.
    if (forHearts) sortBy(list, &FurnitureData::heartSort);
    sortBy(list, &FurnitureData::sortNum);
    if (forHearts) sortBy(list, &FurnitureData::heartSortLevel);
    return list;
}

// Sorts without the reversal in byNumber, so if two pieces share the front number, the one found
// here may differ from the front of getListByKind. A kind without pieces gives false.
bool FurnituresManager::isProductUnlockFurniture(int kind, int type) const {
    List list = findAll(&FurnitureData::kind, kind);
    sortBy(list, &FurnitureData::sortNum);
    return !list.empty() && list.front()->objectNum == type;
}

// --- The decoration shop's tabs

const std::vector<std::vector<int>>& FurnituresManager::kindsByTab(bool inShop) {
    // The place in the outer list is the tab's number and the place in the inner one the slot, so
    // changing the order changes what getKindIdxFromList returns. The empty tab 4 keeps kind 7 on
    // tab 5.
    static const std::vector<std::vector<int>> ShopKindList{
        {11, 12, 14, 13, 15, 16},
        {31, 32, 38, 39, 34, 33, 35, 37, 36},
        {52, 8, 53, 6, kindDriveThru, kindTable, kindChair, kindTraining, kindShopInShop},
        {0, 1, 2, 3, 4, 5},
        {},
        {7}};
    static const std::vector<std::vector<int>> FloorKindList{{53, 6}, {1, 2, 3, 4}, {}};
    // Kind 2 fills six slots of tab 1, but a search by kind stops at the first of them, slot 0.
    static const std::vector<std::vector<int>> FarmKindList{
        {43, 44, 45, 46, 47, 18, 19, 17, 53}, {2, 2, 2, 2, 2, 2}, {}};
    if (!inShop) return FarmKindList;
    // Tab numbers hold for one floor's set: kind 1 is tab 3, slot 1 on floor 0, but tab 1, slot 0
    // on the others.
    return player::floorInView() == 0 ? ShopKindList : FloorKindList;
}

FurnituresManager::Tab FurnituresManager::getKindIdxFromList(int kind, bool inShop) {
    // kindNone leads to the first tab and slot, unlike a kind that is merely not found.
    if (kind == kindNone) return {0, 0};
    const auto& tabs = kindsByTab(inShop);
    for (size_t tab = 0; tab < tabs.size(); ++tab) {
        const auto found = std::find(tabs[tab].begin(), tabs[tab].end(), kind);
        // On floor 0 of the shop, kind 13 gives tab 0, slot 3, because 14 stands before it.
        if (found != tabs[tab].end()) return {static_cast<int>(tab), static_cast<int>(found - tabs[tab].begin())};
    }
    return {};
}

bool FurnituresManager::isContainKindByTopKind(int kind, int tab, bool inShop) {
    // The leading :: is needed, or the name would find the table's own at(index). A null result
    // counts as a tab without kinds.
    const std::vector<int>* kinds = ::at(kindsByTab(inShop), tab);
    return kinds && std::find(kinds->begin(), kinds->end(), kind) != kinds->end();
}
