// People who stand for something of the game: order riders, delivery riders, the pet, the crafter, passers-by.
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/InstanceManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "data/riders/RiderDataManager.h"
#include "data/riders/RiderTaskDataManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "screens/farm/UIPetManagement.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/PetDataManager.h"
#include "state/orders/FournitureDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "state/riders/RiderInven.h"
#include "ui/Popups.h"

namespace act = engine::act;

namespace {

// Kinds of balloons.
enum Balloon {
    kMissionDone = 3,
    kOnTheWay = 25,
    kToHire = 32,
    kRiderWaits = 36,
    kNewPet = 46,
    kNoTask = 49,
    kCraft = 149
};

constexpr CkivoCharacter::Look kRiderLook{92, 92, 92, 92, 92, 92, 92, 91},
    kLockedCrafter{97, 97, 97, 97, 97, 97, 97, 67}, kCrafterLook{98, 98, 98, 98, 98, 98, 98, 99};
constexpr int kSignAction = 32;                    // a part of the body

constexpr int kGrownLevel = 14;                    // at which the egg hatches
constexpr int kEgg = 2155, kHatching = -2315;      // animations
constexpr int kPetLimit = 4;
constexpr int kBlockerTag = 999;

// Repeats the action without end, for figures that stay in one pose until something replaces it.
void play(GCharacter& character, int action) {
    character.getM_kivoCharacter()->setAnimation(action, 0, CkivoCharacter::kEndless, false, false);
}

}  // namespace

// The methods that create riders, the pet and the crafter call this first, so they can be called
// again after any change and replace their figures instead of doubling them.
void GameScene::removeVisitors(int npcType) {
    for (const Ptr<GCharacter>& one : m_charManager->getM_charInstance())
        if (one->getM_npcType() == npcType) deletePlayer(one->getM_charIndex());
}

void GameScene::giveBalloon(GCharacter& character, int kind) {
    CStateBalloon* balloon = AddStateBalloonWithKind(kind, &character, true, -1, false, 0, -1);
    // These visitors belong to the ground floor, so a balloon made while another floor is shown
    // must start hidden.
    if (balloon && m_isometricManager->m_focusedFloor != 0) balloon->setBalloonVisible(false);
    character.m_talk.allowed = false;
}

// --- Riders who wait for orders, beside the shop

void GameScene::riderCreate() {
    if (isVisiting()) return;
    removeVisitors(npcRider);
    // The list from slot to character still refers to the figures just removed, so it is reset
    // before addRider fills it again.
    m_charManager->initRiderCharacIdx();
    const int width = PlayerFloors::sharedData()->getM_shopSizeX(0);
    for (int slot = 0; slot < GCharacterManager::kRiderSlots; ++slot) {
        // The slots are three cells apart, at 1, 4, 7 and so on, and lie four beyond the width of
        // the ground floor. A wider shop therefore moves them.
        const IntPoint cell = CIsometricMap::shopCell(3 * slot + 1, width + 4);
        const int sign = m_isometricManager->getElementFurnitureArray(cell.x, cell.y, 0, 0);
        // Whatever stands on the place goes first, such as the lock sign of an earlier call; the
        // slot may have been opened since.
        if (Furniture* old = CFurnitureMng::sharedMng()->getFurniture(sign))
            m_isometricManager->removeFurnitureProcessing(old);

        const FournitureMissionData* mission = FournitureMissionDataManager::getInstance()->getMissionByID(slot);
        if (!mission) continue;
        using enum FournitureMissionData::State;
        // Slots count from 0 here and as mission ids, but from 1 in checkOrderSlotOpen.
        const bool isOpen = FournitureDataManager::getInstance()->checkOrderSlotOpen(slot + 1);
        // Rested means less than one second left: an end time that is now or past counts, one
        // second to go does not. A rider who is still cooling down matches no case below, and his
        // place stays empty.
        const bool isRested =
            mission->state == kCoolsDown &&
            KivoUtility::calcTotalSec(mission->endTime) - KivoUtility::getCurrentTimeSecond() < 1;
        // The closed slot must be tested first. The next case also takes kNone and relies on the
        // slot being open by then.
        if (mission->state == kNone && !isOpen)
            putLockSign(cell);
        else if (mission->state == kNone || mission->state == kOffered || isRested)
            addRider(slot, cell, 5, kRiderWaits);
        else if (mission->state == kRunning)
            addRider(slot, cell, 6, 0);
        else if (mission->state == kDone)
            addRider(slot, cell, 6, kMissionDone);
    }
}

