// A guest who tells the player where he wants to be, and is dragged there; cards and arm wrestling at a party table.
#include <algorithm>
#include <cmath>

#include "core/News.h"
#include "core/Order.h"
#include "data/levels/LevelRewardManager.h"
#include "data/quests/GuideMentDataManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/FloorNews.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/FSMUtil.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"

namespace {

// What he may want besides a play zone, whose kind is then the wish.
constexpr int kAnySeat = 0, kToArmWrestle = 1, kToPlayCards = 2;
// A table with no game has 0 in m_guestAction: takesOneMore asks for that before it admits a guest
// who wants to play, and endGame puts it back.
constexpr int kCardsOn = 4, kWrestlingOn = 5;  // m_guestAction of a table

// Steps of `actionUnexpected3`.
enum Wishing { kTellsWish, kIsLetDown = 2, kHasComeDown = 5, kIsThere, kIsGlad, kGivesUp };

// The first steps of each game.
enum Playing { kToTable, kAtTable, kDrawsOthersIn };

}  // namespace

// --- Dragged by the player. The shop floor sets the steps as the finger takes him and lets go.

void GuestFSM::actionUnexpected3() {
    constexpr int kShrugs = 170, kIgnored = 22, kDangles = 300, kLands = 575, kIsHappy = 105;
    switch (m_AIStep) {
        case kTellsWish:
            return hasArrived() ? wish() : void();
        case kHopesToBeCarried:
            // The second test runs again while he hopes, since the table or play zone he named may
            // be taken by someone else in the meantime.
            if (hasHopedInVain() || !isAnyWished()) go(kIsLetDown);
            return;
        case kIsLetDown:
            stop();
            return react(kShrugs, kIgnored, kGivesUp);
        case kIsCarried:
            // The balloon goes while he hangs in the air, but m_wishKind and m_wishType keep the
            // wish, so that kIsPutBack can look up its row and show it again.
            removeBalloon();
            stop();
            return playFacing(kDangles, 0, CkivoCharacter::kEndless);
        case kIsPutBack:
            return tellWish(GuideMentDataManager::getInstance()->findIf([this](const GuideMentData& one) {
                return one.kind == m_ai.m_wishKind && one.objectNum == m_ai.m_wishType;
            }));
        case kIsPutDown:
            play(kLands);
            return go(kHasComeDown);
        case kHasComeDown:
            if (!hasPlayed()) return;
            play(0);
            return land();
        case kIsThere:
            if (!hasPlayed()) return;
            // land leads here for a play zone alone. A wish for a table is paid in joinTable,
            // which does not pass through this step.
            give(LevelRewardManager::getInstance()->getDragAccidentRewardGold(PlayerMoney::sharedData()->getM_level()),
                 0);
            play(kIsHappy);
            return go(kIsGlad);
        case kIsGlad:
            if (hasPlayed()) useWish();
            return;
        default: {
            if (!hasPlayed()) return;
            removeBalloon();
            // After a wish for a play zone he stays only if he has a recipe and a chair is free;
            // he then holds that chair, and findSeat does not look for another. Otherwise he goes.
            // A guest who wanted a table or a game is sent to kFindsSeat in either case.
            const bool wantsZone = CFurnitureUtil::isPlayZoneFurniture(m_ai.m_wishKind);
            const OccupyPos* free = wantsZone && m_ai.m_recipeId != -1
                                        ? CFurnitureMng::sharedMng()->getOccupyPosRandomEmptyChar()
                                        : nullptr;
            if (free) m_ai.m_holdFurObjId = free->furnitureId;
            return enter(kAfterCheck, wantsZone && !free ? kGoes : kFindsSeat);
        }
    }
}

// He can only join a party that has begun: an empty table is refused, and so is a full one or one
// in the reward state. A running game keeps out those who want a game themselves; a guest content
// with a seat may still sit down beside the players.
bool GuestFSM::takesOneMore(const CFurnitureTable& party) const {
    return party.m_state != TableState::reward && !party.sitters().empty() &&
           party.getSitCharCount() < CFurnitureTable::kSeats &&
           (m_ai.m_wishKind == kAnySeat || party.m_guestAction == 0);
}

bool GuestFSM::isWished(const Furniture& piece) const {
    if (piece.getM_floor() != 0 || !piece.isMainFurniture()) return false;
    // Kinds above kToPlayCards are kinds of furniture, and need an unused piece of the same kind
    // and type. The three lower ones ask for an idle party table that has a suitable chair left.
    if (m_ai.m_wishKind > kToPlayCards)
        return piece.getKind() == m_ai.m_wishKind && piece.getType() == m_ai.m_wishType &&
               piece.m_workerCharacter == -1;
    const auto* party = dynamic_cast<const CFurnitureTable*>(&piece);
    return party && party->m_state == TableState::idle && takesOneMore(*party) && freeSeatAt(*party);
}

