// Placing furniture on the map, piece by piece and floor by floor, and taking it off.
#include <algorithm>

#include "data/furniture/FurnitureKind.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CTileMng.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/farm/CFurnitureFarm.h"
#include "map/furniture/CFurnitureData.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"

namespace {

constexpr int kDefaultWall = 10503;
constexpr int kTopWallX = 25;        // from this column on, walls run the other way

constexpr int kStreetPieceTag = 144;
constexpr int kWallZ = 15, kGroundZ = 30, kUpperZ = 900;

// The size is written as two digits, columns and then rows: 23 is two columns by three rows. Sizes
// 1 and 2 are no blocks; a 2 is a linked pair, which is handled on its own.
bool isBlock(int size) { return size > 10; }

std::string pictureName(int number, const char* suffix = "") { return "Furniture" + std::to_string(number) + suffix; }

void flip(Sprite& sprite, bool on) {
    sprite.setFlipX(on);
    // The children of a sprite don't follow its flip by themselves here, so the direct ones are
    // turned too. Deeper ones are left as they are.
    for (size_t i = 0; i < sprite.childCount(); ++i)
        if (auto* child = dynamic_cast<Sprite*>(sprite.childAt(i))) child->setFlipX(on);
}

}  // namespace

// --- The sprite of a piece

Node* CIsometricMap::layerFor(const Furniture& piece, int floor) const {
    // Street pieces hang in the tile manager's batch nodes whatever `floor` says; for the others
    // the answer can be null when there is no scene.
    switch (piece.getKind()) {
        case kindStreetBack: return m_tileMng->getM_batchNodeBackgroundBack();
        case kindStreetFront: return m_tileMng->getM_batchNodeBackgroundFront();
        default: return objectLayer(floor);
    }
}

void CIsometricMap::furnitureCreate(int id, Point at, int z, int x, int y, int floor) {
    Furniture* piece = m_furnitureMng->getFurniture(id);
    KivoSpriteMap* sprite = piece ? piece->getM_sprite() : nullptr;
    // The sprite was made with the piece; this method just puts it on the map. Without a piece, a
    // sprite or a texture nothing happens, so an id of -1 from a failed placement can be passed
    // on. A second call moves and mirrors the sprite again but doesn't add it twice.
    if (!sprite || !sprite->texture()) return;
    const int kind = piece->getKind();

    sprite->setAnchor({0.5f, 0});
    sprite->setPosition(at);
    sprite->setM_tileX(x);
    sprite->setM_tileY(y);
    piece->setM_tileX(x);
    piece->setM_tileY(y);

    // Depends on the floor tiles: `isShopTileArea` asks for a shop tile on the cell, so the tiles
    // have to be laid before the pieces are drawn. Otherwise a piece that isn't on a wall cell
    // would get no sign tiles.
    const bool isInShop = isShopTileArea(x, y, kAnyArea, floor) || isRealShopWall(x, y, floor);
    if ((isInShop || kind == kindMovingWalk) &&
        std::find(m_shopFurnitureSprites.begin(), m_shopFurnitureSprites.end(), sprite) == m_shopFurnitureSprites.end())
        m_shopFurnitureSprites.push_back(sprite);
    if (isInShop && !isStreetKind(kind))
        for (int sign : {1, 0}) {
            piece->makeSignTileForDeco(sign);
            // Sign tiles are raised by the height of the floor, 162 points on floor 2 and -81 on
            // floor -1, while the piece's own sprite keeps `at` unchanged.
            if (Sprite* tile = piece->getSignSprite(sign))
                tile->setPosition(at + Point{0, kFloorHeight * static_cast<float>(floor)});
        }

    // A sprite that already has a parent stays there, so a new `z` has no effect on it.
    if (Node* layer = layerFor(*piece, floor); layer && !sprite->parent())
        layer->add(sprite, z, isStreetKind(kind) ? kStreetPieceTag : Node::kNoTag);

    // Later rules override earlier ones. Directions 1 and 3 mirror the picture; a wall from column
    // 25 on is mirrored in any direction unless it is a front wall, type 2987 to 2994; a street
    // piece ignores its direction and follows its own flag.
    bool mirrored = piece->getDirection() == 1 || piece->getDirection() == 3;
    if (kind == kindWall && x >= kTopWallX && !getIsFrontWallType(piece->getType())) mirrored = true;
    if (isStreetKind(kind)) mirrored = piece->getM_flipX();
    flip(*sprite, mirrored);
}

