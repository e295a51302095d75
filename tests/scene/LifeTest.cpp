// A life in the shop, by taps on what the player sees: from the first name through the mentor's lessons to a level at
// which everything is open, and to the next day. After each deal the game shows what the server has booked.
#include <cmath>

#include "data/levels/LevelExpManager.h"
#include "engine/Random.h"
#include "map/KivoUtilityMap.h"
#include "map/people/CheckingManager.h"
#include "scene/BothSides.h"
#include "scene/WayOut.h"
#include "scene/WildGame.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/friends/PopupCreateNickname.h"
#include "screens/notices/CLevelUpPopup.h"
#include "screens/shop/PopupAttendance.h"
#include "server/KeptPlayer.h"
#include "state/KivoGameData.h"
#include "ui/TalkBox.h"

class LifeTest : public WildGame {
protected:
    LifeTest() : WildGame("new") { engine::seedRandom(3); }

    static const UIMain& hud() { return *KivoUtility::getUIMain(); }
    void openMenu(const Ptr<engine::Button>& entry) {
        tap(hud().m_btnMenu.get());
        tap(entry.get());
    }
    void touch(Point at) {
        play(40);
        app().tap(at);
        play(40);
    }
    // Of several that read the same, the one in the row of something else.
    void tapBeside(const std::string& title, const std::string& word) {
        play(40);
        ASSERT_TRUE(answered());
        ASSERT_TRUE(until([&] { return read(title) && read(word); })) << title << ": " << word << " " << where();
        const float row = read(title)->worldBox().middle().y;
        const auto distance = [row](const Label* label) { return std::abs(label->worldBox().middle().y - row); };
        Label* nearest = read(word);
        for (Label* label : texts())
            if (label->text() == word && distance(label) < distance(nearest)) nearest = label;
        app().tap(nearest->worldBox().middle());  // before the list is filled anew
        play(40);
    }

