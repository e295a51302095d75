#include "ui/QuickTaps.h"

#include "engine/Scene.h"
#include "engine/Widget.h"
#include "ui/BackKey.h"
#include "ui/Popups.h"
#include "ui/lists/cUIScrollitem.h"

namespace {

template <class T>
int count(const Node& node) {
    if (!node.isVisible()) return 0;
    int count = dynamic_cast<const T*>(&node) ? 1 : 0;
    for (size_t i = 0; i < node.childCount(); ++i) count += ::count<T>(*node.childAt(i));
    return count;
}

// Whoever taps the window itself means a cell of a list, or anything at all.
bool hasChoice(const UIBase& window, const Node* tapped) {
    if (tapped == &window) return count<cUIScrollitem>(window) > 0;
    return count<KivoSpriteTouch>(window) + count<engine::Button>(window) > 1;
}

}  // namespace

Node* windowOf(Node* tapped) {
    if (tapped && tapped->name() == kWayOut) return nullptr;
    for (Node* node = tapped; node; node = node->parent())
        if (auto* screen = dynamic_cast<UIBase*>(node); screen && isWindow(*screen))
            return hasChoice(*screen, tapped) ? screen : nullptr;
    return engine::runningScene();
}
