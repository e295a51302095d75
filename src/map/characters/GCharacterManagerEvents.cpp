// What happens among the guests: a fight that breaks out, and games at a table.
#include "core/Order.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/FSMUtil.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"

namespace {

// Bounds the search when the shop is too crowded; a try that finds no room beside its cell is
// simply used up.
constexpr int kFightTries = 301;
constexpr int kStartsFight[] = {250, 255}, kFights = 295, kFalls[] = {210, 215};  // actions, before the facing
constexpr int kSeatKind = 226;                                                    // people may fight on a seat
// Which way the two look at each other, by the direction from the first to the second.
constexpr int kFirstFacing[] = {5, 4, 6, 7}, kSecondFacing[] = {6, 7, 5, 4};

template <size_t Count>
int oneOf(const int (&values)[Count]) {
    return values[engine::randomBetween(0, Count - 1)];
}

// Chooses who may be drawn into a fight, and later who is shown again in delFighters.
bool isGuestInShop(const GCharacter& one) {
    return one.getFloor() == 0 && one.getM_npcType() == npcGuest &&
           CIsometricMap::sharedMap()->isRealShopTile(one.getM_currTileX(), one.getM_currTileY(), CIsometricMap::kShop,
                                                      0);
}

bool isFighter(const GCharacter& one) { return one.getFloor() == 0 && one.getM_npcType() == npcFighter; }

// Whether a fighter can stand there.
bool isRoom(const GCharacterManager& people, IntPoint cell) {
    // The tile must belong to the shop and have nobody on it; after that, either it is free of
    // furniture or the piece there is a seat.
    const auto* map = CIsometricMap::sharedMap();
    if (!map->isRealShopTile(cell.x, cell.y, CIsometricMap::kShop, 0) || people.IsCharExist(cell.x, cell.y, 0))
        return false;
    const Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, 0, 0);
    return map->isFurnitureEmptyArea(cell.x, cell.y, 0) || (piece && piece->getKind() == kSeatKind);
}

}  // namespace

// --- The confused fight

GCharacter* GCharacterManager::makeFighter(GCharacter& guest, IntPoint cell, int facing, int action) {
    // Created before the guest is touched, so that on a full floor he stays visible.
    GCharacter* fighter = create(npcFighter, cell, 0, jobAny);
    if (!fighter) return nullptr;
    fighter->m_seatFacing = facing;
    // The guest is hidden, not deleted: he keeps his index and his mind, and delFighters shows him
    // again. The fighter puts on his clothes so that he looks like the same person.
    guest.getM_kivoCharacter()->M_bShowOnMap = false;
    fighter->getM_kivoCharacter()->setSetClothes(guest.getM_kivoCharacter()->getClothesCore());
    FSMUtil::setAnimationByDirection(fighter, action, 0);
    return fighter;
}

std::vector<GCharacterManager::Fight> GCharacterManager::setFighters() {
    std::vector<Fight> fights;
    // A list of its own, because making a fighter adds to m_alive. Guests are taken from its end,
    // so the latest to come fight first.
    std::vector<Ptr<GCharacter>> guests;
    for (const auto& one : m_alive)
        if (isGuestInShop(*one)) guests.push_back(one);
    const auto* map = CIsometricMap::sharedMap();
    for (int i = 0; i < kFightTries && !guests.empty(); ++i) {
        // Drawn once for each try, so both fighters of a pair start with the same action.
        const int action = oneOf(kStartsFight), firstSide = engine::randomBetween(0, 3);
        const IntPoint cell = map->getRandomShopTilePosForCharac(0);
        IntPoint beside;
        int side = -1;
        // Tries the four sides once each from a random one: starting at 3, the order is 3, 0, 1,
        // 2. The first side with room wins.
        for (int turn = 0; turn < 4 && side < 0; ++turn) {
            const int tried = (firstSide + turn) % 4;
            beside = CFurnitureUtil::getTargetPoint(cell, static_cast<TileDirection>(tried));
            if (isRoom(*this, beside)) side = tried;
        }
        if (side < 0) continue;

        // The side chooses both facings, so the two look at each other: side 0 gives 5 to the
        // first and 6 to the second.
        const GCharacter* first = makeFighter(*guests.back(), cell, kFirstFacing[side], action);
        if (!first) return fights;
        // Taken off the list only once his fighter exists; the second guest must be another
        // person.
        guests.pop_back();
        const IntPoint a = map->getNextMapPosFromTilePos(cell), b = map->getNextMapPosFromTilePos(beside);
        // Entered before the second fighter is made, so a fight with one fighter still has its
        // middle, halved in whole numbers: 10 and 15 give 12. The reference stays valid because
        // nothing is added to the list before its last use below.
        Fight& fight = fights.emplace_back(
            Fight{cell, IntPoint{(a.x + b.x) / 2, (a.y + b.y) / 2}.point(), {first->getM_charIndex()}});
        if (guests.empty()) return fights;
        const GCharacter* second = makeFighter(*guests.back(), beside, kSecondFacing[side], action);
        if (!second) return fights;
        guests.pop_back();
        fight.fighters.push_back(second->getM_charIndex());
    }
    return fights;
}

