/*
 * Shows a notice with a confirm button; a table row picked by kind gives the layout, the lines,
 * the extra content and what confirming does. The constructor loads the layout, whose elements
 * `createControl` accepts or drops depending on the kind, then writes the lines and lets the row's
 * method add the rest. Confirming runs the row's `ok` method, and the notice closes unless that
 * returns false. The numbers and the text given by the opener fill the lines and the price on the
 * button. At the end the kinds are registered as stops of the tour.
 */
#include "screens/dialogs/PopupXmlOneButton.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "screens/hud/GameSceneUI.h"
#include "state/Cost.h"
#include "state/PlayerNews.h"
#include "state/player/PlayerOffers.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoSprite.h"
#include "ui/dialogs/NoticeColors.h"

// One row of the table. Lines are filled from the front: a null text ends them, while an empty one
// makes a label that can be written later.
struct PopupXmlOneButton::Notice {
    struct Line {
        const char* text = nullptr;  // a key; empty for a line that is filled later
        float size = 10;
    };
    // Used as an index into `kLayouts`, so both lists must have the same length and order:
    // `notice` is 0 and `luckyBox` is 9.
    enum Layout { notice, common, story, questNotice, questReward, sevenDays, extension, clerk, rider, luckyBox };

    int kind;
    Layout layout;
    Line lines[3];
    Color color = notices::kBrown;
    // Called at the end of construction, when the labels of the lines exist.
    void (PopupXmlOneButton::*content)() = nullptr;
    // Returns whether the notice may close. Null means that it simply closes.
    bool (PopupXmlOneButton::*ok)() = nullptr;  // before it closes
};

namespace {

// In the order of `Notice::Layout`. A new layout needs its entry at the same place in both, or the
// kinds after it load the wrong window.
constexpr const char* kLayouts[] = {"UI_Resources_Q/Xml/notice.xml",
                                    "UI_Resources_brask/Xml/common.xml",
                                    "UI_Resources_brask/Xml/tutorial_popup.xml",
                                    "UI_Resources/tutorial_popup_L.xml",
                                    "UI_Resources_Q/Xml/quest_popup2.xml",
                                    "UI_Resources/7day_event.xml",
                                    "UI_Resources_Q/Xml/recipe_upgrade.xml",
                                    "UI_Resources_Q/Xml/manage_W1_popup1.xml",
                                    "UI_Resources_brask/Xml/popup_onebtn_rider.xml",
                                    "UI_Resources_Q/Xml/luckybox_popup2.xml"};
constexpr Color kWhite = engine::kWhite;
using notices::kBrown, notices::kGreen, notices::kWine;
using P = PopupXmlOneButton;

}  // namespace

