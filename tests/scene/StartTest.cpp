// From the start of the application to the shop floor, in the demo world.
#include <jni.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "network/QZCurl.h"
#include "scene/DemoGame.h"
#include "scene/MenuScene.h"
#include "scene/MenuSceneClause.h"
#include "scene/RWGameLogoScene.h"
#include "scene/cPatchManager.h"
#include "screens/hud/GameSceneUI.h"
#include "server/Wire.h"
#include "state/RWSocialUserData.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"

// Declared by hand, as the host finds it by name. In JNI names _1 stands for an underscore, so the
// Java method is JNI_showAgreement; extern "C" keeps C++ from altering the name.
extern "C" void Java_com_kivokivo_zunaEN_LumoJniMgr_JNI_1showAgreement(JNIEnv*, jclass);

namespace fs = std::filesystem;

class StartTest : public DemoGame {
protected:
    // Looks at direct children of the menu scene only. That scene has to exist, as the pointer is
    // not checked.
    static bool showsLogins() {
        return std::ranges::any_of(KivoUtility::getMenuScene()->children(), [](const auto& child) {
            return dynamic_cast<KivoSpriteTouch*>(child.get()) && child->isVisible();
        });
    }
};

TEST_F(StartTest, LeadsANewPlayerToTheShopFloorAndASecondStartSkipsWhatIsDone) {
    GameApplication::getInstance()->start();
    frames(2);
    ASSERT_TRUE(engine::runningScene()->child<RWGameLogoScene>(RWGameLogoScene::kTag));
    logIn();
    EXPECT_TRUE(fs::exists(KivoUtility::getUnzipCompleteFilePath()));
    EXPECT_TRUE(fs::exists("data/EN/Binggrae-Bold.ttf"));
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
    EXPECT_EQ(RWSocialUserData::GetSocialGuestID(), "1001");
    // One guest was asked for. The same count at the end shows that the second start uses the
    // stored one.
    EXPECT_EQ(server.asked("getnewsid"), 1);

    engine::replaceScene(RWGameLogoScene::scene());
    frames(2);
    // There is no login in this second start: after one tap on the logo the game has to find its
    // own way to the shop.
    engine::app().tap({320, 180});
    frames(3);
    EXPECT_TRUE(KivoUtility::getMenuScene());
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
    EXPECT_EQ(server.asked("getnewsid"), 1);
}

// A content server that has the tables as one package, and the animation data apart from the application.
static fs::path packagedWorld() {
    // Works on a world of its own, because it adds files to it. Without further options fs::copy
    // takes the files of the folder but none of its subfolders.
    const fs::path world = ownWorld(), content = world / "cdn/patch_new";
    fs::copy(world / "package/EN/Kivodata", content / "Kivodata");
    engine::files::write(world / "cdn/clientinfo.json",
                         R"({"plist_zip": {"value": 1}, "split_kivodata": {"value": 1}})");
    // M leaves out the manifest, so each package holds just its folder, with that name in front of
    // every path. The && makes a failed cd fail the whole command, so the check covers both steps.
    for (const char* folder : {"Plist", "Kivodata"})
        EXPECT_EQ(std::system(("cd " + content.string() + " && jar cfM " + folder + ".zip " + folder).c_str()), 0);
    return world;
}

// Depth first, and only the complete text counts. Visibility is not asked for, so a hidden label
// is found too.
static bool showsText(const Node* node, const std::string& text) {
    if (const auto* label = dynamic_cast<const engine::Label*>(node); label && label->text() == text) return true;
    for (const auto& child : node->children())
        if (showsText(child.get(), text)) return true;
    return false;
}

class PackagedStartTest : public DemoGame {
protected:
    PackagedStartTest() : DemoGame(packagedWorld()) {}
};

TEST_F(PackagedStartTest, FetchesTablesAndAnimationsAsPackages) {
    GameApplication::getInstance()->start();
    logIn();
    // Caught while the animation data is still on its way; the version may not be noted before
    // that is done.
    ASSERT_TRUE(until([] { return cPatchManager::getInstance()->state() == ePatchState_SplitDataDownload; }));
    EXPECT_EQ(cPatchManager::getPatchVersion(), 0) << "whoever closes the game now would never get the animations";
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
    // The text is looked for only while the loading screen stands, as it belongs to that screen.
    ASSERT_TRUE(until([] { return KivoUtility::getGameSceneUI() && KivoUtility::getGameSceneUI()->isLoading(); }));
    EXPECT_TRUE(showsText(KivoUtility::getGameScenePtr(), textOf("LOADING_STATE_4")));
    EXPECT_TRUE(fs::exists("Plist/gameData.plist"));
    EXPECT_TRUE(fs::exists("Kivodata/animationId.json"));
    // The package itself is gone once its tables are unpacked.
    EXPECT_FALSE(fs::exists("Plist.zip"));
}

