/*
 * Lists deliveries in a popup, either the tasks one waiting rider can be given or those already
 * under way. The kind, fixed at construction, decides which source fills the list, and the cards
 * call back into onBtnSetTask when a task is chosen. That method checks materials and storage,
 * sends the request and slides the popup out. News that a rider was called back closes the popup,
 * as its list would no longer be right.
 */
#include "screens/farm/UIRiderTask.h"

#include <algorithm>

#include "commands/farm/KivoSendDataRider.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/riders/RiderTaskDataManager.h"
#include "screens/farm/UIRiderTaskDP.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/riders/RiderInven.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/dialogs/Notices.h"

UIRiderTask::UIRiderTask(int kind, int rider) : m_kind(kind), m_rider(rider) {
    m_hasShade = false;
    load("UI_Resources_Q/Xml/delivery.xml");
    setDPList();
    news::hear<RiderCalledBack>({this, [this] { BackToGamePlay(); }});
}

void UIRiderTask::createControl(UIResource* r) {
    // The element dp is no picture to look at: setDPList takes the width of the cells from it.
    if (r->id == "btn_x")
        makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this);
    else
        createSprite(r->id.c_str(), r->id != "dp");
}

// What can be done now stands last in the table, and first here.
void UIRiderTask::setDPList() {
    constexpr float kHeight = 138, kMore = 25;
    const Node* place = element("dp");
    const ListLook look{
        .cell = {place ? place->size().width : 0, kHeight}, .visible = 2, .at = {418, 23}, .extra = kMore};
    // Counted up as the cards are made, after the reversal, so the last task of the table is
    // number 1. A rider whose task has no data gets no card and uses up no number.
    int number = 0;
    if (m_kind == tasksToGive) {
        auto tasks = RiderTaskDataManager::getInstance()->getRiderTaskDataByID(m_rider);
        std::ranges::reverse(tasks);
        fillList(look, tasks,
                 [&](const RiderTaskData* task) { return new UIRiderTaskDP(this, ++number, *task, nullptr); });
    } else if (m_kind == ridersAtWork) {
        RiderInven::List riders = RiderInven::getInstance()->getWorkingList();
        std::ranges::reverse(riders);
        fillList(look, riders, [&](const Ptr<InvenRiderInfo>& rider) {
            const RiderTaskData* task = RiderTaskDataManager::getInstance()->getDataByTaskNum(rider->task);
            return task ? new UIRiderTaskDP(this, ++number, *task, rider) : nullptr;
        });
    }
}

void UIRiderTask::onBtnSetTask(const RiderTaskData& task) {
    // After a request the popup takes a moment to slide out. A second tap in that time would send
    // the task again.
    if (isLeaving()) return;
    if (!UIRiderTaskDP::hasMaterials(task))
        return tell(textOf("DESC_POPUP_RIDER_MENT_01") + "\n" + textOf("DESC_POPUP_RIDER_MENT_02"));
    // Room for the reward is checked before the rider leaves, so that there is a place for it when
    // the request goes out.
    if (!InventoryItemDataManager::getInstance()->checkCanReciveItme(task.rewardType, task.rewardId, task.rewardCount))
        return CommonAlertPopupHelper::showNoSpaceMtrlInventory(KivoUtility::floorNode(), Z::top);
    KivoSendDataRider::callRiderTaskSet(task.number, m_rider);
    slideOut(tUiMove::toRight);
}

// The rider's key 1 matters for tasksToGive alone; the list of riders at work does not read it.
static Node* openTasks(int kind) { return openPopup(new UIRiderTask(kind, 1), {.tag = Tag::riderTask}); }
static TourStop toGive{"deliveries", [] { return openTasks(tasksToGive); }};
static TourStop atWork{"deliveries on the road", [] { return openTasks(ridersAtWork); }};
