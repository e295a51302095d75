// What a tap on somebody does.
#include "commands/farm/KivoSendDataRider.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/games/CarDataManager.h"
#include "data/games/DriveRewardDataManager.h"
#include "data/levels/LevelRewardManager.h"
#include "data/riders/RiderDataManager.h"
#include "data/staff/NpcManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/effects/EffectManager.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/BakerFSM.h"
#include "map/people/BaristaFSM.h"
#include "map/people/CashierFSM.h"
#include "map/people/EtcFSM.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "map/people/WaiterFSM.h"
#include "scene/GameSceneTouch.h"
#include "screens/games/PopupGameDriveThru.h"
#include "screens/games/PopupIntruder.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/farm/UIRider.h"
#include "screens/hud/UIMain.h"
#include "screens/recipes/UICraft.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/staff/UIEmployees.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "state/riders/RiderInven.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/LowSheet.h"

namespace {

constexpr int kTapSound = 8, kPleasedSound = 12, kHelloSound = 24;
constexpr int kYes = 2;                            // a balloon

// Kinds of balloons that can be tapped.
enum Balloon {
    kMissionDone = 3, kMayLevelUp = 4, kInLine = 19, kBeer = 20, kOnTheWay = 25, kToHire = 32, kRiderWaits = 36,
    kNoTask = 49, kTracker = 150,
};
enum LevelLimit { kRiderLimit = 0, kCraftLimit = 3 };

// 0 stands for no balloon. None of the kinds above is 0, so callers can compare the result without
// testing for a balloon first.
int balloonOf(const GCharacter& character) {
    const CStateBalloon* balloon = character.m_stateBalloon;
    return balloon ? balloon->m_kind : 0;
}

// What tells the mind of somebody that he was tapped, by the state he is in.
struct Event {
    int state, event;
    // If false, the character still gets the event, but the tap is reported as unused and can go
    // on to what is behind him.
    bool usesTap;
    // 0 means that no sound is played.
    int sound = 0;
};

// Looks for the first row with the character's present state, plays its sound and sets its event.
// False has two meanings: no row matched, or the matching row does not use the tap. Each state
// should have one row, since later ones are not reached.
template <size_t count>
bool tellMind(GCharacter& character, const Event (&events)[count]) {
    for (const Event& one : events) {
        if (one.state != character.ai()->getM_AIState()) continue;
        if (one.sound) playSound(one.sound);
        character.ai()->setNextEvent(one.event);
        return one.usesTap;
    }
    return false;
}

// Asks whether to hire the rider for his price and returns the open question. The purchase itself
// happens in the lambda, when the player agrees.
CommonAlertPopup* askToHire(int key, const RiderData& rider) {
    constexpr Point kText{0.5f, 0.62f};
    GameScene* const scene = KivoUtility::getGameScenePtr();
    // The lambda runs long after this function has returned, so it holds its own copies of the key
    // and the price and does not refer to rider.
    const auto hire = [scene, key, price = rider.price, kText] {
        // Gold is compared when the button is pressed, so what was earned or spent while the
        // question stood open counts. Having exactly the price is enough; with less, a second
        // popup leads to the gold shop.
        if (PlayerMoney::sharedData()->getM_gold() >= price) return KivoSendDataRider::callRiderOpen(key, price);
        lowerSheet(
            *CommonAlertPopup::create()
                 ->setMessageKey("MTRL_SHOP_NEED_MORE_GOLD", kText)
                 ->setPositiveButton({scene, [scene] { scene->onStartAddCashGold(CPannelAddCashGoldNew::kGold); }})
                 ->show(nullptr, Z::alert));
    };
    CommonAlertPopup* question = CommonAlertPopup::create()
                                     ->setMessage(textOf("DESC_POPUP_RIDER_MENT_10", rider.name), kText)
                                     ->setPositiveButton({scene, hire})
                                     ->show(nullptr, Z::alert);
    question->setCostBar({Currency::gold, rider.price});
    lowerSheet(*question);
    return question;
}

// What a car at the drive-through window pays without a game.
int rewardOfCar(const GCharacter& car) {
    const auto* row = DriveRewardDataManager::getInstance()->getDataByLv(PlayerMoney::sharedData()->getM_level());
    // Without a row for the player's level the base is 1, which the window may still raise.
    return PopupGameDriveThru::raisedByWindow(row ? row->withoutGame : 1, car);
}

bool isGroundShown() { return CIsometricMap::sharedMap()->m_focusedFloor == 0; }

// Tests the tile under the character on floor 0, whichever floor is being shown; callers ask
// isGroundShown for that.
bool isInGroundShop(const GCharacter& character) {
    const IntPoint cell = character.currentCell();
    return CIsometricMap::sharedMap()->isRealShopTile(cell.x, cell.y, CIsometricMap::kShop, 0);
}

}  // namespace

