// The player's account, purchases and offers, against the demo server.
#include "commands/account/KivoSendDataUser.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "data/shop/VIPSystemManager.h"
#include "scene/DemoGame.h"
#include "screens/dialogs/PopupAccountChoice.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "state/NoticeDataManager.h"
#include "state/RWSocialUserData.h"
#include "state/StateManager.h"
#include "state/mercenary/MercenaryMixManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Popups.h"

class AccountTest : public DemoGame {
protected:
    // The shop is entered before each test body, after the two references below are bound. The
    // tests compare with what the player had before rather than with fixed sums.
    AccountTest() { enterShop(); }

    // What the server has on record, to be held against what the game itself believes.
    int64_t onServer(const char* money) { return (*server.player())[money]; }

    KivoGameData& player = *KivoGameData::sharedData();
    PackageItemDataManager& packages = *PackageItemDataManager::getInstance();
};

TEST_F(AccountTest, CreditsAStorePurchaseOnce) {
    const int before = player.getM_cash();
    player.purchaseProduct = "zunaen.item.2";
    player.purchasePrice = 4.99f;
    // The friend and the product are set so that the test can see them cleared: "0" stands for
    // none in both.
    player.setGiftFriend("77");
    // The same order is sent twice, as happens when a store reports a purchase again. The second
    // time is answered too, but the cash stays at 55 more and does not become 110.
    for (int time = 0; time < 2; ++time) {
        KivoSendDataUser::callBuyCash("receipt", "order-1", "signature", "{}", false, "zunaen.item.2");
        ASSERT_TRUE(answered());
        EXPECT_EQ(player.getM_cash(), before + 55);
        EXPECT_EQ(onServer("cash"), before + 55);
    }
    EXPECT_EQ(player.purchaseProduct, "0");
    EXPECT_EQ(player.getGiftFriend(), "0");
}

TEST_F(AccountTest, NamesWhatWasChosenToTheServerWhenOneStoreSellsIt) {
    const int before = player.getM_cash();
    player.purchaseProduct = "zunaen.item.2";
    // The last argument is no product name here. The 55 can only be credited if the request names
    // the product kept in purchaseProduct.
    KivoSendDataUser::callBuyCash("receipt", "order-1", "signature", "{}", true, "0910012345");
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_cash(), before + 55);
}

TEST_F(AccountTest, OpensAFloorThatTheStoreHadKeptFromAnEarlierDay) {
    // The same product that brings cash in the tests above is now listed as a package, and so its
    // purchase opens a floor. purchaseProduct is not set: what the store hands over must be
    // enough.
    const engine::Value offers = engine::ValueList{engine::ValueList{
        "zunaen.item.2", "Upper floor", "9.99", "M", 2, 0, 0, 200101, 991231, 0, 1, 99, "0", "0", 1, 0, 7, 0}};
    packages.readPackages(offers);
    // Gives the player the upper floor on the server only. The game must not know of it yet, or
    // the purchase would prove nothing.
    server.player()->floors.try_emplace(1);
    ASSERT_FALSE(player.isOpenFloor(1));
    // Cleared first, so that the wait at the end is for the floor that this purchase loads and not
    // for an earlier one.
    player.setLastFloorCallBack(false);
    KivoSendDataUser::callBuyCash("receipt", "order-2", "signature", "{}", false, "zunaen.item.2");
    ASSERT_TRUE(answered());
    EXPECT_TRUE(player.isOpenFloor(1));
    EXPECT_EQ(player.getM_shopLevel(1), 1);
    EXPECT_TRUE(until([&] { return player.getLastFloorCallBack(); }));
}

TEST_F(AccountTest, PaysGoldWithCashAndGrowsTheShop) {
    // The choice is made beforehand because callBuyGold() takes no arguments. This one gives 600
    // gold for 5 cash.
    player.setM_selectGold(1);
    const int64_t gold = player.getM_gold();
    const int cash = player.getM_cash();
    KivoSendDataUser::callBuyGold();
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold + 600);
    EXPECT_EQ(player.getM_cash(), cash - 5);

    const int level = player.getM_shopLevel(0);
    (*server.player())["level"] = level + 1;
    // Asks for the level that the player has just been given on the server. Afterwards the server
    // holds the floor's new level together with its furniture, and both sides agree on the gold.
    KivoSendDataUser::callExtendMap(level + 1, 1, 0);
    ASSERT_TRUE(answered());
    EXPECT_LT(player.getM_gold(), gold + 1000);
    EXPECT_EQ(player.getM_gold(), onServer("gold"));
    EXPECT_EQ(server.player()->floors.at(0).level, level + 1);
    EXPECT_NE(server.player()->floors.at(0).furniture, "[]");
}

