/*
 * Shows a switch for each of six options, plus an account page as a popup of its own. The
 * constructor reads the current values into m_isOn before the layout is loaded; createControl
 * fills m_switches, and only then can show() display each state. A tap goes through flip(), which
 * changes m_isOn and redraws the row. Music and effects are stored at once in the engine's
 * settings, while message rows wait in m_isOn until BackToGamePlay() copies them to PlayerLogin
 * and tells the server if one differs.
 */
#include "screens/options/GameSceneOptionNew.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "platform/RWLumoMain.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/notices/CPannelScreenShot.h"
#include "screens/options/GameSceneOptionNewCoupon.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerLogin.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

// In the order of Row, since the row is the index; a name here becomes part of the ids that
// createControl looks for.
constexpr const char* kNames[] = {"bgs", "efs", "ml1", "ml2", "mr1", "mr2"};
// Has entries for rows 0 and 1 alone, so it may be indexed only by a row below kFirstMessage.
constexpr const char* kSetting[] = {"OPTION_BGM", "OPTION_SOUND_EFFECT"};
constexpr Color kCream{255, 221, 156, 255};

}  // namespace

GameSceneOptionNew::GameSceneOptionNew() {
    // Only the exact text "true" counts as on. Message rows are read from PlayerLogin under the
    // same row number, 2 to 5.
    for (int row = 0; row < kRows; ++row)
        m_isOn[row] = row < kFirstMessage ? engine::settings::text(kSetting[row]) == "true"
                                          : PlayerLogin::sharedData()->getPushOption(row);
    load("UI_Resources_brask/Xml/option.xml");
    // Has to come after load(), because show() sets the opacity of the buttons that createControl
    // has stored by then.
    for (int row = 0; row < kRows; ++row) show(row);
    Node* back = element("bk_option");
    addText(back, "Version " + VXRManagerAndroid::getInstance()->getClientVersion(), points(300, 34),
            {.size = 10, .color = kCream, .anchor = {1, 0}});
    // The texts and the places below are both indexed by row, so a new row needs an entry at the
    // same position in each.
    constexpr const char* kTexts[] = {"SCRIPT_OPTION_BGS", "SCRIPT_OPTION_EFS", "SCRIPT_OPTION_ML1",
                                      "SCRIPT_OPTION_ML2", "SCRIPT_OPTION_MR1", "SCRIPT_OPTION_MR2"};
    constexpr Point kPlaces[] = {{77, 170}, {230, 170}, {76, 90}, {76, 61}, {229, 90}, {229, 61}};
    for (int row = 0; row < kRows; ++row)
        addText(back, textOf(kTexts[row]), {kPlaces[row]}, {.color = kCream, .anchor = {1, 0.5f}, .z = 6});
    setPositionCenter();
}

void GameSceneOptionNew::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    if (r->id == "bk_option") createSprite("bk_option");
    if (r->id == "btn_account")
        if (auto* button = makeButton(r, {this, &GameSceneOptionNew::onBtnAccount}, this))
            button->setLabelString(textOf("SCRIPT_OPTION_ACCOUNT"), 13, engine::kWhite);
    // The id is put together from the row's name: row 2 takes "btn_ml1_right" as its on face and
    // "btn_ml1_left" as its off face.
    for (int row = 0; row < kRows; ++row) {
        const std::string name = std::string("btn_") + kNames[row];
        if (r->id == name + "_right") addSwitch(r, row, true);
        if (r->id == name + "_left") addSwitch(r, row, false);
    }
}

// Both faces get the same handler, which flips the row instead of setting a fixed value, so it
// does not matter which of them is tapped.
void GameSceneOptionNew::addSwitch(UIResource* r, int row, bool on) {
    auto* face = makeButton(r, {this, [this, row] { flip(row); }}, this);
    if (face) face->setForceTouch();  // the hidden one is tapped, too
    (on ? m_switches[row].on : m_switches[row].off) = face;
}

// Fades the other face out by opacity and leaves it in place to take taps. A face the layout did
// not supply is null and is skipped.
void GameSceneOptionNew::show(int row) {
    if (m_switches[row].on) m_switches[row].on->setOpacity(m_isOn[row] ? 255 : 0);
    if (m_switches[row].off) m_switches[row].off->setOpacity(m_isOn[row] ? 0 : 255);
}

