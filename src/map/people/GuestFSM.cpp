/*
 * Runs a customer from the door or the stairs through the shop until he pays or leaves. Each
 * action is a switch on m_AIStep that returns early while a walk, a wait or an animation is still
 * going on, and moves the step on afterwards. Looking around is the hub: from there he goes to a
 * stand or a play zone and comes back, until his places are used up. A piece in use is linked from
 * both sides, by its m_workerCharacter and by his m_occupyFurObjId, and the two must be set and
 * cleared together. The stairs keep their own progress in m_stairStep, which outlasts a change of
 * state.
 */
#include "map/people/GuestFSM.h"

#include "core/KivoMath.h"
#include "core/Order.h"
#include "data/NpcKinds.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/CheckingManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerVisit.h"

namespace act = engine::act;

namespace {

// How he walks: the animation before the direction is added.
constexpr int kPlainWalk = 5, kWithBasket = 45, kWithCart = 50, kWithBag = 200, kOnStairs = 0, kOnStairsWithBag = 195;

// Parts of the body that show what he holds or uses.
constexpr int kCartPart = 11, kBasketPart = 19, kIntoBasketPart = 29, kIntoCartPart = 31, kToyPart = 32;

// Null for a piece without a row in the table, so callers have to check.
const FuncFurnitureData* rowOf(const Furniture& piece) {
    return FuncFurDataManager::getInstance()->getItemByObjectNum(piece.getType());
}

// Where a guest uses the piece.
std::optional<ActionTile> useTile(const Furniture& piece) {
    const FuncFurnitureData* row = rowOf(piece);
    if (!row || row->guestTiles.empty()) return std::nullopt;
    // The first guest tile is the one used; it is turned when the piece has a direction other than
    // 0.
    return row->guestTiles.front().turned(piece.getDirection() != 0);
}

// Steps of those who take or use something: a cart, goods, a play zone.
enum Using { kChoosesPiece, kAtPiece, kUsesPiece, kIsDone };

// Steps of `actionLookAround`.
enum Looking { kNextPlace, kOnHisWay, kTurnsRound, kLooks };

}  // namespace

const FSM::Plan& GuestFSM::plan() {
    using It = GuestFSM;
    // Built once and shared by all guests. The actions stand in the order of State, from kEnter to
    // kStair, so a new state needs its action at the matching place.
    static const Plan plan{
        .type = eAI_TYPE::guest,
        .m_stateAction = {action(&It::actionEnter), action(&It::actionPickUpCart), action(&It::actionLookAround),
                          action(&It::actionShopping), action(&It::actionCheck), action(&It::actionAfterCheck),
                          action(&It::actionUnexpected1), action(&It::actionUnexpected2),
                          action(&It::actionUnexpected3), action(&It::actionAskAdvice),
                          action(&It::actionUseRestFurniture), action(&It::actionPlayCard),
                          action(&It::actionArmWrestling), action(&It::actionConfusedFight),
                          action(&It::actionEnterDragon), action(&It::actionStair)},
        .m_strState = {"샵입장", "계산", "커피구매", "구매후 동작", "돌발상황1", "돌발상황2", "돌발상황2",
                       "조언요구(빵고르기)", "유흎가구사용", "카드놀이", "팔씨름", "난투", "용타고 들어오기",
                       "계단으로 들어오기"}};
    return plan;
}

GuestFSM::GuestFSM(NpcAI& ai) : FSM(ai, plan()) {}

