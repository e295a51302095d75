/*
 * Reads texts and numbers out of dictionaries, copies lists and data tables, and sorts arrays of
 * rows in place. The sorting functions differ only in column and direction and leave the work to
 * sortRows, which compares the numbers that numberIn reads from the rows' texts. A row without the
 * column, or one that is no dictionary, sorts as 0.
 */
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "engine/Containers.h"
#include "engine/Files.h"
#include "engine/Log.h"

namespace {

int numberIn(const Ref* row, const char* column) {
    return KivoUtility::valueForKeyInt(dynamic_cast<const engine::Dictionary*>(row), column);
}

void sortRows(engine::Array* rows, const char* column, Order order) {
    if (!rows) return;
    // This copy of the list is needed because clear() empties the array before the rows go back
    // in.
    auto items = rows->items();
    sortBy(
        items, [&](const Ptr<Ref>& row) { return numberIn(row, column); }, order);
    rows->clear();
    for (const auto& row : items) rows->add(row);
}

}  // namespace

const char* KivoUtility::valueForKey(const engine::Dictionary* row, const char* key) {
    const auto* text = row ? row->at<engine::Text>(key) : nullptr;
    return text ? text->c_str() : nullptr;
}

const char* KivoUtility::valueForKey(const QZStrDict* row, const char* key) {
    return row ? row->text(key) : nullptr;
}

Ref* KivoUtility::valueForKeyString(const engine::Dictionary* row, const char* key) {
    return row ? row->at(key) : nullptr;
}

// The new array holds the same items, not clones, so it can be sorted or emptied without touching
// the source's order. A null source gives an empty array, not null.
engine::Array* KivoUtility::arrayWithArray(const engine::Array* source) {
    auto* copy = make<engine::Array>();
    if (source)
        for (const auto& item : source->items()) copy->add(item);
    return copy;
}

engine::Text* KivoUtility::getCCStringFromArray(const engine::Array* list, int index) {
    return list ? list->at<engine::Text>(index) : nullptr;
}

void KivoUtility::drop7LeveSorting(engine::Array* rows) {
    sortRows(rows, "Level", Order::falling);
}
void KivoUtility::mannequinSorting(engine::Array* rows) {
    sortRows(rows, "score", Order::rising);
}
void KivoUtility::coodigame(engine::Array* rows) {
    sortRows(rows, "Kind", Order::rising);
}
void KivoUtility::friendListVirSorting(engine::Array* rows) {
    sortRows(rows, "Viral", Order::falling);
}
void KivoUtility::FilterLicense(engine::Array* rows, bool falling) {
    sortRows(rows, "Level", falling ? Order::falling : Order::rising);
}
// The lesser key is sorted first, and the second pass must leave rows of equal level in their
// order. Level and licence (2, 1), (3, 5), (2, 9) become (2, 9), (3, 5), (2, 1) and then (3, 5),
// (2, 9), (2, 1).
void KivoUtility::sewingSorting(engine::Array* rows) {
    sortRows(rows, "LicenseNum", Order::falling);
    sortRows(rows, "Level", Order::falling);
}

// Each row becomes a map from column name to text. A table that can't be read gives an empty list,
// just as one without rows.
std::vector<engine::ValueMap> KivoUtility::getVectorFromXml(const std::string& path) {
    std::vector<engine::ValueMap> rows;
    const auto table = Table::read(path);
    if (!table) return rows;
    for (const QZStrDict& row : *table) {
        auto& map = rows.emplace_back();
        table->eachCell(row, [&](int column, const char* text) {
            map.emplace(table->columns()[static_cast<size_t>(column)], text);
        });
    }
    return rows;
}
