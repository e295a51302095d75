// A server that tells nonsense, friends whose shops are spoilt, and tables full of mistakes: the game shows what it
// can, and goes on.
//
//     SEED=7 ROUNDS=100000 build/sanitize/tests/game_tests --gtest_filter='SpoiltWorld*Visited'
#include "commands/KivoCallBack.h"
#include "core/Json.h"
#include "data/cKivoPlistManager.h"
#include "network/CallBackFuncManager.h"
#include "scene/Visit.h"
#include "scene/WildGame.h"
#include "screens/friends/UIFriendShop.h"
#include "state/player/PlayerNotes.h"
#include "tests/network/Packed.h"

using engine::Value;

class SpoiltWorldTest : public WildGame {
protected:
    SpoiltWorldTest() : WildGame("grown") { meetAnybody(); }
    // The handlers of the tests refer to their locals and to the fixture, so none may stay with
    // the server once a test is over, even one that an ASSERT cut short.
    void TearDown() override {
        server.changeAnswers({});
        DemoGame::TearDown();
    }

    // Notices and screens that opened by themselves; a friend's shop keeps the one that leads home.
    static void clearFloor() {
        // Two passes, because taking a popup from its parent shifts the children behind it while
        // the first loop still counts by index. Without a scene the list stays empty and nothing
        // happens.
        std::vector<Ptr<UIBasePopup>> popups;
        if (const Node* shop = KivoUtility::getGameScenePtr())
            for (size_t i = 0; i < shop->childCount(); ++i)
                if (auto* popup = dynamic_cast<UIBasePopup*>(shop->childAt(i)); popup && popup != visit())
                    popups.emplace_back(popup);
        for (const auto& popup : popups) popup->removeFromParent();
    }
    static UIBase* visit() { return findOnFloor<UIFriendShop>(); }

    // True as soon as the shop is playing, has finished loading and awaits no change of scene, but
    // also when there is no shop at all. Whoever calls this has to look which it was.
    bool arrives() {
        return until([] {
            const GameScene* shop = KivoUtility::getGameScenePtr();
            return !shop || (shop->getGameState() == GameScene::kPlaying && !shop->getGameUI()->isLoading() &&
                             !PlayerNotes::sharedData()->sceneChangePending);
        });
    }

    // Some of its pieces stand elsewhere, are turned, larger or something else.
    std::string spoiltLayout(const std::string& layout) {
        Value rows = parseJson(layout);
        for (int i = chance.below(30); i >= 0; --i) rows = chance.spoil(rows);
        return jsonText(rows);
    }
};

TEST_F(SpoiltWorldTest, AnswersLeaveTheGameRunning) {
    std::map<std::string, Value> answers;
    // Notes what the server says while the shop loads, and passes it on untouched.
    server.changeAnswers([&](std::string bytes) {
        Reply reply;
        if (reply.read(bytes) == Reply::Reading::whole) answers[reply.command()] = reply.value();
        return bytes;
    });
    enterShop();
    ASSERT_TRUE(answered());
    server.changeAnswers({});
    // Removed by name; the empty name stands for replies that carry no command.
    for (const char* oncePerScene : {"init", "finit", ""}) answers.erase(oncePerScene);
    ASSERT_GT(answers.size(), 40u);

    for (int round = 0; round < Chance::rounds(800); ++round) {
        // Sets the fixture's chance back to a seed of this round, so that the round does not
        // depend on what was drawn before it.
        chance = Chance(static_cast<unsigned>(round));
        SCOPED_TRACE("round " + std::to_string(round));
        // The map is sorted by name, so the same draw picks the same command as long as the same
        // commands were recorded.
        const auto& [command, good] = *std::next(answers.begin(), chance.below(static_cast<int>(answers.size())));
        Value spoilt = chance.spoil(good);
        for (int i = chance.below(4); i > 0; --i) spoilt = chance.spoil(spoilt);
        Reply reply;
        // A reply that can no longer be read as a whole never reaches the handlers.
        if (reply.read(packed(spoilt)) != Reply::Reading::whole) continue;
        CallBackFuncManager::getInstance()->ExecuteFunc(command, &reply);
        KivoCallBack::updateUserData(&reply);
        frames(1);
        // Round 0 and every fiftieth after it, so popups pile up in between and later answers also
        // meet a crowded floor.
        if (round % 50 == 0) clearFloor();
        if (!KivoUtility::getGameScenePtr()) {
            ASSERT_NO_FATAL_FAILURE(goIn());
        }
    }
}