// He may be removed in the middle of anything, so all that he keeps from others is given back
// here: furniture, his seat, the stairs and his place in a queue.
GuestFSM::~GuestFSM() {
    leaveFurniture();
    auto* furniture = CFurnitureMng::sharedMng();
    if (m_ai.m_holdFurObjId != -1) furniture->setOccupyPosFreeByFurniture(m_ai.m_holdFurObjId);
    leaveTable();
    // In these two steps he is the one who has set a flag on the stairs: the way out in kIsDown,
    // the way in in kIsUp. Left set, it would keep the others waiting.
    const bool isOnStairs = m_ai.m_stairStep == kIsDown || m_ai.m_stairStep == kIsUp;
    if (CFurnitureStair* stairs = isOnStairs ? furniture->stairHead(me().getFloor()) : nullptr)
        m_ai.m_stairStep == kIsDown ? stairs->setM_bOccupiedOut(false) : stairs->setM_bOccupiedIn(false);
    CheckingManager::getInstance()->cancelWaitForCheck(index());
    // The cast gives null when he has no piece or one that is no counter.
    if (auto* counter = dynamic_cast<CFurniturePos*>(taken())) counter->dropGuest(index());
}

void GuestFSM::actionIdle() {
    // The number of one of the planned ways from stand to stand; 0 when there is no choice.
    m_ai.m_pathType = FSMUtil::getArrPathTypeRandom();
    m_ai.m_purchaseKind = 0;
    m_ai.m_isStreetGuest = false;
    m_ai.m_touchState = NpcAI::kAsks;
    m_AIState = kEnter;
    playFacing(0, 0, 0);
}

// --- Coming in

bool GuestFSM::isOnGround() const {
    return me().getFloor() == 0;
}

// Concerns guests on the ground floor alone, while the player looks at another floor.
void GuestFSM::hideOnOtherFloor() {
    if (map().m_focusedFloor != 0 && isOnGround()) body().M_bShowOnMap = false;
}

// On the ground floor he walks to the door, then through it. On other floors he waits, fades in
// and takes one step inside.
void GuestFSM::actionEnter() {
    switch (m_AIStep) {
        case kComes:
            if (isOnGround()) {
                // While no way to the door is found the step stays the same, so the next call
                // tries again.
                if (!walkToDoor(true)) return;
                play(0);
            } else {
                if (!hasWaited()) return;
                body().M_bShowOnMap = true;
                // Invisible first, so that the fade starts from nothing.
                body().setOpacity(0);
                body().run(act::fadeIn(0.5f));
                stop();
            }
            return go(kInDoorway);
        case kInDoorway:
            if (!hasArrived()) return;
            if (isOnGround()) {
                if (!walkToDoor(false)) return;
                map().doorAniStart();
            } else {
                walkTo(KivoUtility::shiftPos(0, 1, me().currentCell()));
            }
            if (me().m_stateBalloon) allowSpeech(true);
            removeBalloon();
            hideOnOtherFloor();
            return go(kIsInside);
        case kIsInside:
            if (!hasArrived()) return;
            // Guests of type npcGuest2 look up first and then fetch a cart. The others fetch one
            // on the ground floor and start looking around at once elsewhere.
            if (me().getM_npcType() == npcGuest2)
                go(kLooksUp);
            else if (isOnGround())
                go(kGetsCart);
            else
                browse();
            return again();
        case kGetsCart:
            enter(kPickUpCart);
            return again();
        case kLooksUp:
            play(0);
            return go(kHasLookedUp);
        case kHasLookedUp:
            if (!hasPlayed()) return;
            removeBalloon();
            return go(kGetsCart);
        default:
            return;
    }
}

// Without a cart piece, or without a tile to use it from, he leaves as a satisfied guest instead
// of shopping with empty hands.
void GuestFSM::actionPickUpCart() {
    constexpr int kTakesCart = 70, kTakesBasket = 65;
    switch (m_AIStep) {
        case kChoosesPiece: {
            play(0);
            const std::vector<Furniture*> carts = CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindCart, true, 0);
            const Furniture* cart = pick(carts);
            if (!cart) return SetActionGuestExit(kSatisfied);
            // Both parts are dressed now, as the choice between cart and basket is made when he
            // gets there.
            for (int part : {kCartPart, kBasketPart}) body().setClothesWithSubParts(part, cart->getType());
            const std::optional<ActionTile> tile = useTile(*cart);
            if (!tile) return SetActionGuestExit(kSatisfied);
            return walkToUse(*cart, *tile);
        }
        case kAtPiece: {
            if (!hasArrived()) return;
            if (me().m_stateBalloon) allowSpeech(true);
            removeBalloon();
            // A rate of 30 lets draws below 30 take a cart; the rest take a basket.
            const bool takesCart = randomPercent() < KivoRuleData::sharedData()->getCart_choice_rate();
            play(takesCart ? kTakesCart : kTakesBasket);
            // This also records the choice: hasCart reads it for the later animations.
            m_ai.m_moveAniBase = takesCart ? kWithCart : kWithBasket;
            return go(kUsesPiece);
        }
        case kUsesPiece:
            if (!hasPlayed()) return;
            browse();
            return again();
        default:
            return;
    }
}

