/*
 * Gives the people's state machines what they share: the machine itself, the test whether a wait
 * is over, the release of furniture, and animations by direction. An NPC type and a job are first
 * turned into an eAI_TYPE, and getFSM builds the machine for that. The animation functions take a
 * base action and add a form picked by the way the character faces. What a making step plays and
 * how long it takes come from one table, so both answers are -1 for the same unknown pairs.
 */
#include "map/people/FSMUtil.h"

#include "core/Order.h"
#include "data/NpcKinds.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/BakerFSM.h"
#include "map/people/BaristaFSM.h"
#include "map/people/CashierFSM.h"
#include "map/people/EtcFSM.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "map/people/WaiterFSM.h"
#include "state/KivoUtilityTime.h"

namespace {

// Which form of an animation shows somebody who faces so, and whether it is drawn mirrored (-1).
struct Form {
    int offset, direction;
};
// Indexed by the face, 0 to 7. Faces 0 and 1 share form 2, mirrored and plain, so action 135
// becomes 137 for both; faces 2 and 3 have a mirrored form alone.
constexpr Form kForms[] = {{2, -1}, {2, 0}, {4, -1}, {0, -1}, {3, -1}, {3, 0}, {1, -1}, {1, 0}};

Form formOf(int face) {
    const Form* form = at(kForms, face);
    // A face outside the table gets what face 3 has, so callers need no check of their own.
    return form ? *form : Form{0, -1};
}

// How somebody works at the production pieces, and half the milliseconds that each type of command takes.
struct Making {
    int furnitureKind, action;
    std::array<int, 9> halfTimes;
};
// One row for each kind of furniture; the nine times are indexed by the command type.
constexpr Making kMaking[] = {
    {12, 135, {400, 450, 1500, 1300, 1300, 450, 1300, 1300, 1300}},
    {13, 140, {1450, 550, 350, 1250, 1100, 1200, 1300, 1300, 900}},
    {14, 155, {600, 750, 900, 1300, 1300, 1300, 550, 1300, 1300}},
    {15, 145, {500, 500, 500, 1000, 750, 1300, 500, 500, 750}},
    {16, 150, {250, 550, 350, 1200, 450, 1300, 1300, 600, 1300}},
    {17, 1275, {400, 400, 900, 950, 1300, 1300, 750, 950, 550}},
};

// Null for an unknown kind as well as for a command type outside the nine, so whoever gets a row
// may index halfTimes with that type unchecked.
const Making* makingAt(int furnitureKind, int commandType) {
    const auto* row = std::find_if(std::begin(kMaking), std::end(kMaking),
                                   [=](const Making& one) { return one.furnitureKind == furnitureKind; });
    return row != std::end(kMaking) && at(row->halfTimes, commandType) ? row : nullptr;
}

template <class Machine>
Ptr<FSM> newMachine(NpcAI& ai) {
    return Ptr<FSM>::adopt(new Machine(ai));
}

}  // namespace

Ptr<FSM> FSMUtil::getFSM(eAI_TYPE type, NpcAI& ai) {
    switch (type) {
        case eAI_TYPE::baker:
            return newMachine<BakerFSM>(ai);
        case eAI_TYPE::barista:
            return newMachine<BaristaFSM>(ai);
        case eAI_TYPE::cashier:
            return newMachine<CashierFSM>(ai);
        case eAI_TYPE::waiter:
            return newMachine<WaiterFSM>(ai);
        case eAI_TYPE::passerby:
            return newMachine<PasserbyFSM>(ai);
        case eAI_TYPE::etc:
            return newMachine<EtcFSM>(ai);
        default:
            return newMachine<GuestFSM>(ai);
    }
}

// The job goes before the NPC type: a cashier gets the cashier's machine whatever type he has. The
// type decides just for jobs not named here, and an unlisted type becomes a guest.
eAI_TYPE FSMUtil::getMachineType(int npcType, int job) {
    if (job == jobCashier) return eAI_TYPE::cashier;
    if (isMakingJob(job)) return eAI_TYPE::baker;
    if (job == jobBarista) return eAI_TYPE::barista;
    if (job == jobWaitress) return eAI_TYPE::waiter;
    if (job == jobPet) return eAI_TYPE::passerby;
    constexpr int kMerchant = 18;  // an NPC type
    switch (npcType) {
        case npcPasserby:
        case npcChain - 1:
        case npcChain:
        case npcRider:
        case npcFighter:
        case npcCrafter:
        case kMerchant:
        case npcDronePilot:
            return eAI_TYPE::passerby;
        case npcDelivery:
        case npcNotice:
        case npcSpecialLeaving:
        case npcIntruder:
        case npcCritic:
        case npcMercenary:
        case npcFarmWorker:
        case npcBird:
        case npcIdle:
            return eAI_TYPE::etc;
        default:
            return eAI_TYPE::guest;
    }
}

bool FSMUtil::isDelayTimeOut(const GCharacter& character) {
    constexpr int64_t kLongest = 1'000'000;  // milliseconds; what ends later was begun before the clock was put back
    const int64_t end = character.getM_delayTime(), left = end - KivoUtility::getCurrentTime();
    // An end of 0 means no wait, and a negative end does not run out by itself. With an end 3000
    // ahead he waits; if the clock then goes back an hour, 3,603,000 are left, more than kLongest,
    // and the wait counts as over.
    return end == 0 || (end > 0 && (left <= 0 || left > kLongest));
}

// The character must have an AI, as its held piece is read without a check.
void FSMUtil::setCommonOccupyFree(GCharacter& character) {
    auto* furniture = CFurnitureMng::sharedMng();
    furniture->setOccupyPosFree(character.getM_charIndex());
    furniture->setUnusedForAI(character.getM_charIndex());
    // A reference, so that the -1 below is written back to the AI and the same piece is not freed
    // again later.
    int& held = character.ai()->m_holdFurObjId;
    if (held != -1) furniture->setOccupyPosFreeByFurniture(held);
    held = -1;
}

// --- Animations

void FSMUtil::setAnimationByDirection(GCharacter* character, int action, int loops) {
    const Form form = formOf(character->m_seatFacing);
    character->getM_kivoCharacter()->setAnimation(action + form.offset, form.direction, loops, false, false);
}

void FSMUtil::setAnimationByDirectionForDragon(GCharacter* character, int action) {
    const Form form = formOf(character->m_seatFacing);
    character->getM_kivoCharacter()->setAnimationForMonster(action + form.offset, form.direction);
}

int FSMUtil::getFlipCharByOccupyPos(int face) {
    return formOf(face).direction;
}

int FSMUtil::getAnimationMake(int furnitureKind, int commandType) {
    const Making* row = makingAt(furnitureKind, commandType);
    return row ? row->action : -1;
}

int FSMUtil::getAnimationTimeMake(int furnitureKind, int commandType) {
    const Making* row = makingAt(furnitureKind, commandType);
    // Kind 13 with type 3 has 1250 in the table and so takes 2500 milliseconds.
    return row ? row->halfTimes[static_cast<size_t>(commandType)] * 2 : -1;
}
