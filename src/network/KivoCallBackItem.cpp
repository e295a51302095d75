/*
 * Brings the shop's decoration and the bag in line with the server's answers. A saved decoration
 * first renews the furniture's records, and then the request's echo and the floor's present state
 * decide whether decorating ends. A refused save leaves decoration mode and shows a popup instead.
 */
#include "network/KivoCallBackItem.h"

#include "core/KivoUtility.h"
#include "map/decoration/GameSceneDeco.h"
#include "network/KivoSendDataItem.h"
#include "network/Reply.h"
#include "scene/GameScene.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/tutorial/GuideTutorialHelper.h"
#include "ui/tutorial/GuideTutorialManager.h"

void KivoCallBackItem::callBackMyShopDP(CommonMap reply) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    GameSceneDeco* deco = floor ? floor->getM_gameDeco() : nullptr;
    if (!reply->ok()) {  // the shop that the server knows comes back with the next login
        constexpr unsigned kBackToTitle = 16;
        if (deco) deco->exitDecoModeFail();
        return PopupManager::getInstance()->pushPopupOneButton(kBackToTitle);
    }
    for (Row saved : reply->data()) GameSceneDeco::renewDBInfoForFurnitureFuncByPos(saved);
    // The request carried this text itself; the answer's rows do not tell whether the player is
    // leaving.
    const bool leaves = reply->asked().asText() == "exitDpMode_true";
    if (!leaves) {  // something was bought: a lesson, if one runs
        GuideTutorialHelper::getInstance()->confirm(GuideTutorial::kStand, 9);
        GuideTutorialHelper::getInstance()->confirm(GuideTutorial::kDisplay, 15);
    }
    // `deco` is set only if there is a floor, so testing it first also guards `floor`, here and at
    // the release below.
    if (!deco || floor->getGameState() == GameScene::kDecorating) {
        if (deco && deco->getM_popupCategoryLocation() == GameSceneDeco::kShopList) KivoSendDataItem::callMyShopItem();
        return;  // a new visit has begun meanwhile
    }
    if (leaves) floor->releaseDeco();
}

void KivoCallBackItem::callBackGetInventoryItemList(CommonMap reply) {
    if (reply->ok()) InventoryItemDataManager::getInstance()->sync(reply->data());
}
