// The decoration shop hands what is chosen to decoration mode.
#include <limits>
#include <optional>

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/MapGrid.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "scene/cPatchManager.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/PopupLockNotice.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/UIMain.h"
#include "state/furniture/FurnitureInven.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

PlayerFloors& player() { return *PlayerFloors::sharedData(); }

// Where a new piece appears, for the player to drag it from there.
struct Start {
    IntPoint cell;
    int direction = 0;
};

// This cell, or one farther along the wall where the stairs would hide what stands there.
IntPoint besideStairs(IntPoint cell) {
    const IntPoint next = KivoUtility::shiftPos(0, 1, cell);
    const Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(next.x, next.y, slot::kMain, 0);
    return piece && piece->getKind() == kindStairs ? KivoUtility::shiftPos(0, -4, cell) : cell;
}

// Not where the door is.
IntPoint nearestWall(IntPoint cell) {
    // Goes over the cells of the floor in view and keeps the wall cell with the smallest squared
    // distance. Of two equally near, the first one visited stays. If no cell qualifies, the caller
    // gets back the cell it passed in.
    const CIsometricMap& map = *CIsometricMap::sharedMap();
    int best = std::numeric_limits<int>::max();
    IntPoint nearest = cell;
    eachCell(map.m_focusedFloor, [&](int x, int y) {
        const IntPoint before = KivoUtility::shiftPos(0, 1, x, y);
        const Furniture* door =
            CFurnitureMng::sharedMng()->getFurnitureByTileXY(before.x, before.y, slot::kMain, map.m_focusedFloor);
        // The door is looked for one step away from the wall cell, not on it, so the wall cell
        // beside a door is passed over.
        if (!map.isRealShopWall(x, y, map.m_focusedFloor) || (door && door->getKind() == kindDoor)) return;
        const int distance = KivoUtility::squaredDistance(cell, {x, y});
        if (distance < best) best = distance, nearest = {x, y};
    });
    return nearest;
}

// Starts from the middle of the floor and lets the kinds with a place of their own replace it. The
// kind must be that of the piece already selected in decoration mode.
Start startOf(int kind, bool isShop) {
    const CIsometricMap& map = *CIsometricMap::sharedMap();
    // The shop has a width for each floor, the farm a single size. Halves are rounded down: a
    // width of 9 gives 4.
    const int size = isShop ? player().getM_shopSizeX(map.m_focusedFloor) : player().getM_farmSize(), half = size / 2;
    const IntPoint corner = isShop ? CIsometricMap::kShopOrigin : CIsometricMap::kFarmOrigin;
    // The first two steps of the tutorial have fixed cells and leave before the kind is looked at.
    switch (GameSceneDeco::tutorialStep()) {
        case 1: return {besideStairs({27, 56}), 1};
        case 2: return {{25, 59}, 1};
    }
    Start start{KivoUtility::shiftPos(half, half, corner)};
    if (kind == kindWall) start.cell = nearestWall(start.cell);
    // Counted from the shop's corner even if the shop was opened on the farm. With a width of 10
    // the stairs start 2 along and 9 across, in the last row.
    if (kind == kindStairs) start.cell = KivoUtility::shiftPos(2, size - 1, CIsometricMap::kShopOrigin);
    // Uses the depth of floor 0, not the width, to reach the last row.
    if (kind == kindDriveThru) start.cell = KivoUtility::shiftPos(half, player().getM_shopSizeY(0) - 1, corner);
    if (kind == kindBoat) start.cell = KivoUtility::shiftPos(-5, half, corner);
    // If several old pieces stand in the main slot, the last one in the list decides. If there is
    // none, the middle of the floor stays.
    if (kind == kindDoor || kind == kindBeverage)  // it takes the place of the old one
        for (const Furniture* old :
             CFurnitureMng::sharedMng()->getArrayFurnitureKind(kind, true, CFurnitureMng::kAnyFloor))
            if (old->m_tileSlot == slot::kMain) start = {old->tile(), old->getDirection()};
    return start;
}

// An animal starts on the plot of its kind where the fewest live.
void startOnPlot(const GameSceneDeco& deco, IntPoint& start) {
    // Reads the type from decoration mode, so the animal must have been selected there first. If
    // no plot takes it, start is left as it was.
    const int subKind = FurnituresManager::getInstance()->getFurSubKindByObjNum(deco.itemType());
    const auto* pieces = CFurnitureMng::sharedMng();
    int fewest = std::numeric_limits<int>::max();
    for (const Furniture* plot : pieces->getArrayFurnitureKind(kindPlot, false, 0)) {
        const int animals = pieces->getLivestockCntInFarm(plot->getM_objectID(), slot::kLivestock);
        // With 3, 1 and 1 animals on three plots the second wins, since an equal count does not
        // replace it. The count is compared first, which saves asking about plots that could not
        // win.
        if (animals >= fewest || !deco.isCanFurnitureSetLiveStock(plot->getM_tileX(), plot->getM_tileY(), subKind))
            continue;
        fewest = animals;
        start = plot->tile();
    }
}

