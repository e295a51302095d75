/*
 * Counts what the player has gathered, each entry tied to its row in the table of collections when
 * it is made. Lookups by id go through withId, so they pass over entries without a row. The list
 * of collections open today is also built here.
 */
#include "state/collections/CollectInven.h"

#include "core/Order.h"
#include "data/collections/CollectDataManager.h"
#include "state/KivoUtilityTime.h"

namespace {

// What the table does not know is kept, but never found.
auto withId(int id) {
    return [id](const InvenCollectInfo& entry) { return entry.collection && entry.id == id; };
}

}  // namespace

const InvenCollectInfo* CollectInven::get(int id) const {
    return firstOf(m_entries, withId(id));
}

// The reference points into the vector: a later addition or removal can invalidate it.
InvenCollectInfo& CollectInven::entryOf(int id) {
    if (InvenCollectInfo* known = firstOf(m_entries, withId(id))) return *known;
    return m_entries.emplace_back(InvenCollectInfo{id, 0, CollectDataManager::getInstance()->getItemByID(id)});
}

void CollectInven::consume(int id, int amount) {
    if (!get(id)) return;
    InvenCollectInfo& entry = entryOf(id);
    // With 3 there, asking for 5 leaves 3.
    if (entry.count >= amount) entry.count -= amount;
    // Must stay last, as it destroys what `entry` refers to.
    if (entry.count < 1) remove(id);
}

void CollectInven::remove(int id) { std::erase_if(m_entries, withId(id)); }

const InvenCollectInfo* CollectInven::getIndex(int place) const { return at(m_entries, place); }

std::vector<const CollectData*> CollectDataManager::getListCollect() const {
    const int today = KivoUtility::getCurrentDate();
    // Both the first and the last day count.
    return findAllIf([today](const CollectData& row) { return row.start <= today && today <= row.end; });
}
