// From the start of the application to the shop floor, in the demo world.
#include <chrono>
#include <filesystem>
#include <thread>

#include "World.h"
#include "core/KivoUtility.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "platform/RWSocialUserData.h"
#include "scene/GameApplication.h"
#include "scene/GameScene.h"
#include "scene/MenuScene.h"
#include "scene/RWGameLogoScene.h"
#include "server/DemoServer.h"

namespace fs = std::filesystem;

class StartTest : public Stage {
protected:
    StartTest() {
        engine::files::addSearchPath((fs::current_path() / "texts").string());
        engine::files::addSearchPath((builtWorld() / "package").string());
    }
    template <class Reached>
    bool until(Reached reached) {
        for (int i = 0; i < 6000 && !reached(); ++i) {
            frames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return reached();
    }

    DemoServer server{{.world = builtWorld(), .texts = fs::current_path() / "texts/EN/UI_Resources_Q/Xml/StringDefineEN.xml"}};
};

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
