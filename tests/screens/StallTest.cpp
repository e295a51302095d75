// Buying and selling on stalls, as the player does it.
#include "commands/market/KivoSendDataMarket.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "scene/DemoGame.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/hud/UIMain.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/market/PopupCityMerchantSearchResult.h"
#include "screens/market/PopupDoubleSlider.h"
#include "screens/market/UIKiosk.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "tests/ui/Shown.h"
#include "ui/AmountPicker.h"

// Sells and buys on stalls and checks goods, gold and gems on the way. The constructor enters the
// shop, openStall() asks for a stall and waits for its window, and sell() puts one item on offer.
// Time passes only where a test advances the server's clock, and a stall is opened again to see
// what was sold meanwhile. Tests on the mark of the stall's button and on adverts build on the
// same steps.
class StallTest : public DemoGame {
protected:
    static constexpr int kRolls = 501, kBaguettes = 502;

    StallTest() { enterShop(); }
    // The window opens with the server's answer, so callers can use it at once. A failed ASSERT
    // leaves just this helper, not the test that called it.
    void openStall(int whose) {
        KivoSendDataMarket::callMarketList(whose);
        ASSERT_TRUE(until([] { return findOnFloor<UIKiosk>(); }));
    }
    // One of the goods of which he has so many, at the lowest price, the highest, or one between them.
    void sell(const char* rolls, int price) {
        // The label names the goods by the amount still held: after one of 100 is on offer, the
        // next call has to tap "x99".
        tap("Sell here");
        tap(rolls);
        // The dialog has more than one picker, and the last one sets the price. Values outside its
        // range end at the nearest limit, so 0 gives the lowest price and a million the highest.
        shown<AmountPicker>(findOnFloor<PopupDoubleSlider>()).back()->setValue(price);
        tap("Sell");
        ASSERT_TRUE(answered());
    }
    static int held(int goods = kRolls) {
        return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, goods);
    }

    // Bound before the constructor's body enters the shop, and refers to the shared object, so it
    // shows later changes without being fetched again.
    PlayerMoney& player = *PlayerMoney::sharedData();
};

TEST_F(StallTest, SellsRollsToWhoeverWalksByTheCheapOnesFirst) {
    const int before = held();
    openStall(KivoSendDataMarket::kOwn);
    sell("x100", 0);
    sell("x99", 1'000'000);
    EXPECT_EQ(held(), before - 2);
    // The first slot holds the cheap offer, as it was put up first. Its price is above 0 although
    // 0 was asked for.
    const int price = MarketItemDataManager::getInstance()->getMarketList().front().price;
    ASSERT_GT(price, 0);

    frames(2);
    EXPECT_FALSE(findOnFloor<UIMtrlInventory>()) << "the bag closes when something is on sale";
    findOnFloor<UIKiosk>()->BackToGamePlay();
    frames(2);
    // Eleven minutes are enough for the cheap offer but not for the dear one. The gold must grow
    // by exactly one price, and no second "Sold" may be left. The dear one needs the 30 minutes
    // further down.
    server.advance(11 * 60);
    openStall(KivoSendDataMarket::kOwn);
    const int64_t gold = player.getM_gold();
    tap("Sold");
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold + price);
    EXPECT_FALSE(read("Sold"));
    findOnFloor<UIKiosk>()->BackToGamePlay();
    frames(2);
    server.advance(30 * 60);
    openStall(KivoSendDataMarket::kOwn);
    EXPECT_TRUE(until([] { return read("Sold"); }));
}