// Each kind has one row, and the fallback must stay last for `noticeOf`. Rows with {} draw no
// lines at all, so `setLabelMainText` has no effect on them. The three extension kinds have equal
// rows; `createControl` and `addButton` tell them apart by `m_kind`.
const PopupXmlOneButton::Notice PopupXmlOneButton::kNotices[] = {
    {kStory, Notice::story, {}, kWhite, &P::addStory, &P::tellStory},
    {kQuestBegins, Notice::questNotice, {}, kWhite, &P::addQuestTitle, &P::beginQuest},
    {kQuestReward, Notice::questReward, {}, kBrown, &P::addQuestReward, &P::takeQuestReward},
    {kQuestNotice, Notice::notice, {{"DESC_POPUP_XML_ONE_MENT_16"}}},
    {kCannotMake, Notice::common, {{"DESC_POPUP_WARN_WORK04"}, {"DESC_POPUP_WARN_WORK05"}}},
    {kNoDessertClerk, Notice::common, {{"DESC_POPUP_WARN_WORK02"}, {"DESC_POPUP_WARN_WORK03"}}},
    {kNoIceClerk, Notice::common, {{"DESC_POPUP_WARN_WORK08"}, {"DESC_POPUP_WARN_WORK03"}}},
    {kNoBarista, Notice::common, {{"DESC_POPUP_WARN_WORK10"}, {"DESC_POPUP_WARN_WORK03"}}},
    {kNoStove, Notice::common, {{"DESC_POPUP_WARN_WORK06"}, {"DESC_POPUP_WARN_WORK07"}}},
    {kNoPlaceForIce, Notice::common, {{"DESC_POPUP_WARN_WORK09"}, {"DESC_POPUP_WARN_WORK07"}}},
    {kNoPlaceForCoffee, Notice::common, {{"DESC_POPUP_WARN_WORK11"}, {"DESC_POPUP_WARN_WORK07"}}},
    {kReward, Notice::notice, {{"DESC_POPUP_XML_ONE_MENT_17", 11}}, kBrown, &P::addReward},
    {kFriendReward, Notice::notice, {{"DESC_POPUP_XML_ONE_MENT_17", 11}}, kBrown, &P::addFriendReward},
    {kAddPhoto,
     Notice::notice,
     {{"DESC_POPUP_XML_ONE_MENT_07"}, {"DESC_POPUP_XML_ONE_MENT_08"}},
     kBrown,
     &P::addPhoto,
     &P::sendPhoto},
    {kFriendAsked,
     Notice::notice,
     {{"DESC_POPUP_XML_ONE_MENT_25"}, {"DESC_POPUP_XML_ONE_MENT_26"}},
     kWine,
     nullptr,
     &P::goOnWithFriends},
    {kRewardIcon, Notice::notice, {}, kWine, &P::addRewardIcon},
    {kRequestSent, Notice::notice, {{"DESC_POPUP_XML_ONE_MENT_01"}, {"DESC_POPUP_XML_ONE_MENT_02"}}},
    {kNoJoinYet, Notice::notice, {{"NO_JOIN_YET", 14}}, kBrown, nullptr, &P::toTitle},
    {kSomethingMissing, Notice::common, {{"DESC_POPUP_WARN_WORK04"}, {"DESC_POPUP_WARN_WORK05"}}, kWine},
    {kNeedHearts, Notice::notice, {{"DESC_POPUP_HEART01"}, {"DESC_POPUP_HEART02"}}},
    {kNeedPopularity, Notice::common, {{"DESC_POPUP_POPPOINT01"}, {"DESC_POPUP_POPPOINT02"}}},
    {kVisitHearts,
     Notice::notice,
     {{"DESC_POPUP_HEART03", 12}, {"+%d", 13}, {"VISIT_HEARTS", 10}},
     kBrown,
     nullptr,
     &P::dropHearts},
    {kBuyWait, Notice::notice, {{"STR_PURCHASE_DOING", 14}, {"STR_PURCHASE_WAIT", 14}}, kBrown, &P::waitForStore},
    {kNoPlaceLeft, Notice::notice, {{"DESC_POPUP_XML_ONE_MENT_03", 12}, {"DESC_POPUP_XML_ONE_MENT_04", 12}}},
    {kRecommended, Notice::notice, {{"STR_RECOMMEND_09"}, {"STR_RECOMMEND_10", 8}, {"STR_RECOMMEND_13", 12}}, kWine},
    {kRecommender,
     Notice::notice,
     {{"STR_RECOMMEND_14"}, {"STR_RECOMMEND_15", 9}, {"STR_RECOMMEND_17", 8}},
     kWine,
     &P::addRecommender,
     &P::claimRecommender},
    {kSevenDays,
     Notice::sevenDays,
     {{"DESC_POPUP_XML_ONE_MENT_09", 9}, {"DESC_POPUP_XML_ONE_MENT_10", 8}, {"DESC_POPUP_XML_ONE_MENT_11", 8}},
     {127, 76, 25, 255},
     &P::addSevenDays},
    {kNewInTown, Notice::notice, {{"SCRIPT_STR_NOTICE", 14}, {"DESC_POPUP_XML_ONE_MENT_12"}}},
    {kGiftReceived, Notice::notice, {{"", 12}, {"", 15}}, {146, 82, 50, 255}, &P::addGiver, &P::nextReceived},
    {kGiftThanks,
     Notice::notice,
     {{"", 12}, {"SCRIPT_SELECT_03", 15}},
     {100, 122, 11, 255},
     &P::addGiver,
     &P::nextThanks},
    {kNotOpenYet, Notice::notice, {{"DESC_POPUP_XML_ONE_MENT_05"}, {"DESC_POPUP_XML_ONE_MENT_06"}}},
    {kBuffBought,
     Notice::notice,
     {{"DESC_POPUP_XML_ONE_MENT_18", 12}, {"DESC_POPUP_XML_ONE_MENT_19", 12}},
     kBrown,
     nullptr,
     &P::startBuff},
    {kOwnLines, Notice::notice, {{""}, {""}}},
    {kTrainingList, Notice::notice, {{""}, {""}}},
    {kTrained, Notice::notice, {{"DESC_POPUP_XML_ONE_MENT_13", 12}, {"DESC_POPUP_XML_ONE_MENT_14", 12}}},
    {kShopInShopUpgraded, Notice::common, {{"DESC_SHOPINSHOP_01"}}, kWine},
    {kOwnedAlready, Notice::common, {{"DESC_SHOPINSHOP_02"}}, kWine},
    {kExtendForGold, Notice::extension, {}, kBrown, &P::addExtension, &P::extendShop},
    {kExtendForCash, Notice::extension, {}, kBrown, &P::addExtension, &P::extendShop},
    {kExtendForHearts, Notice::extension, {}, kBrown, &P::addExtension, &P::extendShop},
    {kClerkLevel, Notice::clerk, {}, kBrown, &P::addClerkLevel},
    {kRiderWorks, Notice::notice, {{"DESC_POPUP_RIDER_MENT_03", 13}, {"DESC_POPUP_RIDER_MENT_04", 13}}},
    {kNoRiderPlace, Notice::notice, {{"DESC_POPUP_RIDER_MENT_05", 13}, {"DESC_POPUP_RIDER_MENT_06", 13}}},
    {kRiderOnTheRoad, Notice::notice, {{"DESC_POPUP_RIDER_MENT_07", 13}, {"DESC_POPUP_RIDER_MENT_08", 13}}},
    {kDeliveryLacks, Notice::notice, {{"DESC_POPUP_RIDER_MENT_01", 14}, {"DESC_POPUP_RIDER_MENT_02", 14}}},
    {kNoMonthly, Notice::notice, {{"STR_POPUPXML_CANT_BUY_MONTHLY1", 11}, {"STR_POPUPXML_CANT_BUY_MONTHLY2"}}},
    {kMonthlyCash, Notice::notice, {{"STR_POPUPXML_GET_MONTHLY1", 11}, {"STR_POPUPXML_GET_MONTHLY2", 11}}},
    {kMonthlyTaken, Notice::notice, {{"STR_POPUPXML_MONTHLY_ALREADY1", 11}, {"STR_POPUPXML_MONTHLY_ALREADY2", 11}}},
    {kRiderBought, Notice::rider, {{"DESC_POPUP_XML_ONE_MENT_22", 12}, {"DESC_POPUP_XML_ONE_MENT_23", 12}}, kWhite},
    {kRiderSold, Notice::rider, {{"DESC_POPUP_XML_ONE_MENT_24", 12}}, kWhite},
    {kRivalOpened, Notice::common, {{"DESC_POPUP_RIVAL_MENT_01"}, {"DESC_POPUP_RIVAL_MENT_02"}}, kWine},
    {kEventTaken, Notice::notice, {{"STR_POPUPXML_MONTHLY_ALREADY2", 11}}, kBrown, nullptr, &P::refreshEvent},
    {kSerialReward, Notice::notice, {{"DESC_SERIAL_MENT00", 11}, {"DESC_SERIAL_MENT01", 11}}},
    {kRiderWelcome, Notice::rider, {{"DESC_POPUP_XML_ONE_MENT_22"}, {"DESC_POPUP_XML_ONE_MENT_23"}}, kWhite},
    {kFloorNeedsLevel, Notice::notice, {{"DESC_FLOOR_MORE_LV_01", 13}, {"DESC_FLOOR_MORE_LV_02", 13}}, kGreen},
    {kBoxContents, Notice::luckyBox, {}, kBrown, &P::addBoxContents},
    {-1, Notice::notice, {{""}, {""}}},  // any other kind: its opener writes the lines
};

