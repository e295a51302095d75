// The phone ends the game whenever it likes: while it unpacks, patches or plays. The next start has to go on from
// there.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <random>

#include "scene/DemoGame.h"
#include "scene/NextLife.h"
#include "scene/ScriptedPlayer.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"

class KilledGameTest : public DemoGame {
protected:
    KilledGameTest() { engine::settings::writeNow(); }

    // Plays in a process of its own, which dies after so many frames, or so many in the shop.
    void playUntilKilledAfter(int frameCount, bool inShop) {
        life.frames = frameCount;
        life.countsInShop = inShop;
        inAnotherLife([this] {
            enterShop();
            if (HasFatalFailure()) _exit(1);
            ScriptedPlayer::start();
            while (true) until([] { return false; });
        });
    }

    template <class Play>
    void inAnotherLife(Play playOn) {
        auto resting = server.rest();
        const pid_t game = fork();
        if (game == 0) {
            readSettingsAnew();
            engine::scheduler().everyFrame({&life, [this](float) {
                                                *time = engine::nowSeconds();
                                                const GameScene* shop = KivoUtility::getGameScenePtr();
                                                const bool isOpen = shop && shop->getGameState() == GameScene::kPlaying;
                                                if (life.countsInShop && !isOpen) return;
                                                if (--life.frames == 0) raise(SIGKILL);
                                            }});
            playOn();
        }
        resting.unlock();
        int ended = 0;
        while (waitpid(game, &ended, WNOHANG) == 0) {
            engine::setClock(*time);  // the server lives here, and goes by the game's clock
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(WIFSIGNALED(ended)) << "it did not reach the shop, and ended with " << WEXITSTATUS(ended);
    }

    struct Life : engine::Ref {
        int frames = 0;  // that are left; 0: nobody counts them
        bool countsInShop = false;
        std::atomic<bool>* losesAnswers = nullptr;
    } life;
    // Memory that this process and the game's have in common.
    static void* shared(size_t size) {
        return mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    }
    int64_t* const time = static_cast<int64_t*>(shared(sizeof(int64_t)));
};

TEST_F(KilledGameTest, GoesOnFromWhereverItWas) {
    constexpr int kStartUp = 600, kPlay = 9000;  // frames
    std::mt19937 random(7);
    *time = engine::nowSeconds();
    for (int round = 0; round < 12; ++round) {
        const bool inShop = round >= 8;
        const int frames = 1 + static_cast<int>(random() % (inShop ? kPlay : kStartUp));
        SCOPED_TRACE("killed after " + std::to_string(frames) + " frames");
        playUntilKilledAfter(frames, inShop);
    }
    readSettingsAnew();
    enterShop();
    const auto& player = *PlayerMoney::sharedData();
    ASSERT_TRUE(until([&] { return player.getM_gold() == (*server.player())["gold"]; }));
    EXPECT_GT(server.asked("funcrecipetake") + server.asked("standbillcollect"), 0) << "it has played at all";
}

// It dies before, while and after a report of its earnings is under way; in every other life the answer gets lost.
TEST_F(KilledGameTest, BooksWhatWasEarnedOnce) {
    constexpr int kLives = 24;
    constexpr int64_t kEarned = 7'000;  // more than comes in by itself, and twice no more than a shop can earn
    *time = engine::nowSeconds();
    life.losesAnswers = static_cast<std::atomic<bool>*>(shared(sizeof(std::atomic<bool>)));
    server.changeAnswers([&lost = *life.losesAnswers](std::string answer) { return lost ? "" : answer; });
    server.setDelay(std::chrono::milliseconds(4));
    for (int round = 0; round < kLives; ++round) {
        *life.losesAnswers = false;
        inAnotherLife([this, round] {
            enterShop();
            if (HasFatalFailure() || !answered()) _exit(1);
            *life.losesAnswers = round % 2 == 1;
            PlayerEarnings::sharedData()->saveSaveActivity(kEarned, 0);
            Request("rdate", Procedure::user).send();
            play(1 + round / 2);
            PlayerEarnings::sharedData()->saveSaveActivity(kEarned, 0);
            play(1 + round % 3);
            raise(SIGKILL);
        });
    }
    *life.losesAnswers = false;
    readSettingsAnew();
    enterShop();
    ASSERT_TRUE(settled());
    EXPECT_EQ((*server.player())["gold"] / kEarned, 2 * kLives);
}

// What was earned during a report goes out as soon as that is answered, within one frame.
TEST_F(KilledGameTest, BooksOnceWhatItReportsInItsLastFrame) {
    constexpr int64_t kEarned = 7'000;
    *time = engine::nowSeconds();
    const int64_t gold = (*server.player())["gold"];
    inAnotherLife([this] {
        enterShop();
        if (HasFatalFailure() || !answered()) _exit(1);
        PlayerEarnings::sharedData()->saveSaveActivity(kEarned, 0);
        Request report("rdate", Procedure::user);
        report.then({floor, [] {
                         Request("rdate", Procedure::user).send();
                         std::this_thread::sleep_for(std::chrono::milliseconds(300));
                         raise(SIGKILL);
                     }});
        report.send();
        PlayerEarnings::sharedData()->saveSaveActivity(kEarned, 0);
        until([] { return false; });
    });
    readSettingsAnew();
    enterShop();
    ASSERT_TRUE(settled());
    EXPECT_EQ(((*server.player())["gold"] - gold) / kEarned, 2);
}
