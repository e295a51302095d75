// Game and server die at random moments, alone or together, and the shop stays. A witness that never dies hears of
// every command that was booked, once; what the server has kept must be what the witness knows.
//
// KILLS=300 KILLED_FROM=1 makes it longer, or another one.
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <random>

#include "engine/Http.h"
#include "network/QZCurl.h"
#include "scene/DemoGame.h"
#include "scene/NextLife.h"
#include "scene/ScriptedPlayer.h"
#include "server/KeptPlayer.h"
#include "state/player/PlayerMoney.h"

namespace {

int setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

// The way from the game to the server that dies. What has been booked there is told to the witness.
class Relay {
public:
    // What all processes see.
    struct Shared {
        std::atomic<int64_t> gameTime, serverTime;
        std::atomic<int> port;               // of the server that dies; 0 while there is none
        std::atomic<int64_t> gold, cash;     // that the last life has shown; -1 before
    };

    Relay(DemoServer& witness, Shared& shared) : m_witness(witness), m_shared(shared) {}

    int port() const { return m_http.port(); }
    auto rest() { return m_http.rest(); }
    int answered() const { return m_answered; }

    // The server has died: whether it had booked the command that was under way only its file knows.
    void settle(const demo::Ledger::Values& kept) {
        if (m_open && kept.at("latest.request") == m_open->header("request-number")) ask(m_witness.port(), *m_open);
        m_open.reset();
    }

private:
    demo::HttpAnswer pass(const demo::HttpRequest& request) {
        const demo::HttpAnswer nobody{503, "text/plain", ""};
        if (m_shared.port == 0) return nobody;
        m_shared.serverTime = m_shared.gameTime.load();
        engine::setClock(m_shared.serverTime);   // of the witness
        m_open = request;
        const engine::HttpReply reply = ask(m_shared.port, request);
        if (!reply.ok()) return nobody;
        ask(m_witness.port(), request);
        m_open.reset();
        ++m_answered;
        return {200, reply.type, reply.body};
    }

    static engine::HttpReply ask(int port, const demo::HttpRequest& request) {
        engine::HttpRequest post;
        post.url = "http://127.0.0.1:" + std::to_string(port) + request.path;
        post.body = request.body;
        for (const char* name : {"request-number", "report-number"})
            if (!request.header(name).empty()) post.headers.push_back(std::string(name) + ": " + request.header(name));
        return engine::sendHttpAndWait(post);
    }

    DemoServer& m_witness;
    Shared& m_shared;
    std::optional<demo::HttpRequest> m_open;
    std::atomic<int> m_answered{0};
    demo::HttpServer m_http{0, [this](const demo::HttpRequest& request) { return pass(request); }};
};

}  // namespace

class KeptShopTest : public DemoGame {
protected:
    KeptShopTest() {
        engine::settings::writeNow();
        shared->gameTime = shared->serverTime = engine::nowSeconds();
        demo::Ledger::Values values = demo::toKeep(*server.player());
        values["key.body"] = server.bodyKey();
        values["key.session"] = server.sessionKey();
        for (const char* name : {"latest.request", "latest.answer", "latest.report"}) values[name] = "";
        demo::Ledger(kFile).write(values);
        leadThroughRelay();
    }
    ~KeptShopTest() override {
        end(m_game);
        end(m_server);
    }

    // The game reads from its texts where the server is.
    void leadThroughRelay() {
        const std::string path = "texts/EN/UI_Resources_Q/Xml/StringDefineEN.xml";
        std::string texts = engine::files::read(path);
        const auto address = [](int port) { return ":" + std::to_string(port) + "/game\""; };
        const size_t at = texts.find(address(server.port()));
        ASSERT_NE(at, texts.npos);
        texts.replace(at, address(server.port()).size(), address(relay.port()));
        ASSERT_TRUE(engine::files::write(path, texts));
    }

    template <class Live>
    pid_t begin(Live live) {
        const auto relayRests = relay.rest();   // first: it may be waiting for the witness
        const auto witnessRests = server.rest();
        const pid_t parent = getpid(), process = fork();
        if (process != 0) return process;
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        if (getppid() != parent) _exit(1);
        live();
        _exit(1);
    }