TEST_F(AccountTest, EnlargesBothBags) {
    (*server.player())["cash"] = 50000;
    // Game and server each keep their own sum, so both must be made rich enough.
    player.setCash(50000);
    const int bag = player.get_iInventoryGrade(), gear = player.getEquipInventoryGrade();
    // Both requests are under way before either is answered. The cash at the end agrees only if
    // both prices have been taken off on both sides.
    KivoSendDataItem::callInventoryExtend(1);
    KivoSendDataItem::callEquipInventoryExtend(1);
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.get_iInventoryGrade(), bag + 1);
    EXPECT_EQ(player.getEquipInventoryGrade(), gear + 1);
    EXPECT_EQ(player.getM_cash(), onServer("cash"));
}

TEST_F(AccountTest, KeepsWhatTheFloorHasEarnedWhenTheHostAsksForTheTotals) {
    const int64_t gold = player.getM_gold();
    // The totals that come back know nothing of the 30 gold earned after the request was sent.
    // They must neither wipe them out nor count them twice.
    KivoSendDataUser::callUserBaseInfo();
    player.saveSaveActivity(30, 0);  // on the way, too late for this request
    // Waits for this one request to close, not for whatever else is still to be answered.
    ASSERT_TRUE(until([] { return !KivoSendData::isOpen("userbaseinfo"); }));
    EXPECT_EQ(player.getM_gold(), gold + 30);
}

TEST_F(AccountTest, AsksWhichAccountGoesOn) {
    openPopup(new PopupAccountChoice("his sign-in", "Clara", 17), {.tag = Tag::dialog});

    // He keeps his own: the sign-in then belongs to it.
    frames(60);
    // The button is found by its place on the screen, so these numbers must follow if the popup is
    // laid out anew.
    engine::app().tap({383, 118});
    frames(2);
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.asked("swap_firebase_id"), 1);
    EXPECT_FALSE(findOnFloor<PopupAccountChoice>());
}

TEST_F(AccountTest, KeepsPushOptionsOnTheServer) {
    player.setPushOption(6, false);
    player.setPushOption(3, false);
    KivoSendDataUser::callSetPushToken();
    ASSERT_TRUE(answered());
    // Changed in the game only and not sent. The server's answer must overwrite it, which shows
    // that the options really come from there; option 2 was never touched and stays on.
    player.setPushOption(3, true);
    KivoSendDataUser::callGetPushToken(static_cast<int>(player.userID()));
    ASSERT_TRUE(answered());
    EXPECT_FALSE(player.getPushOption(3));
    EXPECT_TRUE(player.getPushOption(2));
    EXPECT_FALSE(player.getPushOption(6));
}

TEST_F(AccountTest, ForgetsThePlayerWhenAnotherOneLogsIn) {
    // Fills three managers with things of one player, the packages, the fusion and the daily
    // bonus, and then changes the user id. That call alone must empty them; nothing else is reset
    // by hand.
    const engine::Value bought = engine::ValueList{engine::ValueList{"C1", engine::ValueList{1, 2}},
                                                   engine::ValueList{"C2", engine::ValueList{1, 1, 1}}};
    packages.readGrowUpPackages(bought);
    EXPECT_EQ(packages.getBuyGrowUpItem(), 2);
    EXPECT_TRUE(packages.isBuyGrowUpPackage("C1"));
    EXPECT_FALSE(packages.isBuyGrowUpPackage("C2"));
    EXPECT_TRUE(packages.getGrowRewardState(2));
    EXPECT_FALSE(packages.getGrowRewardState(3));
    MercMixInfo fusion;
    fusion.number = fusion.needs[0].npcId = 1;
    MercenaryMixManager::getInstance()->setMixStateData(fusion);
    StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
    RWSocialUserData::sharedRWSocialUserData()->setUserId("4711");
    EXPECT_FALSE(packages.isBuyGrowUpPackage("C1"));
    EXPECT_FALSE(MercenaryMixManager::getInstance()->getMixMtrlInput(1, 0)) << "his heroes are not in";
    EXPECT_FALSE(StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked) << "his own bonus comes first";
}

TEST_F(AccountTest, MovesADailyRewardToTheSlotOfItsPackage) {
    // The group 2, 261201, 261231 is the only daily reward in the list, yet it belongs into slot
    // 1. Slot 0 must stay as if nothing had been read, and the two long numbers come out as texts.
    const engine::Value counters = engine::ValueList{3, 1, 2, 261201, 261231, 0, 0, 0, 1, 1, 0, 1, 0, 1};
    packages.readCounters(counters);
    EXPECT_EQ(packages.getMonthlyItemBuyCount(), 3);
    EXPECT_EQ(packages.dailyReward(0), PackageItemDataManager::DailyReward());
    EXPECT_EQ(packages.dailyReward(1), (PackageItemDataManager::DailyReward{2, "261201", "261231"}));
    EXPECT_TRUE(packages.getGrowRewardState(2));
    EXPECT_FALSE(packages.getGrowRewardState(4)) << "the small package has four rewards";
}