TEST_F(StallTest, ALoginSaysOnItsButtonThatSomethingWasSold) {
    (*server.player())["level"] = MarketItemDataManager::kFirstLevel;
    // The shop was entered in the constructor, so the client has already read the old level. Both
    // sides have to be raised.
    player.setM_level(MarketItemDataManager::kFirstLevel);
    const auto isMarked = [] { return KivoUtility::getUIMain()->m_spKioskNew->isVisible(); };
    openStall(KivoSendDataMarket::kOwn);
    sell("x100", 0);
    findOnFloor<UIKiosk>()->BackToGamePlay();
    // An offer alone sets no mark; it takes a sale.
    EXPECT_FALSE(isMarked());
    server.advance(11 * 60);
    // Leaving and entering again makes the mark depend on what the login brings, as the stall
    // itself isn't opened after the sale.
    floor->BackToMenuScene();
    frames(2);
    goIn();
    ASSERT_TRUE(settled());
    EXPECT_TRUE(isMarked());
}

TEST_F(StallTest, ItsButtonSpeaksOfNoOtherStallAfterAVisit) {
    (*server.player())["level"] = MarketItemDataManager::kFirstLevel;
    player.setM_level(MarketItemDataManager::kFirstLevel);
    openStall(KivoSendDataMarket::kOwn);
    sell("x100", 0);
    findOnFloor<UIKiosk>()->BackToGamePlay();
    const auto isOnTheWay = [] { return PlayerNotes::sharedData()->sceneChangePending; };
    // In the first round the player's own rolls are sold while he is away, so the mark must show.
    // He then takes the gold, and the second round must end without a mark, although he has bought
    // from Malik again and left a sold slot there.
    for (const bool isSold : {true, false}) {
        tap(KivoUtility::getUIMain()->m_btnFriend.get());
        tap("Malik");
        // The friend's window alone isn't enough: the change of scene must be over as well before
        // anything is tapped.
        ASSERT_TRUE(until([&] { return findOnFloor<UIFriendShop>() && !isOnTheWay(); }));
        ASSERT_TRUE(settled());
        tap(findOnFloor<UIFriendShop>()->element("btnKiosk"));
        ASSERT_TRUE(until([] { return findOnFloor<UIKiosk>(); }));
        // The flag serves as the index: offer 1 in the first round, offer 0 in the second, so the
        // second doesn't meet the slot that was already bought. The copy stays valid when the list
        // is replaced.
        const MarketItemData offer = MarketItemDataManager::getInstance()->getMarketList()[isSold];
        // An offer is labelled with its total: 4 pieces at 25 read as 100. Widening before the
        // multiplication keeps large totals from overflowing.
        tap(KivoUtility::getPriceString(int64_t{offer.count} * offer.price));
        tap("Buy");
        ASSERT_TRUE(answered());
        findOnFloor<UIKiosk>()->BackToGamePlay();
        server.advance(11 * 60);
        tap(findOnFloor<UIFriendShop>()->element("btn_home"));
        ASSERT_TRUE(until([&] { return !isVisiting() && !isOnTheWay(); }));
        ASSERT_TRUE(settled());
        EXPECT_EQ(KivoUtility::getUIMain()->m_spKioskNew->isVisible(), isSold);
        if (!isSold) break;
        openStall(KivoSendDataMarket::kOwn);
        tap("Sold");
        ASSERT_TRUE(answered());
        findOnFloor<UIKiosk>()->BackToGamePlay();
    }
}

TEST_F(StallTest, ANewDayBringsNewOffersWhileItIsOpen) {
    (*server.player())["level"] = MarketItemDataManager::kFirstLevel;
    player.setM_level(MarketItemDataManager::kFirstLevel);
    openStall(KivoSendDataMarket::kOwn);
    sell("x100", 0);
    // One offer has used up one of twenty, and midnight gives it back while the window stays open.
    EXPECT_TRUE(read("19"));
    // The remainder is the time since midnight, so this lands on the next one: with 1000 seconds
    // of the day gone, it advances by kDay - 1000.
    server.advance(demo::kDay - server.now() % demo::kDay);
    ASSERT_TRUE(settled());
    EXPECT_TRUE(until([] { return read("20"); }));
}

