/*
 * Shows two rows of rewards, one for friends invited and one for friends who joined, and lets the
 * player collect those that are due. Counts and rewards stay in cFriendManager; the popup draws
 * from there when it opens and again on each InviteRewardsTold. kinds() pairs the elements of each
 * row with its figures, so that initRewardInfo and updateRewardBtn need one loop for both. A
 * second popup lists the friends from the invited list.
 */
#include "screens/friends/UIFriendAddReward.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "state/friends/FriendNews.h"
#include "state/friends/cFriendManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/MultiColorLabelLayer.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/lists/PopupCell.h"

namespace {

const cFriendManager& known() { return *cFriendManager::getInstance(); }

// The two kinds of rewards: their elements, and how far the player has come.
struct Kind {
    // Patterns for the ids of the elements, with an index that counts from 0.
    const char *cells, *buttons;
    // Refers to the vector inside cFriendManager while the counts below are copies, so a Kind is
    // made fresh for each redraw and not kept.
    const std::vector<FriendAddRewardData>& rewards;
    // Both are numbers of friends, not of rewards: with goals of 5 and 10, taken = 5 means that
    // the first reward has been collected.
    int count, taken;

    bool isTaken(const FriendAddRewardData& reward) const { return count >= reward.goal && taken >= reward.goal; }
    // With count 12 and taken 5, the reward for 5 is taken and the one for 10 is due; with count 7
    // the one for 10 is neither.
    bool isDue(const FriendAddRewardData& reward) const { return count >= reward.goal && !isTaken(reward); }
};
std::array<Kind, 2> kinds() {
    const InviteCounts& counts = known().inviteCounts;
    return {{{"sp_invite_reward_%d", "btn_reward_%d", known().inviteRewards, counts.invited, counts.rewardsTaken},
             {"sp_invite_success_%d", "btn_success_reward_%d", known().inviteSuccessRewards, counts.joined,
              counts.joinRewardsTaken}}};
}

class PopupInvitedFriendDP : public PopupCell {
public:
    PopupInvitedFriendDP(UIBasePopup* popup, cFriendManager::Friend one)
        : PopupCell(popup, "UI_Resources_Q/Xml/friend_invitation_list2.xml"), m_friend(std::move(one)) {}

    void createControl(UIResource* r) override {
        Sprite* made = createSprite(r->id.c_str());
        // The photo and the name are made together with this one element, so that they appear once
        // in a row.
        if (r->id != "pic_profile") return;
        put(UserPhotoManager::getInstance()->getUserPhoto(m_friend->llMemberNo, 30, false), made, part(0.5, 0.5));
        addText(this, m_friend->szSocialName, points(50, 18.5), {.size = 12, .maxWidth = 190, .anchor = {0, 0.5f}});
    }

private:
    const cFriendManager::Friend m_friend;
};

}  // namespace

UIFriendAddReward::UIFriendAddReward() {
    load("UI_Resources_Q/Xml/friend_invitation.xml");
    setPositionCenter();
    constexpr Color kSoft{118, 95, 62, 255}, kStrong{176, 96, 20, 255};
    constexpr int kSize = 11;
    // One sentence from three texts, so that its middle part can have a stronger color. The spaces
    // between the parts are added here.
    auto* words = make<MultiColorLabelLayer>();
    words->AddColorString(textOf("INVITE_REWARD_0") + " ", kSoft, kSize)
        ->AddColorString(textOf("INVITE_REWARD_1") + " ", kStrong, kSize)
        ->AddColorString(textOf("INVITE_REWARD_2"), kSoft, kSize)
        ->resizingLayer();
    put(words, this, part(0.5, 0.06));
    // Draws the figures at hand, so the popup isn't blank until the answer to the request below
    // runs the same function again.
    initRewardInfo();
    news::hear<InviteRewardsTold>({this, &UIFriendAddReward::initRewardInfo});
    KivoSendDataSocial::callInviteRewardInfo(0);
}