void GameSceneOptionNew::flip(int row) {
    // The new value goes into m_isOn first, as show() reads it from there.
    const bool on = m_isOn[row] = !m_isOn[row];
    show(row);
    // Message rows stop here: kSetting has no entry for them, and BackToGamePlay() still needs the
    // old value in PlayerLogin to compare with.
    if (row >= kFirstMessage) return;
    engine::settings::set(kSetting[row], on ? "true" : "false");
    engine::settings::flush();
    // Effects are done once the setting is stored; music must also be started or stopped at this
    // moment.
    if (row != kMusic) return;
    on ? KivoSoundManager::getInstance()->PlaySoundBGM_Idx(1, true) : KivoSoundManager::getInstance()->StopSoundBGM();
}

void GameSceneOptionNew::BackToGamePlay() {
    bool changed = false;
    for (int row = kFirstMessage; row < kRows; ++row) {
        // Compare before storing: after setPushOption the two would be equal and no change would
        // be found. A row flipped twice ends at its old value and so causes no message to the
        // server.
        changed |= PlayerLogin::sharedData()->getPushOption(row) != m_isOn[row];
        PlayerLogin::sharedData()->setPushOption(row, m_isOn[row]);
    }
    // One call after the loop, when all four rows are stored, however many of them changed.
    if (changed) KivoSendDataUser::callSetPushToken();
    UISwallowPopup::BackToGamePlay();
}

void GameSceneOptionNew::onBtnAccount() {
    openPopup(new GameSceneOptionNewAccount, {.tag = Tag::account, .z = Z::screen});
}

void GameSceneOptionNew::onBtnScreenShot() {
    if (auto* hud = KivoUtility::getGameSceneUI()) hud->hideMainUI();
    openPopup(new CPannelScreenShot, {.tag = Tag::screenshot, .z = Z::hud});
    // Leaves by the same way as the close button, so changed message rows are stored and sent
    // here, too.
    BackToGamePlay();
}

void GameSceneOptionNew::onBtnInitinfo() {
    // The guest's id must be read before clear() and written back after it, or it would be lost
    // with the other settings. The flush comes last so that it covers both steps.
    const std::string guest = RWSocialUserData::GetSocialGuestID();
    engine::settings::clear();
    RWSocialUserData::SetSocialGuestID(guest);
    engine::settings::flush();
    tell(textOf("SCRIPT_OPTION_COMPLETEINITINFO"));
}

void GameSceneOptionNew::onBtnCoupon() {
    openPopup(new GameSceneOptionNewCoupon, {.tag = Tag::coupon, .z = Z::screen});
}

void GameSceneOptionNew::onBtnCafe() { VXRManagerAndroid::getInstance()->openUrl(textOf("FAN_SITE_URL")); }

// --- The account

GameSceneOptionNewAccount::GameSceneOptionNewAccount() {
    load("UI_Resources_brask/Xml/option_popup.xml");
    setPositionCenter();
    addText(element("spBgAccount"), textOf("SCRIPT_OPTION_ACCOUNT"), part(0.5, 0.5), {.color = engine::kWhite});
    Node* main = element("main");
    addText(main, textOf("SCRIPT_OPTION_ACCOUNT_SOCIAL_ID", RWSocialUserData::sharedRWSocialUserData()->getUserId()),
            points(147, 129), {.color = engine::kWhite, .anchor = {0.5f, 0}});
    addText(main, textOf("DESC_CS_MAIL_ADDRESS"), points(143, 112), {.color = engine::kWhite, .anchor = {0.5f, 0}});
}

// Unlike the main screen, which ignores ids it does not know, this page makes a sprite of each
// element that is not one of its three buttons.
void GameSceneOptionNewAccount::createControl(UIResource* r) {
    // Moves the handler into makeButton, so a handler serves one button only; the caption is set
    // only if a button was made.
    const auto button = [&](KivoSpriteTouch::TapHandler tapped, const char* text) {
        if (auto* made = makeButton(r, std::move(tapped), this)) made->setLabelString(textOf(text), 12, engine::kWhite);
    };
    if (r->id == "btn_left")
        button({this, [] { RWLumoMain::getInstance()->lumoLogOutAlert(); }}, "SCRIPT_OPTION_ACCOUNT_LOGOUT");
    else if (r->id == "btn_right")
        button({this, [] { RWLumoMain::getInstance()->lumoUnregisterAlert(); }}, "SCRIPT_OPTION_ACCOUNT_WITHDRAWAL");
    else if (r->id == "btn_yes")
        button({this, [this] { BackToGamePlay(); }}, "SCRIPT_STR_CONFIRM");
    else
        createSprite(r->id.c_str());
}

static TourStop stops[] = {
    {"older options", [] { return openPopup(new GameSceneOptionNew, {.z = Z::screen}); }},
    {"account", [] { return openPopup(new GameSceneOptionNewAccount, {.tag = Tag::account, .z = Z::screen}); }}};
