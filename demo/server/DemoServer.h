#pragma once

#include <atomic>
#include <chrono>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <random>
#include <string>

#include "server/HttpServer.h"
#include "server/Ledger.h"
#include "server/PlatformLogin.h"
#include "server/Player.h"
#include "server/Tables.h"

// The game server, the login server and the content server of the demo world, on 127.0.0.1. It runs from construction
// to destruction, in a thread of its own.
class DemoServer {
public:
    struct Options {
        std::filesystem::path world{};           // the folder that demo_pack wrote
        std::string state{};                     // whom the player is at first: see PlayerStates.h
        int port = 0;                            // 0 takes a free one
        std::filesystem::path texts{};           // where the texts with the port go; empty: into the world's folder
        std::function<int64_t()> clock{};        // Unix time, asked from the server's thread; empty: the system's
        std::filesystem::path kept{};            // the file that keeps the player; empty: he is forgotten at the end
        bool resumes = false;                    // the game goes on that talked to the last server: its keys stay valid
    };

    // The player's state, locked against the server's thread for as long as this object lives.
    class LockedPlayer {
    public:
        demo::Player* operator->() const { return &m_player; }
        demo::Player& operator*() const { return m_player; }

    private:
        friend DemoServer;
        LockedPlayer(std::mutex& mutex, demo::Player& player) : m_lock(mutex), m_player(player) {}
        std::unique_lock<std::mutex> m_lock;
        demo::Player& m_player;
    };

    explicit DemoServer(Options options);

    int port() const { return m_http->port(); }
    const std::string& notice() const { return m_notice; }             // what the player has to know; mostly nothing
    const std::string& bodyKey() const { return m_keys.body; }         // under which the game enciphers its requests
    const std::string& sessionKey() const { return m_keys.session; }   // what a player who is in proves himself with
    // The player joins the platform on this device: the key that the host hands to the game.
    std::string joinPlatform();
    auto rest() { return m_http->rest(); }   // while held, the server does nothing: for tests that fork
    LockedPlayer player() { return {m_mutex, m_player}; }

    int64_t now() const { return m_clock() + m_ahead; }
    void advance(int64_t seconds) { m_ahead += seconds; }   // lets the server's time jump forward

    int asked(const std::string& mode);   // how often the game has sent this command

    // Trouble, for tests of how the game bears it.
    void refuse(const std::string& mode, int code);   // this command, until the code is 0
    void loseAnswers(int count) { m_answersToLose = count; }   // done, but answered like a gateway that lost the server
    void failFiles(int status) { m_fileFailure = status; }     // of the content server, until the status is 0
    int filesAsked() const { return m_filesAsked; }
    // By chance requests and answers get lost, come twice, late or cut, or something else answers. The same seed makes
    // the same trouble; 0 ends it.
    void makeTrouble(unsigned seed);
    // Each answer of the game server goes through this, in its thread: to collect them, or to spoil them.
    void changeAnswers(std::function<std::string(std::string)> change);
    void setDelay(std::chrono::milliseconds delay) { m_delay = delay; }   // before each answer of the game server

private:
    demo::HttpAnswer serve(const demo::HttpRequest& request);
    demo::HttpAnswer file(const std::string& path);
    demo::HttpAnswer command(const demo::HttpRequest& request);
    demo::HttpAnswer troubled(const demo::HttpRequest& request);
    std::string answerOnce(const demo::HttpRequest& request, const demo::Value& asked);
    demo::Value play(const demo::Value& request, const std::string& report);
    bool bookActivity(const demo::Value& earned, const std::string& report);
    void writeTexts(const Options& options) const;
    void open(const std::filesystem::path& file);
    void keep();
    void restore();

    struct Keys {
        std::string body, session;
    };
    // What a request that comes again is known by.
    struct Latest {
        std::string request, answer, report;
    };

    std::filesystem::path m_world;
    std::function<int64_t()> m_clock;
    std::atomic<int64_t> m_ahead{0};
    std::atomic<int> m_answersToLose{0}, m_fileFailure{0}, m_filesAsked{0};
    std::atomic<std::chrono::milliseconds> m_delay{};
    std::atomic<unsigned> m_newTrouble{0};
    std::atomic<bool> m_isTroubled{false};
    std::mt19937 m_chance;                    // the server's thread's alone
    Keys m_keys;
    std::mutex m_mutex;                       // guards all below
    demo::Player m_player;
    Latest m_latest;
    demo::PlatformLogin m_platform;
    std::unique_ptr<demo::Ledger> m_ledger;   // null: nothing is kept
    std::filesystem::path m_copy;             // of the ledger, made with the first command of a day
    std::string m_notice;
    demo::Tables m_tables;
    std::map<std::string, int> m_asked, m_refused;
    std::function<std::string(std::string)> m_change;
    std::unique_ptr<demo::HttpServer> m_http;   // last: its thread uses all the others
};
