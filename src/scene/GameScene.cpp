// How the floor comes on stage, and loads the shop.
#include "map/GameScene.h"

#include <malloc.h>

#include <limits>

#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "core/KivoSoundManager.h"
#include "core/News.h"
#include "data/effects/BgAniDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "engine/Settings.h"
#include "engine/TouchDispatcher.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/AStar.h"
#include "map/people/BakingManager.h"
#include "map/people/DessertManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/PlayZoneManager.h"
#include "network/KivoSendData.h"
#include "platform/TrackingSDK.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/GameSceneTouch.h"
#include "screens/friends/CareManager.h"
#include "screens/friends/PopupCreateNickname.h"
#include "screens/games/CleaningController.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/notices/GameSceneNotice.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/NoticeDataManager.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/StoryDataManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"

namespace settings = engine::settings;

namespace {

// The effects load over 50 / 5 = 10 calls of `preloadSound`, a few at a time, so that the loading
// screen can still be drawn in between.
constexpr int kSounds = 50, kSoundsEachFrame = 5;   // effects to load before play begins
constexpr float kSoundsFrom = 10, kWhole = 100;     // percent of the loading gauge
constexpr int kPhotoSize = 42;
constexpr int kNotAgainToday = 2;                   // what the notice board leaves in the settings

// Before play begins: afterwards it would stand in the player's way.
void openNoticeBoard(const GameScene& floor) {
    // May be called repeatedly, since news of changed notices leads here too: an open board is not
    // opened twice, an empty list opens nothing, and once loading is done the call does nothing.
    if (floor.getGameUI()->isLoadingDone() || floor.child(Tag::notice) ||
        NoticeDataManager::getInstance()->getNoticeList().empty())
        return;
    openPopup(new GameSceneNotice(false), {.tag = Tag::notice, .move = tUiMove::fromRight});
}

}  // namespace

GameScene* GameScene::sInstance = nullptr;

// Builds the stage from the back to the front: plain layer and earth at depth 0, the map at 1, the
// floor with its screens at 3. The scene replaces the running one as the last step, when the floor
// is fully set up.
void GameScene::start() {
    engine::Scene* stage = scene();
    stage->add(make<engine::Layer>(), 0, kPlainTag);
    constexpr Color kEarth{88, 58, 38, 255};
    stage->add(make<engine::ColorLayer>(kEarth), 0);  // around the cellar
    stage->add(make<engine::Layer>(), 1, kMapTag);
    auto* floor = make<GameScene>();
    floor->init();
    stage->add(floor, 3, kTag);
    // Has to follow both `add` calls for the map layer and the floor: `initVariable` asks the
    // floor's parent for the child tagged `kMapTag`, and before that the floor has no parent.
    floor->initVariable();
    engine::replaceScene(stage);
}

// The part of the set-up that needs no parent yet. It puts the player's notes back to a state with
// nobody selected, touched or dragged and no friend visited, because those notes are shared
// objects that outlive a floor. Then it shows the loading screen.
void GameScene::init() {
    if (KivoSoundManager::wantsMusic()) {
        m_playsMusic = true;
        KivoSoundManager::getInstance()->PlaySoundOpeningBGM(true);
    }
    PlayerNotes& player = *PlayerNotes::sharedData();
    PlayerVisit::sharedData()->visitsFriend = false;
    player.setCurSelcharac(-1);
    player.setCharacTouch(false);
    player.setCharacDrag(false);
    KivoRuleData::sharedData()->initData();
    m_gameUI = make<GameSceneUI>(this);
    add(m_gameUI, GameSceneUI::kZ, GameSceneUI::kTag);
    m_gameUI->showLoadingUI();
}