// --- Looking around

void GuestFSM::browse() {
    // Coming back from a stand he keeps his count and goes on with the places that are left; a new
    // count is set just when there is none.
    if (m_ai.m_wayCount == 0) m_ai.Set_Guest_WayCount();
    enter(kLookAround);
}

bool GuestFSM::hasCart() const {
    // Told from the way he walks, so each other base counts as a basket, the plain walk included.
    return m_ai.m_moveAniBase == kWithCart;
}

// Goes round through four steps for each place: walk there, start an animation, look for three
// seconds, then decide in lookCloser.
void GuestFSM::actionLookAround() {
    constexpr int kLooksWithCart = 150, kLooksWithBasket = 160, kOtherLook = 5, kLooksFor = 3000;  // milliseconds
    switch (m_AIStep) {
        case kNextPlace:
            return chooseNextPlace();
        case kOnHisWay:
            if (!hasArrived()) return;
            // The time runs from his arrival. The animation that follows is endless, so this wait
            // is what ends it.
            wait(kLooksFor);
            return go(kTurnsRound);
        case kTurnsRound:
            // Gives 150 or 155 with a cart and 160 or 165 with a basket, the second of each pair
            // on an odd draw.
            playFacing((hasCart() ? kLooksWithCart : kLooksWithBasket) + (engine::randomBits() & 1 ? kOtherLook : 0),
                       oneOf(1, -1), CkivoCharacter::kEndless);
            return go(kLooks);
        case kLooks:
            if (hasWaited()) lookCloser();
            return;
        default:
            return;
    }
}

// Once the index has reached the count he is done. Paying is for the ground floor: on other floors
// he leaves satisfied, bought or not, and on the ground floor he leaves disappointed with nothing
// and queues with at least one item.
void GuestFSM::chooseNextPlace() {
    if (m_ai.m_wayIndex < m_ai.m_wayCount) {
        m_ai.Find_Intruder_Way();
        walkTo(me().targetCell());
        go(kOnHisWay);
        return again();
    }
    if (!isOnGround()) return SetActionGuestExit(kSatisfied);
    if (m_ai.m_itemsBought == 0) return SetActionGuestExit(kDisappointed);
    enter(kCheck);
    again();
}

// He may see something that he likes.
void GuestFSM::lookCloser() {
    // Set before anything else, so that each early return below simply sends him on to the next
    // place.
    go(kNextPlace);
    // His places are used up and he has bought nothing, so the next step would send him home
    // disappointed.
    const bool isLastPlace = isOnGround() && m_ai.m_wayIndex >= m_ai.m_wayCount && m_ai.m_itemsBought == 0;
    // The accident is drawn when nobody is visiting, and canAsk is asked last, just for a draw
    // below the chance.
    if (!isVisiting() && randomPercent() < KivoRuleData::sharedData()->m_chance_accident && canAsk()) {
        if (isLastPlace) m_ai.reduceWayCnt();  // afterwards he looks once more
        return askPlayer();
    }
    // A shopping rate of 60 lets draws from 0 to 59 go on; with 60 or more he passes by.
    if (randomPercent() >= KivoRuleData::sharedData()->m_shopping_rate) return;
    const IntPoint here = me().currentCell();
    FurnitureFunc* piece = isLastPlace
                               ? findLastChance()
                               : CFurnitureMng::sharedMng()->getCloseRandomUsableFur(here.x, here.y, me().getFloor());
    // -1 means that nobody uses the piece. The search may bring up one that is in use, so it is
    // checked here.
    if (!piece || piece->m_workerCharacter != -1) return;
    // Claimed before he walks there, so that another guest does not choose the same piece
    // meanwhile. release undoes both lines.
    piece->m_workerCharacter = index();
    m_ai.m_occupyFurObjId = piece->getM_objectID();
    // Both states begin by finding the claimed piece again through taken().
    enter(CFurnitureUtil::isStandFurniture(piece->getKind()) ? kShopping : kUseRestFurniture);
}

