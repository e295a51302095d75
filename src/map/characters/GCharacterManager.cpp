/*
 * Hands out character numbers, keeps the people on the map, dresses them and answers who stands
 * where. addChar takes a free index and enters the character twice: in m_slots for lookup by
 * number and in m_alive, in the order of coming, for searches. deleteChar undoes both and gives
 * the index back last, after furniture, icon, order and clerk records have let go of it. Nearly
 * all questions run through first or count over m_alive. Rider, chain and mercenary places are
 * kept apart from these lists, and riders also change by news of orders.
 */
#include "map/characters/GCharacterManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Format.h"
#include "core/KivoMath.h"
#include "core/News.h"
#include "core/Order.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/icons/CIconCollecting.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/Street.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerLogin.h"
#include "state/staff/ClerkInven.h"

namespace {

constexpr int kReplyDelay = 1500;  // milliseconds

// A look: the same clothes on all parts, and an item set.
struct Costume {
    int clothes, itemSet;
};
// kUniform serves both delivery and notice visitors. kPlain is also the first row of the guest
// table.
constexpr Costume kPlain{4, 3}, kUniform{92, 91};

// What guests wear, by clothing type; each group of guests has six of them. The development server has clothes of its
// own, whose item set is the number before.
struct GuestCostume {
    Costume costume;
    int devClothes;
};
// The row number is the clothing type, so the order matters: rows 0 to 5 belong to the first group
// of guests, 6 to 11 to the second, and so on. Inserting a row would move the later groups.
constexpr GuestCostume kGuestCostumes[] = {
    {{4, 3}, 330},   {{6, 5}, 332},   {{8, 7}, 334},   {{10, 9}, 336},  {{12, 11}, 338}, {{14, 13}, 340},
    {{16, 15}, 342}, {{18, 17}, 344}, {{20, 19}, 346}, {{22, 21}, 348}, {{24, 23}, 328}, {{26, 25}, 330},
    {{28, 27}, 332}, {{30, 29}, 334}, {{32, 31}, 336}, {{34, 33}, 338}, {{36, 35}, 340}, {{38, 37}, 342},
    {{39, 7}, 344},  {{41, 40}, 346}, {{42, 37}, 348}, {{16, 15}, 328}, {{30, 29}, 332}, {{20, 19}, 342},
};
constexpr int kCostumesOfGroup = 6;

// Types 100 to 123 repeat ten costumes.
constexpr int kRepeatedTypes = 100;
// The type does not point here directly but through kRepeatedPlaces: type 112 takes place 12,
// which holds 2, so the costume is {12, 11}.
constexpr Costume kRepeated[] = {{8, 7},   {10, 9},  {12, 11}, {14, 13}, {20, 19},
                                 {28, 27}, {30, 29}, {34, 33}, {38, 37}, {42, 37}};
// This needs as many entries as kGuestCostumes has rows, 24, because getClothTypeForGuest draws a
// row there and may add 100 to it.
constexpr int kRepeatedPlaces[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 6, 7, 8, 9};

// Both numbers must stay outside 0 to 23 and 100 to 123, since setCharClothType tries the two
// tables first.
constexpr int kDeliveryClothes = 200, kNoticeClothes = 201;

void dress(CkivoCharacter& body, const Costume& look) {
    const int c = look.clothes;
    body.setSetClothes(c, c, c, c, c, c, c, look.itemSet);
}

}  // namespace

GCharacterManager::GCharacterManager() {
    // Indexes are taken from the back, so the first character gets 999. A freed index is the next
    // to be handed out, so a number kept after its owner has gone may soon mean somebody else.
    for (int index = 0; index < kMaxCharacters; ++index) m_freeIndexes.push_back(index);
    // The arrays of riders and chains have no initial values of their own; until they are filled
    // with -1 their contents are undefined.
    initRiderCharacIdx();
    initChainCharIdx();
    news::hear<OrderRider>({this, [this](const OrderRider& rider) { changeRiderState(rider.slot, rider.state); }});
}

