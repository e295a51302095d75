// Walls, and what stands where a shop can still grow: fences, signs, and the street before the door.
#include <algorithm>
#include <cmath>

#include "data/furniture/FurnitureKind.h"
#include "data/levels/ShopExtendDataManager.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/Furniture.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerVisit.h"

namespace {

constexpr int kWallpaperZ = 14, kFrontWallZ = 900;
constexpr int kSizeOfLevel = 7;                       // a shop of level n is n + 7 cells wide
// The boards are numbered 0 to 4 and stand side by side to make one sign.
constexpr int kSignBoards = 5;

// The farm's ground that the view reaches.
constexpr bool isInFarmView(IntPoint cell) { return cell.x >= 110 && cell.x <= 139 && cell.y >= 33 && cell.y <= 99; }

// True for "expand0" to "expand4" only. The signs of the other floors, "expand" and "expand_B1",
// differ in length and are not matched. The length is tested first, so name[6] exists when it is
// read.
bool isSign(const std::string& name) {
    return name.size() == 7 && name.starts_with("expand") && name[6] >= '0' && name[6] < '0' + kSignBoards;
}

// The board of the sign that stands so many cells along an edge of this length, about its middle; -1 for none.
int signBoard(int along, int edge) {
    // Puts board 2 on the middle cell: an edge of 8 has boards 0 to 4 at cells 2 to 6, an edge of
    // 7 at cells 1 to 5.
    const int board = along + 2 - edge / 2;
    return board >= 0 && board < kSignBoards ? board : -1;
}

}  // namespace

// --- Pieces by their picture

int CIsometricMap::putDecoration(int type, const std::string& picture, int kind, IntPoint cell, bool flipped,
                                 int floor) {
    // The piece gets its floor first, then its place in the grid, then its sprite. The result is
    // kNoFurniture if the manager has no piece under the new id.
    const int id = m_furnitureMng->furnitureCreate(type, picture, kind, flipped);
    Furniture* piece = m_furnitureMng->getFurniture(id);
    if (!piece) return kNoFurniture;
    piece->setM_floor(floor);
    insertFurnitureArray(cell.x, cell.y, id, slot::kMain, floor);
    furnitureCreate(id, CFurnitureUtil::getScreenPosForFurniture(cell.x, cell.y, 0), 0, cell.x, cell.y, floor);
    return id;
}

void CIsometricMap::putStreetType(int type, int kind, IntPoint cell, bool flipped) {
    putDecoration(type, "Furniture" + std::to_string(type), kind, cell, flipped, 0);
}

void CIsometricMap::removeMainPiece(IntPoint cell, int floor) {
    removeFurnitureProcessing(m_furnitureMng->getFurnitureByTileXY(cell.x, cell.y, slot::kMain, floor));
}

// Looks at the name before removing, so whole areas can be swept without touching the other
// furniture in them.
void CIsometricMap::removeSign(IntPoint cell) {
    const Furniture* piece = m_furnitureMng->getFurnitureByTileXY(cell.x, cell.y, slot::kMain, 0);
    if (piece && isSign(piece->name())) removeMainPiece(cell, 0);
}

void CIsometricMap::putSign(int board, IntPoint cell) {
    putDecoration(0, "expand" + std::to_string(board), kindStreetBack, cell, false, 0);
}

// --- Walls

void CIsometricMap::setWallAll(int wallType, int floor) {
    eachCell(floor, [=, this](int x, int y) {
        if (!isRealShopWall(x, y, floor)) return;
        // The old wall leaves the main slot before the new one is made for the same cell.
        removeMainPiece({x, y}, floor);
        const int id = addWall({x, y}, wallType, floor);
        furnitureCreate(id, CFurnitureUtil::getScreenPosForFurniture(x, y, 0), kWallpaperZ, x, y, floor);
        // Only walls on the ground floor with x below the shop's origin can have the door before
        // them; the rest are finished here.
        if (floor != 0 || x >= kShopOrigin.x) return;
        const IntPoint before = KivoUtility::shiftPos(0, 1, x, y);
        const Furniture* door = m_furnitureMng->getFurnitureByTileXY(before.x, before.y, slot::kMain, 0);
        Furniture* wall = m_furnitureMng->getFurniture(id);
        // The wall behind the door gets a picture to suit that door. The cell looked at, shift (0,
        // 1), is the one by which isWalkable opens such a wall.
        if (wall && door && door->getKind() == kindDoor) wall->setTextureForWallBehindDoor(door->getM_objectID());
    });
}

