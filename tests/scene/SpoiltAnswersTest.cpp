// A server that tells nonsense, and friends whose shops are spoilt: the game shows what it can, and goes on.
//
//     SEED=7 ROUNDS=100000 build/sanitize/tests/game_tests --gtest_filter='SpoiltAnswers*'
#include <msgpack.hpp>

#include "Chance.h"
#include "core/Json.h"
#include "network/CallBackFuncManager.h"
#include "network/KivoCallBack.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneUI.h"
#include "scene/Visit.h"
#include "state/KivoGameData.h"
#include "ui/Popups.h"

using engine::Value;

namespace {

// Writes a value depth first. A msgpack list or map states its size before its items, so the count
// has to go out first and the loop below it has to write exactly that many: a map of two entries
// becomes a header for two, then name, item, name, item.
void pack(msgpack::packer<msgpack::sbuffer>& packer, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::none: packer.pack_nil(); break;
        case Value::Kind::text: packer.pack(value.text()); break;
        case Value::Kind::whole: packer.pack(value.number64()); break;
        case Value::Kind::real: packer.pack(value.real()); break;
        case Value::Kind::flag: packer.pack(value.flag()); break;
        case Value::Kind::list:
            packer.pack_array(static_cast<uint32_t>(value.size()));
            for (const Value& item : value.list()) pack(packer, item);
            break;
        case Value::Kind::map:
            packer.pack_map(static_cast<uint32_t>(value.size()));
            for (const auto& [name, item] : value.map()) {
                packer.pack(name);
                pack(packer, item);
            }
            break;
    }
}

// The string is made from pointer and length, because packed bytes may contain zeros and would be
// cut short at the first one if read as a C string.
std::string bytesOf(const Value& value) {
    msgpack::sbuffer buffer;
    msgpack::packer<msgpack::sbuffer> packer(buffer);
    pack(packer, value);
    return {buffer.data(), buffer.size()};
}

}  // namespace

class SpoiltAnswersTest : public DemoGame {
protected:
    SpoiltAnswersTest() : DemoGame(builtWorld(), "grown") {}
    // A test that stops early at an ASSERT leaves its handler with the server, and that handler
    // refers to the test's locals. It is taken away before the base class tears down the rest.
    void TearDown() override {
        server.changeAnswers({});
        DemoGame::TearDown();
    }

    // Notices and screens that opened by themselves; a friend's shop keeps the one that leads home.
    static void clearFloor() {
        // Popups are gathered first and removed afterwards: removal changes the list of children
        // that the loop walks by index, and some would be skipped.
        std::vector<Ptr<UIBasePopup>> popups;
        if (const Node* shop = KivoUtility::getGameScenePtr())
            for (size_t i = 0; i < shop->childCount(); ++i)
                if (auto* popup = dynamic_cast<UIBasePopup*>(shop->childAt(i)); popup && popup != visit())
                    popups.emplace_back(popup);
        for (const auto& popup : popups) popup->removeFromParent();
    }
    static UIBase* visit() { return findScreen<UIBase>("UIFriendShop"); }

    // Having no game scene also counts as arriving, since a spoilt shop may throw the player out.
    // Callers therefore ask for the scene once more to learn which of the two happened.
    bool arrives() {
        return until([] {
            const GameScene* shop = KivoUtility::getGameScenePtr();
            return !shop || (shop->getGameState() == GameScene::kPlaying && !shop->getGameUI()->isLoading() &&
                             !KivoGameData::sharedData()->sceneChangePending);
        });
    }

    // Some of its pieces stand elsewhere, are turned, larger or something else.
    static std::string spoiltLayout(Chance& chance, const std::string& layout) {
        Value rows = parseJson(layout);
        // Runs once more than the number drawn, so at least one piece changes: a draw of 2 gives i
        // = 2, 1, 0 and three changes, each made on top of the one before.
        for (int i = chance.below(30); i >= 0; --i) rows = chance.spoil(rows);
        return jsonText(rows);
    }
};

