#include <gtest/gtest.h>

#include "platform/AdMobManager.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"

TEST(AdMob, OffersFilmsUntilEnoughWereWatchedAndOnlyAfterAPause) {
    const int64_t now = KivoGameData::sharedData()->get_totalsecond();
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
        ads.setAdMobRewardInfo({AdMobManager::kOrderBoard, c.count, c.last});
        EXPECT_EQ(ads.getCanAdShow(AdMobManager::kOrderBoard), c.offered) << c.count << ", " << c.last;
    }
    ads.removeAllAdMobRewardInfoList();
    KivoRuleData::sharedData()->setOrderSheetAdMax(0);
    EXPECT_FALSE(ads.getCanAdShow(AdMobManager::kOrderBoard));
}
