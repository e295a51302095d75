#include "engine/Renderer.h"

#include "engine/Pictures.h"

using namespace engine;

namespace {

Ptr<Texture> leaves(int seed) {
    return make<Texture>(painted(200, 200, [seed](int x, int y) {
        const auto shade = static_cast<uint8_t>(x * y + seed);
        return (x + y) % 50 < 20 ? kClear : Color{shade, static_cast<uint8_t>(x), 90, static_cast<uint8_t>(y + 55)};
    }));
}

struct Film {
    std::vector<Pixels> frames;
    std::vector<int> calls;  // to the card
};

// A shop in which a guest walks; meanwhile a picture is written on, one goes for another, a box moves, and a photo is
// masked.
Film film(bool beginsAnew) {
    Film film;
    Ptr<Texture> street = leaves(1), floor = leaves(2);
    const Ptr<Texture> sign = leaves(3), guest = leaves(4);
    const auto put = [](Texture* texture, Point at, float scale = 1.2f) {
        renderer().picture(texture, {10, 10, 180, 180}, {0, 0, 90, 90}, {scale, 0, 0, scale, at.x, at.y}, kWhite);
    };
    for (int i = 0; i < 112; ++i) {
        if (i == 35) sign->put(20, 20, plain(30, 30, kRed));
        if (i == 60) floor = leaves(5);
        renderer().beginFrame();
        if (beginsAnew) renderer().clear(kBlack);
        put(street, {5, 7.3f});
        renderer().pushClip({20, 20, 300, 100});
        put(floor, {40, 30}, 2);
        renderer().popClip();
        if (i > 105) {
            renderer().beginMask(0.5f);
            put(sign, {60, 60});
            renderer().beginMasked(i % 2);
            put(guest, {50, 60});
            renderer().endMasked();
        }
        put(sign, {i < 100 ? 200.f : 210.f, 50});
        put(guest, {static_cast<float>(i), 80});
        film.frames.push_back(renderer().readPixels());
        renderer().endFrame();
        film.calls.push_back(renderer().drawCalls());
    }
    return film;
}

}  // namespace

TEST(Renderer, KeepsWhatFramesBeginWithAndShowsTheSamePixels) {
    Renderer::setMemorySize(640, 360);
    const Film kept = film(false), plain = film(true);
    for (size_t i = 0; i < plain.frames.size(); ++i)
        EXPECT_TRUE(kept.frames[i].bytes == plain.frames[i].bytes) << "frame " << i;
    EXPECT_EQ(plain.calls[32], 4);
    EXPECT_LT(kept.calls[32], plain.calls[32]);
    EXPECT_LT(kept.calls[95], plain.calls[95]);
}

// What is clear is left out, and what hides all below it isn't mixed; unless the picture has been written on.
TEST(Renderer, TakesShortWaysThatNobodySees) {
    const Pixels island = painted(100, 70, [](int x, int y) {
        const bool isLand = (x - 40) * (x - 40) + (y - 30) * (y - 30) < 150;
        return isLand ? Color{static_cast<uint8_t>(x * 7), static_cast<uint8_t>(y * 5), 50, static_cast<uint8_t>(90 + x)} : kClear;
    });
    const auto shown = [&](bool isWrittenOn, int i) {
        const Pixels picture = i % 4 == 3 ? fourColors(100, 70) : island;
        Sprite* sprite = make<Sprite>(make<Texture>(picture));
        drawn(sprite, 1, 1);
        if (isWrittenOn) sprite->texture()->put(0, 0, plain(1, 1, picture.at(0, 0)));
        sprite->setPosition(30.2f, 30.4f);
        sprite->setScale(0.7f + 0.13f * static_cast<float>(i));
        sprite->setRotation(static_cast<float>(i % 3) * 25);
        sprite->setFlipX(i % 2);
        sprite->setFlipY(i % 5 == 1);
        return drawn(sprite, 60, 60, kBlue);
    };
    for (int i = 0; i < 12; ++i) EXPECT_TRUE(shown(false, i).bytes == shown(true, i).bytes) << i;
}