void GameScene::initVariable() {
    sInstance = this;
    m_isStarting = true;
    setUpdating(true);
    scheduleStateBalloon();
    setEffectInfoMap();

    // Comes before the scale and the touch ground, which both use `m_layerMap`; that is null until
    // the map layers exist.
    createMapLayers(parent()->child(kMapTag));
    m_layerMap->setScale(kDefaultScale);
    engine::touches().setGround(m_layerMap);
    initMap();
    m_gameSceneTouch = Ptr<GameSceneTouch>::adopt(new GameSceneTouch(this));
    setFloorTouchHandler({.began = {this, &GameScene::onTouchBegan},
                          .moved = {this, &GameScene::onTouchMoved},
                          .ended = {this, &GameScene::onTouchEnded},
                          .cancelled = {this, &GameScene::onTouchCancelled}});
    setTouchHandler({.began = {this, &GameScene::wakeHud}, .priority = std::numeric_limits<int>::min()});
    // The manager is initialised with this floor before the map gets hold of it, so the map is not
    // handed a half-built one.
    m_charManager = Ptr<GCharacterManager>::adopt(new GCharacterManager);
    m_charManager->init(this);
    m_isometricManager->setCharacterManager(m_charManager);
    PlayerClock::sharedData()->CreateMentTimer();
}

// Ends the starting phase and asks the server for the game. The state becomes `kInitSent` before
// the request leaves, so whatever handles the answer finds it already set. The deco points are
// made here too, long before `processAfterLoadFurniture` fills them.
void GameScene::sendInit() {
    m_isStarting = false;
    m_gameUI->initWithScene();
    setDecoPop();
    m_gameState = kInitSent;
    KivoSendDataUser::callGameInit(RWSocialUserData::ownMember());
}

void GameScene::setDecoPop() { m_decoPop = make<DecoPop>(); }

// --- The new player

void GameScene::downloadCompleteLoadResourceNewUser() {
    m_gameUI->removeTouchMessage();
    openPopup(new PopupCreateNickname, {.tag = Tag::question});
}

// --- The shop's pictures are here

void GameScene::initAfterDBLoad() {
    // Brings up the ground floor: tiles, then furniture, then drawing, then the bubbles and signs
    // that lie over the pieces. A new player gets the tiles but no furniture step; the background,
    // the state change and the gauge follow for both.
    KivoCallBackUser::callSeverAfterLoadResource();
    processAfterLoadTile(0);
    if (!m_isNewUser) {
        processAfterLoadFurniture(0);
        m_isometricManager->m_focusedFloor = 0;
        drawFloor(0);
        DeleteAllFurnitureBubble();
        CFurnitureMng::sharedMng()->arrangeAllChairFurniture();
        CFurnitureMng::sharedMng()->arrangeAllTableFurniture();
        UpdateMtrlFurnitureBubble();
        if (!isVisiting()) CFurnitureMng::sharedMng()->setUnusableSign();  // over what is drawn only now
    }
    // After the furniture, because `createBgAni` asks whether the shop has a boat and runs its
    // body once.
    createBgAni();
    m_gameState = kMapReady;
    malloc_trim(0);  // what loading needed goes back, while the loading screen still hides the pause
    m_gameUI->UpdateLoadingGauge(kWhole);
    resetIntruderTime();
    showMiddleOfShop();
}

// Runs once for each floor that arrives. What concerns the whole shop, such as visit time, people
// and shopping paths, is done with floor 0; guest times and base customers are set for the floor
// given.
void GameScene::processAfterLoadFurniture(int floor) {
    placeFurniture(floor);
    AStar::resetMapInfo();  // somebody may have looked for a way while the floor was still empty
    m_isometricManager->initAccessableTile();
    PlayerGuests& player = *PlayerGuests::sharedData();
    PlayerLogin& login = *PlayerLogin::sharedData();
    if (floor == 0) {
        if (!isVisiting() && !login.getM_originalUserID().empty())
            KivoSendData::visitTimeLoad(login.getM_originalUserID());
        // During a visit the old people go as well, but the player's own are not created again.
        deleteAllPlayer();
        if (!isVisiting()) allUserCreate();
    }
    setUpFurniture();
    if (floor == 0) FSMUtil::updatePathShopping();
    player.setM_createClientTime(player.getTimeForNewGuest(floor), floor);
    player.setM_baseCustomerNum(player.getBaseCustomer(floor), floor);
    if (m_decoPop) {
        DecoPopPoint* points = m_decoPop->points();
        points->removeAllDecoFurnitures();
        points->setPopPointWithShopDeco(floor, CIsometricMap::kShop);
        if (floor == 0) points->setPopPointWithShopDeco(0, CIsometricMap::kFarm);
    }
    CFurnitureMng::sharedMng()->setInWallSide();
}

