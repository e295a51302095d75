/*
 * Decides which children of the shop floor count as windows, finds the front one, and opens new
 * ones no lower than those already open. openOnFloor sets up the movement before placeOnFloor
 * settles the z and adds the screen.
 */
#include "ui/Popups.h"

#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "ui/KivoUtilityUi.h"

bool isWindow(const UIBase& screen) {
    // The range leaves out Z::top itself. A UIBasePopup passes below whatever its z or parent.
    const bool isNotice = screen.z() >= Z::popup && screen.z() < Z::top && screen.parent() == KivoUtility::floorNode();
    return isNotice || dynamic_cast<const UIBasePopup*>(&screen);
}

UIBase* frontWindow() {
    Node* floor = KivoUtility::floorNode();
    if (!floor) return nullptr;
    // Once sorted, the walk from the last child down meets the front window first.
    floor->sortChildren();
    for (size_t i = floor->childCount(); i-- > 0;)
        if (auto* screen = dynamic_cast<UIBase*>(floor->childAt(i));
            screen && screen->isVisible() && !screen->isLeaving() && isWindow(*screen))
            return screen;
    return nullptr;
}

void placeOnFloor(UIBase* screen, int z, int tag) {
    const Node* floor = KivoUtility::floorNode();
    const bool isPartOfHud = z <= Z::hud && !dynamic_cast<UIBasePopup*>(screen);
    // With windows open at 415 and 999, a request for 440 becomes 999.
    if (floor && !isPartOfHud)
        for (const auto& child : floor->children())
            if (const auto* open = dynamic_cast<const UIBase*>(child.get()); open && isWindow(*open))
                z = std::max(z, std::min(open->z(), Z::alert));  // the mentor points at all of them
    KivoUtility::addToGameSceneWithAutorelease(screen, z, tag);
}

void openOnFloor(UIBase* screen, const Opening& opening) {
    if (opening.move)
        KivoUtility::MoveUiAnimation(screen, *opening.move, opening.done);
    else
        KivoUtility::setPopupAnimation(screen, opening.offset);
    placeOnFloor(screen, opening.z, opening.tag);
}
