#include "scene/WayOut.h"

#include <vector>

#include "core/KivoUtilityScene.h"
#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/TouchDispatcher.h"
#include "map/GameScene.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/hud/GameSceneUI.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

UIBase* frontmost(Node* in) {
    if (!in || !in->isVisible()) return nullptr;
    in->sortChildren();
    for (size_t i = in->childCount(); i-- > 0;)
        if (UIBase* found = frontmost(in->childAt(i))) return found;
    auto* screen = dynamic_cast<UIBase*>(in);
    return screen && isWindow(*screen) ? screen : nullptr;
}

Node* madeInCode(const char* name, Node& in) {
    if (!in.isVisible()) return nullptr;
    if (in.name() == name) return &in;
    for (const Ptr<Node>& child : in.children())
        if (Node* found = madeInCode(name, *child)) return found;
    return nullptr;
}

// Also on the window whose page the front one is.
const Node* openSheetOn(UIBase& front) {
    UIBase* window = &front;
    for (Node* at = front.parent(); at; at = at->parent())
        if (auto* screen = dynamic_cast<UIBase*>(at)) window = screen;
    return madeInCode(kOpenSheet, *window);
}

const Node* wayOutOf(UIBase& screen) {
    for (const char* id : {"btn_close", "btn_x", "btn_no", "btn_cancel", "btn_continue", "btn_back", "btn_exit",
                           "buyNo", "invite_close_btn", "close"})
        if (const Node* way = screen.elementIfAny(id); way && way->isShown()) return way;
    return madeInCode(kWayOut, screen);
}

// Whoever presses the key has seen what he leaves, however quickly: see ui/QuickTaps.h.
void touch(Point at) {
    constexpr float kSeen = 1;  // seconds
    engine::touches().passTime(kSeen);
    engine::app().touchDown(at);
    engine::app().touchUp();
}

void collectButtons(Node& in, std::vector<const Node*>& found) {
    if (!in.isVisible()) return;
    if (dynamic_cast<cUIButton*>(&in)) found.push_back(&in);
    for (const Ptr<Node>& child : in.children()) collectButtons(*child, found);
}

constexpr Point kBeside{1, 340};

// A message is left by the button that takes note of it, or its only one; a picker without any, by a tap beside it.
void leaveMessage(UIBase& message) {
    for (const char* id : {"btn_confirm", "btn_ok"})
        if (const Node* noted = message.elementIfAny(id); noted && noted->isShown())
            return touch(noted->worldBox().middle());
    std::vector<const Node*> buttons;
    collectButtons(message, buttons);
    if (buttons.size() == 1) return touch(buttons.front()->worldBox().middle());
    if (dynamic_cast<UISwallowPopup*>(&message)) touch(kBeside);
}

// What covers no floor: the pop-out menu, the buttons to furnish it, and those around a friend's shop. A lesson refuses
// the key there as it refuses a finger, or its arrow would point at nothing.
bool leaveMode() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor) return false;
    GameSceneDeco* deco = floor->getM_gameDeco();
    const bool isMenuOpen = MainIconManager::getInstance()->isMenuShown();
    if ((deco || isMenuOpen) && GuideTutorialManager::getInstance()->isShown()) return touch(kBeside), true;
    if (deco) return deco->onLeave(), true;
    auto* visit = findOnFloor<UIFriendShop>();
    if (const Node* home = visit ? visit->element("btn_home") : nullptr; home && home->isShown())
        return touch(home->worldBox().middle()), true;
    if (isMenuOpen) floor->getGameUI()->showMenu(false);
    return isMenuOpen;
}

}  // namespace

UIBase* frontScreen() { return frontmost(engine::runningScene()); }

// A page in a window has none of its own.
bool tapWayOut() {
    UIBase* const front = frontScreen();
    if (!front) return leaveMode();
    if (const Node* sheet = openSheetOn(*front)) return touch(sheet->worldBox().middle()), true;
    GuideTutorialManager::getInstance()->noteWayOut();
    for (Node* at = front; at; at = at->parent()) {
        auto* screen = dynamic_cast<UIBase*>(at);
        const Node* way = screen ? wayOutOf(*screen) : nullptr;
        if (way) return touch(way->worldBox().middle()), true;
    }
    leaveMessage(*front);
    return true;
}
