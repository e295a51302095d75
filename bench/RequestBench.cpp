// A large shop's layout goes out whole after each change: building the request must not be felt.
#include <benchmark/benchmark.h>

#include "OpenGame.h"
#include "core/Json.h"
#include "network/BodyCipher.h"

namespace {

// About 17 KB of JSON.
const engine::Value& layout() {
    static const auto* layout = [] {
        auto* fields = new engine::Value;
        for (int piece = 0; piece < 600; ++piece)
            fields->at("data").append(engine::ValueList{std::to_string(piece), piece % 60, piece / 60, 1, "1300", 0, 0, 1});
        return fields;
    }();
    return *layout;
}

void buildRequest(benchmark::State& state) {
    openGame();  // the key stands in its texts
    for (auto _ : state) benchmark::DoNotOptimize(requestBody(layout()));
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(jsonText(layout()).size()));
}
BENCHMARK(buildRequest);

// What no way of building could save.
void cipherAlone(benchmark::State& state) {
    const std::string json = jsonText(layout());
    for (auto _ : state) benchmark::DoNotOptimize(encryptStringCrypto(json));
}
BENCHMARK(cipherAlone);

}  // namespace
