/*
 * Takes the player from login through the patch to the shop floor. Progress is a state number:
 * showUiforGQT() stores the wanted one, and the next update() hands it to ShowUI(), which sets
 * buttons and gauge, puts up a notice or starts the work that belongs to it. The usual way leads
 * from a login state over eMENU_UI_SERVER_CHECK and eMENU_UI_VERSION_CHECK to eMENU_UI_PATCH_DONE,
 * where a timer waits for bl_startGameCene and then starts GameScene. Failures become notices
 * whose buttons log in again, repeat the patch or end the process.
 */
#include "scene/MenuScene.h"

#include <algorithm>
#include <iterator>

#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "network/KivoSendData.h"
#include "network/QZSsl.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/RWLumoMain.h"
#include "platform/TrackingSDK.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuLoadingAnimation.h"
#include "scene/MenuSceneClause.h"
#include "scene/PatchLayer.h"
#include "scene/SplitKivoDataDownloadLayer.h"
#include "scene/cPatchManager.h"
#include "screens/dialogs/RWPopupServerErr.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerNotes.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;
namespace settings = engine::settings;

namespace {

constexpr int kReviews = 11;
constexpr int kLoginTries = 5;                // before the player is told
constexpr int kPatienceSeconds = 601;         // for a patch, before the player may start it anew
constexpr float kLoginPatience = 30;          // seconds before he hears why nothing happens
constexpr int kNoticeZ = 1000, kTermsZ = 2000;
constexpr float kPatchGaugeSeconds = 50;

KivoSpriteTouch* button(Node* parent, const char* picture, Place place, Callback<> pressed) {
    auto* sprite = KivoSpriteTouchCallback::kivoSpriteTouchWithfileCallback(std::string("Intro/phone/") + picture,
                                                                            {parent, [pressed] { pressed(); }});
    sprite->setPosition(place.in(*parent));
    parent->add(sprite, 1);
    return sprite;
}

}  // namespace

// What a popup state says, and what its buttons do.
struct MenuScene::Notice {
    int state;
    const char* message;
    void (*confirmed)(MenuScene&);                // null: no such button
    void (*orange)(MenuScene&) = nullptr;
    const char *confirmCaption = "SCRIPT_STR_CONFIRM", *orangeCaption = "SCRIPT_GAMESTART_STR04";

    static const Notice* of(int state);           // null for a state without words
};

// ShowUI() asks here before its switch, so a state listed here never reaches a case there. The
// table is static, which keeps the returned pointer valid.
const MenuScene::Notice* MenuScene::Notice::of(int state) {
    static const Notice notices[] = {
        {eMENU_POPUP_SERVER_INSPECTION, "SCRIPT_GAMESTART_STR07",
         [](MenuScene& title) { title.showPage("maintenanceInfoUrl"); }},
        {eMENU_POPUP_NETWORK_ERROR, "SCRIPT_GAMESTART_STR08", [](MenuScene& title) { title.loginAgain(2); }},
        {eMENU_POPUP_NEW_CLIENT_VERSION, "SCRIPT_GAMESTART_STR09", nullptr,
         [](MenuScene&) {
             // The page has to be opened while the process still runs. This notice has no confirm
             // button, so the player can't go on with the old client.
             VXRManagerAndroid::getInstance()->openUrl(cPatchManager::getInstance()->getPlatformUrl());
             VXRManagerAndroid::getInstance()->processKill();
         }},
        {eMENU_POPUP_NEW_CLIENT_VERSION_EXIST, "SCRIPT_GAMESTART_STR10",
         [](MenuScene& title) {
             // "No" goes on to the login with the present client, a tenth of a second later; "Yes"
             // opens the download page and leaves the notice standing.
             title.once(0.1f, {&title, [] {
                                   VXRManagerAndroid::getInstance()->updateControlStatus();
                                   RWLumoMain::getInstance()->lumoLogIn();
                               }});
         },
         [](MenuScene& title) { title.showPage("downloadUrl"); }, "SCRIPT_STR_NO", "SCRIPT_STR_YES"},
        {eMENU_POPUP_AUTH_ERROR, "SCRIPT_GAMESTART_STR11", [](MenuScene& title) { title.loginAgain(2); }},
        // The player is still logged in: only the patch begins anew.
        {eMENU_POPUP_PATCH_FAILED, "SCRIPT_GAMESTART_STR12",
         [](MenuScene& title) { title.showUiforGQT(eMENU_UI_SERVER_CHECK, 0); }},
        {eMENU_POPUP_PATCH_SERVER_DISCONNECT, "SCRIPT_GAMESTART_STR13", [](MenuScene& title) { title.loginAgain(1); }},
        {eMENU_POPUP_SERVER_DISCONNECT, "SCRIPT_GAMESTART_STR21", [](MenuScene&) { KivoUtility::gotoLogoScene(true); }},
        {eMENU_POPUP_MEMBER_OUT, "SCRIPT_GAMESTART_STR17", [](MenuScene& title) { title.loginAgain(1); }},
        {eMENU_POPUP_GET_GAMESVR_FAILED, "SCRIPT_GAMESTART_STR18",
         [](MenuScene& title) { title.showUiforGQT(eMENU_UI_LOGIN, 0); }},
        {eMENU_POPUP_PATCH_MEMORY_LACK, "SCRIPT_GAMESTART_STR22",
         [](MenuScene&) { VXRManagerAndroid::getInstance()->processKill(); }},
    };
    const auto found = std::ranges::find(notices, state, &Notice::state);
    return found == std::end(notices) ? nullptr : found;
}

