/*
 * Reads the licence table at the first call and keeps it.
 */
#include "data/items/ClicenseData.h"

#include "core/KivoUtility.h"

const Table* ClicenseData::getLicensePtr() {
    // Static, so that the pointer handed out outlives the call.
    static const auto rows = Table::read(KivoUtility::getRootPath(false) + "Plist/license.plist");
    return rows.get();
}
