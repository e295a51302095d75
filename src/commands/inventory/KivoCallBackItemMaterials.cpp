// Where materials come from: the material shop and the farm; and the laboratory, which takes them.
#include "commands/Gains.h"
#include "commands/inventory/KivoCallBackItem.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/Refill.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/TaskMtrlManager.h"
#include "map/farm/CFurnitureBoat.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/SavedPiece.h"
#include "screens/hud/UIMain.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/orders/MtrlOrderManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerStock.h"

namespace {

using Change = MaterialOrderChanged;

InventoryItemDataManager& bag() { return *InventoryItemDataManager::getInstance(); }
MtrlOrderManager& orders() { return *MtrlOrderManager::getInstance(); }

// The server sends a grade and no quantity. The quantity is looked up by that grade and is 0 when
// the grade is unknown. The box is not in the row either, so the caller gives it.
MtrlOrderData orderOf(Row row, int box) {
    enum { kId, kMaterial, kGrade, kEnd };
    MtrlOrderData order;
    order.orderId = row.number(kId);
    order.orderMtrlNo = row.integer(kMaterial);
    order.gradeIndex = row.integer(kGrade);
    const MtrlOrderGradeData* grade = MtrlOrderGradeDataManager::getInstance()->getItemByIndex(order.gradeIndex);
    order.quantity = grade ? grade->quantity : 0;
    order.endTimeText = row.text(kEnd);
    order.boxIndex = box;
    order.isOpen = true;
    return order;
}

}  // namespace

// --- The material shop

void KivoCallBackItem::callBackMtrlOrderList(CommonMap reply) {
    if (!reply->ok()) return;
    // Anything but a list leaves the orders as they are, though the shop may still open below.
    if (reply->data().isList()) {
        orders().removeAllOrderData();
        // A row's place in the list is its box: the first row goes to box 0, the second to box 1.
        int box = 0;
        for (Row row : reply->data()) orders().setOrder(orderOf(row, box++));
        news::tell(Change{Change::kListed});
    }
    // The shop opens only after the orders are in, and only if the request asked for it with a 1.
    const bool opens = reply->asked().number(0) == 1;
    if (UIMain* hud = opens ? KivoUtility::getUIMain() : nullptr) hud->onBtnMtrlShop();
}

void KivoCallBackItem::callBackMtrlOrder(CommonMap reply) {
    const int material = reply->asked().integer(0), box = reply->asked().integer(1, -1);
    // An order whose request named no box cannot be placed and is dropped.
    if (!reply->ok() || box == -1) return;
    const MtrlOrderData order = orderOf(reply->data(), box);
    orders().setOrder(order);
    news::tell(Deed{questOrderMaterial, material});
    news::tell(Deed{questConfirmMaterial, material});
    // An unknown grade gives quantity 0, which is not worth a deed.
    if (order.quantity > 0) news::tell(Deed{questAmountOfMaterial, material, order.quantity});
    news::tell(Change{Change::kOrdered, box, material});
}

void KivoCallBackItem::callBackMtrlOrderGet(CommonMap reply) {
    // The columns of what was asked; column 2 is not used here.
    enum { kOrder, kMaterial, kBox = 3 };
    if (!reply->ok()) return;
    const Row asked = reply->asked();
    for (Row row : reply->data()) bag().add({row.integer(0), row.integer(1), row.integer(2), row.integer(3)});
    // The goods are in the bag before the order goes and the news is told.
    orders().removeOrderByOrderID(asked.number(kOrder), asked.integer(kBox));
    news::tell(Change{Change::kDelivered, asked.integer(kBox), asked.integer(kMaterial)});
}

void KivoCallBackItem::callBackMtrlSlotBuy(CommonMap reply) {
    if (!reply->ok()) return;
    const int boxes = reply->data().asInteger();
    PlayerStock::sharedData()->set_iMtrlOrderBoxCount(boxes);
    // The answer is the new number of boxes, while boxes count from 0: with 4 boxes the new one is
    // box 3.
    orders().setOpenNewSlot(boxes - 1);
    news::tell(Change{Change::kBoxOpened, boxes - 1});
}