// --- Making a piece with all its parts

Furniture* CIsometricMap::addPart(Furniture& main, int index, int id, IntPoint cell, int direction, bool set,
                                  bool preview, int floor) {
    Furniture* part = m_furnitureMng->getFurniture(id);
    if (!part) return nullptr;
    part->setM_tileX(cell.x);
    part->setM_tileY(cell.y);
    part->setM_floor(floor);
    // The link goes both ways: the part knows its main piece, and the main piece knows the part
    // under `index`. `partsOf` follows both, so with one of them missing the part would be left
    // behind when the group is moved or removed.
    part->setMainFurniture(main.getM_objectID());
    main.setSubFurniture(id, index);
    setNewFurniture(cell.x, cell.y, id, direction, set, preview, floor);
    return part;
}

void CIsometricMap::addPlotFence(Furniture& plot, int imageNumber, bool set, bool preview) {
    auto* farm = dynamic_cast<CFurnitureFarm*>(&plot);
    // The fence is a piece of its own and not a part of the block. The plot remembers it by id,
    // which is how `moveWithPlot` and `removeFurnitureProcessing` find it.
    const int id = m_furnitureMng->furnitureCreate(plot.getType(), pictureName(imageNumber, "F"), kindPlotFence, false);
    Furniture* fence = m_furnitureMng->getFurniture(id);
    if (!farm || !fence) return;
    const IntPoint cell = plot.tile();
    fence->setM_tileX(cell.x);
    fence->setM_tileY(cell.y);
    setNewFurniture(cell.x, cell.y, id, 0, set, preview, 0);
    farm->setM_fenceObjId(id);
}

void CIsometricMap::takeLivestock(Furniture& plot) {
    // For an animal that was placed before its plot. When the plot comes first,
    // `setNewFurnitureByType` makes the link as it places the animal.
    const int id = getElementFurnitureArray(plot.getM_tileX(), plot.getM_tileY(), slot::kLivestock, 0);
    if (auto* farm = dynamic_cast<CFurnitureFarm*>(&plot); farm && id != kNoFurniture) farm->setM_livestockObjId(id);
}

void CIsometricMap::addBlock(Furniture& main, int imageNumber, bool set, bool preview, int floor) {
    const int size = main.getSize(), kind = main.getKind(), direction = main.getDirection();
    // Size 23 gives two columns and three rows.
    const int columns = size / 10, rows = size % 10;
    const IntPoint origin = main.tile();
    if (kind == kindPlot) {
        addPlotFence(main, imageNumber, set, preview);
        if (!preview) takeLivestock(main);
    }
    if (kind == kindStairs) {
        // The lowest steps lie one cell before the stairs and aren't entered as a part.
        // `stairsFront` finds them again by kind, floor and cell, so this shift must match the one
        // used there.
        const IntPoint cell = KivoUtility::shiftPos(0, 1, origin);
        const int id =
            m_furnitureMng->furnitureCreate(main.getType(), pictureName(imageNumber, "F"), kindMovingWalk, false);
        if (Furniture* front = m_furnitureMng->getFurniture(id)) {
            front->setM_tileX(cell.x);
            front->setM_tileY(cell.y);
            front->setM_floor(floor);
            setNewFurniture(cell.x, cell.y, id, direction, set, preview, floor);
        }
    }
    // A size such as 20 ends here as a single piece; a fence or lowest steps have been added by
    // then.
    if (rows == 0) return;
    // The main piece is its own part 0, so `partsOf` lists it together with the others.
    main.setSubFurniture(main.getM_objectID(), 0);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // Counted row by row: in a block of size 23, row 2 and column 1 give 2 * 2 + 1 = 5,
            // and that part uses picture `imageNumber` + 5. Index 0 is the main piece, which is
            // already placed.
            const int index = row * columns + column;
            if (index == 0) continue;
            // In any direction but 0, rows and columns change places: the part in row 0, column 1
            // lies at (-1, 0) from the origin in direction 0 and at (0, -1) otherwise.
            const IntPoint cell = direction == 0 ? KivoUtility::shiftPos(-column, -row, origin)
                                                 : KivoUtility::shiftPos(-row, -column, origin);
            const int id = m_furnitureMng->furnitureCreateByFurnitureType(main.getType(), imageNumber + index, cell.x,
                                                                          cell.y, direction, size, kind, floor);
            Furniture* part = addPart(main, index, id, cell, direction, set, preview, floor);
            if (!part || kind != kindPlot) continue;
            // Just the first row and the first column carry fences. In a plot of size 22 these are
            // parts 1 and 2 but not 3; the main piece got its fence above.
            if (row == 0 || column == 0) addPlotFence(*part, imageNumber + index, set, preview);
            if (!preview) takeLivestock(*part);
        }
}