GCharacterManager::~GCharacterManager() = default;

bool GCharacterManager::init(GameScene* scene) {
    m_scene = scene;
    return true;
}

// --- Coming and going

int GCharacterManager::addChar(int npcType, int, int playerType, int, int, int job) {
    // The two coordinates are not used here: the character is made and dressed but not placed on a
    // cell.
    if (m_freeIndexes.empty()) return -1;
    const int index = m_freeIndexes.back(), sex = 0;
    m_freeIndexes.pop_back();
    const auto character = Ptr<GCharacter>::adopt(new GCharacter);
    character->init(index, sex, npcType, playerType, job);
    m_slots[index] = character;
    m_alive.push_back(character);

    CkivoCharacter* body = character->getM_kivoCharacter();
    body->prepareForRendering(sex);
    body->setAnimation(0, 1, CkivoCharacter::kEndless, false, false);
    // npcGuest2 keeps whatever the body has after its preparation, and kinds not listed get the
    // plain costume.
    switch (npcType) {
        case npcAny:
        case npcGuest:
        case npcPasserby:
        case npcFarmWorker: setCharClothType(character, getClothTypeForGuestJob(false, job)); break;
        case npcGuest2: break;
        case npcDelivery: setCharClothType(character, kDeliveryClothes); break;
        case npcNotice: setCharClothType(character, kNoticeClothes); break;
        default: dress(*body, kPlain);
    }
    return index;
}

void GCharacterManager::deleteChar(int index) {
    // The counted pointer keeps the character alive to the end of the method, though the lists
    // below drop it.
    const Ptr<GCharacter> character = getGcharacterByCharindex(index);
    // A free index ends here, so deleting twice does no harm: the index cannot enter m_freeIndexes
    // a second time and be given to two people.
    if (!character) return;
    CFurnitureMng::sharedMng()->setOccupyPosFree(index);
    CFurnitureMng::sharedMng()->setUnusedForAI(index);
    // The sprite is found through m_slots, so this must come before the slot is cleared.
    removeSpriteFromScene(index);
    // Held by a counted pointer, because the icon is still needed for removeFromParent after
    // deleteIconCollectChain has dealt with it.
    if (const Ptr<CIconCollecting> bubble = getIconWithTargetChar(character)) {
        deleteIconCollectChain(bubble);
        bubble->removeFromParent();
    }
    auto* orders = FournitureMissionDataManager::getInstance();
    // A number left behind would point the order at the next character to receive this index.
    if (orders->getFournitureNpcId() == index) orders->setFournitureNpcId(-1);
    if (m_scene) {
        // The clerk's record outlives his figure; it only loses the link to it. Without a scene
        // the records are left as they are.
        for (const auto& clerk : ClerkInven::getInstance()->clerkList()) {
            if (clerk->m_charIndex != index) continue;
            clerk->m_charIndex = -1;
            engine::log("DELETE CLERK CHARACTER");
            clerk->logInfo();
        }
    }
    std::erase(m_alive, character);
    m_slots[index] = nullptr;
    m_freeIndexes.push_back(index);
}

void GCharacterManager::removeSpriteFromScene(int index) {
    if (const GCharacter* character = getGcharacterByCharindex(index))
        character->getM_kivoCharacter()->removeFromParent();
}

// --- Clothes

int GCharacterManager::getClothTypeForGuestJob(bool offset, int job) const {
    // The offset counts only for jobs outside the four groups. Inside them, a job two places after
    // jobGuestGroup1 gives 2 * 6 + 0 to 5, so types 12 to 17.
    if (job < jobGuestGroup1 || job > jobGuestGroup4) return getClothTypeForGuest(offset);
    return (job - jobGuestGroup1) * kCostumesOfGroup + engine::randomBetween(0, kCostumesOfGroup - 1);
}

