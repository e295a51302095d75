// The shop for gems and gold, its packages, and the lucky boxes, used as the player does.
#include "commands/account/KivoSendDataUser.h"
#include "commands/friends/KivoSendDataPost.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "commands/shop/KivoSendDataBox.h"
#include "core/KivoSoundManager.h"
#include "core/News.h"
#include "engine/App.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/DemoGame.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/PopupPackage.h"
#include "state/friends/cFriendManager.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/items/PostDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"
#include "state/shop/AdMobManager.h"
#include "state/shop/LuckyBoxDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/Popups.h"

// Plays the shop for gems and gold against the demo server, then compares what the screen, the
// game's own state and the server's record say. The constructor has already entered the shop when
// a test body begins, so openShop can go to the floor at once. Purchases for real money don't go
// through a store: sold hands over the receipt as the host would and waits until everything has
// settled. The game and the server keep separate books, so a test that changes a balance or a
// level by hand must do so on the side that the step under test reads, or on both.
class GemShopTest : public DemoGame {
protected:
    GemShopTest() { enterShop(); }

    // Null if the window does not come in time, so callers assert on the result before they tap
    // anything.
    CPannelAddCashGoldNew* openShop(int tab) {
        floor->onStartAddCashGold(tab);
        until([] { return findOnFloor<CPannelAddCashGoldNew>() != nullptr; });
        return findOnFloor<CPannelAddCashGoldNew>();
    }
    // What the host reports once the store has taken the money.
    void sold(const std::string& product, const std::string& order) {
        // The order number tells one purchase from another: a second report with the same number
        // brings nothing more, so a test that wants several purchases gives each a number of its
        // own.
        VXRManagerAndroid::getInstance()->recvBuyItemAndroid(0, product, "receipt", order, "signature", "{}");
        ASSERT_TRUE(settled());                    // the store hears of it, too
    }

    PlayerMoney& player = *PlayerMoney::sharedData();
    PlayerOffers& offers = *PlayerOffers::sharedData();
};

TEST_F(GemShopTest, GemsBecomeGoldAsFarAsTheyGo) {
    using Shop = CPannelAddCashGoldNew;
    const int64_t gold = player.getM_gold();
    const int cash = player.getM_cash();
    Shop* shop = openShop(Shop::kGold);
    ASSERT_TRUE(shop);
    tap("Purse");
    tap("Buy");
    ASSERT_TRUE(answered());
    // The plain amount, without the tenth that a VIP gets on top.
    EXPECT_EQ(player.getM_gold(), gold + 1250);
    EXPECT_EQ(player.getM_cash(), cash - 10);

    // One gem short of the Chest's price, and set in the game alone. The game has to notice it by
    // itself: buygold stays at the one request made for the Purse, and the window turns to the
    // gems' tab instead.
    player.setCash(49);
    tap("Chest");                                      // for 50
    tap("Buy");                                        // some gems
    EXPECT_EQ(server.asked("buygold"), 1);
    EXPECT_EQ(shop->tab(), Shop::kCash);
}

TEST_F(GemShopTest, GemsAreSoldForPlayMoneyAndSaySo) {
    ASSERT_TRUE(openShop(CPannelAddCashGoldNew::kCash));
    tap("Handful");
    EXPECT_TRUE(read("Do you want to buy these gems?\nIt is play money: nothing is charged."));
}

