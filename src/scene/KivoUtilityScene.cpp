/*
 * Lets code anywhere reach the shop floor, the title and the main UI without keeping pointers to
 * them. The lookups start from the running scene and find their node by tag, so they give null
 * while another scene runs, and the calls built on them then do nothing or return false, 0 or
 * null. Further helpers leave for the logo scene, play effects with the floor's timing, send the
 * player's photo and decide whether the event notice is due.
 */
#include "core/KivoUtilityScene.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "scene/PromotionImgDownWoker.h"
#include "scene/RWGameLogoScene.h"
#include "scene/cPatchManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/StoredValues.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerOffers.h"
#include "state/staff/ClerkInven.h"
#include "ui/UIBasePopup.h"

namespace {

// T must have a kTag, and its node must have been added to the scene under it, as
// MenuScene::scene() does. Look the node up again for each use instead of storing it, since the
// running scene can change.
template <class T>
T* inRunningScene() {
    const engine::Scene* scene = engine::runningScene();
    return scene ? scene->child<T>(T::kTag) : nullptr;
}

}  // namespace

GameScene* KivoUtility::getGameScenePtr() { return inRunningScene<GameScene>(); }

Node* KivoUtility::floorNode() { return getGameScenePtr(); }

MenuScene* KivoUtility::getMenuScene() { return inRunningScene<MenuScene>(); }

// The title asked for here is the one registered with VXRManagerAndroid, not the one in the
// running scene. While one is registered there the answer is false, even with a floor running.
bool KivoUtility::isInShop() { return getGameScenePtr() && !VXRManagerAndroid::getInstance()->getMenuScene(); }

GameSceneUI* KivoUtility::getGameSceneUI() {
    const GameScene* floor = getGameScenePtr();
    return floor ? floor->getGameUI() : nullptr;
}

UIMain* KivoUtility::getUIMain() {
    const GameSceneUI* hud = getGameSceneUI();
    return hud ? hud->getUIMain() : nullptr;
}

// 0 is also the answer without a floor, so a caller can't tell that from a floor whose state is 0.
int KivoUtility::getGamePopupState() {
    const GameScene* floor = getGameScenePtr();
    return floor ? floor->getGamePopupState() : 0;
}

void KivoUtility::setGamePopupState(int state, bool, bool, bool) {
    engine::log(MakeStr(">> _nGamePopupState = %d", state));
    if (GameScene* floor = getGameScenePtr()) floor->setGamePopupState(state);
}

// Wider than isFloorOpen(): a floor being decorated counts as playing here, and only one being
// left does not.
bool KivoUtility::IsGamePlaying() {
    const GameScene* floor = getGameScenePtr();
    return floor && floor->getGameState() != GameScene::kLeaving;
}

bool KivoUtility::isFloorAtRest() {
    const GameScene* floor = getGameScenePtr();
    return floor && !floor->isNetworkLocked() && !floor->getM_gameDeco();
}

bool KivoUtility::isFloorOpen() {
    const GameScene* floor = getGameScenePtr();
    return floor && floor->getGameState() == GameScene::kPlaying;
}

void KivoUtility::setNetworkLock(bool on) {
    if (GameScene* floor = getGameScenePtr()) floor->setNetworkLock(on);
}

void KivoUtility::setCurrentBaseLayer(KivoBaseLayer* layer) {
    if (GameScene* floor = getGameScenePtr()) floor->setCurrentBaseLayer(layer);
}

bool KivoUtility::isMapLayerShown() {
    const GameScene* floor = getGameScenePtr();
    return floor && floor->getLayerMap()->isVisible();
}

// Without a playing floor the node is not added and the caller isn't told.
void KivoUtility::addToGameScene(Node* node, int z, int tag) {
    if (IsGamePlaying()) getGameScenePtr()->add(node, z, tag);
}

// The caller gives up its reference whether or not the node found a parent, and must not release
// it again.
void KivoUtility::addToGameSceneWithAutorelease(Node* node, int z, int tag) {
    if (!node) return;
    addToGameScene(node, z, tag);
    node->autorelease();
}

