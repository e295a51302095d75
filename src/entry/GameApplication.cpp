/*
 * Hooks the game into the engine's events, shows the logo scene and carries the game through its
 * stays in the background. Going there pauses the music, saves and collects the tables' gold;
 * coming back resumes the music and asks the server for fresh data. m_wasInBackground links the
 * two halves.
 */
#include "entry/GameApplication.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "data/CommonDataManager.h"
#include "engine/App.h"
#include "engine/Audio.h"
#include "engine/Settings.h"
#include "engine/Texture.h"
#include "engine/TouchDispatcher.h"
#include "map/furniture/CFurnitureMng.h"
#include "network/KivoSendData.h"
#include "scene/RWGameLogoScene.h"
#include "scene/WayOut.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/QuickTaps.h"

GameApplication* GameApplication::getInstance() {
    static GameApplication* const application = new GameApplication;
    return application;
}

void GameApplication::start() {
    engine::App& app = engine::app();
    app.showFrameRate(CommonDataManager::getInstance()->getIsFPS());
    app.setFrameInterval(engine::kFrame);
    app.onBackground({this, &GameApplication::wentToBackground});
    app.onEnd({this, &GameApplication::takeInMoney});
    app.onForeground({this, &GameApplication::cameToForeground});
    app.onBackKey(&tapWayOut);
    engine::touches().setWindowOf(&windowOf);
    // The handlers are registered before the first scene is put up, so they are in place once it
    // runs.
    engine::replaceScene(RWGameLogoScene::scene());
}

void GameApplication::wentToBackground() {
    engine::audio::pauseMusic();
    engine::textures().dropUnused();
    m_wasInBackground = true;
    FournitureMissionDataManager::getInstance()->saveSkipData();
    PackageItemDataManager::getInstance()->savePackageImageData();
    takeInMoney();  // the phone may end what lies in the background
}

// The tables forget their guests when the game ends.
void GameApplication::takeInMoney() {
    // Without a game scene there is no floor with tables, so nothing is collected.
    if (KivoUtility::getGameScenePtr()) CFurnitureMng::sharedMng()->allTableRemoveGoldIcon();
}

void GameApplication::cameToForeground() {
    // A return counts only after a matching wentToBackground(), and the flag is cleared before the
    // early exits below, so a return during the logo is not made up for later.
    if (!m_wasInBackground) return;
    m_wasInBackground = false;
    const Scene* scene = engine::runningScene();
    if (!scene || scene->child(RWGameLogoScene::kTag)) return;
    if (engine::settings::text("OPTION_BGM") == "true") engine::audio::resumeMusic();
    if (!KivoUtility::getGameScenePtr()) return;

    // While this is set, the floor is locked at once, and its waiting mark comes late.
    auto* player = PlayerNotes::sharedData();
    auto* money = PlayerMoney::sharedData();
    // Must be set before the first request below and cleared after the last one, since it applies
    // to the requests started in between. An early return added here would leave it set.
    player->foregroundLock = true;
    KivoSendDataUser::callGetServerTime();
    if (!isVisiting()) KivoSendData::callAppEnterForeground();
    // AP is asked for only with a valid user id and while some is lacking: 5 of 10 sends the
    // request, 10 of 10 does not.
    if (PlayerLogin::sharedData()->userID() >= 0 && money->getM_AP() < money->getM_APlimit())
        KivoSendDataUser::callUpdateApData();
    player->foregroundLock = false;
}