    // For the game, without playing here: the clock belongs to the others. On a busy machine a game needs minutes to
    // begin; one that has ended by itself has failed.
    template <class Reached>
    void waitFor(Reached reached, int milliseconds = 300'000) const {
        for (int i = 0; i < milliseconds && !reached() && !hasEnded(m_game); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    static bool hasEnded(pid_t process) {
        siginfo_t ended{};
        if (process > 0) waitid(P_PID, static_cast<id_t>(process), &ended, WEXITED | WNOHANG | WNOWAIT);
        return ended.si_pid != 0;
    }

    static void end(pid_t& process) {
        if (process <= 0) return;
        kill(process, SIGKILL);
        waitpid(std::exchange(process, 0), nullptr, 0);
    }

    void killServer() {
        shared->port = 0;
        end(m_server);
    }
    void startServer() {
        {
            const auto relayRests = relay.rest();
            const demo::Ledger::Values kept = demo::Ledger(kFile).values();
            relay.settle(kept);
            for (const auto& [name, value] : demo::toKeep(*server.player()))
                if (name != "player.activityVector") {   // drawn by each for himself
                    ASSERT_EQ(kept.at(name), value) << name;
                }
        }
        m_server = begin([this] {
            DemoServer mortal({.world = builtWorld(),
                               .texts = "texts of the mortal",
                               .clock = [this] { return shared->serverTime.load(); },
                               .kept = kFile,
                               .resumes = true});
            shared->port = mortal.port();
            while (true) pause();
        });
        ASSERT_TRUE(waitUntil([this] { return shared->port != 0; }));
    }

    template <class Play>
    void startGame(Play playOn) {
        end(m_game);
        m_game = begin([&] {
            engine::setClock(shared->gameTime);
            readSettingsAnew();
            QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(5);
            engine::scheduler().everyFrame({&m_life, [this](float) { shared->gameTime = engine::nowSeconds(); }});
            enterShop();
            if (!HasFatalFailure()) playOn();
        });
    }
    void startPlaying() {
        startGame([this] {
            ScriptedPlayer::start();
            while (true) until([] { return false; });
        });
    }

    static constexpr char kFile[] = "player.db";
    Relay::Shared* const shared = new (mmap(nullptr, sizeof(Relay::Shared), PROT_READ | PROT_WRITE,
                                            MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Relay::Shared{};
    Relay relay{server, *shared};
    pid_t m_game = 0, m_server = 0;
    engine::Ref m_life;
};

TEST_F(KeptShopTest, IsThereAgainWhoeverDies) {
    std::mt19937 random(static_cast<unsigned>(setting("KILLED_FROM", 1)));
    const auto chance = [&](int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); };
    startServer();
    startPlaying();
    waitFor([this] { return server.asked("dpproductcraft") > 0; });
    ASSERT_GT(server.asked("dpproductcraft"), 0) << "it plays";
    for (int kills = setting("KILLS", 10); kills > 0 && !HasFatalFailure(); --kills) {
        const int answers = relay.answered() + chance(60);
        waitFor([&] { return relay.answered() >= answers; }, 2000);
        std::this_thread::sleep_for(std::chrono::microseconds(chance(3000)));
        const int who = chance(3);   // the game, the server, or both
        if (who != 0) killServer();
        if (who != 1) end(m_game);
        if (who != 0) startServer();
        if (who != 1) startPlaying();
    }
    startGame([this] {
        if (!answered() || !answered()) return;
        shared->cash = PlayerMoney::sharedData()->getM_cash();
        shared->gold = PlayerMoney::sharedData()->getM_gold();
        pause();
    });
    waitFor([this] { return shared->gold > 0; });
    killServer();
    startServer();   // compares once more
    EXPECT_EQ(shared->gold, (*server.player())["gold"]);
    EXPECT_EQ(shared->cash, (*server.player())["cash"]);
}
