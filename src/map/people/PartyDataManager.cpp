/*
 * Keeps groups of guests who share a table: who joined, on which chair, how strong they are, and
 * who wins their games. Joining opens a party or fills an existing one. Later calls find it again
 * by character, party number or table id, and work on the same records in m_parties. A character
 * has to join before he is marked as seated or given power, because those calls change nothing for
 * someone in no party. Game results are stored per party and read back by table, with -1 for none.
 */
#include "map/people/PartyDataManager.h"

#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/NpcKinds.h"
#include "data/mercenary/GuestPowerDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"

namespace {

// The player is at home, and no lesson runs.
bool isHappening() {
    // Before the quests are received the answer is false as well, so neither checkParty nor
    // dragUnexpctedCheck finds anything until then.
    const QuestBook& quests = *QuestBook::getInstance();
    return !isVisiting() && quests.isReceived() && !quests.IsOnTutorial(-1, -1);
}

Furniture* piece(int id) {
    return CFurnitureMng::sharedMng()->getFurniture(id);
}
// Null both for an unknown id and for furniture that is no table, so callers need a single check.
CFurnitureTable* tableOf(int id) {
    return dynamic_cast<CFurnitureTable*>(piece(id));
}
int oppositeChair(int chair) {
    return CFurnitureUtil::getOppositeChair(piece(chair));
}

// Null for characters of other types too, so callers may compare the state of his machine with the
// states of GuestFSM.
GCharacter* guest(int character) {
    GCharacter* one = shopfloor::character(character);
    return one && one->getM_npcType() == npcGuest ? one : nullptr;
}

}  // namespace

const JoinInfo* PartyData::joinOf(int character) const {
    return firstOf(joins, [=](const auto& one) { return one.character == character; });
}

// The chair -1 matches nobody, not even a member whose own chair is -1. A failed search for a
// chair can therefore be passed straight in.
const JoinInfo* PartyData::joinOn(int chair) const {
    return firstOf(joins, [=](const auto& one) { return chair != -1 && one.chair == chair; });
}

// Runs through all parties without stopping at the first match, and does nothing if the character
// is in none. The callback must not add or remove parties or joins, since both loops are still
// walking those vectors.
template <class Use>
void PartyDataManager::asMember(int character, Use use) {
    for (PartyData& party : m_parties)
        for (JoinInfo& join : party.joins)
            if (join.character == character) use(party, join);
}

// Erasing moves the later parties in the vector, so a PartyData pointer obtained earlier must not
// be used afterwards.
void PartyDataManager::clearPartyData(int party) {
    std::erase_if(m_parties, [party](const PartyData& one) { return one.number == party; });
}

// --- Joining

bool PartyDataManager::joinParty(int character, int tableId, int chair) {
    // True means that this guest has just filled the party. Opening a new one gives false, and so
    // does coming to a full one, where he is not added.
    if (const PartyData* party = getPartyDataByDBKey(tableId)) return addPartyMember(character, chair, party->number);
    PartyData party;
    // Numbers rise along the vector, so one more than the last is unused. With parties 1 and 3 the
    // next is 4; once 3 is cleared, it is 3 again.
    party.number = m_parties.empty() ? 1 : m_parties.back().number + 1;
    party.tableId = tableId;
    party.joins.push_back({.character = character, .chair = chair});
    m_parties.push_back(std::move(party));
    return false;
}

bool PartyDataManager::addPartyMember(int character, int chair, int number) {
    const auto party = std::find_if(m_parties.begin(), m_parties.end(), [number](const PartyData& one) {
        return one.number == number && one.joins.size() < PartyData::kMembers;
    });
    // False here means that nobody was added; the false after the push means that he was, but
    // places remain. The result alone doesn't tell the two apart.
    if (party == m_parties.end()) return false;
    party->joins.push_back({.character = character, .chair = chair});
    if (party->joins.size() < PartyData::kMembers) return false;
    party->lastJoined = character;
    party->hasAllKinds = checkAbsoluteMember(*party);
    return true;
}

bool PartyDataManager::amILastJoinPlayer(int character) const {
    return std::any_of(m_parties.begin(), m_parties.end(),
                       [character](const PartyData& party) { return party.lastJoined == character; });
}

bool PartyDataManager::checkAbsoluteMember(const PartyData& party) {
    constexpr int kGroups[] = {jobGuestGroup1, jobGuestGroup2, jobGuestGroup3, jobGuestGroup4};
    return std::all_of(std::begin(kGroups), std::end(kGroups), [&](int group) {
        return std::any_of(party.joins.begin(), party.joins.end(),
                           [group](const JoinInfo& join) { return join.guestKind == group; });
    });
}

