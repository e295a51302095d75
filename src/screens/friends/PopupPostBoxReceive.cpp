/*
 * Shows what one letter has brought and closes on the button. The constructor settles the contents
 * first, opening a box into what was inside, and the picture, the words and the button then work
 * from that m_post. A friend's gift has a layout of its own in addFriendGift(). On closing, the
 * reward is handed to the post box, if one is open, which lets it fly to the player's things.
 */
#include "screens/friends/PopupPostBoxReceive.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/friends/PostRewards.h"
#include "state/friends/tFriendInfo.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"

namespace {

bool isBox(const PostData& post) {
    return post.rewardType == RewardType::box || post.rewardType == RewardType::secondBox;
}

}  // namespace

PopupPostBoxReceive::PopupPostBoxReceive(const PostData& post, const PostTaken& inside)
    : m_post(isBox(post) ? openedBox(post, inside) : post) {
    constexpr float kSize = 64;
    constexpr int kTakenSound = 5;
    playSound(kTakenSound);
    load("UI_Resources_Q/Xml/post_popup.xml");
    setPositionCenter();
    if (m_post.rewardType == RewardType::friendGift) {
        addFriendGift();
        return;
    }
    const Place middle = part(0.5, 0.62);
    if (Node* picture = makePostPicture(m_post, kSize)) {
        addGlow(this, middle, m_post.rewardType == RewardType::gold);
        if (m_post.rewardType != RewardType::gold) put(picture, this, middle, {0.5f, 0.5f}, 1);
    }
    // Asks the letter as it came and not m_post, which by now holds the contents of the box. The
    // tag sits 34 points from the picture's middle on both axes, just past the corner of a picture
    // of 64, whose half is 32.
    if (post.rewardType == RewardType::secondBox)
        addPicture(this, "UI_Resources_brask/Image_post/tag_max",
                   points(size().width / 2 + 34, size().height * 0.62 + 34), {0.5f, 0.5f}, 2);
    addText(this, postWords(m_post), part(0.5, 0.36), {.size = 13, .maxWidth = size().width * 0.9f});
}

// Gold and experience, and who sent them.
void PopupPostBoxReceive::addFriendGift() {
    constexpr int kPhoto = 50;
    const Place face = part(0.5, 0.72);
    // A photo needs a sender who is a player; 0 and kNpc have fixed faces, drawn at the same width
    // of 50.
    if (m_post.sender != 0 && m_post.sender != tFriendInfo::kNpc) {
        put(UserPhotoManager::getInstance()->getUserPhoto(m_post.sender, kPhoto, false), this, face);
    } else {  // the guild has no face, and sends the postman
        const char* picture = m_post.sender == 0 ? "Image_Post/face_coco" : "Image_Friend/face_npc";
        KivoUtility::scaleToWidth(addPicture(this, std::string("UI_Resources_Q/") + picture, face), kPhoto);
    }
    addText(this, postWords(m_post), part(0.5, 0.52), {.size = 13, .maxWidth = size().width * 0.9f});
    // Each sum starts 0.05 of the width to the right of its icon's middle: 0.33 for the gold and
    // 0.63 for the experience.
    const auto add = [this](const char* icon, double x, int64_t amount) {
        addPicture(this, std::string("UI_Resources_Q/Image_Common/") + icon, part(x, 0.37));
        addText(this, KivoUtility::getPriceString(amount), part(x + 0.05, 0.37), {.size = 12, .anchor = {0, 0.5f}});
    };
    add("icon_gold_2", 0.28, m_post.rewardValue);
    add("icon_exp_2", 0.58, m_post.rewardSecondValue);
}

void PopupPostBoxReceive::createControl(UIResource* r) {
    if (r->id != "btn_ok") return void(createSprite(r->id.c_str()));
    addButton(r, textOf(m_post.rewardType == RewardType::friendGift ? "SCRIPT_STR_REWARD" : "SCRIPT_STR_CONFIRM"),
              {this, [this] {
                   // The box may be closed by now, and then nothing flies. Index 0 means no wait,
                   // as there is only one icon.
                   if (auto* box = findOnFloor<PopupPostBox>()) box->addEffectMtrl(m_post.rewardType, 0);
                   BackToGamePlayWithIconControl(false);
               }});
}

static TourStop stop{"post taken", [] {
                         return openPopup(new PopupPostBoxReceive(amountOf(RewardType::cash, 20)),
                                          {.tag = Tag::post, .z = Z::screen});
                     }};
// The sender is neither 0 nor kNpc, so this example goes the way of the photo.
static TourStop gift{"friend's gift", [] {
                         PostData post = amountOf(RewardType::friendGift, 800);
                         post.rewardSecondValue = 120;
                         post.sender = 2005;
                         post.detail = "Lotte";
                         return openPopup(new PopupPostBoxReceive(post), {.tag = Tag::post, .z = Z::screen});
                     }};