void CIsometricMap::delShopFrontWall() {
    const int width = PlayerFloors::sharedData()->getM_shopSizeX(0),
              depth = PlayerFloors::sharedData()->getM_shopSizeY(0);
    const auto clear = [this](IntPoint cell) {
        // setShopFrontWall keeps each storey in a slot of its own, so every slot has to be
        // searched. The type is checked because other furniture may stand on these cells, which
        // lie just outside the shop.
        for (int slot = 0; slot < slot::kCount; ++slot) {
            Furniture* piece = m_furnitureMng->getFurnitureByTileXY(cell.x, cell.y, slot, 0);
            if (piece && getIsFrontWallType(piece->getType())) removeFurnitureProcessing(piece);
        }
    };
    for (int b = 0; b < depth; ++b) clear(shopCell(width, b));
    for (int a = 0; a < width; ++a) clear(shopCell(a, depth));
}

// Seen from an upper floor, the shop has walls in front, too: one row of them for each storey below.
void CIsometricMap::setShopFrontWall() {
    // Clearing first means that walls do not pile up when the focus changes, and that going back
    // to the ground floor leaves none.
    delShopFrontWall();
    if (m_focusedFloor <= 0) return;
    struct Side {
        int first, last, window, plain, direction;
    };
    // Types for the two front sides; the direction also selects the side, 1 for the row at a =
    // size and 0 for the row at b = size.
    constexpr Side kAlongB{2989, 2987, 2991, 2993, 1}, kAlongA{2990, 2988, 2992, 2994, 0};

    const int size = PlayerFloors::sharedData()->getM_shopSizeX(0);
    // Spreads the windows about four cells apart. A size of 8 gives 8 / 2 = 4 and one window at
    // cell 4; a size of 12 gives 12 / 3 = 4 and windows at 4 and 8.
    const float spacing = static_cast<float>(size) / std::ceil(static_cast<float>(size - 1) * 0.25f);
    // The storey serves as the slot number below, so it must stay under slot::kCount.
    const int storeys = std::min(m_focusedFloor, slot::kCount);
    for (int storey = 0; storey < storeys; ++storey)
        for (const Side& side : {kAlongB, kAlongA}) {
            int windows = 1;
            for (int i = 0; i < size; ++i) {
                // Windows are on the lowest storey only. The counter starts at 1 and moves on with
                // each window found, so each is compared with the next multiple of the spacing.
                const bool isWindow =
                    storey == 0 && static_cast<int>(std::round(spacing * static_cast<float>(windows))) == i;
                windows += isWindow;
                // The ends are chosen before the window, so a corner piece is never replaced by
                // one.
                const int type = i == 0 ? side.first : i == size - 1 ? side.last : isWindow ? side.window : side.plain;
                const IntPoint cell = side.direction ? shopCell(size, i)
                                                     : shopCell(i, size);
                const int id = m_furnitureMng->furnitureCreateByFurnitureType(type, type, cell.x, cell.y,
                                                                              side.direction, 1, kindWall, 0);
                // The slot must be the storey, or the second storey would take the place of the
                // first in the grid. The same number raises the sprite on the screen.
                insertFurnitureArray(cell.x, cell.y, id, storey, 0);
                furnitureCreate(id, CFurnitureUtil::getScreenPosForFurniture(cell.x, cell.y, storey), kFrontWallZ,
                                cell.x, cell.y, 0);
            }
        }
}

void CIsometricMap::setShopEdgeTileWithLevel(bool on) {
    if (on) putDecoration(kBackCorner, "Furniture" + std::to_string(kBackCorner), 2, {25, 48}, false, 0);
}

// --- Upper floors that can still grow