void KivoCallBackItem::callBackUpgradeOrder(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data();
    const bool isForCash = reply->asked().number(0) >= 1;
    // For cash the answer is the bare grade; for gold it is [[grade, gold total], items].
    PlayerStock::sharedData()->set_iMtrlOrderGrade(isForCash ? data.asInteger() : data.row(0).integer(0));
    if (isForCash) {
        // The first number asked is both the sign that cash was paid and the amount taken off
        // here. Gold, by contrast, is set from the total in the answer.
        PlayerMoney::sharedData()->reduceCash(reply->asked().integer(0));
    } else {
        takeGoldTotal(data.row(0).number(1, -1));
        bag().sync(data.row(1));
    }
    const Gains paid(reply);
    news::tell(Change{Change::kGradeRisen});
}

// --- The farm

namespace {

// What grows there now, also for when the floor is built again. Answers what grew there.
int growOn(int key, int task, int64_t end) {
    // This is the saved record and not the piece on the floor, which the callers change
    // themselves. An unknown key answers -1.
    SavedPiece* saved =
        firstOf(CFurnitureMng::sharedMng()->savedPieces(), [key](const SavedPiece& one) { return one.key == key; });
    if (!saved) return -1;
    // Must be read before the next line overwrites it, as the harvest needs the old task.
    const int before = saved->state[0].number();
    // The state is {task, end}, and end -1 means that nothing grows: task 5 with end 900 is saved
    // as {5, 900}, with end -1 as {-1, -1}.
    saved->state = engine::ValueList{end == -1 ? -1 : task, end};
    return before;
}

// Null if the key is unknown or belongs to furniture that is not harvested.
CFurnitureHarvest* plotOf(int key) {
    return dynamic_cast<CFurnitureHarvest*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(key));
}

struct HarvestOf {
    int kind, subKind, sound;
    QuestKind quest{};  // none
};
constexpr int kAnySort = -1;
// The first match counts, so the livestock row for any sort must stay behind those for 1 and 2:
// sort 2 sounds 118, sort 3 falls through to 122. Boats have no quest.
constexpr HarvestOf kHarvests[] = {{kindField, kAnySort, 116, questHarvestField},
                                   {kindTree, kAnySort, 117, questHarvestTree},
                                   {kindLivestock, 1, 123, questHarvestLivestock},
                                   {kindLivestock, 2, 118, questHarvestLivestock},
                                   {kindLivestock, kAnySort, 122, questHarvestLivestock},
                                   {kindBoat, kAnySort, 126}};

void celebrate(const CFurnitureHarvest& plot, const TaskMtrlData* task) {
    const HarvestOf* harvest = firstOf(kHarvests, [&](const HarvestOf& one) {
        return one.kind == plot.getKind() && (one.subKind == kAnySort || one.subKind == plot.getSubKind());
    });
    if (harvest) playSound(harvest->sound);
    // Without a task the sound is still played, but there is nothing to count.
    if (!task) return;
    // This deed goes by the material, the next one by the task; both count the reward of a single
    // harvest.
    news::tell(Deed{questHarvestOfKind, task->mtrlNum, task->rewardCount});
    if (harvest && harvest->quest != QuestKind{}) news::tell(Deed{harvest->quest, task->taskNum, task->rewardCount});
}

}  // namespace

void KivoCallBackItem::callBackMakeRecipeMtrl(CommonMap reply) {
    if (!reply->ok()) return;
    const int task = reply->data().integer(0);
    const int64_t end = reply->data().number(2, -1);
    for (Row key : reply->data().row(1)) {
        // The record is changed even when no plot is found, so the floor is right when it is built
        // again.
        growOn(key.asInteger(), task, end);
        CFurnitureHarvest* plot = plotOf(key.asInteger());
        if (!plot) continue;
        plot->setTaskData(end == -1 ? nullptr : TaskMtrlManager::getInstance()->getItemByTaskNum(task));
        plot->setTimeForDB(end);
        // Task and end are set before the state changes.
        plot->changeState(eHARVEST_FUR_STATE::unset);
        // Told for each plot that was found, whereas the news below comes once for the whole
        // answer.
        news::tell(Deed{questMakeMaterial, task});
    }
    news::tell(MaterialSown{});
}