// The best one may be untidy; only wrestlers have to face each other.
const OccupyPos* GuestFSM::freeSeatAt(const CFurnitureTable& party) const {
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    const OccupyPos* place =
        furniture.getOccupyPosEmptyChar(CFurnitureUtil::getChairForDragGuest(party.getM_objectID()));
    // If the chair from getChairForDragGuest has no free place, other guests take the first free
    // one in the order of chairs(). A wrestler gets null instead, so this table does not count for
    // him.
    if (m_ai.m_wishKind != kToArmWrestle)
        for (int chair : party.chairs())
            if (!place) place = furniture.getOccupyPosEmptyChar(chair);
    return place;
}

bool GuestFSM::isAnyWished() const {
    return CFurnitureMng::sharedMng()->first<Furniture>([this](const auto& piece) { return isWished(piece); });
}

// Looks for the nearest ring of cells with a place where he can be seen and picked up, up to six
// cells away. Without one it returns his own cell, which findService takes as a sign not to walk.
IntPoint GuestFSM::openFloor() const {
    constexpr int kFarthest = 6;
    constexpr IntPoint kInFront[] = {{0, 1}, {1, 0}, {1, 1}};
    const IntPoint here = me().currentCell();
    // A cell also needs its three neighbours from kInFront to be without furniture. The path is
    // tested last, and so just for cells that have passed the rest.
    const auto isOpen = [&](IntPoint cell) {
        return map().isGuestTargetingOK(cell, 0) && std::ranges::all_of(kInFront, [&](IntPoint step) {
                   const IntPoint next = KivoUtility::shiftPos(step.x, step.y, cell);
                   return map().isFurnitureEmptyArea(next.x, next.y, 0);
               }) && map().checkAccessableTile(here.x, here.y, cell.x, cell.y, 0);
    };
    // Ring 2 goes through 25 offsets but tests the 16 on its edge, as the inner nine are his own
    // cell and ring 1. Larger offsets come first: ring 1 starts with (1, 1), then (1, 0).
    for (int ring = 1; ring <= kFarthest; ++ring)
        for (int a = ring; a >= -ring; --a)
            for (int b = ring; b >= -ring; --b)
                if (std::max(std::abs(a), std::abs(b)) == ring)
                    if (const IntPoint cell = KivoUtility::shiftPos(a, b, here); isOpen(cell)) return cell;
    return here;
}

// From now on he does, if the player can carry him there.
bool GuestFSM::mayWish(const GuideMentData* wish) {
    if (!wish) return false;
    // Stored before the test, because isWished reads these two fields. A wish that fails stays in
    // them until another replaces it.
    m_ai.m_wishKind = wish->kind;
    m_ai.m_wishType = wish->objectNum;
    return isAnyWished();
}

void GuestFSM::wish() {
    stop();
    removeBalloon();
    const auto& wishes = *GuideMentDataManager::getInstance();
    const GuideMentData* row = wishes.getRandomDataByLevel(PlayerMoney::sharedData()->getM_level());
    // If the wish drawn for the player's level cannot be met now, he settles for any seat. The
    // second call assigns row, so tellWish gets the wish that passed.
    if (!mayWish(row) && !mayWish(row = wishes.getRandomDataByKind(kAnySeat))) {
        // kGivesUp waits for an action to end, and none has been started here.
        setPlayed();
        return go(kGivesUp);
    }
    tellWish(row);
}

// Shows the balloon whose number is 200 plus that of the row, so row 3 gives 203; with a null row
// he points and hopes without one. Speech stays off from here, and useWish allows it again.
void GuestFSM::tellWish(const GuideMentData* row) {
    constexpr int kWishes = 200, kPoints = 580;  // the first balloon; an action
    allowSpeech(false);
    if (row) showBalloon(kWishes + row->number, true);
    play(kPoints);
    wait(KivoRuleData::sharedData()->m_wait_accident);
    go(kHopesToBeCarried);
}

// Decides by the furniture under the cell where he was put down, after going from a part to its
// main piece. Bare floor or a wrong play zone lets him down; whether the right zone is in use is
// tested later, in useWish.
void GuestFSM::land() {
    constexpr int kStepsOn = 220;
    const IntPoint here = me().currentCell();
    const Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(here.x, here.y, 0, 0);
    if (piece) piece = piece->mainPiece();
    if (!piece) return go(kIsLetDown);
    if (m_ai.m_wishKind <= kToPlayCards) return joinTable(*piece);
    if (piece->getKind() != m_ai.m_wishKind || piece->getType() != m_ai.m_wishType) return go(kIsLetDown);
    play(kStepsOn);
    go(kIsThere);
}

