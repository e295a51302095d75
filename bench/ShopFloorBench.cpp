// What the whole game costs on the shop floor of the demo world, with its server running beside it.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <filesystem>

#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/characters/GCharacterManager.h"
#include "scene/DemoGame.h"

namespace {

struct Game : DemoGame {
    void TestBody() override {}
    using DemoGame::enterShop;
    using DemoGame::floor;
    using DemoGame::frames;
};

double usedMegabytes() {
    long total = 0, resident = 0;
    if (std::FILE* file = std::fopen("/proc/self/statm", "r")) {
        if (std::fscanf(file, "%ld %ld", &total, &resident) != 2) resident = 0;
        std::fclose(file);
    }
    return static_cast<double>(resident) * 4096 / (1 << 20);
}

Game& openGame() {
    static auto* const game = [] {
        engine::seedRandom(1);
        const auto folder = std::filesystem::temp_directory_path() / "zuna-bench-game";
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        std::filesystem::current_path(folder);
        auto* const one = new Game;
        one->enterShop();
        return one;
    }();
    return *game;
}

// From the first frame to a shop that can be played, all downloads on the way.
void startToShop(benchmark::State& state) {
    for (auto _ : state) openGame();
    state.counters["megabytes"] = usedMegabytes();
}
BENCHMARK(startToShop)->Unit(benchmark::kMillisecond)->Iterations(1);

// One frame of everything but drawing, with so many people about.
void shopStep(benchmark::State& state) {
    Game& game = openGame();
    GCharacterManager& people = *game.floor->getM_charManager();
    for (int i = 0; static_cast<int64_t>(people.getM_charInstance().size()) < state.range(0); ++i) {
        const IntPoint cell = KivoUtility::shiftPos(i % 9 + 1, i / 9 % 9 + 1, CIsometricMap::kShopOrigin);
        if (game.floor->addPlayer(npcGuest, cell.x, cell.y, 0, 0, jobAny, 0, false) < 0) break;
    }
    size_t most = 0;
    for (auto _ : state) {
        game.frames(1);
        most = std::max(most, people.getM_charInstance().size());
    }
    state.counters["people"] = static_cast<double>(most);
    state.counters["megabytes"] = usedMegabytes();
}
BENCHMARK(shopStep)->Arg(100)->Arg(300)->Arg(900)->Unit(benchmark::kMicrosecond)->Iterations(600);

}  // namespace