void GCharacterManager::changeFightersAniFight() {
    for (const auto& one : m_alive)
        if (isFighter(*one)) FSMUtil::setAnimationByDirection(one, kFights, 0);
}

void GCharacterManager::changeFightersAniDie(int loserIndex) {
    // Each fighter who falls draws his own fall, so two losers may fall differently.
    for (const auto& one : m_alive)
        if (isFighter(*one) && (loserIndex == -1 || one->getM_charIndex() == loserIndex))
            FSMUtil::setAnimationByDirection(one, oneOf(kFalls), 0);
}

void GCharacterManager::delFighters() {
    // A copy again, since the fighters are deleted on the way. No record ties a fighter to his
    // guest: all guests then in the shop are made visible, including those who never fought.
    for (const auto& one : getM_charInstance()) {
        if (isGuestInShop(*one)) one->getM_kivoCharacter()->M_bShowOnMap = true;
        if (isFighter(*one) && m_scene) m_scene->deletePlayer(one->getM_charIndex());
    }
}

// --- Games at a table

void GCharacterManager::changeTableAIAfterDrop(int tableId, int aiState) {
    // An unknown id and a piece that is not a table both end as null here.
    auto* table = dynamic_cast<CFurnitureTable*>(CFurnitureMng::sharedMng()->getFurniture(tableId));
    if (!table) return;
    if (aiState == GuestFSM::kArmWrestling) setArmWrestlingResult(tableId);
    // A card game has only a winner, and an empty table sets none. The outcome is settled before
    // the others are drawn in.
    if (aiState == GuestFSM::kPlayCard)
        if (const int* winner = pick(table->sitters())) table->setM_winnerCharacIdx(*winner);
    // Walks a copy of the sitters, so that a change at the table while guests join cannot upset
    // the loop. Those already in this state, such as the one who began the game, are not started
    // again, and indexes without a character are skipped.
    for (const int index : std::vector<int>(table->sitters()))
        if (GCharacter* guest = getGcharacterByCharindex(index))
            if (guest->getM_npcType() == npcGuest && guest->ai()->getM_AIState() != aiState) shareIn(*guest, aiState);
}

void GCharacterManager::shareIn(GCharacter& guest, int game) {
    NpcAI& mind = *guest.ai();
    // Who walks on through the game never hears that his part in it is over.
    const bool isWalking = mind.getM_State() == NpcAI::kWantsToWalk || mind.getM_State() == NpcAI::kWalking;
    // Ends the walk at once by putting him on his target cell, and sets cell and state to match
    // before he joins. Without a scene he joins from where he is.
    if (isWalking && m_scene) {
        m_scene->movePlayer(&guest, guest.getM_targetX(), guest.getM_targetY());
        guest.setCurrentCell(guest.targetCell());
        mind.setM_State(NpcAI::kStanding);
        guest.showChairBack(true);
    }
    if (auto* machine = dynamic_cast<GuestFSM*>(&mind.machine())) machine->joinOthers(game);
}

void GCharacterManager::setArmWrestlingResult(int tableId) {
    auto* table = dynamic_cast<CFurnitureTable*>(CFurnitureMng::sharedMng()->getFurniture(tableId));
    // With fewer than two sitters, the table's winner and loser stay as they were.
    if (!table || table->getSitCharCount() < 2) return;
    const auto wins = [table](int winner, int loser) {
        table->setM_winnerCharacIdx(winner);
        table->setM_loserCharacIdx(loser);
    };
    if (table->getSitCharCount() == 2) {
        // With exactly two, it does not matter how they sit: 1 makes sitters[1] the winner and
        // sitters[0] the loser.
        const int winner = engine::randomBetween(0, 1);
        return wins(table->sitters()[winner], table->sitters()[1 - winner]);
    }
    // Two who sit across from each other.
    const auto* furniture = CFurnitureMng::sharedMng();
    // Answers -1 both for an empty seat and for a chair that is missing or no sofa.
    const auto sitterOf = [furniture](int chair) {
        const auto* sofa = dynamic_cast<CFurnitureSofa*>(furniture->getFurniture(chair));
        return sofa ? sofa->m_workerCharacter : -1;
    };
    const std::vector<int>& chairs = table->chairs();
    // The test for an empty list avoids a remainder by zero.
    const size_t start = chairs.empty() ? 0 : engine::randomBits() % chairs.size();
    // Looks at each chair once from a random start: four chairs from 3 go 3, 0, 1, 2. The sitter
    // reached first wins, so the start decides between the two of a pair. If nobody sits across
    // from anybody, no result is set.
    for (size_t i = 0; i < chairs.size(); ++i) {
        const int chair = chairs[(start + i) % chairs.size()], sitter = sitterOf(chair);
        const int opponent =
            sitter == -1 ? -1 : sitterOf(CFurnitureUtil::getOppositeChair(furniture->getFurniture(chair)));
        if (opponent != -1) return wins(sitter, opponent);
    }
}