// Makes the sign in three steps: create the piece, enter it in the map's cells, then draw it. The
// entry is what lets riderCreate find and remove the sign the next time.
void GameScene::putLockSign(IntPoint cell) {
    constexpr int kStreetPiece = 101, kNoItem = -1;
    const int id = CFurnitureMng::sharedMng()->furnitureCreate(kNoItem, "sign_rider_lock", kStreetPiece, false);
    // A negative id means that no piece was made, so there is nothing to enter or draw.
    if (id < 0) return;
    m_isometricManager->insertFurnitureArray(cell.x, cell.y, id, 0, 0);
    m_isometricManager->furnitureCreate(id, CFurnitureUtil::getScreenPosForFurniture(cell.x, cell.y, 0), 0, cell.x,
                                        cell.y, 0);
}

// Puts the rider of a slot on his cell, facing direction. A balloon of 0 means none, as for a
// running mission.
void GameScene::addRider(int slot, IntPoint cell, int direction, int balloon) {
    GCharacter* rider = addVisitor(npcRider, cell, 0, jobRider);
    if (!rider) return;
    m_charManager->addRiderCharacIdx(slot, rider->getM_charIndex());
    // The tap on the rider reads this index back to find his mission, so it must be the slot and
    // not the character's index.
    rider->setRiderIndex(slot);
    rider->getM_kivoCharacter()->setSetClothes(kRiderLook);
    rider->getM_kivoCharacter()->setClothesWithSubParts(kSignAction, 1);
    rider->getM_kivoCharacter()->M_isAniEnd = true;  // he waits for nothing before he takes his pose
    rider->ai()->setM_AIState(PasserbyFSM::kRider);
    rider->ai()->setM_AIStep(PasserbyFSM::kHasCalled);
    rider->m_seatFacing = direction;
    m_isometricManager->hideOnOtherFloor(*rider);
    if (balloon) giveBalloon(*rider, balloon);
}

// --- The player's delivery riders, behind the shop

void GameScene::chainclerkCreate() {
    if (isVisiting()) return;
    // The icons for collecting are kept apart from the figures, so they are cleared as well;
    // addChainClerk makes new ones for finished tasks.
    m_charManager->deleteIconCollectChainAll();
    removeVisitors(npcChain);
    for (const Ptr<InvenRiderInfo>& rider : RiderInven::getInstance()->getList()) addChainClerk(*rider->rider, *rider);
}

// Shows one delivery rider. The player's level decides whether he is locked, and with it his
// place, clothes and action; for an unlocked one, the state of his task decides the rest.
void GameScene::addChainClerk(const RiderData& row, const InvenRiderInfo& rider) {
    const bool isLocked = PlayerMoney::sharedData()->getM_level() < row.level;
    const auto& [x, y] = isLocked ? row.lockedPlace : row.place;
    // A negative coordinate means that the rider has no place in this state, so no figure is made.
    if (x < 0 || y < 0) return;
    GCharacter* clerk = addVisitor(npcChain, {x, y}, 0, jobChain, 0, true);
    if (!clerk) return;
    clerk->ai()->setM_AIState(PasserbyFSM::kNone);
    clerk->setChainIndex(row.number);
    CkivoCharacter& body = *clerk->getM_kivoCharacter();
    body.setSetClothes(isLocked ? row.lockedClothes : row.clothes);
    m_isometricManager->hideOnOtherFloor(*clerk);
    if (isLocked) {
        play(*clerk, row.lockedAction);
        // Starts each locked rider at a random frame, so that they do not all move in step. With
        // 10 frames the choice is 0 to 9; with one frame or none there is nothing to choose.
        if (const int last = body.getCurAniTotFrame(); last > 1)
            body.setCurAnimationFrame(engine::randomBetween(0, last - 1));
        return;
    }
    constexpr int kIdle[] = {285, 290, 295}, kFinished = 2375, kBusy = 1360;
    play(*clerk, kIdle[engine::randomBetween(0, 2)]);
    clerk->setRiderDbKey(rider.key);
    // From here on the first matching case wins: not placed, then without a task, then finished or
    // under way. The idle action set above stays for the first two.
    if (!rider.isPlaced) return giveBalloon(*clerk, kToHire);
    if (rider.task == 0) return giveBalloon(*clerk, kNoTask);
    const RiderTaskData* task = RiderTaskDataManager::getInstance()->getDataByTaskNum(rider.task);
    if (!task) return;
    // The task must have ended before the present second; at the very second of its end the rider
    // still counts as busy. A finished one gets an icon with the reward instead of a balloon.
    if (PlayerClock::sharedData()->get_totalsecond() > rider.taskEnd) {
        m_charManager->createIconCollectChain(clerk, rider.gold, rider.exp, task->rewardType, task->rewardId,
                                              task->rewardCount);
        play(*clerk, kFinished);
    } else {
        giveBalloon(*clerk, kOnTheWay);
        play(*clerk, kBusy);
    }
}

