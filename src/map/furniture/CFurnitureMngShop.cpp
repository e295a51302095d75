// What is done with the furniture of a whole shop, of the farm, and of the walls that are built into the upper floor.
#include <cmath>

#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnituresManager.h"
#include "data/levels/LevelRewardManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/effects/EffectManager.h"
#include "map/farm/CFurnitureBoat.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/CFurnitureWallIn.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"

namespace {

// Dereferenced without a test, so the map must exist before any of the functions here run.
const CIsometricMap& map() { return *CIsometricMap::sharedMap(); }

bool isHeld(IntPoint cell, int slot, int floor) {
    return map().getElementFurnitureArray(cell.x, cell.y, slot, floor) != CIsometricMap::kNoFurniture;
}

// The balloon that tells what is wrong with a piece that can't be used.
int signOf(const Furniture& piece) {
    constexpr int kNoRoom = 5, kNoTable = 8, kNoChair = 9, kChairTurned = 10;
    if (piece.getKind() == kindChair) return kNoTable;
    if (piece.getKind() != kindTable) return kNoRoom;
    // Only a table gets this far. If a chair stands by it but faces the wrong way, the sign says
    // so; otherwise a chair is missing.
    return CFurnitureUtil::hasPairSofaWithoutDirection(piece) ? kChairTurned : kNoChair;
}

void warnAt(const Furniture& piece) {
    const auto placeOf = [](const Furniture& one) {
        return map().GetRealPositionWithMapObject(one.getM_sprite(), one.getM_floor());
    };
    if (!piece.getM_sprite()) return;
    Point at = placeOf(piece);
    // A piece of two parts gets its warning halfway between them: parts at 100 and 140 give 120.
    // If the other part is missing or has no sprite, the warning stays at this one.
    if (const Furniture* linked = piece.getSize() == 2 ? piece.getLinkedFurniture() : nullptr;
        linked && linked->getM_sprite())
        at = (at + placeOf(*linked)) / 2;
    EffectManager::sharedMng()->addEffectDecoWarning(KivoUtility::getGameScenePtr(), at);
}

}  // namespace

// Works out anew which pieces can be used and puts the signs up. isAccessibleStand() reads the
// list of places, so setOccupyPos() must have filled it for the present layout before.
void CFurnitureMng::setUnusableSign() {
    removeUnusableSign();
    EffectManager::sharedMng()->clearDecoWarnings();  // a piece that is dragged gives new ones at each step
    const GameScene* scene = KivoUtility::getGameScenePtr();
    const bool decorating = scene && scene->getGameState() == GameScene::kDecorating;
    bool isDoorFar = false;
    for (FurnitureFunc* piece : all<FurnitureFunc>([](const auto&) { return true; })) {
        const int kind = piece->getKind();
        // Parts that aren't the main one and kinds without a function count as accessible. So a
        // piece of several parts gets one balloon, at its main part.
        piece->setM_isAccessible(!piece->isMainFurniture() || !CFurnitureUtil::isFunctionalFurniture(kind) ||
                                 CFurnitureUtil::isUsableFurniture(*piece));
        if (piece->getM_isAccessible()) continue;
        createBalloon(piece, signOf(*piece), false);
        // Train furniture gets its balloon, but neither a warning nor a say in whether the door is
        // too far.
        if (CFurnitureUtil::isTrainFurniture(kind)) continue;
        if (CFurnitureUtil::isStandFurniture(kind) && !isAccessibleStand(*piece)) isDoorFar = true;
        if (decorating) warnAt(*piece);
    }
    // The doors are signed once after the loop, however many stands can't be reached.
    if (!isDoorFar) return;
    constexpr int kNoWayIn = 11;
    for (int id : map().getDoorsObjectID()) createBalloon(getFurniture(id), kNoWayIn, false);
}