// Passes the tap to the method for this type of character. True means that the tap has been used
// up. On visits nobody reacts, so the methods below may count on being in the player's own shop.
bool GameSceneTouch::onTouchCharacter(GCharacter* character) {
    if (!character || isVisiting()) return false;
    switch (character->getM_npcType()) {
        case npcGuest:
        case npcGuest2: return tapGuest(*character);
        case npcClerk: return tapClerk(*character);
        case npcPasserby: return tapPasserby(*character);
        case npcNotice:
            if (character->ai()->getM_AIState() != EtcFSM::kNotice) return false;
            // Deleting the figure comes last among the uses of character: its state and index are
            // read before, and the pointer must not be used afterwards.
            m_scene->deletePlayer(character->getM_charIndex());
            m_scene->onStartAddCashGold(CPannelAddCashGoldNew::kCash);
            return true;
        case npcIntruder: return tapIntruder(*character);
        case npcCritic: return tapMessenger(*character);
        case npcCar: return tapCar(*character);
        case npcChain: return tapChainClerk(*character);
        case npcRider: return tapOrderRider(*character);
        case npcFarmWorker: return tapFarmWorker(*character);
        case npcCrafter: return tapCrafter(*character);
        default: return false;
    }
}

// The counterpart of dropReward for characters: the effect starts at the body, raised by its floor
// and shifted by offset, and the gold is booked with no experience.
void GameSceneTouch::dropGold(const GCharacter& from, int gold, Point offset) {
    const Point at = from.getM_kivoCharacter()->position() +
                     Point{0, CIsometricMap::kFloorHeight * static_cast<float>(from.getFloor())} + offset;
    EffectManager::sharedMng()->addEffectActionGold(m_scene, gold, at);
    PlayerEarnings::sharedData()->saveSaveActivity(gold, 0);
}

// --- In the shop

bool GameSceneTouch::tapGuest(GCharacter& guest) {
    using It = GuestFSM;
    // The first two rows have a sound of their own, the third is silent. All three use up the tap.
    constexpr Event kEvents[] = {{It::kUnexpected1, It::kIsHelped, true, kHelloSound},
                                 {It::kUnexpected2, It::kIsConfirmed, true, kPleasedSound},
                                 {It::kAskAdvice, It::kIsAdvised, true}};
    // Once he has been heard, or no longer hopes, the tap is for what is behind him.
    if (guest.ai()->getM_AIStep() <= It::kHopesForTap && tellMind(guest, kEvents)) return true;
    // A guest who did not take the tap for himself can still have a beer balloon; otherwise the
    // tap is passed on.
    if (balloonOf(guest) != kBeer) return false;
    rewardParty(guest);
    return true;
}

// Gold falls only when the roll reaches the threshold, but the balloon goes either way, so each
// balloon gives one try.
void GameSceneTouch::rewardParty(GCharacter& guest) {
    const int nothing = KivoRuleData::sharedData()->m_Party_MapDrop_Rate +
                        ClerkInven::getInstance()->getClerkTotalBuffRate(NpcWorkSkillData::kMoreBeerGold, -1);
    if (randomPercent() >= nothing)
        dropGold(guest, LevelRewardManager::getInstance()->getBeerReward(PlayerMoney::sharedData()->getM_level()),
                 {21, 30});
    guest.removeStateBalloon();
    // A guest may be alone. If he has a partner, the balloon of that one is replaced by kYes, so
    // the pair cannot be tapped for a second reward.
    GCharacter* companion = guest.ai()->m_partner;
    if (!companion) return;
    companion->removeStateBalloon();
    m_scene->AddStateBalloonWithKind(kYes, companion, false, -1, false, 0, -1);
}

// A clerk who may level up opens the staff window before anything else. Otherwise his job decides
// which states react to the tap, because each kind of mind has its own state numbers.
bool GameSceneTouch::tapClerk(GCharacter& clerk) {
    if (balloonOf(clerk) == kMayLevelUp) {
        clerk.removeStateBalloon();
        const ClerkData* record = ClerkInven::getInstance()->getClerkData(clerk.getM_charIndex());
        // The window opens without a piece of furniture, hence -1, and with kNobody if the clerk
        // has no record.
        m_scene->onStartEmployee(employeesHired, record ? record->m_npcId : UIEmployees::kNobody, -1);
        return true;
    }
    constexpr int kTapped = ClerkFSM::kTapped;
    // In the idle rows the clerk reacts but the tap goes on, so the furniture he works at can
    // still be reached. Asking for love uses the tap up. Cashiers have their own kTapped, while
    // the others share that of ClerkFSM.
    constexpr Event kCashier[] = {{CashierFSM::kIdle, CashierFSM::kTapped, false}},
                    kMaker[] = {{BakerFSM::kIdle, kTapped, false}, {BakerFSM::kAskLove, kTapped, true}},
                    kBarista[] = {{BaristaFSM::kIdle, kTapped, false}, {BaristaFSM::kAskLove, kTapped, true}},
                    kWaitress[] = {{WaiterFSM::kAskLove, kTapped, true}};
    constexpr int kOtherMaker = jobGuestGroup2;
    const int job = clerk.m_job;
    if (job == jobCashier) return tellMind(clerk, kCashier);
    if (isMakingJob(job) || job == kOtherMaker) return tellMind(clerk, kMaker);
    if (job == jobBarista) return tellMind(clerk, kBarista);
    // Jobs not named here end with false, and the waitress reacts only while she asks for love.
    return job == jobWaitress && tellMind(clerk, kWaitress);
}