bool KivoUtility::isPopupFromTagInGameScene(int tag) {
    const GameScene* floor = getGameScenePtr();
    return floor && floor->child(tag);
}

void KivoUtility::ShowMainUI() {
    const GameScene* floor = getGameScenePtr();
    // The main UI stays away while the player decorates; hideMainUI() has no such condition.
    if (floor && floor->getGameState() != GameScene::kDecorating && floor->getGameUI())
        floor->getGameUI()->showMainUI();
}

void KivoUtility::HideMainUI() {
    if (GameSceneUI* hud = getGameSceneUI()) hud->hideMainUI();
}

// A request to hide with popupCount at 0 is ignored, whereas one to show goes through and tells
// the floor, even if the map was visible already.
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

void KivoUtility::gotoLogoScene(bool resetPatchVersion) {
    // The stored version is zeroed before the patch manager initialises its own and before the
    // scene changes. The title's notice for a lost server comes this way.
    if (resetPatchVersion) {
        engine::settings::set("PatchVersion", 0);
        cPatchManager::getInstance()->initPatchVersion();
    }
    engine::replaceScene(RWGameLogoScene::scene());
}

Sprite* KivoUtility::spriteFrameOnMap(const std::string& key) {
    const GameScene* floor = getGameScenePtr();
    if (!floor) return nullptr;
    const auto [frames, seconds, pause] = floor->getEffectInfoMap(key);
    // An effect with no frames gives null instead of an empty animation.
    return frames > 0 ? spriteFramePlay(key, static_cast<int>(frames), seconds, pause) : nullptr;
}

void KivoUtility::setSpriteFrameOnMap(Sprite* sprite, const std::string& key) {
    const GameScene* floor = getGameScenePtr();
    if (!sprite || !floor) return;
    // The old animation has to end first, or both would go on changing the same sprite's frames.
    sprite->stopActions();
    const auto [frames, seconds, pause] = floor->getEffectInfoMap(key);
    playSpriteFrames(sprite, key, static_cast<int>(frames), seconds, pause);
}

void KivoUtility::userPhotoSendSocial(const std::string& file, int isPath) {
    // A nonzero isPath means that `file` is already a whole path. With 0, "a.png" becomes the root
    // path followed by "/cache/userPhoto/a.png". A file that reads as empty is not sent.
    const std::string path = isPath ? file : getRootPath(true) + "/cache/userPhoto/" + file;
    const std::string photo = engine::files::read(path);
    if (!photo.empty()) KivoSendDataSocial::callSaveUserPhoto(base64Of(photo), isPath);
}

int KivoUtility::CheckEventNoticShow() {
    constexpr const char *kHidden = "TodayBlindEventNotice", *kSince = "TodayDate";
    auto* state = PlayerClock::sharedData();
    // The wish to hide the notice holds only for the day stored with it. On the first call on
    // another day the flag is cleared and flushed, and the notice state counts again.
    if (engine::settings::flag(kHidden)) {
        if (engine::settings::text(kSince) == state->getM_sYYMMDD()) return 0;
        engine::settings::set(kHidden, false);
        engine::settings::flush();
    }
    return PlayerOffers::sharedData()->eventNoticeState;
}

bool KivoUtility::isPromotionFile() {
    const std::string& path = PromotionImgDownWoker::sButtonImgPath;
    return !path.empty() && engine::files::exists(path);
}

Sprite* KivoUtility::makePromotionSprite() {
    return isPromotionFile() ? spriteWithFileAbsolute(PromotionImgDownWoker::sButtonImgPath) : nullptr;
}

std::string KivoUtility::getUnzipCompleteFilePath() {
    // The client version is part of the name, so a new client doesn't take an older one's file for
    // its own.
    return engine::files::writablePath() + VXRManagerAndroid::getInstance()->getClientVersion() + ".dat";
}

int KivoUtility::myCharacterGender() {
    const auto& clerks = ClerkInven::getInstance()->clerkList();
    // The first clerk in the list decides; an empty list gives 0.
    return clerks.empty() ? 0 : clerks.front()->m_sex;
}
