// The floor that the player looks at. The ground floor's street and farm stay in sight from the upper floors; only what
// stands inside its shop is hidden.
#include "core/News.h"
#include "data/Player.h"
#include "data/furniture/FurnitureKind.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/CTileMng.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/furniture/Furniture.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/icons/CIconFurnitureSISMng.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/icons/CIconPlayZoneMng.h"
#include "state/player/PerFloor.h"
#include "state/player/PlayerFloors.h"

// Besides -1 to 2 this can answer `kAllFloors` (100), so check it before using it as a floor
// index.
int player::floorInView() { return CIsometricMap::sharedMap()->m_focusedFloor; }

namespace {

constexpr int kInnerWallOpacity = 80;
constexpr float kInnerWallSeconds = 0.1f;

void showPiece(Furniture& piece, bool shown) {
    // The flag is set even when there is no sprite, so the piece itself knows that the focus hides
    // it.
    piece.m_isHiddenByFocus = !shown;
    if (piece.getM_sprite()) piece.getM_sprite()->setVisible(shown);
}

void showCharacter(GCharacter& character, bool shown) {
    character.getM_kivoCharacter()->M_bShowOnMap = shown;
    if (CStateBalloon* balloon = character.m_stateBalloon) balloon->setBalloonVisible(shown);
}

// They belong to the street, wherever they stand.
bool belongsToStreet(int npcType) {
    return npcType == 10 || npcType == 15 || npcType == 18 || npcType == 19 || npcType == npcPet;
}

bool isInGroundShop(const CIsometricMap& map, const GCharacter& character) {
    // On floor 0, riders with a key other than -1 and critics count wherever they stand, even on a
    // cell marked `kOutside`.
    const IntPoint cell = character.currentCell();
    return character.getFloor() == 0 && (map.getshopType(cell.x, cell.y, 0) != CIsometricMap::kOutside ||
                                         character.getRiderDbKey() != -1 || character.getM_npcType() == npcCritic);
}

}  // namespace

// Only those who are shown again when the ground floor comes back into view.
void CIsometricMap::hideOnOtherFloor(GCharacter& character) const {
    if (m_focusedFloor != 0 && (isInGroundShop(*this, character) || belongsToStreet(character.getM_npcType())))
        showCharacter(character, false);
}

int CIsometricMap::m_getFloorTag(int floor) {
    if (floor == kAllFloors) return 64 | 128 | 256 | 512;
    // One bit for each floor: -1 gives 64, 0 gives 128, 1 gives 256 and 2 gives 512. `kAllFloors`
    // joins the four, and a number out of range gives 0.
    return floor >= kLowestFloor && floor <= kHighestFloor ? 64 << (floor - kLowestFloor) : 0;
}

void CIsometricMap::setVisibleByTag(Node* layer, int tag, bool visible) {
    if (!layer) return;
    // Tags are compared as whole numbers, not bit by bit, and just the direct children of the
    // layer are looked at.
    for (size_t i = 0; i < layer->childCount(); ++i)
        if (layer->childAt(i)->tag() == tag) layer->childAt(i)->setVisible(visible);
}

void CIsometricMap::showInsideGroundShop(bool shown) {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    // The loops start at 0, so the back walls, which stand at index -1, keep their visibility when
    // the inside is hidden. All pieces on a cell are treated alike, whatever place they take
    // there.
    for (int a = 0; a < player.getM_shopSizeX(0); ++a)
        for (int b = 0; b < player.getM_shopSizeY(0); ++b) {
            const IntPoint cell = shopCell(a, b);
            for (int id : m_furniture.at(cell.x, cell.y, 0))
                if (Furniture* piece = m_furnitureMng->getFurniture(id)) showPiece(*piece, shown);
        }
    if (!m_characterManager) return;
    for (const Ptr<GCharacter>& character : m_characterManager->getM_charInstance())
        if (character->getM_kivoCharacter() && isInGroundShop(*this, *character)) showCharacter(*character, shown);
}