// He can be caught only while the ground floor is shown, he stands inside the shop and his present
// work is the visit. The popup keeps a pointer to him, and his step is changed so that he stops.
bool GameSceneTouch::tapIntruder(GCharacter& intruder) {
    if (!isGroundShown() || !isInGroundShop(intruder) || intruder.ai()->getM_curAIWork() != NpcAI::kVisits)
        return false;
    openPopup(new PopupIntruder(&intruder), {.tag = Tag::intruder});
    intruder.ai()->setM_AIStep(EtcFSM::kStops);
    return true;
}

bool GameSceneTouch::tapMessenger(GCharacter& messenger) {
    // As with the intruder, the place is tested first; here m_touchState decides whether the
    // messenger has something to ask.
    if (!isGroundShown() || !isInGroundShop(messenger) || messenger.ai()->m_touchState != NpcAI::kAsks) return false;
    m_scene->onStartFournitureByNPC(&messenger);
    messenger.ai()->setM_AIStep(EtcFSM::kHandsOver);
    messenger.ai()->setM_State(NpcAI::kArrived);
    return true;
}

// --- In the street

bool GameSceneTouch::tapPasserby(GCharacter& passerby) {
    NpcAI& mind = *passerby.ai();
    // Riders pay once stopped, as long as they have a vehicle and have not got off it. The kinds
    // that AddPasserByRide gives are all other than 0.
    if (mind.getM_AIState() == PasserbyFSM::kRide && mind.m_bikeKind != 0 && !mind.m_bDismounted) {
        playSound(kPleasedSound);
        mind.setNextEvent(PasserbyFSM::kIsStopped);
        dropGold(passerby, KivoRuleData::sharedData()->getRewardTouchRide(), {6, 0});
        return true;
    }
    if (balloonOf(passerby) != kInLine) return false;
    playSound(kPleasedSound);
    dropGold(passerby, KivoRuleData::sharedData()->getLineAccidentReward(), {0, -5});
    // Removing the balloon is what keeps the reward from being paid again: the next tap no longer
    // finds kInLine. His waiting time then starts anew from now.
    passerby.removeStateBalloon();
    passerby.setM_delayTime(KivoUtility::getCurrentTime());
    mind.setM_AIStep(PasserbyFSM::kGetsImpatient);
    return false;
}

bool GameSceneTouch::tapCar(GCharacter& car) {
    constexpr int kPatience = 100'000;  // milliseconds, while the game is played
    const CarData* order = CarDataManager::getInstance()->getDataByCarNum(car.getDrivethruCarNum());
    // A car needs a balloon and either an order or the job of paying. Past this line, order can be
    // null only for a car that pays, which is dealt with before order is used.
    if (!car.m_stateBalloon || (!order && car.m_job != jobCarToPay)) return false;
    playSound(kTapSound);
    if (car.m_job == jobCarToPay) {
        dropGold(car, rewardOfCar(car), {0, -5});
        car.removeStateBalloon();
        car.ai()->setM_AIStep(PasserbyFSM::kIsServed);
        return true;
    }
    // The moment is set 100 seconds ahead of now, which leaves the car standing while the player
    // is busy with the game.
    car.setM_delayTime(KivoUtility::getCurrentTime() + kPatience);
    car.removeStateBalloon();
    openPopup(new PopupGameDriveThru(order->gameCount, &car), {.tag = Tag::driveThru});
    return true;
}

