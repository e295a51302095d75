/*
 * Draws the same things in two ways and expects the same picture. One test compares frames that
 * may reuse their beginning with frames that start from a clear, one compares shortcuts for a
 * sprite with its full drawing, and one compares the software painter with an OpenGL card. The
 * scenes are drawn through the global renderer(), and their pixels are read before endFrame closes
 * the frame.
 */
#include "engine/Renderer.h"

#include "engine/App.h"
#include "engine/Card.h"
#include "engine/Pictures.h"

using namespace engine;

namespace {

// Equal seeds give equal pictures, so both films show the same. The shade wraps at 256: x = 20, y
// = 20 and seed 1 make 401, stored as 145. Diagonal stripes are clear, and alpha runs from 55 to
// 254, so no pixel is quite opaque.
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
    // Cuts 10 pixels off each side; the remaining 180 pixels fill 90 points before scaling.
    const auto put = [](Texture* texture, Point at, float scale = 1.2f) {
        renderer().picture(texture, {10, 10, 180, 180}, {0, 0, 90, 90}, {scale, 0, 0, scale, at.x, at.y}, kWhite);
    };
    for (int i = 0; i < 112; ++i) {
        // Changes come one at a time: the sign is written on at 35, the floor's texture is
        // replaced at 60, the sign moves at 100 and masks begin at 106. In between only the guest
        // moves.
        if (i == 35) sign->put(20, 20, plain(30, 30, kRed));
        if (i == 60) floor = leaves(5);
        renderer().beginFrame();
        // A frame that starts with a clear draws all its pictures anew, which makes this film the
        // measure for the other.
        if (beginsAnew) renderer().clear(kBlack);
        put(street, {5, 7.3f});
        renderer().pushClip({20, 20, 300, 100});
        put(floor, {40, 30}, 2);
        renderer().popClip();
        if (i > 105) {
            renderer().beginMask(0.5f);
            put(sign, {60, 60});
            // Frames 106 to 111 show the guest through the sign, with the mask inverted in the odd
            // ones.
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
    // Street, floor, sign and guest make four calls. In frames 32 and 95 the first three have long
    // stood still, so the film without a clear must need fewer.
    EXPECT_EQ(plain.calls[32], 4);
    EXPECT_LT(kept.calls[32], plain.calls[32]);
    EXPECT_LT(kept.calls[95], plain.calls[95]);
}

// What is clear is left out, and what hides all below it isn't mixed; unless the picture has been written on.
TEST(Renderer, TakesShortWaysThatNobodySees) {
    // The island is a disc of radius 12 around (40, 30) with alpha from 118 to 142; all the rest
    // is clear and can be left out.
    const Pixels island = painted(100, 70, [](int x, int y) {
        const bool isLand = (x - 40) * (x - 40) + (y - 30) * (y - 30) < 150;
        return isLand
                   ? Color{static_cast<uint8_t>(x * 7), static_cast<uint8_t>(y * 5), 50, static_cast<uint8_t>(90 + x)}
                   : kClear;
    });
    const auto shown = [&](bool isWrittenOn, int i) {
        // Pictures 3, 7 and 11 are opaque throughout and try the case that hides what lies below;
        // the others are mostly clear.
        const Pixels picture = i % 4 == 3 ? fourColors(100, 70) : island;
        Sprite* sprite = make<Sprite>(make<Texture>(picture));
        drawn(sprite, 1, 1);
        // Writes the corner pixel in the colour it already has. The picture looks the same but now
        // counts as written on, so it is drawn without the shortcuts. The drawing before this
        // makes sure that the texture was already in use.
        if (isWrittenOn) sprite->texture()->put(0, 0, plain(1, 1, picture.at(0, 0)));
        sprite->setPosition(30.2f, 30.4f);
        // Scale, turn and flips vary with i: 7 gives scale 1.61, 25 degrees and a flip in x only.
        sprite->setScale(0.7f + 0.13f * static_cast<float>(i));
        sprite->setRotation(static_cast<float>(i % 3) * 25);
        sprite->setFlipX(i % 2);
        sprite->setFlipY(i % 5 == 1);
        return drawn(sprite, 60, 60, kBlue);
    };
    for (int i = 0; i < 12; ++i) {
        const Pixels shortly = shown(false, i), whole = shown(true, i);
        for (int y = 0; y < whole.height; ++y)
            for (int x = 0; x < whole.width; ++x)
                EXPECT_TRUE(near(shortly.at(x, y), whole.at(x, y))) << i << ' ' << x << ' ' << y;
    }
}

namespace {

// One of everything that screens are made of, in its second frame: a painter keeps what it has shown.
Pixels gallery() {
    const Ptr<Texture> picture = leaves(1), island = make<Texture>(painted(120, 90, [](int x, int y) {
        const int far = (x - 60) * (x - 60) + (y - 45) * (y - 45);
        // Beyond 1900 the picture is clear, so far / 8 reaches at most 237 and fits into a byte.
        return far > 1900 ? kClear : Color{static_cast<uint8_t>(far / 8), 160, static_cast<uint8_t>(2 * x), 255};
    }));
    // A chequerboard of 10-pixel squares, half of them opaque, the others fading from alpha 0 to
    // 234. It is white, so the colour passed when drawing decides how it looks.
    const Ptr<Texture> letter = make<Texture>(painted(40, 40, [](int x, int y) {
        return Color{255, 255, 255, static_cast<uint8_t>(x / 10 % 2 == y / 10 % 2 ? 255 : 6 * y)};
    }));
    Renderer& r = renderer();
    const auto put = [&r](Texture* texture, Transform world, Color color = kWhite, Blend blend = Blend::normal,
                          bool flipX = false, bool flipY = false) {
        // The source rectangle is in pixels and the target in points, two pixels to each, hence
        // the halves.
        const Size size = texture->size() * kPixelsPerPoint;
        r.picture(texture, {0, 0, size.width, size.height}, {0, 0, size.width / 2, size.height / 2}, world, color,
                  blend, flipX, flipY);
    };
    const auto show = [&] {
        r.beginFrame();
        r.fill({0, 0, 320, 180}, {}, {90, 60, 200, 255});
        put(picture, {1, 0, 0, 1, 3.5f, 4});
        put(picture, {0.7f, 0, 0, 1.3f, 100.2f, 7.7f}, {255, 120, 60, 200});
        put(island, {0.9f, 0.5f, -0.5f, 0.9f, 200, 8});
        put(island, {1.1f, 0, 0, 1.1f, 230, 60}, kWhite, Blend::normal, true);
        put(island, {-1, 0, 0, 1, 90, 110}, {255, 255, 255, 130}, Blend::normal, false, true);
        put(island, {1, 0, 0, 1, 100, 120}, {200, 200, 90, 255}, Blend::additive);
        put(letter, {1, 0, 0, 1, 170, 130}, {57, 32, 12, 255});
        put(letter, {1.6f, 0, 0, 1.6f, 200, 130}, {255, 32, 12, 180});
        r.line({5, 170}, {150, 100}, {}, kRed, 3);
        const Vertex shine[] = {
            {{250, 170}, {0, 0}, kRed}, {{310, 170}, {1, 0}, {0, 255, 0, 40}}, {{270, 120}, {0, 1}, kBlue}};
        r.triangles(nullptr, shine);
        r.triangles(picture, shine, Blend::additive, {1, 0, 0, 1, 5, -60});
        for (const bool inverted : {false, true}) {
            r.beginMask(0.5f);
            put(island, {1, 0, 0, 1, inverted ? 20.f : 130.f, 50});
            r.beginMasked(inverted);
            // The clip opens and closes within the masked part, so both limits apply to this
            // picture at once.
            r.pushClip({0, 40, 200, 60});
            put(picture, {0.5f, 0, 0, 0.5f, inverted ? 30.f : 135.f, 50});
            r.popClip();
            r.endMasked();
        }
        const Ptr<Texture> photo = Ptr<Texture>::adopt(Texture::drawnInto(100, 60));
        // Until endTexture, drawing goes into the photo instead of the frame; then the photo is
        // put on the screen like any other picture.
        r.beginTexture(photo);
        put(island, {0.8f, 0, 0, 0.8f, 2, 2}, {255, 255, 255, 200});
        put(letter, {1, 0, 0, 1, 20, 5}, {255, 200, 80, 120}, Blend::additive);
        r.endTexture();
        put(photo, {1, 0, 0, 1, 5, 60}, {255, 180, 255, 220});
    };
    show();
    r.endFrame();
    show();
    return r.readPixels();
}

// Both pointers stay null if SDL can't start its video part.
struct HiddenWindow {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    HiddenWindow() {
        // SDL picks its driver during initialisation, so this must come first.
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return;
        // SDL reads this hint when a texture is created, so it is set before there are any.
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        window = SDL_CreateWindow("", 0, 0, 1280, 720, SDL_WINDOW_HIDDEN);
        renderer = window ? SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE) : nullptr;
    }
};

}  // namespace

// Whoever has no graphics card sees the same game.
TEST(Renderer, PaintsWhatAGraphicsCardDraws) {
    const Pixels painted = [] {
        // `mine` lives until gallery has returned and is gone before `other` is made, so the two
        // never exist together.
        const Renderer mine(painter(nullptr, 1280, 720));
        return gallery();
    }();
    const HiddenWindow hidden;
    auto card = graphicsCard(hidden.renderer, true);
    if (!card) GTEST_SKIP() << "no OpenGL here";
    const Renderer other(std::move(card));
    const Pixels drawn = gallery();
    int different = 0;
    // The gallery covers 320 by 180 points from the lower-left corner, which is 640 by 360 pixels
    // in the lower half of the picture, as rows count from the top.
    for (int y = 360; y < 720; ++y)
        for (int x = 0; x < 640; ++x) different += !near(painted.at(x, y), drawn.at(x, y), 6);
    // Edges may be rounded differently: fewer than 460 of the 230400 pixels may be off by more
    // than 6 in a channel.
    EXPECT_LT(different, 640 * 360 / 500);
}