engine::Scene* MenuScene::scene() {
    auto* scene = make<engine::Scene>();
    // KivoUtility::getMenuScene() finds the title by this tag.
    scene->add(make<MenuScene>(), 0, kTag);
    return scene;
}

MenuScene::MenuScene() {
    bl_startGameCene = false;
    add(make<MenuLoadingAnimation>());
    m_gauge = make<TitleGauge>();
    add(m_gauge);
    m_gauge->setStatus("login_mg_01-hd");
    // With guest login only, both pointers stay null, which is why showLoginButtons() tests them
    // but not m_guest.
    if (!CommonDataManager::getInstance()->getIsGuestLogin()) {
        m_facebook = button(this, "facebook_btn", part(0.5, 0.084375), {this, &MenuScene::facebookPressed});
        m_google = button(this, "google_btn", part(0.5, 0.1875), {this, &MenuScene::googlePressed});
    }
    m_guest = button(this, "login_btn_guest-hd", part(0.91, 0.94), {this, &MenuScene::guestPressed});
    const TextLook small{.size = 8, .color = {255, 247, 229, 255}, .outline = 1, .outlineColor = {123, 85, 48, 255},
                         .anchor = {1, 0.5f}};
    addText(this, MakeStr("Version %s", VXRManagerAndroid::getInstance()->getClientVersion()), points(630, 10), small);
    addText(this, MakeStr("Server %s", textOf("QZ_SERVER_NAME")), points(630, 20), small);
    showLoginButtons(false, false, false);
    startMusic();
    setUpdating(true);

    settings::set("client_user_social_id", "A");
    VXRManagerAndroid::getInstance()->init(this);
    VXRManagerAndroid::getInstance()->setGQTState(VXRManager::kAtTitle);
    // A stored guest id can carry this call straight to eMENU_UI_SERVER_CHECK without a button
    // being pressed. The state is only stored here and drawn in the first update().
    logIn();
}

// Three ways in: an existing login that lumoLogInChk() confirms, a new login when no guest id is
// stored, or the stored guest id. A player who came back to the title skips the first, so that
// login isn't taken up again by itself.
void MenuScene::logIn() {
    const bool cameBack = PlayerNotes::sharedData()->getIsReturnMenuScene();
    if (!cameBack && RWLumoMain::getInstance()->lumoLogInChk())
        VXRManagerAndroid::getInstance()->setLoginStep(VXRManager::kFetchMessengerUser);
    else if (RWSocialUserData::GetSocialGuestID().empty())
        lumoLoginReady();
    else
        guestLoginProc();
}

