// Raises one-button popups by kind.
#pragma once

#include <string>

#include "core/NotBuilt.h"

class PopupManager {
public:
    static PopupManager* getInstance() {
        static PopupManager* const manager = new PopupManager;
        return manager;
    }
    static PopupManager* sharedManager() { return getInstance(); }

    static constexpr unsigned kDatabaseError = 16, kPurchaseError = 21;  // kinds; the first leads to the title
    void pushPopupOneButton(unsigned kind, const std::string& text = {}) NOT_BUILT();
    bool popPopupOneButton(unsigned kind) NOT_BUILT(false);  // closes it if it is the top one
    bool isShowBackgroundSalePopop() const NOT_BUILT(true);  // no popup on top forbids the one about earnings
    bool isEnableTouch() const NOT_BUILT(false);  // buttons may be touched although the floor is locked
    void removeAllPopupWindow() NOT_BUILT();
};