void CIsometricMap::addDoorWings(Furniture& door, int imageNumber, bool set, bool preview, int floor) {
    struct Wing {
        const char* suffix;
        int steps, index;
    };
    // A door is grouped like a block: itself as part 0 and its wings, one step to either side, as
    // parts 1 and 2. That is why `partsOf` can treat both alike.
    door.setSubFurniture(door.getM_objectID(), 0);
    for (const Wing& wing : {Wing{"L", 1, 1}, Wing{"R", -1, 2}}) {
        const std::string name = pictureName(imageNumber, wing.suffix);
        const int id = m_furnitureMng->furnitureCreate(door.getType(), name, kindDoor, false);
        addPart(door, wing.index, id, KivoUtility::shiftPos(wing.steps, 0, door.tile()), door.getDirection(), set,
                preview, floor);
    }
}

int CIsometricMap::setNewFurnitureByType(int x, int y, int type, int direction, int size, int kind, bool set,
                                         bool preview, int floor) {
    const int imageNumber = CFurnitureData::getImgNum(type);
    // Creates the object first and places it afterwards, since placing works with its id. The
    // answer is the id of the main piece; wings, block parts and a partner are reached from it.
    const int id =
        m_furnitureMng->furnitureCreateByFurnitureType(type, imageNumber, x, y, direction, size, kind, floor);
    Furniture* piece = m_furnitureMng->getFurniture(id);
    if (!piece) return kNoFurniture;
    const bool placed = setNewFurniture(x, y, id, direction, set, preview, floor);
    // Doors, windows and walls answer false for other reasons, too.
    if (!placed && kind != kindDoor && kind != kindWindow && !isWallKind(kind)) {
        // For the remaining kinds a refusal means that their place on the cell is taken. The new
        // object is dropped from the manager's list, so no piece without a cell is left behind.
        m_furnitureMng->deleteObjectFromList(piece);
        return kNoFurniture;
    }

    // Links the animal to a plot that already lies on the cell. A preview is left out, as the
    // animal has not been put down yet.
    if (kind == kindLivestock && !preview)
        if (auto* plot = dynamic_cast<CFurnitureFarm*>(m_furnitureMng->getFurnitureByTileXY(x, y, slot::kMain, 0)))
            plot->setM_livestockObjId(id);
    // Block parts, wings and partners are made without coming through this method, so a piece is
    // recorded once however many cells it covers.
    if (m_scene && m_scene->getM_isInteriorMode()) recordNewPiece(*piece);

    if (isBlock(size)) addBlock(*piece, imageNumber, set, preview, floor);
    if (size == 2) {
        // A piece of size 2 consists of two equal objects bound to each other, with no main piece.
        // The second lies up-left in direction 1 and up-right otherwise, and shows the next
        // picture number.
        const IntPoint cell = CFurnitureUtil::getTargetPoint(
            {x, y}, direction == 1 ? TileDirection::upLeft : TileDirection::upRight);
        const int partner = m_furnitureMng->furnitureCreateByFurnitureType(type, imageNumber + 1, cell.x, cell.y,
                                                                           direction, size, kind, floor);
        if (partner < 0) {
            // Half a pair must not stay: when the partner can't be made, the first object leaves
            // the map again and the caller gets -1.
            removeFurnitureProcessing(piece);
            return kNoFurniture;
        }
        setNewFurniture(cell.x, cell.y, partner, direction, set, preview, floor);
        m_furnitureMng->furnitureBind2(id, partner);
    }
    if (kind == kindDoor) addDoorWings(*piece, imageNumber, set, preview, floor);

    // Comes after parts and partner have been added, so the group is complete when it is turned. A
    // direction that the piece can't take is reset instead.
    if (direction != 0) {
        if (CFurnitureUtil::getIsCanChangeDirection(id, direction, false))
            piece->rotateByDirectionValue();
        else
            resetSelectedFurnitureDirection(id);
    }
    return id;
}

