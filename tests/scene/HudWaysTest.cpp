// What the main HUD leads to, and how it explains itself, with the player's finger.
#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtilityScene.h"
#include "engine/Widget.h"
#include "scene/DemoGame.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/shop/PopupFournitureRanking.h"
#include "state/KivoGameData.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/Tags.h"
#include "ui/tutorial/TutorialNpcTalkBox.h"

class HudWaysTest : public DemoGame {
protected:
    HudWaysTest() : DemoGame(builtWorld(), "grown") {
        enterShop();
        EXPECT_TRUE(answered());
    }
    static UIMain& hud() { return *KivoUtility::getUIMain(); }
};

TEST_F(HudWaysTest, WhoeverRecommendedTheTownIsThankedOnce) {
    EXPECT_FALSE(hud().m_btnRecommender->isVisible());
    server.player()->more["recommender"] = 2001;
    KivoSendDataSocial::callRecommenderList();
    ASSERT_TRUE(answered());
    const int64_t before = (*server.player())["cash"];
    tap(hud().m_btnRecommender.get());
    tap("OK");
    EXPECT_TRUE(until([] { return !hud().m_btnRecommender->isVisible(); }));
    EXPECT_EQ((*server.player())["cash"], before + 10);
}

TEST_F(HudWaysTest, LeadsToTheRanksAndExplainsItsNumbers) {
    tap(hud().m_topInfo[UIMain::kFame].label.get());
    EXPECT_TRUE(read("Guests tell their friends about you.\nServe them well, and your name will be known all over town."));
    EXPECT_TRUE(hud().m_btnMainEvent->isVisible());
    tap(hud().m_btnFournitureKing.get());
    ASSERT_TRUE(answered());
    EXPECT_TRUE(findOnFloor<PopupFournitureRanking>());
}

// Who looks on for a while sees the shop alone. The first tap brings the buttons back, and does nothing else.
TEST_F(HudWaysTest, ATapWhereAButtonWasOnlyBringsItBack) {
    constexpr int kPatience = 11;  // seconds
    frames(60);  // the buttons slide in
    const Point orders = hud().m_btnFourniture->worldBox().middle();
    const auto& player = *KivoGameData::sharedData();
    const auto looksOn = [&] {
        for (int i = 0; i < kPatience && !player.getUIHideMoveMode(); ++i) frames(20, 0.05f);
        frames(30, 0.05f);
        return player.getUIHideMoveMode();
    };
    ASSERT_TRUE(looksOn());
    ASSERT_TRUE(MainIconManager::getInstance()->hasButtonAt(orders));
    bool heardBelow = false;
    auto* below = make<engine::Widget>(engine::app().windowSize());
    below->setAnchor({0, 0});
    below->setTakesTouches(true);
    below->onClick({below, [&] { heardBelow = true; }});
    floor->add(below);
    engine::app().tap(orders);
    frames(30, 0.05f);
    below->removeFromParent();
    EXPECT_FALSE(heardBelow);
    EXPECT_FALSE(player.getUIHideMoveMode());
    EXPECT_EQ(UIBasePopup::popupCount, 0);
    EXPECT_TRUE(hud().m_btnFourniture->worldBox().contains(orders));

    ASSERT_TRUE(looksOn());
    bool isRead = false;
    floor->add(make<TutorialNpcTalkBox>(1, 0, Callback<>{floor, [&] { isRead = true; }}), Z::top);
    frames(60);
    engine::app().tap(orders);
    frames(1);
    EXPECT_TRUE(isRead) << "who speaks stands before the buttons";
}
