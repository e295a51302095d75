/*
 * Fills one level's frames with photos of the friends at that level and lets them talk in bubbles.
 * The photos are set during construction, and their number later limits how many bubbles speak.
 * The bubbles belong to the row rather than the cell, so addBubble() can run only once the cell
 * has been added and placed, and showBubble() only after that. Each bubble then repeats its own
 * timed round, with a new draw for silence or a line every time.
 */
#include "screens/staff/UIShopClassDPInside.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/levels/ShopClassMentManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "state/KivoRuleData.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/UserPhotoManager.h"

namespace act = engine::act;

// The pointers are borrowed from the manager's list, which keeps ownership.
std::vector<const tFriendInfo*> UIShopClassDPInside::friendsAt(int level) {
    std::vector<const tFriendInfo*> found;
    for (const auto& one : cFriendManager::getInstance()->list(FriendList::friends))
        if (one->nLevel == level) found.push_back(one.get());
    return found;
}

UIShopClassDPInside::UIShopClassDPInside(int level, int rowFriends) : m_level(level), m_rowFriends(rowFriends) {
    load("UI_Resources_brask/Xml/class_list2.xml");
    setDPBox();
}

void UIShopClassDPInside::createControl(UIResource* r) {
    // The bubbles are left out here because addBubble() makes them later for the row.
    if (!r->id.starts_with("bubble_")) createSprite(r->id.c_str());
}

// The first friends whose photos there are.
void UIShopClassDPInside::setDPBox() {
    constexpr int kPhotoSize = 33;  // within its frame
    for (const tFriendInfo* one : friendsAt(m_level)) {
        if (m_photos == kShown) return;
        // m_photos moves on only when a picture was placed. If the first friend has none, the
        // second one takes btn_friend_1, so the filled frames have no gaps.
        Node* frame = element(MakeStr("btn_friend_%d", static_cast<int>(m_photos) + 1));
        if (!frame) return;
        if (one->llMemberNo == tFriendInfo::kNpc) {
            Sprite* face =
                addPicture(frame, "Image_UI/phone/Pic_39x39/default_friend", part(0.5, 0.5), {0.5f, 0.5f}, 3);
            if (!face) continue;
            KivoUtility::scaleToWidth(face, kPhotoSize);
        } else if (!put(UserPhotoManager::getInstance()->getUserPhoto(one->llMemberNo, kPhotoSize, false), frame,
                        part(0.5, 0.5), {0.5f, 0.5f}, 3)) {
            continue;
        }
        ++m_photos;
    }
}

// --- What they say

void UIShopClassDPInside::addBubble(int z) {
    for (size_t i = 0; i < m_bubbles.size(); ++i) {
        const std::string id = MakeStr("bubble_%d", static_cast<int>(i) + 1);
        Sprite* bubble = parent() ? createSprite(id.c_str(), false) : nullptr;
        if (!bubble) continue;
        // Holds the bubble while it has no parent; otherwise its removal could destroy it before
        // the row takes it.
        const Ptr<Node> kept = bubble;
        bubble->removeFromParent();
        // Changes from the cell's coordinates to the row's: a bubble at 10 in a cell at 100 goes
        // to 110.
        bubble->setPosition(bubble->position() + position());
        parent()->add(bubble, z);
        m_bubbles[i] = bubble;
    }
}

void UIShopClassDPInside::showBubble() {
    constexpr int kTimes = 4, kLatest = 59;  // tenths of a second
    constexpr float kShownSeconds = 2, kPause = 1;
    // Only filled frames speak. Each call adds another label and action to the same bubbles, so
    // call it once for a cell.
    for (size_t i = 0; i < m_photos && m_bubbles[i]; ++i) {
        Sprite* bubble = m_bubbles[i];
        Label* line = addText(bubble, "", points(27 / 480. * 640, 13 / 320. * 360),
                              {.size = 8, .color = {64, 44, 13, 255}, .maxWidth = bubble->size().width - 8});
        // Drawn once for each bubble and kept for all its rounds, so that neighbours fall out of
        // step. A wait of 2.5 seconds makes a round of 5.5: the wait, 2 shown and 1 of pause.
        const float wait = static_cast<float>(engine::randomBetween(0, kLatest)) / 10;
        bubble->run(act::forever(act::repeat(
            act::sequence({act::delay(wait), act::call({this, [=, this] { showBubbleAni(bubble, line); }}),
                           act::delay(kShownSeconds), act::hide(), act::delay(kPause)}),
            kTimes)));
    }
}

// The rule's number works as a percentage of silence: at 30, draws from 0 to 29 stay silent. A
// silent bubble is hidden for this round and draws again in the next.
void UIShopClassDPInside::showBubbleAni(Node* bubble, Label* line) const {
    const bool isSilent =
        engine::randomBetween(0, 99) < KivoRuleData::sharedData()->getM_waiting_level(m_rowFriends);
    bubble->setVisible(!isSilent);
    if (isSilent || !line) return;
    const int player = PlayerMoney::sharedData()->getM_level();
    // The tone follows the cell's level against the player's: for a player at 6, a cell of level 4
    // takes mentLow and one of 7 mentHigh.
    line->setText(ShopClassMentManager::getInstance()->getRandomMentByLevel(
        player, m_level < player ? mentLow : m_level == player ? mentNormal : mentHigh));
}
