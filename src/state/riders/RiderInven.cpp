/*
 * Keeps the player's riders as shared objects, found by the server's key or by the number of their
 * table row. add enters a rider or refreshes him, and the filtered lists pick out those on the map
 * or at work. The file also picks the tasks a rider can be sent for, judged by the player's level
 * and his stock of materials.
 */
#include "state/riders/RiderInven.h"

#include <algorithm>
#include <iterator>

#include "core/Order.h"
#include "data/Player.h"
#include "data/riders/RiderDataManager.h"
#include "data/riders/RiderTaskDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerClock.h"

namespace {

// Copies the pointers, not the riders, so a change made through the result also shows in m_riders.
template <class Fits>
RiderInven::List allIn(const RiderInven::List& list, Fits fits) {
    RiderInven::List found;
    std::copy_if(list.begin(), list.end(), std::back_inserter(found), fits);
    return found;
}

}  // namespace

void RiderInven::add(int key, int riderNumber, bool placed, int task, int64_t taskEnd, int gold, int exp) {
    const RiderData* row = RiderDataManager::getInstance()->getDataById(key);
    // getRider reads the row of each rider without a check, so one without a row must not get into
    // the list.
    if (!row) return;
    InvenRiderInfo* rider = getInvenRiderByDBKey(key);
    if (!rider) {
        rider = m_riders.emplace_back(make<InvenRiderInfo>()).get();
        rider->rider = row;
        // The state is worked out only when a rider is first entered; a known one keeps his. A
        // task ending at second 500 is finished at 501, but still working at 500 itself.
        const bool isOver = taskEnd < PlayerClock::sharedData()->get_totalsecond();
        if (task > 0) rider->state = isOver ? InvenRiderInfo::kFinished : InvenRiderInfo::kWorking;
    }
    rider->key = key;
    rider->riderNumber = riderNumber;
    rider->isPlaced = placed;
    // Once hired he stays hired, even if a later call says that he is not placed.
    rider->isHired = rider->isHired || placed;
    rider->task = task;
    rider->taskEnd = taskEnd;
    rider->gold = gold;
    rider->exp = exp;
}

void RiderInven::removeRiderByDBKey(int key) {
    const auto found =
        std::find_if(m_riders.begin(), m_riders.end(), [key](const auto& one) { return one->key == key; });
    if (found != m_riders.end()) m_riders.erase(found);
}

void RiderInven::setOnMapState(int key, bool placed) {
    // Taking a rider off the map also marks him as hired, since he must have been placed before.
    for (const Ptr<InvenRiderInfo>& rider : m_riders)
        if (rider->key == key) rider->isPlaced = placed, rider->isHired = true;
}

InvenRiderInfo* RiderInven::getInvenRiderByDBKey(int key) const {
    return firstOf(m_riders, [key](const auto& one) { return one.key == key; });
}

InvenRiderInfo* RiderInven::getRider(int number) const {
    return firstOf(m_riders, [number](const auto& one) { return one.rider->number == number; });
}

RiderInven::List RiderInven::getListOpened() const {
    return allIn(m_riders, [](const auto& one) { return one->isPlaced; });
}

RiderInven::List RiderInven::getWorkingList() const {
    // isWorking looks at the place and the end time, not at the clock or the state, so a rider
    // whose time is up stays in this list until taskEnd is 0 or he leaves the map.
    return allIn(m_riders, [](const auto& one) { return one->isWorking(); });
}

// What he can be sent for; last the tasks for which all is in the bag.
std::vector<const RiderTaskData*> RiderTaskDataManager::getRiderTaskDataByID(int rider) const {
    const int level = player::level();
    const auto* items = InventoryItemDataManager::getInstance();
    auto tasks = findAllIf([=](const RiderTaskData& row) { return row.rider == rider && row.level <= level; });
    // The key is false as long as either material falls short, and false sorts first. A task
    // needing 5 of which 3 are there thus comes before one that can be paid in full.
    sortBy(tasks, [items](const RiderTaskData* task) {
        return items->getItemTotalCount(task->type1, task->material1) >= task->count1 &&
               items->getItemTotalCount(task->type2, task->material2) >= task->count2;
    });
    return tasks;
}
