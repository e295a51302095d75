/*
 * Ties the columns of collect.plist to the members of CollectData; the base class turns the rows
 * into records on first use.
 */
#include "data/collections/CollectDataManager.h"

namespace {

using D = CollectData;

// Fills the names from the front, so that a name's place is its place in the cell.
void readNames(D& row, const char* text) {
    const auto names = cells::partsIn(text, ',');
    // The smaller size limits the copy: two names leave the other four places empty, and a seventh
    // name is dropped instead of written past the array.
    std::copy_n(names.begin(), std::min(names.size(), row.rewardNames.size()), row.rewardNames.begin());
}

}  // namespace

CollectDataManager::CollectDataManager()
    : TableStore("collect.plist", {{"num", &D::id},
                                   {"start", &D::start},
                                   {"end", &D::end},
                                   {"reward", &D::rewards},
                                   {"rewardname", readNames},
                                   {"rewardvalue", &D::rewardValues},
                                   {"pop", &D::pops},
                                   {"cash", &D::cash},
                                   {"title", &D::title},
                                   {"subject", &D::subject},
                                   {"item", &D::item},
                                   {"msg", &D::message},
                                   {"notice", &D::notice},
                                   {"list_button", &D::listButton},
                                   {"ui_button", &D::uiButton}}) {}

// The instance is never deleted, so pointers to its records hold even while the process shuts
// down.
CollectDataManager* CollectDataManager::getInstance() {
    static auto* const instance = new CollectDataManager;
    return instance;
}
