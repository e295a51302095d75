/*
 * Keeps one entry per piece of clothing, with the numbers owned and worn, and answers the wardrobe
 * questions of CostumeManager from them. Entries are made in entryFor alone, and only for pieces
 * that the table knows, so their costume can be used without a check. Pointers to entries, also
 * those in the lists, hold only until an entry is added or all are removed.
 */
#include "state/staff/CostumeInven.h"

#include "core/Order.h"
#include "data/staff/CostumeManager.h"

namespace {

template <class Fits>
std::vector<const InvenCostumeInfo*> allIn(const std::vector<InvenCostumeInfo>& list, Fits fits) {
    std::vector<const InvenCostumeInfo*> found;
    for (const InvenCostumeInfo& entry : list)
        if (fits(entry)) found.push_back(&entry);
    return found;
}

}  // namespace

// A key stays good when the entries move in memory, so it can be kept where a pointer cannot.
InvenCostumeInfo* InvenCostumeInfo::find(std::pair<int, int> key) {
    return CostumeInven::getInstance()->getCostume(key.first, key.second);
}

InvenCostumeInfo* CostumeInven::getCostume(int part, int type) {
    return firstOf(m_entries, [=](const InvenCostumeInfo& one) { return one.part == part && one.type == type; });
}

InvenCostumeInfo* CostumeInven::getCostume(int number) {
    return firstOf(m_entries, [=](const InvenCostumeInfo& one) { return one.costume->number == number; });
}

InvenCostumeInfo* CostumeInven::entryFor(const CostumeData* piece) {
    if (!piece) return nullptr;
    if (InvenCostumeInfo* entry = getCostume(piece->part, piece->type)) return entry;
    // The new entry starts with none owned and none worn; the caller puts in the count. Growing
    // the vector may move the others.
    return &m_entries.emplace_back(InvenCostumeInfo{piece->part, piece->type, 0, 0, piece});
}

void CostumeInven::set(int part, int type, int count) {
    InvenCostumeInfo* entry = entryFor(CostumeManager::getInstance()->getItemByKindType(part, type));
    if (!entry) return;
    entry->owned = count;
    // Whatever was worn is forgotten, so onDP has to follow for the clerks' clothes, not precede.
    entry->worn = 0;
}

void CostumeInven::add(int part, int type, int count) {
    if (auto* entry = entryFor(CostumeManager::getInstance()->getItemByKindType(part, type))) entry->owned += count;
}

void CostumeInven::add(int number, int count) {
    if (auto* entry = entryFor(CostumeManager::getInstance()->getItemByID(number))) entry->owned += count;
}

void CostumeInven::onDP(int part, int type, int count) {
    InvenCostumeInfo* entry = getCostume(part, type);
    // All or nothing: with 3 owned and 1 worn, putting on 2 makes 3 worn, while putting on 3
    // changes nothing. This keeps worn from exceeding owned.
    if (entry && entry->qty_inven() >= count) entry->worn += count;
}

void CostumeInven::offDP(int part, int type, int count) {
    InvenCostumeInfo* entry = getCostume(part, type);
    if (entry && entry->worn >= count) entry->worn -= count;
}

void CostumeInven::resetAllDPInfo() {
    for (InvenCostumeInfo& entry : m_entries) entry.worn = 0;
}

std::vector<const InvenCostumeInfo*> CostumeInven::getList(int gender) const {
    return allIn(m_entries, [=](const InvenCostumeInfo& one) { return one.costume->gender == gender; });
}

std::vector<const InvenCostumeInfo*> CostumeInven::getListByKind(int part, int gender) const {
    return allIn(m_entries,
                 [=](const InvenCostumeInfo& one) { return one.part == part && one.costume->gender == gender; });
}

// --- What the table asks

bool CostumeManager::isOwn(const CostumeData& piece) {
    return CostumeInven::getInstance()->getCostume(piece.part, piece.type) != nullptr;
}

// Needs a piece that nobody wears: with 2 owned and 2 worn this is false, though isOwn is true.
bool CostumeManager::isExiestInven(const CostumeData& piece) {
    const InvenCostumeInfo* owned = CostumeInven::getInstance()->getCostume(piece.part, piece.type);
    return owned && owned->qty_inven() > 0;
}
