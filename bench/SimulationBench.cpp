// What the people of the shop cost: finding ways across the ground floor, and one step of all their minds and walks.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <filesystem>

#include "Stopwatch.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "map/DemoShop.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/people/AStar.h"
#include "map/people/NpcAI.h"

namespace {

DemoShop& openShop() {
    engine::printLog(false);
    engine::seedRandom(1);
    const auto folder = std::filesystem::temp_directory_path() / "zuna-bench";
    engine::app().start({.writablePath = folder, .window = false, .sound = false});
    engine::replaceScene(make<Scene>());
    engine::app().step(engine::kFrame);
    static auto* const shop = new DemoShop(5, true);
    return *shop;
}

// Between any two cells of a ground floor that is a meadow: more to search than any shop has.
void findWay(benchmark::State& state) {
    DemoShop& shop = openShop();
    constexpr int kMeadow = 22;
    std::vector<IntPoint> cells;
    eachCell(0, [&](int x, int y) { shop.map.setNewTile(x, y, kMeadow, 0); });
    eachCell(0, [&](int x, int y) {
        if (shop.map.isWalkable(x, y, -1, 0)) cells.push_back({x, y});
    });
    const auto any = [&] {
        return cells[static_cast<size_t>(engine::randomBetween(0, static_cast<int>(cells.size()) - 1))];
    };
    for (int i = 0; i < 2000; ++i) AStar(any(), any(), 0).getSolve();  // reads the map, and fills what is remembered
    std::vector<double> times;
    size_t steps = 0;
    for (auto _ : state) {
        const AStar finder(any(), any(), 0);
        double time = 1e9;
        for (int i = 0; i < 3; ++i) {  // the slower ones tell of the machine
            const double start = milliseconds(CLOCK_THREAD_CPUTIME_ID);
            steps += finder.getSolve().size();
            time = std::min(time, (milliseconds(CLOCK_THREAD_CPUTIME_ID) - start) * 1000);
        }
        times.push_back(time);
    }
    std::sort(times.begin(), times.end());
    state.counters["median_us"] = times[times.size() / 2];
    state.counters["longest_us"] = times.back();
    state.counters["cells"] = static_cast<double>(cells.size());
    state.counters["steps"] = static_cast<double>(steps) / 3 / static_cast<double>(times.size());
}
BENCHMARK(findWay)->Unit(benchmark::kMicrosecond)->Iterations(20000);

// All at once in one shop. The target for 500 is 2000 microseconds, and a cost that grows with their number.
void crowdLives(benchmark::State& state) {
    DemoShop& shop = openShop();
    GCharacterManager& people = *shop.scene->getM_charManager();
    while (people.getM_currTotCharNum() < state.range(0))
        shop.scene->addPlayer(npcGuest, 7, 80, 0, 0, jobAny, 0, false);
    engine::setClock(1800000000);
    for (auto _ : state) {
        for (const auto& one : people.getM_charInstance()) {
            one->getM_kivoCharacter()->M_isAniEnd = true;  // as if all animations were short
            one->ai()->ProcessAI();
            one->ai()->movePlayer();
        }
        engine::advanceClock(0.055);
    }
}
BENCHMARK(crowdLives)->Arg(125)->Arg(250)->Arg(500)->Unit(benchmark::kMicrosecond)->Iterations(4000);

}  // namespace