void CIsometricMap::eachOuterCell(int shopLevel, const std::function<void(int, int, IntPoint)>& use) const {
    const int own = ShopExtendDataManager::getInstance()->getMapSizeByLevel(shopLevel, 0, kShop);
    const PlayerFloors& player = *PlayerFloors::sharedData();
    for (int a = 0; a <= player.getM_shopSizeX(0); ++a)
        for (int b = 0; b <= player.getM_shopSizeY(0); ++b)
            if (a > own || b > own) use(a, b, shopCell(a - 1, b - 1));
}

// Removes the old pieces first, so it can be called again after every change of level. For the
// ground floor that is all it does.
void CIsometricMap::setExpandAndFence(int shopLevel, int floor) {
    delExpandAndFence(floor);
    if (floor == 0) return;
    const int own = ShopExtendDataManager::getInstance()->getMapSizeByLevel(shopLevel, floor, kShop);
    const int width = PlayerFloors::sharedData()->getM_shopSizeX(0),
              depth = PlayerFloors::sharedData()->getM_shopSizeY(0);
    const std::string sign = floor == -1 ? "expand_B1" : "expand";
    // A visitor cannot extend someone else's shop and sees a fence in place of the sign.
    const bool canBuy = !isVisiting();
    eachOuterCell(shopLevel, [&](int a, int b, IntPoint cell) {
        std::string picture;
        bool flipped = false;
        // With an own size of 8 under a ground floor of 12 by 12, the edge b = 0 has the sign at a
        // = 9 and fences from 10 to 12. The edge a = 0 is the same with b, the far edges are
        // fences, and (12, 12) is the corner piece. Cells between the edges keep an empty picture.
        if (b == 0) {
            picture = canBuy && a == own + 1 ? sign : "fence";
            flipped = true;
        } else if (a == 0) {
            picture = canBuy && b == own + 1 ? sign : "fence";
        } else if (a == width) {
            picture = b == depth ? "fence_center" : "fence";
        } else if (b == depth && (own < depth || a > own)) {
            picture = "fence";
            flipped = true;
        }
        const bool isFence = picture.starts_with("fence");
        // The floor -1 shows its sign but no fences.
        if (picture.empty() || (floor == -1 && isFence)) return;
        const int id = putDecoration(0, picture, kindStreetMiddle, cell, flipped, floor);
        // Remembered by floor, so that delExpandAndFence finds the pieces without working out
        // their cells. The references are weak and do not keep a piece alive that is removed
        // elsewhere.
        if (Furniture* piece = m_furnitureMng->getFurniture(id)) m_fences[floor].emplace_back(piece);
    });
}

// Wherever they stand: the floor may have grown since.
void CIsometricMap::delExpandAndFence(int floor) {
    // The list is emptied before the walk, so the removals cannot disturb it, and pieces that are
    // already gone are skipped.
    for (const Weak<Furniture>& piece : std::exchange(m_fences[floor], {}))
        if (piece) removeFurnitureProcessing(piece.get());
}

// --- The ground floor's shop

void CIsometricMap::setFlowerFence(int shopLevel) {
    const int size = shopLevel + kSizeOfLevel;
    const bool canGrow = size < ShopExtendDataManager::getInstance()->getMapMaxSize(kShop);
    // The largest shop but one has its sign further on, clear of the street.
    const int edge = size == 23 ? size + 10 : size;
    for (int a = -1; a <= size + 4; ++a)
        for (int b = -1; b <= size; ++b) {
            const IntPoint cell = shopCell(a, b);
            if (!gridSize(0).has(cell.x, cell.y) || cell.x > 42) continue;
            // Every cell is swept, not just the new row: when the size goes from 8 to 9, the old
            // boards in row 9 have to go as the new ones appear in row 10.
            removeSign(cell);
            const int board = signBoard(b, edge);
            if (canGrow && a == size + 1 && b < size && board >= 0) putSign(board, cell);
        }

    // Clears 22 by 6 cells, from a = -2 to 19 and b = size + 1 to size + 6. Everything put down
    // below lies within this area, so a repeated call replaces the pieces instead of doubling
    // them. Keep the two in step when moving a piece.
    const IntPoint street = shopCell(-2, size + 1);
    for (int a = 0; a <= 21; ++a)
        for (int b = 0; b <= 5; ++b) removeMainPiece(KivoUtility::shiftPos(a, b, street), 0);
    // Six pieces, three cells apart, at a = 2, 5, 8, 11, 14 and 17.
    for (int bed = 0; bed <= 5; ++bed)
        putStreetType(2984, kindStreetBack, shopCell(2 + 3 * bed, size + 4), false);
    for (int b : {size + 3, size + 6})
        putStreetType(2765, kindStreetMiddle, shopCell(19, b), true);
    putStreetType(2977, kindStreetMiddle, shopCell(-1, size + 4), false);
}

