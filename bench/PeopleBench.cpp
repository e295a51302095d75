// What a crowd costs: a step of the shop floor for a hundred people, and dressing one.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "World.h"
#include "data/effects/CanimationId.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Texture.h"
#include "map/animation/CkivoCharacter.h"

namespace {

void openWorld() {
    namespace fs = std::filesystem;
    engine::printLog(false);
    engine::app().start({.window = false, .sound = false});
    // The paths must be set before loadJson, which needs them to find its file.
    engine::files::setSearchPaths({(builtWorld() / "package").string()});
    engine::files::setWritablePath((builtWorld() / "cdn/patch_new").string());
    CanimationId::sharedCanimationId()->loadJson();
    static std::vector<Ptr<Texture>> pictures;  // as if others wore them, too
    for (const auto& file : fs::directory_iterator(builtWorld() / "cdn/patch_new/Images"))
        pictures.push_back(engine::textures().load(file.path()));
}

void crowdWalks(benchmark::State& state) {
    openWorld();
    std::vector<Ptr<CkivoCharacter>> crowd;
    for (int i = 0; i < 100; ++i) {
        // Both looks depend on i % 10, so the hundred are ten different people, ten times over.
        // For i = 14 the arguments are 9 and 3 + 4 * 2 = 11.
        crowd.push_back(make<CkivoCharacter>());
        crowd.back()->readyToRender(0, 5 + i % 5, false);
        crowd.back()->setSetFurs(3 + i % 10 * 2);
    }
    // One iteration updates all hundred; a single person costs a hundredth of the result.
    for (auto _ : state)
        for (const auto& person : crowd) person->updateFrame(0, 1);
}
BENCHMARK(crowdWalks)->Unit(benchmark::kMicrosecond);

void someoneComesAndGoes(benchmark::State& state) {
    openWorld();
    for (auto _ : state) {
        // Lives on the stack of the iteration, so its destructor is timed together with the
        // dressing.
        CkivoCharacter person;
        person.readyToRender(0, 5, false);
        person.setSetFurs(3);
    }
}
BENCHMARK(someoneComesAndGoes)->Unit(benchmark::kMicrosecond);

}  // namespace
