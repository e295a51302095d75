// A busy frame: 400 sprites of one sheet and 100 outlined labels.
#include <benchmark/benchmark.h>

#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Renderer.h"
#include "engine/Sprite.h"

using namespace engine;

namespace {

Ptr<Node> busyFloor() {
    Ptr<Node> floor = make<Node>();
    const auto frames = cut(make<Texture>(Pixels{256, 256, std::vector<uint8_t>(256 * 256 * 4, 200)}), 8, 8);
    // Rows of 40, with 16 between the columns and 36 between the rows: sprite 83 stands at (48,
    // 72).
    for (int i = 0; i < 400; ++i) {
        auto* sprite = make<Sprite>(frames[static_cast<size_t>(i) % frames.size()]);
        sprite->setPosition(static_cast<float>(i % 40) * 16, static_cast<float>(i / 40) * 36);
        floor->add(sprite);
    }
    for (int i = 0; i < 100; ++i) {
        // Each label has its own number, so no two of them share a text.
        auto* label = make<Label>("Level " + std::to_string(i) + " 빵집", TextStyle{.size = 12, .outline = 1});
        label->setPosition(static_cast<float>(i % 10) * 64, static_cast<float>(i / 10) * 36);
        floor->add(label);
    }
    return floor;
}

// What the frame costs this program; the card's own work is left out.
void drawBusyFrame(benchmark::State& state) {
    const Ptr<Node> floor = busyFloor();
    // One pass before the timing does the work that only a first drawing needs, such as making the
    // pictures of the letters.
    floor->visit(renderer(), {});
    renderer().endFrame();
    for (auto _ : state) {
        floor->visit(renderer(), {});
        // The flush is timed, for without it the last collected drawing would be handed over only
        // in endFrame, outside the time.
        renderer().flush();
        state.PauseTiming();
        renderer().endFrame();
        renderer().beginFrame();
        state.ResumeTiming();
    }
}

void drawMasked(benchmark::State& state) {
    auto* texture = make<Texture>(Pixels{80, 80, std::vector<uint8_t>(80 * 80 * 4, 200)});
    const Ptr<ClippingNode> photo = make<ClippingNode>(make<Sprite>(texture));
    photo->setAlphaThreshold(0.1f);
    photo->add(make<Sprite>(texture));
    photo->setPosition(300, 200);
    for (auto _ : state) {
        renderer().beginFrame();
        // Ten visits draw the same masked photo ten times in one frame, so a single mask costs
        // about a tenth of the result.
        for (int i = 0; i < 10; ++i) photo->visit(renderer(), {});
        renderer().endFrame();
    }
}

void typeALetter(benchmark::State& state) {
    Label label("", {.box = {300, 0}});
    const std::string text = "A story is typed letter by letter, and each of them lays the whole text out again. ";
    int i = 0;
    for (auto _ : state) {
        // The number changes with each iteration, so the text is never the same as the one before.
        // Asking for the size afterwards makes the layout part of the time.
        label.setText(text + std::to_string(++i % 100));
        benchmark::DoNotOptimize(label.size());
    }
}

// What a screen costs that opens with pictures already in the cache.
void openCell(benchmark::State& state) {
    files::setSearchPaths({"bench-pictures/", "bench-pictures/EN/", "patch/"});
    // Lies under the second search path, so the name below has to be looked up through the list.
    writePicture("bench-pictures/EN/shop/icon.png", Pixels{8, 8, std::vector<uint8_t>(8 * 8 * 4, 200)});
    for (auto _ : state) {
        make<Sprite>("shop/icon.png")->add(make<Label>("빵집 12", TextStyle{.outline = 1}));
        drainAutoreleased();
    }
    files::removeFolder("bench-pictures");
}

void prepareAPicture(benchmark::State& state) {
    Pixels pixels{1024, 1024, std::vector<uint8_t>(1024 * 1024 * 4)};
    // The picture begins transparent. White goes where both remainders are 21 to 63: an island of
    // 43 by 43 pixels in each tile of 64, 256 islands in all.
    for (int y = 0; y < 1024; ++y)
        for (int x = 0; x < 1024; ++x)
            if (x % 64 > 20 && y % 64 > 20) pixels.set(x, y, kWhite);
    for (auto _ : state) {
        // A new texture each time, so nothing prepared for an earlier one can be used again. Only
        // a small corner of it is drawn, which keeps the drawing itself cheap.
        Texture texture(pixels);
        renderer().picture(&texture, Rect(0, 0, 8, 8), Rect(0, 0, 4, 4), {}, kWhite);
        // Must happen before the iteration ends, for the renderer was given the address of a
        // texture that dies there.
        renderer().flush();
    }
}

}  // namespace

BENCHMARK(drawBusyFrame);
BENCHMARK(drawMasked);
BENCHMARK(typeALetter);
BENCHMARK(openCell);
BENCHMARK(prepareAPicture);