void CIsometricMap::delFlowerFence(int shopLevel) {
    const int size = shopLevel + kSizeOfLevel;
    // Only signs beyond the shop are taken. At level 1 the size is 8 and rows 9 to 12 are
    // searched; setFlowerFence puts its boards in row 9.
    for (int a = -1; a <= size + 4; ++a)
        for (int b = -1; b <= size; ++b)
            if (a > size || b > size) removeSign(shopCell(a, b));
}

// --- The farm

void CIsometricMap::setFarmBoundary(int farmLevel) {
    const int size = ShopExtendDataManager::getInstance()->getMapSizeByLevel(farmLevel, 0, kFarm), end = size + 1;
    // The corners come first because the tests for the edges would match them too. With a size of
    // 8, (9, 9) is 2970, (1, 9) is 2971, (5, 9) is 2973 and (0, 5) is 2975. The inside and the
    // remaining corners, such as (0, 0), give 0 and stay without a piece.
    const auto typeAt = [=](int a, int b) {
        if (a == end && b == end) return 2970;
        if (a == 1 && b == end) return 2971;
        if (a == end && b == 1) return 2972;
        if (a >= 2 && b == end) return 2973;
        if (a == end && b >= 2) return 2974;
        if (a == 0 && b >= 1 && b <= size) return 2975;
        if (b == 0 && a >= 1 && a <= size) return 2976;
        return 0;
    };
    for (int a = 0; a <= end; ++a)
        for (int b = 0; b <= end; ++b) {
            // Index 1 is the farm's first cell, so 0 lies just before the farm and end just past
            // it.
            const IntPoint cell = KivoUtility::shiftPos(a - 1, b - 1, kFarmOrigin);
            if (!isInFarmView(cell)) continue;
            const Furniture* old = m_furnitureMng->getFurnitureByTileXY(cell.x, cell.y, slot::kMain, 0);
            // Inner cells are checked as well, because the boundary of a smaller farm lies inside
            // the new one. Kind and type must both match, so crops and other pieces stay.
            if (old && old->getKind() == kindStreetBack && old->getType() >= 2970 && old->getType() <= 2976)
                removeMainPiece(cell, 0);
            if (const int type = typeAt(a, b)) putStreetType(type, kindStreetBack, cell, false);
        }
}

void CIsometricMap::setExpandSignInFarm(int farmLevel) {
    const int size = farmLevel + kSizeOfLevel;
    const bool canGrow = size < ShopExtendDataManager::getInstance()->getMapMaxSize(kFarm);
    for (int a = 0; a <= size + 1; ++a)
        for (int b = 0; b <= size + 1; ++b) {
            // The index is not lowered by one as in setFarmBoundary, so row size + 1 is one cell
            // further out than that boundary's row for the same size, and the two do not compete
            // for the main slot.
            const IntPoint cell = KivoUtility::shiftPos(a, b, kFarmOrigin);
            if (!isInFarmView(cell)) continue;
            removeSign(cell);
            const int board = signBoard(b, size);
            // At the largest size no new boards are put up, but the sweep has still removed the
            // old ones.
            if (canGrow && a == size + 1 && b < size && board >= 0) putSign(board, cell);
        }
}

void CIsometricMap::delExpandSignInFarm(int farmLevel) {
    const int size = farmLevel + kSizeOfLevel;
    // Takes signs only from the row and the column just past the farm, at size + 1, where
    // setExpandSignInFarm puts them for the same level. Pass the level the sign was made for.
    for (int a = -1; a <= size + 1; ++a)
        for (int b = -1; b <= size + 1; ++b)
            if (a > size || b > size) removeSign(KivoUtility::shiftPos(a, b, kFarmOrigin));
}
