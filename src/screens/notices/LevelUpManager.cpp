/*
 * Follows up a new level: it keeps count of the level up to which gifts were given, and starts
 * what a level brings. beginAt() compares the stored count with the player's level, and
 * giftedUntil() moves it up. LevelUp_update() waits for a quiet moment in the game scene,
 * refreshes guests and staff, and then announces the level, unless it is already known.
 */
#include "state/levels/LevelUpManager.h"

#include <algorithm>
#include <string>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/riders/RiderDataManager.h"
#include "engine/Settings.h"
#include "map/GameScene.h"
#include "platform/TrackingSDK.h"
#include "screens/notices/CLevelUpPopup.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"

namespace {

// Milestones that have names of their own.
void trackLevel(int level) {
    constexpr std::pair<int, int> kSteps[] = {{2, 11}, {3, 24}, {4, 32}};
    constexpr int kEachUntil = 20, kEveryAfter = 5;
    auto* tracking = TrackingSDK::getInstance();
    for (const auto& [at, step] : kSteps)
        if (level == at) tracking->setAdjustStep(step);
    if (level == 5) tracking->setAdjustEvent("levelup5", "");
    if (level == 6) tracking->setAdjustEvent("levelup6", "");
    if (level == 12) tracking->setAdjustEvent("levelup12", "");
    // Up to 20 each level is reported, then only multiples of 5: 21 to 24 send nothing, 25 does.
    if (level <= kEachUntil || level % kEveryAfter == 0) tracking->setAdjustEvent("Levelup", level);
}

// Each player of this device has his own.
std::string giftedKey() { return MakeStr("LEVEL_GIFTED_%lld", static_cast<long long>(RWSocialUserData::ownMember())); }

}  // namespace

void LevelUpManager::setGifted(int level) {
    m_gifted = level;
    engine::settings::set(giftedKey(), level);
    engine::settings::flush();
}

void LevelUpManager::beginAt(int level) {
    announced();
    // Stored 7 at level 9 gives 7, and a level-up is due. Stored 9 at level 7 is lowered to 7, and
    // nothing is due. With nothing stored, the level itself counts as gifted.
    setGifted(std::min(level, engine::settings::number(giftedKey(), level)));
    m_bLevelUp = m_gifted < level;
}

int LevelUpManager::giftedUntil(int level) {
    // Returns the old count, so the levels above it are those still without a gift: from 7 to
    // level 9 it returns 7. A count of 0 returns level - 1, which leaves just this level. The
    // count never goes down here.
    const int before = m_gifted;
    setGifted(std::max(before, level));
    return before > 0 ? before : level - 1;
}

void LevelUpManager::LevelUp_update(float seconds) {
    constexpr float kPause = 1;
    GameScene* const scene = KivoUtility::getGameScenePtr();
    // While the scene is missing or in making mode, the pause does not run on either.
    if (!m_bLevelUp || !scene || scene->isMakingMode()) return;
    m_levelUpDelay += seconds;
    if (m_levelUpDelay < kPause) return;
    // Copied before announced(), so that the choice at the end does not depend on what that call
    // does to the field.
    const bool isKnown = m_isKnown;
    announced();

    PlayerGuests& player = *PlayerGuests::sharedData();
    PlayerMoney& money = *PlayerMoney::sharedData();
    const int level = money.getM_level();
    if (level > money.maximumLevel) return;
    if (PlayerFloors::sharedData()->getUserTotFloor() > 0) {
        player.setM_createClientTime(player.getTimeForNewGuest(0), 0);
        player.setM_baseCustomerNum(player.getBaseCustomer(0), 0);
    }
    news::tell(LevelReached{level});
    if (RiderDataManager::getInstance()->getDataByLevel(level)) scene->chainclerkCreate();
    scene->riderCreate();  // places on the order board open
    scene->crafterCreate();
    // Level is captured by value, since the popup may call this long after the update has
    // returned. LevelSeen thus follows the popup, while LevelReached was told before it.
    const Callback<> seen{scene, [level] {
                              news::tell(LevelSeen{level});
                              QuestBook::getInstance()->lookForExtraQuests();
                              trackLevel(level);
                          }};
    isKnown ? seen() : CLevelUpPopup::announce(level, seen);
}
