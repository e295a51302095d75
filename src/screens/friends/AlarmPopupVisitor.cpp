/*
 * Tells of the visitor at the head of the visitors list, and takes itself away after twenty
 * seconds unless the button is pressed before. Elements other than the button become sprites, two
 * of which get a text or a face; the button leads on to the popup of recent visitors.
 */
#include "screens/friends/AlarmPopupVisitor.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "screens/friends/ProfileParts.h"
#include "state/friends/cFriendManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace act = engine::act;

AlarmPopupVisitor::AlarmPopupVisitor() {
    constexpr float kSeconds = 20;
    load("UI_Resources_Q/Xml/vistior_alarm.xml");
    run(act::sequence({act::delay(kSeconds), act::removeSelf()}));
}

void AlarmPopupVisitor::createControl(UIResource* r) {
    if (r->id != "btn_action") {
        // This local hides the function part, hence the ::part below.
        Sprite* part = createSprite(r->id.c_str());
        if (r->id == "sp_bg")
            addText(part, textOf("STR_RECENT_VISITOR01"), ::part(0.64, 0.72), {.size = 11, .maxWidth = 92});
        const auto& visitors = cFriendManager::getInstance()->list(FriendList::visitors);
        // An empty list leaves the photo frame without a face, since front() needs an entry.
        if (r->id == "sp_photo" && !visitors.empty()) addFace(part, visitors.front()->llMemberNo);
        return;
    }
    engine::Button* button = standsFor(r->id, uiutil::ButtonWithResource(r));
    if (!button) return;
    addText(button, textOf("STR_RECENT_VISITOR02"), part(0.5, 0.55), {.size = 11});
    add(button, 1);
    button->onClick({this, [this](engine::Widget*) {
                         // Holds a reference, as removeFromParent could otherwise destroy the
                         // object, and this handler with it, while it still runs.
                         const Ptr<AlarmPopupVisitor> self = this;
                         removeFromParent();
                         if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartPopupRecentVisitor();
                     }});
}

static TourStop stop{"alarm of visitors", [] {
                         auto* alarm = make<AlarmPopupVisitor>();
                         KivoUtility::getGameScenePtr()->add(alarm, Z::hud);
                         return alarm;
                     }};