void UIFriendAddReward::createControl(UIResource* r) {
    // name() leaves out the number, so btn_reward_0 and btn_reward_1 share a case, while r->id
    // still tells them apart.
    switch (hashStr(r->name())) {
        case hashStr("invite_close_btn"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("btn_showinvitedfriend"):
            // Without such friends there is no button at all. This is decided while the layout
            // loads, so one who joins later brings the button at the next opening.
            if (!known().list(FriendList::invited).empty())
                addButton(r, textOf("SHOW_SUCCESS_FRIEND"),
                          {this, [] { openPopup(new PopupInvitedFriend, {.tag = Tag::named, .z = Z::top}); }}, 11);
            break;
        // Which of the rewards it is, the server chooses.
        case hashStr("btn_reward"):
            addButton(r, textOf("DESC_REWARD_GET"),
                      {this,
                       [this, id = r->id] {
                           // Locked at once, so that a second tap doesn't send a second request.
                           // The next InviteRewardsTold sets the button by the new counts.
                           element<cUIButton>(id)->setEnable(false);
                           KivoSendDataSocial::callInviteReward(KivoSendDataSocial::kFriendBonus, "0");
                       }},
                      10);
            break;
        case hashStr("btn_success_reward"):
            addButton(r, textOf("DESC_REWARD_GET"),
                      {this,
                       [this, id = r->id] {
                           element<cUIButton>(id)->setEnable(false);
                           KivoSendDataSocial::callInviteSuccessReward();
                       }},
                      10);
            break;
        default: createSprite(r->id.c_str());
    }
}

// Can run repeatedly, as frames and cells are emptied before they are filled. The layout decides
// how many cells there are: each loop ends at the first index that it doesn't know.
void UIFriendAddReward::initRewardInfo() {
    const auto tellCount = [this](const char* id, const char* caption, int count) {
        Node* frame = element(id);
        if (!frame) return;
        frame->removeChildren();
        addText(frame, textOf(caption), part(0.5, 0.78), {.size = 10, .maxWidth = frame->size().width * 0.92f});
        addText(frame, std::to_string(count), part(0.5, 0.38), {.size = 20, .color = {96, 57, 19, 255}});
    };
    tellCount("sp_invite_bg", "CURRENT_INVITE_FRIEND", known().inviteCounts.invited);
    tellCount("sp_success_bg", "CURRENT_SUCCESS_FRIEND", known().inviteCounts.joined);
    for (const Kind& kind : kinds())
        for (int i = 0; resource(MakeStr(kind.cells, i)); ++i) {
            // The layout may name a cell that wasn't made; such a gap is skipped and doesn't end
            // the loop.
            Node* cell = element(MakeStr(kind.cells, i));
            if (!cell) continue;
            cell->removeChildren();
            // Null when the layout has more cells than there are rewards; the spare cells are
            // hidden.
            const FriendAddRewardData* reward = at(kind.rewards, i);
            cell->setVisible(reward);
            if (!reward) continue;
            put(KivoUtility::createDownloadSprite("/Icon_Resources/AttendReward", reward->icon, {34, 30}, {0.5f, 0.5f}),
                cell, part(0.5, 0.5));
            addText(cell, textOf("SCRIPT_STR_PEOPLE_CNT", reward->goal), part(0.5, 0.84), {.size = 11, .maxWidth = 64});
            addText(cell, reward->reward, part(0.5, 0.15), {.size = 11, .color = {120, 78, 40, 255}, .maxWidth = 64});
        }
    // The counts decide which rewards are due, so the buttons follow each redraw.
    updateRewardBtn();
}

// Three states: a taken reward has its own label and is disabled, a due one can be tapped, and one
// whose goal isn't reached shows the label for collecting but is disabled.
void UIFriendAddReward::updateRewardBtn() {
    for (const Kind& kind : kinds())
        for (int i = 0; resource(MakeStr(kind.buttons, i)); ++i) {
            auto* button = element<cUIButton>(MakeStr(kind.buttons, i));
            if (!button) continue;
            const FriendAddRewardData* reward = at(kind.rewards, i);
            button->setVisible(reward);
            if (!reward) continue;
            button->setLabelString(textOf(kind.isTaken(*reward) ? "STR_POPUP_TEXT_REWARD3" : "DESC_REWARD_GET"));
            button->setEnable(kind.isDue(*reward));
        }
}

PopupInvitedFriend::PopupInvitedFriend() {
    load("UI_Resources_Q/Xml/friend_invitation_popup.xml");
    setPositionCenter();
    addText(this, textOf("SCRIPT_INVITED_FRINED_NOTICE"), part(0.5, 0.09),
            {.size = 10, .maxWidth = size().width * 0.9f});
    // This element is the model for a row: its size, with a gap of 3 below, and its corner lay out
    // the list. Without it the popup stays without rows.
    const Node* place = element("sp_dp");
    if (!place) return;
    fillList({.cell = {place->size().width, place->size().height + 3}, .visible = 4, .at = place->box().corner()},
             known().list(FriendList::invited),
             [this](const cFriendManager::Friend& one) { return new PopupInvitedFriendDP(this, one); });
}

void PopupInvitedFriend::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("sp_title"):
            addText(createSprite("sp_title"), textOf("INVITE_SUCCESS_FRIEND"), part(0.5, 0.55),
                    {.size = 13, .color = {255, 243, 220, 255}});
            break;
        // Made hidden, as the constructor only measures it.
        case hashStr("sp_dp"): createSprite("sp_dp", false); break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        default: createSprite(r->id.c_str());
    }
}

static TourStop stop{"rewards for invitations", [] { return openPopup(new UIFriendAddReward, {.tag = Tag::named}); }};
static TourStop invited{"invited friends", [] {
                            // The friends are entered before the popup is made, since it fills its
                            // list once and listens to no news.
                            for (const int member : {2001, 2004, 2005}) {
                                auto one = std::make_shared<tFriendInfo>();
                                one->llMemberNo = member;
                                one->szSocialName = member == 2001 ? "Bora" : member == 2004 ? "Otto" : "Lotte";
                                cFriendManager::getInstance()->add(FriendList::invited, one);
                            }
                            return openPopup(new PopupInvitedFriend, {.tag = Tag::named, .z = Z::top});
                        }};
