// Visitors with a story of their own, and clerks with theirs.
#include <algorithm>

#include "core/Format.h"
#include "core/Order.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/Furniture.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconCollecting.h"
#include "map/people/EtcFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "map/people/WaiterFSM.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerVisit.h"
#include "state/riders/RiderInven.h"
#include "state/staff/ClerkInven.h"

namespace {

constexpr int kVisitorLook = 20;                          // player type

// The chain cell is not a place of creation: chainCharGo compares a figure's cell with it to
// choose the sign of the farewell action.
constexpr IntPoint kNoticeCell{3, 47}, kRiderCell{42, 76}, kMirroredChainCell{14, 59};

constexpr int kRiderWalk = 405, kBikePart = 32, kBike = 1;
constexpr int kBalloonWaits = 3, kBalloonChainGoes = 25, kBalloonRiderGoes = 36;
constexpr int kChainFarewell = 2370, kChainGone = 1360;   // actions

constexpr int kCollectIconZ = 406;

// State and step are written as a pair, because a step number has meaning only within its state.
void setMind(GCharacter& character, int state, int step) {
    character.ai()->setM_AIState(state);
    character.ai()->setM_AIStep(step);
}

}  // namespace

// Adds the character to the scene and looks it up again by the index that addPlayer returns.
// Without a scene the result is null, so callers test it before they touch the AI or the body.
GCharacter* GCharacterManager::create(int npcType, IntPoint cell, int playerType, int job) {
    const int ground = 0, ignored = 0;
    return m_scene ? getGcharacterByCharindex(
                         m_scene->addPlayer(npcType, cell.x, cell.y, ignored, playerType, job, ground, false))
                   : nullptr;
}

// The character must not be null, as it is used even when there is no scene. Talk is switched off
// here and stays off when the balloon is removed; nothing in these methods switches it on again.
void GCharacterManager::showBalloon(GCharacter* character, int kind) {
    if (m_scene) m_scene->AddStateBalloonWithKind(kind, character, true, -1, false, 0, -1);
    character->m_talk.allowed = false;
}

// --- Notice board and delivery

void GCharacterManager::createNoticeNPC() {
    GCharacter* figure = create(npcNotice, kNoticeCell, kVisitorLook, jobAny);
    if (!figure) return;
    figure->ai()->m_routeFrom = 1;
    figure->ai()->m_routeTo = 2;
}

// The bringer appears at the open door and carries the furniture as his target. With no furniture
// or no door position nobody is created, so there is never a bringer without a goal.
void GCharacterManager::createDelivery(Furniture* furniture) {
    const auto door = CIsometricMap::sharedMap()->getDoorOpenPosition(false);
    if (!furniture || !door) return;
    if (GCharacter* bringer = create(npcDelivery, *door, kVisitorLook, jobAny))
        bringer->ai()->m_targetFurniture = furniture;
}

// --- Riders of special orders

void GCharacterManager::createRiderForWait(int slot) {
    // An index of -1 marks a slot whose rider has no character yet. This test makes the method
    // safe to repeat: checkCooltimeAndCreateRider calls it for each rested mission on each pass,
    // and a slot that is already filled is left alone.
    if (!at(m_riders, slot) || getRiderCharacIdx(slot) != -1) return;
    GCharacter* rider = create(npcRider, kRiderCell, 0, jobRider);
    if (!rider) return;
    // Registering the index is what makes the next call for this slot return early.
    addRiderCharacIdx(slot, rider->getM_charIndex());
    rider->getM_kivoCharacter()->setClothesWithSubParts(kBikePart, kBike);
    setMind(*rider, PasserbyFSM::kRider, PasserbyFSM::kComesBack);
    rider->ai()->m_moveAniBase = kRiderWalk;
    // changeRiderState and fournitureRiderGo find the rider by this number, so without it he could
    // not be called or sent off.
    rider->setRiderIndex(slot);
}

