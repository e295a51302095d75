/*
 * Sets the feature flags from the rows of config.plist, on creation and whenever loadCommonData is
 * called again. Flags are not reset first, and a later row can overwrite an earlier one.
 */
#include "data/CommonDataManager.h"

#include "core/KeyValues.h"
#include "core/KivoUtility.h"

CommonDataManager* CommonDataManager::getInstance() {
    static auto* const instance = new CommonDataManager;
    return instance;
}

CommonDataManager::CommonDataManager() {
    loadCommonData();
    // Comes after the load, so it has the last word here.
    setUseLimitBreak(false);
}

void CommonDataManager::loadCommonData() {
    const struct {
        const char* key;
        bool CommonDataManager::*flag;
    } flags[] = {
#define FLAG(getter, setter, key, initial) {key, &CommonDataManager::m_##getter},
        COMMON_FLAGS(FLAG)
#undef FLAG
    };
    for (const auto& row : KivoUtility::getVectorFromXml(KivoUtility::getRootPath(false) + "Plist/config.plist"))
        for (const auto& [key, flag] : flags) {
            // Starts as the flag's present state, so the flag changes only where SetKeyValueInt
            // writes another value.
            int value = this->*flag;
            SetKeyValueInt(&row, key, &value);
            this->*flag = value != 0;
        }
}