// Nobody goes home with nothing while goods lie anywhere.
FurnitureFunc* GuestFSM::findLastChance() {
    const auto stands = CFurnitureMng::sharedMng()->all<FurnitureFuncStand>([](const auto& stand) {
        return stand.getM_floor() == 0 && stand.isMainFurniture() && stand.getM_isAccessible() &&
               stand.state() == SaleState::selling;
    });
    const auto isFree = [](const FurnitureFuncStand* stand) { return stand->m_workerCharacter == -1; };
    const auto free = std::ranges::find_if(stands, isFree);
    if (free != stands.end()) return *free;
    if (!stands.empty()) m_ai.reduceWayCnt();  // others are there: he strolls a little more
    return nullptr;
}

// Looked up by id on each call instead of keeping a pointer, since the piece may be gone between
// two steps. Callers have to expect null.
Furniture* GuestFSM::taken() const {
    return CFurnitureMng::sharedMng()->getFurniture(m_ai.m_occupyFurObjId);
}

// Accepts null, so that his own side is cleared even when the piece no longer exists.
void GuestFSM::release(Furniture* piece) {
    if (piece) piece->m_workerCharacter = -1;
    m_ai.m_occupyFurObjId = -1;
}

// The tile is an offset from the piece's own tile. His facing is set now and used by the animation
// on arrival. The state that calls this must use the steps of Using, as it continues at kAtPiece.
void GuestFSM::walkToUse(const Furniture& piece, const ActionTile& tile) {
    me().m_seatFacing = tile.face;
    walkTo(KivoUtility::shiftPos(tile.a, tile.b, piece.tile()));
    go(kAtPiece);
}

// --- At a stand

void GuestFSM::actionShopping() {
    auto* stand = dynamic_cast<FurnitureFuncStand*>(taken());
    // The common way out of this state, with or without goods: the stand becomes free and he looks
    // around again.
    const auto goOn = [&] {
        release(stand);
        browse();
    };
    switch (m_AIStep) {
        case kChoosesPiece: {
            play(0);
            if (!stand) return goOn();
            const auto place =
                CFurnitureMng::sharedMng()->getActionTile(stand->getM_objectID(), npcGuest, me().currentCell());
            // An empty point means that there is no place for him at this stand.
            if (place.point == IntPoint{}) return goOn();
            me().m_seatFacing = place.face;
            walkTo(place.point);
            go(kAtPiece);
            return again();
        }
        case kAtPiece:
            if (!hasArrived()) return;
            // The stand may have sold out or vanished while he was walking, so it is checked again
            // on arrival.
            if (!stand || stand->state() != SaleState::selling) return goOn();
            return takeFrom(*stand);
        case kUsesPiece: {
            if (!hasPlayed()) return;
            // The recipe is looked up anew after the animation. Without one nothing is added to
            // what he carries, but the item still counts.
            if (const RecipeData* recipe =
                    stand ? RecipeManager::getInstance()->getItemByID(stand->recipeId()) : nullptr)
                body().addRecipeItem(recipe->partsNum);
            // This count is what later leads him to the counter instead of out of the door.
            ++m_ai.m_itemsBought;
            return goOn();
        }
        default:
            return;
    }
}

