#include "data/furniture/FurnituresManager.h"

#include "core/KivoStringUtils.h"

namespace {

std::vector<Column<FurnitureData>> columns() {
    using D = FurnitureData;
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
                 for (const std::string& number : KivoStringUtils::split(text, '^'))
                     row.farmLuck.push_back(engine::toFloat(number));
             }}};
}

}  // namespace

FurnituresManager::FurnituresManager() : TableStore("ShopItems.plist", columns()) {}

FurnituresManager* FurnituresManager::getInstance() {
    static auto* const instance = new FurnituresManager;
    return instance;
}

std::vector<const FurnitureData*> FurnituresManager::getListByLevel(int level, bool onlyInShop) const {
    auto list = findAllIf([=](const FurnitureData& row) {
        return row.level == level && row.kind >= kindVegetables && row.kind <= kindFresh && (!onlyInShop || row.view != -1);
    });
    sortBy(list, &FurnitureData::sortNum);
    return list;
}
