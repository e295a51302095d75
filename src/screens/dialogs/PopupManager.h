// Raises the one-button notices of the shop floor, by kind. What the kinds say stands in PopupOneButton.cpp.
#pragma once

#include <string>

class PopupOneButton;

class PopupManager {
public:
    static PopupManager* getInstance() {
        static PopupManager* const manager = new PopupManager;
        return manager;
    }
    static PopupManager* sharedManager() { return getInstance(); }

    static constexpr unsigned kNetworkError = 15, kDatabaseError = 16, kPurchaseError = 21, kNoAnswer = 56;
    static constexpr unsigned kEarnings = 47, kAwayTooLong = 57, kEventNotice = 80;
    // Some kinds open another screen, or only bring back the HUD. The text is for kinds that have none of their own.
    void pushPopupOneButton(unsigned kind, const std::string& text = {});

    PopupOneButton* getOneButtonType(unsigned kind) const;  // the open one of this kind, or null
    bool popPopupOneButton(unsigned kind);                  // closes it; false when none was open
    void removeAllPopupWindow();                            // closes them all

    bool isEnableTouch() const;              // buttons may be touched although the floor is locked or loading
    bool isShowBackgroundSalePopop() const;  // the notice about earnings may come: none is open, which would pay twice
};
