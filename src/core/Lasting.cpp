/*
 * Keeps one list of objects for each moment, filled by their constructors and walked in that order
 * to empty them.
 */
#include "core/Lasting.h"

#include <array>
#include <cstddef>
#include <vector>

namespace {

std::vector<Forgetful*>& lasting(Until moment) {
    // Never freed, so it outlives whatever registers. The size must grow with Until, whose values
    // are the indexes.
    static auto* all = new std::array<std::vector<Forgetful*>, 2>;
    return (*all)[static_cast<size_t>(moment)];
}

}  // namespace

Forgetful::Forgetful(Until moment) {
    lasting(moment).push_back(this);
}

void forgetAll(Until moment) {
    // Emptying one may call for another that was not there yet.
    for (size_t i = 0; i < lasting(moment).size(); ++i) lasting(moment)[i]->forget();
}

void forgetShopOnShow() {
    for (const Until moment : {Until::floorEnds, Until::otherPlayer})
        for (size_t i = 0; i < lasting(moment).size(); ++i) lasting(moment)[i]->forgetShop();
}
