// Making and removing pieces, and what the server keeps of them.
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/furniture/FurnitureKind.h"
#include "data/furniture/FurnituresManager.h"
#include "engine/Log.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/farm/CFurnitureBoat.h"
#include "map/farm/CFurnitureFarm.h"
#include "map/farm/CFurnitureField.h"
#include "map/farm/CFurnitureLivestock.h"
#include "map/farm/CFurnitureTree.h"
#include "map/furniture/CFurniture.h"
#include "map/furniture/CFurnitureBeverage.h"
#include "map/furniture/CFurnitureData.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/CFurnitureStandBread.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureTrain.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/CFurnitureWallIn.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"
#include "state/player/PlayerFloors.h"

namespace {

// A piece of decoration at which the player does research.
bool isLaboratory(const Furniture& piece) {
    constexpr int kSubKind = 25;
    return piece.getKind() == kindDecoration && piece.getSubKind() == kSubKind;
}

// Stores the id of the first laboratory in PlayerFloors, or -1 if there is none.
// setNewBalloonOnOrderBoard reads it from there, so it must be renewed whenever a laboratory comes
// or goes.
void findLaboratory(const std::vector<Ptr<Furniture>>& pieces) {
    constexpr int kNone = -1;
    const Furniture* found = firstOf(pieces, isLaboratory);
    PlayerFloors::sharedData()->setM_orderBoardObjId(found ? found->getM_objectID() : kNone);
}

// The groups of kinds are tested before the switch, so a kind that belongs to a group never
// reaches its case below. The piece is returned as a raw pointer that the caller has to take over,
// which add does. Kinds without a class of their own become a plain CFurniture.
Furniture* makeOfKind(int kind) {
    if (CFurnitureUtil::isBakingFurniture(kind)) return new CFurnitureMake;
    if (CFurnitureUtil::isStandFurniture(kind)) return new CFurnitureStandBread;
    if (CFurnitureUtil::isStorageFurniture(kind)) return new CFurnitureMtrl;
    switch (kind) {
        case kindStairs:
        case kindMovingWalk: return new CFurnitureStair;
        case kindSpecialRecipe: return new CFurnitureSpecialRecipe;
        case kindField: return new CFurnitureField;
        case kindTree: return new CFurnitureTree;
        case kindPlot: return new CFurnitureFarm;
        case kindLivestock: return new CFurnitureLivestock;
        case kindBoat: return new CFurnitureBoat;
        case kindCounter: return new CFurniturePos;
        case kindPlayZone: return new CFurniturePlayZone;
        case kindBeverage: return new CFurnitureBeverage;
        case kindPickup:
        case kindRest:
        case kindRestOn:
        case kindRest + 2:
        case kindWallRest: return new CFurniturePickup;
        case kindTraining: return new CFurnitureTrain;
        case kindWallIn: return new CFurnitureWallIn;
        case kindShopInShop: return new CFurnitureSIS;
        case kindTable: return new CFurnitureTable;
        case kindChair: return new CFurnitureSofa;
        default: return new CFurniture;
    }
}

}  // namespace

// Forgets everything, the saved rows and places included. furnitureInit below clears only what is
// on the map.
void CFurnitureMng::init() {
    m_balloons.clear();
    m_furnitureList.clear();
    m_saved.clear();
    m_places.clear();
    m_checkCount = 0;
}

void CFurnitureMng::furnitureInit() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    // Takes the sprites off the layer as well, if there is a scene. m_saved and m_places stay as
    // they are, so what is known of the saved pieces outlasts the clearing.
    if (Node* layer = scene ? scene->getLayerIso(0) : nullptr) layer->removeChildren();
    m_balloons.clear();
    m_furnitureList.clear();
}

int CFurnitureMng::getObjectIdForNewFurniture() const {
    // One more than the last id, which keeps the list sorted for getFurniture. With 0, 1 and 2,
    // removing 1 makes the next id 3, but removing 2 makes it 2 again, so an id held beyond a
    // removal may come to mean another piece.
    return m_furnitureList.empty() ? 0 : m_furnitureList.back()->getM_objectID() + 1;
}

// Takes ownership of the piece at once, so it is released if init fails. It then never enters the
// list and the caller gets -1. Any id in the plan is overwritten.
int CFurnitureMng::add(Furniture* made, Furniture::Plan plan) {
    const auto piece = Ptr<Furniture>::adopt(made);
    plan.id = getObjectIdForNewFurniture();
    if (!piece->init(plan)) return -1;
    m_furnitureList.push_back(piece);
    // The first piece after a clearing also starts the search, because clearing the list leaves
    // the old id in PlayerFloors.
    if (m_furnitureList.size() == 1 || isLaboratory(*piece)) findLaboratory(m_furnitureList);
    return plan.id;
}

int CFurnitureMng::furnitureCreate(int type, const std::string& name, int kind, bool flipped, float scale) {
    return add(new CFurniture, {.name = name, .kind = kind, .type = type, .flipped = flipped, .scale = scale});
}

int CFurnitureMng::furnitureCreateByFurnitureType(int type, int imageNumber, int x, int y, int direction, int size,
                                                  int kind, int floor) {
    // Outside decorating, an animal is made only where a saved row of that kind lies on the cell,
    // with floor 0 asked for. A row whose type is known but is not livestock is refused as well.
    if (kind == kindLivestock && !shopfloor::isDecorating()) {
        const SavedPiece* row = getInfoFurnitureFunc(x, y, kind, 0);
        const FurnitureData* item = row ? FurnituresManager::getInstance()->getItemByID(row->type) : nullptr;
        if (!row || (item && item->kind != kindLivestock)) return -1;
    }
    const int id = add(makeOfKind(kind), {.name = "Furniture" + std::to_string(imageNumber),
                                          .kind = kind,
                                          .type = type,
                                          .x = x,
                                          .y = y,
                                          .size = size,
                                          .flipped = direction != 0,
                                          .floor = floor});
    // Here a failed add needs no test of its own: its -1 matches no piece, as ids start at 0.
    if (Furniture* piece = getFurniture(id)) piece->setDirection(direction);
    return id;
}