void FournitureMissionDataManager::checkCooltimeAndCreateRider() {
    GCharacterManager* const people = shopfloor::characters();
    // Room for characters is asked once, before the loop, so a single pass may create several
    // riders.
    if (!isListed() || !people || !people->isCreateGcharac(npcAny)) return;
    // The mission's id serves directly as the rider's slot.
    for (const FournitureMissionData& mission : m_missions)
        if (mission.isRested()) people->createRiderForWait(mission.missionId);
}

// States 1 and 2 turn the rider to facing 5 or 6 and put his AI at the step after the call. States
// 1 and 3 show a balloon, each its own kind. Any other state just takes the balloon away.
void GCharacterManager::changeRiderState(int slot, int state) {
    GCharacter* rider = firstOf(m_alive, [=](const GCharacter& one) {
        return one.getM_npcType() == npcRider && one.getRiderIndex() == slot;
    });
    if (!rider) return;
    // The old balloon goes first, so state 2 ends with none and states 1 and 3 with just the new
    // one.
    rider->removeStateBalloon();
    if (state == 1 || state == 2) {
        rider->getM_kivoCharacter()->M_isAniEnd = true;
        rider->m_seatFacing = state == 1 ? 5 : 6;
        setMind(*rider, PasserbyFSM::kRider, PasserbyFSM::kHasCalled);
    }
    if (state == 1) showBalloon(rider, kBalloonRiderGoes);
    if (state == 3) showBalloon(rider, kBalloonWaits);
}

void GCharacterManager::fournitureRiderGo(int slot) {
    GCharacter* rider = firstOf(m_alive, [=](const GCharacter& one) { return one.getRiderIndex() == slot; });
    if (!rider) return;
    rider->removeStateBalloon();
    setMind(*rider, PasserbyFSM::kRider, PasserbyFSM::kSetsOut);
}

// --- Those who come back from a rider's task

void GCharacterManager::chainCharGo(int chainIndex) {
    GCharacter* figure = firstOf(m_alive, [=](const GCharacter& one) { return one.getChainIndex() == chainIndex; });
    if (!figure) return;
    figure->removeStateBalloon();
    showBalloon(figure, kBalloonChainGoes);
    CkivoCharacter* body = figure->getM_kivoCharacter();
    // The action number is negated on this one cell: 2370 becomes -2370 there and stays positive
    // elsewhere.
    body->setAnimationAndLoopCount(figure->currentCell() == kMirroredChainCell ? -kChainFarewell : kChainFarewell, 0);
    // The endless action is set from the end listener, since setting it right away would replace
    // the farewell before it had played.
    body->setEndListener(
        {body, [body] { body->setAnimation(kChainGone, 1, CkivoCharacter::kEndless, false, false); }});
    // The chain index is also the rider's key in the inventory. If no rider is found, the figure
    // still says goodbye and no state changes.
    if (InvenRiderInfo* rider = RiderInven::getInstance()->getRider(chainIndex))
        rider->state = InvenRiderInfo::kWorking;
}

// A character has at most one collect icon. None is made during a visit or before the map layer
// exists. The icon is entered both in m_collectIcons, for lookup and visibility, and in the layer,
// for drawing.
void GCharacterManager::createIconCollectChain(GCharacter* character, int gold, int exp, int itemKind, int itemId,
                                               int reserved) {
    if (!character || !m_scene || isVisiting() || !m_scene->getLayerMap()) return;
    if (getIconWithTargetChar(character)) return;  // he came back just before he was drawn anew
    auto* icon = make<CIconCollecting>(character, gold, exp, itemKind, itemId, reserved);
    m_collectIcons.push_back(icon);
    m_scene->getLayerMap()->add(icon, kCollectIconZ);
    // The vertical offset depends on the window: at a height of 640 it is 147 - 640 = -493.
    icon->setPosition(character->getM_kivoCharacter()->position() +
                      Point{-4, 147 - engine::app().windowSize().height});
}