TEST_F(GemShopTest, AVipGetsWhatTheRibbonsPromise) {
    // Set on the server alone, and larger than a signed 32-bit number can hold, hence the Int64.
    server.player()->more["vipEnd"] = Json::Int64{4'000'000'000};
    const int64_t gold = player.getM_gold();
    const int energy = player.getM_AP();
    offers.setM_selectGold(2);
    KivoSendDataUser::callBuyGold();
    KivoSendDataUser::callBuyActionPoint(1);
    ASSERT_TRUE(answered());
    // A tenth on top: 125 to 1250 gold, 1 to 10 energy, and further down 2 to 20 gems.
    EXPECT_EQ(player.getM_gold(), gold + 1250 + 125);
    EXPECT_EQ(player.getM_AP(), energy + 10 + 1);

    // Read after the gold has been paid for, so that the difference below is the pack's alone.
    const int64_t gems = player.getM_cash();
    sold("zunaen.pack.7", "order-breakfast");
    EXPECT_EQ(player.getM_cash(), gems + 20 + 2);
}

TEST_F(GemShopTest, TheCardOfAVipSaysHowLongHeIsOneAndHisFirstDayStays) {
    // Asks for the card, waits until it is there and picks the first label that begins with the
    // given words. An empty string means that no label does. The card is closed again and two
    // frames pass, so that the next call can't read the old one.
    const auto saysOnCard = [this](const char* start) {
        KivoSendDataSocial::callGetUserProfile(server.player()->id, KivoSendDataSocial::kCard);
        EXPECT_TRUE(until([] { return read("Card"); }));
        const auto all = texts();
        const auto found = std::ranges::find_if(all, [=](const Label* one) { return one->text().starts_with(start); });
        const std::string said = found == all.end() ? "" : (*found)->text();
        findOnFloor<PopupProfileGuestBook>()->BackToGamePlay();
        frames(2);
        return said;
    };
    sold("zunaen.pack.109", "order-vip");
    EXPECT_NE(saysOnCard("VIP until "), "");
    // Kept as text: three days later the card is fetched again and must print the very same day.
    const std::string opened = saysOnCard("Open since ");
    server.advance(3 * demo::kDay);
    EXPECT_EQ(saysOnCard("Open since "), opened);
}

TEST_F(GemShopTest, LessonsCostWhatTheySayAndLastOverALogin) {
    using Shop = CPannelAddCashGoldNew;
    constexpr int kTicketLevel = 30, kClass = 1;
    {
        // This handle ends with the block, before the taps below send anything. Level and gems are
        // set here and once more in the game, so that both sides agree on what he may buy and pay.
        // The invitations are set on the server alone and have to come with the login.
        const auto onServer = server.player();
        (*onServer)["level"] = kTicketLevel;
        (*onServer)["cash"] = 1000;
        onServer->more["invitations"]["sent"] = 7;
        onServer->more["goalRewards"]["4"] = 1;
    }
    player.setM_level(kTicketLevel);
    player.setCash(1000);
    Shop* const shop = openShop(Shop::kExpTickets);
    ASSERT_TRUE(shop);
    tap("Cooking class");
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_cash(), 1000 - 10);

    shop->selectTab(Shop::kBoosts);
    tap("A day of school");
    tap("Yes");
    ASSERT_TRUE(answered());
    // Both purchases add up: 1000 less 10 for the class and 150 for the day of school leaves 840.
    EXPECT_EQ(player.getM_cash(), 1000 - 10 - 150);
    // The boost that was bought lies in a letter and has to be taken from there. The first field
    // of the first letter is its number; type and value are filled in by hand, as the list of
    // letters is not opened here.
    PostData letter;
    letter.postId = server.player()->more["posts"][0][0].asInt();
    letter.rewardType = RewardType::standBoost;
    letter.rewardValue = 1;
    KivoSendDataPost::sendGetPostData(letter);
    ASSERT_TRUE(answered());
    StandBuffDataManager& heroes = *StandBuffDataManager::getInstance();
    EXPECT_TRUE(heroes.isOnBoost());

    // What only this process knows does not count.
    heroes.setMercExpBoostEnd(1);
    PackageItemDataManager::getInstance()->forget();
    // Back to the menu and in again. The boost's end and the count of classes were wiped just
    // before, so the checks below can pass only on what the login brings.
    floor->startAnew();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    goIn();
    // A day has 86400 seconds, so fewer than 400 may pass between taking the letter and this line.
    EXPECT_GT(heroes.getMercExpBoostRemainTime(), 86000);
    EXPECT_EQ(PackageItemDataManager::getInstance()->getExpBuyCountByIndex(kClass), 1);
    EXPECT_EQ(cFriendManager::getInstance()->getInviteCount(), 7);
    // The reward noted under 4 on the server is the one the game counts as number 0.
    EXPECT_TRUE(cFriendManager::getInstance()->isInviteRewarded(0));
}

TEST_F(GemShopTest, APackageIsPaidOnceAndSoldAsOftenAsItSays) {
    ASSERT_TRUE(openShop(CPannelAddCashGoldNew::kPackages));
    const int64_t gold = player.getM_gold();
    for (int time = 1; time <= 3; ++time) {
        tap("Piggy bank");
        // Read before buying: 3, 2 and 1 in the rounds 1 to 3.
        EXPECT_TRUE(read(std::to_string(4 - time))) << "what is left";
        tap("4.99");
        ASSERT_TRUE(answered());
        // One key is asked for in each round, before any money is reported.
        EXPECT_EQ(server.asked("getpaymentkey"), time);
        EXPECT_EQ(offers.purchaseProduct, "zunaen.pack.14") << "the store has its key";
        // The same order is reported twice, as a store may do. The second report must bring
        // nothing: after round 2 he has 40000 more than at the start, not 80000.
        for (int told = 0; told < 2; ++told) sold("zunaen.pack.14", "order-" + std::to_string(time));
        EXPECT_EQ(player.getM_gold(), gold + 20000 * time);
    }
    EXPECT_TRUE(read("Sold out"));
    // The window still opens when nothing is left; it merely lacks the button to buy.
    tap("Piggy bank");
    auto* window = findOnFloor<PopupPackage>(Tag::popup);
    ASSERT_TRUE(window);
    EXPECT_FALSE(window->element("btn_buy"));
}