// Needs a FurnitureFuncStand, because the cast is unchecked; actionShopping passes one. The goods
// are shown in his hand here and go into the cart or basket once the animation has ended.
void GuestFSM::takeFrom(FurnitureFunc& piece) {
    constexpr int kIntoCart = 140, kIntoBasket = 145;
    const auto& stand = static_cast<FurnitureFuncStand&>(piece);
    if (const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(stand.recipeId()))
        body().setClothesWithSubParts(hasCart() ? kIntoCartPart : kIntoBasketPart, recipe->partsNum);
    play(hasCart() ? kIntoCart : kIntoBasket);
    m_ai.m_bUseStand = true;
    go(kUsesPiece);
}

// --- At a play zone, or another piece to rest at

void GuestFSM::actionUseRestFurniture() {
    constexpr int kIsPleased = 180;
    Furniture* piece = taken();
    const FuncFurnitureData* row = piece ? rowOf(*piece) : nullptr;
    // Before he uses the piece a missing row ends the visit to it, and he goes on as one without a
    // seat. From kUsesPiece on the row is checked where it is needed, so he can finish although
    // the piece is gone.
    if (!row && m_AIStep < kUsesPiece) {
        release(piece);
        return enter(kAfterCheck, kNoSeat);
    }
    switch (m_AIStep) {
        case kChoosesPiece: {
            play(0);
            const std::optional<ActionTile> tile = useTile(*piece);
            return walkToUse(*piece, tile.value_or(ActionTile{}));
        }
        case kAtPiece:
            if (!hasArrived()) return;
            // The second value counts repeats, with 0 for a single play: a playCount of 3 gives 2.
            // It must be at least 1, since -1 plays without end and the next step waits for the
            // end.
            play(row->aniCustomer, row->playCount - 1);
            body().setClothesWithSubParts(kToyPart, piece->getType());
            me().m_sameTileOrder = 1;
            // The staff's animation is endless and is replaced by the idle one when he has
            // finished.
            playStaff(*piece, row->aniWork);
            m_ai.m_bUsePlayzone = true;
            return go(kUsesPiece);
        case kUsesPiece:
            if (!hasPlayed()) return;
            play(kIsPleased);
            if (row) playStaff(*piece, row->aniIdle);
            // Freed while he still shows his pleasure, so the next guest can already claim it.
            release(piece);
            return go(kIsDone);
        case kIsDone:
            if (!hasPlayed()) return;
            // Takes back the 1 that was set when he began to use the piece.
            me().m_sameTileOrder = 0;
            return browse();
        default:
            return;
    }
}

// Whoever of the shop stands at the piece moves along.
void GuestFSM::playStaff(const Furniture& piece, int action) {
    const FuncFurnitureData* row = rowOf(piece);
    if (row->npc != 1 || row->clerkTiles.empty()) return;
    const ActionTile tile = row->clerkTiles.front().turned(piece.getDirection() != 0);
    const IntPoint cell = KivoUtility::shiftPos(tile.a, tile.b, piece.tile());
    if (GCharacter* staff =
            scene().getM_charManager()->getCharacterByTilePos(cell.x, cell.y, npcPasserby, piece.getM_floor(), -1))
        FSMUtil::setAnimationByDirection(staff, action, CkivoCharacter::kEndless);
}

// --- On a dragon

void GuestFSM::actionEnterDragon() {
    enum { kFliesIn, kInTheAir, kHasLanded, kHasGotOff };
    constexpr int kLands = 490, kGetsOff = 505;  // actions
    constexpr int kFacing = 7;
    switch (m_AIStep) {
        case kFliesIn:
            me().m_seatFacing = kFacing;
            m_ai.setDirectMove();
            return go(kInTheAir);
        case kInTheAir:
            if (m_ai.m_movingDirect) return;
            // Facing 7 has the plain form 1, so landing plays 491 and getting off 506.
            FSMUtil::setAnimationByDirectionForDragon(&me(), kLands);
            return go(kHasLanded);
        case kHasLanded:
            if (!hasPlayed()) return;
            FSMUtil::setAnimationByDirectionForDragon(&me(), kGetsOff);
            return go(kHasGotOff);
        case kHasGotOff: {
            if (!hasPlayed()) return;
            const IntPoint here = me().currentCell();
            // The dragon appears on the cell where he stands, faces the same way and is handed to
            // the passerby's own state for it.
            const int dragon = scene().addPlayer(npcPasserby, here.x, here.y, 0, 0, jobAny, 0, false);
            if (GCharacter* character = scene().getM_charManager()->getM_character(dragon)) {
                character->m_sameTileOrder = -1;
                character->m_seatFacing = kFacing;
                character->ai()->setM_AIState(PasserbyFSM::kDragon);
            }
            return enter(kEnter);
        }
        default:
            return;
    }
}

