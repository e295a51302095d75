// What the whole game costs on the shop floor of the demo world, with its server running beside it.
#include <benchmark/benchmark.h>

#include "OpenGame.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacterManager.h"

namespace {

// From the first frame to a shop that can be played, all downloads on the way.
void startToShop(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(openGame().secondsToShop);
    state.counters["megabytes"] = openGame().megabytes();
}
BENCHMARK(startToShop)->Unit(benchmark::kMillisecond)->Iterations(1)->UseManualTime();

// One frame of everything but drawing, with so many people about.
void shopStep(benchmark::State& state) {
    BenchGame& game = openGame();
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
    state.counters["megabytes"] = game.megabytes();
}
BENCHMARK(shopStep)->Arg(100)->Arg(300)->Arg(900)->Unit(benchmark::kMicrosecond)->Iterations(600);

}  // namespace
