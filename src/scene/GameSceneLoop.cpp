// What the floor does in every frame: it loads, lets people come, and keeps an eye on the server.
#include <cmath>

#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoMath.h"
#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "data/games/CarDataManager.h"
#include "data/riders/RiderDataManager.h"
#include "data/riders/RiderTaskDataManager.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/CheckingManager.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "map/people/SellingManager.h"
#include "network/QZSsl.h"
#include "scene/RWGameLogoScene.h"
#include "screens/games/CleaningController.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerOffers.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "state/quests/StoryDataManager.h"
#include "state/riders/RiderInven.h"
#include "state/shop/AdMobManager.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/LowSheet.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// Drives the floor frame by frame. update() runs gameLoop(), which acts on m_gameState: it sends
// the first request, finishes loading in mapReadyProc(), then plays in gameStageProc(), where
// timers bring guests, passers-by, cars, a messenger and intruders. An open popup normally halts
// all that, but answers from the server are still fetched and watchNetwork() still counts. The
// lock for slow answers works beside it: setNetworkLock() notes the wish, and applyNetworkLock()
// carries it out a little later.
constexpr int kRepliesEachFrame = 5;

// The server
constexpr float kLockAfter = 0.1f;                 // seconds; a quick answer is never noticed
constexpr float kMarkAfterReturn = 3;              // seconds; the phone may still be looking for its network
constexpr float kPatience = 30;                    // seconds from the waiting mark to the alert

// Those who come
constexpr double kCrowd = 0.3;                     // guests on a cell, at which no more come
constexpr int kQueueLimit = 5;                     // guests before the cashiers
constexpr int kCustomerLevel = 4, kMessengerLevel = 7;
constexpr float kMessengerAfter = 10;              // seconds
constexpr int kStairMilliseconds = 3000;
constexpr int kIntruderPart = 11, kIntruderSack = 33000;
constexpr int kMessenger = 21;                     // his look
constexpr CkivoCharacter::Look kMessengerLook{1, 1, 0, 1, 1, 1, 0, 1};
constexpr int kFinishedRider = 2375;               // his animation

bool guestsCome() {
    return QuestBook::getInstance()->isReceived() && PlayerMoney::sharedData()->getM_level() >= kCustomerLevel;
}

bool isTouching() { return PlayerNotes::sharedData()->get_onTouchBeganOronTouchMoved_onTouchEnded(); }

void addPasserbyByTimer(GameScene& floor) {
    constexpr int kMore = 6;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    // A reference into the player's clock, so the assignment further down restarts the count
    // itself. With a search time of 5 and m_outside_max at 10, somebody comes once the count
    // reaches 6 and fewer than 16 passers-by are about.
    int& seconds = PlayerClock::sharedData()->sceneSeconds[0];
    if (rules.m_outside_search_time < 1 || seconds <= rules.m_outside_search_time ||
        floor.getM_charManager()->GetCharacterCount(npcPasserby) >= rules.m_outside_max + kMore)
        return;
    seconds = 0;
    // Rides need guests to be allowed at all; before that, whoever passes is on foot.
    if (guestsCome() && KivoMath::sharedMath()->randomWithMinMax(0, 100) < rules.m_outside_vehicle)
        floor.AddPasserByRide();
    else
        floor.AddPasserByMove();
}

