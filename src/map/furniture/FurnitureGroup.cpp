// Moving and turning a piece, with the others of its group.
#include "data/furniture/FurnituresManager.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureData.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/Furniture.h"
#include "map/furniture/ShopFloor.h"

namespace {

constexpr IntPoint kBackCorner{25, 50};  // of the shop; from its column on, the walls run the other way

Furniture* pieceAt(IntPoint cell, int slot, int floor) {
    return CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, slot, floor);
}

}  // namespace

const Furniture* Furniture::mainPiece() const {
    // Null if the main piece cannot be found; group and rotateByDirectionValue then go on with
    // this piece.
    return m_isMain ? this : CFurnitureMng::sharedMng()->getFurniture(m_mainId);
}

Furniture* Furniture::getLinkedFurniture() const {
    // The two halves point at each other: the main one through m_partnerId, the other through
    // m_mainId.
    return m_size < 2 ? nullptr : CFurnitureMng::sharedMng()->getFurniture(m_isMain ? m_partnerId : m_mainId);
}

std::vector<Furniture*> Furniture::group() {
    Furniture* main = mainPiece();
    // The result is never empty. The main piece comes first when there is one, and ids that lead
    // to no piece are left out.
    if (!main) return {this};
    std::vector<Furniture*> pieces{main};
    const auto add = [&](int id) {
        Furniture* piece = CFurnitureMng::sharedMng()->getFurniture(id);
        if (piece && piece != main) pieces.push_back(piece);
    };
    if (m_size == 2) add(main->m_partnerId);
    for (int id : main->m_group) add(id);
    return pieces;
}

std::optional<IntPoint> Furniture::getSubTilePointByDirection() const {
    switch (m_direction) {
        case 0: return CFurnitureUtil::getTargetPoint(m_tile, TileDirection::upRight);
        case 1: return CFurnitureUtil::getTargetPoint(m_tile, TileDirection::upLeft);
        // For other directions there is no cell, and rotateByDirectionValue leaves the partner
        // where it stands.
        default: return std::nullopt;
    }
}

// --- Moving

void Furniture::moveByTile(int x, int y, bool withGroup, bool decorating) {
    if (withGroup && m_size == 2) {
        if (Furniture* linked = getLinkedFurniture()) {
            // The second half lies one step on the minus side of the main one. Moving the main
            // half therefore puts its partner at -1, and moving the partner puts the main half at
            // +1.
            const int step = m_isMain ? -1 : 1;
            const IntPoint at =
                m_direction == 0 ? KivoUtility::shiftPos(step, 0, x, y) : KivoUtility::shiftPos(0, step, x, y);
            // Passing false for the group stops the halves from moving each other without end.
            linked->moveByTile(at.x, at.y, false, decorating);
        }
    } else if (withGroup && (m_size > 10 || m_kind == kindDoor)) {
        // The shift is measured from the old m_tile, and each other piece makes the same steps
        // from its own cell.
        const IntPoint steps = KivoUtility::arcShiftPos(m_tile, {x, y});
        for (Furniture* piece : group()) {
            if (piece == this) continue;
            const IntPoint at = KivoUtility::shiftPos(steps.x, steps.y, piece->m_tile);
            piece->moveByTile(at.x, at.y, false, decorating);
        }
    }
    // Both calls read m_tile as the cell being left, and the second looks up the door's entry on
    // the map. They must run before the entry is removed and m_tile changes.
    setVisibilityAroundWallByMove(x, y);
    setTextureWallByMove(x, y);

    CIsometricMap* map = CIsometricMap::sharedMap();
    // Removing comes before inserting, since a piece may stay on its cell and only change between
    // the moving slot and its normal one.
    map->removeFurnitureArray(m_tile.x, m_tile.y, m_objectID, m_floor);
    map->insertFurnitureArray(x, y, m_objectID, decorating ? slot::moving(m_kind) : slot::of(m_kind, m_direction),
                              m_floor);
    m_tile = {x, y};
    // This may turn the piece, which places the partner from m_tile, so the new cell has to be
    // stored first.
    rotateWallDecoByMove(x, y);

    if (!m_sprite) return;
    m_sprite->setPosition(CFurnitureUtil::getScreenPosForFurniture(x, y, 0));  // its layer adds the floor's height
    m_sprite->setM_tileX(x);
    m_sprite->setM_tileY(y);
    for (const Ptr<Sprite>& sign : m_sign)
        if (sign) sign->setPosition(CFurnitureUtil::getScreenPosForFurniture(x, y, m_floor));
}

// What hangs on a wall faces away from the one it is moved to.
void Furniture::rotateWallDecoByMove(int x, int y) {
    if ((m_kind != kindWall && m_kind != kindWindow) || !m_isMain || IntPoint{x, y} == kBackCorner) return;
    // Column 24 gives direction 0 and column 25 gives 1. The corner cell itself belongs to neither
    // side and keeps the direction it had.
    const int direction = x >= kBackCorner.x ? 1 : 0;
    if (direction == m_direction) return;
    setDirection(direction);
    // Turning only redraws and places the pieces, so both halves need their new direction
    // beforehand.
    if (Furniture* partner = m_size == 2 ? getLinkedFurniture() : nullptr) partner->setDirection(direction);
    rotateByDirectionValue();
}

// --- Turning

void Furniture::setDirectionForDeco(int direction) {
    // Sets the values only; rotateByDirectionValue brings pictures and cells into line.
    for (Furniture* piece : group()) piece->setDirection(direction);
}

