// What the main HUD leads to, and how it explains itself, with the player's finger.
#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "scene/DemoGame.h"
#include "screens/guild/PopupCreateGuild.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "screens/heroes/UIMercenary.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/market/PopupCityMerchantSearchResult.h"
#include "screens/market/UICityMerchant.h"
#include "screens/orders/UIFourniture.h"
#include "screens/orders/UIFournitureEvent.h"
#include "screens/orders/UIGuildOrderSheet.h"
#include "screens/orders/UIResearchOrder.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/PopupFournitureRanking.h"
#include "state/KivoUtilityTime.h"
#include "state/PlayerNews.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/QuestBook.h"
#include "ui/Popups.h"
#include "ui/Tags.h"
#include "ui/tutorial/TutorialNpcTalkBox.h"

// Plays a town that has already grown through its main HUD. The constructor enters the shop and
// waits for the server's answers, so a test begins with the HUD in place. From there the tests tap
// a widget or call what it would call, let frames pass or wait for a condition, and then look at
// what is on the floor, in the texts or in the server's own record of the player. Some change the
// server, the clock or the news first, and the game has to hear of that before the result can be
// checked.
class HudWaysTest : public DemoGame {
protected:
    HudWaysTest() : DemoGame(builtWorld(), "grown") {
        enterShop();
        EXPECT_TRUE(answered());
    }
    // Static, so that lambdas without a capture can ask for it while they wait.
    static UIMain& hud() { return *KivoUtility::getUIMain(); }
};

TEST_F(HudWaysTest, WhoeverRecommendedTheTownIsThankedOnce) {
    EXPECT_FALSE(hud().m_btnRecommender->isVisible());
    // Written straight into the server's player, so the game knows nothing of it until the list is
    // asked for on the next line.
    server.player()->more["recommender"] = 2001;
    KivoSendDataSocial::callRecommenderList();
    ASSERT_TRUE(answered());
    // Taken before the tap, as the thanks are booked on the server and compared there: with 50
    // before, exactly 60 must follow.
    const int64_t before = (*server.player())["cash"];
    tap(hud().m_btnRecommender.get());
    tap("OK");
    EXPECT_TRUE(until([] { return !hud().m_btnRecommender->isVisible(); }));
    EXPECT_EQ((*server.player())["cash"], before + 10);
}

TEST_F(HudWaysTest, WishesAreOfTheLevelOfWhoBeginsGrown) {
    constexpr int kLastOfMina = 12;
    // Story lines count from 1, and the last one is included.
    for (int line = 1; line <= questbook::kStoryLines; ++line) {
        // Held by reference, because the wait below watches for the button to be filled in later.
        const QuestStateData& wish = *QuestBook::getInstance()->line(line);
        ASSERT_TRUE(until([&] { return wish.button != nullptr; })) << line;
        EXPECT_GE(wish.quest->s_level, kLastOfMina) << wish.quest->objectives[0].title;
        EXPECT_FALSE(wish.quest->isDone()) << wish.quest->objectives[0].title;
    }
}

TEST_F(HudWaysTest, TheBarBesideTheFaceIsAPicture) {
    tap(hud().m_spDecoGauge.get());
    EXPECT_FALSE(read(textOf("POPUP_DECO_INFO_02")));
}

TEST_F(HudWaysTest, LeadsToTheRanksAndExplainsItsNumbers) {
    tap(hud().m_topInfo[UIMain::kFame].label.get());
    EXPECT_TRUE(read(textOf("POPUP_REPUTATION_INFO_03")));
    EXPECT_TRUE(hud().m_btnMainEvent->isVisible());
    tap(hud().m_btnFournitureKing.get());
    ASSERT_TRUE(answered());
    EXPECT_TRUE(findOnFloor<PopupFournitureRanking>());
    // Sets the server's time on to the very moment the countdown runs out, where it has to start
    // on a new week instead of staying at zero.
    server.advance(KivoUtility::secondsUntil(WEEKDAY::monday));
    ASSERT_TRUE(answered());                       // which tells the time
    play(20);
    EXPECT_FALSE(read("0d 00:00:00")) << "it counts to the next Monday";
}