// One car at a time comes to a shop that has a window for it. Some drivers play, the others only fetch their order.
void addCarByTimer(GameScene& floor) {
    constexpr int kSide = 4, kGround = 0, kPictures = 20;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    // Rules below zero, or with the larger number first, are straightened here, so that least
    // never exceeds most in the draw.
    const int least = std::max(0, rules.m_car_spawn[0]), most = std::max(least, rules.m_car_spawn[1]);
    int& seconds = PlayerClock::sharedData()->sceneSeconds[1];
    GCharacterManager& people = *floor.getM_charManager();
    if (seconds < least || people.isCreateGcharac(npcCar) ||
        CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindDriveThru, true, CFurnitureMng::kAnyFloor).empty())
        return;
    // The random wait is stored as a head start, since the check above compares with the least
    // wait. With 30 and 50 as limits and 42 drawn, the count starts at -12 and needs 42 seconds to
    // reach 30. It restarts before the row is looked up, so a failed try waits as long as a
    // successful one.
    seconds = least - engine::randomBetween(least, most);

    const bool plays = randomPercent() < rules.m_car_minigame;
    const CarData* row = CarDataManager::getInstance()->getRandomDataByCarType(plays);
    if (!row) return;
    const IntPoint from = people.getM_PasserbyMove_CreateTilePos(kSide);
    GCharacter* car = people.getM_character(
        floor.addPlayer(npcCar, from.x, from.y, 0, 0, plays ? jobAny : jobCarToPay, kGround, false));
    if (!car) return;
    car->setDrivethruCarNum(row->number);
    car->getM_kivoCharacter()->setSetClothes(row->passenger);
    // Cars numbered above 20 share the last picture.
    car->getM_kivoCharacter()->setClothesWithSubParts(PasserbyFSM::kVehiclePart,
                                                      PasserbyFSM::kFirstCar + std::min(row->number, kPictures));
    car->ai()->setM_AIState(PasserbyFSM::kCar);
}

// People stand still behind a window, and so does their patience.
void holdPatience(const GCharacterManager& people, float seconds) {
    for (const Ptr<GCharacter>& one : people.getM_charInstance())
        if (const int64_t end = one->getM_delayTime(); end > 0)
            one->setM_delayTime(end + static_cast<int64_t>(std::lround(seconds * 1000)));
}

}  // namespace

void GameScene::update(float seconds) {
    // Kept for addPlayerByTimer() and watchNetwork(), which are not handed the time.
    m_frameSeconds = seconds;
    gameLoop(seconds);
    AdMobManager::getInstance()->checkLoadAd(seconds);
    if (m_isCleaning && m_cleaningController && !PlayerNotes::sharedData()->sceneChangePending)
        m_cleaningController->updateFrame(seconds);
    // Outside gameLoop(), so that answers arrive even while a popup halts the floor. The fixed
    // number bounds the work done in one frame.
    for (int i = 0; i < kRepliesEachFrame; ++i) QZSsl::sharedQZSsl()->pooling();
    watchNetwork();
}

void GameScene::gameLoop(float seconds) {
    // The way to another shop never waits for a popup: the loading screen covers it, and nobody could close it.
    const bool isOnTheWay = PlayerNotes::sharedData()->sceneChangePending && m_gameUI && m_gameUI->isLoading();
    // The farm is exempt from the halt. In a halted frame the sorting of objects and the HUD
    // labels are skipped as well.
    if (UIBasePopup::popupCount > 0 && !isOnTheWay && !child(Tag::farm)) return holdPatience(*m_charManager, seconds);
    // The states are tested from the latest to the earliest. When mapReadyProc() switches to
    // kPlaying, the first stage therefore runs in the next frame, not in this one.
    if (m_gameState == kPlaying && !isLeavingShop()) gameStageProc(seconds);
    if (m_gameState == kMapReady) mapReadyProc();
    if (m_gameState == kCreated && m_isStarting) sendInit();
    reorderObjectInShop();
    if (UIMain* hud = m_gameUI ? m_gameUI->getUIMain() : nullptr) hud->updateTopLabels();
}

// --- Loading

