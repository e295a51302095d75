// A large shop's layout goes out whole after each change: building the request must not be felt.
#include <benchmark/benchmark.h>
#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>

#include "OpenGame.h"
#include "core/Json.h"
#include "network/BodyCipher.h"

namespace {

// About 17 KB of JSON.
const engine::Value& layout() {
    static const auto* layout = [] {
        auto* fields = new engine::Value;
        for (int piece = 0; piece < 600; ++piece)
            fields->at("data").append(
                engine::ValueList{std::to_string(piece), piece % 60, piece / 60, 1, "1300", 0, 0, 1});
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

// The same text through a library's cipher and Base64, without any code of ours.
void libraryAlone(benchmark::State& state) {
    using namespace CryptoPP;
    const std::string json = jsonText(layout()), key(16, 'k');
    for (auto _ : state) {
        ECB_Mode<AES>::Encryption cipher(reinterpret_cast<const CryptoPP::byte*>(key.data()), key.size());
        std::string sealed;
        StringSource(
            json, true,
            new Base64Encoder(new StreamTransformationFilter(cipher, new Base64Encoder(new StringSink(sealed), false)),
                              false));
        benchmark::DoNotOptimize(sealed);
    }
}
BENCHMARK(libraryAlone);

}  // namespace