// Nobody can drag what a lesson gives him. Where something else stands, it goes to the nearest place that is free.
void findRoomForGift(GameSceneDeco& deco) {
    // Needs the piece to be on the map already, as it measures distances from its tile. A gift
    // that lies in a valid place is not moved.
    const Furniture* gift = deco.selected();
    if (!gift || CIsometricMap::sharedMap()->getM_isFurnitureValidLocation()) return;
    std::optional<IntPoint> nearest;
    int best = std::numeric_limits<int>::max();
    for (int a = 0; a < player().getM_shopSizeX(0); ++a)
        for (int b = 0; b < player().getM_shopSizeY(0); ++b) {
            const IntPoint cell = CIsometricMap::shopCell(a, b);
            const int distance = KivoUtility::squaredDistance(gift->tile(), cell);
            // Distance is tested first because it is the cheapest, then the stairs, then whether
            // the piece fits.
            if (distance >= best || besideStairs(cell) != cell || !deco.isCanFurnitureSet(cell.x, cell.y, true))
                continue;
            best = distance;
            nearest = cell;
        }
    // If the whole ground floor has no room, the gift stays where it was generated.
    if (nearest) deco.moveObject(nearest->x, nearest->y);
}

// Tells the player why this can't be put up now; true when it can't.
bool isRefused(const FurnitureData& item, bool isStored) {
    // The checks run in order and the first that applies shows its notice, so the player sees one
    // reason at a time.
    const int floor = CIsometricMap::sharedMap()->m_focusedFloor;
    auto* pieces = CFurnitureMng::sharedMng();
    const auto refuse = [](auto* notice) {
        openPopup(notice);
        return true;
    };
    // Holds for purchases; a piece from the storage skips this check.
    if (!isStored && pieces->getM_InfoFurnitureSisByType(item.objectNum)) {
        return refuse(new PopupXmlOneButton(PopupXmlOneButton::kOwnedAlready));
    }
    if (!item.noCapacity && CFurnitureUtil::isLimitForFuncFuniture(item.kind, floor))
        return refuse(new PopupLockNotice(PopupLockNotice::kFurnitureLimit, 0));
    // An animal needs a plot of its own sub-kind. The message names that plot, or leaves the name
    // empty if the catalogue has none.
    if (item.kind == kindLivestock && pieces->getLivestockHouseCountBySubkind(item.subKind) == 0) {
        const FurnitureData* plot = FurnituresManager::getInstance()->findIf(
            [&](const FurnitureData& one) { return one.kind == kindPlot && one.subKind == item.subKind; });
        tell(textOf("DECO_NEEDS_PLOT", plot ? plot->name : ""));
        return true;
    }
    const char* reason = item.kind == kindDoor && floor != 0                             ? "POPUP_DECO_DOOR_WARRING"
                         : !pieces->getCanInstFurCounterComplexity(item.objectNum)       ? "DESC_POPUP_LOCK17"
                                                                                         : nullptr;
    if (reason) tell(textOf(reason));
    // The pointer turns into the answer: null means no reason was found, hence false.
    return reason;
}

}  // namespace