void GameScene::mapReadyProc() {
    PlayerNotes& player = *PlayerNotes::sharedData();
    PlayerVisit& visit = *PlayerVisit::sharedData();
    // Entered for a shop that was waited for. Clearing sceneChangePending at its end is what lets
    // gameLoop() play stages again.
    if (!m_playsIntro && (m_gameUI->isLoading() || player.sceneChangePending)) {
        if (isVisiting()) {
            allUserCreate();
            KivoSendDataSocial::callFriendShopVisit();
            if (cFriendManager::getInstance()->canCareFor(visit.visitedFriendNumber)) {
                visit.setM_friendCareTouchCnt(0);
                CFurnitureMng::sharedMng()->createFriendCareBalloonAll(CFurnitureMng::kAnyFloor);
            }
        }
        m_gameUI->hideLoadingUI(false);
        player.sceneChangePending = false;
    }
    // Sounds are loaded in calls spread over frames; music and play wait until m_soundsLoaded is
    // set.
    if (!m_soundsLoaded) return preloadSound();
    if (!m_playsIntro && !m_playsMusic && KivoSoundManager::wantsMusic()) {
        m_playsMusic = true;
        KivoSoundManager::getInstance()->PlaySoundBGM_Idx(1, true);
    }
    if (m_gameUI->isLoadingDone()) startPlaying();
}

void GameScene::startPlaying() {
    m_gameUI->setMainTopNotice(kNoticeNothing, -1);
    if (isVisiting())
        m_gameUI->showFriendListQuick();
    else
        m_gameUI->hideFriendListQuick();
    PlayerOffers& player = *PlayerOffers::sharedData();
    // Counts as 0 in a friend's shop, so the reward stays for the return home. It is cleared
    // before the effect starts and cannot be given twice.
    if (const int keys = isVisiting() ? 0 : player.getMonthSaleRewardKey()) {
        player.setMonthSaleRewardKey(0);
        EffectManager::sharedMng()->addEffectActionGoldKey(this, keys, {200, 100});
    }
    PlayerClock::sharedData()->sceneSeconds[0] = 0;
    PlayerGuests::sharedData()->setTrainingCreateMode();  // whoever trains has been at it all along
    m_gameState = kPlaying;
}

// --- Playing

void GameScene::gameStageProc(float seconds) {
    PlayerOffers& player = *PlayerOffers::sharedData();
    // What follows concerns the player's own progress and must not move on in a friend's shop. The
    // timers after this block run in both; those that are meant for home alone check it
    // themselves.
    if (!isVisiting()) {
        if (player.getIsPromotionReward()) {
            openSerialRewardPopup();
            player.setIsPromotionReward(false);
        }
        LevelUpManager::getInstance()->LevelUp_update(seconds);
        QuestBook::getInstance()->quest_update(seconds);
        // Marked as over before the story starts, so that the next frame does not start it again.
        if (!m_playsIntro && !StoryDataManager::getInstance()->getIsEndOpening()) {
            StoryDataManager::getInstance()->setIsEndOpening(true);
            if (UIMain* hud = m_gameUI->getUIMain()) hud->initGuideStory(UIMain::kTutorialStory);
        }
        SellingManager::getInstance()->selling_update(seconds);
        if (UIMain* hud = m_gameUI->getUIMain()) {
            hud->updateWorldMapIcon();
            hud->updateMainNewIcon();
        }
        m_charManager->checkAskLoveByTimer();
        m_charManager->checkSpecialNPCFinishTime();
    }
    addMessenger(seconds);
    addPlayerByTimer();
    addIntruderByTimer(seconds);
    renewalRiderCollect();
    FournitureMissionDataManager::getInstance()->checkCooltimeAndCreateRider();
    addPasserbyByTimer(*this);
    addCarByTimer(*this);
    if (!isVisiting() && !m_isInteriorMode) CFurnitureMng::sharedMng()->checkFuncFurState();
    for (const Ptr<GCharacter>& character : m_charManager->getM_charInstance())
        if (CkivoCharacter* body = character->getM_kivoCharacter()) body->updateAniFrame(seconds);
    // Stands after the loop over the characters, since taking one out of the list inside it would
    // break the iteration.
    characterDelete();
    m_gameUI->ShowBpOrderState();
    PlayerClock::sharedData()->controlAmountNotice();
    hideHudWhenIdle();
}

