/*
 * Loads the material shop's grade and box-price tables, and keeps the player's twelve order boxes.
 * An order passes through a box in steps: getEmptyBoxIndex reserves one, setOrder fills it, and
 * removeOrderByOrderID empties it; cancelPrevOrder gives a reservation back. A box's place in the
 * array equals its boxIndex, which removeAllOrderData sets up and the other methods rely on.
 */
#include "state/orders/MtrlOrderManager.h"

#include "core/Order.h"
#include "state/player/PlayerStock.h"

using G = MtrlOrderGradeData;
using B = MtrlOrderBoxExtendData;

MtrlOrderGradeDataManager::MtrlOrderGradeDataManager()
    : m_grades("recipe_mtrl2.plist", {{"index", &G::grade},
                                      {"quantity", &G::quantity},
                                      {"cost", &G::cost},
                                      {"time_view", &G::timeView},
                                      {"cash", &G::cash},
                                      {"LimitFame", &G::limitFame},
                                      {"extend_gold", &G::extendGold},
                                      {"cash_extend", &G::extendCash},
                                      materialPair("extend_mtrl1", &G::materials, 0),
                                      materialPair("extend_mtrl2", &G::materials, 1),
                                      materialPair("extend_mtrl3", &G::materials, 2)}),
      m_boxes("recipe_mtrl2_extendtable.plist", {{"index", &B::boxes}, {"cash", &B::cash}, {"gold", &B::gold}}) {}

MtrlOrderGradeDataManager* MtrlOrderGradeDataManager::getInstance() {
    static auto* const instance = new MtrlOrderGradeDataManager;
    return instance;
}

int MtrlOrderGradeDataManager::getNeedMtrlKindCount(int grade) const {
    const G* row = getItemByIndex(grade);
    return row ? countNeeded(row->materials) : 0;
}

const MtrlOrderData* MtrlOrderManager::getItemByOrderID(int64_t order) const {
    return firstOf(m_boxes, [=](const auto& box) { return box.orderId == order; });
}

void MtrlOrderManager::setOrder(const MtrlOrderData& order) {
    MtrlOrderData* box = at(m_boxes, order.boxIndex);
    if (!box) return;
    // An order comes with isOpen false by default, so the box's own flag is carried over; without
    // this, filling or emptying a box would lock it.
    const bool isOpen = box->isOpen;
    *box = order;
    box->isOpen = isOpen;
}

void MtrlOrderManager::removeOrderByOrderID(int64_t order, int box) {
    // The id must still match, so a box that has meanwhile taken another order is left alone.
    if (const MtrlOrderData* held = at(m_boxes, box); held && held->orderId == order) setOrder({.boxIndex = box});
}

int MtrlOrderManager::getEmptyBoxIndex() {
    for (MtrlOrderData& box : m_boxes)
        if (box.isOpen && box.orderId == MtrlOrderData::kNone) {
            // Marks the box before the order has an id, so a second call gets another box. The
            // caller must follow with setOrder or cancelPrevOrder, or the box stays taken.
            box.orderId = MtrlOrderData::kReserved;
            return box.boxIndex;
        }
    return -1;
}

void MtrlOrderManager::cancelPrevOrder(int box) {
    // Meant for a reserved box: the id is cleared without a look at what it was.
    if (MtrlOrderData* reserved = at(m_boxes, box)) reserved->orderId = MtrlOrderData::kNone;
}

void MtrlOrderManager::setOpenNewSlot(int box) {
    if (MtrlOrderData* opened = at(m_boxes, box)) opened->isOpen = true;
}

void MtrlOrderManager::removeAllOrderData() {
    const int open = PlayerStock::sharedData()->get_iMtrlOrderBoxCount();
    for (int i = 0; i < static_cast<int>(m_boxes.size()); ++i)
        m_boxes[static_cast<size_t>(i)] = {.boxIndex = i, .isOpen = i < open};
}