// The floors come one by one: pieces that work already go on as they are.
void GameScene::setUpFurniture() {
    // Works on the furniture of all floors so far, not just the one that came last. In a friend's
    // shop the machines and stands take their friend variants, and play zones are left out.
    CFurnitureMng::sharedMng()->setLinkedChairCntAtTable();
    if (isVisiting()) {
        BakingManager::getInstance()->StandFurniture_Friend_updateState();
        DessertManager::getInstance()->DessertMachine_Friend_updateState();
    } else {
        BakingManager::getInstance()->StandFurniture_updateState();
        PlayZoneManager::getInstance()->PlayZoneFurniture_updateState();
        DessertManager::getInstance()->DessertMachine_updateState();
    }
}

// Called once for each finished download of a floor, and counts down. With 3 outstanding, the
// first call leaves 2, the second leaves 1, and the third goes on to build the floor.
void GameScene::checkExtraFloorFurniureLoad(int floor) {
    int& waitsFor = m_extraFloorDownloads[floor];
    if (waitsFor-- > 1) return;
    // The decrement above turns a count of 0 into -1; this puts it back to 0.
    waitsFor = 0;
    downloadCompleteLoadResource(floor);
    processAfterLoadTile(floor);
    processAfterLoadFurniture(floor);
    drawFloor(floor);
    if (!isVisiting()) CFurnitureMng::sharedMng()->setUnusableSign();
    const PlayerFloors& player = *PlayerFloors::sharedData();
    // Its pictures may come after those of the last floor.
    if (player.openFloors.empty() || (player.openFloors.back() != floor && !player.getLastFloorCallBack())) return;
    if (isVisiting()) {
        CareManager::getInstance()->removeAllCareIcon();
        CareManager::getInstance()->initCareState();
    }
    // Waits for the last open floor, or for its callback to have come already, since a clerk can
    // only be placed on a floor that is built. With floors 0, 1 and 2 open, floor 1 arriving first
    // returns above, and floor 2 gets here.
    processForAllClerkCreate();  // some of them work up there
}

// --- What moves in the background

void GameScene::createBgAni() {
    // The exchange sets the flag and answers its old value, so a second call adds no second set of
    // figures.
    if (std::exchange(m_hasBgAni, true)) return;
    constexpr int kFreeMooring = 245;
    const bool hasBoat = CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindBoat);
    for (const BgAniData& data : BgAniDataManager::getInstance()->getBgAniList()) {
        const bool isInFront = data.layer != 0;
        // Figures behind the shop are left out during a visit, and the one at the free mooring is
        // left out when the shop has a boat. Figures in front are shown in both cases.
        if (!isInFront && (isVisiting() || (hasBoat && data.action == kFreeMooring))) continue;
        const IntPoint cell = m_isometricManager->getNextMapPosFromTilePos({data.x, data.y});
        auto* figure = make<CkivoCharacter>();
        figure->readyToRender(0, data.action, false);
        figure->setPosition(cell.point() + IntPoint{data.offsetX, data.offsetY}.point());
        (isInFront ? m_nodeFgAni : m_nodeBgAni)->add(figure);
        if (isInFront || !data.isTouchable) continue;
        // The touch area is smaller than the figure's data says: 200 by 100 becomes 40 by 30. It
        // is a widget of its own beside the figure, starting at the same position.
        auto* area = make<engine::Widget>(Size{data.width * 0.2f, data.height * 0.3f});
        area->setAnchor({0, 0});
        area->setPosition(figure->position());
        area->setTakesTouches(true);
        // The action is captured by value, because `data` refers to a list entry of this loop and
        // the click comes much later.
        area->onClick({this, [this, action = data.action] { bgAniTouched(action); }});
        m_nodeBgAni->add(area);
    }
}