int GCharacterManager::getClothTypeForGuest(bool offset) const {
    // Draws 0 to 23, or 100 to 123 with the offset, so that the result fits one table or the
    // other.
    return engine::randomBetween(0, std::size(kGuestCostumes) - 1) + (offset ? kRepeatedTypes : 0);
}

void GCharacterManager::setCharClothType(GCharacter* character, int clothType) const {
    CkivoCharacter* body = character ? character->getM_kivoCharacter() : nullptr;
    if (!body) return;
    // Type 1 gives clothes 6 with item set 5, or 332 with 331 on the development server; only this
    // first table makes that difference. A type that fits neither table nor uniform falls to the
    // last branch, with clothes 1 for the second part and 0 elsewhere.
    if (const GuestCostume* guest = at(kGuestCostumes, clothType))
        dress(*body, PlayerLogin::sharedData()->isDevServer() ? Costume{guest->devClothes, guest->devClothes - 1}
                                                               : guest->costume);
    else if (const int* place = at(kRepeatedPlaces, clothType - kRepeatedTypes))
        dress(*body, kRepeated[*place]);
    else if (clothType == kDeliveryClothes || clothType == kNoticeClothes)
        dress(*body, kUniform);
    else
        body->setSetClothes(0, 1, 0, 0, 0, 0, 0, 0);
}

// --- Questions

GCharacter* GCharacterManager::getGcharacterByCharindex(int index) const {
    // Out-of-range numbers answer null as well, so the -1 that stands for nobody can be passed in
    // without a test.
    const Ptr<GCharacter>* slot = index >= 0 && index < kMaxCharacters ? &m_slots[index] : nullptr;
    return slot ? slot->get() : nullptr;
}

// Searches in the order of coming and gives null when nobody fits, which the yes-or-no questions
// below turn into false. The test receives a reference, so m_alive must never hold a null pointer.
template <class Fits>
GCharacter* GCharacterManager::first(Fits fits) const {
    return firstOf(m_alive, fits);
}

template <class Fits>
int GCharacterManager::count(Fits fits) const {
    return static_cast<int>(std::count_if(m_alive.begin(), m_alive.end(), [&](const auto& one) { return fits(*one); }));
}

static bool isOn(const GCharacter& one, int x, int y, int floor) {
    return one.getFloor() == floor && one.currentCell() == IntPoint{x, y};
}

bool GCharacterManager::isCreateGcharac(int npcType) const {
    return first([=](const GCharacter& one) { return npcType == npcAny || one.getM_npcType() == npcType; });
}

int GCharacterManager::GetCharacterCount(int npcType) const {
    return count([=](const GCharacter& one) { return one.getM_npcType() == npcType; });
}

int GCharacterManager::GetClerkCount() const { return GetCharacterCount(npcClerk); }

int GCharacterManager::GetClerkCount(int job) const {
    return count([=](const GCharacter& one) { return one.getM_npcType() == npcClerk && one.m_job == job; });
}

GCharacter* GCharacterManager::GetClerkCharacter(int job) const {
    return first([=](const GCharacter& one) { return one.getM_npcType() == npcClerk && one.m_job == job; });
}

GCharacter* GCharacterManager::GetGuestCharacter(int job) const {
    // This asks isGuest(), whereas getGuestCntInFloor and IsGuestTargetedTile compare the type
    // with npcGuest itself.
    return first([=](const GCharacter& one) { return one.isGuest() && (job == jobAny || one.m_job == job); });
}

std::optional<IntPoint> GCharacterManager::GetPosClerk(int job) const {
    // Only the job is compared, not the type, so somebody other than a clerk can be the answer,
    // unlike in GetClerkCharacter.
    const GCharacter* found = first([=](const GCharacter& one) { return one.m_job == job; });
    return found ? std::optional(found->currentCell()) : std::nullopt;
}

int GCharacterManager::getGuestCntInFloor(int floor) const {
    return count([=](const GCharacter& one) { return one.getM_npcType() == npcGuest && one.getFloor() == floor; });
}