TEST_F(AccountTest, ShowsALiveNoticeOnceUnlessItChanges) {
    NoticeDataManager& notices = *NoticeDataManager::getInstance();
    const int64_t now = player.get_totalsecond();
    // The times are reckoned from the player's own clock, so that a notice is running whenever the
    // test is run.
    const auto noticeOf = [&](int id, int64_t start) {
        LiveNoticeData notice;
        notice.id = id, notice.text = "The fair opens", notice.start = start, notice.end = now + 100;
        return notice;
    };
    LiveNoticeData notice = noticeOf(5, now - 5);
    // Of the two that are running, number 5 is on offer, although it was handed in last. Once it
    // has been shown, handing it in again unchanged brings up nothing, not even number 6. The same
    // id with a new text counts as news.
    notices.setLiveNoticeData(noticeOf(6, now));
    notices.setLiveNoticeData(notice);
    ASSERT_TRUE(notices.getLiveNoticeDataOne());
    EXPECT_EQ(notices.getLiveNoticeDataOne()->id, 5);
    notices.setLiveNoticeIsShow(5);
    notices.setLiveNoticeData(notice);
    EXPECT_FALSE(notices.getLiveNoticeDataOne());
    notice.text = "Tomorrow";
    notices.setLiveNoticeData(notice);
    EXPECT_TRUE(notices.getLiveNoticeDataOne());
}

TEST_F(AccountTest, VisitsANeighbourAndComesHome) {
    const int64_t gold = player.getM_gold(), own = player.visitedFriendNumber;
    // Goes to a neighbour, or home when given the player's own number. Both fields must be set
    // before processForVisitingFriend() starts the journey. It has arrived when the neighbour's id
    // is there and the floor is playing again; until then each round of the wait taps the loading
    // screen.
    const auto arrive = [&](int64_t member, bool isVisit) {
        player.visitedFriendNumber = member;
        KivoGameData::sharedData()->visitsFriend = isVisit;
        floor->processForVisitingFriend();
        return until([&] { return player.getFriendGameID() == member; }) && until([&] {  // the shop's answer is here
                   if (floor->getGameUI()->isLoading()) engine::app().tap({320, 180});
                   return floor->getGameState() == GameScene::kPlaying;
               });
    };
    ASSERT_TRUE(arrive(2003, true));
    EXPECT_EQ(player.getM_FriendLevel(), 9);
    EXPECT_EQ(player.getFriendGameID(), 2003);
    EXPECT_TRUE(until([&] { return player.getLastFloorCallBack(); })) << "her upper floor, which he has not got";
    // The player's own gold must stay untouched there and back, although the neighbour's shop is
    // loaded in between.
    EXPECT_EQ(player.getM_gold(), gold);
    UIMain& hud = *floor->getGameUI()->getUIMain();
    for (int way = 0; way < 2; ++way) hud.onBtnAreaChange();  // to her farm and back
    ASSERT_TRUE(arrive(own, false));
    EXPECT_FALSE(hud.m_btnFloor2F->isVisible()) << "his own floors again";
    EXPECT_EQ(player.getM_gold(), gold);
    // At home the level of the friend is the player's own again, not the 9 of the neighbour.
    EXPECT_EQ(player.getM_FriendLevel(), player.getM_level());
}

TEST_F(AccountTest, ReportsWhatWasEarnedByItself) {
    const int64_t before = onServer("gold");
    // Two reports in a row travel in one request: the server is asked once and has 30 + 12 = 42
    // more.
    KivoSendDataUser::callSaveActivityNew(30, 0, {}, 2, false);
    KivoSendDataUser::callSaveActivityNew(12, 0, engine::ValueList{engine::ValueList{"4", "1"}}, 1, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(onServer("gold"), before + 42);
    EXPECT_EQ(onServer("heart"), player.getM_socialHeart());
    EXPECT_EQ(server.asked("saveactivity"), 1);
}

TEST_F(AccountTest, RemembersWhenThePlayerWasHere) {
    // The test itself sends nothing. Entering the shop has already asked for the last visit.
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.asked("visitterm"), 1);
    EXPECT_EQ(player.getM_strLastVisitDate().size(), 12u);
}

TEST(SpendingEvent, OffersOneRewardAfterTheOther) {
    // In steps, 1 is a reward that can be taken, 2 one that was taken, and 0 one that is not on
    // offer. With 300 spent and none taken only the first is offered; with 350 and one taken the
    // second follows, but 299 is too little for it. Once all three are taken, everything goes back
    // to 0.
    const struct {
        int spent, taken;
        std::array<int, 3> steps;
    } cases[] = {{99, 0, {0, 0, 0}}, {300, 0, {1, 0, 0}}, {350, 1, {2, 1, 0}}, {299, 1, {2, 0, 0}}, {500, 2, {2, 2, 1}},
                 {900, 3, {0, 0, 0}}};
    for (const auto& c : cases) {
        VIPSystemManager::getInstance()->setSteps(c.spent, c.taken);
        EXPECT_EQ(VIPSystemManager::getInstance()->stepStates, c.steps) << c.spent << ", " << c.taken;
    }
}
