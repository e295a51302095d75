// What the shop map costs a frame besides drawing.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/Log.h"
#include "map/DemoShop.h"

namespace {

// The largest shop, full of furniture, while the player drags the map.
void shopFrame(benchmark::State& state) {
    engine::printLog(false);
    const auto folder = std::filesystem::temp_directory_path() / "zuna-bench";
    engine::app().start({.writablePath = folder, .window = false, .sound = false});
    engine::replaceScene(make<Scene>());
    engine::app().step(engine::kFrame);
    DemoShop shop(17);
    shop.fill();
    shop.lookAt({25, 66}, 1);
    float drag = 1;
    for (auto _ : state) {
        drag = -drag;
        shop.mapLayer->setPosition(shop.mapLayer->position() + Point{drag, 0});
        shop.map.setIsometricMapVisiblility();
        shop.scene->reorderObjectInShop();
        engine::app().step(engine::kFrame);
    }
    state.counters["tiles"] = static_cast<double>(shop.map.getM_arrayTiles().size());
    state.counters["objects"] = static_cast<double>(shop.scene->getLayerIso(0)->childCount());
}
BENCHMARK(shopFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
