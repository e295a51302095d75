// From the start of the application to the shop floor, in the demo world.
#include "engine/Settings.h"
#include "platform/RWSocialUserData.h"
#include "scene/DemoGame.h"
#include "scene/MenuScene.h"
#include "scene/RWGameLogoScene.h"

namespace fs = std::filesystem;

class StartTest : public DemoGame {};

TEST_F(StartTest, LeadsANewPlayerToTheShopFloorAndASecondStartSkipsWhatIsDone) {
    GameApplication::getInstance()->start();
    frames(2);
    ASSERT_TRUE(engine::runningScene()->child<RWGameLogoScene>(RWGameLogoScene::kTag));
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    EXPECT_TRUE(fs::exists(KivoUtility::getUnzipCompleteFilePath()));
    EXPECT_TRUE(fs::exists("data/EN/Binggrae-Bold.ttf"));
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
    EXPECT_EQ(RWSocialUserData::GetSocialGuestID(), "1001");
    EXPECT_EQ(server.asked("getnewsid"), 1);

    engine::replaceScene(RWGameLogoScene::scene());
    frames(2);
    engine::app().tap({320, 180});
    frames(3);
    EXPECT_TRUE(KivoUtility::getMenuScene());
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
    EXPECT_EQ(server.asked("getnewsid"), 1);
}