// Put on a chair, he joins the table that belongs to it. On other furniture, or at a table that is
// no party table, he looks for a seat himself; a party that cannot take him lets him down.
void GuestFSM::joinTable(const Furniture& piece) {
    if (piece.getKind() != kindTable && piece.getKind() != kindChair) return enter(kAfterCheck, kFindsSeat);
    auto* table = piece.getKind() == kindTable ? CFurnitureMng::sharedMng()->getFurniture(piece.getM_objectID())
                                               : CFurnitureUtil::getPairTableFurniture(piece, false);
    auto* party = dynamic_cast<CFurnitureTable*>(table);
    if (!party) return enter(kAfterCheck, kFindsSeat);
    const bool wantsGame = m_ai.m_wishKind != kAnySeat;
    if (!takesOneMore(*party)) return go(kIsLetDown);
    // The deed and the gold count once the party can take him, before a chair is looked for. The
    // deed number is the wish plus one, so playing cards, 2, is told as 3.
    news::tell(Deed{questWish, m_ai.m_wishKind + 1});
    give(LevelRewardManager::getInstance()->getDragAccidentRewardGold(PlayerMoney::sharedData()->getM_level()), 0);

    const OccupyPos* place = freeSeatAt(*party);
    if (!place) return enter(kAfterCheck, kFindsSeat);
    // Without a seat no game begins, and none would ever end.
    if (wantsGame) party->m_guestAction = m_ai.m_wishKind == kToArmWrestle ? kWrestlingOn : kCardsOn;
    // Has to come before occupyChair, which finds the chair through this field and then sets
    // m_tableFurObjId, by which the games find their table.
    m_ai.m_holdFurObjId = place->furnitureId;
    const IntPoint cell = place->point;
    occupyChair();
    scene().movePlayer(&me(), cell.x, cell.y);
    // A player starts his game at the table. The other goes through findSeat, which keeps the
    // chair he holds and leads him on to sit and order.
    if (wantsGame)
        enter(m_ai.m_wishKind == kToArmWrestle ? kArmWrestling : kPlayCard);
    else
        enter(kAfterCheck, kFindsSeat);
}

// The piece is looked up afresh, since it may have been taken or moved while he was being happy.
// Taking it means setting both sides, its m_workerCharacter and his m_occupyFurObjId.
void GuestFSM::useWish() {
    removeBalloon();
    allowSpeech(true);
    const IntPoint here = me().currentCell();
    Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(here.x, here.y, 0, me().getFloor());
    if (piece) piece = piece->mainPiece();
    if (!piece || piece->m_workerCharacter != -1 || piece->getKind() != m_ai.m_wishKind ||
        piece->getType() != m_ai.m_wishType)
        return go(kGivesUp);
    piece->m_workerCharacter = index();
    m_ai.m_occupyFurObjId = piece->getM_objectID();
    enter(kUseRestFurniture);
}

// --- Games. The first to sit down draws the others in, who begin at once.

void GuestFSM::joinOthers(int game) {
    // The order matters: cancelBeer acts on the state and step he is in, and saveState has to keep
    // them before enter replaces them. endGame leads him back there.
    cancelBeer();  // he has no hand free
    saveState();
    enter(game, kBeginsGame);
}

// Handles the steps before kBeginsGame and returns true for them, so the games must return at
// once. Guests drawn in by joinOthers start at kBeginsGame and skip this part.
bool GuestFSM::joinGame() {
    switch (m_AIStep) {
        case kToTable: {
            const OccupyPos* place = seat();
            const CFurnitureTable* table = tableOfChair(false);
            if (!place || (table && table->m_state != TableState::idle)) {
                enter(kAfterCheck, kNoSeat);
            } else {
                walkTo(place->point);
                go(kAtTable);
            }
            return true;
        }
        case kAtTable:
            if (!hasArrived()) return true;
            // Done after he has arrived, so that the others do not begin before he is at the
            // table. They get the same state as he has, hence the same game.
            scene().getM_charManager()->changeTableAIAfterDrop(m_ai.m_tableFurObjId, m_AIState);
            go(kDrawsOthersIn);
            return true;
        case kDrawsOthersIn:
            go(kBeginsGame);
            return true;
        default:
            return false;
    }
}

void GuestFSM::actionPlayCard() {
    enum { kHoldsCards = kBeginsGame + 1, kCheers };
    constexpr int kPlays = 185, kWins = 190, kLoses = 195, kCheersFor = 5000;  // milliseconds
    if (joinGame()) return;
    const CFurnitureTable* table = party();
    switch (m_AIStep) {
        case kBeginsGame:
            play(kPlays);
            return go(kHoldsCards);
        case kHoldsCards:
            if (!hasPlayed()) return;
            // The winner's index is kept by the table, so the players agree on it. The others draw
            // among losing actions five apart: a draw of 1 gives 200. Without a table he shows one
            // of these too.
            play(table && table->getM_winnerCharacIdx() == index() ? kWins : kLoses + 5 * engine::randomBetween(0, 2));
            wait(kCheersFor);
            startFight();
            return go(kCheers);
        default:
            if (hasWaited()) endGame();
    }
}