// --- The pet

void GameScene::CreatePet() {
    // Shows the selected pet, as an egg below kGrownLevel and as its monster from then on. The old
    // figure is removed before the data is checked, so a player without a usable pet is left with
    // none.
    removeVisitors(npcPet);
    auto* pets = PetDataManager::getInstance();
    if (!pets->getSelectedPet()) pets->setSelectedPetPosition(0);  // the device may remember one of another player
    const UserPetData* pet = pets->getSelectedPet();
    // Pet, kind and monster are looked up one from the other, and a gap anywhere carries null down
    // to the single check below.
    const PetBasicData* kind = pet ? pets->getPetBasicDataByGrade(pet->grade, pet->kind) : nullptr;
    const MonsterData* monster = kind ? MonsterDataManager::getInstance()->getItemByID(kind->monster) : nullptr;
    if (!monster || monster->actions.empty()) return;

    const bool isGrown = PlayerMoney::sharedData()->getM_level() >= kGrownLevel;
    const bool isSmall = pet->grade == 1 || pet->grade == 2;
    // An egg looks the same for every grade, but its cell already depends on the grade. A pet of
    // grade 3 has look 2 and scale 0.7 at level 13, then look 4 and scale 1.5 at level 14, on the
    // same cell.
    const int look = !isGrown ? 2 : isSmall ? 3 : 4;
    GCharacter* figure = addVisitor(npcPet, isSmall ? IntPoint{21, 42} : IntPoint{20, 43}, look, jobPet);
    if (!figure) return;
    CkivoCharacter& body = *figure->getM_kivoCharacter();
    body.M_creatureId = monster->id;
    body.setScaleObject(isGrown && !isSmall ? 1.5f : 0.7f);
    figure->ai()->setM_AIState(PasserbyFSM::kStay);
    figure->ai()->setM_AIStep(0);
    play(*figure, isGrown ? -monster->actions.front() : kEgg);
    // The balloon for another pet is for the owner only, and not before the first one has hatched.
    if (isGrown && !isVisiting() && pets->canBuyNextPet()) giveBalloon(*figure, kNewPet);
    m_isometricManager->hideOnOtherFloor(*figure);
}

