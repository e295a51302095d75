// Pictures made by tests, and what nodes look like.
#pragma once

#include <gtest/gtest.h>

#include <cmath>
#include <functional>

#include "engine/Sprite.h"

inline constexpr engine::Color kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255}, kClear{0, 0, 0, 0};

// A picture whose pixels a function tells, from the upper-left corner.
inline engine::Pixels painted(int width, int height, const std::function<engine::Color(int, int)>& color) {
    engine::Pixels pixels{width, height, std::vector<uint8_t>(static_cast<size_t>(width * height * 4))};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) pixels.set(x, y, color(x, y));
    return pixels;
}

inline engine::Pixels plain(int width, int height, engine::Color color) {
    return painted(width, height, [color](int, int) { return color; });
}

// Red and green above, blue and white below.
inline engine::Pixels fourColors(int width, int height) {
    return painted(width, height, [=](int x, int y) {
        return y < height / 2 ? (x < width / 2 ? kRed : kGreen) : (x < width / 2 ? kBlue : engine::kWhite);
    });
}

// What a node looks like on a background, where its position puts it. In points; the picture has two pixels for each.
inline engine::Pixels drawn(engine::Node* node, int width, int height, engine::Color background = engine::kBlack) {
    auto* texture = engine::make<engine::RenderTexture>(width, height);
    texture->clear(background);
    texture->drawNode(node);
    return texture->texture()->pixels();
}

inline testing::AssertionResult near(engine::Color a, engine::Color b, int by = 3) {
    if (std::abs(a.r - b.r) <= by && std::abs(a.g - b.g) <= by && std::abs(a.b - b.b) <= by &&
        std::abs(a.a - b.a) <= by)
        return testing::AssertionSuccess();
    const auto text = [](engine::Color c) {
        return "(" + std::to_string(c.r) + " " + std::to_string(c.g) + " " + std::to_string(c.b) + " " +
               std::to_string(c.a) + ")";
    };
    return testing::AssertionFailure() << text(a) << " is not " << text(b);
}
