// A drag over the fields of the farm: all that the finger passes is planted, or harvested, at once.
#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "screens/farm/UIRmtrlInfo.h"
#include "state/player/PlayerNotes.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// Stands in FarmDrag::task where a planting drag has its task number, so this one value tells the
// two kinds of drag apart.
constexpr int kHarvest = -1;
constexpr int kIconZ = 31;
constexpr Point kIconBeside{-10, 10};  // the finger, or the middle of the bubble
constexpr int kPaidInCash = 1;
enum DragEnd { kEnded = 0, kConfirmed = 1, kCancelled = 2 };

const char* harvestIcon(int kind) {
    switch (kind) {
        case kindTree: return "icon_harvest2";
        case kindLivestock: return "icon_harvest1";
        case kindBoat: return "icon_harvest4";
        default: return "icon_harvest3";
    }
}

Sprite* placed(Sprite* sprite, Point at, float scale, Node* map) {
    if (!sprite) return nullptr;
    sprite->setPosition(at);
    sprite->setScale(scale);
    map->add(sprite, kIconZ);
    return sprite;
}

void remove(Ptr<Sprite>& sprite) {
    if (sprite) sprite->removeFromParent();
    // The pointer is emptied too, because delFarmDragObject() reads a missing icon as a sign that
    // the player is being asked about cash.
    sprite = nullptr;
}

// Takes back what the fields were to grow.
void clearFields(const std::vector<int>& keys) {
    for (const int key : keys) {
        auto* field = dynamic_cast<CFurnitureField*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(key));
        if (!field) continue;
        field->setTaskData(nullptr);
        field->changeState(eHARVEST_FUR_STATE::empty);
        // A negative number means that nobody works here. Otherwise the worker leaves the floor
        // along with the crop, and the number is reset even if there is no floor to take him from.
        if (field->m_workerCharacter < 0) continue;
        if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->deletePlayer(field->m_workerCharacter);
        field->m_workerCharacter = -1;
    }
}

}  // namespace

// Starts a drag with an empty list of fields, for a task or for kHarvest. The icons of an earlier
// drag are taken off the map first, as replacing the record alone would leave them there.
void PlayerNotes::createFarmDragObject(Point at, int task, int furnitureKind) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || !floor->getLayerMap()) return;
    if (m_farmDrag) {
        remove(m_farmDrag->icon);
        remove(m_farmDrag->background);
    }
    m_farmDrag = std::make_shared<FarmDrag>();
    m_farmDrag->task = task;

    Node* map = floor->getLayerMap();
    // Offsets are multiplied by it as well: on a map at scale 0.5 it is 2, so an offset of -10
    // becomes -20 on the map and still looks like 10.
    const float scale = 1 / map->scale();  // the icons keep their size at every zoom
    const std::string folder = "UI_Resources_Q/Image_Farm/";
    if (task == kHarvest) {
        at += Point{-10, furnitureKind == kindTree ? 85.0f : 50.0f} * scale;
        m_farmDrag->background = placed(KivoUtility::spriteWithFile(folder + "pn_harvest"), at, scale, map);
        m_farmDrag->icon = placed(KivoUtility::spriteWithFile(folder + harvestIcon(furnitureKind)),
                                  at + kIconBeside * scale, scale, map);
        addText(m_farmDrag->background, textOf("FARM_HARVEST_HELP"), part(0.35, 1.08),
                {.size = 11, .color = engine::kWhite, .outline = 1, .outlineColor = {57, 32, 12, 255}});
        return;
    }
    const TaskMtrlData* row = TaskMtrlManager::getInstance()->getItemByTaskNum(task);
    // A task without a row asks for the icon of material -1; the info box below is made only with
    // both a row and an icon.
    m_farmDrag->icon = placed(RecipeMtrlManager::getInstance()->createIcon(row ? row->mtrlNum : -1),
                              at + kIconBeside * scale, scale * 0.5f, map);
    if (!row || !m_farmDrag->icon) return;
    make<UIRmtrlInfo>(*row)->followCrop(m_farmDrag->icon);
}

// Ends the drag, in one call or in two. Planting that costs cash stops after the first: the icons
// go and the notice opens, but m_farmDrag stays. A second call with kConfirmed or kCancelled then
// sends the fields or clears them. The mode matters for planting only; a harvest is sent whatever
// it is.
void PlayerNotes::delFarmDragObject(int mode) {
    if (!m_farmDrag) return;
    const bool plants = m_farmDrag->task != kHarvest;
    const bool waits = mode == kEnded && plants && !m_farmDrag->fields.empty();
    // While the notice is open, the end of another touch comes here with kEnded again. It must not
    // open a second notice.
    if (waits && !m_farmDrag->icon) return;  // for the answer whether it may cost cash
    remove(m_farmDrag->icon);
    remove(m_farmDrag->background);

    const TaskMtrlData* row = waits ? TaskMtrlManager::getInstance()->getItemByTaskNum(m_farmDrag->task) : nullptr;
    if (row && row->costType == kPaidInCash) {
        // The price is for all fields together: a seed at 3 on 4 fields asks for 12.
        CommonAlertPopupHelper::showCashSeedNotice(row->costValue * static_cast<int>(m_farmDrag->fields.size()),
                                                   KivoUtility::getGameScenePtr(), Z::top);
        return;
    }
    // Empties m_farmDrag before anything is sent, so farmDrag() no longer reports a drag, and a
    // repeated call returns at the top.
    const auto drag = std::move(m_farmDrag);
    if (drag->fields.empty()) return;
    if (!plants)
        KivoSendDataItem::callHarvestRecipeMtrl(drag->fields, false);
    else if (mode == kCancelled)
        clearFields(drag->fields);
    else
        KivoSendDataItem::callMakeRecipeMtrl(drag->task, drag->fields,
                                             GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kFarm));
}
