#include "scene/FaintTexts.h"

#include <algorithm>
#include <cmath>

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

struct Look {
    Color text, node;
    int opacity;
};

}  // namespace

// The scene is drawn as it is, with its texts marked, and without them: the first tells their colours, the second which
// pixels they cover fully, and the third what lies below.
std::vector<FaintText> faintTexts(double least) {
    Scene* scene = engine::runningScene();
    if (!scene) return {};
    std::vector<Ptr<Label>> texts;
    findTexts(scene, texts);
    const engine::Pixels shown = draw(scene);

    std::vector<Look> looks;
    std::vector<Color> marks;
    for (const auto& text : texts) {
        looks.push_back({text->style().color, text->color(), text->opacity()});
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

    std::vector<FaintText> faint;
    const double scale = shown.width / static_cast<double>(engine::app().windowSize().width);
    for (size_t i = 0; i < texts.size(); ++i) {
        const Rect box = texts[i]->worldBox();
        const auto pixel = [scale](double points, int most) {
            return std::clamp(static_cast<int>(std::lround(points * scale)), 0, most);
        };
        const int left = pixel(box.x, shown.width), right = pixel(box.x + box.width, shown.width);
        const int low = shown.height - pixel(box.y, shown.height),
                  high = shown.height - pixel(box.y + box.height, shown.height);
        const engine::TextStyle& style = texts[i]->style();
        std::vector<double> contrasts;
        for (int y = high; y < low; ++y)
            for (int x = left; x < right; ++x) {
                if (marked.at(x, y) != marks[i]) continue;
                const double rim = style.outline > 0 ? contrast(shown.at(x, y), style.outlineColor) : 0;
                contrasts.push_back(std::max(rim, contrast(shown.at(x, y), ground.at(x, y))));
            }
        constexpr size_t kFewest = 12;  // pixels: the edge of a text that is covered
        if (contrasts.size() < kFewest) continue;
        // A text may lie on several things; where a quarter of it cannot be read, it cannot be read.
        const auto quarter = contrasts.begin() + static_cast<std::ptrdiff_t>(contrasts.size() / 4);
        std::nth_element(contrasts.begin(), quarter, contrasts.end());
        if (*quarter < least) faint.push_back({texts[i]->text(), *quarter});
    }
    return faint;
}