// Plays the hatching if the level has just made it due, and otherwise only builds the pet anew.
// The egg's figure must still be standing, as CreatePet would replace it at once with the grown
// one.
void GameScene::HatchPet() {
    GCharacter* pet = nullptr;
    for (const Ptr<GCharacter>& one : m_charManager->getM_charInstance())
        if (one->getM_npcType() == npcPet) pet = one;
    PlayerMoney& player = *PlayerMoney::sharedData();
    const int level = player.getM_level();
    if (!pet) return;
    // A jump from level 13 to 15 passes over 14, but the figure on the map still shows the egg, so
    // it hatches late. At 15 with a hatched pet this is false.
    const bool isLate =  // several levels may come at once
        level > kGrownLevel && pet->getM_kivoCharacter()->getAnimationID() == kEgg;
    if (level != kGrownLevel && !isLate) return CreatePet();  // another one may be had from this level on
    UIMain* hud = m_gameUI->getUIMain();
    // The pet lives at the shop, so a player who is at the farm is brought back before the camera
    // goes to it.
    if (PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm && hud) hud->onBtnAreaChange();
    KivoUtility::HideMainUI();
    // An invisible widget over everything takes the touches during the scene, unless
    // PopupAttendance is there. petHatched removes it by its tag.
    if (!InstanceManager::getInstance()->getItem("PopupAttendance")) {
        auto* blocker = make<engine::Widget>(size());
        blocker->setAnchor({0, 0});
        blocker->setTakesTouches(true);
        add(blocker, Z::top, kBlockerTag);
    }
    const IntPoint cell = pet->currentCell();
    zoomAtMapObject(m_isometricManager->getTileSprite(cell.x, cell.y, 0), 2, 0, -40, 0, 0.2f);

    CkivoCharacter* body = pet->getM_kivoCharacter();
    // The figure may be removed during the half second of waiting, so the egg is held weakly. If
    // it is gone, the scene ends at once; otherwise the end of the animation calls petHatched.
    once(0.5f, {this, [this, egg = Weak<CkivoCharacter>(body)] {
                    if (!egg) return petHatched();
                    egg->setEndListener({this, &GameScene::petHatched});
                    egg->setAnimation(kHatching, 0, 0, false, true);
                }}, "hatch");
    // Whatever becomes of the egg meanwhile, the player gets his shop back.
    constexpr float kLongest = 10;  // seconds
    once(kLongest, {this, &GameScene::petHatched});
}

void GameScene::petHatched() {
    // The end of the animation, a lost egg and the ten-second timer all lead here. Stopping the
    // timer keeps it from running all this again later, when the player may have moved the map.
    stopTimer({this, &GameScene::petHatched});
    KivoUtility::ShowMainUI();
    removeChild(kBlockerTag);
    zoomDefault();
    CreatePet();
}

// Below kGrownLevel the tap names the level that is needed; from then on it opens the pets'
// window.
void GameScene::onTouchPet() {
    if (!PetDataManager::getInstance()->getSelectedPet()) return;
    if (PlayerMoney::sharedData()->getM_level() < kGrownLevel)
        onStartLv8DeliveryPopup(kGrownLevel, kPetLimit, 0);
    else
        openPopup(new UIPetManagement, {.tag = Tag::pet, .z = Z::screen});
}

// --- The crafter and the notice board's figure

void GameScene::crafterCreate() {
    // Place, clothes and action all follow from whether the crafter is open at the player's level,
    // so this has to run again once that level is reached.
    removeVisitors(npcCrafter);
    const bool isOpen = PlayerMoney::sharedData()->getM_level() >= KivoRuleData::sharedData()->getCraftOpenLv();
    GCharacter* crafter = addVisitor(npcCrafter, isOpen ? IntPoint{25, 38} : IntPoint{25, 33}, 0, jobChain, 0, true);
    if (!crafter) return;
    crafter->getM_kivoCharacter()->setSetClothes(isOpen ? kCrafterLook : kLockedCrafter);
    crafter->ai()->setM_AIState(PasserbyFSM::kNone);
    play(*crafter, isOpen ? 205 : 1445);
    m_isometricManager->hideOnOtherFloor(*crafter);
    // The balloon invites the player to craft, so it is left out for a locked crafter and on
    // visits.
    if (isOpen && !isVisiting()) giveBalloon(*crafter, kCraft);
}

void GameScene::checkShowNoticeNPC() {
    PlayerNotes& player = *PlayerNotes::sharedData();
    // Set before the dates are looked at, so it says that the check was made, not that the figure
    // appeared.
    player.setIsShowNoticeNPC(true);
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const int64_t now = KivoUtility::calcTotalSec(PlayerClock::sharedData()->getM_todayDate());
    // A day is kept as a number. It is padded to six digits and given a time, 000000 for the start
    // and 235959 for the end, so the last day counts nearly whole.
    const int64_t start = KivoUtility::calcTotalSec(MakeStr("%06d000000", rules.m_noticeNPC_start));
    const int64_t end = KivoUtility::calcTotalSec(MakeStr("%06d235959", rules.m_noticeNPC_end));
    // A start of 0 switches the figure off. Both bounds are exclusive.
    if (rules.m_noticeNPC_start > 0 && start < now && now < end) m_charManager->createNoticeNPC();
}