// Checks the tap, fills decoration mode with the item, asks for its pictures, and leaves the rest
// to place(), which runs at once or after the last download.
void UIDecoShop::onBtnDPAction(const FurnitureData& item) {
    const bool isStored = m_mode == SHOP_STATE_INVEN;
    const InvenFurnitureInfo* stored = FurnitureInven::getInstance()->get(item.objectNum);
    GameScene* floor = KivoUtility::getGameScenePtr();
    // Taps are ignored while downloads are pending, so a second choice cannot replace the item
    // that place() is about to put up. The level counts for purchases, the stock for stored
    // pieces.
    if (!floor || m_pendingDownloads > 0 ||
        (isStored ? !stored || stored->count < 1 : item.level > PlayerMoney::sharedData()->getM_level()))
        return;
    if (item.kind == 18 && !FuncFurDataManager::getInstance()->getItemByObjectNum(item.objectNum))
        return tell("info table error");
    // Comes before initDeco, so a refusal does not start decoration mode.
    if (isRefused(item, isStored)) return;

    floor->initDeco();
    GameSceneDeco* deco = floor->getM_gameDeco();
    if (!deco) return;
    PlayerNotes::sharedData()->decoPlacement = true;
    deco->setPopupCategoryLocation(GameSceneDeco::kMap);
    // Leaves one currency filled: with price type 2 and a cash price of 5, gold is 0, cash 5 and
    // hearts 0.
    const auto priceIn = [&](int currency, int price) { return item.priceType == currency ? price : 0; };
    deco->m_item = {.gold = priceIn(1, item.price),
                    .cash = priceIn(2, item.priceCash),
                    .heart = priceIn(3, item.priceHeart),
                    .learnExp = item.learnExp,
                    .image = item.imageNum,
                    .frames = item.frames,
                    .frameTime = item.frameTime,
                    .infoKind = item.kind,
                    .isFromInventory = isStored};
    const int kind = item.kind, type = item.objectNum;
    // Size is looked at before kind, so anything with a tile value other than 1 is selected as a
    // big object.
    if (item.tile != 1) deco->selectBigSizeObject(type, kind, item.tile);
    else if (kind == kindTile) deco->selectTile(type);
    else if (kind == kindWall) deco->selectWall(type);
    else deco->selectSmallSizeObject(type, kind);
    constexpr int kSeeThrough = 80;
    if (CIsometricMap::sharedMap()->m_focusedFloor == 1)
        CFurnitureMng::sharedMng()->chanageInWallOpacity(kSeeThrough, 0.1f);

    const Callback<> done{this, &UIDecoShop::finishDownloadResourceFurniture};
    if (kind == kindTile) CIsometricMap::loadTileResourceDownload(type, false, done);
    else CIsometricMap::loadFurnitureDownloadResource(kind, type, item.imageNum, item.tile, false, done);
    // Counted after the request, when the waiting downloads are known. With none to wait for, no
    // callback will come, so place() is called directly.
    m_pendingDownloads = cPatchManager::getInstance()->countWaitedFor(done);
    deco->m_bResourceDownload = m_pendingDownloads > 0;
    if (m_pendingDownloads == 0) place();
}

void UIDecoShop::finishDownloadResourceFurniture() {
    // With 3 downloads pending the third call places the piece. Calls that come when nothing is
    // pending are dropped, so it is not placed twice.
    if (m_pendingDownloads > 0 && --m_pendingDownloads == 0) place();
}

// The scene is looked up again because time may have passed since the tap; if decoration mode is
// gone, nothing is placed.
void UIDecoShop::place() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    GameSceneDeco* deco = floor ? floor->getM_gameDeco() : nullptr;
    if (!deco) return;
    CIsometricMap& map = *CIsometricMap::sharedMap();
    deco->m_bResourceDownload = false;
    if (deco->itemKind() == GameSceneDeco::kTile) map.loadTile(deco->itemType());
    auto [cell, direction] = startOf(deco->itemKind(), m_isShop);
    // The order matters: the start cell must be final before the object is generated, and the
    // object must exist before room can be found for it.
    if (deco->itemKind() == kindLivestock) startOnPlot(*deco, cell);
    deco->generateObject(cell.x, cell.y, direction);
    if (GameSceneDeco::tutorialStep() != 0) findRoomForGift(*deco);
    // The piece may have been moved since, so the camera goes to the tile it really has.
    if (const Furniture* piece = deco->selected()) cell = piece->tile();
    if (Node* tile = map.getTileSprite(cell.x, cell.y, map.m_focusedFloor))
        floor->zoomAtMapObject(tile, -1, 0, 0, map.m_focusedFloor, 0.2f);
    floor->reorderObjectInShop();
    deco->initGuideTutorial();
    // Calls the base class by name, because the shop's own override would end decoration mode as
    // well.
    UISwallowPopup::BackToGamePlay();  // decoration mode goes on
}

// A new piece of furniture on the map, with the ring that moves and buys it.
static Node* showNewPiece() {
    // Opens the shop through the HUD, then acts as if the player had tapped this item. The empty
    // node on the floor is what the tour gets to hold on to.
    constexpr int kTulips = 40201;
    UIMain* hud = KivoUtility::getUIMain();
    if (!hud) return nullptr;
    hud->ProcessBtnShopDeco(-1);
    auto* shop = findOnFloor<UIDecoShop>();
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(kTulips);
    if (!shop || !item) return nullptr;
    shop->onBtnDPAction(*item);
    auto* mark = make<Node>();
    KivoUtility::floorNode()->add(mark);
    return mark;
}
static TourStop stop{"decoration shop pick", showNewPiece, 2};