// --- Sounds, and then the player may come in

void GameScene::preloadSound() {
    // The upper bound keeps the last batch from running past `kSounds`.
    const int end = std::min(m_nextSound + kSoundsEachFrame, kSounds);
    while (m_nextSound < end) KivoSoundManager::getInstance()->preloadEffectIdx(m_nextSound++);
    // The gauge starts at 10 percent and shares the other 90 among the sounds: after the first 5
    // of 50 it shows 10 + 90 * 5 / 50 = 19, after the last 100.
    m_gameUI->UpdateLoadingGauge(kSoundsFrom + (kWhole - kSoundsFrom) * static_cast<float>(m_nextSound) / kSounds);
    m_soundsLoaded = m_nextSound == kSounds;
    // A further call after the last sound would load nothing but complete the loading again, so
    // the caller has to stop once `m_soundsLoaded` is set.
    if (m_soundsLoaded) completeLoadingView();
}

// Puts the main screen under the loading screen, then takes one of two ways: with the intro, music
// stops and the film plays; without it, the notice board may open first.
void GameScene::completeLoadingView() {
    m_gameUI->showMainUI();
    m_gameUI->UpdateLoadingGauge(kWhole);
    m_gameUI->createTouchMessage();
    if (m_playsIntro) {
        TrackingSDK::getInstance()->setAdjustStep(1);
        m_playsMusic = false;
        KivoSoundManager::getInstance()->StopSoundBGM();
        m_gameUI->hideLoadingUI(false);
        VXRManagerAndroid::getInstance()->showPopupMovieAnd("intro");
        m_introShown = true;
    } else {
        if (checkNotice()) {
            // Tried while the loading screen is still up, since `openNoticeBoard` refuses once
            // loading is done.
            openNoticeBoard(*this);
            news::hear<NoticesChanged>({this, [this] { openNoticeBoard(*this); }});  // a slow server tells them later
        }
        m_gameUI->hideLoadingUI(false);
    }
    const RWSocialUserData& account = *RWSocialUserData::sharedRWSocialUserData();
    const int64_t member = RWSocialUserData::ownMember();
    // The player's own account is added to those who are not friends just when neither list knows
    // it, so it gets no second entry.
    auto* friends = cFriendManager::getInstance();
    if (!friends->GetFriendInfoByMemberNo(member) && !friends->GetNotFriendInfoByMemberNo(member))
        friends->AddNotFriend(member, account.getPhoto());
    UserPhotoManager::getInstance()->getUserPhoto(member, kPhotoSize, true);
}

// Answers whether the board may open, and writes the settings on the way. It says no just when the
// last day stored is today and the view setting is 2.
bool GameScene::checkNotice() {
    const int today = KivoUtility::getCurrentDate(), last = settings::number("NOTICE");
    if (last == today && settings::number("NOTICE_VIEW") == kNotAgainToday) return false;
    settings::set("NOTICE", today);
    // A 2 left yesterday becomes 1 here, so the board comes again on a new day. With no earlier
    // day stored, the view setting stays untouched.
    if (last != 0) settings::set("NOTICE_VIEW", 1);
    settings::flush();
    return true;
}

// Does nothing while the intro is due. The cleaning controller and the HUD may both be null here,
// and each is passed over if so; the story is marked as past its opening either way.
void GameScene::setOpeningCrow() {
    if (m_playsIntro) return;
    if (m_cleaningController) m_cleaningController->startCleaningModeAtGamePlaying();
    StoryDataManager::getInstance()->setIsEndOpening(true);
    if (UIMain* hud = m_gameUI->getUIMain()) hud->initGuideStory(UIMain::kTutorialStory);
}

// --- The screen opened last

void GameScene::setCurrentBaseLayer(KivoBaseLayer* layer) { m_currentBaseLayer = layer; }

