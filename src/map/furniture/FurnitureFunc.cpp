/*
 * Ties a piece to its saved row and tells who is on it and which cells lie beside it. Outside
 * decoration mode, init finds the row by cell, kind and floor. Until the piece has a key, its main
 * piece carries the row along on each move, with m_savedCell as the link between them. Occupancy
 * is read from the main piece, so the whole group gives one answer.
 */
#include "map/furniture/FurnitureFunc.h"

#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/ShopFloor.h"

bool FurnitureFunc::init(const Plan& plan) {
    Furniture::init(plan);
    // No row is looked up while decorating, so the key stays -1 and m_hasRow false.
    if (shopfloor::isDecorating()) {
        m_savedCell = m_tile;
        return true;
    }
    const SavedPiece* row = CFurnitureMng::sharedMng()->getInfoFurnitureFunc(m_tile.x, m_tile.y, m_kind, m_floor);
    m_hasRow = row;
    if (row) takeSaved(*row);
    return true;
}

void FurnitureFunc::takeSaved(const SavedPiece& row) {
    m_key = row.key;
    m_savedCell = row.cell();
}

// A piece that is not saved yet takes its row along.
void FurnitureFunc::moveByTile(int x, int y, bool withGroup, bool decorating) {
    Furniture::moveByTile(x, y, withGroup, decorating);
    if (m_key != SavedPiece::kNoKey || !m_isMain) return;
    // The row is searched by the old cell, so m_savedCell may change only after this.
    if (SavedPiece* row = unsavedRow()) {
        row->x = x;
        row->y = y;
    }
    m_savedCell = {x, y};
}

SavedPiece* FurnitureFunc::unsavedRow() const {
    for (SavedPiece& row : CFurnitureMng::sharedMng()->savedPieces())
        if (row.key == SavedPiece::kNoKey && row.type == m_type && row.cell() == m_savedCell && row.floor == m_floor)
            return &row;
    return nullptr;
}

// --- Who is on it

bool FurnitureFunc::getIsHasOccupied() const {
    const auto* main = dynamic_cast<const FurnitureFunc*>(mainPiece());
    return main && main->m_hasOccupant;
}

void FurnitureFunc::setIsHasOccupied(bool on, bool both) {
    // The getter asks the main piece, so on the partner of a pair this shows only with `both`. In
    // larger groups just this piece is marked.
    m_hasOccupant = on;
    if (auto* linked = dynamic_cast<FurnitureFunc*>(both && m_size == 2 ? getLinkedFurniture() : nullptr))
        linked->m_hasOccupant = on;
}

// --- Cells beside it

IntPoint FurnitureFunc::getPointOccupiedByClerk() const {
    return CFurnitureUtil::getTargetPoint(m_tile, m_flipX ? TileDirection::upLeft : TileDirection::upRight);
}
IntPoint FurnitureFunc::getPointOccupiedByGuest() const {
    return CFurnitureUtil::getTargetPoint(m_tile, m_flipX ? TileDirection::downRight : TileDirection::downLeft);
}

std::optional<IntPoint> FurnitureFunc::besideMain(TileDirection facingLeft, TileDirection facingRight) const {
    const Furniture* main = mainPiece();
    // Directions 2 and 3 have no answer, nor has a piece whose main piece is gone.
    if (!main || main->getDirection() > 1) return std::nullopt;
    return CFurnitureUtil::getTargetPoint(main->tile(), main->getDirection() == 0 ? facingLeft : facingRight);
}
std::optional<IntPoint> FurnitureFunc::getOccupiedTilePointByDirection() const {
    return besideMain(TileDirection::downRight, TileDirection::downLeft);
}
std::optional<IntPoint> FurnitureFunc::getOccupiedSideTilePoint() const {
    return besideMain(TileDirection::right, TileDirection::left);
}
IntPoint FurnitureFunc::GetPointforGuest() const {
    const Furniture* main = mainPiece();
    return main ? main->tile() : m_tile;
}
