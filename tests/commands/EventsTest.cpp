// Packages, coupons and the bonus for spending cash, against the demo server.
#include "data/shop/VIPSystemManager.h"
#include "engine/Settings.h"
#include "network/KivoSendData.h"
#include "scene/DemoGame.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/options/GameSceneOptionNewCoupon.h"
#include "state/furniture/FurnitureInven.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Popups.h"

// Checks offers, coupons and the spending bonus by sending the general requests to the demo server
// and reading the client's managers afterwards. The constructor enters the shop, so each test
// begins with the login's requests on their way and must wait with answered() or settled() before
// it relies on them. Where a test needs a special situation, it writes it into server.player()
// first and then lets the client ask for it.
class EventsTest : public DemoGame {
protected:
    EventsTest() { enterShop(); }

    PlayerMoney& player = *PlayerMoney::sharedData();
    PackageItemDataManager& packages = *PackageItemDataManager::getInstance();
    VIPSystemManager& bonus = *VIPSystemManager::getInstance();
};

TEST_F(EventsTest, KnowsWhatIsOnOffer) {
    ASSERT_TRUE(answered());
    const PackageItemData* bank = packages.getPackageDataByString("zunaen.pack.14");
    ASSERT_TRUE(bank);
    // Both ways of looking it up, by product and by number, must lead to the same object.
    EXPECT_EQ(bank, packages.getPackageData(14));
    EXPECT_EQ(bank->name, "Piggy bank");
    EXPECT_FLOAT_EQ(bank->price, 4.99f);
    EXPECT_EQ(bank->endDate, 991231);
    EXPECT_EQ(bank->kindValue, -1);

    // Builds an offer of 17 texts as the server sends it. Only the product, picture, kind and id
    // differ between the cases.
    const auto row = [](const char* product, const char* picture, const char* kind, int id) {
        return engine::ValueList{product, "VIP week", "3.5", kind, "101", "1", "0", "261201", "261231", "1", "2", "1",
                                 picture, "0", "4", "0", std::to_string(id)};
    };
    // Of the two offers of kind M, b is found afterwards and a is not. A picture file is named
    // after product and picture, so b with 3 gives b_3.png. A path in either part, as in ../3 or
    // x/d, leaves the name empty, and an empty kind is read as '0'.
    const engine::Value offers = engine::ValueList{row("a", "3", "M", 6), row("b", "3", "M", 7),
                                                   row("c", "../3", "", 8), row("x/d", "3", "0", 9)};
    packages.readPackages(offers);
    EXPECT_FALSE(packages.getPackageDataByString("a"));
    ASSERT_TRUE(packages.getPackageData(7) && packages.getPackageData(8) && packages.getPackageData(9));
    EXPECT_EQ(packages.getPackageData(7)->listImageFile, "b_3.png");
    EXPECT_EQ(packages.getPackageData(7)->popupImageFile, "");
    EXPECT_EQ(packages.getPackageData(7)->kindValue, 101);
    EXPECT_EQ(packages.getPackageData(8)->listImageFile, "");
    EXPECT_EQ(packages.getPackageData(8)->kind, '0');
    EXPECT_EQ(packages.getPackageData(9)->listImageFile, "");
    packages.readPackages({});
    EXPECT_TRUE(packages.getPackageData(7)) << "an answer without the list changes nothing";
}

TEST_F(EventsTest, RedeemsACouponOnce) {
    constexpr int kCoupon = 2, kUsed = 193;
    openPopup(new GameSceneOptionNewCoupon, {.tag = Tag::coupon, .z = Z::screen});
    const int64_t gold = player.getM_gold();
    // The second round sends the same coupon and gets 193. The gold is compared with the same
    // start both times, so 1000 may be added once but not twice.
    for (const int result : {0, kUsed}) {
        KivoSendData::callEventReward(kCoupon, "WELCOME");
        ASSERT_TRUE(answered());
        EXPECT_EQ(PlayerOffers::sharedData()->getCouponResult(), result);
        EXPECT_EQ(player.getM_gold(), gold + 1000);
        auto* told = findOnFloor<GameSceneOptionNewCouponSub>();
        ASSERT_TRUE(told);
        // Removed so that the next round finds the message of its own answer and not this one.
        told->removeFromParent();
    }
}

TEST_F(EventsTest, RedeemsTheCouponThatWaits) {
    const int cash = player.getM_cash();
    KivoSendData::callCheckSerial("WRONG");
    ASSERT_TRUE(answered());
    // A is also the fallback, so this holds as long as a wrong code stores nothing else.
    EXPECT_EQ(engine::settings::text("SERIAL", "A"), "A");
    KivoSendData::callCheckSerial("PARTY");
    ASSERT_TRUE(answered());
    EXPECT_EQ(engine::settings::text("SERIAL", "A"), "B");
    EXPECT_EQ(player.getM_cash(), cash + 20);
}

TEST_F(EventsTest, RewardsWhoSpendsCashUntilAllIsTaken) {
    {
        const auto onServer = server.player();
        // The bonus still runs for 1000 seconds, 320 cash is spent and the first step is taken.
        // The states then read 2 for taken, 1 for ready and 0 for not yet reached.
        onServer->more["spending"]["end"] = server.now() + 1000;
        onServer->more["spending"]["spent"] = 320;
        onServer->more["spending"]["taken"] = 1;
    }
    KivoSendData::callConsumeBonusState();
    ASSERT_TRUE(answered());
    EXPECT_EQ(bonus.stepStates, (std::array<int, 3>{2, 1, 0}));

    constexpr int kBaskets = 23001;
    const int64_t gold = player.getM_gold();
    const auto owned = [] {
        // There is no entry for furniture the player doesn't own, so a missing one counts as 0.
        const InvenFurnitureInfo* baskets = FurnitureInven::getInstance()->get(kBaskets);
        return baskets ? baskets->count : 0;
    };
    const int before = owned();
    KivoSendData::callConsumeBonusReward();
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold + 2000);
    EXPECT_EQ(owned(), before + 1);
    EXPECT_TRUE(findOnFloor<PopupXmlOneButton>(Tag::popup));

    // Enough for the last step. Taking it leaves nothing to take, which locks the bonus and clears
    // its end time on the client.
    server.player()->more["spending"]["spent"] = 500;
    KivoSendData::callConsumeBonusReward();
    ASSERT_TRUE(settled());  // its answer has asked for the state, and that one for a new start
    EXPECT_EQ(PlayerOffers::sharedData()->getm_bConsumeBonusLock(), 1);
    EXPECT_EQ(bonus.consumedCash, 0);
    EXPECT_EQ(bonus.eventEndTime, 0);
    EXPECT_EQ(server.asked("cashevent_reset"), 1);

    server.player()->countForBonus("charged", 55);  // buying cash starts it anew
    KivoSendData::callConsumeBonusState();
    ASSERT_TRUE(settled());
    EXPECT_EQ(PlayerOffers::sharedData()->getm_bConsumeBonusLock(), 0);
    EXPECT_GT(bonus.eventEndTime, server.now());
    // One more than before: the state asked for after the purchase has led to a second reset, and
    // this one starts a new period.
    EXPECT_EQ(server.asked("cashevent_reset"), 2);
}