TEST_F(StallTest, ASecondAdvertTakesAGemOrTime) {
    openStall(KivoSendDataMarket::kOwn);
    // Puts one more item on sale and returns how many slots are advertised now. With a gem it also
    // pays for the advert before selling.
    const auto advertsAfter = [this](const char* rolls, bool withGem) {
        tap("Sell here");
        tap(rolls);
        if (withGem) {
            auto* offer = findOnFloor<PopupDoubleSlider>();
            // The delay keeps the payment's answer away long enough for the first tap on "Sell" to
            // fall in between. That tap must do nothing, or the later one would find no such
            // button.
            server.setDelay(std::chrono::milliseconds(300));
            engine::app().tap(offer->element("btn_cash")->worldBox().middle());
            frames(2);
            engine::app().tap(read("Sell")->worldBox().middle());  // the advert isn't paid yet
            EXPECT_TRUE(answered());
            // Back to prompt answers, so that the sale itself isn't slowed.
            server.setDelay({});
        }
        tap("Sell");
        EXPECT_TRUE(answered());
        int adverts = 0;
        for (const MarketItemData& slot : MarketItemDataManager::getInstance()->getMarketList())
            adverts += slot.isAdvertised == 1;
        return adverts;
    };
    const int gems = player.getM_cash();
    EXPECT_EQ(advertsAfter("x100", false), 1);
    EXPECT_EQ(advertsAfter("x99", false), 1) << "it is too soon for the next";
    EXPECT_EQ(player.getM_cash(), gems);
    EXPECT_EQ(advertsAfter("x98", true), 2);
    // One gem for the paid advert and none for the tap that came too early.
    EXPECT_EQ(player.getM_cash(), gems - 1);

    findOnFloor<UIKiosk>()->BackToGamePlay();
    server.advance(13 * 60);
    openStall(KivoSendDataMarket::kOwn);
    tap("Sold");
    ASSERT_TRUE(answered());
    EXPECT_TRUE(read("Sold")) << "the last one that was advertised";
    EXPECT_EQ(advertsAfter("x97", false), 1);
    // Thirteen minutes later an advert is free again, so the gems stay as they were.
    EXPECT_EQ(player.getM_cash(), gems - 1);
}

TEST_F(StallTest, BuysFromANeighbourOnce) {
    constexpr int kBora = 2001;
    const int64_t gold = player.getM_gold();
    openStall(kBora);
    // Copied before buying, since the purchase changes the slot in the list.
    const MarketItemData offer = MarketItemDataManager::getInstance()->getMarketList().front();
    const auto held = [&] {
        return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, offer.id);
    };
    const int before = held();
    tap(KivoUtility::getPriceString(int64_t{offer.count} * offer.price));
    tap("Buy");
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold - offer.count * offer.price);
    EXPECT_EQ(held(), before + offer.count);
    // The slot stays on the stall but is marked as sold, so it can't be bought a second time.
    EXPECT_TRUE(read("Sold"));
}

// Somebody sells what an order lacks, until the player has bought it.
TEST_F(StallTest, AdvertisesFirstWhatAnOrderLacks) {
    constexpr int kWeddingCakes = 707, kWanted = 8;
    // The order is replaced by a single box that wants 8 cakes and has none yet, so there is one
    // thing that it lacks.
    server.player()->more["orders"]["0"]["boxes"] = demo::list(demo::list(demo::goods, kWeddingCakes, kWanted, 0));
    // Asks the server for a fresh list and returns a copy of its first entry, which outlives the
    // next answer.
    const auto firstAdvert = [this] {
        KivoSendDataMarket::callMarketNewsList(true);
        EXPECT_TRUE(answered());
        return MarketNewsDataManager::getInstance()->getKioskNewsList().front();
    };
    const MarketNewsData advert = firstAdvert();
    EXPECT_EQ(advert.id, kWeddingCakes);
    EXPECT_EQ(advert.count, kWanted);
    openStall(static_cast<int>(advert.owner));
    tap(KivoUtility::getPriceString(int64_t{kWanted} * advert.price));
    tap("Buy");
    ASSERT_TRUE(answered());
    EXPECT_EQ(InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, kWeddingCakes),
              kWanted);
    // First the list that the client already holds, without a new request, then a fresh one from
    // the server: the cake must be gone from the front of both.
    EXPECT_NE(MarketNewsDataManager::getInstance()->getKioskNewsList().front().id, kWeddingCakes);
    EXPECT_NE(firstAdvert().id, kWeddingCakes);
}

