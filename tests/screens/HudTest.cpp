/*
 * Drives the HUD of a demo shop and checks the labels, icons and game data that result. The
 * fixture opens the shop, puts a UIMain on its scene and runs one frame. The tests then change the
 * player data or a manager, call the HUD's update methods or tap its keys, and read its nodes
 * directly. Player data, rule data and managers are reached through static accessors, so a value
 * set there does not go away with the fixture's own members. What moves or runs out needs frames()
 * before it can be checked.
 */
#include "core/Row.h"
#include "core/cKivoSprite.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Label.h"
#include "engine/Stage.h"
#include "engine/Widget.h"
#include "map/DecoPop.h"
#include "map/DemoShop.h"
#include "screens/friends/CareManager.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/shop/AdMobManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/MainIconManager.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class HudTest : public Stage {
protected:
    // The shop has to be open before the HUD is made from its scene; the single frame lets both
    // settle before a test looks at them.
    HudTest() {
        shop.open(1, 1);
        hud = Ptr<UIMain>::adopt(new UIMain(shop.scene));
        frames(1);
    }
    // A destructor's body runs before the members go, so the icon list is emptied while hud still
    // exists.
    ~HudTest() override { MainIconManager::clearIconList(); }

    // Looks at direct children only and stops at the first Label. A button without a label gives
    // the same result as one whose label has no text.
    static std::string signOn(const Node& button) {
        for (const auto& child : button.children())
            if (const auto* label = dynamic_cast<Label*>(child.get())) return label->text();
        return "";
    }

    // Declared before hud so that it is built first and destroyed last, because hud is made from
    // its scene.
    DemoShop shop;
    KivoGameData& player = *KivoGameData::sharedData();
    Ptr<UIMain> hud;
};