void CFurnitureMng::setLinkedChairCntAtTable() {
    eachMain<CFurnitureTable>(
        [](auto& table) { table.m_linkedChairs = CFurnitureUtil::getLinkedChairCountForTable(table); });
    // This replaces the whole list: places of every other kind, such as counters, are gone until
    // setOccupyPos() is called for them again.
    setOccupyPos({kindChair, kindBeverage});
}

void CFurnitureMng::setFurnituresAni(bool play) {
    for (Furniture* piece : m_furnitureList) {
        const int kind = piece->getKind();
        const bool isScenery = kind == kindStreetBack || kind == kindStreetFront;
        // Pieces without frames have nothing to play. Doors and street scenery are left as they
        // are, whatever play says.
        if (piece->frameCount() != 0 && kind != kindDoor && !isScenery) piece->playAni(play);
    }
}

void CFurnitureMng::hideSignTileAll() {
    for (Furniture* piece : m_furnitureList) piece->hideSignTile();
}

void CFurnitureMng::arrangeAllChairFurniture() {
    for (auto* chair : all<CFurnitureSofa>([](const auto&) { return true; })) chair->arrangeChair();
}

void CFurnitureMng::arrangeAllTableFurniture() {
    for (auto* table : all<CFurnitureTable>([](const auto&) { return true; }))
        table->arrangeTable(CFurnitureTable::kAllSeats);
}

void CFurnitureMng::initAllCounterWaitingGuest() {
    eachMain<CFurniturePos>([](auto& counter) { counter.clearWaitingGuest(); });
}

// Books the reward of the current level once for each table that still shows one: three such
// tables bring three times partyGold and partyExp.
void CFurnitureMng::allTableRemoveGoldIcon() {
    PlayerMoney& player = *PlayerMoney::sharedData();
    const LevelRewardData* reward = LevelRewardManager::getInstance()->getCurrentLevelData(player.getM_level());
    eachMain<CFurnitureTable>([&](auto& table) {
        if (!table.isRewardShown()) return;
        // Without a row for the level nothing is booked, but the icon still goes and the table is
        // still arranged.
        if (reward) PlayerEarnings::sharedData()->saveSaveActivity(reward->partyGold, reward->partyExp);
        table.hideRewardIcon();
        table.arrangeTable(CFurnitureTable::kAllSeats);
    });
}

// --- The farm

void CFurnitureMng::initAllHarvestFurState() {
    eachMain<CFurnitureHarvest>([](CFurnitureHarvest& piece) {
        piece.m_workerCharacter = -1;
        // A field that isn't empty gets its character made again. Any other piece may have been
        // hidden while a character drew it, so its flag is cleared and its own sprite shown.
        if (auto* field = dynamic_cast<CFurnitureField*>(&piece)) {
            if (field->getMakeState() != eHARVEST_FUR_STATE::empty) field->makeClonCharac();
        } else {
            piece.m_isDrawnByCharacter = false;
            if (piece.getM_sprite()) piece.getM_sprite()->setVisible(true);
        }
        if (auto* boat = dynamic_cast<CFurnitureBoat*>(&piece)) boat->delMovingCharac();
        // Comes last, because the field's make state is read above.
        piece.changeState(eHARVEST_FUR_STATE::unset);
    });
}

