/*
 * Shows the rewards for attendance on two tracks, one for the team and one for the player's own
 * days. The attendance state is copied when the popup is built and never changes afterwards. A tap
 * therefore sends a request, and when GuildAttendRewarded arrives as news, the matching button is
 * changed directly. That button is found by a name made of the reward's type and needed count,
 * which addReward and sucessCallBackReward must build in the same way.
 */
#include "screens/guild/PopupGuildAttendReward.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kDark{55, 31, 13, 255};

GuildDataManager& guilds() { return *GuildDataManager::getInstance(); }

// So many texts beside each other, from this number on; every other one stands out.
void addNotice(Node* window, int first, int count, double y) {
    constexpr Color kFaded{118, 95, 62, 255}, kWarm{190, 100, 10, 255};
    auto* line = make<engine::RichText>();
    // Odd numbers are faded and even ones warm, so a line from 1 to 5 begins and ends faded.
    for (int i = first; i < first + count; ++i)
        line->addText(textOf(MakeStr("SCRIPT_GUILD_ATTEND_MENT_%02d", i)) + " ",
                      {.size = 12, .color = i % 2 ? kFaded : kWarm});
    put(line, window, points(window->size().width / 2, y));
}

}  // namespace

// createControl reads m_state, so it is filled in the initializer list, before the body loads the
// layout.
PopupGuildAttendReward::PopupGuildAttendReward(int guild) : m_guild(guild), m_state(guilds().attendRewards) {
    m_restoreHud = false;                              // the guild's window is open
    load("UI_Resources_Q/Xml/guild_invitation.xml");
    setPositionCenter();
    news::hear<GuildAttendRewarded>({this, &PopupGuildAttendReward::sucessCallBackReward});
}

void PopupGuildAttendReward::createControl(UIResource* r) {
    const auto count = [&](const char* title, int number) {
        addText(createSprite(r->id.c_str()), textOf(title) + "\n" + std::to_string(number), part(0.5, 0.5),
                {.size = 12, .color = kDark, .maxWidth = 96});
    };
    switch (hashStr(r->name())) {
        case hashStr("bg"): {
            Sprite* window = createSprite(r->id.c_str());
            // The nine texts are split over two lines: 1 to 5 above, 6 to 9 below.
            addNotice(window, 1, 5, 36);
            addNotice(window, 6, 4, 21);
            break;
        }
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("bg_team_number"): count("SCRIPT_GUILD_ATTEND_TEAM_NOW", m_state.teamAttendCount); break;
        case hashStr("bg_solo_number"): count("SCRIPT_GUILD_ATTEND_MY_NOW", m_state.myAttendCount); break;
        // The number in the control's id is the reward's place in the list of its track.
        case hashStr("bg_team_reward"): addReward(r, kTeamAttend, r->number()); break;
        case hashStr("bg_solo_reward"): addReward(r, kSoloAttend, r->number()); break;
        default: createSprite(r->id.c_str());
    }
}

// Fills one box with the needed count, picture, reward text and take button, from top to bottom.
// If the track has no reward at this place, the box is not created at all.
void PopupGuildAttendReward::addReward(UIResource* r, int type, int place) {
    const auto rewards = guilds().getGuildAttendRewardDataByType(type);
    const GuildAttendRewardData* reward = at(rewards, place);
    Sprite* box = reward ? createSprite(r->id.c_str()) : nullptr;
    if (!box) return;
    const double middle = box->size().width / 2;
    addText(box, textOf(type == kTeamAttend ? "SCRIPT_STR_PEOPLE_CNT" : "SCRIPT_STR_DAY", reward->needCount),
            points(middle, 96), {.size = 11, .color = kDark});
    put(KivoUtility::createDownloadSprite("/Icon_Resources/AttendReward", reward->icon + ".png", {36, 36},
                                          {0.5f, 0.5f}),
        box, points(middle, 68));
    addText(box, reward->textReward, points(middle, 42), {.size = 11, .color = kDark});

    // The needed count is copied into the handler, because `rewards` is gone by the time of the
    // tap.
    auto* button = addPictureButton(
        box, "UI_Resources_Q/Image_Guild/btn_take",
        textOf(m_state.isTaken(*reward) ? "STR_POPUP_TEXT_REWARD3" : "DESC_REWARD_GET"), points(middle, 18),
        {this,
         [this, type, count = reward->needCount] { KivoSendDataGuild::callGuildAttendReward(m_guild, type, count); }});
    if (!button) return;
    // A reward that is neither taken nor due yet still reads as one to take, but its button is
    // disabled.
    button->setEnable(m_state.isDue(*reward));
    // Type 2 with a needed count of 3 gives "take_2_3". The type has to be part of it, since both
    // tracks may ask for the same count.
    button->setName(MakeStr("take_%d_%d", type, reward->needCount));
}

void PopupGuildAttendReward::sucessCallBackReward(const GuildAttendRewarded& taken) {
    const std::string name = MakeStr("take_%d_%d", taken.type, taken.count);
    // Both tracks are searched at places 0 to 4. The type in the name makes sure that only the
    // right track matches; missing boxes and other rewards are skipped.
    for (const char* track : {"bg_team_reward_%d", "bg_solo_reward_%d"})
        for (int i = 0; i < 5; ++i) {
            Node* box = element(MakeStr(track, i));
            auto* button = box ? dynamic_cast<cUIButtonAction*>(box->child(name)) : nullptr;
            if (!button) continue;
            button->setLabelString(textOf("STR_POPUP_TEXT_REWARD3"));
            button->setEnable(false);
        }
    tell(textOf("DESC_POPUP_XML_ONE_MENT_39"));
}

static TourStop stop{
    "guild attendance", [] {
        // The sample state must be set before the popup is built, as the constructor copies it. It
        // has the reward for 3 already taken on both tracks.
        guilds().attendRewards = {
            .myAttendCount = 8, .teamAttendCount = 6, .listMyRewardTaken = {3}, .listTeamRewardTaken = {3}};
        return openPopup(new PopupGuildAttendReward(1), {.tag = Tag::guildAttendance});
    }};
