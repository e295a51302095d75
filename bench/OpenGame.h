// The game in the demo world, opened by whichever benchmark needs it first and shared by all.
#pragma once

#include <malloc.h>

#include <chrono>
#include <filesystem>

#include "engine/Files.h"
#include "engine/Random.h"
#include "scene/DemoGame.h"

inline double usedMegabytes() {
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
}

struct BenchGame : DemoGame {
    explicit BenchGame(const std::string& state) : DemoGame(builtWorld(), state) {}
    void TestBody() override {}
    using DemoGame::answered;
    using DemoGame::enterShop;
    using DemoGame::floor;
    using DemoGame::frames;
    using DemoGame::server;

    double secondsToShop = 0, megabytesBefore = 0;
    double megabytes() const { return usedMegabytes() - megabytesBefore; }
};

// The player is as new, or one of server/PlayerStates.h.
inline BenchGame& openGame(const std::string& state = "") {
    static auto* const game = [&] {
        engine::seedRandom(1);
        const auto folder = std::filesystem::temp_directory_path() / "zuna-bench-game";
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        std::filesystem::current_path(folder);
        engine::files::setWritablePath(folder.string());  // other benchmarks use folders of their own
        const double before = usedMegabytes();
        const auto start = std::chrono::steady_clock::now();
        auto* const one = new BenchGame(state);
        one->enterShop();
        one->secondsToShop = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        one->megabytesBefore = before;
        return one;
    }();
    return *game;
}