// Only the list forgets the icon; taking it off the map layer is left to the caller.
void GCharacterManager::deleteIconCollectChain(CIconCollecting* icon) { std::erase(m_collectIcons, icon); }

void GCharacterManager::deleteIconCollectChainAll() {
    // The list is emptied before the walk, so a removal that calls deleteIconCollectChain would
    // not change the sequence being walked.
    for (const auto& icon : std::exchange(m_collectIcons, {})) icon->removeFromParent();
}

void GCharacterManager::setVisibleCollectChain(bool visible) {
    for (const auto& icon : m_collectIcons) icon->setVisible(visible);
}

CIconCollecting* GCharacterManager::getIconWithTargetChar(const GCharacter* character) const {
    for (const auto& icon : m_collectIcons)
        if (character && icon->character() == character) return icon;
    return nullptr;
}

// --- Clerks

void GCharacterManager::CreateClerkName() {
    for (const auto& clerk : getM_charInstance())
        if (clerk->getM_npcType() == npcClerk && m_scene) m_scene->AddNameBalloonWithJob(clerk->m_job, clerk);
}

// Turns a special clerk whose time has run out into a leaving visitor. One who still has a baking
// or dessert command is passed over and looked at again on the next call.
void GCharacterManager::checkSpecialNPCFinishTime() {
    for (const auto& clerk : getM_charInstance()) {
        if (clerk->getM_npcType() != npcClerk) continue;
        ClerkData* record = ClerkInven::getInstance()->getClerkData(clerk->getM_charIndex());
        // An empty time and "0" both count as no end. The remaining seconds must be below zero: at
        // 0 the clerk still stays, at -1 he goes.
        if (!record || !record->m_isSpecial || record->m_specialFinishTime.empty() ||
            record->m_specialFinishTime == "0" || KivoUtility::calcRemainTimeForSec(record->m_specialFinishTime) >= 0)
            continue;
        if (clerk->ai()->m_bakingCommand || clerk->ai()->m_dessertCommand) continue;  // finishes his work first
        engine::log(MakeStr("고용 마감!!! [%s]", record->m_nickname));
        clerk->m_npcType = npcSpecialLeaving;
        clerk->m_job = jobAny;
        // The new FSM is set before the state and step, which are EtcFSM's numbers and not those
        // of a working clerk.
        clerk->ai()->setM_FSM(npcSpecialLeaving, jobAny);
        setMind(*clerk, EtcFSM::kSpecialNpcLeave, EtcFSM::kSaysGoodbye);
        record->m_specialFinishTime.clear();
        record->m_isSpecial = false;
    }
}

// Once the wait is longer than leastTicks, one draw decides whether an idle clerk asks.
void GCharacterManager::checkAskLoveByTimer() {
    auto* player = PlayerClock::sharedData();
    const auto& [leastTicks, percent] = KivoRuleData::sharedData()->m_love_chance;
    if (!m_scene || isVisiting() || !player->askLoveActive || player->askLoveSeconds <= leastTicks) return;
    // A failed draw starts the whole wait again but leaves asking active. With percent at 30, a
    // draw of 30 passes and 31 fails.
    if (randomPercent() > percent) {
        player->askLoveSeconds = 0;
        return;
    }
    std::vector<GCharacter*> idle;
    for (const auto& clerk : m_alive) {
        // Those who make things qualify whatever their AI state, a waitress only while she is not
        // serving.
        const bool mayAsk = clerk->isMakingCharacter() ||
                            (clerk->m_job == jobWaitress && clerk->ai()->getM_AIState() != WaiterFSM::kServing);
        if (clerk->getM_npcType() == npcClerk && mayAsk && clerk->ai()->getEnableAskLove()) idle.push_back(clerk);
    }
    GCharacter* clerk = pick(idle);
    // With nobody idle the seconds are kept, so the next call draws again without a new wait.
    if (!clerk) return;
    clerk->ai()->startActionAskLove();
    player->askLoveActive = false;
    player->askLoveSeconds = 0;
}
