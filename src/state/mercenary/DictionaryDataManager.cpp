/*
 * Keeps the numbers of the heroes whom the player has collected, each once, and counts how many
 * rows of the book they cover for an element, matching them by NO with the rows from
 * CMercenaryDataManager.
 */
#include "state/mercenary/DictionaryDataManager.h"

#include <algorithm>

#include "state/mercenary/CMercenaryDataManager.h"

void DictionaryDataManager::pushBackData(int no) {
    if (!IsGetMerc(no)) m_collected.push_back(no);
}

bool DictionaryDataManager::IsGetMerc(int no) const {
    return std::find(m_collected.begin(), m_collected.end(), no) != m_collected.end();
}

MercenaryList DictionaryDataManager::getMercenaryDataListFormUniqueMercByElement(int element) const {
    // The zeros switch off the filters for grade, job and element.
    MercenaryList list = CMercenaryDataManager::Instance()->getMercenaryListFromPlist(
        0, 0, 0, CMercenaryDataManager::kAnyAwakening);
    // Only pointers leave this copy of the list; the table is untouched.
    std::erase_if(list, [=](const sMERCENARY* row) { return !row->isInBook || row->properties != element; });
    return list;
}

int DictionaryDataManager::getCountCollectMecrByElement(int element) const {
    const MercenaryList list = getMercenaryDataListFormUniqueMercByElement(element);
    return static_cast<int>(
        std::count_if(list.begin(), list.end(), [this](const sMERCENARY* row) { return IsGetMerc(row->NO); }));
}