// VXRManagerAndroid holds a pointer to the title and must drop it before the title is gone.
MenuScene::~MenuScene() { VXRManagerAndroid::getInstance()->forgetMenuScene(this); }

void MenuScene::startMusic() {
    if (KivoSoundManager::wantsMusic()) KivoSoundManager::getInstance()->PlaySoundBGM_Idx(1, true);
}

void MenuScene::showUiforGQT(int state, int detail) {
    constexpr int kLogins[] = {eMENU_UI_INIT, eMENU_UI_LOGIN, eMENU_LUMO_LOGIN_READY, eMENU_LUMO_LOGIN_START};
    // Only the check after a login sets the flag and only the login states clear it. Other states
    // leave it alone, so a failed patch doesn't count as a logout.
    if (state == eMENU_UI_SERVER_CHECK) m_isLoggedIn = true;
    else if (std::ranges::find(kLogins, state) != std::end(kLogins)) m_isLoggedIn = false;
    // Stored before the state, so that the notice for the new state finds its own detail.
    m_detail = detail;
    // Asking twice for the same state draws it once. The flag covers a state that is left and
    // wanted again between two frames: after A, B, A the wanted state equals the shown one, yet A
    // must be set up anew.
    if (m_wanted.exchange(state) != state) m_isAsked = true;
}

void VXRManager::showTitle(int state) const {
    if (m_title) m_title->showUiforGQT(state, 0);
}

// False also when there is no title, so it doesn't prove that somebody is logged in.
bool VXRManager::awaitsLogin() const { return m_title && !m_title->isLoggedIn(); }

void MenuScene::update(float seconds) {
    // The exchange stands first so that the flag is cleared on every frame, whatever the second
    // test says.
    if (m_isAsked.exchange(false) || m_wanted != m_state) {
        // A login still waiting on its timer belongs to the state being left and must not start in
        // the new one.
        stopTimer("login");
        ShowUI(m_wanted);
    }
    QZSsl::sharedQZSsl()->pooling();
    watchNetwork(seconds);
}

// A login is repeated until the server answers, and then goes on by itself.
void MenuScene::watchNetwork(float seconds) {
    // Comparing before and after makes the notice come and go only when the limit is crossed: 29.9
    // seconds plus 0.2 brings it up, and later frames change nothing. Once isOpen() is false the
    // count drops to 0 and the notice is removed.
    const bool wasLong = m_silentSeconds > kLoginPatience;
    m_silentSeconds = KivoSendData::isOpen("") ? m_silentSeconds + seconds : 0;
    const bool isLong = m_silentSeconds > kLoginPatience;
    if (isLong == wasLong) return;
    if (m_silenceNotice) m_silenceNotice->removeFromParent();
    m_silenceNotice = nullptr;
    if (!isLong) return;
    m_silenceNotice = make<TitleNotice>(textOf("NETWORK_DISCONNECT_RETRY"),
                                        std::vector<TitleNotice::Answer>{{textOf("SCRIPT_STR_CLOSE")}});
    add(m_silenceNotice, kNoticeZ);
}

void MenuScene::showLoginButtons(bool facebook, bool google, bool guest) {
    if (m_facebook) m_facebook->setVisible(facebook);
    if (m_google) m_google->setVisible(google);
    m_guest->setVisible(guest);
}

