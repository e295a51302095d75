// What testers open from the main HUD; see the "debug_ui" flag.
#include <map>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/CommonDataManager.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureUtil.h"
#include "network/KivoSendDataUser.h"
#include "screens/debug/PopupAnimationView.h"
#include "screens/debug/PopupDebugItemGet.h"
#include "screens/debug/PopupDebugMercInfo.h"
#include "screens/hud/UIMain.h"
#include "ui/Popups.h"

namespace {

template <class Tool>
void openTool() {
    openPopup(new Tool, {.tag = 0, .z = Z::screen});
}

}  // namespace

void UIMain::onBtnDebug(const std::string& name) {
    static const std::map<std::string, void (*)(), std::less<>> tools{
        {"item_get", openTool<PopupDebugItemGet>},
        {"merc_view", openTool<PopupDebugMercInfo>},
        {"canimation2", openTool<PopupAnimationView>},
        {"popuptest", [] { KivoSoundManager::getInstance()->PlaySoundEffecIdx(74); }},
        {"test_func_1", [] { CFurnitureUtil::collectAllPlayZoneRewards(CIsometricMap::sharedMap()->m_focusedFloor); }},
        {"test_func_2", [] { CFurnitureUtil::workingAllPlayZone(CIsometricMap::sharedMap()->m_focusedFloor); }},
        {"openfloor2", [] { KivoSendDataUser::callSetMapInfo(1); }},
        {"openfloor3", [] { KivoSendDataUser::callSetMapInfo(2); }},
        {"openfloorb1", [] { KivoSendDataUser::callSetMapInfo(-1); }},
    };
    const auto tool = CommonDataManager::getInstance()->getIsDebugUI() ? tools.find(name) : tools.end();
    if (tool != tools.end()) tool->second();
}
