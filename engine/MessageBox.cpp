/*
 * Shows a text, with an optional title and the word OK, over a darkened scene until a touch ends.
 * A call logs the text at once, then hands the rest to the main thread, where the box is built and
 * added to whichever scene runs by then. The box then takes itself out of that scene.
 */
#include <limits>

#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "engine/TouchDispatcher.h"
#include "engine/Widget.h"

namespace engine {
namespace {

constexpr float kWidth = 320, kMargin = 16;  // points
constexpr Color kPanel{250, 246, 238, 255}, kBorder{96, 72, 48, 255}, kInk{57, 32, 12, 255};

class MessageBox : public Layer {
public:
    MessageBox(const std::string& text, const std::string& title) {
        setName("messageBox");
        add(make<ColorLayer>(Color{0, 0, 0, 128}));
        const TextStyle style{.color = kInk, .box = {kWidth - 2 * kMargin, 0}, .alignX = AlignX::middle};
        const Ptr<Label> head = make<Label>(title, style), body = make<Label>(text, style),
                         button = make<Label>("OK", style);

        // One margin below, and one above each part that has text: heights of 20 and 40 without a
        // title give 16 + 36 + 56 = 108.
        float height = kMargin;
        for (Label* part : {button.get(), body.get(), head.get()})
            if (!part->text().empty()) height += part->size().height + kMargin;
        const Point corner{(size().width - kWidth) / 2, (size().height - height) / 2};
        auto* panel = make<Drawing>();
        panel->box({corner, Size{kWidth, height}}, kPanel, 2, kBorder);
        add(panel);
        float y = corner.y + kMargin;
        // From the bottom up, as y grows upwards. The parts skipped must be those left out of the
        // height above, or the rest would not fill the panel.
        for (Label* part : {button.get(), body.get(), head.get()}) {
            if (part->text().empty()) continue;
            part->setAnchor({0.5f, 0});
            part->setPosition(size().width / 2, y);
            add(part);
            y += part->size().height + kMargin;
        }
        // Accepts a touch wherever it lies, so one outside the word OK closes the box too.
        setTouchHandler({.began = {this, [](Touch&) { return true; }},
                         .ended = {this, [this](Touch&) { removeFromParent(); }},
                         .priority = std::numeric_limits<int>::min()});
    }
};

void put(const std::string& text, const std::string& title) {
    Scene* const scene = runningScene();
    if (!scene) return scheduler().onMainThread([text, title] { put(text, title); });  // the next one shows it
    touches().cancelAll();
    scene->add(make<MessageBox>(text, title), std::numeric_limits<int>::max());
}

}  // namespace

void showMessageBox(const std::string& text, const std::string& title) {
    log(title.empty() ? text : title + ": " + text);
    scheduler().onMainThread([text, title] { put(text, title); });
}

}  // namespace engine
