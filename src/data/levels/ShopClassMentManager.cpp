/*
 * Picks a random line for a shop class to say. Each text column is split into a list at load, and
 * a request chooses the row by level, the list by type and then one line from it.
 */
#include "data/levels/ShopClassMentManager.h"

namespace {

using D = ShopClassMentData;

// Commas separate the lines, so a line cannot contain one. Empty parts are dropped: "a,,b" gives
// two lines, and no blank can be drawn.
Column<D> lines(const char* name, std::vector<std::string> D::*list) {
    return {name, [list](D& row, const char* text) {
                for (std::string& line : cells::partsIn(text, ','))
                    if (!line.empty()) (row.*list).push_back(std::move(line));
            }};
}

}  // namespace

ShopClassMentManager::ShopClassMentManager()
    : TableStore("shopment.plist", {{"lvl", &D::level},
                                    lines("ment", &D::normal),
                                    lines("ment_low", &D::low),
                                    lines("ment_high", &D::high)}) {}

ShopClassMentManager* ShopClassMentManager::getInstance() {
    static auto* const instance = new ShopClassMentManager;
    return instance;
}

std::string ShopClassMentManager::getRandomMentByLevel(int level, int type) const {
    const D* row = getItemByLevel(level);
    if (!row) return {};
    // A type other than low or high falls back to the normal lines.
    const std::string* line = pick(type == mentLow ? row->low : type == mentHigh ? row->high : row->normal);
    return line ? *line : std::string();
}