// Sows the field under the player's finger while a crop is dragged; it does nothing on a visit or
// without a drag. Fields that are sown are collected in drag->fields, and money is only compared
// here, not taken.
void CFurnitureMng::seedAtField(Point at) {
    PlayerNotes& player = *PlayerNotes::sharedData();
    PlayerMoney& money = *PlayerMoney::sharedData();
    if (isVisiting()) return;
    for (auto* field :
         all<CFurnitureField>([](const auto& one) { return one.getM_floor() == 0 && one.getM_sprite(); })) {
        FarmDrag* drag = player.farmDrag();
        if (!drag) return;
        // The boxes of their pictures overlap: two crops side by side could not be sown.
        if (!CFurnitureUtil::isTouchFurnitureByAlpha(*field, at) || drag->lastField == field->getM_objectID()) continue;
        // Noted before the other tests, so a finger that rests on a field tries it only once.
        // Coming back from another field tries it again, and then isListed prevents a second
        // sowing.
        drag->lastField = field->getM_objectID();
        const int key = field->getKeyForDB();
        const bool isListed = std::find(drag->fields.begin(), drag->fields.end(), key) != drag->fields.end();
        const TaskMtrlData* task = TaskMtrlManager::getInstance()->getItemByTaskNum(drag->task);
        if (field->getMakeState() != eHARVEST_FUR_STATE::empty || isListed || !task) continue;

        // It is paid when the drag ends, for all fields at once.
        const int64_t price = int64_t{task->costValue} * static_cast<int64_t>(drag->fields.size() + 1);
        // The price covers the fields already sown in this drag and this one, since none of them
        // is paid yet. At a cost of 30 with two fields listed it is 90, so a player with 80 can't
        // sow the third. A costType of 0 means gold, any other means cash.
        const bool inCash = task->costType != 0;
        if (price > (inCash ? money.getM_cash() : money.getM_gold())) {
            GameScene* scene = KivoUtility::getGameScenePtr();
            // Read before delFarmDragObject(), for drag must not be used once that call has
            // removed the object.
            const bool isFirst = drag->fields.empty();
            player.delFarmDragObject(inCash ? 0 : 1);  // before a window takes the crop out of the player's hand
            // A lack of gold is always shown. A lack of cash is shown only if the drag has sown
            // nothing yet; otherwise it just ends.
            if (!inCash)
                CommonAlertPopupHelper::showGoldLack(scene, Z::top);
            else if (isFirst)
                CommonAlertPopupHelper::showCashLack(scene, Z::top);
            return;
        }
        constexpr int kPlant = 0, kPlantSound = 127;
        field->setTaskData(task);
        field->playActionAni(kPlant);
        playSound(kPlantSound);
        // From here on the field counts in the price of the next one.
        drag->fields.push_back(key);
        if (drag->icon) drag->icon->removeChildren();  // the crop's card would hide the next fields
    }
}

int CFurnitureMng::getWaitingFieldCnt() const {
    return static_cast<int>(all<CFurnitureField>([](const auto& field) {
                                return field.getM_floor() == 0 && field.getMakeState() == eHARVEST_FUR_STATE::empty;
                            }).size());
}

// The id may be that of any part, since the count starts from the main piece.
int CFurnitureMng::getLivestockCntInFarm(int id, int slot) const {
    constexpr int kPlotSide = 3;
    Furniture* piece = getFurniture(id);
    const Furniture* main = piece ? piece->mainPiece() : nullptr;
    if (!main) return 0;
    int count = 0;
    // Goes over 3 by 3 tiles, from the main one to shifts of -2 both ways. It counts tiles that
    // are held in the slot, so the result is 0 to 9 and something that holds two tiles counts
    // twice.
    for (int a = 0; a < kPlotSide; ++a)
        for (int b = 0; b < kPlotSide; ++b)
            if (isHeld(KivoUtility::shiftPos(-a, -b, main->tile()), slot, 0)) ++count;
    return count;
}

// --- Walls built into the first upper floor

std::vector<CFurnitureWallIn*> CFurnitureMng::innerWalls() const {
    // setInWallSide() and chanageInWallOpacity() both work on this choice, so walls on other
    // floors or outside the shop's tiles are left alone by them.
    return all<CFurnitureWallIn>([](const auto& wall) {
        return wall.getM_floor() == 1 &&
               map().isRealShopTile(wall.getM_tileX(), wall.getM_tileY(), CIsometricMap::kAnyArea, 1);
    });
}