void MenuScene::ShowUI(int state) {
    // Must come before the switch, because loginAgain() sets m_state itself. Assigned afterwards,
    // it would differ from m_wanted, and the next update() would stop the login timer.
    m_state = state;
    showLoginButtons(false, false, false);
    if (const Notice* notice = Notice::of(state)) return showNotice(*notice);

    auto* patch = cPatchManager::getInstance();
    switch (state) {
        case eMENU_UI_LOGIN:
            showLoginButtons(true, true, true);
            showGauge(false);
            break;
        case eMENU_UI_SERVER_CHECK:
            showGauge(true);
            if (settings::number("NOTICE") == 0) showReview();
            // Zero starts the count of waiting seconds; -1 holds it.
            m_patchSeconds = 0;
            every(1, {this, &MenuScene::countPatchSeconds});
            patch->getClientInfoFileDown();
            break;
        case eMENU_UI_VERSION_CHECK:
            VXRManagerAndroid::getInstance()->setGQTState(VXRManager::kAtTitle);
            m_gauge->showStep("login_mg_03-hd", "LOADING_STATE_0");
            m_gauge->climb(0, 100, kPatchGaugeSeconds);
            // Once patched, this title doesn't patch again after another login: it loads the
            // plist, gives leave to start and goes on to the end.
            if (m_isPatched) {
                patch->loadPlist();
                bl_startGameCene = true;
                showUiforGQT(eMENU_UI_PATCH_DONE, 0);
            } else {
                CommonDataManager::getInstance()->getIsLauncher() ? patch->checkVersion() : patch->preparePatch();
            }
            break;
        case eMENU_UI_PATCH: m_gauge->showStep("login_mg_05-hd", "LOADING_STATE_5"); break;
        case eMENU_UI_PATCH_DONE:
        case eMENU_UI_GAME_START:
            removeChild(kRepatchNotice);
            // Held so that the offer to patch anew can't appear over a finished patch.
            m_patchSeconds = -1;
            m_loginFailures = 0;
            m_isPatched = true;
            m_gauge->showStep("login_mg_06-hd", "LOADING_STATE_6");
            m_gauge->stop();
            m_gauge->show(100);
            // The leave to start may come before or after this state, so it is looked for every
            // half second.
            every(0.5f, {this, &MenuScene::onGameStart});
            break;
        case eMENU_POPUP_LOGIN_FAILED:
            // Failures one to five each lead to another try after two seconds. The sixth brings
            // the notice and sets the count back, so its button grants five more quiet tries.
            if (++m_loginFailures <= kLoginTries) {
                loginAgain(2);
                break;
            }
            m_loginFailures = 0;
            showNotice({state, "SCRIPT_GAMESTART_STR16", [](MenuScene& title) { title.loginAgain(2); }});
            break;
        case eMENU_POPUP_MAINTENANCE: add(make<RWPopupServerErr>(RWPopupServerErr::kMaintenance), kNoticeZ); break;
        case eMENU_POPUP_CLAUSE:
            if (CommonDataManager::getInstance()->getIsGuestLogin()) lumoLoginReady();  // there are none to agree to
            else add(make<MenuSceneClause>(), kTermsZ);
            break;
        case eMENU_UI_GUEST_LOGIN: guestLoginProc(); break;
        case eMENU_LUMO_LOGIN_READY:
            RWLumoMain::getInstance()->createFacebookLoginBtn();
            showLoginButtons(true, true, true);
            showGauge(false);
            break;
        case eMENU_LUMO_LOGIN_START: showLoginButtons(true, false, true); break;
        default: break;
    }
}

void MenuScene::showGauge(bool visible) { m_gauge->setVisible(visible); }

void MenuScene::UpdateLoadingGauge(int percent) {
    // While the gauge climbs by time, reported percentages are dropped, or the bar would jump
    // between the two.
    if (!m_gauge->climbs()) m_gauge->show(static_cast<float>(percent));
}

// Reads everything it needs from the notice before returning and keeps no reference to it, so a
// temporary will do, as for a failed login.
void MenuScene::showNotice(const Notice& notice) {
    std::vector<TitleNotice::Answer> answers;
    const auto answer = [&](void (*pressed)(MenuScene&), const char* caption, bool isOrange) {
        // The function pointer is captured by value because the button is pressed after this call
        // has ended.
        if (pressed) answers.push_back({textOf(caption), {this, [this, pressed] { pressed(*this); }}, isOrange});
    };
    answer(notice.orange, notice.orangeCaption, true);
    answer(notice.confirmed, notice.confirmCaption, false);
    // One state's notice replaces another's; the one about the silent network is kept apart in
    // m_silenceNotice.
    if (m_notice) m_notice->removeFromParent();
    m_notice = make<TitleNotice>(textOf(notice.message, m_detail.load()), answers);
    add(m_notice, kNoticeZ);
}

