/*
 * Shows the two neighbours of the current host in the friend list and lets the player walk along
 * that list. The constructor finds the host's place, loads the layout and fills both sides; each
 * arrow then moves m_centre by one and fills them again. Only the view moves with the arrows: a
 * visit starts when a neighbour is tapped.
 */
#include "screens/friends/UIFriendQuick.h"

#include "core/KivoUtility.h"
#include "core/Order.h"
#include "engine/Widget.h"
#include "scene/Visit.h"
#include "screens/friends/ProfileParts.h"
#include "state/friends/cFriendManager.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerVisit.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

namespace {

const std::vector<cFriendManager::Friend>& friends() {
    return cFriendManager::getInstance()->list(FriendList::friends);
}

// What there is to do at his shop; one thing at a time.
const char* hintOf(const tFriendInfo& one) {
    // The first match wins: a friend not yet visited today shows that hint even if he also needs
    // care. With nothing to do the result is null, and no picture is added.
    if (!one.nVisitedToday) return "UI_Resources_Q/Image_Friend/new";
    if (one.bCanCare) return "UI_Resources_Q/Image_Friend/care";
    return TrainingInven::getInstance()->getSendRequestTrainingUID(one.nUserID)
               ? "UI_Resources_Q/Image_Friend/part_time"
               : nullptr;
}

}  // namespace

UIFriendQuick::UIFriendQuick() {
    const auto host = std::find_if(friends().begin(), friends().end(), [](const auto& one) {
        return one->llMemberNo == PlayerVisit::sharedData()->visitedFriendNumber;
    });
    if (host != friends().end()) m_centre = static_cast<int>(host - friends().begin());
    load("UI_Resources_Q/Xml/friend_quick.xml");
    showNeighbours();
}

void UIFriendQuick::createControl(UIResource* r) {
    // Only the arrows are made while loading. The neighbours' resources are left for
    // showNeighbours, which needs them again at each step.
    if (r->id != "arrow_left" && r->id != "arrow_right") return;
    engine::Button* arrow = standsFor(r->id, uiutil::ButtonWithResource(r));
    if (!arrow) return;
    add(arrow, 1);
    arrow->onClick({this, [this, step = r->id == "arrow_left" ? -1 : 1](engine::Widget*) {
                        m_centre += step;
                        showNeighbours();
                    }});
}

void UIFriendQuick::showNeighbours() {
    for (const auto& [cell, arrow, step] :
         {std::tuple{"base_left", "arrow_left", -1}, {"base_right", "arrow_right", 1}}) {
        // Without the test, a host who is no friend would get one: -1 plus a step of 1 is place 0,
        // the first friend.
        const tFriendInfo* one = m_centre < 0 ? nullptr : at(friends(), m_centre + step);
        // The old cell goes first, because its successor is registered under the same id.
        if (Node* old = element(cell)) old->removeFromParent();
        if (Node* button = element(arrow)) button->setVisible(one);
        if (one) addNeighbour(resource(cell), *one);
    }
}

void UIFriendQuick::addNeighbour(UIResource* r, const tFriendInfo& one) {
    engine::Button* button = r ? standsFor(r->id, uiutil::ButtonWithResource(r)) : nullptr;
    if (!button) return;
    add(button);
    auto* face = make<Node>();
    face->setSize({36, 36});
    addFace(put(face, button, part(0.5, 0.6)), one.llMemberNo);
    if (one.isVip())
        KivoUtility::scaleToWidth(addPicture(button, "UI_Resources_Q/Image_Friend/photo_vip", part(0.5, 0.6)), 40);
    addText(button, one.szNickName, part(0.5, 0.14), {.size = 9, .maxWidth = button->size().width * 0.9f});
    if (const char* hint = hintOf(one)) addPicture(button, hint, part(0.95, 0.95), {0.5f, 0.5f}, 1);
    // Both ids are copied, since the reference to the friend ends with this call and the button
    // stays.
    button->onClick(
        {this, [member = one.llMemberNo, id = one.nUserID](engine::Widget*) { visitIfWelcome(member, id); }});
}
