/*
 * Lets the player follow, pause, resume or give up the host's download of the game's files.
 * scene() skips all this when the marker of a finished unpacking exists. Otherwise the constructor
 * builds gauge and buttons, onEnter tells the host to start, and the host's reports come back
 * through updateUi and xApkStateBranchProc. Buttons act on the host through xApkDownControl, and
 * failures and the question about giving up share one notice slot, m_notice.
 */
#include "scene/XApkDownScene.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Files.h"
#include "scene/MenuLoadingAnimation.h"
#include "scene/MenuScene.h"
#include "scene/PopupNoUnzip.h"
#include "scene/TitleArt.h"
#include "screens/hud/GameSceneUI.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"

namespace {

constexpr int kIdle = 1, kChosen = 3;  // of a button's pictures

// For example, picture("pause", kChosen) gives "Intro/phone/btn_pause3-hd".
std::string picture(const char* button, int state) { return MakeStr("Intro/phone/btn_%s%d-hd", button, state); }

}  // namespace

engine::Scene* XApkDownScene::scene() {
    if (engine::files::exists(KivoUtility::getUnzipCompleteFilePath())) return MenuScene::scene();
    auto* scene = make<engine::Scene>();
    scene->add(make<XApkDownScene>());
    return scene;
}

XApkDownScene::XApkDownScene() {
    using VXR = VXRManagerAndroid;
    add(make<MenuLoadingAnimation>());
    m_gauge = make<TitleGauge>();
    m_gauge->setStatus("login_mg_07-hd", 0.12f);
    add(m_gauge);
    m_continue = addButton("continue", 135, {this, [this] { choose(VXR::kContinue); }});
    m_pause = addButton("pause", 95, {this, [this] { choose(VXR::kPause); }});
    addButton("abort", 55, {this, &XApkDownScene::askToAbort});
    // The download starts out running, so the buttons begin as choose(kContinue) would leave them,
    // but without a word to the host, which is not started before onEnter.
    KivoUtility::initSpriteWithFile(m_continue, picture("continue", kChosen));
    m_continue->setTouchStop(true);
}

KivoSpriteTouchCallback* XApkDownScene::addButton(const char* name, float height, Callback<> pressed) {
    constexpr float kX = 590;
    auto* button = KivoSpriteTouchCallback::kivoSpriteTouchWithfileCallback(picture(name, kIdle),
                                                                            {this, [pressed] { pressed(); }});
    button->setPosition(kX, height);
    add(button);
    return button;
}

// Gauge and buttons exist since the constructor, so a report that comes as soon as the host starts
// finds them ready.
void XApkDownScene::onEnter() {
    Layer::onEnter();
    VXRManagerAndroid::getInstance()->xApkDownActivityStart();
}

// One of both is what the host does at the moment, and cannot be pressed.
void XApkDownScene::choose(VXRManagerAndroid::eXAPK_DOWN_CONTROL control) {
    // On kPause this is false: "continue" gets picture 1 and can be pressed, "pause" gets picture
    // 3 and cannot. Abort never comes through here.
    const bool runs = control == VXRManagerAndroid::kContinue;
    KivoUtility::initSpriteWithFile(m_continue, picture("continue", runs ? kChosen : kIdle));
    KivoUtility::initSpriteWithFile(m_pause, picture("pause", runs ? kIdle : kChosen));
    m_continue->setTouchStop(runs);
    m_pause->setTouchStop(!runs);
    VXRManagerAndroid::getInstance()->xApkDownControl(control);
}

void XApkDownScene::updateUi(int percent) { m_gauge->show(static_cast<float>(percent)); }

void XApkDownScene::xApkStateBranchProc(int state) {
    static constexpr struct {
        int state;
        const char *what, *help;
    } kFailures[] = {{2, "STR_XAPK_DOWNLOAD_EXC_SD_01", "STR_XAPK_DOWNLOAD_EXC_SD_02"},
                     {3, "STR_XAPK_DOWNLOAD_EXC_SD_03", "STR_XAPK_DOWNLOAD_EXC_SD_04"},
                     {4, "STR_XAPK_DOWNLOAD_EXC_NET_01", "STR_XAPK_DOWNLOAD_EXC_NET_02"},
                     {7, "STR_XAPK_DOWNLOAD_EXC_ETC_03", "STR_INQUIRY_DEVELOPER"}};
    // State 3, for example, shows the texts SD_03 and SD_04 on two lines, and its callback ends
    // the game. States that are not in the table show nothing.
    for (const auto& failure : kFailures) {
        // One notice at a time: a failure reported while another notice or the question is open is
        // dropped, not queued.
        if (failure.state != state || m_notice) continue;
        auto* notice = make<PopupNoUnzip>(textOf(failure.what) + "\n" + textOf(failure.help),
                                          Callback<>{this, &XApkDownScene::abort});
        m_notice = notice;
        add(notice, Z::top);
    }
}

void XApkDownScene::askToAbort() {
    if (m_notice) return;
    auto* question =
        make<PopupNoUnzip>(textOf("STR_XAPK_DOWNLOAD_ABORT"), Callback<>{this, &XApkDownScene::abort}, true);
    // Kept in the same slot as the failures, so pressing the button again does not stack a second
    // question.
    m_notice = question;
    add(question, Z::top);
}

// Without its files there is no game; the next start begins the download anew.
void XApkDownScene::abort() {
    // The host must hear of it first, as nothing can be told once the process is gone.
    VXRManagerAndroid::getInstance()->xApkDownControl(VXRManagerAndroid::kAbort);
    VXRManagerAndroid::getInstance()->processKill();
}

static TourStop stop{"package download", [] {
                         auto* hud = KivoUtility::getGameSceneUI();
                         auto* download = make<XApkDownScene>();
                         if (hud) hud->add(download, Z::top);
                         return hud ? download : nullptr;
                     }};

// The callback is empty here, so that answering the question during the tour does not kill the
// process.
static TourStop question{"giving up the download", [] {
                             auto* hud = KivoUtility::getGameSceneUI();
                             auto* notice = make<PopupNoUnzip>(textOf("STR_XAPK_DOWNLOAD_ABORT"), Callback<>{}, true);
                             if (hud) hud->add(notice, Z::top);
                             return hud ? notice : nullptr;
                         }};