// A kind that is not found ends the search at the last row, which was left out of it, so the
// returned reference is valid for any number.
const PopupXmlOneButton::Notice& PopupXmlOneButton::noticeOf(int kind) {
    return *std::find_if(std::begin(kNotices), std::end(kNotices) - 1,
                         [kind](const Notice& n) { return n.kind == kind; });
}

// `m_color` is read from `m_notice`, so the class must declare `m_notice` first: members are
// initialised in the order of declaration, not in the order written here.
PopupXmlOneButton::PopupXmlOneButton(int kind, NoticeValues values)
    : m_kind(kind), m_values(std::move(values)), m_notice(noticeOf(kind)), m_color(m_notice.color) {
    // Comes after the row is known, since `createControl` consults it, and before the lines, since
    // `addLine` measures the window that the layout creates.
    load(kLayouts[m_notice.layout]);
    setPositionCenter();

    constexpr double kStep = 0.08;
    const double middle = m_notice.layout == Notice::notice && m_notice.content ? 0.68 : 0.6;  // a picture needs room
    const auto count =
        std::count_if(std::begin(m_notice.lines), std::end(m_notice.lines), [](const auto& line) { return line.text; });
    // Centres the lines around the middle. Two lines without content start at 0.6 + 0.04 = 0.64
    // and continue at 0.56. Three lines in a notice with content stand at 0.76, 0.68 and 0.60.
    double height = middle + kStep * static_cast<double>(count - 1) / 2;
    for (const Notice::Line& line : m_notice.lines) {
        // Ends at the first null text. A line after a gap would be counted for the height above
        // but never drawn.
        if (!line.text) break;
        m_lines.push_back(addLine(textFor(line.text), height, line.size, m_notice.color));
        height -= kStep;
    }
    // After the lines, so that the method finds them in `m_lines` and can fill the empty ones.
    if (m_notice.content) (this->*m_notice.content)();
    // Every kind listens, but `resetMyProfilePic` ignores the picture unless this notice has a
    // photo.
    news::hear<PhotoChosen>({this, [this](const PhotoChosen& chosen) { resetMyProfilePic(chosen.photo); }});
}

