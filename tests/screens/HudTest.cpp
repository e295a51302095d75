#include "core/cKivoSprite.h"
#include "engine/Label.h"
#include "engine/Stage.h"
#include "engine/Widget.h"
#include "map/DemoShop.h"
#include "screens/hud/UIMain.h"
#include "ui/MainIconManager.h"

class HudTest : public Stage {
protected:
    HudTest() {
        shop.open(1, 1);
        hud = Ptr<UIMain>::adopt(new UIMain(shop.scene));
        frames(1);
    }
    ~HudTest() override { MainIconManager::clearIconList(); }

    DemoShop shop;
    KivoGameData& player = *KivoGameData::sharedData();
    Ptr<UIMain> hud;
};

TEST_F(HudTest, CountsWhatThePlayerOwns) {
    player.setGold(999'999'999);
    hud->updateTopLabels();
    EXPECT_EQ(hud->m_topInfo[UIMain::kGold].label->text(), "999,999,999");
    player.setGold(1'000'000'000);
    hud->updateTopLabels();
    EXPECT_EQ(hud->m_topInfo[UIMain::kGold].label->text(), "1,000,000K");
}

TEST_F(HudTest, LeadsToTheFloorsThatThePlayerOwns) {
    hud->showFloorIcon();
    EXPECT_FALSE(hud->m_btnFloorB1->isVisible());
    EXPECT_FALSE(hud->m_btnFloor3F->isVisible());
    EXPECT_FLOAT_EQ(hud->m_btnFloor1F->position().x, 488);
    EXPECT_FLOAT_EQ(hud->m_btnFloor2F->position().x, 522.5f);

    engine::app().tap(hud->m_btnFloor2F->worldBox().middle());
    EXPECT_EQ(shop.map.m_focusedFloor, 1);
    hud->FloorChange(2);  // not owned
    EXPECT_EQ(shop.map.m_focusedFloor, 1);
}

TEST_F(HudTest, GoesToTheFarmAndBackOnceAllFloorsAreHere) {
    player.setLastFloorCallBack(false);
    hud->onBtnAreaChange();
    EXPECT_EQ(player.getM_mapArea(), 1);

    player.setLastFloorCallBack(true);
    bool arrived = false;
    hud->onBtnAreaChange({hud.get(), [&] { arrived = true; }});
    EXPECT_TRUE(arrived);
    EXPECT_EQ(player.getM_mapArea(), 2);
    EXPECT_TRUE(hud->m_btnZuna->isVisible());
    EXPECT_FALSE(hud->m_btnFarm->isVisible());
    hud->onBtnAreaChange();
    EXPECT_EQ(player.getM_mapArea(), 1);
}

TEST_F(HudTest, SlidesOutAndBackByDirection) {
    auto* icons = MainIconManager::getInstance();
    const Point at = hud->m_btnMenu->worldBox().middle();
    icons->moveLayer(false);  // nothing was ever slid in: it stays
    frames(40);
    EXPECT_EQ(hud->m_btnMenu->worldBox().middle(), at);
    icons->moveLayer(true);
    frames(40);
    EXPECT_EQ(hud->m_btnMenu->worldBox().middle(), at);
    icons->moveLayer(false);
    frames(40);
    EXPECT_GT(hud->m_btnMenu->worldBox().middle().x, at.x + 100);
    EXPECT_LT(hud->m_btnMenu->worldBox().middle().y, at.y);
}

TEST_F(HudTest, OpensAnExperienceBubbleThatClosesByItself) {
    hud->setExpBubble();
    EXPECT_TRUE(hud->m_spExpBubble->isVisible());
    frames(60 * 5 + 10);
    EXPECT_FALSE(hud->m_spExpBubble->isVisible());
}
