// The farm's workers and birds.
#include <algorithm>
#include <limits>
#include <map>

#include "core/Order.h"
#include "data/effects/DynamicVfxDataManager.h"
#include "data/effects/DynamicVfxFurnitureDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/EtcFSM.h"
#include "map/people/NpcAI.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"

namespace {

constexpr Size kWorkerBox{34, 48};                 // that a finger hits
constexpr Point kWorkerOffset{25, 27};
constexpr float kFrightDistance = 150;             // map points
// Counted for each effect within one call of createBird.
constexpr int kBirdsOfAKind = 4;

// The animation of a harvest, by the field's kind.
int harvestAction(int kind) { return kind == kindField ? 4 : kind == kindTree ? 3 : 5; }

}  // namespace

void GCharacterManager::harvestInFarm(Point touch) {
    auto* player = PlayerNotes::sharedData();
    FarmDrag* drag = player->farmDrag();
    // Nothing is harvested on a visit or when no drag is going on.
    if (!m_scene || isVisiting() || !drag) return;
    for (const auto& worker : getM_charInstance()) {
        // The worker touched last is passed over, so a finger resting on him does not try his
        // field again with each movement.
        if (worker->getM_npcType() != npcFarmWorker || worker->getM_charIndex() == drag->lastWorker) continue;
        if (!KivoUtility::getRectInMapWithCharacterSprite(worker->getM_kivoCharacter(), kWorkerBox, kWorkerOffset, 0)
                 .contains(touch))
            continue;
        // Noted before the field is examined: a worker with nothing ripe is also left alone until
        // another has been touched.
        drag->lastWorker = worker->getM_charIndex();

        // The field is whatever furniture the worker's mind holds as occupied; another kind of
        // piece gives null and is skipped.
        auto* field = dynamic_cast<CFurnitureHarvest*>(
            CFurnitureMng::sharedMng()->getFurniture(worker->ai()->getM_occupyFurObjId()));
        if (!field || field->getMakeState() != eHARVEST_FUR_STATE::ripe || !field->getTaskData()) continue;
        const int key = field->getKeyForDB();
        // One drag harvests a field once, even when the finger comes back to its worker after
        // touching another.
        if (std::find(drag->fields.begin(), drag->fields.end(), key) != drag->fields.end()) continue;

        const TaskMtrlData& task = *field->getTaskData();
        const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(task.mtrlNum);
        if (!material) continue;
        // Asks for room for the whole reward before the animation starts. When there is none, the
        // drag ends here and drag is not used again.
        if (!InventoryItemDataManager::getInstance()->checkCanReciveItme(material->kind, material->mtrlNum,
                                                                         task.rewardCount)) {
            CommonAlertPopupHelper::showNoSpaceMtrlInventory(m_scene, std::numeric_limits<int>::max());
            return player->delFarmDragObject(0);
        }
        field->playActionAni(harvestAction(field->getKind()));
        drag->fields.push_back(key);
        // Only a harvest that really starts disturbs the birds near the finger.
        frightenBird(touch);
    }
}

// --- Birds

void GCharacterManager::createBird() {
    const auto* map = CIsometricMap::sharedMap();
    // Starts empty at each call. Birds from earlier calls are not counted, but their perches are
    // passed over because m_workerCharacter is already set.
    std::map<int, int> birds;  // by effect
    for (const Ptr<Furniture>& piece : std::vector(CFurnitureMng::sharedMng()->getM_furnitureObjectIDList())) {
        if (!piece || piece->getM_floor() != 0 || !piece->isMainFurniture() || isStreetKind(piece->getKind()) ||
            !map->isRealShopTile(piece->getM_tileX(), piece->getM_tileY(), CIsometricMap::kFarm, 0) ||
            piece->m_workerCharacter != -1)
            continue;
        const auto* perch = DynamicVfxFurnitureDataManager::getInstance()->getDynamicVfxFurnitureData(piece->getType());
        // The first question about an effect enters it with 0; after four birds, further pieces
        // with that effect are skipped.
        if (!perch || birds[perch->effect] >= kBirdsOfAKind) continue;
        // The piece gets its effect even if the draw below brings no bird.
        piece->setM_dVfxId(perch->effect);
        const auto* effect = DynamicVfxDataManager::getInstance()->getDynamicVfxData(perch->effect);
        if (!effect || engine::randomBetween(0, 1) == 0) continue;

        GCharacter* bird = create(npcBird, piece->tile(), 0, jobAny);
        if (!bird) return;
        bird->setM_dVfxId(perch->effect);
        CkivoCharacter* body = bird->getM_kivoCharacter();
        // If the effect has no actions, the bird keeps the animation that addChar gave it.
        if (const int* action = pick(effect->actions))
            body->setAnimation(*action, 1, CkivoCharacter::kEndless, false, false);
        ++birds[perch->effect];
        // Bird and piece point at each other: the piece holds the character's index, the bird's
        // mind the piece's id.
        piece->m_workerCharacter = bird->getM_charIndex();
        bird->ai()->setM_occupyFurObjId(piece->getM_objectID());
        const IntPoint cell = map->getNextMapPosFromTilePos(piece->tile());
        // The perch is an offset from the tile's map point: (100, 60) with (-5, 20) gives (95,
        // 80). Body and character both receive it, so that picture and position agree.
        const IntPoint at{cell.x + perch->x, cell.y + perch->y};
        body->setPosition(at.point());
        bird->setM_mapPos(at.point());
    }
}

void GCharacterManager::frightenBird(Point touch) {
    // Brought to map points of the ground floor first, as the birds' positions and kFrightDistance
    // are measured in those.
    const Point at = CIsometricMap::sharedMap()->getMapPosFromScrPos(touch, 0).point();
    for (const auto& bird : m_alive) {
        // A bird at exactly 150 points stays where it is.
        if (bird->getM_npcType() != npcBird || bird->getM_kivoCharacter()->position().distance(at) >= kFrightDistance)
            continue;
        NpcAI* mind = bird->ai();
        // Only a perched bird that is not yet frightened reacts, so further touches do not start
        // its flight over again.
        if (mind->getM_AIStep() != EtcFSM::kPerches || mind->getM_bFright()) continue;
        mind->setM_AIStep(EtcFSM::kLands);
        mind->setM_bFright(true);
    }
}