void GameScene::hideHudWhenIdle() {
    PlayerNotes& player = *PlayerNotes::sharedData();
    if (m_gameUI->isIntruderGame() || m_gameUI->isFriendListOpen() || GuideTutorialManager::getInstance()->getIsRun())
        return;
    if (UIBasePopup::popupCount > 0) return;  // it keeps the HUD away, and brings it back
    // With the menu open the HUD is left alone; a touch closes the menu.
    if (m_gameUI->isMenuOpen()) {
        if (isTouching()) m_gameUI->showMenu(false);
        return;
    }
    // The HUD is moved when its state differs from the wanted one, not in each frame:
    // getUIHideMoveMode() tells whether it is away. Idle means that nothing is touched and
    // checkTouchTheLastTime() says the last touch is long enough ago.
    if (isTouching() || !PlayerClock::sharedData()->checkTouchTheLastTime()) {
        if (player.getUIHideMoveMode()) m_gameUI->setMoveAllUI(true);
        if (isVisiting()) m_gameUI->showFriendListQuick();
    } else {
        if (m_mainUIAutoHide && !player.getUIHideMoveMode()) m_gameUI->setMoveAllUI(false);
        if (isVisiting()) m_gameUI->hideFriendListQuick();
    }
}

// Whoever touches anything is not idle: the HUD comes back, and the touch goes on to what lies there.
bool GameScene::wakeHud(engine::Touch&) {
    PlayerClock::sharedData()->setTouchTheLastTime();
    return false;
}

// --- Guests

void GameScene::addPlayerByTimer() {
    PlayerFloors& player = *PlayerFloors::sharedData();
    PlayerGuests& guests = *PlayerGuests::sharedData();
    if (!guestsCome() || m_gameState == kDecorating) return;
    const int cells = player.getM_shopSizeX(0) * player.getM_shopSizeY(0);
    // Measured against the ground floor alone. A shop of 9 by 9 has 81 cells: 24 guests give 0.296
    // and let another in, 25 give 0.309 and do not. The test for zero keeps the division from
    // failing before the size is known. While it is too full, the clocks of the floors stand
    // still.
    if (cells == 0 || m_charManager->GetCharacterCount(npcGuest) / static_cast<float>(cells) > kCrowd) return;
    for (int floor : player.openFloors) {
        const IntPoint corner = CIsometricMap::kShopOrigin;
        if (!m_isometricManager->getTileSprite(corner.x, corner.y, floor)) continue;  // its layout has not come yet
        const double waited = guests.getM_lastPlayerAddedTime(floor) + m_frameSeconds * 1000.0;
        const bool isDue = waited >= guests.getM_createClientTime(floor);
        // The clock restarts when a guest is due, even if the queue is too long to let him in. He
        // is dropped then, not held back, so a queue that shortens brings no rush.
        guests.setM_lastPlayerAddedTime(isDue ? 0 : waited, floor);
        if (isDue && CheckingManager::getInstance()->getCountWaiting() < kQueueLimit) addCustomer(floor);
    }
}

void GameScene::addCustomer(int floor) {
    PlayerNotes& player = *PlayerNotes::sharedData();
    if (!isVisiting() && !player.getIsShowNoticeNPC()) checkShowNoticeNPC();
    // On other floors stairs are always wanted; on the ground floor chance decides.
    const bool wantsStairs = floor != 0 || KivoMath::sharedMath()->randomWithMinMax(0, 100) <
                                               KivoRuleData::sharedData()->getM_customerOnStairRate();
    const bool comesByStairs = wantsStairs && CFurnitureMng::sharedMng()->stairHead(floor);
    // Without a stair head, guests start at the exit tile on the ground floor and at the landing
    // elsewhere. With one, a shop of width 9 gives cell (-1, 7), just outside the first row or
    // column.
    const IntPoint from = comesByStairs
                              ? CIsometricMap::shopCell(-1, PlayerFloors::sharedData()->getM_shopSizeX(floor) - 2)
                          : floor == 0 ? GCharacterManager::kExitTile
                                       : m_isometricManager->landing(floor);
    GCharacter* guest = m_charManager->getM_character(addPlayer(npcGuest, from.x, from.y, 0, 0, jobAny, floor, false));
    // A guest who came by the door needs nothing more. The rest puts the one on the stairs into
    // his climbing state, with an end three seconds from now.
    if (!guest || !comesByStairs) return;
    guest->ai()->setM_AIState(GuestFSM::kStair);
    guest->ai()->m_stairStep = GuestFSM::kComesUp;
    guest->setM_delayTime(KivoUtility::getCurrentTime() + kStairMilliseconds);
    guest->getM_kivoCharacter()->M_bShowOnMap = false;  // until he has climbed them
}

