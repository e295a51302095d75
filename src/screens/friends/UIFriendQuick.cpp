#include "screens/friends/UIFriendQuick.h"

#include <algorithm>

#include "engine/Widget.h"
#include "scene/Visit.h"
#include "screens/friends/UIFriendListDP.h"
#include "state/KivoGameData.h"
#include "state/friends/cFriendManager.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

UIFriendQuick::UIFriendQuick() { load("UI_Resources_Q/Xml/friend_quick.xml"); }

void UIFriendQuick::createControl(UIResource* r) {
    if (r->id == "base_left") addNeighbour(r, -1);
    if (r->id == "base_right") addNeighbour(r, 1);
}

void UIFriendQuick::addNeighbour(UIResource* r, int step) {
    const auto& friends = cFriendManager::getInstance()->list(FriendList::friends);
    const auto host = std::find_if(friends.begin(), friends.end(), [](const auto& one) {
        return one->llMemberNo == KivoGameData::sharedData()->visitedFriendNumber;
    });
    const auto place = host - friends.begin() + step;
    if (host == friends.end() || place < 0 || place >= static_cast<std::ptrdiff_t>(friends.size())) return;
    const tFriendInfo& one = *friends[static_cast<size_t>(place)];
    engine::Button* button = standsFor(r->id, uiutil::ButtonWithResource(r));
    if (!button) return;
    add(button);
    auto* face = make<Node>();
    face->setSize({36, 36});
    addFace(put(face, button, part(0.5, 0.6)), one);
    addText(button, one.szNickName, part(0.5, 0.14), {.size = 9, .maxWidth = button->size().width * 0.9f});
    if (!one.nVisitedToday) addPicture(button, "UI_Resources_Q/Image_Friend/new", part(0.95, 0.95), {0.5f, 0.5f}, 1);
    button->onClick({this, [member = one.llMemberNo, id = one.nUserID](engine::Widget*) { visitIfWelcome(member, id); }});
}