// --- Passers-by

void GameScene::AddPasserByMove() {
    constexpr int kRoutes = 4;
    // The goal is found by going 1 to 3 routes onward from the start, so it can never be the start
    // itself. From 4 with 1 onward, (4 - 1 + 1) % 4 + 1 gives 1; from 2 with 3 onward it is 1 as
    // well.
    const int from = engine::randomBetween(1, kRoutes), onward = engine::randomBetween(1, kRoutes - 1);
    GCharacter* passerby = addVisitor(npcPasserby, m_charManager->getM_PasserbyMove_CreateTilePos(from), 0, jobAny);
    if (!passerby) return;
    passerby->ai()->setM_AIState(PasserbyFSM::kMove);
    passerby->ai()->m_routeFrom = from;
    passerby->ai()->m_routeTo = (from - 1 + onward) % kRoutes + 1;
}

void GameScene::AddPasserByRide() {
    // A row is taken when the roll is under below and no earlier row took it. The bounds add up,
    // so the three rides have shares of 30, 30 and 40 percent.
    struct Ride {
        int below, kind, variant;
    };
    constexpr Ride kRides[] = {{30, 2, 3}, {60, 3, 5}, {100, 1, 1}};
    const int from = engine::randomBetween(1, 2), chance = randomPercent();
    GCharacter* passerby = addVisitor(npcPasserby, m_charManager->getM_PasserbyMove_CreateTilePos(from), 0, jobAny);
    if (!passerby) return;
    // The result is used without a test for the end, so the last bound must stay above the highest
    // roll and the rows must stay in rising order.
    const Ride& ride =
        *std::find_if(std::begin(kRides), std::end(kRides), [=](const Ride& r) { return chance < r.below; });
    NpcAI& mind = *passerby->ai();
    mind.setM_AIState(PasserbyFSM::kRide);
    mind.m_routeFrom = from;
    // Rides use only routes 1 and 2, and 3 - from gives the other one.
    mind.m_routeTo = 3 - from;
    mind.m_bikeKind = ride.kind;
    mind.m_bikeId = ride.variant;
    passerby->getM_kivoCharacter()->setClothesWithSubParts(PasserbyFSM::kVehiclePart, ride.variant);
}

// A bicycle that somebody has parked: a body without a mind.
GCharacter* GameScene::addBicycle(int number, int kind, int x, int y) {
    constexpr int kZ = 9, kAway = 3, kTowards = 1;
    const auto bicycle = Ptr<GCharacter>::adopt(new GCharacter);
    bicycle->init(-1, 0, npcAny, 0, jobAny);
    placeAt(*bicycle, {x, y});
    CkivoCharacter* body = bicycle->getM_kivoCharacter();
    body->prepareForRendering(0);
    body->setClothesWithSubParts(PasserbyFSM::kVehiclePart, number);
    // Kinds 4 and 5 are seen from behind, 5 and 6 get -1 as the second argument. So 5 has both,
    // and any kind outside 4 to 6 has neither.
    body->setAnimation(kind == 4 || kind == 5 ? kAway : kTowards, kind == 5 || kind == 6 ? -1 : 1,
                       CkivoCharacter::kEndless, false, false);
    body->updateAniFrame(0);  // bodies are drawn from their first step on; this one makes no other
    getLayerIso(0)->add(body, kZ);
    // m_bicycles is what keeps the bicycle alive after this method; the caller gets a plain
    // pointer that is good until deleteBicycle.
    m_bicycles.push_back(bicycle);
    return bicycle;
}

void GameScene::deleteBicycle(GCharacter* bicycle) {
    if (!bicycle) return;
    // Holds the bicycle until the end of the method, so it still exists while its body is taken
    // off the map and its entry is erased. After that the caller's pointer must not be used.
    const Ptr<GCharacter> held(bicycle);
    bicycle->getM_kivoCharacter()->removeFromParent();
    std::erase(m_bicycles, held);
}
