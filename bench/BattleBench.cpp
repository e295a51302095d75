// A whole battle of five heroes against five creatures, without pictures. The target is 1 ms.
#include <benchmark/benchmark.h>

#include "OpenGame.h"
#include "battle/Battle.h"
#include "data/mercenary/MonsterDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryStatManager.h"

namespace {

// Each iteration sets up its own Battle and looks up all ten fighters, so the time covers reading
// their data and stats as well as the fighting. Opening the game stands before the loop and isn't
// timed.
void fight(benchmark::State& state) {
    openGame();
    constexpr int kLevel = 10, kHeroes[] = {11, 21, 31, 41, 51}, kCreatures[] = {1111, 1112, 1121, 1122, 1131};
    for (auto _ : state) {
        Battle battle;
        for (int npcId : kHeroes)
            battle.add(fighterOf(
                *CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(npcId), npcId, [=](int stat) {
                    return MercenaryStatManager::getInstance()->getRivalMercenaryTotalStat(npcId, stat, kLevel, {});
                }));
        for (int creature : kCreatures)
            battle.add(fighterOf(*MonsterDataManager::getInstance()->getItemByID(creature), creature));
        battle.setFirstAttackForce();
        // The result goes through DoNotOptimize, so the compiler has to keep the work that leads
        // to it.
        benchmark::DoNotOptimize(battle.playFast(3600));
    }
}
BENCHMARK(fight)->Unit(benchmark::kMicrosecond);

}  // namespace