TEST_F(HudTest, CountsWhatThePlayerOwns) {
    // The two amounts lie on either side of the limit: 999,999,999 is still written in full, and
    // one more is cut to thousands, 1,000,000,000 / 1,000 = 1,000,000K.
    player.setGold(999'999'999);
    hud->updateTopLabels();
    EXPECT_EQ(hud->m_topInfo[UIMain::kGold].label->text(), "999,999,999");
    player.setGold(1'000'000'000);
    hud->updateTopLabels();
    EXPECT_EQ(hud->m_topInfo[UIMain::kGold].label->text(), "1,000,000K");
    // addEXP() adds to what is there, so the difference is passed: with 3 points it adds 4 and
    // ends at 7.
    player.addEXP(7 - player.getM_Exp());
    hud->updateTopLabels();
    EXPECT_TRUE(hud->m_lbExp->text().starts_with("7/")) << hud->m_lbExp->text();
}

TEST_F(HudTest, CountsNoExperienceBeyondTheLastLevel) {
    // Makes the present level the last one, so that further experience cannot lead to a new level.
    player.maximumLevel = player.getM_level();
    const int full = LevelExpManager::getInstance()->getItemByLevel(player.getM_level())->exp;
    // Two points more than the level holds, whatever the player had before; the surplus has to be
    // dropped, leaving exactly full.
    player.addEXP(full + 2);
    EXPECT_EQ(player.getM_Exp(), full);
}

TEST_F(HudTest, ShowsHowFarTheDecorationIs) {
    hud->updateTopLabels();
    const Sprite& bar = *hud->m_spDecoGaugeBar;
    EXPECT_EQ(bar.size().width, 0);
    shop.scene->setDecoPop();
    const int most = shop.scene->decoPop()->getPopPointMax();
    // With a maximum of 1, most / 2 would be 0 and the half-filled bar below would not be tested.
    ASSERT_GT(most, 1);
    // Twice the maximum must fill the bar and no more. With a maximum of 100, 200 points give the
    // full width and 50 points half of it; a bar that grew on to 200 would be four times as wide
    // as at 50.
    player.setMyDecoPoint(2 * most, 0);
    hud->updateTopLabels();
    const float full = bar.size().width;
    player.setMyDecoPoint(most / 2, 0);
    hud->updateTopLabels();
    EXPECT_NEAR(bar.size().width, full / 2, 1);
}

TEST_F(HudTest, LeadsToTheFloorsThatThePlayerOwns) {
    hud->showFloorIcon();
    EXPECT_FALSE(hud->m_btnFloorB1->isVisible());
    EXPECT_FALSE(hud->m_btnFloor3F->isVisible());
    EXPECT_FLOAT_EQ(hud->m_btnFloor1F->position().x, 488);
    EXPECT_FLOAT_EQ(hud->m_btnFloor2F->position().x, 522.5f);

    // The tap goes through the app at the button's place on screen, so it also proves that the
    // button can be reached. Floors count from 0 here: 2F is floor 1, and the 2 passed below is
    // 3F, whose button is hidden.
    engine::app().tap(hud->m_btnFloor2F->worldBox().middle());
    EXPECT_EQ(shop.map.m_focusedFloor, 1);
    hud->FloorChange(2);  // not owned
    EXPECT_EQ(shop.map.m_focusedFloor, 1);
}

TEST_F(HudTest, GoesToTheFarmAndBackOnceAllFloorsAreHere) {
    // While this flag is false the change of area is refused and the player stays in area 1.
    player.setLastFloorCallBack(false);
    hud->onBtnAreaChange();
    EXPECT_EQ(player.getM_mapArea(), 1);

    player.setLastFloorCallBack(true);
    bool arrived = false;
    // No frame runs between this call and the checks, so the callback and the new area must both
    // come before it returns.
    hud->onBtnAreaChange({hud.get(), [&] { arrived = true; }});
    EXPECT_TRUE(arrived);
    EXPECT_EQ(player.getM_mapArea(), 2);
    EXPECT_TRUE(hud->m_btnZuna->isVisible());
    EXPECT_FALSE(hud->m_btnFarm->isVisible());
    EXPECT_FALSE(hud->m_btnFloor2F->isVisible());
    hud->onBtnAreaChange();
    EXPECT_EQ(player.getM_mapArea(), 1);
    EXPECT_TRUE(hud->m_btnFloor2F->isVisible());
}

TEST_F(HudTest, BeckonsOnlyToDoorsThatAreOpen) {
    auto& ads = *AdMobManager::getInstance();
    // The rule data is shared, so the old maximum is kept here and put back at the end, together
    // with the ad state.
    const int most = KivoRuleData::sharedData()->getOrderSheetAdMax();
    KivoRuleData::sharedData()->setOrderSheetAdMax(3);
    ads.setCheckStart(true);
    const struct {
        int level;
        // Levels 6 and 7 lie on either side of the order door, 7 and 8 on either side of the map
        // door. At level 7 only the first is open, which shows that the two do not hang together.
        bool orders, map;
    } cases[] = {{1, false, false}, {6, false, false}, {7, true, false}, {8, true, true}};
    for (const auto& c : cases) {
        player.setM_level(c.level);
        // The ad is made ready in every round, even at level 1, so that only the level can decide
        // whether its sign shows. This has to come before the icons are updated.
        ads.setAdMobState(AdMobManager::kLoaded);
        ads.checkLoadAd(0);
        hud->updateWorldMapIcon();
        hud->updateMainNewIcon();
        EXPECT_EQ(signOn(*hud->m_btnFourniture), c.orders ? "" : "Lv.7");
        EXPECT_EQ(signOn(*hud->m_btnWorldMap), c.map ? "" : "Lv.8");
        EXPECT_EQ(hud->m_spFournitureAd->isVisible(), c.orders) << "level " << c.level;
        EXPECT_EQ(hud->m_spWorldMapWait->isVisible(), c.map) << "level " << c.level;
    }
    ads.setAdMobState(AdMobManager::kNotStarted);
    ads.setCheckStart(false);
    KivoRuleData::sharedData()->setOrderSheetAdMax(most);
}

TEST_F(HudTest, TakesTapsOnTheSignsThatHangOverItsKeys) {
    player.setM_level(8);
    hud->updateWorldMapIcon();
    bool opened = false;
    hud->m_btnWorldMap->onClick({hud.get(), [&](Node*) { opened = true; }});
    const Rect sign = hud->m_spWorldMapWait->worldBox(), key = hud->m_btnWorldMap->worldBox();
    // The sign must stick out to the left of its key by more than 3, or the tap would hit the key
    // itself and prove nothing about the sign.
    ASSERT_LT(sign.x + 3, key.x);
    engine::app().tap({sign.x + 3, sign.middle().y});
    EXPECT_TRUE(opened);

    // The same spot is tapped with the sign hidden: a sign that is not seen must not take taps.
    opened = false;
    hud->m_spWorldMapWait->setVisible(false);
    engine::app().tap({sign.x + 3, sign.middle().y});
    EXPECT_FALSE(opened);
}

TEST_F(HudTest, SlidesOutAndBackByDirection) {
    auto* icons = MainIconManager::getInstance();
    const Point at = hud->m_btnMenu->worldBox().middle();
    icons->moveLayer(false);  // nothing was ever slid in: it stays
    frames(40);
    EXPECT_EQ(hud->m_btnMenu->worldBox().middle(), at);
    // Sliding in while the icons are already in place moves nothing, but it lets the next
    // moveLayer(false) take effect, unlike the first one. 40 frames leave each slide time to
    // finish.
    icons->moveLayer(true);
    frames(40);
    EXPECT_EQ(hud->m_btnMenu->worldBox().middle(), at);
    icons->moveLayer(false);
    frames(40);
    EXPECT_GT(hud->m_btnMenu->worldBox().middle().x, at.x + 100);
    EXPECT_LT(hud->m_btnMenu->worldBox().middle().y, at.y);
}

TEST_F(HudTest, KeepsHelpersHiddenWhenOtherSignsComeBack) {
    auto& helpers = *CareManager::getInstance();
    // Hiding and showing all signs must bring back the player's own choice. With shown false, the
    // balloons have to stay hidden even after setVisibleAllBubbleIcon(true).
    for (const bool shown : {false, true}) {
        shown ? hud->onBtnProfileOn() : hud->onBtnProfileOff();
        shop.scene->setVisibleAllBubbleIcon(false);  // for a game, or a photo
        shop.scene->setVisibleAllBubbleIcon(true);
        EXPECT_EQ(helpers.getVisibleProfileBalloon(), shown);
    }
}

TEST_F(HudTest, OpensAnExperienceBubbleThatClosesByItself) {
    hud->setExpBubble();
    EXPECT_TRUE(hud->m_spExpBubble->isVisible());
    // 310 frames: five seconds at 60 frames a second, and ten frames to spare.
    frames(60 * 5 + 10);
    EXPECT_FALSE(hud->m_spExpBubble->isVisible());
}

TEST_F(HudTest, ShowsTimedBonusesUntilTheyEnd) {
    // Moves the server's clock on one second at a time, then runs 70 frames, a little over a
    // second, so that the HUD can catch up with it.
    const auto pass = [this](int seconds) {
        while (seconds-- > 0) player.UpdateServerSec(1);
        frames(70);
    };
    const int64_t now = player.get_totalsecond();
    LaboratoryManager::getInstance()->addDoingResearchData(1, now, now + 10, {});
    // The research ends at now + 10 and the purchase ten seconds after each round begins. In round
    // 0 both still run after the first pass and are over after the second. In round 1 only the
    // purchase is new, so the research icon is expected to be missing from the start.
    for (int time = 0; time < 2; ++time) {  // it can be bought again
        const engine::Value lists = engine::ValueMap{{"V", player.get_totalsecond() + 10}};
        PackageItemDataManager::getInstance()->readPurchases(lists);
        pass(5);
        EXPECT_EQ(hud->m_btnBuff[0]->childCount(), time == 0 ? 1 : 0);
        EXPECT_TRUE(hud->m_lbVipTime);
        EXPECT_TRUE(hud->m_btnVip->isVisible());
        pass(5);
        EXPECT_EQ(hud->m_btnBuff[0]->childCount(), 0);
        EXPECT_FALSE(hud->m_lbVipTime);
        EXPECT_FALSE(hud->m_btnBuff[0]->isVisible() || hud->m_btnVip->isVisible()) << "guests stand behind them";
    }
}

TEST_F(HudTest, StartsTheTutorialThatIsDueOnce) {
    using namespace GuideTutorial;
    auto* tutorial = GuideTutorialManager::getInstance();
    // Counts the StepObjects in a whole tree, the given node included. A lambda has no name for
    // itself inside its body, so it is handed in as the first argument.
    const auto steps = [](auto&& self, const Node* node) -> int {
        int count = dynamic_cast<const StepObject*>(node) != nullptr;
        for (const auto& child : node->children()) count += self(self, child.get());
        return count;
    };
    // All these keys now lead to the menu button, so each tutorial finds something to point at;
    // the last part takes the kiosk away again.
    hud->m_btnKiosk = hud->m_btnFourniture = hud->m_btnMenuMercenary = hud->m_btnWorldMap = hud->m_btnMenu;
    player.setGold(100);                           // for seed, and bread for the stall
    InventoryItemDataManager::getInstance()->set({1, InventoryItemData::kGoods, 501, 1});
    FournitureMissionDataManager::getInstance()->setMissions({});  // he has no order of his own yet
    const struct {
        int level, progress, type;
    } cases[] = {{1, 0, kFarm},    {1, 3, kRecipeCreate}, {3, 8, kStand},     {4, 8, kClerkHire}, {4, 10, kClerkHire},
                 {5, 16, kNone},   {6, 16, kKiosk},       {6, 17, kKiosk},    {7, 18, kOrders}, {7, 20, kNone},
                 {8, 20, kRecruit}, {8, 21, kNone},       {8, 22, kNone},     {11, 26, kNone}, {20, 27, kNone}};
    for (const auto& c : cases) {
        player.setM_level(c.level);
        player.setGuideTutorialStep(c.progress);
        hud->initGuideTutorial();
        frames(10);
        // Asked a second time while the first is under way: the count of steps below would be 2 if
        // this started another.
        hud->initGuideTutorial();
        EXPECT_EQ(tutorial->getIsRun(), c.type != kNone);
        frames(80);
        EXPECT_EQ(tutorial->getType(), c.type) << "level " << c.level << ", progress " << c.progress;
        Ptr<Node> reward = engine::runningScene()->child(CommonAlertPopup::kTag);  // nothing here to point at
        // A tutorial shows itself either as a step or as a reward popup. The sum must be exactly 1
        // when one is due and 0 otherwise, as the bool is compared as a number.
        EXPECT_EQ(steps(steps, engine::runningScene()) + (reward != nullptr), c.type != kNone);
        // Taken away so that the next case does not count it again; the Ptr keeps it alive until
        // then.
        if (reward) reward->removeFromParent();
    }

    // What an arrow is to point at is missing: the player may go on all the same.
    hud->m_btnKiosk = nullptr;
    // The level and progress that started kKiosk in the list above.
    player.setM_level(6);
    player.setGuideTutorialStep(16);
    hud->initGuideTutorial();
    frames(70);
    EXPECT_FALSE(tutorial->getIsRun());
    EXPECT_EQ(steps(steps, engine::runningScene()), 0);
}