// --- Others who come by themselves

void GameScene::addMessenger(float seconds) {
    if (isVisiting() || QuestBook::getInstance()->IsTutorialQuest()) return;
    // Runs on while a messenger is about, so the next may come as soon as he has gone.
    m_messengerSeconds += seconds;
    if (m_charManager->isCreateGcharac(npcCritic) || PlayerMoney::sharedData()->getM_level() < kMessengerLevel ||
        m_messengerSeconds <= kMessengerAfter)
        return;
    auto* orders = FournitureMissionDataManager::getInstance();
    // A refusal leaves the count as it is, and the question is put again in the next frame. Only
    // an acceptance starts another ten seconds.
    if (!orders->createFournitureNpc()) return;
    m_messengerSeconds = 0;
    GCharacter* messenger = addVisitor(npcCritic, GCharacterManager::kExitTile, 20, jobAny);
    if (!messenger) return;
    orders->setFournitureNpcId(messenger->getM_charIndex());
    messenger->getM_kivoCharacter()->setSetClothes(CkivoCharacter::lookOf(kMessenger, kMessengerLook));
    messenger->ai()->setM_State(0);
}

void GameScene::resetIntruderTime() {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const auto chance = static_cast<float>(KivoMath::sharedMath()->randomWithMinMax(0, 101));
    const auto least = static_cast<float>(rules.m_intruder_min_delay);
    // A point between the two limits, by percentage: with 60 and 120 as limits and a chance of 50,
    // the next intruder is due after 90 seconds.
    m_nextIntruder = least + (static_cast<float>(rules.m_intruder_max_delay) - least) * chance / 100;
    m_intruderSeconds = 0;
}

void GameScene::addIntruderByTimer(float seconds) {
    if (isVisiting() || QuestBook::getInstance()->IsTutorialQuest()) return;
    m_intruderSeconds += seconds;
    if (m_intruderSeconds < m_nextIntruder) return;
    // Before the roll, so that a roll that fails costs a whole new delay. Otherwise it would be
    // repeated in each frame until it succeeded.
    resetIntruderTime();
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    if (KivoMath::sharedMath()->randomWithMinMax(0, 100) >= rules.m_intruder_rate) return;
    GCharacter* intruder = addVisitor(npcIntruder, GCharacterManager::kExitTile, 0, jobAny);
    if (!intruder) return;
    CkivoCharacter& body = *intruder->getM_kivoCharacter();
    const CkivoCharacter::Look look = CkivoCharacter::lookOf(rules.getM_intruder_clothes(0), {});
    body.setSetClothes(look);
    body.setSetFurs(look.back());
    body.setClothesWithSubParts(kIntruderPart, kIntruderSack);
    body.setM_bUseBatchNode(true);
    constexpr int kNotBegun = 15;  // none of his states: he comes in from the next step on
    intruder->ai()->setM_State(NpcAI::kStanding);
    intruder->ai()->setM_AIState(kNotBegun);
}

