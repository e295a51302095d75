// The loading screen. It covers map and HUD until the player begins with a tap.
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "entry/LumoLink.h"
#include "map/GameScene.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuLoadingAnimation.h"
#include "scene/TitleArt.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/hud/GameSceneUI.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerVisit.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"

namespace {

// Well above kZ of the HUD, so that the screen covers it.
constexpr int kLoadingZ = 434;
constexpr int kToAFriend = 1;                      // a mode
constexpr int kStartSound = 128;

// The anchor lies at the right edge, so texts of different length all end at x 630 and grow to the
// left.
void addSmall(Node* screen, const std::string& text, float y) {
    addText(screen, text, points(630, y),
            {.size = 8,
             .color = {255, 247, 229, 255},
             .outline = 1,
             .outlineColor = {123, 85, 48, 255},
             .anchor = {1, 0.5f}});
}

}  // namespace

void GameSceneUI::showLoadingUI(int mode) {
    if (m_loading) m_loading->removeFromParent();
    // The message was a child of the screen just removed, and must not be touched again.
    m_touchMessage = nullptr;
    m_loading = make<Layer>();
    // Taps count from the start, but loadingAnimationTouched ignores them until the message has
    // been shown.
    m_loading->setTouchHandler({.began = {this, [this](Touch&) { return loadingAnimationTouched(), true; }}});
    if (mode == kToAFriend) {
        addPicture(m_loading, "UI_Resources_Q/Image_Main/Rivivoz_A_Title_with_Title", points(0, 0), {0, 0});
    } else {
        m_loading->add(make<MenuLoadingAnimation>());
        addSmall(m_loading, "Version " + VXRManagerAndroid::getInstance()->getClientVersion(), 10);
        addSmall(m_loading, "Server " + textOf("QZ_SERVER_NAME"), 20);
    }
    m_gauge = make<TitleGauge>();
    m_gauge->showStep("login_mg_04-hd", "LOADING_STATE_4");
    m_loading->add(m_gauge);
    m_scene->add(m_loading, kLoadingZ, kLoadingTag);
    m_isLoadingShown = true;
    // It moves by itself until the floor tells how far it is.
    mode == kToAFriend ? m_gauge->climb(0, 100, 0.22f) : m_gauge->climb(0, 10, 0.6f);
}

void GameSceneUI::UpdateLoadingGauge(float percent) {
    if (!m_gauge) return;
    // Ends the climb, which would otherwise go on changing the value shown next.
    m_gauge->stop();
    m_gauge->show(percent);
}

void GameSceneUI::createTouchMessage() {
    removeTouchMessage();
    m_isTouchMessageShown = true;
    // Set even without a loading screen. From here on hideLoadingUI clears the screen at once and
    // no longer waits for a tap.
    m_isTouchMessagePending = false;
    if (!m_loading) return;
    m_gauge->setVisible(false);
    m_touchMessage = addPicture(m_loading, "UI_Resources_Q/Image_etc/bg_touch", points(144, 18), {0, 0});
    if (m_touchMessage)
        addText(m_touchMessage, textOf("STR_LOADING_ENDED"), part(0.5, 0.48),
                {.size = 12, .color = engine::kWhite, .outline = 1, .outlineColor = {166, 124, 82, 255}});
}

// Takes away the picture but leaves m_isTouchMessageShown alone; loadingAnimationTouched and
// RemoveSpritesLoading clear that.
void GameSceneUI::removeTouchMessage() {
    if (m_touchMessage) m_touchMessage->removeFromParent();
    m_touchMessage = nullptr;
}

void GameSceneUI::hideLoadingUI(bool onlyClearFlag) {
    // The exchange lets one call through for each showLoadingUI. With onlyClearFlag the screen
    // itself stays up.
    if (!std::exchange(m_isLoadingShown, false) || onlyClearFlag) return;
    // The first time the player begins with a tap; on later ways the shop opens by itself.
    if (!m_isTouchMessagePending) return RemoveSpritesLoading();
    removeTouchMessage();
    // If the intro has been shown by the end of this second, that counts as the player's tap. It
    // takes effect only if the message is up by then.
    once(1, {this, [this] {
                 if (std::exchange(m_scene->m_introShown, false)) loadingAnimationTouched();
             }}, "intro");
}

void GameSceneUI::loadingAnimationTouched() {
    // The notice is tested first, so a tap made while one is open does not use up the flag. Taking
    // the flag keeps a second tap from repeating the sound and the removal.
    if (m_scene->child(Tag::notice) || !std::exchange(m_isTouchMessageShown, false)) return;
    playSound(kStartSound);
    once(0.3f, {this, &GameSceneUI::RemoveSpritesLoading});
}

// Both ways out end here, by tap or straight from hideLoadingUI. Gauge and message are children of
// the screen, so their pointers are dropped with it. Due alerts open before the HUD slides in, and
// not on a visit.
void GameSceneUI::RemoveSpritesLoading() {
    if (m_loading) m_loading->removeFromParent();
    m_loading = nullptr;
    m_gauge = nullptr;
    m_touchMessage = nullptr;
    m_isTouchMessageShown = false;
    m_isLoadingDone = true;
    if (!isVisiting()) {
        if (m_scene->isEventSystemAlertDue()) m_scene->showEventSystemAlert();
        if (!m_isEventNoticeClosed && KivoUtility::CheckEventNoticShow())
            PopupManager::getInstance()->pushPopupOneButton(PopupManager::kEventNotice);
    }
    startAction();
    showUserPhoto(nullptr);
    PlayerClock::sharedData()->setTouchTheLastTime();
    // An intro that is playing keeps the shop music from starting here.
    if (!m_scene->m_playsIntro) KivoSoundManager::getInstance()->PlaySoundBGM_Game();
    m_scene->setOpeningCrow();
    LumoLink::getInstance()->floorOpened();
}