TEST_F(SpoiltAnswersTest, LeaveTheGameRunning) {
    // Keeps one good answer for each command; a later answer to the same command replaces the
    // earlier.
    std::map<std::string, Value> answers;
    // Only listens: the bytes go on to the game as they came.
    server.changeAnswers([&](std::string bytes) {
        Reply reply;
        if (reply.read(bytes) == Reply::Reading::whole) answers[reply.command()] = reply.value();
        return bytes;
    });
    enterShop();
    ASSERT_TRUE(answered());
    // Recording ends here, so that the map stays as it is while the rounds pick from it.
    server.changeAnswers({});
    for (const char* oncePerScene : {"init", "finit", ""}) answers.erase(oncePerScene);
    // The draw below needs a map that is not empty, and a short list would mean that the shop was
    // hardly loaded.
    ASSERT_GT(answers.size(), 40u);

    for (int round = 0; round < Chance::rounds(3000); ++round) {
        // Each round has its own seed, so what it does to an answer does not depend on how many
        // numbers earlier rounds drew.
        Chance chance(static_cast<unsigned>(round));
        SCOPED_TRACE("round " + std::to_string(round));
        const auto& [command, good] = *std::next(answers.begin(), chance.below(static_cast<int>(answers.size())));
        Value spoilt = chance.spoil(good);
        // Up to three changes on top of the first, so one to four in all.
        for (int i = chance.below(4); i > 0; --i) spoilt = chance.spoil(spoilt);
        Reply reply;
        // Some changes leave something that is no longer a whole reply. Such a round is skipped,
        // as there is nothing to hand to the game.
        if (reply.read(bytesOf(spoilt)) != Reply::Reading::whole) continue;
        // Goes straight to the handler, past the network, and under the recorded name even if the
        // spoilt reply now carries another.
        CallBackFuncManager::getInstance()->ExecuteFunc(command, &reply);
        KivoCallBack::updateUserData(&reply);
        frames(1);
        if (round % 50 == 0) clearFloor();
        // An answer can end the shop scene. The next round needs one again, and the macro ends the
        // test if going in fails.
        if (!KivoUtility::getGameScenePtr()) {
            ASSERT_NO_FATAL_FAILURE(goIn());
        }
    }
}

TEST_F(SpoiltAnswersTest, SpoiltShopsCanBeVisited) {
    constexpr int kFriend = 2003;
    enterShop();
    ASSERT_TRUE(answered());
    for (int round = 0; round < Chance::rounds(6); ++round) {
        SCOPED_TRACE("round " + std::to_string(round));
        Chance chance(static_cast<unsigned>(round));
        server.changeAnswers([&](std::string bytes) {
            Reply reply;
            // Replies that cannot be read, or whose data is no map, pass unchanged.
            if (reply.read(bytes) != Reply::Reading::whole || !reply.data().isMap()) return bytes;
            // Both maps are copies, so the changed data has to be put back into the answer before
            // packing.
            engine::ValueMap answer = reply.value().map(), data = answer["data"].map();
            // These are texts with JSON inside, so they are parsed and spoilt piece by piece; the
            // lists after them are spoilt as values, each about one time in three.
            for (const char* layout : {"fmap", "tmap", "farmfmap"})
                if (data.contains(layout)) data[layout] = spoiltLayout(chance, data[layout].text());
            for (const char* list : {"fitem", "clerk", "mapsize", "openmap", "recipe"})
                if (data.contains(list) && chance.one(3)) data[list] = chance.spoil(data[list]);
            answer["data"] = data;
            return bytesOf(answer);
        });
        startVisit(kFriend, kFriend);
        EXPECT_TRUE(arrives());
        play(200);
        // The way home gets true answers. The handler also refers to this round's chance, which
        // ends with the round.
        server.changeAnswers({});
        clearFloor();
        // Either the visit is on and its own button leads home, or the game has left the shop and
        // has to be entered anew. Both ways the next round starts from a shop.
        if (KivoUtility::getGameScenePtr()) {
            ASSERT_TRUE(visit());
            tap(visit()->element("btn_home"));
            EXPECT_TRUE(arrives());
        } else {
            ASSERT_NO_FATAL_FAILURE(goIn());
        }
    }
}