// The notice stays for whoever comes back from the page.
void MenuScene::showPage(const char* key) {
    VXRManagerAndroid::getInstance()->openLaunchingUrl(key);
    // Called directly because the wanted state hasn't changed, so update() would not draw the
    // notice again.
    ShowUI(m_state);
}

// --- Logins

void MenuScene::guestLoginProc() {
    const std::string id = RWSocialUserData::GetSocialGuestID();
    if (id.empty()) return KivoSendDataUser::callGetGuestSocialID();  // its answer asks for the guest login again
    RWLumoMain::getInstance()->removeFacebookLoginBtn();
    RWSocialUserData::sharedRWSocialUserData()->loginAsGuest(id);
    // Asked for only after loginAsGuest(), since this state marks the player as logged in and
    // begins the patch.
    showUiforGQT(eMENU_UI_SERVER_CHECK, 0);
}

void MenuScene::loginAgain(float seconds) {
    showUiforGQT(eMENU_UI_INIT, 0);
    // Set by hand so that update() sees no change. A different state wanted before the time is up
    // still cancels the retry, because update() stops the "login" timer.
    m_state = eMENU_UI_INIT;
    m_isAsked = false;  // or the next frame would stop the timer
    once(seconds, {this, &MenuScene::retryGQTAuth}, "login");
}

// The platform's server tells whether the service is open; a device without a key there has only its own login.
void MenuScene::retryGQTAuth() {
    VXRManagerAndroid::getInstance()->setMenuScene(this);
    MobileKivoImplAndroid::getInstance()->initialize();
    logIn();
}

void MenuScene::guestPressed() { RWLumoMain::getInstance()->lumoGuestLoginInfoAlert(); }

void MenuScene::facebookPressed() {
    TrackingSDK::getInstance()->setAdjustEvent("LoginButtonClick", "");
    RWSocialUserData::sharedRWSocialUserData()->setLoginPlatform(RWSocialUserData::kFacebook);
    // Asked for before the login begins, so that a state set by a quick answer isn't overwritten
    // by this one.
    showUiforGQT(eMENU_LUMO_LOGIN_START, 0);
    RWLumoMain::getInstance()->lumoLogIn();
}

void MenuScene::googlePressed() {
    TrackingSDK::getInstance()->setAdjustEvent("LoginButtonClick", "");
    RWSocialUserData::sharedRWSocialUserData()->setLoginPlatform(RWSocialUserData::kGooglePlay);
    showUiforGQT(eMENU_LUMO_LOGIN_START, 0);
    RWLumoMain::getInstance()->googleLogIn();
}

// --- The patch

void MenuScene::setDownloadFileCountInfo(int files) {
    if (files > 0) m_gauge->showStep("login_mg_07-hd", "LOADING_STATE_3");
}

void MenuScene::startSplitKivoDataDownload() {
    // A second call while the layer is there does nothing; it would otherwise set the gauge back
    // to 0 and load twice.
    if (!child(kSplitDownload)) startPackage(make<SplitKivoDataDownloadLayer>(), kSplitDownload, "LOADING_STATE_3");
}

void MenuScene::startPatch() {
    if (!child(kPackagePatch)) startPackage(make<PatchLayer>(), kPackagePatch, "LOADING_STATE_1");
}

void MenuScene::startPackage(Node* download, int tag, const char* text) {
    // The climb by time ends here, as UpdateLoadingGauge() ignores the download's percentages
    // while it lasts.
    m_gauge->stop();
    m_gauge->show(0);
    m_gauge->setStatusText(textOf(text));
    add(download, 0, tag);
}

void MenuScene::showUnpacking() { m_gauge->setStatusText(textOf("LOADING_STATE_2")); }