void PartyDataManager::setSitDone(int character) {
    asMember(character, [](PartyData&, JoinInfo& join) { join.isSeated = true; });
}

// A missing power row or recipe counts as 0, and the guest still gets his kind and extra value.
void PartyDataManager::setBattlePower(int character, int guestKind, int recipeId, int extra) {
    const GuestPowerData* row =
        GuestPowerDataManager::getInstance()->getItemByLevel(PlayerMoney::sharedData()->getM_level());
    const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(recipeId);
    asMember(character, [&](PartyData& party, JoinInfo& join) {
        join.battlePower += (row ? row->of(guestKind) : 0) + (recipe ? recipe->battlePower : 0);
        join.guestKind = guestKind;
        join.extra = extra;
        party.totalPower += join.battlePower;
    });
}

// --- Questions

const PartyData* PartyDataManager::getPartyDataByDBKey(int tableId) const {
    return firstOf(m_parties, [tableId](const PartyData& one) { return one.tableId == tableId; });
}

const PartyData* PartyDataManager::partyOf(int character) const {
    return firstOf(m_parties, [character](const PartyData& one) { return one.joinOf(character) != nullptr; });
}

int PartyDataManager::getMyPartyNumberByChaIdx(int character) const {
    const PartyData* party = partyOf(character);
    return party ? party->number : -1;
}

int PartyDataManager::getTableDBKey(int character) const {
    const PartyData* party = partyOf(character);
    return party ? party->tableId : -1;
}

void PartyDataManager::setTableDBKey(int number, int tableId) {
    // Only the table id changes; the members keep the chairs they joined with. The id -1 is
    // ignored, so a party can't lose its table this way.
    for (PartyData& party : m_parties)
        if (party.number == number && tableId != -1) party.tableId = tableId;
}

int PartyDataManager::getEmptySitByTableDBKey(int tableId, bool opposite) const {
    const PartyData* party = getPartyDataByDBKey(tableId);
    const CFurnitureTable* table = tableOf(tableId);
    if (!party || !table) return -1;
    // A lone member's opposite chair is returned as found, without looking through the table's own
    // list.
    if (opposite && party->joins.size() == 1) return oppositeChair(party->joins.front().chair);
    // Otherwise the first chair no member has joined on, in the table's order: with chairs 11, 12
    // and 13 and members on 11 and 13, it is 12.
    for (int chair : table->chairs())
        if (!party->joinOn(chair)) return chair;
    return -1;
}

// --- Guests dragged to a table

int PartyDataManager::getRandomTableIDForDragUnexpected() const {
    const PartyData* party = pick(m_parties);
    return party ? party->tableId : -1;
}

bool PartyDataManager::dragUnexpctedCheck() const {
    constexpr size_t kWaiting = 3;
    return isHappening() && std::any_of(m_parties.begin(), m_parties.end(), [](const PartyData& party) {
               // Exactly three members, each already marked by setSitDone; one still on his way is
               // enough to rule the party out.
               return party.joins.size() == kWaiting && std::all_of(party.joins.begin(), party.joins.end(),
                                                                    [](const auto& join) { return join.isSeated; });
           });
}

void PartyDataManager::checkParty(int tableId) {
    CFurnitureTable* table = isHappening() ? tableOf(tableId) : nullptr;
    // Counts the chairs and sitters of the furniture itself, not the joins of a party. The flag is
    // only ever raised here, not lowered.
    if (table && table->isMainFurniture() && table->m_linkedChairs == CFurnitureTable::kSeats &&
        table->getSitCharCount() == CFurnitureTable::kSeats)
        table->m_isPartyFormed = true;
}

// --- Games

int PartyDataManager::ofTable(int tableId, int PartyData::*member) const {
    // Parties without a result are passed over, because setTableDBKey can bring two to one table.
    // If the first has -1 and the second 7, the answer is 7.
    for (const PartyData& party : m_parties)
        if (party.tableId == tableId && party.*member != -1) return party.*member;
    return -1;
}

void PartyDataManager::setCardPlayWinner(int tableId) {
    // The first who joined wins. front() needs at least one join, which joinParty gives a party
    // when it opens it.
    atTable(tableId, [](PartyData& party) { party.cardWinner = party.joins.front().character; });
}

int PartyDataManager::getCardPlayWinner(int tableId) const {
    return ofTable(tableId, &PartyData::cardWinner);
}
int PartyDataManager::getArmWrestlingWinnerID(int tableId) const {
    return ofTable(tableId, &PartyData::armWinner);
}
int PartyDataManager::getArmWrestlingLoserID(int tableId) const {
    return ofTable(tableId, &PartyData::armLoser);
}

