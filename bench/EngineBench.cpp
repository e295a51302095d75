// What the scene graph costs a frame, without drawing.
#include <benchmark/benchmark.h>

#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Scene.h"

using namespace engine;

namespace {

// A shop of groups with children, as screens build them.
Node* crowd(int nodes) {
    // A group counts itself: one node and 19 children make 20. So crowd(2000) gives 100 groups,
    // and the root comes on top of the 2000. The division drops a remainder.
    constexpr int kGroup = 20;
    Node* all = make<Node>();
    for (int i = 0; i < nodes / kGroup; ++i) {
        Node* group = make<Node>();
        all->add(group);
        for (int j = 1; j < kGroup; ++j) group->add(make<Node>(), j % 3);
    }
    return all;
}

void openStage() {
    app().start({.window = false, .sound = false});
    replaceScene(make<Scene>());
    app().step(kFrame);
}

void frameStep(benchmark::State& state) {
    openStage();
    Node* shop = crowd(2000);
    runningScene()->add(shop);
    int acting = 0;
    // Five children of each group move there and back forever: 100 groups make 500 actions that
    // never run out. A group has 19 children, so the places 0 to 4 exist.
    for (const Ptr<Node>& group : shop->children())
        for (int i = 0; i < 5; ++i, ++acting)
            group->childAt(static_cast<size_t>(i))
                ->run(act::forever(act::sequence({act::moveBy(1, {10, 0}), act::moveBy(1, {-10, 0})})));
    for (auto _ : state) app().step(kFrame);
    state.counters["actions"] = acting;
}
BENCHMARK(frameStep)->Unit(benchmark::kMicrosecond);

void addAndRemove(benchmark::State& state) {
    openStage();
    for (auto _ : state) {
        Node* popup = crowd(1000);
        runningScene()->add(popup);
        popup->removeFromParent();
        // Draining within the iteration puts the freeing into the time, and popups of earlier
        // rounds don't pile up.
        drainAutoreleased();
    }
}
BENCHMARK(addAndRemove)->Unit(benchmark::kMicrosecond);

}  // namespace
