// The balloons over the pieces.
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/CFurnitureTrain.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerVisit.h"

namespace {

// Kinds of balloons.
constexpr int kUnusable[] = {5, 8, 9, 10, 11};
constexpr int kNewOrder = 19, kCare = 34;

// Shared by createFriendCareBalloonAll and removeCareBalloon, so that both work on the same set of
// pieces. Change the set here and the two stay in step.
bool isCaredFor(const Furniture& piece) {
    return CFurnitureUtil::isBakingFurniture(piece.getKind()) || CFurnitureUtil::isStandFurniture(piece.getKind());
}

}  // namespace

// The first balloon over a piece wins: that of a chair or table says more than the common one that follows.
void CFurnitureMng::createBalloon(Furniture* piece, int kind, bool flag) {
    // A piece without a sprite gets no balloon, and a piece that already shows one keeps it. A
    // caller that wants to replace a balloon has to remove the old one first, as
    // setNewBalloonOnOrderBoard does.
    if (!piece || !piece->getM_sprite() || isShowBalloon(piece->getM_objectID())) return;
    const auto balloon = Ptr<CStateBalloon>::adopt(new CStateBalloon);
    balloon->BalloonWithKind(kind, piece, flag);
    // The balloon is made even when its piece stands on a floor out of focus. It just starts
    // hidden, and setAllBalloonVisible can show it later.
    if (piece->getM_floor() != CIsometricMap::sharedMap()->m_focusedFloor) balloon->setBalloonVisible(false);
    m_balloons.push_back(balloon);
}

CStateBalloon* CFurnitureMng::getStateBalloonInFurniture(int id) const {
    // A balloon may have no piece, so the pointer is tested before its id is read. Such balloons
    // can't be found by id.
    for (CStateBalloon* balloon : m_balloons)
        if (const Furniture* piece = balloon->m_furniture; piece && piece->getM_objectID() == id) return balloon;
    return nullptr;
}

void CFurnitureMng::removeUnusableSign() {
    for (int kind : kUnusable) removeBalloonByKind(kind);
}

// Erases every balloon of this kind, whatever its floor or piece. Kinds that are not present are
// simply passed over, so removeUnusableSign can run through its whole list.
void CFurnitureMng::removeBalloonByKind(int kind) {
    std::erase_if(m_balloons, [kind](const auto& balloon) { return balloon->m_kind == kind; });
}

void CFurnitureMng::removeBalloon(int id) {
    // The search by id yields nullptr when the piece has no balloon. No entry in the list equals
    // that, since createBalloon adds only balloons it has just made, so the call then does
    // nothing.
    const auto found = std::find(m_balloons.begin(), m_balloons.end(), getStateBalloonInFurniture(id));
    if (found != m_balloons.end()) m_balloons.erase(found);
}

void CFurnitureMng::removeAllBalloon() { m_balloons.clear(); }

void CFurnitureMng::removeCareBalloon() {
    // Does nothing in the player's own shop. On a visit it goes by the piece and not by the
    // balloon's kind, so a balloon of another kind over a baking piece or a stand goes too.
    if (isVisiting())
        std::erase_if(m_balloons,
                      [](const auto& balloon) { return balloon->m_furniture && isCaredFor(*balloon->m_furniture); });
}

// With kAnyFloor the floor is not compared at all. A balloon without a piece belongs to no floor
// and is switched by every call, whichever floor is asked for.
void CFurnitureMng::setAllBalloonVisible(bool visible, int floor) {
    for (CStateBalloon* balloon : m_balloons)
        if (const Furniture* piece = balloon->m_furniture; floor == kAnyFloor || !piece || piece->getM_floor() == floor)
            balloon->setBalloonVisible(visible);
}

// Goes over main pieces, so a piece made of several cells gets one balloon and not one per cell. A
// piece that already has a balloon keeps that one, because createBalloon turns down a second.
void CFurnitureMng::createFriendCareBalloonAll(int floor) {
    for (Furniture* piece : all<Furniture>([floor](const auto& one) {
             return one.isMainFurniture() && isCaredFor(one) && (floor == kAnyFloor || one.getM_floor() == floor);
         }))
        createBalloon(piece, kCare, false);
}