void PartyDataManager::setArmWrestling(int tableId) {
    const CFurnitureTable* table = tableOf(tableId);
    if (!table) return;
    // Finds who sits on one side of the table. In direction 0 the two sides are up-left and
    // down-right, in direction 1 up-right and down-left; other directions give -1.
    const auto sitter = [table](TileDirection facingLeft, TileDirection facingRight) {
        if (table->getDirection() > 1) return -1;
        const IntPoint chair =
            CFurnitureUtil::getTargetPoint(table->tile(), table->getDirection() == 0 ? facingLeft : facingRight);
        const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPos(chair.x, chair.y, kindChair);
        return place ? place->occupant : -1;
    };
    int winner = sitter(TileDirection::upLeft, TileDirection::upRight);
    int loser = sitter(TileDirection::downRight, TileDirection::downLeft);
    // One random bit decides, so each side wins half the time.
    if (engine::randomBits() & 1) std::swap(winner, loser);
    atTable(tableId, [=](PartyData& party) {
        party.armWinner = winner;
        party.armLoser = loser;
    });
}

void PartyDataManager::setArmWrestlingResult(int tableId) {
    atTable(tableId, [](PartyData& party) {
        std::vector<std::pair<const JoinInfo*, const JoinInfo*>> pairs;
        // Each couple facing each other enters twice, once in each order, so either of them can
        // come out as the winner.
        for (const JoinInfo& join : party.joins)
            if (const JoinInfo* other = party.joinOn(oppositeChair(join.chair))) pairs.emplace_back(&join, other);
        // Two members who don't face each other still get a result, again in both orders.
        if (pairs.empty() && party.joins.size() == 2)
            pairs = {{&party.joins[0], &party.joins[1]}, {&party.joins[1], &party.joins[0]}};
        constexpr size_t kTrio = 3;  // only two of them can face each other: who came later wins
        // Pairs follow the order of joining. If A, B and C joined and A faces C, the list is (A,
        // C), (C, A), and the last makes C the winner. Without a pair, the former result stays.
        const auto* result = party.joins.size() == kTrio && !pairs.empty() ? &pairs.back() : pick(pairs);
        if (!result) return;
        party.armWinner = result->first->character;
        party.armLoser = result->second->character;
    });
}

void PartyDataManager::setConfusedFight(int tableId) {
    atTable(tableId, [](PartyData& party) { party.isFighting = false; });
}

bool PartyDataManager::getConfusedFight(int tableId) const {
    const PartyData* party = getPartyDataByDBKey(tableId);
    return party && party->isFighting;
}

void PartyDataManager::setConfusedFightPartner(int character) {
    const GCharacter* fighter = guest(character);
    // His machine must already be in the fighting state, or the partner is left as it was. Past
    // this check, finding no other chair clears the partner.
    if (!fighter || fighter->ai()->getM_AIState() != GuestFSM::kConfusedFight) return;
    const Furniture* chair = piece(fighter->ai()->m_holdFurObjId);
    const CFurnitureSofa* other = chair ? CFurnitureUtil::getChairForConfusedFight(*chair) : nullptr;
    fighter->ai()->m_partner = other ? shopfloor::character(other->m_workerCharacter) : nullptr;
}

void PartyDataManager::changeTableAIAfterDrop(int tableId, int state) {
    // The result is settled before any machine is switched, so members who join the game can
    // already read it.
    if (state == GuestFSM::kArmWrestling) setArmWrestlingResult(tableId);
    if (state == GuestFSM::kPlayCard) setCardPlayWinner(tableId);
    atTable(tableId, [state](PartyData& party) {
        for (const JoinInfo& join : party.joins) {
            GCharacter* member = guest(join.character);
            NpcAI* ai = member ? member->ai() : nullptr;
            // Those already in this state are skipped, so their machines aren't started on it a
            // second time.
            if (!ai || ai->getM_AIState() == state) continue;
            // His walk is cut short: the scene gets his own target cell, and the state becomes
            // standing, which a machine takes for arrival. This comes before joinOthers, so the
            // new state doesn't begin in the middle of a walk.
            if (ai->getM_State() == NpcAI::kWantsToWalk || ai->getM_State() == NpcAI::kWalking) {
                if (GameScene* scene = KivoUtility::getGameScenePtr())
                    scene->movePlayer(member, member->getM_targetX(), member->getM_targetY());
                ai->setM_State(NpcAI::kStanding);
            }
            if (auto* machine = dynamic_cast<GuestFSM*>(&ai->machine())) machine->joinOthers(state);
        }
    });
}
