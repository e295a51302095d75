/*
 * Holds the stored furniture as entries of type, count and catalogue record, and picks lists from
 * them for the shop pages. Those lists point into the entry vector, so they must not be used after
 * a new type is added or the storage is cleared.
 */
#include "state/furniture/FurnitureInven.h"

#include "core/Order.h"
#include "data/furniture/FurnituresManager.h"

namespace {

template <class Fits>
FurnitureInven::List allIn(const std::vector<InvenFurnitureInfo>& entries, Fits fits) {
    FurnitureInven::List found;
    // Entries that the catalogue lacks are skipped first, so the tests may use the piece without
    // checking for null.
    for (const InvenFurnitureInfo& entry : entries)
        if (entry.furniture && fits(*entry.furniture, entry.count)) found.push_back(&entry);
    return found;
}

}  // namespace

const InvenFurnitureInfo* FurnitureInven::get(int type) const {
    return firstOf(m_entries, [type](const InvenFurnitureInfo& one) { return one.furniture && one.type == type; });
}

InvenFurnitureInfo& FurnitureInven::entryOf(int type) {
    // Turns the read-only pointer into an index to reach the same entry for writing.
    if (const InvenFurnitureInfo* entry = get(type)) return m_entries[static_cast<size_t>(entry - m_entries.data())];
    return m_entries.emplace_back(InvenFurnitureInfo{type, 0, FurnituresManager::getInstance()->getItemByID(type)});
}

FurnitureInven::List FurnitureInven::getListByKind(int kind) const {
    return allIn(m_entries, [=](const FurnitureData& piece, int) { return piece.kind == kind; });
}

FurnitureInven::List FurnitureInven::getListByKindBuyType(int kind, int buyType) const {
    // The count is not tested here, so pieces with none left are listed too.
    return allIn(m_entries, [=](const FurnitureData& piece, int) {
        return piece.kind == kind && FurnituresManager::isForSale(piece, buyType);
    });
}

FurnitureInven::List FurnitureInven::getListByKindBuyType(const Page& page) const {
    return allIn(m_entries, [&](const FurnitureData& piece, int count) {
        const bool anyPlace = page.kind != kindDecoration || page.anyLocation;
        return count > 0 && (!page.onlySpecial || piece.isSpecial) && piece.kind == page.kind &&
               FurnituresManager::isForSale(piece, page.buyType) &&
               (anyPlace || piece.subCategory == page.location + 1);
    });
}