// A mark that never goes means nothing.
TEST_F(HudWaysTest, MarksTheMenuUntilThePlayerHasLookedIntoIt) {
    // The mark is read after two frames, not at once, so that the HUD can take up what was told.
    const auto isMarked = [this] {
        frames(2);
        return hud().m_spMenuNew->isVisible();
    };
    news::tell(FurnitureNeeded{true});
    EXPECT_TRUE(isMarked());
    tap(hud().m_btnMenu.get());
    EXPECT_TRUE(hud().m_spDecoShopNote->isVisible()) << "it tells where the news is";
    KivoUtility::getGameSceneUI()->showMenu(false);
    // Taking the need back and telling it again makes it news once more, yet the menu has been
    // looked into since, so the mark must stay away.
    news::tell(FurnitureNeeded{false});
    news::tell(FurnitureNeeded{true});
    EXPECT_FALSE(isMarked()) << "as after each visit to the furniture";
    // One level more is enough to bring the mark back, with no further news told.
    PlayerMoney::sharedData()->setM_level(PlayerMoney::sharedData()->getM_level() + 1);
    EXPECT_TRUE(isMarked()) << "there is more to have";
}

// Screens have heights of their own, but whatever is opened is seen.
TEST_F(HudWaysTest, WhatAScreenLeadsToLiesAboveIt) {
    // Goes by the drawing order, so the last in the list is the one seen on top. The list is a
    // copy, which lets the loop further down take screens off the floor while it runs.
    const auto windows = [this] {
        std::vector<Ptr<UIBase>> open;
        for (Node* child : floor->drawingOrder())
            if (auto* screen = dynamic_cast<UIBase*>(child); screen && isWindow(*screen)) open.emplace_back(screen);
        return open;
    };
    const std::function<void()> buys = [this] { floor->onStartAddCashGold(CPannelAddCashGoldNew::kCash); };
    const std::function<Node*()> gemShop = [] { return findOnFloor<CPannelAddCashGoldNew>(); };
    // Each row names a screen, how it is opened, what is done from there and which window must
    // then appear. Some rows open at a height of their own, and what they lead to has to rise
    // above that too.
    const struct {
        const char* name;
        std::function<void()> opened, leads;
        std::function<Node*()> found;
    } ways[] = {
        {"tasks", [] { hud().onBtnDailyQuest(); }, buys, gemShop},
        {"the drone's orders", [] { openPopup(new UIResearchOrder, {.tag = Tag::named}); }, buys, gemShop},
        {"the guild's orders", [] { openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders}); }, buys, gemShop},
        {"event orders", [] { openPopup(new UIFournitureEvent, {.tag = Tag::named}); }, buys, gemShop},
        {"a new guild", [] { openPopup(new PopupCreateGuild, {.tag = Tag::question}); }, buys, gemShop},
        {"the merchant", [] { openPopup(new UICityMerchant, {.tag = Tag::cityMerchant, .z = Z::panel}); }, buys,
         gemShop},
        {"the merchant's finds", [] { openPopup(new PopupCityMerchantSearchResult); }, buys, gemShop},
        {"the drone's ranking", [] { openPopup(new UIResearchOrder, {.tag = Tag::named}); },
         [this] { tap(textOf("SCRIPT_RESEARCH_ORDER_03")); }, [] { return findOnFloor<PopupFournitureRanking>(); }},
        {"the daily dungeon's heroes",
         [] { openPopup(new UIMercenary(UIMercenary::kManage), {.tag = Tag::mercenaries, .z = Z::battle}); },
         [this] { tap(textOf("SCRIPT_MERC_INFO")); }, [] { return findOnFloor<MercenaryEquipmentLayer>(); }},
    };
    for (const auto& way : ways) {
        SCOPED_TRACE(way.name);
        way.opened();
        ASSERT_TRUE(answered());
        ASSERT_TRUE(until([&] { return !windows().empty(); }));
        frames(60);
        way.leads();
        ASSERT_TRUE(until([&] { return way.found() != nullptr; }));
        EXPECT_EQ(windows().back().get(), way.found());
        // The first screen must still be open, or the new one would be on top merely for being
        // alone.
        EXPECT_GT(windows().size(), 1);
        frames(60);
        // Clears the floor for the next row, whose wait for an open window would otherwise be met
        // by one left over.
        for (const auto& open : windows()) open->removeFromParent();
        ASSERT_TRUE(answered());
    }
}