// A tap on a delivery rider. With a balloon, its kind decides what opens; without one, the
// player's level does.
bool GameSceneTouch::tapChainClerk(GCharacter& clerk) {
    constexpr int kTasks = 1, kNewTask = 0;
    if (!isGroundShown()) return false;
    const InvenRiderInfo* rider = RiderInven::getInstance()->getInvenRiderByDBKey(clerk.getChainIndex());
    // The tap is used up even if no rider belongs to this figure.
    if (!rider || !rider->rider) return true;
    if (!clerk.m_stateBalloon) {
        // Riders still locked get no balloon from addChainClerk, so they arrive here, and the
        // popup names the level they need. An unlocked one shows his tasks.
        if (PlayerMoney::sharedData()->getM_level() < rider->rider->level)
            m_scene->onStartLv8DeliveryPopup(rider->rider->level, kRiderLimit, rider->rider->number);
        else
            m_scene->onStartRiderTask(kTasks, rider->key);
        return true;
    }
    playSound(kTapSound);
    switch (balloonOf(clerk)) {
        case kOnTheWay: m_scene->onStartRiderTask(kTasks, rider->key); break;
        case kNoTask: m_scene->onStartRiderTask(kNewTask, rider->key); break;
        case kToHire:
            // The balloon is given to riders who are not yet placed, and such a rider may already
            // be hired. He then leads to the player's own riders instead of the question about the
            // price.
            if (rider->isHired) openPopup(new UIRider(UIRider::pageMine), {.z = Z::hud, .move = tUiMove::fromLeft});
            else askToHire(rider->key, *rider->rider);
            break;
        case kTracker: {
            const IntPoint cell = clerk.currentCell();
            Node* tile = CIsometricMap::sharedMap()->getTileSprite(cell.x, cell.y, 0);
            // Without a tile to move to, the balloon stays and can be tapped again.
            if (!tile) break;
            m_scene->moveMapAtMapObject(tile, 0, -40, 0.6f);
            clerk.removeStateBalloon();
            break;
        }
        default: break;
    }
    return true;
}

bool GameSceneTouch::tapOrderRider(GCharacter& rider) {
    UIMain* hud = m_scene->getGameUI()->getUIMain();
    if (!hud) return false;
    const int balloon = balloonOf(rider);
    if (balloon) playSound(kTapSound);
    if (balloon == kMissionDone) hud->onBtnFourniture(rider.getRiderIndex());
    if (balloon == kRiderWaits) hud->onBtnFourniture();
    // Any balloon uses up the tap, also of a kind that opens nothing here.
    if (balloon) return true;
    // The rider's index is the slot that riderCreate gave him and also the id of his mission.
    // While it runs he has no balloon, so this is the way to its window.
    const auto* mission = FournitureMissionDataManager::getInstance()->getMissionByID(rider.getRiderIndex());
    if (!mission || mission->state != FournitureMissionData::State::kRunning) return false;
    hud->onBtnFourniture(rider.getRiderIndex());
    return true;
}

bool GameSceneTouch::tapFarmWorker(GCharacter& worker) {
    constexpr int kHarvest = -1;
    constexpr float kSeconds = 0.25f;
    // The worker is only a handle for the field he occupies. If that is gone or is no harvest
    // piece, the tap is not his.
    auto* piece = dynamic_cast<CFurnitureHarvest*>(
        CFurnitureMng::sharedMng()->getFurniture(worker.ai()->getM_occupyFurObjId()));
    if (!piece) return false;
    CkivoCharacter* body = worker.getM_kivoCharacter();
    const eHARVEST_FUR_STATE state = piece->getMakeState();
    if (state == eHARVEST_FUR_STATE::ripe) {
        m_scene->moveMapAtMapObject(body, -20, -50, kSeconds);
        PlayerNotes::sharedData()->createFarmDragObject(body->position(), kHarvest, piece->getKind());
    } else if (state == eHARVEST_FUR_STATE::growing || state == eHARVEST_FUR_STATE::halfGrown) {
        // The remaining time is shown at the default scale. If the map is zoomed, the scale is
        // brought back and the worker centred in one movement; otherwise moving is enough.
        if (m_scene->getLayerMap()->scale() != m_scene->defaultScale())
            m_scene->zoomAtMapObject(body, m_scene->defaultScale(), -20, -50, 0, 0.2f);
        else
            m_scene->moveMapAtMapObject(body, -20, -50, kSeconds);
        m_scene->openFarmRemainTime(body->position(), piece);
    } else {
        return false;
    }
    return true;
}

bool GameSceneTouch::tapCrafter(GCharacter&) {
    if (!isGroundShown()) return false;
    // The level comes from the rules and is the same one that crafterCreate uses to choose his
    // look, so figure and tap agree.
    const int level = KivoRuleData::sharedData()->getCraftOpenLv();
    if (PlayerMoney::sharedData()->getM_level() < level)
        m_scene->onStartLv8DeliveryPopup(level, kCraftLimit, 0);
    else
        openPopup(new UICraft, {.tag = Node::kNoTag, .z = Z::panel});
    return true;
}

// Shows the hire question for the first rider in the data, with -1 as key since no rider of the
// player is meant. Without riders there is nothing to show, and it returns null.
static TourStop stop{"rider to hire", [] {
                         const auto& riders = RiderDataManager::getInstance()->all();
                         return riders.empty() ? nullptr : askToHire(-1, riders.front());
                     }};