bool GCharacterManager::isFloorNpcSet(int floor) const {
    // The ground floor needs no figure and always counts as set.
    return floor == 0 || first([=](const GCharacter& one) {
               return one.getM_npcType() == npcPasserby && one.getFloor() == floor;
           });
}

bool GCharacterManager::IsCharExist(int x, int y, int floor) const {
    return first([=](const GCharacter& one) { return isOn(one, x, y, floor); });
}

bool GCharacterManager::IsGuestTargetedTile(int x, int y, int floor) const {
    return first([=](const GCharacter& one) {
        // Compares the cell he is heading for, so a tile counts as taken while the guest is still
        // on his way; IsCharExist looks at the current cell instead.
        return one.getM_npcType() == npcGuest && one.getFloor() == floor && one.targetCell() == IntPoint{x, y};
    });
}

GCharacter* GCharacterManager::getCharacterByTilePos(int x, int y, int npcType, int floor, int exceptIndex) const {
    return first([=](const GCharacter& one) {
        // With an index in exceptIndex, somebody can ask whether anyone else shares his cell.
        return isOn(one, x, y, floor) && (npcType == npcAny || one.getM_npcType() == npcType) &&
               (exceptIndex == -1 || one.getM_charIndex() != exceptIndex);
    });
}

int GCharacterManager::getCloseGuestDirection(int x, int y, int floor) const {
    constexpr int kDirections[] = {7, 3, 6, 0, 4, 2, 5, 1};  // for each eighth of the circle, from +a towards +b
    const auto stepsTo = [=](const GCharacter& one) { return KivoUtility::arcShiftPos({x, y}, one.currentCell()); };
    const GCharacter* guest = first([&](const GCharacter& one) {
        const IntPoint steps = stepsTo(one);
        // A squared distance of at most 2 takes in the eight neighbours, diagonals being 1 + 1,
        // and also the cell itself.
        return one.getFloor() == floor && one.getM_npcType() == npcGuest && steps.x * steps.x + steps.y * steps.y <= 2;
    });
    if (!guest) return GCharacter::kNoDirection;
    const IntPoint steps = stepsTo(*guest);
    const double eighths = std::atan2(steps.y, steps.x) / (std::numbers::pi / 4);
    // atan2 gives -4 to 4 eighths; adding 8 before the remainder keeps the place from being
    // negative. Steps (1, 1) give 1 and direction 3; steps (0, -1) give -2, place 6 and direction
    // 5. A guest on the very cell counts as place 0, direction 7.
    return kDirections[(static_cast<int>(std::lround(eighths)) + 8) % 8];
}

bool GCharacterManager::isToDeleteCharacter(const GCharacter* character) const {
    // Clerks are exempt, so new furniture on their cell does not remove them.
    return character->getM_npcType() != npcClerk &&
           !CIsometricMap::sharedMap()->isFurnitureEmptyArea(character->getM_currTileX(), character->getM_currTileY(),
                                                             character->getFloor());
}

bool GCharacterManager::isOverMoved(const GCharacter* character, float, float) const {
    const Point at = character->getM_mapPos(), next = character->nextPath();
    // Reaching the point exactly counts as passing it. A diagonal direction needs both axes: in
    // direction 4, a character at (10, 8) with the next point (10, 9) has not passed it yet.
    const bool right = at.x >= next.x, left = at.x <= next.x, up = at.y >= next.y, down = at.y <= next.y;
    switch (character->getM_direction()) {
        case 0: return right;
        case 1: return left;
        case 2: return up;
        case 3: return down;
        case 4: return up && right;
        case 5: return up && left;
        case 6: return down && right;
        case 7: return down && left;
        default: return false;
    }
}

// --- Showing and hiding

void GCharacterManager::hideAllCharacter() {
    for (const auto& character : m_alive) {
        character->getM_kivoCharacter()->setVisible(false);
        character->getM_kivoCharacter()->pause();
    }
}

