/*
 * Shows a short hint above a tapped point, one at a time: a weak static pointer finds the last
 * hint if it still stands, and the new one replaces it.
 */
#include "ui/PassingHint.h"

#include <algorithm>

#include "engine/Action.h"
#include "engine/App.h"
#include "ui/MadeInCode.h"

void hintAt(Node* parent, const std::string& text, Point tapped) {
    namespace act = engine::act;
    constexpr float kAbove = 24, kSide = 140, kReadFor = 2.5f;
    static Weak<Label> shown;
    const Size window = engine::app().windowSize();
    if (shown) shown->removeFromParent();
    // In a window 480 wide, taps at x 50 and 450 put the hint's middle at 140 and 340. The clamp
    // needs a window at least 280 wide.
    shown = addText(
        parent, text,
        points(std::clamp(tapped.x, kSide, window.width - kSide), std::min(tapped.y + kAbove, window.height - kAbove)),
        {.size = 12, .color = {255, 243, 220, 255}, .z = 1, .onFoot = true});
    shown->run(act::sequence({act::delay(kReadFor), act::removeSelf()}));
}
