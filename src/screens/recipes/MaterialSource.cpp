/*
 * Sends the player to the place that gives an item. The entry points look at the item's kind or at
 * the material's getPlace and choose a helper, which usually changes the area first and then opens
 * a screen or moves the map. Much of this works through shared state: the focused floor and the
 * selected furniture of the isometric map have to be set before the screens that depend on them
 * are opened. Where a row, the HUD or the scene can't be found, the helpers stop quietly.
 */
#include "screens/recipes/MaterialSource.h"

#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "data/riders/RiderDataManager.h"
#include "data/riders/RiderTaskDataManager.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/people/BakingManager.h"
#include "scene/GameSceneTouch.h"
#include "screens/daily/UIDailyDungeon.h"
#include "screens/farm/UIFarm.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/quests/GoTo.h"
#include "screens/recipes/UIRecipePannel.h"
#include "screens/staff/PopupAlbaState.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/riders/RiderInven.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

// The values are compared with getPlace of the material's row, so they must stay as the data has
// them. A place that isn't listed, such as 6, is treated as mixing.
enum Source { kFarm = 1, kDungeons = 2, kRiders = 3, kOrders = 4, kFurniture = 5, kDailyDungeon = 7 };

constexpr int kAnything = -1;

struct Field {
    Furniture* piece = nullptr;
    bool isTaken = false;  // it is meant for just this, or grows it already
};

// The piece of this floor on which the task is done, best one that does it already, else one that is free.
Field findField(const TaskMtrlData& task) {
    constexpr int kAnyType = -1;
    const int floor = CIsometricMap::sharedMap()->m_focusedFloor;
    const auto pieces = CFurnitureMng::sharedMng()->getArrayFurnitureKind(task.furnitureKind, true, floor);
    // A piece of exactly the wanted type wins over everything else, and counts as taken since
    // there is nothing to choose on it.
    for (Furniture* piece : pieces)
        if (piece->getM_type() == task.furnitureType) return {piece, true};
    // The task asks for one certain type and none stands here, so no other piece will do; the
    // empty result sends goToFarm to the shop.
    if (task.furnitureType != kAnyType) return {};

    Field free;
    for (Furniture* piece : pieces) {
        const auto* field = dynamic_cast<CFurnitureHarvest*>(piece);
        const TaskMtrlData* grows = field ? field->getTaskData() : nullptr;
        if (grows && grows->mtrlNum == task.mtrlNum) return {piece, true};
        // Only the first free field is kept, and the search goes on, because a later one may
        // already grow the material.
        if (field && !grows && !free.piece) free.piece = piece;
    }
    if (!free.piece && !pieces.empty()) return {pieces.front(), true};  // all are busy, and a further one is not meant
    return free;
}

void showFarm() {
    UIMain* hud = KivoUtility::getUIMain();
    // The button switches between areas, so it may be pressed only when the farm isn't shown yet.
    if (hud && PlayerFloors::sharedData()->getM_mapArea() != CIsometricMap::kFarm) hud->onBtnAreaChange();
}

// Ends in one of three ways: no suitable piece opens the shop, a taken one is only brought into
// view, and a free one is also selected and opened as if touched. showFarm comes first because
// findField searches the floor in focus at that moment.
void goToFarm(GameScene& floor, int material) {
    showFarm();
    const TaskMtrlData* task = TaskMtrlManager::getInstance()->getRandomItemByMtrlIndex(material);
    if (!task) return;
    const Field field = findField(*task);
    if (!field.piece) return floor.onStartDecoShop(task->furnitureKind, 0);
    floor.moveMapAtMapObject(field.piece->getM_sprite(), 0, 0, 0);
    if (field.isTaken) return;
    // The touch handler works on the selected piece, so the selection must be made before it. Only
    // after that can the farm screen be there to scroll.
    CIsometricMap::sharedMap()->setM_selectedFurnitureID(field.piece->getM_objectID());
    floor.getM_isGameSceneTouch()->onTouchFurnitureField();
    if (auto* farm = findOnFloor<UIFarm>()) farm->setScrollPosition(material);
}

// To all that the fields give, for some of it is missing. Trees and animals give theirs by themselves.
void openCrops(GameScene& floor, int material) {
    const TaskMtrlData* task = TaskMtrlManager::getInstance()->getRandomItemByMtrlIndex(material);
    // Materials that don't grow on fields have no use for the list of crops, so they go the
    // simpler way.
    if (!task || task->furnitureKind != kindField) return goToFarm(floor, material);
    showFarm();
    const auto fields =
        CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindField, true, CIsometricMap::sharedMap()->m_focusedFloor);
    const auto isWaiting = [](const Furniture* piece) {
        const auto* field = dynamic_cast<const CFurnitureHarvest*>(piece);
        return field && field->getMakeState() == eHARVEST_FUR_STATE::empty;
    };
    const auto waiting = std::ranges::find_if(fields, isWaiting);
    // Without an empty field the map stays where it is, but the list opens all the same.
    if (waiting != fields.end()) floor.moveMapAtMapObject((*waiting)->getM_sprite(), 0, 15, 0);
    UIFarm::open()->bringIntoView(material);
}