TEST_F(SpoiltWorldTest, ShopsCanBeVisited) {
    constexpr int kFriend = 2003;
    enterShop();
    ASSERT_TRUE(answered());
    for (int round = 0; round < Chance::rounds(3); ++round) {
        SCOPED_TRACE("round " + std::to_string(round));
        chance = Chance(static_cast<unsigned>(round));
        // Changes only what lies under data; the rest of the reply, with the command's name, stays
        // true, so the game still takes it for the answer it asked for.
        server.changeAnswers([&](std::string bytes) {
            Reply reply;
            if (reply.read(bytes) != Reply::Reading::whole || !reply.data().isMap()) return bytes;
            engine::ValueMap answer = reply.value().map(), data = answer["data"].map();
            for (const char* layout : {"fmap", "tmap", "farmfmap"})
                if (data.contains(layout)) data[layout] = spoiltLayout(data[layout].text());
            for (const char* list : {"fitem", "clerk", "mapsize", "openmap", "recipe"})
                if (data.contains(list) && chance.one(3)) data[list] = chance.spoil(data[list]);
            answer["data"] = data;
            return packed(answer);
        });
        startVisit(kFriend, kFriend);
        EXPECT_TRUE(arrives());
        play(200);
        // Has to come before the tap on the home button: the player's own shop is to load from
        // true answers.
        server.changeAnswers({});
        clearFloor();
        if (KivoUtility::getGameScenePtr()) {
            ASSERT_TRUE(visit());
            tap(visit()->element("btn_home"));
            EXPECT_TRUE(arrives());
        } else {
            // There is no visit to leave here, so the shop is entered again for the next round.
            ASSERT_NO_FATAL_FAILURE(goIn());
        }
    }
}

// Each process makes its records of the tables once, so this has one round. More of it needs other seeds.
TEST_F(SpoiltWorldTest, TablesLeaveTheGameRunning) {
    GameApplication::getInstance()->start();
    logIn();
    // The shop is loaded from good tables first; the mistakes come only afterwards.
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; }));
    const std::vector<std::string> tables = engine::files::list("Plist");
    ASSERT_GT(tables.size(), 50u);
    for (const std::string& table : tables) {
        std::string xml = engine::files::read("Plist/" + table);
        // No change to three in each table. The check for an empty text comes before the draw,
        // which needs a size above zero.
        for (int i = chance.below(4); i > 0 && !xml.empty(); --i) {
            // Searches on from a random place. In a table with <string>12</string> at 40, the cell
            // begins at 48, behind the eight characters of the tag, and ends at 50, so just the 12
            // is replaced.
            const size_t open = xml.find("<string>", static_cast<size_t>(chance.below(static_cast<int>(xml.size()))));
            const size_t cell = open + 8, end = xml.find('<', cell);
            // A start behind the last cell finds nothing. Then open + 8 has wrapped round to 7,
            // which is harmless for the search for the end, and its result is dropped here.
            if (open == xml.npos || end == xml.npos) continue;
            xml.replace(cell, end - cell, std::to_string(chance.number()));
        }
        engine::files::write("Plist/" + table, xml);
    }
    // Loads only when all tables are written, so that mistakes in several of them meet in one
    // world.
    cKivoPlistManager::GetInstance()->loadAllPlistFiles();
    for (int step = 0; step < Chance::rounds(60); ++step) act();
}

// The same under somebody's fingers, with all screens that they open.
TEST_F(SpoiltWorldTest, ALyingServerLeavesTheGameRunning) {
    constexpr int kHonest = 8;  // of so many answers all but one are true
    enterShop();
    ASSERT_TRUE(answered());
    // It lies on after the last step, until nobody asks it any more.
    server.changeAnswers([liar = Chance(1)](std::string bytes) mutable {
        Reply reply;
        // The draw comes first, so true answers are not even read, and one number is used per
        // answer whether it can be read or not.
        if (!liar.one(kHonest) || reply.read(bytes) != Reply::Reading::whole) return bytes;
        // The whole reply is spoilt here, so its command may suffer as well as its data.
        return packed(liar.spoil(reply.value()));
    });
    for (int step = 0; step < Chance::rounds(60); ++step) act();
}