void GCharacterManager::showAllCharacter() {
    // Walks a copy, because deleting a player takes him out of m_alive and would break a loop over
    // it. Without a scene nobody can be deleted, and those covered are shown again with the rest.
    for (const auto& character : getM_charInstance()) {
        if (isToDeleteCharacter(character) && m_scene) {
            m_scene->deletePlayer(character->getM_charIndex());
            m_scene->characterDelete();
        } else {
            character->getM_kivoCharacter()->setVisible(true);
            character->getM_kivoCharacter()->resume();
        }
    }
}

void GCharacterManager::setVisibleAllBalloon(bool visible) {
    for (const auto& character : m_alive)
        if (CStateBalloon* balloon = character->m_stateBalloon.get()) balloon->setBalloonVisible(visible);
}

// --- Replies

bool GCharacterManager::CreateMentToGuest(int index, int kind, int line, int sex) {
    GCharacter* guest = getGcharacterByCharindex(index);
    // Whoever has the index replies, guest or not; the result only tells whether somebody was
    // there.
    if (guest) guest->CreateMentReply(kind, kReplyDelay, line, sex);
    return guest;
}

bool GCharacterManager::CreateMentToClerk(GCharacter* speaker, int kind, int line, int sex) {
    // Only a guest in the kCheck state has his words answered. The null test must come first, as
    // the other two use the speaker.
    if (!speaker || !speaker->isGuest() || speaker->ai()->getM_AIState() != GuestFSM::kCheck) return false;
    GCharacter* cashier = speaker->ai()->m_cashier.get();
    if (cashier) cashier->CreateMentReply(kind, kReplyDelay, line, sex);
    return cashier;
}

// --- Where passers-by appear

IntPoint GCharacterManager::getM_PasserbyMove_CreateTilePos(int route) const {
    return townEnd(route);
}

IntPoint GCharacterManager::getM_PasserbyStand_CreateTilePos(int spot) const {
    // Spots 1 and 2 move with the width of the ground floor; the others are fixed cells, and an
    // unknown spot gives a default point.
    const int width = PlayerFloors::sharedData()->getM_shopSizeX(0);
    switch (spot) {
        case 0: return {1, 37};
        case 1: return KivoUtility::shiftPos(width - 6, 0, 7, 40);
        case 2: return KivoUtility::shiftPos(0, width, 9, 35);
        case 3: return {5, 29};
        case 4: return {11, 20};
        case 5: return {14, 29};
        default: return {};
    }
}

// --- Who is in which place

void GCharacterManager::addMapSecondFloorMercenary(int mercenary, GCharacter* character) {
    // The entry is a weak reference and does not keep the character alive. Adding the same
    // mercenary again replaces the earlier one.
    m_mercenaries[mercenary] = character;
}

bool GCharacterManager::isInMapSecondFloorMercenary(int mercenary) const {
    return getGCharacSecondFloorMercenary(mercenary);
}

GCharacter* GCharacterManager::getGCharacSecondFloorMercenary(int mercenary) const {
    const auto found = m_mercenaries.find(mercenary);
    return found == m_mercenaries.end() ? nullptr : found->second.get();
}

void GCharacterManager::addRiderCharacIdx(int slot, int index) {
    // A slot outside the array is ignored without a word.
    if (int* place = at(m_riders, slot)) *place = index;
}

int GCharacterManager::getRiderCharacIdx(int slot) const {
    const int* place = at(m_riders, slot);
    // -1 means either an empty slot or one that does not exist; getChainCharIdx answers the same
    // way.
    return place ? *place : -1;
}

void GCharacterManager::addChainCharIdx(int slot, int index) {
    if (int* place = at(m_chains, slot)) *place = index;
}

int GCharacterManager::getChainCharIdx(int slot) const {
    const int* place = at(m_chains, slot);
    return place ? *place : -1;
}
