/*
 * Raises the ready-made alerts for missing money, full storage and a seed that costs cash. Each
 * starts from `alert`, which sets the text and lowers the sheet, then adds its own buttons and is
 * shown on the given parent. The money and storage buttons lead to the shop or the inventory,
 * while the seed alert passes its answer on to PlayerNotes.
 */
#include "ui/dialogs/CommonAlertPopupHelper.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "screens/hud/UIMain.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/player/PlayerNotes.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/LowSheet.h"

namespace {

void openShop(int tab) {
    // The scene is looked up at the press, not when the alert is made; if there is none, nothing
    // opens.
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartAddCashGold(tab);
}

void openInventory(bool equipment) {
    if (UIMain* hud = KivoUtility::getUIMain()) hud->onBtnInventory(equipment);
}

// The popup comes back unshown, so that callers can add buttons before they call show. A larger
// height is used for the money alerts, 0.57 against 0.55.
CommonAlertPopup* alert(const std::string& text, float height) {
    return CommonAlertPopup::create()
        ->setMessage(text, {0.5f, height})
        ->setOnLoadCompletedListener([](UIContiner*, const AlertComponent& built) { lowerSheet(*built.popup); });
}

}  // namespace

void CommonAlertPopupHelper::showCashLack(Node* parent, int z) {
    alert(textOf("COMMON_ALERT_CASH_LACK"), 0.57f)
        ->setPositiveButton([] { openShop(CPannelAddCashGoldNew::kCash); }, textOf("COMMON_ALERT_BTN_RUN_STORE"))
        ->setNegativeButton({})
        ->show(parent, z);
}

void CommonAlertPopupHelper::showGoldLack(Node* parent, int z) {
    alert(textOf("COMMON_ALERT_GOLD_LACK"), 0.57f)
        ->setPositiveButton([] { openShop(CPannelAddCashGoldNew::kGold); }, textOf("COMMON_ALERT_BTN_RUN_STORE"))
        ->setNegativeButton({})
        ->show(parent, z);
}

void CommonAlertPopupHelper::showNoSpaceMtrlInventory(Node* parent, int z) {
    alert(textOf("INVENTORY_NOTICE_MTRL"), 0.55f)
        ->setPositiveButton([] { openInventory(false); }, textOf("GO_STORAGE"))
        ->setNegativeButton({}, textOf("SCRIPT_STR_CLOSE"))
        ->show(parent, z);
}

void CommonAlertPopupHelper::showNoSpaceEquipmentInventory(Node* parent, int z) {
    alert(textOf("INVENTORY_NOTICE_EQUIP"), 0.55f)
        ->setPositiveButton([] { openInventory(true); }, textOf("GO_STORAGE"))
        ->setNegativeButton({}, textOf("SCRIPT_STR_CLOSE"))
        ->show(parent, z);
}

// The amount goes into the text and nowhere else; nothing is charged here. Either answer ends in
// delFarmDragObject, which learns from 1 or 2 which it was.
void CommonAlertPopupHelper::showCashSeedNotice(int cash, Node* parent, int z) {
    enum { kPlantAndPay = 1, kCancel = 2 };
    alert(textOf("FARM_SEED_CASH", cash), 0.55f)
        ->setPositiveButton([] { PlayerNotes::sharedData()->delFarmDragObject(kPlantAndPay); })
        ->setNegativeButton([] { PlayerNotes::sharedData()->delFarmDragObject(kCancel); })
        ->show(parent, z);
}

// The helpers return nothing, so the alert is found again by its tag, under the same node it was
// shown on.
static Node* onTour(void (*show)(Node*, int)) {
    show(KivoUtility::floorNode(), Z::top);
    return KivoUtility::floorNode()->child<CommonAlertPopup>(CommonAlertPopup::kTag);
}
static TourStop cashLack{"alert cash", [] { return onTour(&CommonAlertPopupHelper::showCashLack); }};
static TourStop fullStorage{"alert storage", [] { return onTour(&CommonAlertPopupHelper::showNoSpaceMtrlInventory); }};
