/*
 * Shows the options: sound and push switches, account buttons, coupon, camera and a few lines of
 * information. createControl() builds buttons and switch boxes from the XML layout, and the
 * constructor then sets the boxes through clickCheckbox(), the same method a tap uses. Sound
 * settings are stored and take effect at once. Push options go to PlayerLogin at once, but the
 * server is told only on closing, and only if one differs from its value at opening.
 */
#include "screens/options/COptionPopup.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "engine/Widget.h"
#include "platform/RWLumoMain.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/friends/LoginAlertPopup.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/notices/CPannelScreenShot.h"
#include "screens/options/GameSceneOptionNewCoupon.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerLogin.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// Indexed by kind, so the order must remain that of the sound kinds, kMusic and kEffects.
constexpr const char* kSetting[] = {"OPTION_BGM", "OPTION_SOUND_EFFECT"};
constexpr Color kTitle{57, 32, 12, 255}, kValue{116, 93, 67, 255};

}  // namespace

void COptionPopup::open() { openPopup(new COptionPopup, {.tag = Tag::options, .z = Z::hud}); }

COptionPopup::COptionPopup() {
    // Taken before the boxes are set, because clickCheckbox() writes push options;
    // BackToGamePlay() compares with these values.
    for (int i = 0; i < kKinds; ++i) m_pushBefore[i] = PlayerLogin::sharedData()->getPushOption(i);
    load("UI_Resources_Q/Xml/option.xml");
    addTexts();
    // Only now do the boxes exist. Each gets its tick by choosing the value it already has, which
    // does not restart music that is on.
    for (int kind = 0; kind < kKinds; ++kind) clickCheckbox(isOn(kind), kind);
    news::hear<AccountLinked>({this, &COptionPopup::setButtonVisible});
}

void COptionPopup::createControl(UIResource* r) {
    const auto button = [&](Callback<KivoSpriteTouch*> tapped, const char* text) {
        Node* made = makeButton(r, std::move(tapped), this);
        if (*text) addText(made, textOf(text), part(0.5, 0.55), {.size = 10, .color = kTitle});
    };
    if (r->id == "btn_close") {
        button({this, &COptionPopup::BackToGamePlay}, "");
    } else if (r->id == "btn_logout") {  // the host asks first, and ends the game
        button({this, [] { RWLumoMain::getInstance()->lumoLogOutAlert(); }}, "SCRIPT_OPTION_ACCOUNT_LOGOUT");
    } else if (r->id == "btn_google") {  // a guest keeps his bakery with an account
        // Others get no such button at all, so element("btn_google") can be null later.
        if (RWSocialUserData::sharedRWSocialUserData()->getLoginPlatform() != RWSocialUserData::kGuest) return;
        button({this, [] { openPopup(new LoginAlertPopup, {.tag = Tag::loginLink, .z = Z::alert}); }},
               "LOGIN_CONNECTION_TITLE");
    } else if (r->id == "btn_delete_account") {
        button({this, [] { RWLumoMain::getInstance()->lumoUnregisterAlert(); }}, "SCRIPT_OPTION_ACCOUNT_WITHDRAWAL");
    } else if (r->id == "btn_coupon") {
        button({this, [] { openPopup(new GameSceneOptionNewCoupon, {.tag = Tag::coupon, .z = Z::screen}); }},
               "SCRIPT_OPTION_COUPON");
    } else if (r->id == "btn_photo") {
        button({this, &COptionPopup::takePhoto}, "SCRIPT_OPTION_SNAPSHOT");
    } else if (r->name() == "btn_ckeckbox_on") {
        // A number outside the known kinds makes no box, which keeps the index into m_boxes in
        // range.
        if (const int kind = r->number(); kind >= 0 && kind < kKinds) addCheckbox(r, kind);
    } else {
        // Any other id is taken for a plain picture of the layout.
        createSprite(r->id.c_str());
    }
}

// Runs when an account has been linked while the popup is open: the player is no longer a guest,
// so the account buttons replace the offer to link.
void COptionPopup::setButtonVisible() {
    for (const char* id : {"btn_logout", "btn_delete_account"})
        if (Node* button = element(id)) button->setVisible(true);
    if (Node* button = element("btn_google")) button->setVisible(false);
}

void COptionPopup::takePhoto() {
    // Leaves by the usual way, so changed push options are sent before the camera opens.
    BackToGamePlay();
    if (auto* hud = KivoUtility::getGameSceneUI()) hud->hideMainUI();
    openPopup(new CPannelScreenShot, {.tag = Tag::screenshot, .z = Z::hud});
}