// What the server will be told of a piece that was placed in decoration mode.
void CIsometricMap::recordNewPiece(const Furniture& piece) {
    const int kind = piece.getKind(), id = piece.getM_objectID();
    // Starts with the floor in view and is then adjusted by kind. Harvest pieces are recorded on
    // floor 0 wherever the player looks, and a play zone has each value filled with its own id.
    // Special recipe pieces, stands and trains keep the values as they start, and kinds not named
    // in the chain leave without a record.
    SavedPiece record{piece.getType(), kind, piece.getM_tileX(), piece.getM_tileY(), {}, m_focusedFloor};
    if (CFurnitureUtil::isHarvestFurniture(kind))
        record.floor = 0;
    else if (kind == kindPlayZone)
        std::fill(std::begin(record.values), std::end(record.values), id);
    else if (kind == kindCounter || CFurnitureUtil::isBakingFurniture(kind))
        record.values[0] = -1;  // no clerk yet
    else if (kind != kindSpecialRecipe && !CFurnitureUtil::isStandFurniture(kind) &&
             !CFurnitureUtil::isTrainFurniture(kind))
        return;
    m_furnitureMng->addNewPiece(record);
}

// --- Placing one object

bool CIsometricMap::setNewFurniture(int x, int y, int id, int direction, bool set, bool preview, int floor) {
    Furniture* piece = m_furnitureMng->getFurniture(id);
    if (!piece) return false;
    const int kind = piece->getKind();
    // A piece that is still being carried goes to the moving place for its kind, with no look at
    // what stands on the cell. It can therefore pass over occupied cells, and the answer is true
    // in any case.
    if (preview) {
        insertFurnitureArray(x, y, id, slot::moving(kind), floor);
        piece->setDirection(direction);
        return true;
    }
    if (kind == kindDoor) return setNewFurnitureDoor({x, y}, id);
    if (kind == kindWindow) return setNewFurnitureWindow({x, y}, id, floor);
    if (isWallKind(kind)) return setNewFurnitureWall({x, y}, *piece, set, floor);
    return setNewFurnitureEtc({x, y}, *piece, direction, floor);
}

// A door stands in front of a wall, on the ground floor.
bool CIsometricMap::setNewFurnitureDoor(IntPoint cell, int id) {
    const IntPoint behind = KivoUtility::shiftPos(0, -1, cell);
    Furniture* wall = m_furnitureMng->getFurnitureByTileXY(behind.x, behind.y, slot::kMain, 0);
    // An old door on the cell gives way: the wall behind gets its own picture back and the door
    // leaves the grid. The object itself isn't deleted here, and the search ends with the first
    // door found.
    for (int slot = 0; slot < slot::kCount; ++slot) {
        if (m_furnitureMng->getFurnitureKind(getElementFurnitureArray(cell.x, cell.y, slot, 0)) != kindDoor) continue;
        if (wall) wall->restoreTextureForOriginalWall();
        spliceFurnitureArray(cell.x, cell.y, slot, 0);
        break;
    }
    // `wallAt` looks in all places of the cell, while `wall` is what stands on the main one. So
    // the door can be accepted while `wall` is null, which is why it is tested again below.
    if (!wallAt(behind, 0)) return false;
    insertFurnitureArray(cell.x, cell.y, id, slot::kMain, 0);
    if (wall) wall->setTextureForWallBehindDoor(id);
    return true;
}