TEST_F(StartTest, LogsInAgainAfterALostConnection) {
    GameApplication::getInstance()->start();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    KivoUtility::getMenuScene()->showUiforGQT(eMENU_POPUP_NETWORK_ERROR, 0);
    // With a guest already known, the tap on the notice has to lead into the shop without another
    // login.
    RWSocialUserData::SetSocialGuestID("1001");
    // Time alone changes nothing: the game stays in the menu until the player taps.
    frames(300);
    EXPECT_TRUE(KivoUtility::getMenuScene());
    // The sprite is made only to measure the panel. The tap goes 35 percent of its height away
    // from the middle: a panel 200 high gives y = 180 - 70 = 110.
    const Size panel = Sprite("UI_Resources_Q/Image_Popup/popup_2").size();
    engine::app().tap({320, 180 - panel.height * 0.35f});
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
}

TEST_F(StartTest, LetsThePlayerChooseAgainWhenTheServerTakesNoGuest) {
    GameApplication::getInstance()->start();
    server.refuse("getnewsid", 1);
    logIn();
    ASSERT_TRUE(until([&] { return server.asked("getnewsid") == 1; }));
    // Lifted only after the first request was counted; earlier, that request might have been
    // granted.
    server.refuse("getnewsid", 0);
    // Tapping is part of the condition because the buttons come back at no fixed time. A pass may
    // send more than one request, hence at least two and not exactly two.
    ASSERT_TRUE(until([&] {
        frames(2);  // the buttons are back
        logIn();
        return server.asked("getnewsid") >= 2;
    }));
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
}

TEST_F(StartTest, TellsWhoeverLogsInThatTheServerKeepsSilent) {
    const std::string notice = textOf("NETWORK_DISCONNECT_RETRY");
    GameApplication::getInstance()->start();
    std::atomic<bool> isSilent = true;
    // Holds each answer back until the flag turns false. The handler waits on another thread than
    // this test, which goes on drawing frames meanwhile.
    server.changeAnswers([&](std::string answer) { return isSilent.wait(true), answer; });
    logIn();
    // After 1200 frames there is no notice yet, after 900 more there is one, so both a notice that
    // comes too early and one that never comes are caught.
    frames(60 * 20);
    EXPECT_FALSE(showsText(engine::runningScene(), notice));
    frames(60 * 15);
    EXPECT_TRUE(showsText(engine::runningScene(), notice));
    isSilent = false;
    // Changing the flag does not wake those who wait on it; without this call the answers could
    // stay held back.
    isSilent.notify_all();
    EXPECT_TRUE(until([&] { return !showsText(engine::runningScene(), notice); }));
    EXPECT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
    // The handler refers to isSilent, which ends with this test.
    server.changeAnswers({});
}

TEST_F(StartTest, LetsThePlayerChooseAgainWhenTheServerNamesNoGuest) {
    GameApplication::getInstance()->start();
    // Every request gets this same reply, with a retCode of 0 but an empty list where the guest
    // should be. The login buttons have to return all the same.
    server.changeAnswers([](std::string) {
        return demo::packAnswer(*demo::parseJson(R"({"retCode":0,"rdata":"getnewsid","data":[]})"));
    });
    logIn();
    ASSERT_TRUE(until([&] { return server.asked("getnewsid") == 1; }));
    ASSERT_TRUE(until(showsLogins));
}