void GuestFSM::actionArmWrestling() {
    constexpr int kParts = 3;
    // The first part starts without a wait; later steps hold until the time set by wrestle is
    // over. Parts 0 to 2 go to wrestle, and the step after them ends the match, 13 seconds or more
    // after its start.
    if (joinGame() || (m_AIStep > kBeginsGame && !hasWaited())) return;
    if (const int part = m_AIStep - kBeginsGame; part < kParts) return wrestle(part);
    removeMirror();
    startFight();
    endGame();
}

// What the four do in each part of the match. Seen from behind, a wrestler is shown by a figure on the next cell.
void GuestFSM::wrestle(int part) {
    struct Part {
        int winner, loser, others, mirroredWinner, mirroredLoser, milliseconds;
    };
    // In the first two parts winner and loser share an action, so the result shows in the third:
    // 285 for the winner, 290 for the loser.
    constexpr Part kParts[] = {
        {225, 225, 240, 1085, 1085, 5000}, {225, 225, 245, 1085, 1085, 5000}, {285, 290, 240, 1090, 1095, 3000}};
    const Part now = nearest(kParts, part);
    const CFurnitureTable* table = party();
    const bool wins = table && table->getM_winnerCharacIdx() == index();
    const bool loses = table && table->getM_loserCharacIdx() == index();
    // The figure of the part before goes first; otherwise a second one would stand on the same
    // cell.
    removeMirror();
    play(wins ? now.winner : loses ? now.loser : now.others);
    if (wins || loses) addMirror(wins ? now.mirroredWinner : now.mirroredLoser);
    wait(now.milliseconds);
    go(m_AIStep + 1);
}

// Facing 7 gives the cell one step along the first axis, facing 6 along the second. With another
// facing the zero point means that he needs no figure, and both methods below then do nothing.
IntPoint GuestFSM::mirrorCell() const {
    const int face = me().m_seatFacing;
    if (face != 6 && face != 7) return {};
    return face == 7 ? KivoUtility::shiftPos(1, 0, me().currentCell())
                     : KivoUtility::shiftPos(0, 1, me().currentCell());
}

// The figure is stored nowhere. It is found again as the passer-by on the mirror cell, so his own
// cell and facing must stay the same between addMirror and this call.
void GuestFSM::removeMirror() {
    const IntPoint cell = mirrorCell();
    const GCharacter* figure =
        cell == IntPoint{} ? nullptr
                           : scene().getM_charManager()->getCharacterByTilePos(cell.x, cell.y, npcPasserby, 0, -1);
    if (figure) scene().deletePlayer(figure->getM_charIndex());
}

void GuestFSM::addMirror(int action) {
    const IntPoint cell = mirrorCell();
    if (cell == IntPoint{}) return;
    GCharacter* figure = scene().getM_charManager()->getM_character(
        scene().addPlayer(npcPasserby, cell.x, cell.y, 0, 0, jobAny, 0, false));
    if (!figure) return;
    figure->getM_kivoCharacter()->setSetClothes(body().getClothesCore());
    figure->m_seatFacing = me().m_seatFacing;
    FSMUtil::setAnimationByDirection(figure, action, 0);
}

// The players all call this, but just the first sitter goes on to the draw, so a game brings one
// chance of a quarrel. There is none while the player drags somebody.
void GuestFSM::startFight() {
    const CFurnitureTable* table = party();
    if (!PlayerNotes::sharedData()->getCharacDrag() && table && !table->sitters().empty() &&
        table->sitters().front() == index() &&
        randomPercent() <= KivoRuleData::sharedData()->getconfuseFightRate())
        news::tell(GuestsQuarrel{});
}

void GuestFSM::endGame() {
    constexpr int kRests = 175;
    if (CFurnitureTable* table = party()) table->m_guestAction = 0;
    setPlayed();
    me().setM_delayTime(0);
    // Those drawn in by joinOthers go back to what they were doing. The one who came for the game
    // has nothing saved, and sits down as a guest of the party.
    if (m_ai.m_savedAIState != -1 && m_ai.m_savedAIStep != -1) {
        enter(m_ai.m_savedAIState, m_ai.m_savedAIStep);
        play(kRests);
    } else {
        enter(kAfterCheck, kSits);
    }
    // Cleared, so that a later game cannot lead him back into a state saved for this one.
    m_ai.m_savedAIState = m_ai.m_savedAIStep = -1;
}