// --- On the stairs. One at a time goes each way; the others wait.

void GuestFSM::actionStair() {
    if (m_AIStep != 0 || !hasArrived() || !hasWaited()) return;
    CFurnitureStair* stairs = CFurnitureMng::sharedMng()->stairHead(me().getFloor());
    // Without stairs on his floor there is no way on, so he is taken out of the scene.
    if (!stairs) return vanish();
    switch (m_ai.m_stairStep) {
        case kGoesDown:
            return goDownStairs(*stairs);
        case kIsDown:
            CFurnitureMng::sharedMng()->setUnusedForAI(index());
            stairs->setM_bOccupiedOut(false);
            m_ai.m_usingStair = -1;
            // Noted before he changes to kAfterCheck, so that the next time he enters kStair he
            // comes up.
            m_ai.m_stairStep = kComesUp;
            return enter(kAfterCheck, kGone);
        case kComesUp:
            return comeUpStairs(*stairs);
        case kIsUp:
            if (!isOnGround()) body().M_bShowOnMap = true;
            m_ai.m_moveAniBase = kPlainWalk;
            stairs->setM_bOccupiedIn(false);
            playFacing(1, 0, CkivoCharacter::kEndless);
            m_ai.m_usingStair = -1;
            m_ai.m_stairStep = kOffStairs;
            // Skips the steps at the door. Above the ground floor, kIsInside then lets most guests
            // look around without a cart.
            return enter(kEnter, kIsInside);
        default:
            return;
    }
}

static constexpr int kStairsTaken = 500;  // milliseconds until he looks again

void GuestFSM::goDownStairs(CFurnitureStair& stairs) {
    // m_stairStep is left alone, so after the half second actionStair comes back to this same
    // test.
    if (stairs.getM_bOccupiedOut()) return wait(kStairsTaken);
    // Runs while he walks: 1.3 seconds in view, then one second of fading, so he is gone after
    // 2.3.
    body().run(act::sequence({act::delay(1.3f), act::fadeOut(1)}));
    stairs.setM_bOccupiedOut(true);
    // Read before it is overwritten: a bag gives 195, anything else 0.
    m_ai.m_moveAniBase = m_ai.m_moveAniBase == kWithBag ? kOnStairsWithBag : kOnStairs;
    // In a shop of size 10 this is the cell (-1, 9), one outside the floor.
    walkTo(CIsometricMap::shopCell(-1, PlayerFloors::sharedData()->getM_shopSizeX(me().getFloor()) - 1));
    m_ai.m_stairStep = kIsDown;
}

void GuestFSM::comeUpStairs(CFurnitureStair& stairs) {
    if (stairs.getM_bOccupiedIn()) return wait(kStairsTaken);
    // Made transparent before he is shown again, so that he does not appear at full strength for a
    // moment.
    body().setOpacity(0);
    body().run(act::fadeIn(1));
    stairs.setM_bOccupiedIn(true);
    body().M_bShowOnMap = true;
    // Has to follow the line above, which would otherwise show him while the player looks at
    // another floor.
    hideOnOtherFloor();
    m_ai.m_moveAniBase = m_ai.m_moveAniBase == kWithBag ? kOnStairsWithBag : kOnStairs;
    walkTo(CIsometricMap::shopCell(2, PlayerFloors::sharedData()->getM_shopSizeX(me().getFloor()) - 2));
    // On the next call after his arrival this step frees the way in again and leads him into the
    // shop.
    m_ai.m_stairStep = kIsUp;
}