// Madame Olive is hired, and looks around on the stalls of the town.
class CityMerchantTest : public StallTest {
protected:
    // Goes through the talk up to the search, so a test begins with the finds on show. The order
    // of the words is the order of the windows, and the frames at the end give the result window
    // time to appear.
    CityMerchantTest() {
        KivoSendDataMarket::callHireCityMerchant(0);
        for (const char* word : {"Hire", "5", "Find me something", "Baguettes", "Off you go"}) tap(word);
        EXPECT_TRUE(answered());
        frames(40);
        offers = MarketItemDataManager::getInstance()->getSearchItemList();
    }
    // Works while the result window is open, as it looks the box up there.
    static Point placeOf(int offer) {
        return findOnFloor<PopupCityMerchantSearchResult>()
            ->element("box_" + std::to_string(offer))
            ->worldBox()
            .middle();
    }

    // Counted after the base class has entered the shop and before this constructor's body, hence
    // before anything can be bought.
    const int before = held(kBaguettes);
    std::vector<MarketItemData> offers;
};

TEST_F(CityMerchantTest, GoesForOneFind) {
    EXPECT_EQ(player.getM_cash(), 45);
    const int64_t gold = player.getM_gold();
    ASSERT_GT(offers.size(), 1);
    const MarketItemData offer = offers.front();
    // Both places are worked out before the first tap, because the first find may close the window
    // that placeOf() needs.
    for (const Point& place : {placeOf(0), placeOf(1)}) {  // the second finger is too late, and the window may be gone
        tapAt(place);
        frames(2);
    }
    ASSERT_TRUE(answered());
    EXPECT_FALSE(read(textOf("SCRIPT_CITY_MERCHANT_17")));
    // The amount and the gold of the first find alone: two taps must not buy twice.
    EXPECT_EQ(held(kBaguettes), before + offer.count);
    EXPECT_EQ(player.getM_gold(), gold - offer.count * offer.price);
    tap("OK");
    EXPECT_FALSE(read("Find me something"));
}

TEST_F(CityMerchantTest, GoesForAnotherWhenSomebodyWasFaster) {
    ASSERT_GT(offers.size(), 1);
    // The first find is refused, then the refusal is lifted and the second is tried. Just the
    // second one's amount may arrive.
    for (const int refusal : {1, 0}) {
        server.refuse("buy_city_shop", refusal);
        tapAt(placeOf(refusal ? 0 : 1));
        ASSERT_TRUE(answered());
        frames(40);
        tap("OK");
        frames(40);
    }
    EXPECT_EQ(held(kBaguettes), before + offers[1].count);
}

TEST_F(CityMerchantTest, LooksAgainWhenTheGameWasClosedBeforeAnythingWasBought) {
    server.advance(1);
    // The client drops what it knew of the player, so the hired merchant must come back from the
    // server.
    forgetAll(Until::otherPlayer);
    floor->BackToMenuScene();
    frames(2);
    goIn();
    KivoSendDataMarket::callHireCityMerchant(0);
    // "Hire" and "5" are missing here, unlike in the constructor: she is still hired and needn't
    // be paid again.
    for (const char* word : {"Find me something", "Baguettes", "Off you go"}) tap(word);
    ASSERT_TRUE(answered());
    EXPECT_EQ(MarketItemDataManager::getInstance()->getSearchItemList().size(), offers.size());
}