// A wall's look depends on its neighbours, so all walls are gone through and not only one that has
// changed.
void CFurnitureMng::setInWallSide() {
    for (CFurnitureWallIn* wall : innerWalls()) {
        // No direction means the wall's own tile, where a second wall can stand in the other slot.
        const auto held = [wall](std::optional<TileDirection> direction, int slot) {
            return isHeld(direction ? CFurnitureUtil::getTargetPoint(wall->tile(), *direction) : wall->tile(), slot, 1);
        };
        const auto isFree = [&](TileDirection direction) {
            return !held(direction, slot::kInWall) && !held(direction, slot::kInWallTurned);
        };
        using enum TileDirection;
        // A wall that is being moved is held in the moving slot under its own id. It gets its side
        // and no top fill, whatever stands around it.
        if (map().getElementFurnitureArray(wall->getM_tileX(), wall->getM_tileY(), slot::kMoving, 1) ==
            wall->getM_objectID()) {
            wall->setWallSide(true);
            wall->setWallTopFill(false);
        } else if (wall->getDirection() == 0) {
            // The side is left out if a turned wall shares the tile or a wall of the same
            // direction stands at the lower left.
            wall->setWallSide(!held({}, slot::kInWallTurned) && !held(downLeft, slot::kInWall));
            // The top is filled only if no wall of either direction stands at the upper right and
            // a turned one stands at the right.
            wall->setWallTopFill(isFree(upRight) && held(right, slot::kInWallTurned));
        } else {
            // The mirror image of the case above: the two slots change places, and so do left and
            // right.
            wall->setWallSide(!held({}, slot::kInWall) && !held(downRight, slot::kInWallTurned));
            wall->setWallTopFill(isFree(upLeft) && held(left, slot::kInWall));
        }
    }
}

void CFurnitureMng::chanageInWallOpacity(int opacity, float seconds) {
    constexpr int kSeeThrough = 80, kSolid = 255;
    // With another floor in focus nothing happens, and the new opacity isn't remembered either.
    if (map().m_focusedFloor != 1) return;
    PlayerFloors& player = *PlayerFloors::sharedData();
    // A negative opacity switches over: 80 becomes 255, and any other value becomes 80.
    if (opacity < 0) opacity = player.getInWallOpacity() == kSeeThrough ? kSolid : kSeeThrough;
    // Stored in eight bits, so the argument must not exceed 255: 300 would be kept as 44.
    player.setInWallOpacity(static_cast<uint8_t>(opacity));
    const auto fade = [=](Node* sprite) {
        // A fade that is still running would work against the new one.
        sprite->stopActions();
        sprite->run(engine::act::fadeTo(seconds, opacity));
    };
    for (const CFurnitureWallIn* wall : innerWalls()) {
        if (!wall->getM_sprite()) continue;
        fade(wall->getM_sprite());
        // The sprites attached to a wall are faded one by one along with it; children of other
        // types are left out.
        for (const Ptr<Node>& child : wall->getM_sprite()->children())
            if (dynamic_cast<Sprite*>(child.get())) fade(child);
    }
}

// False for an unknown id and for a piece that is no inner wall.
bool CFurnitureMng::isSeparateByWall(int id) const {
    const Furniture* wall = getFurniture(id);
    return wall && wall->getKind() == kindWallIn &&
           isSeparateByWall(wall->getM_tileX(), wall->getM_tileY(), wall->getDirection(), wall->getM_floor());
}

// Whether the wall would run through a piece: one part of it stands in front of the wall, another one behind.
bool CFurnitureMng::isSeparateByWall(int x, int y, int direction, int floor) const {
    // The wall runs between its own tile and this one, which lies along the first axis for a
    // turned wall and along the second otherwise.
    const IntPoint front = direction ? KivoUtility::shiftPos(1, 0, x, y) : KivoUtility::shiftPos(0, 1, x, y);
    for (int slot : {slot::kMain, slot::kFront}) {
        const Furniture* ahead = getFurnitureByTileXY(front.x, front.y, slot, floor);
        const Furniture* behind = getFurnitureByTileXY(x, y, slot, floor);
        if (!ahead || !behind || behind->isMainFurniture()) continue;
        // Two parts belong together if they share a main piece, and a main part stands for itself.
        // If the part ahead is the main one with id 12 and the part behind names 12 as its main,
        // the wall would cut the piece.
        if (behind->getMainFurniture() ==
            (ahead->isMainFurniture() ? ahead->getM_objectID() : ahead->getMainFurniture()))
            return true;
    }
    return false;
}