    // Reads what comes up, agrees, and does what the mentor asks for. False when there is nothing.
    bool respond() {
        const auto touches = [](const Node* node) { return app().tap(node->worldBox().middle()), true; };
        Node* all = engine::runningScene();
        if (const auto levels = ::shown<CLevelUpPopup>(all); !levels.empty())
            return touches(levels.back()->element("btn_ok"));
        if (follow()) return true;
        if (const auto talks = ::shown<TalkBox>(all); !talks.empty()) return touches(talks.back());
        if (auto* board = findOnFloor<PopupAttendance>())  // only today's box can be tapped
            if (const auto today = ::shown<KivoSpriteTouch>(board); !today.empty()) return touches(today.front());
        for (const char* word : {"OK", "Yes", "Tap the screen to go on"})
            if (const Label* label = read(word)) return touches(label);
        return false;
    }
    // "Tap to open"; on another day there is a gift first.
    void enter() {
        ASSERT_TRUE(until([this] {
            const GameScene* shop = KivoUtility::getGameScenePtr();
            const bool isPlaying = shop && shop->getGameState() == GameScene::kPlaying;
            if (shop && !isPlaying && !respond()) app().tap({320, 180});
            return isPlaying;
        }));
        ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr()->m_clerksCreated; }));
        floor = KivoUtility::getGameScenePtr();
    }
    // Until all is done that came up, and every screen closed. No screen is a dead end.
    void goHome() {
        constexpr int kQuiet = 8, kPatience = 400;  // a lesson begins after a second
        for (int quiet = 0, i = 0; quiet < kQuiet || !isHome(); ++i) {
            ASSERT_LT(i, kPatience) << where();
            play(12);
            quiet = respond() || GuideTutorialManager::getInstance()->getIsRun() ? 0 : quiet + 1;
            if (quiet < kQuiet || isHome()) continue;
            if (!tapWayOut()) app().tap({20, 200});
            quiet = 0;
        }
        ASSERT_TRUE(answered());
    }

    // The server keeps nothing of what it refuses.
    std::string kept() {
        std::string all;
        for (const auto& [name, value] : demo::toKeep(*server.player()))
            if (name != "player.lastSeen" && name != "player.activityVector") all += value + "\n";
        return all;
    }
    std::string difference() { return ::difference(shownToPlayer(), bookedFor(*server.player())); }

    template <class Do>
    void deal(const char* what, Do does) {
        if (HasFatalFailure()) return;
        SCOPED_TRACE(what);
        const std::string before = kept();
        does();
        ASSERT_NO_FATAL_FAILURE(goHome());
        EXPECT_TRUE(kept() != before) << "the server has refused it";
        EXPECT_EQ(difference(), "");
    }
    // Guests pay, until he is there: each time no more than a shop can earn in an hour.
    void earnUntil(int level) {
        while (player.getM_level() < level && !HasFailure()) {
            const int at = player.getM_level(), anHour = 600 * (at + 1),
                      missing = LevelExpManager::getInstance()->getItemByLevel(at)->exp + 1 -
                                static_cast<int>(player.getM_Exp());
            deal("earns", [&] { player.saveSaveActivity(std::min(30'000, 6 * anHour), std::min(missing, anHour)); });
        }
    }

    void nameHimself() {
        GameApplication::getInstance()->start();
        logIn();
        const auto welcome = [] { return findOnFloor<PopupCreateNickname>(); };
        ASSERT_TRUE(until(welcome));
        play(40);
        app().type("Zoe\n");
        ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr()->m_introShown; }));
        KivoUtility::getGameScenePtr()->m_playsIntro = false;  // the host has shown its film
        enter();
        EXPECT_EQ(server.player()->name, "Zoe");
        CheckingManager::getInstance()->check_reset();  // nobody else earns anything
        keepOthersAway();
    }
    // He grows flour, bakes, sells, hires, learns and furnishes as he is told; later lessons wait for their level.
    void learn() {
        constexpr int kLessons = 16, kLastLesson = 11, kAllOpen = 26;
        ASSERT_NO_FATAL_FAILURE(goHome());
        EXPECT_EQ(server.player()->tutorial, kLessons);
        EXPECT_EQ(difference(), "");
        for (int level = player.getM_level() + 1; level <= kLastLesson; ++level) earnUntil(level);
        EXPECT_GE(server.player()->tutorial, 26) << "all but the one for who has several heroes";
        for (int i = 0; i < 3; ++i) earnUntil(kAllOpen + i);
    }
    void keepHisShop() {
        deal("does a task", [&] {
            tap(hud().m_btnMission.get());
            tapBeside("Fresh from the shelf", "5");
            tap("Yes");
            tapBeside("Fresh from the shelf", "Take it");
        });
        deal("hires a clerk", [&] { openMenu(hud().m_btnMenuItem[UIMain::kEmployee]), tap("Hire"); });
        deal("hires a rider", [&] { openMenu(hud().m_btnMenuItem[UIMain::kRider]), tap("To hire"), tap("Hire"); });
        deal("buys a laboratory", [&] {
            openMenu(hud().m_btnMenuItem[UIMain::kDecoShop]);
            touch({269, 302});  // what is pretty
            touch({114, 263});  // and stands
            drag({500, 120}, {160, 120});
            tapBeside("+30", "7,800");
            ASSERT_TRUE(until([this] { return !::shown<CursorCircle>(floor).empty(); }));
            tap(::shown<engine::Button>(::shown<CursorCircle>(floor).front())[1]);  // here it may stand
            tap("Buy");
            touch({605, 28});
        });
        deal("does research", [&] {
            const Furniture* table = CFurnitureMng::sharedMng()->first<Furniture>(
                [](const Furniture& piece) { return piece.getM_type() == 25001; });
            ASSERT_TRUE(table);
            const auto isOpen = [] { return read("Drop research here!") != nullptr; };
            for (float higher = 0; higher < 40 && !isOpen(); higher += 8) {  // a stand or a guest is in front of it
                floor->moveMapAtMapObject(table->getM_sprite(), 0, 0, 0);
                touch(KivoUtility::getRectInMap(table->getM_sprite(), 0, 0).middle() + Point{0, higher});
                if (!isOpen()) goHome();
            }
            ASSERT_TRUE(isOpen()) << where();
            drag({98, 250}, {400, 260});
        });
    }
    void meetOthers() {
        deal("finds a friend",
             [&] { tap(hud().m_btnFriend.get()), tap("New faces"), tap("Wilma"), tap("Add friend"); });
        deal("joins a guild", [&] {
            tap(hud().m_btnGuild.get());
            touch({181, 297});  // the others
            tap("Look"), tap("Join");
        });
        deal("takes his post", [&] { tap(hud().m_btnPostbox.get()), tap("Take all"); });
    }
    void leadHeroes() {
        deal("calls heroes", [&] {
            openMenu(hud().m_btnMenuMercenary);
            tap("New ones"), tap("10 ×"), tap("Yes");
            ASSERT_TRUE(until([this] {  // and he reads that not all of them find a bed
                if (!respond()) app().tap({320, 180});
                return read("Close") != nullptr;
            }));
            tap("Close");
        });
        deal("gives them places", [&] {
            openMenu(hud().m_btnMenuMercenary);
            for (int i = 0; i < 3; ++i) tap("Choose"), tap("Take this one");
        });
        const auto onMap = [&](const char* place) {
            tap(hud().m_btnWorldMap.get());
            ASSERT_TRUE(until([&] { return read(place); }));
            touch(read(place)->worldBox().middle() + Point{0, 27});  // its name stands below the button
        };
        deal("fights in the arena", [&] {
            onMap("Arena");
            tap("Fight!"), tap("Fight"), tap("Fight!");
            tap("Back");
        });
        deal("goes into a dungeon of the day", [&] {
            onMap("Daily");
            tap("The Tin Parade");
            tap("1");
            for (const char* place : {"deck_0", "deck_1", "deck_2", "deck_3"}) {
                touch({71, 90});
                tap(frontScreen()->element(place));
            }
            tap("Set out");
            ASSERT_TRUE(until([this] { return server.asked("event_dungeon_compete") == 1; }));
            play(200);
            touch({320, 60});
        });
    }

    KivoGameData& player = *KivoGameData::sharedData();
};

TEST_F(LifeTest, LeadsFromTheFirstNameToAShopWhereAllIsOpen) {
    ASSERT_NO_FATAL_FAILURE(nameHimself());
    ASSERT_NO_FATAL_FAILURE(learn());
    keepHisShop();
    meetOthers();
    leadHeroes();

    server.advance(24 * 3600);
    deal("has sold what the first lesson in trading was about", [&] { tap(hud().m_btnKiosk.get()), tap("Sold"); });
    deal("brings home what his first hero has found", [&] {
        tap(hud().m_btnWorldMap.get());
        tap("1. Mill Wood"), tap("Whispering Path");
        ASSERT_TRUE(until([this] { return server.asked("battlezone_complete") == 1; }));
        play(200);
    });
    const Holdings evening = shownToPlayer();
    floor->BackToMenuScene();
    logIn();
    enter();
    ASSERT_NO_FATAL_FAILURE(goHome());
    EXPECT_EQ(::difference(shownToPlayer(), evening), "");
    EXPECT_EQ(difference(), "");
}