void CIsometricMap::showStreetFolk(bool shown) {
    if (!m_characterManager) return;
    for (const Ptr<GCharacter>& character : m_characterManager->getM_charInstance())
        if (character->getM_kivoCharacter() && belongsToStreet(character->getM_npcType()))
            showCharacter(*character, shown);
    m_characterManager->setVisibleCollectChain(shown);
}

void CIsometricMap::showIcons(int floor, bool shown) {
    CFurnitureMng& furniture = *m_furnitureMng;
    auto* stands = CIconFurnitureStandMng::sharedMng();
    auto* machines = CIconFunitureMakeMng::sharedMng();
    auto* playZones = CIconPlayZoneMng::sharedMng();
    CIconFurnitureSISMng::sharedMng()->showFloor(shown, floor);
    machines->showGauges(shown, floor);
    // Both branches name the same sets of icons. One that was added to the first alone would stay
    // in sight after the player has left the floor.
    if (shown) {
        stands->showIconAll(floor);
        machines->showIconWait(floor);
        playZones->showIconWait(floor);
        playZones->showPlayZoneRewardIcon(floor);
    } else {
        stands->hideIconAll(floor);
        machines->hideIconWait(floor);
        playZones->hideIconWait(floor);
        playZones->hidePlayZoneRewardIcon(floor);
    }
    for (const auto* storage :
         furniture.all<CFurnitureMtrl>([floor](const auto& one) { return one.getM_floor() == floor; }))
        if (Sprite* bubble = storage->getMtrlStateBalloon()) bubble->setVisible(shown);
    furniture.setAllBalloonVisible(shown, floor);
    furniture.showSpRcpFurBalloon(floor, shown);
    furniture.showRcpMakeFurBalloon(floor, shown);
    furniture.showCounterFurBalloon(floor, shown);
    furniture.showTrainFurBalloon(floor, shown);
}

void CIsometricMap::setFocusedFloor(int focus) {
    // Set before anything is shown or hidden, so that whatever asks `player::floorInView` on the
    // way gets the new floor.
    m_focusedFloor = focus;
    const auto show = [](Node* node, bool shown) {
        if (node) node->setVisible(shown);
    };
    for (int floor = kLowestFloor; floor <= kHighestFloor; ++floor) {
        const bool shown = floor == focus;
        // With focus 2, the ground layer stays visible and just the inside of its shop is hidden,
        // so the street can still be seen. With focus -1, this branch is passed over and the whole
        // ground layer disappears.
        if (floor == 0 && focus >= 0) {
            showInsideGroundShop(shown);
            show(objectLayer(0), true);
        } else {
            show(objectLayer(floor), shown);
        }
        show(tileLayer(floor), shown);
        showIcons(floor, shown);
    }
    showStreetFolk(focus == 0);
    if (focus == 1) m_furnitureMng->chanageInWallOpacity(kInnerWallOpacity, kInnerWallSeconds);
    show(m_tileMng->getM_batchNodeBackgroundTile(), focus >= 0);
    show(m_tileMng->getM_batchNodeBackgroundBack(), focus >= 0);
    show(m_tileMng->getM_batchNodeBackgroundFront(), focus >= 0);
    if (m_scene) show(m_scene->getNodeFgAni(), focus == 0);

    const PlayerFloors& player = *PlayerFloors::sharedData();
    // These pieces lie before the shop's edge, beyond the cells that `showInsideGroundShop` goes
    // through, so each is set by its own floor. On the ground floor its layer may be visible while
    // the piece must not be.
    for (const Ptr<Furniture>& piece : m_furnitureMng->getM_furnitureObjectIDList())
        if (piece && piece->getKind() == kindMovingWalk && player.isOpenFloor(piece->getM_floor()))
            showPiece(*piece, piece->getM_floor() == focus);
    setShopFrontWall();
    // At most one of the three floors gets its fence, and the others lose theirs. With focus 0 all
    // three are taken off.
    for (int floor : {-1, 1, 2})
        if (floor == focus && player.isOpenFloor(floor))
            setExpandAndFence(player.getM_shopLevel(floor), floor);
        else
            delExpandAndFence(floor);
    // Told last, so that a listener finds the layers, icons and fences already in their new state.
    news::tell(FloorShown{focus});
}