bool CIsometricMap::setNewFurnitureWindow(IntPoint cell, int id, int floor) {
    // The wall behind lies in another direction from column 25 on: a window at x = 26 looks one
    // step back along the first axis, one at x = 10 along the second.
    const IntPoint behind =
        cell.x >= kTopWallX ? KivoUtility::shiftPos(-1, 0, cell) : KivoUtility::shiftPos(0, -1, cell);
    if (!isWallTile(behind.x, behind.y, floor)) return false;
    insertFurnitureArray(cell.x, cell.y, id, slot::kWindow, floor);
    return true;
}

// A wallpaper takes the place of the wall. True when there was one.
bool CIsometricMap::setNewFurnitureWall(IntPoint cell, Furniture& piece, bool set, int floor) {
    const int kind = piece.getKind();
    Furniture* old = wallAt(cell, floor);
    // Read now, because the old wall may be gone after the next line. Further down `old` is just
    // compared with null and no longer followed.
    const bool wasTried = old && old->getKind() == kindTriedWall;
    if (old) removeFurnitureProcessing(old);
    // With `set`, as when a floor is loaded, the wall goes in even where none stood before.
    // Without it, a bare cell stays bare.
    if (set || (old && (kind == kindWall || wasTried)))
        insertFurnitureArray(cell.x, cell.y, piece.getM_objectID(), slot::kMain, floor);
    if (kind == kindTriedWall && wasTried) piece.changeKind(kindWall);
    return old != nullptr;
}

bool CIsometricMap::setNewFurnitureEtc(IntPoint cell, Furniture& piece, int direction, int floor) {
    const int slot = slot::of(piece.getKind(), direction);
    // The place depends on kind and direction, so pieces with different places can share a cell.
    // One that is taken refuses the newcomer, whose direction then stays unchanged.
    if (getElementFurnitureArray(cell.x, cell.y, slot, floor) != kNoFurniture) return false;
    insertFurnitureArray(cell.x, cell.y, piece.getM_objectID(), slot, floor);
    piece.setDirection(direction);
    return true;
}

Furniture* CIsometricMap::wallAt(IntPoint cell, int floor) const {
    for (int id : m_furniture.at(cell.x, cell.y, floor))
        if (Furniture* piece = m_furnitureMng->getFurniture(id); piece && isWallKind(piece->getKind())) return piece;
    return nullptr;
}

// --- A whole floor

void CIsometricMap::furnitureSettingFirst(int x, int y, int type, int direction, int kind, int size, int floor) {
    // The walls need a pass of their own before `furnitureSettingSecond`: doors and windows are
    // refused where no wall stands behind them.
    if (kind == kindWall) setNewFurnitureByType(x, y, type, direction, size, kindWall, true, false, floor);
}

void CIsometricMap::furnitureSettingSecond(int x, int y, int type, int direction, int kind, int size, int floor) {
    if (kind != kindWall && type != kBackCorner)
        setNewFurnitureByType(x, y, type, direction, size, kind, true, false, floor);
}

void CIsometricMap::PatchShopFurniture(int floor) {
    eachCell(floor, [=, this](int x, int y) {
        // Goes by the marks for shop and walls, so these must be up to date. A wall on a cell that
        // now belongs to the shop or farm is taken off, and a marked wall cell gets the default
        // wall if nothing stands there. The main place may turn out to be empty, which the removal
        // accepts.
        if (getshopType(x, y, floor) != kOutside && isWallTile(x, y, floor))
            removeFurnitureProcessing(m_furnitureMng->getFurnitureByTileXY(x, y, slot::kMain, floor));
        else if (isRealShopWall(x, y, floor) && getLengthFurnitureArray(x, y, floor) == 0)
            addWall({x, y}, kDefaultWall, floor);
    });
}

int CIsometricMap::addWall(IntPoint cell, int type, int floor) {
    // The comparison serves as the direction: 0 up to column 24 and 1 from column 25 on. `set` is
    // true, since there is no old wall to replace.
    return setNewFurnitureByType(cell.x, cell.y, type, cell.x >= kTopWallX, 1, kindWall, true, false, floor);
}

