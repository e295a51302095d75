// The open scenes: where the shop floor is, and what is put on it.
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "engine/Settings.h"
#include "scene/GameScene.h"
#include "scene/GameSceneUI.h"
#include "scene/MenuScene.h"
#include "scene/RWGameLogoScene.h"
#include "scene/cPatchManager.h"
#include "screens/hud/UIMain.h"
#include "ui/UIBasePopup.h"

namespace {

// Finds the scene's child by the tag its class declares, so T needs a kTag and must be added to
// the running scene under it.
template <class T>
T* inRunningScene() {
    const engine::Scene* scene = engine::runningScene();
    return scene ? scene->child<T>(T::kTag) : nullptr;
}

}  // namespace

GameScene* KivoUtility::getGameScenePtr() { return inRunningScene<GameScene>(); }

// The conversion stands here because the header only declares GameScene, and findOnFloor needs no
// more than a Node.
Node* KivoUtility::floorNode() { return getGameScenePtr(); }

MenuScene* KivoUtility::getMenuScene() { return inRunningScene<MenuScene>(); }

GameSceneUI* KivoUtility::getGameSceneUI() {
    const GameScene* floor = getGameScenePtr();
    return floor ? floor->getGameUI() : nullptr;
}

UIMain* KivoUtility::getUIMain() {
    const GameSceneUI* hud = getGameSceneUI();
    return hud ? hud->getUIMain() : nullptr;
}

int KivoUtility::getGamePopupState() {
    const GameScene* floor = getGameScenePtr();
    return floor ? floor->getGamePopupState() : 0;
}

// The three flags have no effect. The state is logged even when there is no floor to take it.
void KivoUtility::setGamePopupState(int state, bool, bool, bool) {
    engine::log(MakeStr(">> _nGamePopupState = %d", state));
    if (GameScene* floor = getGameScenePtr()) floor->setGamePopupState(state);
}

bool KivoUtility::IsGamePlaying() {
    const GameScene* floor = getGameScenePtr();
    return floor && floor->getGameState() != GameScene::kLeaving;
}

// While the floor is leaving, the node is not added, though the floor can still be found.
void KivoUtility::addToGameScene(Node* node, int z, int tag) {
    if (IsGamePlaying()) getGameScenePtr()->add(node, z, tag);
}

// The node is added before autorelease() gives up the caller's reference, so the floor already
// holds its own by then. The caller must not release it again.
void KivoUtility::addToGameSceneWithAutorelease(Node* node, int z, int tag) {
    if (!node) return;
    addToGameScene(node, z, tag);
    node->autorelease();
}

bool KivoUtility::isPopupFromTagInGameScene(int tag) {
    const GameScene* floor = getGameScenePtr();
    return floor && floor->child(tag);
}

// Does nothing while the player decorates; HideMainUI has no such condition.
void KivoUtility::ShowMainUI() {
    const GameScene* floor = getGameScenePtr();
    if (floor && floor->getGameState() != GameScene::kDecorating && floor->getGameUI()) floor->getGameUI()->showMainUI();
}

void KivoUtility::HideMainUI() {
    if (GameSceneUI* hud = getGameSceneUI()) hud->hideMainUI();
}

// Showing needs no popup count, so a hidden map can be brought back at any time. mapShownAgain()
// comes after the layer is visible, and also runs when it was visible before.
void KivoUtility::showMapLayer(bool show) {
    GameScene* floor = getGameScenePtr();
    // The map is hidden only while a popup covers it.
    if (!floor || !floor->getLayerMap() || (!show && UIBasePopup::popupCount == 0)) return;
    floor->getLayerMap()->setVisible(show);
    if (show) floor->mapShownAgain();
}

bool KivoUtility::getIsRenderGameSceneCharacter() {
    const GameScene* floor = getGameScenePtr();
    return floor && floor->getIsRenderGamesceneCharacter();
}

void KivoUtility::setIsRenderGameSceneCharacter(bool on) {
    if (GameScene* floor = getGameScenePtr()) floor->setIsRenderGamesceneCharacter(on);
}

// The stored version becomes 0 before initPatchVersion() is called, and both are done before the
// logo scene replaces this one. Keep this order.
void KivoUtility::gotoLogoScene(bool resetPatchVersion) {
    if (resetPatchVersion) {
        engine::settings::set("PatchVersion", 0);
        cPatchManager::getInstance()->initPatchVersion();
    }
    engine::replaceScene(RWGameLogoScene::scene());
}

// No thread is started. The closure runs later, so what it captures must live until then.
void KivoUtility::addThread(std::function<void()> closure) { engine::scheduler().onMainThread(std::move(closure)); }
