/*
 * Climbs from a tapped node to the window or scene it belongs to, and gives null where the tap
 * offers no real choice. Whether there is a choice is judged by counting the visible things in the
 * window that can be tapped.
 */
#include "ui/QuickTaps.h"

#include "engine/Scene.h"
#include "engine/Widget.h"
#include "ui/BackKey.h"
#include "ui/Popups.h"
#include "ui/TalkBox.h"
#include "ui/lists/cUIScrollitem.h"
#include "ui/tutorial/GuideTutorial.h"

namespace {

template <class T>
int count(const Node& node) {
    // A hidden node hides its children too, so the whole branch counts as nothing.
    if (!node.isVisible()) return 0;
    int count = dynamic_cast<const T*>(&node) ? 1 : 0;
    // The local `count` hides the function's name, hence the `::`.
    for (size_t i = 0; i < node.childCount(); ++i) count += ::count<T>(*node.childAt(i));
    return count;
}

bool isWayOut(const Node* tapped, UIBase& window) {
    return tapped == window.elementIfAny("btn_close") || tapped == window.elementIfAny("btn_x");
}

// Whoever taps the window itself means a cell of a list, or anything at all.
bool hasChoice(const Node* tapped, UIBase& window) {
    if (tapped == &window) return count<cUIScrollitem>(window) > 0;
    // A single button is no choice, and neither is a close button among many.
    return count<KivoSpriteTouch>(window) + count<engine::Button>(window) > 1 && !isWayOut(tapped, window);
}

}  // namespace

Node* windowOf(Node* tapped) {
    if (dynamic_cast<TalkBox*>(tapped) || (tapped && tapped->name() == kWayOut)) return nullptr;
    for (Node* node = tapped; node; node = node->parent()) {
        if (dynamic_cast<GuideTutorial::StepObject*>(node)) return nullptr;
        // A window that is leaving is passed over, and the climb goes on to its parents.
        if (auto* screen = dynamic_cast<UIBase*>(node); screen && isWindow(*screen) && !screen->isLeaving())
            return hasChoice(tapped, *screen) ? screen : nullptr;
    }
    return engine::runningScene();
}