TEST_F(StartTest, GoesOnOnceBothTermsAreTicked) {
    GameApplication::getInstance()->start();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    MenuScene* const title = KivoUtility::getMenuScene();
    // Repeated on and on, as a host may do, so that terms already agreed to would come back if the
    // game forgot the consent.
    title->every(0, {title, [] { Java_com_kivokivo_zunaEN_LumoJniMgr_JNI_1showAgreement(nullptr, nullptr); }});
    // Searches anew at each call, since the terms vanish when both boxes are ticked; null then
    // means that they are gone. The children are copied first, so the iterator stays valid until
    // its node is taken.
    const auto terms = [] {
        const auto all = KivoUtility::getMenuScene()->children();
        const auto found = std::ranges::find_if(
            all, [](const auto& child) { return dynamic_cast<MenuSceneClause*>(child.get()) != nullptr; });
        return found == all.end() ? nullptr : found->get();
    };
    ASSERT_TRUE(until([&] { return terms() != nullptr; }));
    std::vector<Ptr<Node>> marks;
    for (const auto& child : terms()->children())
        if (dynamic_cast<KivoSpriteTouch*>(child.get())) marks.emplace_back(child.get());
    // Exactly two, so that the loop ticks both and no other button was taken for a box.
    ASSERT_EQ(marks.size(), 2u);
    for (const auto& mark : marks) {
        // The terms have to be there still after the first box, as one alone is not enough.
        ASSERT_TRUE(terms());
        // First a tap 100 beside the box, which must leave its mark hidden, then one on the box
        // itself.
        tapAt(mark->worldBox().middle() + Point{100, 0});
        frames(5);
        EXPECT_FALSE(mark->isVisible()) << "only the box itself is ticked";
        tap(mark.get());
    }
    EXPECT_TRUE(until([&] { return !terms(); }));
    frames(5);
    EXPECT_FALSE(terms()) << "the host asks on, but he has agreed";
    EXPECT_TRUE(showsLogins());
}

// A server that fails again and again costs this one request, and no more.
TEST_F(StartTest, LeavesTheFloorFreeWhenAnAnswerIsLost) {
    enterShop();
    ASSERT_TRUE(answered());
    // Shortens the pause between attempts, so that the request gives up within the time that
    // until() allows.
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(1);
    server.changeAnswers([](std::string) { return std::string(); });
    bool isOver = false;
    Request lost("rdate", Procedure::user);
    // Set before sending, so the end cannot be missed. It is called although no usable answer ever
    // comes.
    lost.then({floor, [&] { isOver = true; }});
    lost.send();
    ASSERT_TRUE(until([&] { return isOver; }));
    server.changeAnswers({});
    // True answers are back, and the floor gets a few frames to let go of its lock.
    frames(30);
    EXPECT_FALSE(floor->isNetworkLocked());
}

// Its list comes while the player still looks at the loading screen.
TEST_F(StartTest, OpensTheNoticeBoardAlsoWhenTheServerIsSlow) {
    // Set before the start, so that it is in place when the shop decides about its notice board.
    engine::settings::set("NOTICE_VIEW", 1);
    // Each answer comes 20 milliseconds late, so the list meets a game that is still loading.
    server.changeAnswers([](std::string answer) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        return answer;
    });
    GameApplication::getInstance()->start();
    logIn();
    EXPECT_TRUE(until([] {
        const GameScene* shop = KivoUtility::getGameScenePtr();
        return shop && shop->child(Tag::notice);
    }));
    server.changeAnswers({});
}

class BrokenListTest : public DemoGame {
protected:
    // A world of its own, because the test replaces a file of the content server.
    BrokenListTest() : DemoGame(ownWorld()) {}
};

TEST_F(BrokenListTest, AsksThePlayerToTryAgain) {
    const fs::path archive = "world/cdn/patch/downloadlist.zip";
    // The good list is only moved aside, as the second attempt needs it. What takes its place is a
    // proper archive with a useless text inside, so unpacking works and reading the list does not.
    fs::rename(archive, "good.zip");
    engine::files::write("bad/downloadlist.txt", "nothing\n");
    // With -C the file is packed from within its folder, so it lies at the top of the archive
    // without bad/ in its path.
    ASSERT_EQ(std::system(("jar cfM " + archive.string() + " -C bad downloadlist.txt").c_str()), 0);
    GameApplication::getInstance()->start();
    logIn();
    // Null while there is no menu scene or no notice in it, so it can be asked in every frame.
    const auto notice = [] {
        MenuScene* title = KivoUtility::getMenuScene();
        return title ? title->child<UIBasePopup>(MenuScene::kDownlistNotice) : nullptr;
    };
    ASSERT_TRUE(until([&] { return notice() != nullptr; }));
    // The good archive replaces the bad one before the button is tapped, so the new attempt finds
    // it.
    fs::rename("good.zip", archive);
    frames(60);
    // The point is given in the button's own coordinates and turned into those of the screen, so
    // it hits wherever the notice stands.
    engine::app().tap(notice()->element("btn_orange")->toWorld({10, 10}));
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
}
