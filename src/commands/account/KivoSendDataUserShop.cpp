// Requests that enlarge the player's grounds.
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/Layout.h"
#include "network/PlayerRequest.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/dialogs/PopupManager.h"

namespace {

// The map has grown before the server is asked. When it refuses, the way through the title brings the true map back.
void reloadShop() { PopupManager::getInstance()->pushPopupOneButton(PopupManager::kDatabaseError); }

}  // namespace

void KivoSendDataUser::callExtendMap(int level, int option, int floor) {
    const GameScene* const scene = KivoUtility::getGameScenePtr();
    const GameSceneDeco* const deco = scene ? scene->getM_gameDeco() : nullptr;
    PlayerRequest("extendmap", Procedure::user,
                  {level, option, furnitureLayout(floor, CIsometricMap::kShop), tileLayout(floor),
                   deco ? deco->getMovedFuncItemList() : engine::Value(), floor},
                  {level, floor})
        .refused(reloadShop)
        .send(&KivoCallBackUser::callBackExtendMap);
}

void KivoSendDataUser::callExtendFarm(int level, int option) {
    PlayerRequest("farmextendmap", Procedure::user, {level, option}).refused(reloadShop).send();
}

void KivoSendDataUser::callDeliveryZoneBuy(int zone) {
    PlayerRequest("deliveryzonebuy", Procedure::user, {zone}).send(&KivoCallBackUser::callBackDeliveryZoneBuy);
}
