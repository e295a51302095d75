/*
 * Turns each list of numbers in an EffectInfo cell into one entry, in the cell's order.
 */
#include "data/effects/VfxDataManager.h"

#include <algorithm>
#include <array>

VfxDataManager::VfxDataManager()
    : TableStore("vfxlist.plist", {{"ID", &VfxData::id},
                                   {"EffectInfo", [](VfxData& row, const char* text) {
                                        for (const std::vector<int>& numbers : cells::listsIn(text)) {
                                            // What a short list leaves out: 7,10,20 becomes action
                                            // 7 at 10, 20 with 100 percent and variant 0. Numbers
                                            // after the fifth are dropped.
                                            std::array<int, 5> n{0, 0, 0, 100, 0};
                                            std::copy_n(numbers.begin(), std::min(numbers.size(), n.size()), n.begin());
                                            row.entries.push_back({n[0], n[1], n[2], n[3], n[4]});
                                        }
                                    }}}) {}