void KivoCallBackItem::callBackHarvestRecipeMtrl(CommonMap reply) {
    enum { kNextTask, kKey, kNextEnd, kTimes };
    if (!reply->ok()) return;
    for (Row row : reply->data().row(0)) {
        const int64_t end = row.number(kNextEnd, -1);
        const int times = row.integer(kTimes, 1);
        // One call does two things: it saves what grows next and hands back what grew until now,
        // which is the task being harvested. A second call for the same row would return the new
        // task instead.
        const TaskMtrlData* task =
            TaskMtrlManager::getInstance()->getItemByTaskNum(growOn(row.integer(kKey), row.integer(kNextTask), end));
        CFurnitureHarvest* plot = plotOf(row.integer(kKey));
        if (!plot) continue;
        // A row without the column counts as 1, so the bonus shows from 2 upwards, and only if the
        // task is known.
        if (times >= 2 && task) plot->setLuckyBonusDropAction(task->mtrlNum, times);
        // Fields lose their task with the harvest; other kinds keep theirs on the plot.
        if (plot->getKind() == kindField) plot->setTaskData(nullptr);
        plot->setTimeForDB(end);
        plot->changeState(eHARVEST_FUR_STATE::unset);
        if (auto* boat = dynamic_cast<CFurnitureBoat*>(plot)) boat->setM_bMovingAniReserve(true);
        // Uses the task found above and not the plot's own, which a field has just lost.
        celebrate(*plot, task);
    }
    bag().sync(reply->data().row(1));
    news::tell(MaterialHarvested{});
}

// --- The laboratory

namespace {

// Columns of one research, the same in the list and in the answer to a start. The latter has the
// bag behind them, in column 4.
enum { kResearch, kStart, kEnd, kAbilities };

void begin(Row row) {
    LaboratoryManager::getInstance()->addDoingResearchData(row.integer(kResearch), row.number(kStart), row.number(kEnd),
                                                           integersIn(row.row(kAbilities)));
}

// The laboratory checks what is under way before the news, so this comes after all changes to its
// data.
void tellResearch() {
    LaboratoryManager::getInstance()->checkDoingResearch();
    news::tell(ResearchChanged{});
}

}  // namespace

void KivoCallBackItem::callBackResearchList(CommonMap reply) {
    if (!reply->ok()) return;
    auto* laboratory = LaboratoryManager::getInstance();
    // Research and boosts are both listed in full, so the old entries go first; otherwise they
    // would stay beside the new ones.
    laboratory->removeAllDoingResearchData();
    laboratory->removeAllUniqueBoostList();
    // Research whose end is not later than the player's clock is left out: at 1000, an end of 1000
    // is skipped and 1001 is taken.
    for (Row row : reply->data().row(0))
        if (row.number(kEnd) > PlayerClock::sharedData()->get_totalsecond()) begin(row);
    for (Row ticket : reply->data().row(1)) laboratory->addUniqueBoost(ticket.integer(0), ticket.integer(1));
    tellResearch();
}

void KivoCallBackItem::callBackResearchStart(CommonMap reply) {
    constexpr int kBag = 4;
    if (!reply->ok()) return;
    begin(reply->data());
    bag().sync(reply->data().row(kBag));
    // A 1 in column 1 of the request means that a boost ticket was used. It is taken off for the
    // research that the answer names.
    if (reply->asked().number(1) == 1)
        LaboratoryManager::getInstance()->consumeBoostTicket(reply->data().integer(kResearch));
    tellResearch();
}