void CIsometricMap::drawShopFurniture(int floor) {
    eachCell(floor, [=, this](int x, int y) {
        for (int id : m_furniture.at(x, y, floor)) {
            const Furniture* piece = m_furnitureMng->getFurniture(id);
            if (!piece || isStreetKind(piece->getKind())) continue;
            const int kind = piece->getKind();
            // Doors, windows and walls get depth 15 on every floor. Other pieces get 30 on the
            // ground floor and 900 elsewhere, which includes floor -1.
            const bool isFlat = kind == kindDoor || kind == kindWindow || kind == kindWall;
            furnitureCreate(id, CFurnitureUtil::getScreenPosForFurniture(x, y, 0),
                            isFlat ? kWallZ : floor == 0 ? kGroundZ : kUpperZ, x, y, floor);
        }
    });
    m_isFurnitureDrawn = true;
}

// --- Other places on the cell

void CIsometricMap::moveToSlot(Furniture& piece, int newSlot, int floor) {
    const int id = piece.getM_objectID();
    // Uses the cell stored in the piece, so that has to agree with the grid.
    removeFurnitureArray(piece.getM_tileX(), piece.getM_tileY(), id, floor);
    insertFurnitureArray(piece.getM_tileX(), piece.getM_tileY(), id, newSlot, floor);
}

// The animal and the fence of a plot are picked up and put down with it.
void CIsometricMap::moveWithPlot(const CFurnitureFarm& plot, int newSlot) {
    const bool pickedUp = newSlot == slot::kMoving;
    const int animal = plot.getM_livestockObjId(), fence = plot.getM_fenceObjId();
    const IntPoint cell = plot.tile();
    const auto move = [&](int id, int from, int to) {
        // Skips what is absent or isn't in the expected place. A second call with the same
        // `newSlot` therefore changes nothing, and a stranger in that place isn't touched.
        if (id == kNoFurniture || getElementFurnitureArray(cell.x, cell.y, from, 0) != id) return;
        spliceFurnitureArray(cell.x, cell.y, from, 0);
        insertFurnitureArray(cell.x, cell.y, id, to, 0);
    };
    move(animal, pickedUp ? slot::kLivestock : slot::kMovingLivestock,
         pickedUp ? slot::kMovingLivestock : slot::kLivestock);
    move(fence, pickedUp ? slot::kFront : slot::kMovingFront, pickedUp ? slot::kMovingFront : slot::kFront);
}

void CIsometricMap::changeDepthFurnitureArray(int x, int y, int id, int newSlot, int floor) {
    Furniture* piece = m_furnitureMng->getFurniture(id);
    if (!piece) return;
    // Asked before the stairs themselves change places: `stairsFront` accepts just those steps
    // that are in the moving place when the stairs are, and in a fixed one when they are not.
    if (Furniture* front = stairsFront(*piece)) moveToSlot(*front, newSlot, floor);
    removeFurnitureArray(x, y, id, floor);
    insertFurnitureArray(x, y, id, newSlot, floor);

    if (piece->getKind() == kindLivestock)
        if (auto* plot = dynamic_cast<CFurnitureFarm*>(m_furnitureMng->getFurnitureByTileXY(x, y, slot::kMain, 0))) {
            // Put down, the animal is entered in the plot under it; lifted, it is struck out. The
            // id is compared first, so that carrying one animal across another's plot doesn't cut
            // that link.
            if (newSlot == slot::kLivestock)
                plot->setM_livestockObjId(id);
            else if (plot->getM_livestockObjId() == id)
                plot->setM_livestockObjId(kNoFurniture);
        }
    if (const auto* plot = dynamic_cast<CFurnitureFarm*>(piece)) moveWithPlot(*plot, newSlot);

    if (piece->getSize() == 2) {
        // The two halves of a pair know each other through the manager and not through a main
        // piece, so `partsOf` wouldn't find the second.
        if (Furniture* partner = m_furnitureMng->getLinkedFurniture(id)) moveToSlot(*partner, newSlot, floor);
    } else {
        for (Furniture* part : partsOf(*piece)) {
            // The piece itself has been moved above, and its animal and fence with it.
            if (part == piece) continue;
            moveToSlot(*part, newSlot, floor);
            if (const auto* plot = dynamic_cast<CFurnitureFarm*>(part)) moveWithPlot(*plot, newSlot);
        }
    }
}

