/*
 * Checks when the ad manager offers a film at the order board, and that a film being shown is not
 * displaced by a request from another place. Both tests work on the one shared manager, and the
 * limits come from the shared rule data, so they are set before the manager is asked.
 */
#include <gtest/gtest.h>

#include "state/KivoRuleData.h"
#include "state/player/PlayerClock.h"
#include "state/shop/AdMobManager.h"

TEST(AdMob, OffersFilmsUntilEnoughWereWatchedAndOnlyAfterAPause) {
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    AdMobManager& ads = *AdMobManager::getInstance();
    KivoRuleData::sharedData()->setOrderSheetAdMax(3);
    KivoRuleData::sharedData()->setOrderSheetAdCoolTime(60);
    EXPECT_TRUE(ads.getCanAdShow(AdMobManager::kOrderBoard));
    const struct {
        int count;
        int64_t last;
        bool offered;
    } cases[] = {{2, now - 59, false}, {2, now - 60, true}, {3, now - 9000, false}};
    for (const auto& c : cases) {
        // With a limit of 3 and a pause of 60 seconds, 2 films are refused after 59 seconds and
        // offered after 60; 3 films are refused even after 9000.
        ads.setAdMobRewardInfo({AdMobManager::kOrderBoard, c.count, c.last});
        EXPECT_EQ(ads.getCanAdShow(AdMobManager::kOrderBoard), c.offered) << c.count << ", " << c.last;
    }
    ads.removeAllAdMobRewardInfoList();
    KivoRuleData::sharedData()->setOrderSheetAdMax(0);
    EXPECT_FALSE(ads.getCanAdShow(AdMobManager::kOrderBoard));
}

TEST(AdMob, KeepsToTheFilmThatThePlayerWatches) {
    AdMobManager& ads = *AdMobManager::getInstance();
    ads.setAdMobState(AdMobManager::kLoaded);
    ads.watch(AdMobManager::kSalesman);
    EXPECT_EQ(ads.getAdMobState(), AdMobManager::kShowRequested);
    ads.setAdMobState(AdMobManager::kShowing);
    ads.watch(AdMobManager::kOrderBoard);
    EXPECT_EQ(ads.getAdMobState(), AdMobManager::kShowing);
    EXPECT_EQ(ads.getCurrentEventType(), AdMobManager::kSalesman);
}
