// The piece that the player moves in decoration mode, and what the map tells of all that is placed.
#include "data/furniture/FurnitureKind.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/farm/CFurnitureFarm.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "state/player/PlayerFloors.h"

namespace {

constexpr int kLifted = 192;                 // opacity of the piece that is moved

// Kinds that the decoration save tells the server of.
bool isSaved(int kind) {
    // Both ends of a pair are included, so a lone kind is written twice. Kinds in the gaps, such
    // as 3, 10 or 210, are not saved.
    constexpr int kKinds[][2] = {{0, 2},     {4, 9},     {11, 19},   {31, 39},   {43, 47},   {52, 53},
                                 {200, 209}, {211, 211}, {217, 218}, {223, 223}, {225, 226}};
    for (const auto& [first, last] : kKinds)
        if (kind >= first && kind <= last) return true;
    return false;
}

void setOpacity(const Furniture* piece, int opacity) {
    if (piece && piece->getM_sprite()) piece->getM_sprite()->setOpacity(opacity);
}

}  // namespace

bool CIsometricMap::isDecorating() const { return m_scene && m_scene->getGameState() == GameScene::kDecorating; }

void CIsometricMap::setSelectFurniture(int id) {
    Furniture* piece = m_furnitureMng->getFurniture(id);
    // Selecting either half of a two-cell piece selects the main one: if 8 belongs to main piece
    // 7, then 7 is stored.
    if (piece && piece->getSize() == 2 && !piece->isMainFurniture())
        piece = m_furnitureMng->getFurniture(piece->getMainFurniture());
    // An unknown id leaves the earlier selection as it was.
    if (!piece) return;
    // Must come before the id is overwritten, or the piece selected until now would stay faded.
    setOpacity(m_furnitureMng->getFurniture(m_selectedFurnitureID), 255);
    m_selectedFurnitureID = piece->getM_objectID();
    m_isFurnitureSelected = true;
    m_selectedTile = piece->tile();
    // While decorating, the first tile and direction survive further selections, so that
    // isFurnitureMoved compares with the true starting point. IntPoint{} means that none is stored
    // yet, so a start at cell (0, 0) reads as unset.
    if (!isDecorating() || m_firstFurnitureTile == IntPoint{}) {
        m_firstFurnitureTile = m_selectedTile;
        m_firstFurnitureDirection = piece->getDirection();
    }
    if (isDecorating()) {
        // A piece whose m_tileSlot is kMoving or higher counts as being in the player's hand;
        // searchAllShopDecoFurnitureObjectNum leaves it out.
        changeDepthFurnitureArray(m_selectedTile.x, m_selectedTile.y, m_selectedFurnitureID, slot::kMoving,
                                  piece->getM_floor());
        setSelectedFurnitureOpacity(kLifted);
    }
}

void CIsometricMap::setSelectedFurnitureOpacity(int opacity) {
    Furniture* piece = m_furnitureMng->getFurniture(m_selectedFurnitureID);
    if (!isDecorating() || !piece) return;
    if (piece->getSize() == 2) setOpacity(m_furnitureMng->getLinkedFurniture(m_selectedFurnitureID), opacity);
    for (const Furniture* part : partsOf(*piece)) {
        setOpacity(part, opacity);
        // A plot's fence and livestock are pieces with ids of their own, so they have to be faded
        // separately.
        if (const auto* plot = dynamic_cast<const CFurnitureFarm*>(part)) {
            setOpacity(m_furnitureMng->getFurniture(plot->getM_fenceObjId()), opacity);
            setOpacity(m_furnitureMng->getFurniture(plot->getM_livestockObjId()), opacity);
        }
    }
}

// Turns a piece and its parts by so many directions.
void CIsometricMap::turn(Furniture& piece, int steps) {
    const auto turnOne = [steps](Furniture& one) {
        const int count = one.getMaxDirectionCnt(), next = one.getDirection() + steps;
        // Adding count keeps a step back from going negative: with 4 directions, 3 + 1 wraps to 0
        // and 0 - 1 becomes 3. This holds for steps down to -count. A count of 0 leaves the sum
        // unwrapped.
        one.setDirection(count > 0 ? (next + count) % count : next);
    };
    // The other half of a two-cell piece is found through its link. Each visit adds to the
    // direction, so a piece reached both here and through partsOf would turn twice.
    if (piece.getSize() == 2)
        if (Furniture* partner = m_furnitureMng->getLinkedFurniture(piece.getM_objectID())) turnOne(*partner);
    for (Furniture* part : partsOf(piece)) turnOne(*part);
}

void CIsometricMap::setSelectedFurnitureDirection() {
    if (Furniture* piece = m_furnitureMng->getSelectedFurniture()) turn(*piece, 1);
}

void CIsometricMap::resetSelectedFurnitureDirection(int id) {
    // Takes back one setSelectedFurnitureDirection, but for the piece with this id, which need not
    // be the selected one.
    if (Furniture* piece = m_furnitureMng->getFurniture(id)) turn(*piece, -1);
}

bool CIsometricMap::isChangeMousePos(int x, int y) const {
    const Furniture* piece = m_furnitureMng->getFurniture(m_selectedFurnitureID);
    // Without a selected piece the answer is false, just as for a piece already on this cell.
    return piece && piece->tile() != IntPoint{x, y};
}