// To the first rider who can bring it.
void goToRiders(GameScene& floor, int kind = kAnything, int item = kAnything) {
    enum TaskScreen { kTasks = 0, kRunningTask = 1 };
    bool isAnyPlaced = false;
    for (const InvenRiderInfo* rider : RiderInven::getInstance()->getList()) {
        if (!rider->isPlaced) continue;
        isAnyPlaced = true;
        if (!RiderTaskDataManager::getInstance()->isChainShopOpenCheckByItem(rider->key, kind, item)) continue;
        return floor.onStartRiderTask(rider->task ? kRunningTask : kTasks, rider->key);
    }
    if (!isAnyPlaced) tell(textOf("SCRIPT_RIDER_NEED_OPEN"));
    else if (item != kAnything) tell(textOf("SCRIPT_NO_CHAIN_STORE"));
}

// The piece that gives it, or the shop where it can be bought.
void goToFurniture(GameScene& floor, int material) {
    // The way back from the material to the furniture that yields it; without such a row the area
    // isn't changed.
    const int type = FuncFurDataManager::getInstance()->getFurnitureIDByRewardItemID(material);
    const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(type);
    UIMain* const hud = KivoUtility::getUIMain();
    if (!row || !hud) return;
    showShop(*hud);
    FurnitureFunc* placed = CFurnitureMng::sharedMng()->getFurnitureWithType(type);
    // Not placed yet: the shop opens at this very type. For a placed piece only a play zone has a
    // popup; with others the player just sees the shop floor.
    if (!placed) return floor.onStartDecoShop(row->kind, type);
    if (auto* zone = dynamic_cast<CFurniturePlayZone*>(placed))
        openPopup(new PopupAlbaState(zone), {.tag = Tag::playZone});
}

void goToBench(int recipe) {
    UIMain* const hud = KivoUtility::getUIMain();
    const int bench = BakingManager::getInstance()->findUsableSpecialRecipeFurniture(recipe);
    // A bench number of 0 or less means that none can be used for this recipe, and then nothing
    // happens.
    if (!hud || bench <= 0) return;
    showShop(*hud);
    // The bench is selected before the button is pressed, and the recipe is set last, once the
    // book is open and can be found.
    CIsometricMap::sharedMap()->setM_selectedFurnitureID(bench);
    hud->onBtnSpecialRecipe(0);
    if (auto* book = findOnFloor<UIRecipePannel>()) book->setTargetRecipe(recipe);
}

// To where it is made from something else.
void goToMixing(int material) {
    const auto& mixes = InventoryItemDataManager::getInstance()->getItemMixDataList();
    // Takes the first mix whose reward is this material. The popup is given the mix's own id, not
    // the material's number.
    const auto mix = std::ranges::find(mixes, material, &ItemMixData::reward);
    if (mix == mixes.end()) return;
    openPopup(new UIMtrlInventory(UIMtrlInventory::kMix),
              {.tag = Tag::named, .z = Z::inventory, .move = tUiMove::fromBelow})
        ->setSelectMixItem(mix->id);
}

}  // namespace

// The two kinds of goods are handled first, because their number names something made and not a
// row of materials.
void goToItemSource(int kind, int item) {
    if (kind == InventoryItemData::kGoods) return void(goTo(questMake, item));
    if (kind == InventoryItemData::kSpecialGoods) return goToBench(item);
    const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(item);
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!row || !floor) return;
    // Riders and farm are caught before goToMaterialSource, which would lose something: it asks
    // for any rider without naming the item, and leads to one field instead of the whole list of
    // crops.
    if (row->getPlace == kRiders) goToRiders(*floor, kind, item);
    else if (row->getPlace == kFarm) openCrops(*floor, item);
    else goToMaterialSource(*row);
}

void goToMaterialSource(const RecipeMtrlData& material) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor) return;
    switch (material.getPlace) {
        case kFarm: return goToFarm(*floor, material.mtrlNum);
        case kDungeons:
            return floor->getGameUI()->onBtnWorldMap(
                RecipeMtrlManager::getInstance()->getDropDungeon(material.mtrlNum));
        case kFurniture: return goToFurniture(*floor, material.mtrlNum);
        case kRiders: return goToRiders(*floor);
        // The world map opens first with no dungeon chosen, then the daily dungeon's own screen.
        case kDailyDungeon: floor->getGameUI()->onBtnWorldMap(nullptr); return UIDailyDungeon::open();
        case kOrders:
            if (UIMain* hud = KivoUtility::getUIMain()) hud->onBtnFourniture();
            return;
        default: return goToMixing(material.mtrlNum);
    }
}

// The dungeon counts only for materials that come from dungeons; for others it is ignored. If it
// is null for one of those, nothing opens.
void goToCraftMaterialSource(const RecipeMtrlData& material, const DungeonData* dungeon) {
    if (material.getPlace != kDungeons) return goToMaterialSource(material);
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (floor && dungeon) floor->getGameUI()->WorldMapToStatge(dungeon);
}
