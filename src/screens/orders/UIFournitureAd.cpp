// An order for which the player only watches an ad.
#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/orders/UIFourniture.h"
#include "state/shop/AdMobManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"

// The test of m_adOrder lets this be called again at any time without a second button being added.
// A tap on the button just opens the offer; the ad itself starts from the button that
// createAdMobPresentUI adds.
void UIFourniture::createInstanceAdMobMissionButton() {
    if (m_host != 0 || m_adOrder || GuideTutorialManager::getInstance()->getIsRun() ||
        !AdMobManager::getInstance()->getCanAdShow(AdMobManager::kOrderBoard))
        return;
    cUIButtonAction* button = addPictureButton(this, "UI_Resources_Q/Image_Order/pn_order_blue.png", "", points(0, 0),
                                               {this, &UIFourniture::createAdMobPresentUI});
    if (!button) return;
    addPicture(button, "UI_Resources_Q/Image_Order/icon_play.png", part(0.5, 0.6));
    addPicture(button, "UI_Resources_Q/Image_Order/order_free.png", part(0.5, 0.25));
    m_adOrder = button;
    // Has to follow the assignment of m_adOrder, because placeSlots reads that pointer to decide
    // whether the first place is taken.
    placeSlots();
}

void UIFourniture::removeInstanceAdMobMissionButton() {
    if (!m_adOrder) return;
    stopPolling(m_adOrder);
    m_adOrder->removeFromParent();
    m_adOrder = nullptr;
    placeSlots();
}

// Seven need a row of four, and are a little smaller.
void UIFourniture::placeSlots() {
    // Seven buttons occur when the ad's order joins six open slots. Place 5 then falls in column 1
    // of row 1, at x = 40 + 63 = 103 and y = 134.5 - 77 = 57.5.
    const bool isTight = m_adOrder && std::ranges::all_of(m_slots, [](const Slot& slot) { return slot.button; });
    const int columns = isTight ? 4 : 3;
    const Point first{isTight ? 40.0f : 57.75f, 134.5f}, step{isTight ? 63.0f : 71.5f, -77};
    int place = 0;
    const auto next = [&](Node* button) {
        if (button) {
            button->setScale(isTight ? 0.85f : 1);
            button->setPosition(first + Point{step.x * static_cast<float>(place % columns),
                                              step.y * static_cast<float>(place / columns)});
        }
        // A slot without a button still uses up its place, so the other orders keep their
        // positions when it opens.
        ++place;
    };
    if (m_adOrder) next(m_adOrder);
    for (const Slot& slot : m_slots) next(slot.button);
}

void UIFourniture::createAdMobPresentUI() {
    if (m_adPresent) return;
    // The slot is given up before its button is refreshed and the board cleared, so neither step
    // finds the former order still chosen.
    const int before = std::exchange(m_slot, kNone);
    if (before != kNone) setButtonUIForState(before);
    clear();
    m_story.show({textOf("SCRIPT_FOURNITURE_AD"), textOf("SCRIPT_FOURNITURE_AD_HELP")});
    const std::string icon = AdMobManager::getInstance()->getIconNameBoxNumDataSecond().first;
    if (!icon.empty())
        put(KivoUtility::createDownloadSprite("/Icon_Resources/order", icon, {138, 42}, {0.5f, 0.5f}), m_boxIcons.get(),
            points(448.5, 38));
    cUIButtonAction* button =
        addPictureButton(this, "UI_Resources_Q/Image_Order/btn_blue.png", "", points(445, 185), {this, [] {
                             AdMobManager::getInstance()->watch(AdMobManager::kOrderBoard);
                         }});
    if (!button) return;
    addPicture(button, "UI_Resources_Q/Image_Order/icon_play.png", part(0.2, 0.52));
    addPicture(button, "UI_Resources_Q/Image_Order/order_free2.png", part(0.62, 0.52));
    m_adPresent = button;
}

// Empties m_boxIcons and replaces the story, so the boxes and text of an order that is to be shown
// next must be put up after this call.
void UIFourniture::removeAdMobPresentUI() {
    if (!m_adPresent) return;
    stopPolling(m_adPresent);
    m_adPresent->removeFromParent();
    m_adPresent = nullptr;
    m_boxIcons->removeChildren();
    m_story.invite();
}