bool CIsometricMap::isFurnitureMoved() const {
    const Furniture* piece = m_furnitureMng->getFurniture(m_selectedFurnitureID);
    // Compares with the tile stored by setSelectFurniture, so a piece that was moved away and
    // back, or only turned, counts as unmoved.
    return piece && piece->tile() != m_firstFurnitureTile;
}

bool CIsometricMap::isRotatableTile(int x, int y, int slot, int floor) const {
    const int tile = getTileArrayElement(x, y, floor);
    // Lets through tile 50 and everything from 500 up; the outer tile 499 is refused.
    if (tile <= 499 && tile != 50) return false;
    if (getElementFurnitureArray(x, y, slot, floor) == kNoFurniture) return true;
    const Furniture* selected = m_furnitureMng->getSelectedFurniture();
    // An occupied slot is acceptable only for a beverage, and then only if the main slot is empty
    // or holds a beverage as well.
    if (!selected || selected->getKind() != kindBeverage) return false;
    return isFurnitureEmptyArea(x, y, floor) ||
           m_furnitureMng->getFurnitureKind(getElementFurnitureArray(x, y, slot::kMain, floor)) == selected->getKind();
}

bool CIsometricMap::isCanMoveFurnitureAtTile(int x, int y, int kind, int floor) const {
    // Wall pieces need a wall cell, and neither the area nor the tile is asked for.
    if (isWallKind(kind)) return isRealShopWall(x, y, floor);
    // On the shop map the tile must be 500 or higher, which is stricter than isShopFloorTile: 20
    // and 21 do not pass. On other maps, lying in any area is enough.
    return getshopType(x, y, floor) != kOutside &&
           (PlayerFloors::sharedData()->getM_mapArea() != kShop || getTileArrayElement(x, y, floor) >= 500);
}

int CIsometricMap::getMainFurniture(int id) const {
    constexpr int kNobody = 10000;
    if (id == kNobody) return 0;
    const Furniture* selected = m_furnitureMng->getSelectedFurniture();
    const Furniture* piece = m_furnitureMng->getFurniture(id);
    // An unknown id and a main piece's id come back unchanged. A second half with id 8 and main
    // piece 7 gives 7, but while a piece of size below 2 is selected it stays 8.
    return !piece || piece->isMainFurniture() || (selected && selected->getSize() < 2) ? id : piece->getMainFurniture();
}

// --- Lists of what is placed

std::vector<PlacedFurniture> CIsometricMap::SearchAllShopFurniture(int floor, int area) const {
    std::vector<PlacedFurniture> found;
    eachCell(floor, [&](int x, int y) {
        if (!isInArea(x, y, area, floor) && !isRealShopWall(x, y, 0)) return;
        for (int slot = 0; slot < slot::kCount; ++slot) {
            const Furniture* piece = m_furnitureMng->getFurniture(getElementFurnitureArray(x, y, slot, floor));
            // Only main pieces are listed, so one that covers two cells appears once. The slot is
            // recorded with it, since a cell can hold several pieces.
            if (piece && piece->isMainFurniture() && !CFurnitureUtil::isEdgeWallFurniture(*piece) &&
                isSaved(piece->getKind()))
                found.push_back({x, y, piece->getType(), piece->getKind(), piece->getSize(), slot,
                                 piece->getDirection()});
        }
    });
    return found;
}

std::vector<Furniture*> CIsometricMap::searchAllShopDecoFurniture() const {
    std::vector<Furniture*> found;
    for (const Ptr<Furniture>& piece : m_furnitureMng->getM_furnitureObjectIDList()) {
        // The manager's list can hold empty entries, so null is tested before anything is read.
        if (!piece || !piece->isMainFurniture() || piece->m_isOffMap) continue;
        const int kind = piece->getKind(), floor = piece->getM_floor();
        if (isWallKind(kind) || kind == kindPlotFence || !PlayerFloors::sharedData()->isOpenFloor(floor)) continue;
        // Wall cells count too, so a piece that stands on one without being of a wall kind is
        // kept. The result holds plain pointers, which do not keep the pieces alive.
        if (isCharacterInShop(piece->getM_tileX(), piece->getM_tileY(), floor)) found.push_back(piece);
    }
    return found;
}

std::vector<int> CIsometricMap::searchAllShopDecoFurnitureObjectNum(int floor, int area) const {
    std::vector<int> types;
    for (const Furniture* piece : searchAllShopDecoFurniture()) {
        // In relocate mode pieces in the moving slot are counted as well. Without a scene they are
        // left out.
        const bool isMoving = piece->m_tileSlot >= slot::kMoving && !(m_scene && m_scene->getM_isRelocateMode());
        // Asks for a cell of the given area itself, so pieces accepted above only for their wall
        // cell drop out here. A type appears once for each piece, so repeats give the number
        // placed.
        if (piece->getM_floor() == floor && !isMoving &&
            isRealShopTile(piece->getM_tileX(), piece->getM_tileY(), area, floor))
            types.push_back(piece->getType());
    }
    return types;
}

int CIsometricMap::getFurnitureType(int id) const { return m_furnitureMng->getCFurnitureType(id); }

int CIsometricMap::getFurnitureSize(int id) const { return m_furnitureMng->getFurnitureSizeByID(id); }