void COptionPopup::addCheckbox(UIResource* r, int kind) {
    // Each kind has two buttons, "on" and, 27.5 further right, "off". Both start with the empty
    // picture, and clickCheckbox() puts the tick on one. The tap handler copies on and kind, since
    // it runs long after this method has ended.
    const auto face = [&](bool on) {
        Ptr<engine::Button> made = KivoUtility::buttonWithFile("UI_Resources_Q/Image_Common/check_box_off.png");
        if (!made) return made;
        made->setAnchor({0, 0});
        made->setPosition(r->position + Point{on ? 0 : 27.5f, 0});
        add(made);
        poll(made, {this, [this, on, kind] { clickCheckbox(on, kind); }});
        return made;
    };
    m_boxes[kind] = {face(true), face(false)};
}

void COptionPopup::addTexts() {
    // Owns its text, because several lines are put together on the spot and would not outlive a
    // pointer.
    struct Line {
        std::string text;
        Color color;
        float size, x, y;
    };
    const auto title = [](const char* key, float x, float y) { return Line{textOf(key), kTitle, 11, x, y}; };
    const auto value = [](const std::string& text, float x, float y, float size = 10) {
        return Line{text, kValue, size, x, y};
    };
    // The loop below passes these positions through halved(), so a new line must use the same
    // units as its neighbours.
    const Line lines[] = {
        title("SCRIPT_OPTION_001", 101.5f, 412.5f),
        title("SCRIPT_OPTION_002", 101.5f, 308.5f),
        title("SCRIPT_OPTION_003", 101.5f, 194.5f),
        title("SCRIPT_OPTION_BGS", 246.5f, 412.5f),
        title("SCRIPT_OPTION_EFS", 482.5f, 412.5f),
        title("SCRIPT_OPTION_ML1", 246.5f, 328.5f),
        title("SCRIPT_OPTION_ML2", 482.5f, 328.5f),
        title("SCRIPT_OPTION_MR1", 246.5f, 286.5f),
        title("SCRIPT_OPTION_MR2", 482.5f, 286.5f),
        value(textOf("SCRIPT_OPTION_ACCOUNT_SOCIAL_ID", RWSocialUserData::sharedRWSocialUserData()->getUserId()),
              417.5f, 209),
        value("Version " + VXRManagerAndroid::getInstance()->getClientVersion(), 101.5f, 48, 8),
        value("ON", 332.5f, 433.5f),
        value("OFF", 386.5f, 433.5f),
        value("ON", 566.5f, 433.5f),
        value("OFF", 620.5f, 433.5f),
        value("ON", 332.5f, 351.5f),
        value("OFF", 386.5f, 351.5f),
        value("ON", 566.5f, 351.5f),
        value("OFF", 620.5f, 351.5f),
        value(textOf("SCRIPT_OPTION_ACCOUNT_INQUIRY"), 417.5f, 180),
    };
    for (const Line& line : lines)
        addText(this, line.text, halved(line.x, line.y), {.size = line.size, .color = line.color});
}

bool COptionPopup::isOn(int kind) const {
    // The sound settings are text: anything but "true", a missing value included, counts as off.
    return kind <= kEffects ? engine::settings::text(kSetting[kind]) == "true"
                            : PlayerLogin::sharedData()->getPushOption(kind);
}

void COptionPopup::clickCheckbox(bool on, int kind) {
    if (kind < 0 || kind >= kKinds) return;
    const std::string folder = "EN/UI_Resources_Q/Image_Common/";
    // The tick moves between the two buttons: with on, the first gets the ticked picture and the
    // second the empty one; with off, the reverse.
    if (m_boxes[kind].on) m_boxes[kind].on->setPictures(folder + (on ? "check_box_on.png" : "check_box_off.png"));
    if (m_boxes[kind].off) m_boxes[kind].off->setPictures(folder + (on ? "check_box_off.png" : "check_box_on.png"));
    // The sound kinds come first, so whatever lies above kEffects is a push option and has no
    // entry in kSetting.
    if (kind > kEffects) return PlayerLogin::sharedData()->setPushOption(kind, on);

    // Must be read before the new value is written, or it would always equal on.
    const bool wasOn = isOn(kind);
    engine::settings::set(kSetting[kind], on ? "true" : "false");
    engine::settings::flush();
    // Effects need no more than the stored value. For music, choosing "on" again must not start
    // the track anew, while "off" goes on to stop it.
    if (kind != kMusic || (on && wasOn)) return;  // the music plays on
    if (on)
        KivoSoundManager::getInstance()->PlaySoundBGM_Idx(1, true);
    else
        KivoSoundManager::getInstance()->StopSoundBGM();
}

void COptionPopup::BackToGamePlay() {
    // One call covers all changes, hence the break. An option switched and switched back equals
    // its old value and sends nothing.
    for (int i = 0; i < kKinds; ++i) {
        if (PlayerLogin::sharedData()->getPushOption(i) == m_pushBefore[i]) continue;
        KivoSendDataUser::callSetPushToken();
        break;
    }
    UISwallowPopup::BackToGamePlay();
}

static TourStop stop{"options", [] { return openPopup(new COptionPopup, {.tag = Tag::options, .z = Z::hud}); }};
