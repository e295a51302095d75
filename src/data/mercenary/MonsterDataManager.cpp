/*
 * Loads the creatures' table and tells how large a creature of each type is drawn. The rows come
 * from the plist and are read once, when getInstance is first called. The sizes stand in a list in
 * the code instead, so the three static functions work without the instance. They share one lookup
 * by type, which falls back to a common build.
 */
#include "data/mercenary/MonsterDataManager.h"

#include "data/mercenary/StatColumns.h"

using D = MonsterData;

namespace {

struct Build {
    int type;
    float scale, hpBar;            // small
    float largeScale, largeHpBar;  // and large
    float gap;                     // that a large one leaves before it attacks
};
// The bar's scale is close to the inverse of the creature's: type 8 when large has 0.65 * 1.538,
// which is about 1, and type 12 has 1.5 * 0.7, or 1.05. Whoever changes one of the two should look
// at the other.
constexpr Build kBuilds[] = {{6, 0.5f, 2, 1, 1, 130},
                             {8, 0.5f, 2, 0.65f, 1.538f, 50},
                             {9, 0.5f, 2, 0.85f, 1.176f, 100},
                             {10, 0.5f, 2, 0.75f, 1.333f, 80},
                             {12, 1.5f, 0.7f, 1.5f, 0.7f, 0}};
// For every type without a row above: the same size small or large, and no gap.
constexpr Build kOther{0, 0.5f, 2, 0.5f, 2, 0};

// The reference points into the constant tables, so it stays valid for as long as the program
// runs.
const Build& buildOf(int type) {
    const Build* build = firstOf(kBuilds, [=](const Build& one) { return one.type == type; });
    return build ? *build : kOther;
}

}  // namespace

// The null leaves out the first of the twelve stats, which this table has no column for; the
// second is read from "BattlePower". withStats adds the stats' columns after the ones listed here.
MonsterDataManager::MonsterDataManager()
    : TableStore("Monster.plist", withStats<D>({{"ID", &D::id},
                                                {"Level", &D::level},
                                                {"Name", &D::name},
                                                {"Type", &D::type},
                                                {"ImageID", &D::imageId},
                                                {"Description", &D::description},
                                                {"Thumb", &D::thumb},
                                                {"Star", &D::start},
                                                {"Range", &D::range},
                                                {"Shift", &D::shift},
                                                {"Element", &D::element},
                                                {"AnimationID", &D::actions},
                                                {"FakeBattle", &D::fakeBattle},
                                                {"Pskill", &D::passiveSkill},
                                                {"Askill", &D::activeSkills},
                                                {"AttackType", &D::attackType},
                                                {"isScale", &D::isScale}},
                                               nullptr, "BattlePower")) {}

MonsterDataManager* MonsterDataManager::getInstance() {
    static auto* const instance = new MonsterDataManager;
    return instance;
}

float MonsterDataManager::getMonsterScaleByType(int type, bool large) {
    return large ? buildOf(type).largeScale : buildOf(type).scale;
}

float MonsterDataManager::getHpBarScaleByType(int type, bool large) {
    return large ? buildOf(type).largeHpBar : buildOf(type).hpBar;
}

// The gap is along x only, and a small creature has none: type 6 gives {130, 0} when large and {0,
// 0} when small.
Point MonsterDataManager::getAttackPosGapByType(int type, bool large) { return {large ? buildOf(type).gap : 0, 0}; }