void CFurnitureMng::furnitureBind2(int mainId, int partId) {
    // Links the two in both directions by id, and needs both ids before it changes either piece.
    if (mainId < 0 || partId < 0) return;
    if (Furniture* main = getFurniture(mainId)) main->setSubFurniture(partId);
    if (Furniture* part = getFurniture(partId)) part->setMainFurniture(mainId);
}

void CFurnitureMng::deleteObjectFromList(Furniture* piece) {
    const auto found = std::find(m_furnitureList.begin(), m_furnitureList.end(), piece);
    if (found == m_furnitureList.end()) return;
    // The balloon goes first, while the piece is still there to be found by its id, since the
    // balloon points at it.
    removeBalloon(piece->getM_objectID());
    // What was placed and taken away again before a save has never been there.
    if (auto* used = dynamic_cast<FurnitureFunc*>(piece);
        used && used->isMainFurniture() && shopfloor::isDecorating())
        if (const SavedPiece* row = used->getKeyForDB() == SavedPiece::kNoKey ? used->unsavedRow() : nullptr)
            m_saved.erase(m_saved.begin() + (row - m_saved.data()));
    // Asked before the erase, which may release the last hold on the piece. For the same reason
    // callers should not use their pointer after this call unless they hold the piece themselves.
    // The new search follows the erase so that it can't find the piece just removed.
    const bool wasLaboratory = isLaboratory(*piece);
    m_furnitureList.erase(found);
    if (wasLaboratory) findLaboratory(m_furnitureList);
}

// --- Pictures

int CFurnitureMng::loadFurnitureDownloadResource(int kind, int type, int imageNumber, int size, bool queue,
                                                 Callback<> done) {
    // Counts the requests that found no file. Zero means that every picture of the piece is there.
    // What happens to a missing one is up to isExistResourceFile, which gets queue and done.
    int missing = 0;
    const auto need = [&](int number, const char* suffix = "") {
        const std::string file = "Furniture" + std::to_string(number) + suffix + ".png";
        if (!KivoUtility::isExistResourceFile("/Furniture", file, queue, done)) ++missing;
    };
    need(imageNumber);
    // A size of 2 or a type that spins has a second picture under the next number.
    if (size == 2 || CFurnitureData::getSpin(type)) need(imageNumber + 1);
    // Sizes above 10 hold two digits that are multiplied: 32 means 3 times 2, so 6 cells with a
    // picture each. Smaller sizes give 0 and skip the loop.
    const int cells = size > 10 ? size / 10 * (size % 10) : 0;
    for (int i = 0; i < cells; ++i) {
        if (i != 0) need(imageNumber + i);
        // The extra picture is needed for the first three cells and then for every third. A plot
        // of size 33 asks for it at 0, 1, 2, 3 and 6.
        if (kind == kindPlot && (i < 3 || i % 3 == 0)) need(imageNumber + i, "F");
        if (kind == kindStairs && i == 0) need(imageNumber, "F");
    }
    if (kind == kindChair) need(imageNumber, "B");
    if (CFurnitureData::getReverse(type)) {
        need(imageNumber, "A");
        if (size == 2) need(imageNumber + 1, "A");
    }
    if (kind == kindDoor) {
        need(imageNumber, "L");
        need(imageNumber, "R");
    }
    return missing;
}

// Asks ahead for the pictures of baking pieces and stands, with queueing on and no callback. The
// number of missing files is ignored.
void FurnituresManager::LoadFurnitureResource() const {
    for (const FurnitureData& row : all())
        if (isBakingFurniture(row.kind) || isStandFurniture(row.kind))
            CFurnitureMng::sharedMng()->loadFurnitureDownloadResource(row.kind, row.objectNum, row.imageNum, row.tile,
                                                                      true, {});
}

// --- What the server keeps

SavedPiece* CFurnitureMng::getInfoFurnitureFunc(int x, int y, int kind, int floor) {
    // The first matching row wins, and a row saved with kAnyFloor fits whichever floor is asked
    // for. The pointer leads into m_saved, so it must not be kept across adding or erasing rows,
    // such as in deleteObjectFromList.
    for (SavedPiece& row : m_saved)
        if (row.kind == kind && row.cell() == IntPoint{x, y} &&
            (row.floor == floor || row.floor == SavedPiece::kAnyFloor))
            return &row;
    return nullptr;
}

// Needs no position, only the type, and gives the first matching row. The pointer is as
// short-lived as the one above.
SavedPiece* CFurnitureMng::getM_InfoFurnitureSisByType(int type) {
    for (SavedPiece& row : m_saved)
        if (row.kind == kindShopInShop && row.type == type) return &row;
    return nullptr;
}

bool CFurnitureMng::getIsTrainingMercenary(int mercenary) const {
    // Reads the saved rows and not the pieces on the map. The first field of a training row's
    // state is the hero, and -1 stands in when it can't be read, so asking for -1 could match a
    // row without a hero.
    return std::any_of(m_saved.begin(), m_saved.end(), [mercenary](const SavedPiece& row) {
        return CFurnitureUtil::isTrainFurniture(row.kind) && Row(row.state).number(0, -1) == mercenary;
    });
}
