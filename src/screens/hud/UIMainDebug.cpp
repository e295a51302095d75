// What testers open from the main HUD; see the "debug_ui" flag.
#include <map>

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/CommonDataManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureUtil.h"
#include "screens/debug/PopupAnimationView.h"
#include "screens/debug/PopupDebugItemGet.h"
#include "screens/debug/PopupDebugMercInfo.h"
#include "screens/farm/UIPetManagement.h"
#include "screens/hud/UIMain.h"
#include "state/RWSocialUserData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

// Runs the debug tools of the main HUD, each chosen by the name of the button that was pressed.
// onBtnDebug looks the name up in a table of plain function pointers, so an entry carries no state
// and works through singletons or by opening a window. Some entries open a tool window, others
// change the view, play a sound, act on the focused floor or send a map command. The guest id
// dialog is reachable in two ways, from the table and as a tour stop.
template <class Tool>
void openTool() {
    openPopup(new Tool, {.tag = Tag::named, .z = Z::screen});
}

// What friends may get for a mercenary of theirs, by dungeon and by order.
void showRentalRewards() {
    const auto* dungeons = WorldMapDataManager::getInstance();
    // One row for each reward: the item, the side of its square icon, and its place across the
    // popup as a share of the width. In a popup 300 wide the two centres lie at 90 and 210.
    const struct {
        int item;
        float size, x;
    } rewards[] = {
        {dungeons->getRewardItemIdForRentedFrindByDungeonId(dungeons->getHighBattlePointOpenDungeonID()), 50, 0.3f},
        {MercenaryRentalManager::getInstance()->getMercenaryRentRewardItemIDUseOrderSheetDatas(), 70, 0.7f}};
    auto* popup = new CommonPopup(CommonPopup::kConfirm, CommonPopup::kSmall);
    const Size size = popup->size();
    for (const auto& reward : rewards) {
        const std::string file = InventoryItemDataManager::getFileNameString(0, reward.item);
        // Without an icon the name below is still written, because addText stands outside this
        // condition.
        if (Node* icon =
                KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", file, {reward.size, reward.size}, {0, 0})) {
            icon->setAnchor({0.5f, 0.5f});
            icon->setPosition(size.width * reward.x, size.height * 0.7f);
            popup->add(icon);
        }
        addText(popup, InventoryItemDataManager::getItemNameString(0, reward.item), part(reward.x, 0.5), {.size = 10});
    }
    openPopup(popup);
}

// The guest as whom the game signs in next time.
CommonAlertPopup* askForGuestId() {
    auto* popup = CommonAlertPopup::create();
    // Runs once the popup has loaded, since the line is placed by the size of subPop. Without a
    // subPop no input line is made.
    const auto addLine = [](UIContiner*, const AlertComponent& made) {
        if (!made.subPop) return;
        auto* frame = make<engine::NinePatch>("EN/UI_Resources_brask/Image_Shop_Delivery/BG_costbar.png");
        auto* line = make<engine::EditBox>(frame->size(), frame);
        line->setName("EDIT_BOX");
        // The popup is the line's delegate; this is the link by which typed text can reach the
        // value that keep reads.
        line->setDelegate(made.popup);
        line->setFont("Binggrae-Bold.ttf", 10);
        line->setInput(engine::EditBox::Input::number);
        line->setPosition(made.subPop->size().width / 2, made.subPop->size().height / 2);
        made.subPop->add(line);
    };
    const auto keep = [](CommonAlertPopup* typed) {
        const std::string& id = typed->getCommonValue();
        // An empty input leaves the stored guest id as it was.
        if (!id.empty()) RWSocialUserData::SetSocialGuestID(id);
    };
    // Both callbacks are set before show, so that they are in place when loading ends and when the
    // button is pressed.
    return popup->setOnLoadCompletedListener({popup, addLine})
        ->setPositiveButton({popup, keep})
        ->show(nullptr, Z::top - 1);
}

TourStop stop{"guest id", askForGuestId};

}  // namespace

void UIMain::onBtnDebug(const std::string& name) {
    // Built at the first press and kept. The lambdas must stay without captures, or they no longer
    // convert to void (*)().
    static const std::map<std::string, void (*)(), std::less<>> tools{
        {"item_get", openTool<PopupDebugItemGet>},
        {"merc_view", openTool<PopupDebugMercInfo>},
        {"canimation2", openTool<PopupAnimationView>},
        {"pet", [] { openPopup(new UIPetManagement, {.tag = Tag::pet, .z = Z::screen}); }},
        {"merclvup", showRentalRewards},
        {"idchange", [] { askForGuestId(); }},
        {"view", [] { engine::app().keepShape(!engine::app().keepsShape()); }},
        {"popuptest", [] { playSound(74); }},
        {"test_func_1", [] { CFurnitureUtil::collectAllPlayZoneRewards(CIsometricMap::sharedMap()->m_focusedFloor); }},
        {"test_func_2", [] { CFurnitureUtil::workingAllPlayZone(CIsometricMap::sharedMap()->m_focusedFloor); }},
        {"openfloor2", [] { KivoSendDataUser::callSetMapInfo(1); }},
        {"openfloor3", [] { KivoSendDataUser::callSetMapInfo(2); }},
        {"openfloorb1", [] { KivoSendDataUser::callSetMapInfo(-1); }},
    };
    // With the debug flag off the lookup is skipped and the result is end(), so that case and an
    // unknown name both do nothing.
    const auto tool = CommonDataManager::getInstance()->getIsDebugUI() ? tools.find(name) : tools.end();
    if (tool != tools.end()) tool->second();
}