std::vector<Furniture*> CIsometricMap::partsOf(Furniture& piece) const {
    std::vector<Furniture*> parts;
    // Any part will do as a start, as it leads to the main piece and from there to the whole
    // group.
    const Furniture* main = piece.isMainFurniture() ? &piece : m_furnitureMng->getFurniture(piece.getMainFurniture());
    if (main && (isBlock(piece.getSize()) || piece.getKind() == kindDoor))
        for (int i = 0; i < Furniture::kGroupCells; ++i)
            if (Furniture* part = m_furnitureMng->getFurniture(main->getSubFurniture(i))) parts.push_back(part);
    // The list is never empty. A single piece, half a pair or a block without entered parts comes
    // back alone.
    if (parts.empty()) parts.push_back(&piece);
    return parts;
}

// --- Taking it off

void CIsometricMap::removeFurnitureProcessing(Furniture* piece) {
    if (!piece) return;
    // Keeps the object alive to the end of the method, although the lists let go of it on the way
    // and the caller passed a bare pointer.
    const Ptr<Furniture> held = piece;
    // The fence goes with its plot, but the animal does not: `removeFurnitureByObjectID` takes
    // care of that.
    if (const auto* plot = dynamic_cast<CFurnitureFarm*>(piece))
        removeFurnitureProcessing(m_furnitureMng->getFurniture(plot->getM_fenceObjId()));
    removeFurnitureArray(piece->getM_tileX(), piece->getM_tileY(), piece->getM_objectID(), piece->getM_floor());
    if (piece->getM_sprite()) {
        piece->getM_sprite()->removeFromParent();
        // The list holds its sprites, so one that was left in it would live on after its piece.
        std::erase(m_shopFurnitureSprites, piece->getM_sprite());
    }
    m_furnitureMng->deleteObjectFromList(piece);
}

void CIsometricMap::removeFurnitureByObjectID(int id) {
    Furniture* piece = m_furnitureMng->getFurniture(id);
    if (!piece) return;
    if (isWallKind(piece->getKind())) piece->setVisibilityAroundWallByMove(0, 0);
    // Has to come before the parts go, because the steps are looked up from the cell of the main
    // piece. Null is accepted when there are none.
    removeFurnitureProcessing(stairsFront(*piece));
    if (piece->getSize() == 2) removeFurnitureProcessing(m_furnitureMng->getLinkedFurniture(id));
    // The list is complete before the first removal. The main piece is part 0 and goes first, so
    // the others couldn't be found through it afterwards.
    for (Furniture* part : partsOf(*piece)) {
        if (const auto* plot = dynamic_cast<CFurnitureFarm*>(part))
            removeFurnitureProcessing(m_furnitureMng->getFurniture(plot->getM_livestockObjId()));
        removeFurnitureProcessing(part);
    }
}

Furniture* CIsometricMap::stairsFront(const Furniture& stairs) const {
    const Furniture* main = stairs.getKind() == kindStairs ? stairs.mainPiece() : nullptr;
    if (!main) return nullptr;
    // They lie before the shop's edge, where a wall or a fence takes their place on the cell while the player is
    // upstairs.
    const IntPoint cell = KivoUtility::shiftPos(0, 1, main->tile());
    // Steps that are being carried belong to stairs that are being carried. Without this test,
    // stairs could take hold of steps in the other state on the same cell.
    const bool isMoving = main->m_tileSlot == slot::kMoving;
    // Goes through all pieces instead of the cell's places, because the steps may have lost theirs
    // while they still exist.
    for (const Ptr<Furniture>& piece : m_furnitureMng->getM_furnitureObjectIDList())
        if (piece && piece->getKind() == kindMovingWalk && piece->getM_floor() == main->getM_floor() &&
            piece->tile() == cell && (piece->m_tileSlot == slot::kMoving) == isMoving)
            return piece;
    return nullptr;
}

void CIsometricMap::removeFurnitureSpriteFromMap(Sprite* sprite, int floor) {
    // Takes the sprite off the layer and leaves the piece, the grid and `m_shopFurnitureSprites`
    // as they are.
    if (Node* layer = objectLayer(floor)) layer->remove(sprite);
}