void MenuScene::PatchComplete() {
    showUiforGQT(eMENU_UI_PATCH, 0);
    cPatchManager::getInstance()->endPlistDownload();
    TrackingSDK::getInstance()->setAdjustEvent("PlistDownloadComplete", "");
}

void MenuScene::countPatchSeconds() {
    // This relies on the order of the states: a notice state outside the two bounds would let the
    // count run on while the player reads.
    const bool waitsForPlayer = m_state >= eMENU_POPUP_SERVER_INSPECTION && m_state <= eMENU_POPUP_PATCH_MEMORY_LACK;
    // The count rises only if neither earlier test holds, so a notice pauses it without resetting
    // it. From 0, the 601st tick, after about ten minutes, brings the offer to patch anew.
    if (m_patchSeconds < 0 || waitsForPlayer || ++m_patchSeconds < kPatienceSeconds) return;
    m_patchSeconds = -1;
    if (!child(kRepatchNotice)) add(make<RWPopupServerErr>(RWPopupServerErr::kRepatch), kNoticeZ, kRepatchNotice);
}

void MenuScene::passRepatchNotice() {
    removeChild(kRepatchNotice);
    // Choosing to wait grants the full time again before the offer returns.
    m_patchSeconds = 0;
}

void MenuScene::startRepatch() {
    removeChild(kRepatchNotice);
    // The download is stopped before the data is removed, so that it doesn't write new files among
    // those being deleted.
    cPatchManager::getInstance()->stopDownloadPatchData();
    cPatchManager::getInstance()->removeAllPatchLocalData();
    VXRManagerAndroid::getInstance()->processKill();
}

void MenuScene::showPopupFaildDownlist() {
    if (child(kDownlistNotice)) return;
    // Held so that the offer to patch anew doesn't come up on top of this notice.
    m_patchSeconds = -1;
    m_gauge->stop();
    add(make<RWPopupServerErr>(RWPopupServerErr::kNoDownloadList), kNoticeZ, kDownlistNotice);
}

void MenuScene::popupFailDownlistOk() {
    // Without the notice there is nothing to confirm, so a repeated press can't start the version
    // check twice.
    if (!child(kDownlistNotice)) return;
    removeChild(kDownlistNotice);
    m_patchSeconds = 0;
    m_gauge->climb(0, 100, kPatchGaugeSeconds);
    cPatchManager::getInstance()->changeState(ePatchState_VersionCheck);
}

// Pictures of the shop's reviews, one after the other, while a new player waits.
void MenuScene::showReview() {
    if (m_review) remove(m_review);
    // Draws until the number differs from the last one, so no picture follows itself. This needs
    // at least two reviews; with a single one the loop could run forever.
    int next = m_reviewNumber;
    while (next == m_reviewNumber) next = engine::randomBetween(0, kReviews - 1);
    m_reviewNumber = next;
    m_review = addPicture(this, MakeStr("UI_Resources_Q/Image_Main/review_%d", next), part(0.5, 0.15));
    // A picture that can't be made ends the series, because only the action below calls for the
    // next one.
    if (!m_review) return;
    m_review->setOpacity(0);
    // Each picture takes 4.6 seconds: 0.3 to appear, 4 to stand and 0.3 to fade.
    m_review->run(act::sequence({act::fadeIn(0.3f), act::delay(4), act::fadeOut(0.3f),
                                 act::call({this, &MenuScene::showReview})}));
}

// --- On to the shop floor

void MenuScene::setStartGameCene(bool start) {
    // Clearing this as well lets the floor be started again after an earlier start.
    m_started = false;
    bl_startGameCene = start;
}

void MenuScene::onGameStart() {
    if (!m_started && bl_startGameCene) setStartGameScene();
}

void MenuScene::setStartGameScene() {
    if (!bl_startGameCene) return;
    // The leave is used up before the floor starts, so that a further timer tick or a second call
    // can't start another.
    bl_startGameCene = false;
    m_started = true;
    GameScene::start();
}