// Turns the key of a line into its text. The two monthly kinds put a number of days into it, the
// others the opener's text.
std::string PopupXmlOneButton::textFor(const char* key) const {
    constexpr int kMonthlyDays = 28;
    const int daysLeft = PlayerOffers::sharedData()->getm_iMonthlyRemain();
    if (!*key) return {};
    // A leading plus marks a format instead of a key: "+%d" with the value 121 becomes "+121". It
    // must be tested before the lookups below.
    if (*key == '+') return MakeStr(key, m_values.value);
    if (m_kind == kNoMonthly) return textOf(key, daysLeft);
    // The days already used: with 27 of the 28 left it says 1.
    if (m_kind == kMonthlyCash) return textOf(key, kMonthlyDays - daysLeft);
    return textOf(key, m_values.text);
}

// Adds a centred line at a height given as a fraction of the window. Returns null if the layout
// has no window; the constructor stores that null as well, so that the places in `m_lines` still
// match the rows.
Label* PopupXmlOneButton::addLine(const std::string& text, double height, float size, Color color) {
    const Node* window = element("sub_pop");
    if (!window) return nullptr;
    // Judged by green alone: white, with 255, gets the rim, while the brown {127, 76, 25} does
    // not.
    const bool isLight = color.g > 200;  // needs a rim to stand out
    // The label is a child of the popup and not of the window, so the window's corner is added to
    // the point inside it.
    const Point at = window->box().corner() + part(0.5, height).in(*window);
    return addText(
        this, text, points(at.x, at.y),
        {.size = size, .color = color, .outline = isLight ? 1.f : 0, .box = {window->size().width * 0.9f, 0}, .z = 1});
}

// Rewrites the first two lines; a third keeps its text. Lines that the row does not have are
// passed over silently.
void PopupXmlOneButton::setLabelMainText(const std::string& first, const std::string& second) {
    if (!m_lines.empty() && m_lines[0]) m_lines[0]->setText(first);
    if (m_lines.size() > 1 && m_lines[1]) m_lines[1]->setText(second);
}

// The timers stop first, so that none fires on a notice that is being closed.
void PopupXmlOneButton::BackToGamePlay() {
    stopTimers();
    UISwallowPopup::BackToGamePlay();
}

void PopupXmlOneButton::onBtnOk() {
    // The `ok` method runs while the notice is still open. If it returns false, the notice stays
    // and the button can be pressed again.
    if (!m_notice.ok || (this->*m_notice.ok)()) BackToGamePlay();
}

// Called for the elements of the layout. The layouts are shared by several kinds, so most elements
// are made only for the kinds that want them, and an id that is not listed draws nothing.
void PopupXmlOneButton::createControl(UIResource* r) {
    const bool isExtension = m_notice.layout == Notice::extension;
    const auto addIf = [&](bool wanted) {
        if (wanted) makeSprite(r, this);
    };
    switch (hashStr(r->id)) {
        case hashStr("sub_pop"): createSprite("sub_pop"); break;
        case hashStr("sp_notice"):
            // Moved to a fixed height near the top, whatever place the layout gives it.
            if (Sprite* title = makeSprite(r, this)) title->setPosition(part(0.5, 0.92).in(*this));
            break;
        case hashStr("btn_confirm"):
        case hashStr("btn_yes"):
            // Either id may name the confirm button. If a layout has both, only the first one is
            // made.
            if (!m_ok) addButton(r);
            break;
        case hashStr("btn_x"):
            // Only the extension offers a way out without agreeing. This closes directly and never
            // runs the `ok` method, so nothing is bought.
            if (isExtension) makeButton(r, {this, &PopupXmlOneButton::BackToGamePlay}, this);
            break;
        case hashStr("bg_ribbon"):
        case hashStr("stroke_photo"): addIf(true); break;
        case hashStr("dot_line"):
        case hashStr("bg_effect"):
        case hashStr("icon_effect"):
        case hashStr("dummy"): addIf(isExtension); break;
        case hashStr("icon_gold1"): addIf(m_kind == kExtendForGold); break;
        case hashStr("icon_cash1"): addIf(m_kind == kExtendForCash); break;
        case hashStr("sp_profile_pic"): addIf(m_kind == kAddPhoto); break;
        case hashStr("sp_title"):
            addIf(m_kind == kAddPhoto || m_kind == kFriendAsked || m_kind == kRequestSent ||
                  m_kind == kFloorNeedsLevel);
            break;
        case hashStr("pop_info"):
        case hashStr("icon_cash"): addIf(m_kind == kRecommended || m_kind == kRecommender); break;
        case hashStr("layer_npc"):
        case hashStr("layer_ment"):
        case hashStr("sp_reward"): addIf(m_kind == kQuestReward); break;
        // The figure appears only when the opener passes 4 as the fourth value.
        case hashStr("npc"): addIf(m_kind == kRewardIcon && m_values.value4 == 4); break;
    }
}