// Tells whether an inner wall runs through an area that goes from x, y towards negative shifts.
bool CFurnitureMng::isContainWallIn(int x, int y, int columns, int rows, int floor) const {
    for (int i = 0; i < columns; ++i)
        for (int j = 0; j < rows; ++j) {
            const IntPoint cell = KivoUtility::shiftPos(-i, -j, x, y);
            // Walls in the first column or row stand on the edge and don't cut the area. For 2
            // columns and 1 row only the tile at -1, 0 is asked, and only for a turned wall; an
            // area of one tile is never cut.
            if ((i != 0 && isHeld(cell, slot::kInWallTurned, floor)) || (j != 0 && isHeld(cell, slot::kInWall, floor)))
                return true;
        }
    return false;
}

// --- How much fits on a floor

int CFurnitureMng::getFurnitureInstTot(int floor) const {
    const int area = PlayerFloors::sharedData()->getM_mapArea();
    return static_cast<int>(all<Furniture>([=](const Furniture& piece) {
                                // Must stay sorted, because binary_search() relies on it: a kind
                                // that is put in out of order may not be found and would be
                                // counted.
                                constexpr int kNotCounted[] = {6, 9, 46, 47, 48, 100, 101, 102};
                                return piece.getM_floor() == floor &&
                                       map().isRealShopTile(piece.getM_tileX(), piece.getM_tileY(), area, floor) &&
                                       !std::binary_search(std::begin(kNotCounted), std::end(kNotCounted),
                                                           piece.getKind());
                            }).size());
}

bool CFurnitureMng::getCanInstFurCounterComplexity(int type) const {
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(type);
    // An unknown type and kinds that don't use up room pass without a count.
    if (!item || item->kind == kindTile || item->kind == kindWall || item->kind == kindStairs) return true;
    const int floor = map().m_focusedFloor;
    // The last free room may be used up: with a capacity of 50 and 47 counted, 3 cells still fit
    // and 4 don't.
    return CFurnitureUtil::getFurnitureInstCapaByComplexity(floor) >= getFurnitureInstTot(floor) + item->cells();
}

int CFurnitureMng::getCurComplexityPercent() const {
    const int floor = map().m_focusedFloor, capacity = CFurnitureUtil::getFurnitureInstCapaByComplexity(floor);
    // Rounded to the nearest whole number, so 7 of 9 gives 78, and not held at 100. Without
    // capacity it is 0, which avoids a division by zero.
    return capacity <= 0 ? 0 : static_cast<int>(std::lround(100.0 * getFurnitureInstTot(floor) / capacity));
}

// Pieces that put people off need decoration that makes up for them.
bool CFurnitureMng::isCanSetDecoMinusFurnitur(int type) const {
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(type);
    // A piece with -15 points needs at least 15 points of decoration on the floor in focus. An
    // unknown type is refused, unlike in getCanInstFurCounterComplexity().
    return item && (item->popPoints >= 0 ||
                    PlayerFloors::sharedData()->getMyDecoPoint(map().m_focusedFloor) >= -item->popPoints);
}

// The reverse case: whether the floor's points stay at zero or above without this piece. A piece
// worth 20 passes with 25 points and fails with 15.
bool CFurnitureMng::isCanKeepDecoPlusFurnitur(int type) const {
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(type);
    return item && (item->popPoints <= 0 ||
                    PlayerFloors::sharedData()->getMyDecoPoint(map().m_focusedFloor) >= item->popPoints);
}