// Riders whose task is over show what they have brought.
void GameScene::renewalRiderCollect() {
    constexpr int kEvery = 10;  // seconds
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    // True during the whole of every tenth second, so the loop may run in many frames of it. The
    // change to kFinished below keeps a rider from being served twice.
    if (isVisiting() || now % kEvery != 0 || PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm)
        return;
    for (const Ptr<InvenRiderInfo>& rider : RiderInven::getInstance()->getList()) {
        const bool hasTask = rider->isPlaced && rider->task > 0 && rider->taskEnd > 0;
        // The task must have ended in an earlier second; one that ends in this very second waits
        // for the next round.
        if (!hasTask || rider->taskEnd >= now || rider->state != InvenRiderInfo::kWorking) continue;
        const RiderTaskData* task = RiderTaskDataManager::getInstance()->getDataByTaskNum(rider->task);
        for (const Ptr<GCharacter>& figure : m_charManager->getM_charInstance()) {
            if (!task || figure->getM_npcType() != npcChain || figure->getRiderDbKey() != rider->key) continue;
            figure->removeStateBalloon();
            m_charManager->createIconCollectChain(figure, rider->gold, rider->exp, task->rewardType, task->rewardId,
                                                  task->rewardCount);
            figure->getM_kivoCharacter()->setAnimation(kFinishedRider, 0, 0, false, false);
            // Set when the figure has been found on the floor. A rider without one keeps kWorking
            // and is tried again ten seconds later.
            rider->state = InvenRiderInfo::kFinished;
            break;
        }
    }
}

// --- The server

void GameScene::setNetworkLock(bool on) {
    const bool hasReturned = PlayerNotes::sharedData()->foregroundLock;
    if (hasReturned) m_networkLock = on;
    m_wantedLock = on;
    every(hasReturned ? kMarkAfterReturn : kLockAfter, {this, &GameScene::applyNetworkLock});
}

void GameScene::applyNetworkLock() {
    // With the alert on screen and the lock still wanted, the timer is left running and asks
    // again. If the lock is no longer wanted, the server has answered and the alert is closed for
    // the player.
    if (m_disconnectAlert.get() && m_disconnectAlert->isRunning()) {
        if (m_wantedLock) return;  // when it has closed
        m_disconnectAlert->BackToGamePlay();
    }
    stopTimer({this, &GameScene::applyNetworkLock});
    // A second request under the same mark does not start the count afresh, so the patience covers
    // the whole wait.
    if (m_wantedLock && !m_waitingMark) {
        const Size window = size();
        m_waitingMark = make<cKivoIcon>();
        m_waitingMark->initLoadingAni({window.width / 2, window.height / 2}, {0.5f, 0.5f});
        add(m_waitingMark, Z::panel);
        m_lockedSeconds = 0;
    } else if (!m_wantedLock) {
        if (m_waitingMark) m_waitingMark->removeFromParent();
        m_waitingMark = nullptr;
        // Below zero means that nothing is being counted; watchNetwork() returns at once.
        m_lockedSeconds = -1;
    }
    m_networkLock = m_wantedLock;
}

// Counts by itself: a late answer sets the server's clock forward, and is no reason for an alert.
void GameScene::watchNetwork() {
    if (!m_wantedLock || m_lockedSeconds < 0 || PlayerClock::sharedData()->get_totalsecond() == 0) return;
    m_lockedSeconds += m_frameSeconds;
    if (m_lockedSeconds <= kPatience) return;
    // Stops the count, so one wait brings one alert. Closing it leaves the mark in place, and
    // counting begins again when the lock has been lifted and set anew.
    m_lockedSeconds = -1;
    m_disconnectAlert = CommonAlertPopup::create()
                            ->setMessageKey("NETWORK_DISCONNECT_RETRY", {0.5f, 0.55f})
                            ->setPositiveButton({this, &GameScene::startAnew}, textOf("NETWORK_DISCONNECT_RESET"))
                            ->setNegativeButton({}, textOf("SCRIPT_STR_CLOSE"))
                            ->show(this, Z::alert);
    lowerSheet(*m_disconnectAlert);
}

// The login is cleared first, so the logo scene does not start with the old one. deleteInfo() does
// not set kLeaving, which leaves forgetting the player to the destructor.
void GameScene::startAnew() {
    RWSocialUserData::sharedRWSocialUserData()->clearLogin();
    deleteInfo();
    gotoLogoScene();
}
