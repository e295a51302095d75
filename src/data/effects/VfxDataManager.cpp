#include "data/effects/VfxDataManager.h"

VfxDataManager::VfxDataManager()
    : TableStore("vfxlist.plist", {{"ID", &VfxData::id}, {"EffectInfo", [](VfxData& row, const char* text) {
                                                              for (std::vector<int> n : cells::listsIn(text)) {
                                                                  n.resize(5);
                                                                  row.entries.push_back({n[0], n[1], n[2], n[3], n[4]});
                                                              }
                                                          }}}) {}
