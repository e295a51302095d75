/*
 * Gives a piece its balloon and puts the assigned clerk at it. getActionTileData chooses a cell
 * and a facing from the data of the piece's type, addClerk creates a character there, and
 * bindClerk ties that character to the clerk's record. Both find the record through m_clerkKey. A
 * balloon is created hidden when its floor is not the focused one or the scene is in making mode.
 */
#include "map/furniture/FurnitureStaffed.h"

#include "core/KivoUtilityScene.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/staff/NpcManager.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"
#include "state/staff/ClerkInven.h"

namespace {

bool isShown(int floor) { return CIsometricMap::sharedMap()->m_focusedFloor == floor; }

const NpcData* personOf(const ClerkData& clerk) { return NpcManager::getInstance()->getItemByNpcID(clerk.m_npcId); }

// At the other side of the piece, facing it.
ActionTile across(const ActionTile& tile) {
    // Mirrors the offset through the piece's own cell. The facings pair up as 4 with 7 and 5 with
    // 6, so offset (1, 0) with facing 5 becomes (-1, 0) with facing 6.
    return {-tile.a, -tile.b, 11 - tile.face};
}

}  // namespace

FurnitureStaffed::~FurnitureStaffed() = default;

// A type without a data row keeps 0 for both animations and is still set up by the base class.
bool FurnitureStaffed::init(const Plan& plan) {
    if (const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(plan.type)) {
        m_aniIdle = row->aniIdle;
        m_aniWork = row->aniWork;
    }
    return FurnitureFunc::init(plan);
}

std::optional<FurnitureStaffed::WorkPlace> FurnitureStaffed::getActionTileData(int number) const {
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(m_type);
    if (!row || row->clerkTiles.empty()) return std::nullopt;
    const CIsometricMap& map = *CIsometricMap::sharedMap();
    const auto placeAt = [this](const ActionTile& tile) {
        return WorkPlace{KivoUtility::shiftPos(tile.a, tile.b, m_tile), tile.face};
    };
    const ActionTile own = nearest(row->clerkTiles, number).turned(m_direction != 0), beside = own.turned(true);
    // The order is the preference: the place from the data, the one a turn away, then the opposite
    // of each. The first cell that is a shop tile on this floor and free of furniture wins.
    for (const ActionTile& tile : {own, beside, across(own), across(beside)})
        if (const WorkPlace place = placeAt(tile);
            map.isRealShopTile(place.cell.x, place.cell.y, CIsometricMap::kAnyArea, m_floor) &&
            map.isFurnitureEmptyArea(place.cell.x, place.cell.y, m_floor))
            return place;
    // With all four blocked he gets the first choice anyway, so an empty result only means that
    // the type has no row or no clerk places.
    return placeAt(own);
}

// --- The balloon

void FurnitureStaffed::putBalloon(const std::function<void(CStateBalloon&)>& fill) {
    m_balloon = Ptr<CStateBalloon>::adopt(new CStateBalloon);
    fill(*m_balloon);
    const GameScene* scene = KivoUtility::getGameScenePtr();
    // Comes after `fill`, so that it has the last word on whether the balloon shows.
    if ((scene && scene->isMakingMode()) || !isShown(m_floor)) m_balloon->setBalloonVisible(false);
}

void FurnitureStaffed::dropBalloon() { m_balloon = nullptr; }

void FurnitureStaffed::showBallon(int floor, bool visible) {
    if (!m_balloon || (floor != -1 && floor != m_floor)) return;
    m_balloon->update(0);
    m_balloon->setBalloonVisible(visible);
}

// --- Who works there

GCharacter* FurnitureStaffed::addClerk(const WorkPlace& place, int job) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!scene) return nullptr;
    GCharacter* character =
        shopfloor::character(scene->addPlayer(npcClerk, place.cell.x, place.cell.y, 0, 0, job, m_floor, false));
    if (!character) return nullptr;
    character->m_seatFacing = place.face;
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(m_clerkKey);
    // A character without a body is still returned, but is neither dressed nor hidden by floor.
    if (!character->getM_kivoCharacter()) return character;
    if (clerk) scene->setClerkClothes(character->getM_charIndex(), *clerk);
    CIsometricMap::sharedMap()->hideOnOtherFloor(*character);
    return character;
}

void FurnitureStaffed::bindClerk(GCharacter& character) {
    // The piece and the clerk's record hold the same character index, so both must change
    // together. Without a record only the piece remembers it.
    m_workerCharacter = character.getM_charIndex();
    ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(m_clerkKey);
    if (!clerk) return;
    clerk->m_charIndex = m_workerCharacter;
    // The nickname in the person's data goes before the one in the clerk's own record.
    const NpcData* person = personOf(*clerk);
    if (CkivoCharacter* body = character.getM_kivoCharacter())
        body->setLvAndNickLabel(clerk->m_loveLevel, person ? person->nickname : clerk->m_nickname);
}