void CFurnitureMng::setNewBalloonOnOrderBoard(bool show) {
    const int board = PlayerFloors::sharedData()->getM_orderBoardObjId();
    // Removing comes first, since createBalloon would otherwise leave an older balloon in place.
    // It also makes show == false, or a visit, end with no balloon on the board. With no board the
    // id is -1, which matches no piece, and both calls pass over it.
    removeBalloon(board);
    if (show && !isVisiting()) createBalloon(getFurniture(board), kNewOrder, false);
}

// --- The balloons that pieces keep themselves

void CFurnitureMng::showSpRcpFurBalloon(int floor, bool visible) {
    // Works through the pieces' own showBallon and not through m_balloons. The three methods below
    // do the same for their types.
    eachMain<CFurnitureSpecialRecipe>([=](auto& piece) { piece.showBallon(floor, visible); });
}
void CFurnitureMng::showRcpMakeFurBalloon(int floor, bool visible) {
    eachMain<CFurnitureMake>([=](auto& piece) { piece.showBallon(floor, visible); });
}
void CFurnitureMng::showCounterFurBalloon(int floor, bool visible) {
    eachMain<CFurniturePos>([=](auto& piece) { piece.showBallon(floor, visible); });
}
void CFurnitureMng::showTrainFurBalloon(int floor, bool visible) {
    eachMain<CFurnitureTrain>([=](auto& piece) { piece.showBallon(floor, visible); });
}

void CFurnitureMng::delSpRcpFurBalloonAll() {
    eachMain<CFurnitureSpecialRecipe>([](auto& piece) { piece.changeState(eSP_RCP_FUR_STATE::unset); });
}
void CFurnitureMng::delRcpMakeFurBalloonAll() {
    // Besides the state, both character slots go back to -1. Elsewhere a worker of -1 marks a
    // piece as free, for example in getCloseRandomUsableFur, so leaving the old number would keep
    // the piece taken.
    eachMain<CFurnitureMake>([](auto& piece) {
        piece.changeState(eRCP_MAKE_FUR_STATE::unset);
        piece.m_workerCharacter = -1;
        piece.setM_nSecondCharID(-1);
        if (piece.getKind() == kindIndustrial || piece.getKind() == kindFresh) piece.delDpImage();
    });
}
void CFurnitureMng::delCounterFurBalloonAll() {
    eachMain<CFurniturePos>([](auto& piece) {
        piece.changeState(eCOUNTER_FUR_STATE::unset);
        piece.m_workerCharacter = -1;
    });
}
void CFurnitureMng::delTrainFurBalloonAll() {
    eachMain<CFurnitureTrain>([](auto& piece) {
        piece.changeState(eTRAIN_FUR_STATE::unset);
        piece.m_workerCharacter = -1;
    });
}

void CFurnitureMng::checkFuncFurState() {
    constexpr int kFramesBetween = 20;
    // The counter moves only once the clerks exist, because the first test ends the condition
    // before the increment. It is read before it is raised: after init sets it to 0, the first
    // counted call checks the pieces, then the 21st, the 41st and so on.
    if (!PlayerGuests::sharedData()->getM_bClerkCreate() || m_checkCount++ % kFramesBetween != 0) return;
    for (FurnitureFunc* piece : all<FurnitureFunc>([](const FurnitureFunc& one) {
             const int kind = one.getKind();
             return one.isMainFurniture() &&
                    (kind == kindSpecialRecipe || kind == kindCounter || kind == kindShopInShop ||
                     CFurnitureUtil::isTrainFurniture(kind) || CFurnitureUtil::isBakingFurniture(kind) ||
                     CFurnitureUtil::isHarvestFurniture(kind));
         }))
        piece->checkState();
}
