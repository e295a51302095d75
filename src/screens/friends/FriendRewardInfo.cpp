/*
 * Shows the count of invitations and a grid of rewards, and asks the server for a reward when a
 * reached one is pressed. The constructor builds the captions, then the slots, then calls
 * setDPState, which needs the slots' nodes. A press changes nothing on screen by itself:
 * FriendRewardTaken refreshes the slots and opens the message.
 */
#include "screens/friends/FriendRewardInfo.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "state/friends/FriendNews.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

cFriendManager& known() { return *cFriendManager::getInstance(); }

// The goal itself is enough: with a goal of 5, a count of 5 has reached it.
bool isReached(int place) { return known().getInviteCount() >= cFriendManager::getRewardGoal_FriendInvite(place); }

}  // namespace

FriendRewardInfo::FriendRewardInfo() {
    // The popup takes its size from the background picture; without the picture the size is left
    // alone and the rest is still built.
    if (const Sprite* ground = addPicture(this, "UI_Resources_Q/Image_Friend/pn_friend_add", points(0, 0), {0, 0}))
        setSize(ground->size());
    setDefaultContents();
    for (int place = 0; place < cFriendManager::kInviteRewards; ++place) addSlot(place);
    setDPState();
    news::hear<FriendRewardTaken>({this, [this](const FriendRewardTaken& taken) {
                                       // The state is read afresh from cFriendManager, so the
                                       // reward has to be marked as taken there before this news
                                       // is sent.
                                       setDPState();
                                       openPopup(new PopupXmlOneButton(PopupXmlOneButton::kFriendReward,
                                                                       {.value = taken.value}),
                                                 {.tag = Tag::recommender});
                                   }});
}

void FriendRewardInfo::setDefaultContents() {
    constexpr Color kCount{190, 10, 52, 255};
    addText(this, textOf("DESC_FRIENDS_REWARD"), points(87, 212), {.size = 13, .maxWidth = 150});
    const auto addCount = [&](const char* caption, int count, float y) {
        addText(this, textOf(caption), points(18, y), {.size = 10, .maxWidth = 84, .anchor = {0, 0.5f}});
        addText(this, textOf("SCRIPT_STR_PEOPLE_CNT", count), points(106, y),
                {.size = 11, .color = kCount, .maxWidth = 48, .anchor = {0, 0.5f}});
    };
    // Both counts are read once, while the popup is built; setDPState refreshes the slots but not
    // these lines.
    addCount("DESC_FRIENDS_NOW_COUNT", known().getInviteCount(), 192);
    addCount("DESC_FRIENDS_NEXT_COUNT", known().RestInviteFcnt(), 178);
    wayOut(addPictureButton(this, "UI_Resources_Q/Image_Common/btn_grey_4", textOf("SCRIPT_STR_CLOSE"), points(87, 28),
                            {this, [this] { BackToGamePlay(); }}));
}

void FriendRewardInfo::addSlot(int place) {
    constexpr int kColumns = 3;
    // Fills rows of three from the top. Place 4 is in column 1 of row 1, so x is 33 + 54 = 87 and
    // y is 136 - 60 = 76. The row must be divided as whole numbers before the cast, or the places
    // of one row would slope.
    const float x = 33 + 54 * static_cast<float>(place % kColumns), y = 136 - 60 * static_cast<float>(place / kColumns);
    addPicture(this, "UI_Resources_Q/Image_Friend/add_reward_off", points(x, y));
    addText(this, MakeStr("x%d", place + 1), points(x, y - 8), {.size = 12, .z = 10});
    addText(this, textOf("DESC_FRIENDS_COUNT", cFriendManager::getRewardGoal_FriendInvite(place)), points(x, y + 27),
            {.size = 9, .maxWidth = 48});
    // The lit picture lies at the same point as the dull one added before it, so hiding it leaves
    // the dull one to be seen.
    m_slots[place] = {
        addPictureButton(this, "UI_Resources_Q/Image_Friend/add_reward_on", "", points(x, y),
                         {this, [this, place] { onBtnGetReward(place); }}),
        addPicture(this, "UI_Resources_Q/Image_Friend/text_touch", points(x + 19, y + 14), {0.5f, 0.5f}, 11)};
}

void FriendRewardInfo::setDPState() {
    for (int place = 0; place < cFriendManager::kInviteRewards; ++place) {
        // A taken slot shows neither node, a reached one shows both, and one not yet reached shows
        // the reward without the hint to touch it.
        const bool isTaken = known().isInviteRewarded(place);
        if (m_slots[place].reward) m_slots[place].reward->setVisible(!isTaken);
        if (m_slots[place].touch) m_slots[place].touch->setVisible(!isTaken && isReached(place));
    }
}

void FriendRewardInfo::onBtnGetReward(int place) {
    constexpr int kFirst = 4;  // before it are the rewards for new friends
    // The reward can be pressed before its goal is reached, hence the check. Place 0 is sent as 4,
    // place 2 as 6.
    if (isReached(place)) KivoSendDataSocial::callSetFriendReward(kFirst + place);
}

static TourStop stop{"goals of invitations", [] {
                         // Set before the popup is made, because its constructor reads the count.
                         known().setInviteCount(12);
                         return openPopup(new FriendRewardInfo, {.tag = Tag::named});
                     }};
