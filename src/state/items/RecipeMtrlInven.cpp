/*
 * Stores one entry per material with its total, and splits totals into slots only when asked. New
 * entries go through set, which needs the material's table row; that is why mtrlData can be read
 * without a null check. The pointers handed out point into the stock and hold only until it
 * changes.
 */
#include "state/items/RecipeMtrlInven.h"

#include "state/KivoRuleData.h"

namespace {

// By the material's kind. The rules may give other sizes, for all seven kinds at once.
int stackSizeOf(int kind) {
    // Kind 1 is the first size. A size of 0 or less falls back to 1000, which also keeps the slot
    // loop in getSeparatedList moving towards its end.
    static const std::vector<int> kSizes{1000, 5, 10, 20, 5, 500, 5};
    constexpr int kOfOtherKinds = 1000;
    const std::vector<int>& rules = KivoRuleData::sharedData()->m_inven_stackcount;
    const int* size = at(rules.size() == kSizes.size() ? rules : kSizes, kind - 1);
    return size && *size > 0 ? *size : kOfOtherKinds;
}

}  // namespace

const InvenRmtrlInfo* RecipeMtrlInven::get(int material) const {
    for (const InvenRmtrlInfo& entry : m_stock)
        if (entry.mtrlNo == material) return &entry;
    return nullptr;
}

void RecipeMtrlInven::set(int material, int quantity) {
    // A known material changes just its quantity; its stack size stays as it was when first
    // stored.
    for (InvenRmtrlInfo& entry : m_stock)
        if (entry.mtrlNo == material) return void(entry.quantity = quantity);
    if (const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(material))
        m_stock.push_back({material, quantity, stackSizeOf(row->kind), row});
}

void RecipeMtrlInven::add(int material, int quantity) {
    const InvenRmtrlInfo* entry = get(material);
    set(material, (entry ? entry->quantity : 0) + quantity);
}

void RecipeMtrlInven::consume(int material, int quantity) {
    const InvenRmtrlInfo* entry = get(material);
    if (!entry) return;
    // With 7 held, asking for 10 leaves 7; asking for 7 leaves 0, and the entry goes.
    const int left = entry->quantity >= quantity ? entry->quantity - quantity : entry->quantity;
    left < 1 ? remove(material) : set(material, left);
}

void RecipeMtrlInven::remove(int material) {
    std::erase_if(m_stock, [=](const InvenRmtrlInfo& entry) { return entry.mtrlNo == material; });
}

std::vector<const InvenRmtrlInfo*> RecipeMtrlInven::getListByKind(int kind) const {
    std::vector<const InvenRmtrlInfo*> list;
    for (const InvenRmtrlInfo& entry : m_stock)
        if (kind == -1 || entry.mtrlData->kind == kind) list.push_back(&entry);
    return list;
}

bool RecipeMtrlInven::isMaterialExistByID(int material, int quantity) const {
    const InvenRmtrlInfo* entry = get(material);
    return entry && entry->quantity >= quantity;
}

std::vector<MtrlInvenSlotData> RecipeMtrlInven::getSeparatedList() const {
    std::vector<MtrlInvenSlotData> slots;
    for (const InvenRmtrlInfo& entry : m_stock)
        for (int left = entry.quantity; left > 0; left -= entry.stackSize) {
            // A total of 12 with stacks of 5 gives slots of 5, 5 and 2, the last with 3 free. A
            // quantity of 0 takes no slot.
            const int held = std::min(left, entry.stackSize);
            slots.push_back({entry.mtrlNo, held, entry.stackSize - held, entry.stackSize, held == entry.stackSize});
        }
    return slots;
}
