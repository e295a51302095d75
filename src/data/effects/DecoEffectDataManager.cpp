/*
 * Reads the birds' rows and picks the free flights that suit the width of a shop.
 */
#include "data/effects/DecoEffectDataManager.h"

#include <string_view>

using D = DecoEffectData;

DecoEffectDataManager::DecoEffectDataManager()
    : TableStore("deco_effect.plist", {{"ObjectNum", &D::type},
                                       {"Kind", &D::kind},
                                       {"Crow_X", &D::x},
                                       {"Crow_Y", &D::y},
                                       {"Crow_Idle", &D::idleAction},
                                       {"Crow_fly", &D::flyAction},
                                       {"Feather_Ani", &D::featherAction},
                                       {"Crow_freefly", [](D& row, const char* text) {
                                            constexpr int kNone = 5;
                                            // "-1" means no flights of its own. Five zeros take
                                            // their place, so getFreeFlyAniByShopSize() still
                                            // returns entries for such a row.
                                            if (std::string_view(text) == "-1")
                                                row.freeFlights.assign(kNone, 0);
                                            else
                                                cells::read(text, row.freeFlights);
                                        }}}) {}

std::vector<int> DecoEffectDataManager::getFreeFlyAniByShopSize(int type, int width) const {
    const D* row = getDataByObjNum(type);
    if (!row) return {};
    // The limits belong to the smaller step: width 16 gives two flights, 17 gives three, and from
    // 21 on it is four.
    const size_t flights = width <= 12 ? 1 : width <= 16 ? 2 : width <= 20 ? 3 : 4;
    // Takes them from the front of the list. A row with only two flights gives two at width 30, as
    // the smaller count keeps the end inside the list.
    return {row->freeFlights.begin(),
            row->freeFlights.begin() + static_cast<std::ptrdiff_t>(std::min(flights, row->freeFlights.size()))};
}
