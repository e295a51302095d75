// How the floor is cleared: for another shop, for the title, and at its end.
#include "commands/account/KivoSendDataUser.h"
#include "core/KivoSoundManager.h"
#include "core/Lasting.h"
#include "data/cKivoPlistManager.h"
#include "engine/Texture.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/CTileMng.h"
#include "map/DecoPop.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/AStar.h"
#include "map/people/FSMUtil.h"
#include "network/CallBackFuncManager.h"
#include "network/KivoSendData.h"
#include "scene/GameSceneTouch.h"
#include "scene/MenuScene.h"
#include "scene/RWGameLogoScene.h"
#include "scene/Visit.h"
#include "scene/cPatchManager.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/farm/UIFarmRemainTime.h"
#include "screens/games/CleaningController.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "state/quests/QuestBook.h"
#include "state/quests/StoryDataManager.h"
#include "ui/dialogs/CommonAlertPopup.h"

namespace {

// Takes the shop apart in layers. clearFloor() removes people, furniture and tiles, and is shared
// by a visit to a friend, the return to the title and the restart. forgetPlayer() goes further and
// drops the player's own data, which a visit must keep. It also marks the scene as kLeaving, by
// which the destructor knows that this has been done.
constexpr int kSounds = 50;
constexpr int kOnTheWay = 1;                       // of the loading screen

}  // namespace

GameScene::~GameScene() {
    startDying();
    DeleteStateBalloonForce();
    if (sInstance != this) return;                 // it never came on stage
    // The limit is exclusive: effects 0 to 49 are unloaded.
    for (int sound = 0; sound < kSounds; ++sound) KivoSoundManager::getInstance()->unloadEffectIdx(sound);
    // After a way to the title the player is forgotten already, and the data may by now belong to
    // the next login. Doing it again here would wipe that. After gotoLogoScene() alone it is still
    // to be done.
    if (m_gameState != kLeaving) forgetPlayer();
    sInstance = nullptr;
}

// Everybody and everything that belongs to the shop on show.
void GameScene::clearFloor() {
    cPatchManager::getInstance()->removeAllReserveDownload();
    cPatchManager::getInstance()->resetDownloadCountCheck();
    finishCleaning();
    DeleteAllFurnitureBubble();
    deleteAllPlayer();
    forgetShopOnShow();
    AStar::resetMapInfo();
    FSMUtil::initPathData();
    CFurnitureMng::sharedMng()->removeUnusableSign();
    if (m_decoPop) m_decoPop->points()->removeAllDecoFurnitures();
    m_isometricManager->deleteTiles();
    m_isometricManager->removeBgBuildingAll();
    removeShopFurniture();
    m_isometricManager->deleteShopFurnitures();
    m_isometricManager->MapDataInit();
}

void GameScene::removeShopFurniture() {
    // A copy of the list, so that removing a piece cannot upset the loop if the manager's own list
    // changes. It runs from the last piece to the first and skips empty places.
    const std::vector<Ptr<Furniture>> pieces = CFurnitureMng::sharedMng()->getM_furnitureObjectIDList();
    for (auto piece = pieces.rbegin(); piece != pieces.rend(); ++piece)
        if (*piece) m_isometricManager->removeFurnitureProcessing(*piece);
}

// --- To a friend, and back home

void GameScene::processForVisitingFriend() {
    m_gameUI->BackToGameFromFriendList(true);
    m_gameUI->hideFriendListQuick();               // it shows the neighbours of the host who is left
    closeWindowsOfShop();
    KivoGameData& player = *KivoGameData::sharedData();
    // From here isLeavingShop() holds, and gameLoop() plays no further stage until mapReadyProc()
    // clears the flag for the next shop.
    player.sceneChangePending = true;
    player.delFarmDragObject(2);
    closeFarmRemainTime();
    UIMain* hud = m_gameUI->getUIMain();
    if (player.getM_mapArea() == CIsometricMap::kFarm && hud) hud->onBtnAreaChange();
    m_isometricManager->delExpandAndFence(m_isometricManager->m_focusedFloor);
    clearFloor();
    m_gameUI->showLoadingUI(kOnTheWay);
    KivoSendDataUser::callFriendInit();
    // Comes after clearFloor(), since textures still held by sprites of the old shop would not
    // count as unused.
    engine::textures().dropUnused();
}

bool GameScene::isLeavingShop() const {
    // The flag alone is not enough: it stays set while the next shop gets ready, and that is
    // arriving, not leaving.
    return m_gameState == kPlaying && KivoGameData::sharedData()->sceneChangePending;
}

// --- To the title

void GameScene::BackToMenuScene() {
    leaveForTitle();
    engine::replaceScene(MenuScene::scene());
    // Set after leaveForTitle(), which removes the shared player data and would lose the flag with
    // them.
    KivoGameData::sharedData()->setIsReturnMenuScene(true);
}

void GameScene::BackToMenuSceneLogin() {
    leaveForTitle();
    engine::replaceScene(MenuScene::resetScene());
}

void GameScene::leaveForTitle() {
    clearFloor();
    m_isometricManager->RemoveSpriteAllTileFurniture(true);
    CFurnitureMng::sharedMng()->furnitureInit();
    forgetPlayer();
    cKivoPlistManager::GetInstance()->init();
    engine::textures().dropUnused();
}

// The next one who logs in finds nothing of him.
void GameScene::forgetPlayer() {
    m_gameState = kLeaving;
    KivoSoundManager::getInstance()->StopSoundBGM();
    PopupManager::getInstance()->removeAllPopupWindow();
    forgetAll(Until::floorEnds);
    KivoSendData::forget();
    KivoGameData::removesharedData();
}

void GameScene::deleteInfo() {
    CallBackFuncManager::getInstance()->ClearFunc();
    // Makes gameStageProc() start the opening story again the next time a shop is played.
    StoryDataManager::getInstance()->setIsEndOpening(false);
    QuestBook::getInstance()->ClearQuestState();
    KivoGameData::sharedData()->DeleteGameTimer();
    clearFloor();
    CTileMng::sharedMng()->removeBatchNodeBackground();
    engine::textures().dropUnused();
}

// The title logs in as soon as it is made: what is forgotten later would take that along.
void GameScene::gotoMenuScene() {
    // Read before forgetPlayer() removes the object that holds it, then written into the new one
    // before the title is made.
    const bool cameBack = KivoGameData::sharedData()->getIsReturnMenuScene();
    forgetPlayer();
    KivoGameData::sharedData()->setIsReturnMenuScene(cameBack);
    engine::replaceScene(MenuScene::scene());
}

void GameScene::gotoLogoScene() { engine::replaceScene(RWGameLogoScene::scene()); }
