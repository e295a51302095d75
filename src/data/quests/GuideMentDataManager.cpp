/*
 * Loads the guests' lines and draws one that suits a level, either evenly or with a strong lean to
 * high levels.
 */
#include "data/quests/GuideMentDataManager.h"

#include <cmath>

using D = GuideMentData;

GuideMentDataManager::GuideMentDataManager()
    : TableStore("guide_ment.plist", {{"index", &D::number},
                                      {"kind", &D::kind},
                                      {"ObjectNum", &D::objectNum},
                                      {"level", &D::level},
                                      {"ment", &D::ment}}) {}

GuideMentDataManager* GuideMentDataManager::getInstance() {
    static auto* const instance = new GuideMentDataManager;
    return instance;
}

// Every row up to this level has the same chance.
const D* GuideMentDataManager::getRandomDataByLevel(int level) const {
    const auto fitting = findAllIf([level](const D& row) { return row.level <= level; });
    return pick(fitting);
}

// Draws a row weighted by the fifth power of its level, then one among all rows of that level. A
// row of level 2 weighs 32 against 1 for level 1. Levels below 0 count as 0, as an odd power would
// make their weight negative.
const D* GuideMentDataManager::getRelativeByLevel(int level) const {
    constexpr double kPower = 5;
    const auto fitting = findAllIf([level](const D& row) { return row.level <= level; });
    const D* drawn = pickWeighted(fitting, [](const D* row) { return std::pow(std::max(0, row->level), kPower); });
    return drawn ? getRandomDataBySameLevel(drawn->level) : nullptr;
}