TEST_F(GemShopTest, MondayBringsFilmsAtOnceAndWeeklyPackagesAtTheNextLogin) {
    constexpr int kAWeek = 7, kFilmsADay = 3;
    // Seven orders with different numbers use up what the week allows, which is why Energy week is
    // missing below while VIP month is still on offer.
    for (int time = 0; time < kAWeek; ++time) sold("zunaen.pack.21", "order-" + std::to_string(time));
    for (int film = 0; film < kFilmsADay; ++film) KivoSendDataUser::callGetAdMobReward(AdMobManager::kOrderBoard);
    ASSERT_TRUE(openShop(CPannelAddCashGoldNew::kPackages));
    tap("Special");
    EXPECT_TRUE(read("VIP month"));
    EXPECT_FALSE(read("Energy week"));
    // Ahead by the distance to the start of the next week, whatever day the demo's clock shows
    // now.
    server.advance(demo::startOfWeek(demo::weekOf(server.now()) + 1) - server.now());
    ASSERT_TRUE(settled());
    EXPECT_TRUE(AdMobManager::getInstance()->getCanAdShow(AdMobManager::kOrderBoard));
    EXPECT_FALSE(read("Energy week")) << "the server tells how often it was bought";
    for (const char* board : {"attendance", "firstWeek"})
        server.player()->more[board]["last"] = demo::dayOf(server.now());  // he was here today
    floor->startAnew();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    goIn();
    ASSERT_TRUE(openShop(CPannelAddCashGoldNew::kPackages));
    tap("Special");
    EXPECT_TRUE(until([] { return read("Energy week"); }));
}

TEST_F(GemShopTest, ThePieceInAPackageComesByPost) {
    constexpr int kTickets = 10, kNewName = 997;
    sold("zunaen.pack.23", "order-name");
    // A copy, so it still shows the letter the purchase has left, whatever taking it does to the
    // list.
    const Json::Value letters = server.player()->more["posts"];
    ASSERT_EQ(letters.size(), 1);
    PostData letter;
    letter.postId = letters[0][0].asInt();
    letter.rewardType = RewardType::item;
    KivoSendDataPost::sendGetPostData(letter);
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.player()->count(kTickets, kNewName), 1);
}

TEST_F(GemShopTest, TicketsForRealThingsAreGoodUntilTheirLastDay) {
    // 90061 seconds are a day, an hour, a minute and a second. The server gets two entries of
    // three tickets each, the second good for a day longer.
    const int64_t end = PlayerClock::sharedData()->get_totalsecond() + 90061;
    for (const int64_t one : {end, end + demo::kDay}) server.player()->more["realTickets"].append(demo::list(one, 3));
    KivoSendDataUser::callGetRealTicketData();
    ASSERT_TRUE(answered());
    const auto& tickets = *RealTicketDataManager::getInstance();
    ASSERT_EQ(tickets.getRealTicketList().size(), 2u);
    // The field called number holds the end of the tickets' time, and the entry that ends first
    // stands in front.
    EXPECT_EQ(tickets.getRealTicketList().front().number, end);
    // A day and a half is 129600 seconds: past the first end at 90061, short of the second at
    // 176461. So three of the six tickets are left, though the list is not asked for again.
    server.advance(demo::kDay * 3 / 2);
    ASSERT_TRUE(answered());  // the game hears how late it is
    EXPECT_TRUE(until([&] { return tickets.getRealTicketCount() == 3; }));
}

TEST_F(GemShopTest, ALuckyBoxIsPaidAndItsPrizeShown) {
    const int64_t gold = player.getM_gold();
    KivoSendDataBox::callLuckyBoxLog();
    tap("600");
    // With 1 the server refuses until 0 is set again. A refused box must cost nothing and must not
    // count as bought.
    server.refuse("luckyboxbuy", 1);
    tap("Buy");
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold);
    EXPECT_EQ(LuckyBoxDataManager::getInstance()->getBoxBuyLog(1), 0);

    server.refuse("luckyboxbuy", 0);
    tap("600");
    tap("Buy");
    ASSERT_TRUE(until([] { return read("OK"); })) << "the prize";
    tap("OK");
    // The refused try was a request, too: two were sent for the one box in the log.
    EXPECT_EQ(server.asked("luckyboxbuy"), 2);
    EXPECT_EQ(LuckyBoxDataManager::getInstance()->getBoxBuyLog(1), 1);

    // Two prizes told in one go must be shown one after the other, each with an OK of its own, and
    // neither may swallow the other.
    for (int prize = 0; prize < 2; ++prize)
        news::tell(LuckyBoxWon{.box = 1, .kind = 1, .value = 60});  // of a slow server
    for (int prize = 0; prize < 2; ++prize) {
        ASSERT_TRUE(until([] { return read("OK"); })) << prize;
        tap("OK");
    }
    tap("600");
    EXPECT_TRUE(read("Buy")) << "nothing covers the boxes any more";
    tap("Cancel");

    // The boxes have music of their own, and leaving them with the back key must bring the shop's
    // again.
    const auto* sounds = KivoSoundManager::getInstance();
    EXPECT_EQ(sounds->getBgmNumber(), KivoSoundManager::kMysteryBox);
    engine::app().pressBack();
    EXPECT_TRUE(until([&] { return sounds->getBgmNumber() == KivoSoundManager::kShop; }));
}