TEST_F(HudWaysTest, ALargeShopIsSeenFromAsNearAsASmallOne) {
    // The small shop is not measured here, so a change of the opening scale has to be made in this
    // number as well.
    EXPECT_FLOAT_EQ(floor->getLayerMap()->scale(), 1.2f);
}

// Who looks on for a while sees the shop alone. Any touch brings the buttons back, and is for the shop itself.
TEST_F(HudWaysTest, ATapBringsTheButtonsBackAndIsForTheShop) {
    constexpr int kPatience = 11;  // seconds
    frames(60);  // the buttons slide in
    // Both places are measured while the buttons are shown, since they are tapped later when the
    // buttons are away.
    const Point orders = hud().m_btnFourniture->worldBox().middle();
    const Node* firstQuest = hud().questColumn()->children().front()->children().front();
    const Point quest = firstQuest->worldBox().middle();
    const auto& player = *PlayerNotes::sharedData();
    // One round is 20 frames of 0.05 seconds, so a second, and up to 11 rounds are waited. The 30
    // frames after that give the buttons 1.5 seconds to leave.
    const auto looksOn = [&] {
        for (int i = 0; i < kPatience && !player.getUIHideMoveMode(); ++i) frames(20, 0.05f);
        frames(30, 0.05f);
        return player.getUIHideMoveMode();
    };
    for (const Point at : {orders, quest}) {
        ASSERT_TRUE(looksOn());
        bool isHeard = false;
        // Covers the whole window in place of the shop and notes whether the touch comes through
        // to it.
        auto* shop = make<engine::Widget>(engine::app().windowSize());
        shop->setAnchor({0, 0});
        shop->setTakesTouches(true);
        shop->onClick({shop, [&] { isHeard = true; }});
        floor->add(shop);
        engine::app().tap(at);
        frames(1);
        // Has to go before the second tap, which is meant for the button, and before isHeard ends
        // with this round.
        shop->removeFromParent();
        EXPECT_TRUE(isHeard);
        frames(14, 0.05f);
        EXPECT_FALSE(player.getUIHideMoveMode());
        // The same tap must not also press the button that comes back under the finger.
        EXPECT_EQ(UIBasePopup::popupCount, 0);
        EXPECT_TRUE(hud().m_btnFourniture->worldBox().contains(orders));
        engine::app().tap(at);
        ASSERT_TRUE(until([] { return UIBasePopup::popupCount > 0; })) << "once back, they take the next one";
        ASSERT_TRUE(answered());
        // The furniture orders open for the first place and must not for the quest, which has a
        // window of its own.
        EXPECT_EQ(findOnFloor<UIFourniture>() != nullptr, at == orders);
        engine::app().pressBack();
        // With a window still open, the count would spoil the next round's check for zero.
        ASSERT_TRUE(until([] { return UIBasePopup::popupCount == 0; }));
    }

    ASSERT_TRUE(looksOn());
    bool isRead = false;
    floor->add(make<TutorialNpcTalkBox>(1, 0, Callback<Point>{floor, [&] { isRead = true; }}), Z::top);
    frames(60);
    engine::app().tap(orders);
    frames(1);
    EXPECT_TRUE(isRead) << "who speaks stands before the buttons";
}