// Makes the confirm button and its caption. For an extension the caption is the price from
// `value2`, set right of the middle at 0.64 to leave room for the currency icon.
void PopupXmlOneButton::addButton(UIResource* r) {
    m_ok = makeButton(r, {this, &PopupXmlOneButton::onBtnOk}, this);
    const bool isPrice = m_notice.layout == Notice::extension;
    if (m_ok)
        addText(m_ok, isPrice ? KivoUtility::getPriceString(m_values.value2) : textOf("SCRIPT_STR_CONFIRM"),
                part(isPrice ? 0.64 : 0.5, 0.55));
    // For gold and cash the icon is an element of the layout, which `createControl` lets through;
    // hearts are drawn here instead.
    if (m_kind == kExtendForHearts) addPicture(m_ok, Cost{Currency::hearts}.icon(), part(0.25, 0.55));
}

// Puts the chosen picture in place of the old one, fitted into 50 by 50, and notes the change.
// Without a photo in this notice, or without a picture, everything stays as it is.
void PopupXmlOneButton::resetMyProfilePic(Texture* photo) {
    constexpr float kSize = 50;
    if (!m_photo || !photo) return;
    m_photo->setPictureWithin(photo, {kSize, kSize});
    m_photoChanged = true;
}

// Looks for the waiting notice by its kind, as other notices can carry the same tag. It is taken
// off directly, without `BackToGamePlay` or an `ok` method. If none is open, nothing happens.
void PopupXmlOneButton::removeBuyWaitPopup() {
    const auto waits = [](const PopupXmlOneButton& notice) { return notice.m_kind == kBuyWait; };
    if (auto* notice = findOnFloor<PopupXmlOneButton>(Tag::popup, waits)) notice->removeFromParent();
}

// Each kind has its stop.
static const bool onTour = [] {
    // Covers the whole range of kinds, so a number in it that is no longer a notice must be listed
    // in the condition below, or the tour shows the empty fallback for it.
    for (int kind = PopupXmlOneButton::kStory; kind <= PopupXmlOneButton::kBoxContents; ++kind) {
        if ((kind >= 13 && kind <= 14) || (kind >= 18 && kind <= 21) || kind == 24 || (kind >= 27 && kind <= 28) ||
            kind == 66)
            continue;  // these are no notices any more
        new TourStop{
            MakeStr("news %02d", kind), [kind] {
                // Sample values for all kinds at once: `value2` is the price on the extension's
                // button, and a fourth value of 1 keeps the figure out of the reward notice.
                const char* text = kind == P::kVisitHearts ? "121" : kind == P::kBoxContents ? "Crumb box" : "Mina";
                auto* notice = openPopup(new PopupXmlOneButton(kind, {.value = 1,
                                                                      .value2 = 22006,
                                                                      .value3 = 12,
                                                                      .value4 = kind == P::kRewardIcon ? 1 : 12,
                                                                      .text = text}));
                // The lines of these kinds are empty in the table, so they are filled after
                // opening, as their real openers must do too.
                if (kind == P::kGiftReceived) notice->addGiftReceive("Mina", 12);
                if (kind == P::kGiftThanks) notice->addGiftThanks("Mina", 2001);
                if (kind == P::kOwnLines || kind == P::kTrainingList)
                    notice->setLabelMainText("More work,", "more to learn.");
                return notice;
            }};
    }
    return true;
}();
