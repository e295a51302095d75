// The layers of the shop map, and the depth of what stands on them.
#include <algorithm>

#include "core/QuickCast.h"
#include "engine/Node.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CTileMng.h"
#include "map/GameIsoSprite.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/Furniture.h"

namespace {

constexpr int kColumns = 141, kRows = 110;
constexpr Size kTile{44, 22};
constexpr Point kScreenStart{kTile.width * 11.5f + 24, kTile.height * 4.5f + 38};

// Among the children of the map layer. Objects of the upper floors stand above everything of the ground floor.
constexpr int kObjectsZ = 30, kUpperObjectsZ = 412, kTilesZ = 1, kUpperTilesZ = 411, kBehindZ = 2, kBeforeZ = 901;

// From a character's corner to its feet.
constexpr Point kFeet{20, 4};

// What the depth of a child depends on.
struct Standing {
    Node* node;
    IntPoint cell;
    eObjectType type;
    int order;  // furniture: its place on the cell; people: the greater stands in front
    int zone = kBeforeWalls;

    enum Zone { kBehindWalls, kWalls, kBeforeWalls };
};

// Beyond the lines of the shop's back walls, or in its door; on these lines; or before them. People are wider than a
// piece of wall, so the rows alone would cut them off at its edge.
int zoneOf(IntPoint cell, eObjectType type) {
    const IntPoint steps = KivoUtility::arcShiftPos(CIsometricMap::kShopOrigin, cell);
    const int line = std::min(steps.x, steps.y);
    if (line < (type == eObjectType::character ? 0 : -1)) return Standing::kBehindWalls;
    return line < 0 ? Standing::kWalls : Standing::kBeforeWalls;
}

Standing standing(Node* node) {
    auto* sprite = quickCast<GameIsoSprite>(node);
    GameObject* object = sprite ? sprite->getGameObject() : nullptr;
    if (!object) return {node, {}, eObjectType::furniture, 0};
    const Point at = object->getTilePos();
    const IntPoint cell{static_cast<int>(at.x), static_cast<int>(at.y)};
    const eObjectType type = object->getObjectType();
    return {node, cell, type, object->orderOnCell(), zoneOf(cell, type)};
}

// Whether one thing lies further back than another.
bool isBehind(const Standing& a, const Standing& b) {
    if (a.zone != b.zone) return a.zone < b.zone;
    if (a.cell.y != b.cell.y) return a.cell.y < b.cell.y;
    if (a.cell.x != b.cell.x) return a.cell.x > b.cell.x;
    return a.type == eObjectType::furniture && b.type == eObjectType::furniture && a.order < b.order;
}

// Whether a thing belongs before the next one on the same cell.
bool belongsBefore(const Standing& a, const Standing& next) {
    using enum eObjectType;
    if (a.type == kinds5And48 && next.type != kinds5And48) return true;
    if (a.type == inWall && next.type != inWall) return true;
    if (a.type == character && next.type != character && next.type != inWall && next.type != kinds5And48) return true;
    if (a.type == livestock && next.type == furniture) return true;
    if (a.type != window && next.type == window) return true;
    return a.type == character && next.type == character && a.order > next.order;
}

// One pass over those that share a cell: what belongs in front goes all the way, what belongs behind one place, so that
// the order settles over a few frames.
template <class IsLeftAlone>
void settleCells(std::vector<Standing>& list, IsLeftAlone isLeftAlone) {
    for (size_t i = 0; i + 1 < list.size(); ++i) {
        if (list[i].cell != list[i + 1].cell || isLeftAlone(list[i].cell)) continue;
        const bool furnitureFollows = i + 2 < list.size() && list[i + 2].cell == list[i].cell &&
                                      list[i + 2].type == eObjectType::furniture;
        if (furnitureFollows)
            std::swap(list[i], list[i + 2]);
        else if (belongsBefore(list[i], list[i + 1]))
            std::swap(list[i], list[i + 1]);
    }
}

}  // namespace

void GameScene::createMapLayers(Node* mapLayer) {
    m_layerMap = mapLayer;
    for (int floor = -1; floor <= 2; ++floor) {
        const auto create = [&](int z, int upperZ) {
            auto* layer = make<engine::Layer>();
            layer->setPosition(0, CIsometricMap::kFloorHeight * static_cast<float>(floor));
            mapLayer->add(layer, floor > 0 ? upperZ : z);
            return layer;
        };
        m_layerIso[floor + 1] = create(kObjectsZ, kUpperObjectsZ);
        m_layerShopTile[floor + 1] = create(kTilesZ, kUpperTilesZ);
    }
    mapLayer->add(m_nodeBgAni = make<Node>(), kBehindZ);
    mapLayer->add(m_nodeFgAni = make<Node>(), kBeforeZ);
}

void GameScene::initMap() {
    m_screenStart = kScreenStart;
    m_isometricManager = CIsometricMap::sharedMap();
    m_isometricManager->init(this, kColumns, kRows, kTile.width, kTile.height);
    m_isometricManager->SetScreenPosWithPosX(m_screenStart.x, m_screenStart.y);
}

void GameScene::reorderObjectInShop() {
    const CIsometricMap& map = *m_isometricManager;
    if (!map.isFurnitureDrawn() || !CTileMng::sharedMng()->hasStreet()) return;
    std::vector<Standing> list;
    const auto sort = [&](int floor, auto isLeftAlone) {
        Node* layer = getLayerIso(floor);
        if (!layer || layer->childCount() == 0) return;
        std::vector<Node*>& children = layer->drawingOrder();
        list.clear();
        list.reserve(children.size());
        // The last frame's order is nearly right, so inserting one by one is quick.
        for (Node* child : children) {
            const Standing next = standing(child);
            auto place = list.end();
            while (place != list.begin() && isBehind(next, *std::prev(place))) --place;
            list.insert(place, next);
        }
        settleCells(list, isLeftAlone);
        std::transform(list.begin(), list.end(), children.begin(), [](const Standing& one) { return one.node; });
    };
    const int focus = map.m_focusedFloor;
    sort(0, [&](IntPoint cell) {
        return focus != 0 && map.isRealShopTile(cell.x, cell.y, CIsometricMap::kAnyArea, 0);  // nobody sees them now
    });
    if (focus != 0) sort(focus, [](IntPoint) { return false; });
}

void GameScene::reorderObjectByMove(GCharacter* character) {
    const IntPoint next = character->m_nextTile;
    if (character->currentCell() == next) return;
    const Node* tile = m_isometricManager->getTileSprite(next.x, next.y, character->getFloor());
    if (tile && tile->isVisible() && tile->box().contains(character->getM_kivoCharacter()->position() + kFeet))
        character->setCurrentCell(next);
}