void Furniture::showPicture(const std::string& name) {
    if (!m_sprite) return;
    // Until the picture is available the sprite keeps the one it has.
    if (Texture* texture = downloadedPicture(name)) m_sprite->setPicture(texture);
}

// Items that look different from behind.
void Furniture::showReverse(int direction) {
    if (CFurnitureData::getReverse(m_imageNumber))
        showPicture("Furniture" + std::to_string(m_imageNumber) + (direction == 0 ? "" : "A"));
}

void Furniture::flipSpriteByDirection() {
    if (!m_sprite) return;
    m_sprite->setFlipX(m_flipX);
    for (size_t i = 0; i < m_sprite->childCount(); ++i)
        if (auto* child = dynamic_cast<Sprite*>(m_sprite->childAt(i))) child->setFlipX(m_flipX);
}

void Furniture::rotateByDirectionValue() {
    Furniture* main = mainPiece();
    if (!main) main = this;
    const bool decorating = shopfloor::isDecorating();
    // Directions 0 and 1 use the item's own picture, 2 and 3 the one with the next number: image
    // 120 in direction 3 shows Furniture121.
    if (facesFourWays()) showPicture("Furniture" + std::to_string(m_imageNumber + m_direction / 2));
    showReverse(m_direction);
    main->flipSpriteByDirection();

    if (Furniture* partner = m_size == 2 ? CFurnitureMng::sharedMng()->getFurniture(main->m_partnerId) : nullptr) {
        partner->showReverse(m_direction);
        partner->flipSpriteByDirection();
        if (const auto at = main->getSubTilePointByDirection()) partner->moveByTile(at->x, at->y, false, decorating);
        partner->setVfxPosition();
    }
    if (m_size > 10) {
        for (int row = 0; row < rows(); ++row)
            for (int column = 0; column < columns(); ++column) {
                // Parts are numbered row by row: with 3 columns, row 1 and column 2 is part 1 * 3
                // + 2 = 5.
                Furniture* part =
                    CFurnitureMng::sharedMng()->getFurniture(main->getSubFurniture(row * columns() + column));
                if (!part || part == main) continue;
                part->flipSpriteByDirection();
                // Turning swaps rows and columns. The part in row 1, column 2 is shifted by (-2,
                // -1) in direction 0 and by (-1, -2) otherwise, counted from the main piece, which
                // stays in place.
                const IntPoint at = m_direction == 0 ? KivoUtility::shiftPos(-column, -row, main->m_tile)
                                                     : KivoUtility::shiftPos(-row, -column, main->m_tile);
                part->moveByTile(at.x, at.y, false, decorating);
                part->setVfxPosition();
            }
    }
    setVfxPosition();
}

// --- Walls and doors

// The wall behind a door is cut along the slope of its lower edge, so that the street shows through.
void Furniture::setTextureForWallBehindDoor(int doorId) {
    const Furniture* door = CFurnitureMng::sharedMng()->getFurniture(doorId);
    if (m_kind != kindWall || !m_sprite || !m_sprite->texture() || !door || !door->m_sprite) return;
    // The uncut picture is kept once and each cut starts from it, so cuts do not add up and the
    // wall can be restored.
    if (!m_wallTexture) m_wallTexture = m_sprite->texture();
    engine::Pixels wall = m_wallTexture->pixels();
    constexpr int kFirstColumn = 33, kSlopeStart = 87;  // picture pixels
    // The cut begins higher the further right the column is: at x = 33 from row 87 - 16 + 1 = 72,
    // at x = 60 from row 58. The columns before 33 stay whole.
    for (int x = kFirstColumn; x < wall.width; ++x)
        for (int y = std::max(0, kSlopeStart - x / 2 + 1); y < wall.height; ++y) wall.set(x, y, {0, 0, 0, 0});
    m_sprite->setPicture(make<Texture>(std::move(wall)));
}

void Furniture::restoreTextureForOriginalWall() {
    if (m_kind == kindWall && m_wallTexture && m_sprite) m_sprite->setPicture(m_wallTexture);
}

// A wallpaper that is tried on hides the wall that it would replace.
void Furniture::setVisibilityAroundWallByMove(int x, int y) {
    if (m_kind != kindWall) return;
    const auto show = [this](IntPoint cell, int opacity) {
        Furniture* wall = pieceAt(cell, slot::kMain, m_floor);
        if (wall && wall != this && wall->m_kind == kindWall && wall->m_sprite) wall->m_sprite->setOpacity(opacity);
    };
    // The wall at the old cell is shown before the new one is hidden, so a move within the same
    // cell leaves it hidden.
    show(m_tile, 255);
    if (x >= 1 && y >= 1) show({x, y}, 0);
}

void Furniture::setTextureWallByMove(int x, int y) {
    if (m_kind != kindDoor) return;
    const auto behind = [](IntPoint cell) {
        const IntPoint at = CFurnitureUtil::getTargetPoint(cell, TileDirection::upLeft);
        return pieceAt(at, slot::kMain, 0);
    };
    // The old wall is restored only if the door was in the moving slot there. This precedes the
    // new cut, so a wall that is behind both cells ends up cut.
    if (CIsometricMap::sharedMap()->getElementFurnitureArray(m_tile.x, m_tile.y, slot::kMoving, 0) == m_objectID)
        if (Furniture* wall = behind(m_tile)) wall->restoreTextureForOriginalWall();
    if (x >= 0 && y >= 0)
        if (Furniture* wall = behind({x, y})) wall->setTextureForWallBehindDoor(m_objectID);
}
