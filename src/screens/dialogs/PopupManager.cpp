/*
 * Turns the number of a notice into something on the screen, and finds or closes notices that are
 * open. It keeps no list of its own: each query searches the children of the floor, so the floor
 * is the single record of what is open.
 */
#include "screens/dialogs/PopupManager.h"

#include "core/KivoUtilityScene.h"
#include "engine/Log.h"
#include "screens/dialogs/PopupOneButton.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/notices/CPannelEventNotice.h"
#include "screens/options/GameSceneOptionNewCoupon.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"

void PopupManager::pushPopupOneButton(unsigned kind, const std::string& text) {
    enum { kShowHud = 23, kCoupon = 25, kCouponResult = 26 };
    // Kinds that lead elsewhere are dealt with first and return. What is left must have a window,
    // or it is only logged.
    switch (kind) {
        case kShowHud:
            if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->showMainUI();
            return;
        case kCoupon: openPopup(new GameSceneOptionNewCoupon, {.tag = Tag::coupon, .z = Z::screen}); return;
        case kCouponResult:
            openPopup(new GameSceneOptionNewCouponSub({}), {.tag = Tag::couponResult, .z = Z::screen});
            return;
        case kEventNotice: openPopup(new CPannelEventNotice, {.tag = Tag::notice, .z = Z::screen}); return;
    }
    if (!PopupOneButton::hasWindow(kind)) return engine::log("no notice of kind " + std::to_string(kind));
    auto* popup = openPopup(new PopupOneButton(kind));
    // The constructor has already set the text for the kind, so an empty string leaves that in
    // place.
    if (!text.empty()) popup->setMainText(text.c_str());
}

PopupOneButton* PopupManager::getOneButtonType(unsigned kind) const {
    const Node* floor = KivoUtility::floorNode();
    if (!floor) return nullptr;
    for (const auto& child : floor->children())
        if (auto* popup = dynamic_cast<PopupOneButton*>(child.get()); popup && popup->getM_nPopupType() == kind)
            return popup;
    return nullptr;
}

bool PopupManager::popPopupOneButton(unsigned kind) {
    PopupOneButton* popup = getOneButtonType(kind);
    if (popup) popup->removePopupWindow();
    // The pointer serves here only as a yes or no and is not followed after the removal.
    return popup;
}

// The loop ends when the search finds nothing more, so removePopupWindow has to take the popup off
// the floor at once.
void PopupManager::removeAllPopupWindow() {
    while (auto* popup = findOnFloor<PopupOneButton>(Tag::popup)) popup->removePopupWindow();
}

bool PopupManager::isEnableTouch() const {
    // An open error notice must stay answerable, so it outweighs a HUD that is still loading.
    for (const unsigned kind : {kNetworkError, kDatabaseError, kNoAnswer})
        if (getOneButtonType(kind)) return true;
    const GameSceneUI* hud = KivoUtility::getGameSceneUI();
    return !hud || !hud->isLoading();
}

bool PopupManager::isShowBackgroundSalePopop() const { return !getOneButtonType(kEarnings); }
