#include "scene/FaintTexts.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

#include "core/Engine.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Renderer.h"
#include "engine/Scene.h"
#include "engine/Texture.h"

namespace {

constexpr Color kMark{255, 0, 255, 255};  // nothing else has this colour

void findTexts(Node* node, std::vector<Ptr<Label>>& texts) {
    if (!node->isVisible()) return;
    if (auto* text = dynamic_cast<Label*>(node); text && text->shownColor().a == 255) texts.emplace_back(text);
    for (size_t i = 0; i < node->childCount(); ++i) findTexts(node->childAt(i), texts);
}

engine::Pixels draw(Scene* scene) {
    engine::Renderer& renderer = engine::renderer();
    renderer.beginFrame();
    scene->visit(renderer, {});
    renderer.flush();
    engine::Pixels pixels = renderer.readPixels();
    renderer.endFrame();
    return pixels;
}

double brightness(Color color) {
    const auto linear = [](uint8_t part) {
        const double value = part / 255.;
        return value <= 0.04045 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(color.r) + 0.7152 * linear(color.g) + 0.0722 * linear(color.b);
}

double contrast(Color one, Color other) {
    const auto [dark, light] = std::minmax({brightness(one), brightness(other)});
    return (light + 0.05) / (dark + 0.05);
}

// How much of a pixel the mark covers, from 0 to 1: where it lies on the way from its ground to the mark. One that lies
// elsewhere shows something else.
double coverage(Color pixel, Color ground, Color mark) {
    constexpr double kNear = 30;
    const double way[] = {mark.r - 1. * ground.r, mark.g - 1. * ground.g, mark.b - 1. * ground.b};
    const double gone[] = {pixel.r - 1. * ground.r, pixel.g - 1. * ground.g, pixel.b - 1. * ground.b};
    const double part =
        std::inner_product(way, way + 3, gone, 0.) / std::max(1., std::inner_product(way, way + 3, way, 0.));
    double off = 0;
    for (int i = 0; i < 3; ++i) off += std::abs(gone[i] - part * way[i]);
    return off < kNear ? part : 0;
}

// Pale hints let their ground shine through.
Color over(Color text, Color ground) {
    const auto mix = [&](uint8_t above, uint8_t below) {
        return static_cast<uint8_t>((above * text.a + below * (255 - text.a)) / 255);
    };
    return {mix(text.r, ground.r), mix(text.g, ground.g), mix(text.b, ground.b), 255};
}

struct Look {
    Color text, node, shown;
    int opacity;
};

// The scene is drawn with the texts marked, and without them: the one tells which pixels they cover, the other what
// lies below. Answers the contrast of each; that of one that cannot be seen is endless.
std::vector<double> contrastsOf(Scene* scene, const std::vector<Ptr<Label>>& texts) {
    std::vector<Look> looks;
    std::vector<Color> marks;
    for (const auto& text : texts) {
        looks.push_back(
            {text->style().color, text->color(), text->style().color * text->shownColor(), text->opacity()});
        text->setTextColor(kMark);
        text->setColor(engine::kWhite);
        marks.push_back(kMark * text->shownColor());
    }
    const engine::Pixels marked = draw(scene);
    for (const auto& text : texts) text->setOpacity(0);
    const engine::Pixels ground = draw(scene);
    for (size_t i = 0; i < texts.size(); ++i) {
        texts[i]->setTextColor(looks[i].text);
        texts[i]->setColor(looks[i].node);
        texts[i]->setOpacity(looks[i].opacity);
    }

    std::vector<double> found(texts.size(), std::numeric_limits<double>::infinity());
    const double scale = ground.width / static_cast<double>(engine::app().windowSize().width);
    const auto pixel = [scale](double points, int most) {
        return std::clamp(static_cast<int>(std::lround(points * scale)), 0, most);
    };
    for (size_t i = 0; i < texts.size(); ++i) {
        const Rect box = texts[i]->worldBox();
        const int left = pixel(box.x, ground.width), right = pixel(box.x + box.width, ground.width);
        const int low = ground.height - pixel(box.y, ground.height),
                  high = ground.height - pixel(box.y + box.height, ground.height);
        const engine::TextStyle& style = texts[i]->style();
        const double rim = style.outline > 0 ? contrast(looks[i].shown, style.outlineColor) : 0;
        std::vector<double> contrasts;
        int wholly = 0;
        for (int y = high; y < low; ++y)
            for (int x = left; x < right; ++x) {
                constexpr double kMostly = 0.6, kWholly = 0.97;
                const Color below = ground.at(x, y);
                const double covered = coverage(marked.at(x, y), below, marks[i]);
                if (covered < kMostly) continue;
                contrasts.push_back(std::max(rim, contrast(over(looks[i].shown, below), below)));
                if (covered > kWholly) ++wholly;
            }
        if (wholly < 3) continue;  // in the shade, or covered
        // A text may lie on several things; where a quarter of it cannot be read, it cannot be read.
        const auto quarter = contrasts.begin() + static_cast<std::ptrdiff_t>(contrasts.size() / 4);
        std::nth_element(contrasts.begin(), quarter, contrasts.end());
        found[i] = *quarter;
    }
    return found;
}

}  // namespace

std::vector<FaintText> faintTexts(double least) {
    Scene* scene = engine::runningScene();
    if (!scene) return {};
    std::vector<Ptr<Label>> texts;
    findTexts(scene, texts);
    const std::vector<double> contrasts = contrastsOf(scene, texts);
    std::vector<FaintText> faint;
    for (size_t i = 0; i < texts.size(); ++i) {
        if (contrasts[i] >= least) continue;
        const double alone = contrastsOf(scene, {texts[i]}).front();  // another may have lain over it
        if (alone < least) faint.push_back({texts[i]->text(), alone});
    }
    return faint;
}
