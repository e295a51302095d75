/*
 * Takes the server's answers about decoration, stored furniture and the bag, and writes them into
 * the shared managers. A refused answer changes none of those managers; after a refused save of
 * the decoration the player is also offered the way back to the title. What was asked comes back
 * with the answer, and several handlers read it to choose between cases, such as gold or cash, one
 * item or many. State is changed first, and news or a popup follows.
 */
#include "commands/inventory/KivoCallBackItem.h"

#include "commands/Gains.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/furniture/FurnituresManager.h"
#include "data/quests/QuestKind.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "network/Reply.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/inventory/PopupItemMixResult.h"
#include "state/furniture/FurnitureInven.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerStock.h"
#include "ui/Popups.h"

void KivoCallBackItem::callBackMyShopDP(CommonMap reply) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    GameSceneDeco* deco = floor ? floor->getM_gameDeco() : nullptr;
    if (!reply->ok()) {  // the shop that the server knows comes back with the next login
        constexpr unsigned kBackToTitle = 16;
        if (deco) deco->exitDecoModeFail();
        return PopupManager::getInstance()->pushPopupOneButton(kBackToTitle);
    }
    // What was saved is matched to the furniture by position, before anything is told or released.
    for (Row saved : reply->data()) GameSceneDeco::renewDBInfoForFurnitureFuncByPos(saved);
    const bool leaves = reply->asked().asText() == "exitDpMode_true";
    if (!leaves) news::tell(FurnitureBought{});
    // Without a floor there is no deco either, so the first test also keeps floor from being used
    // as null here and below.
    if (!deco || floor->getGameState() == GameScene::kDecorating) {
        if (deco && deco->getM_popupCategoryLocation() == GameSceneDeco::kShopList) KivoSendDataItem::callMyShopItem();
        return;  // a new visit has begun meanwhile
    }
    if (leaves) floor->releaseDeco();
}

namespace {

InventoryItemDataManager& bag() { return *InventoryItemDataManager::getInstance(); }

InventoryItemData itemOf(Row row) { return {row.integer(0), row.integer(1), row.integer(2), row.integer(3)}; }

// Pieces and floor tiles of the shop that are placed are no longer in the storage.
int placedOf(int type) {
    constexpr int kGround = 0;
    constexpr GridSize kGrid = gridSize(kGround);
    int count = static_cast<int>(CFurnitureMng::sharedMng()
                                     ->all<Furniture>([type](const Furniture& piece) {
                                         // Moving walks and plot fences are left out of the count,
                                         // so they never lessen what is in the storage.
                                         const int kind = piece.getKind();
                                         return piece.isMainFurniture() && piece.getType() == type &&
                                                kind != kindMovingWalk && kind != kindPlotFence;
                                     })
                                     .size());
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const CIsometricMap* map = floor ? floor->getM_isometricManager() : nullptr;
    // Without a map the loop ends at once and the pieces alone are counted.
    for (int y = 0; map && y < kGrid.rows; ++y)
        for (int x = 0; x < kGrid.columns; ++x)
            count += map->getTileArrayElement(x, y, kGround) == type &&
                     map->isRealShopTile(x, y, CIsometricMap::kShop, kGround);
    return count;
}

}  // namespace

void KivoCallBackItem::callBackMyShopItem(CommonMap reply) {
    constexpr int kPlainTile = 1200;  // there is no end of them
    if (!reply->ok()) return;
    auto* storage = FurnitureInven::getInstance();
    // The answer replaces everything, so a type that is skipped below has no entry afterwards.
    storage->clear();
    for (Row row : reply->data()) {
        const int type = row.integer(0), owned = row.integer(1);
        if (type == kPlainTile || owned < 1) continue;
        const bool isKnown = FurnituresManager::getInstance()->getItemByID(type);
        // Of 5 owned with 2 placed, 3 are stored; a type without furniture data keeps its 5, as
        // nothing is counted for it.
        storage->set(type, isKnown ? owned - placedOf(type) : owned);
    }
    news::tell(FurnitureStored{});
}

void KivoCallBackItem::callBackInventoryItemGet(CommonMap reply) {
    if (!reply->ok()) return;
    for (Row row : reply->data()) bag().add(itemOf(row));
}

static bool isForCash(CommonMap reply) { return reply->asked().number(0) >= 1; }

// The two answers differ in shape: for cash the grade itself comes first, as in [3, items]; for
// gold it shares a row with the new gold total, as in [[3, 5000], items].
static int gradeOfExtension(CommonMap reply) {
    return isForCash(reply) ? reply->data().integer(0) : reply->data().row(0).integer(0);
}

// The items are in column 1 either way. For cash there is no gold total to read, since column 0 is
// then the bare grade.
static void payForExtension(CommonMap reply) {
    if (!isForCash(reply)) takeGoldTotal(reply->data().row(0).number(1, -1));
    bag().sync(reply->data().row(1));
}

void KivoCallBackItem::callBackInventoryExtend(CommonMap reply) {
    if (!reply->ok()) return;
    PlayerStock::sharedData()->set_iInventoryGrade(gradeOfExtension(reply));
    payForExtension(reply);
    news::tell(Deed{questExtendInventory});
}

void KivoCallBackItem::callBackEquipInventoryExtend(CommonMap reply) {
    if (!reply->ok()) return;
    PlayerStock::sharedData()->setEquipInventoryGrade(gradeOfExtension(reply));
    payForExtension(reply);
}

void KivoCallBackItem::callBackInventoryItemSell(CommonMap reply) {
    if (!reply->ok()) return;
    const Row asked = reply->asked();
    const int left = reply->data().integer(1);
    takeGoldTotal(reply->data().number(0, -1));
    // A number other than 0 means that column 1 lists keys, which all go entirely. Otherwise it is
    // one key, and the answer tells what is left: 3 sold of 10 leaves 7 and changes the quantity,
    // 0 left removes the item.
    if (asked.number(0) != 0)
        for (Row key : asked.row(1)) bag().removeItemByDBKey(key.asInteger());
    else if (left <= 0)
        bag().removeItemByDBKey(asked.integer(1));
    else
        bag().changeItemQtyByDBKey(asked.integer(1), left);
}

void KivoCallBackItem::callBackItemMix(CommonMap reply) {
    if (!reply->ok()) return;
    // The bag is brought up to date before the popup opens.
    bag().sync(reply->data());
    openPopup(new PopupItemMixResult(reply->asked().integer(0), reply->asked().integer(1)), {.tag = Tag::mixResult});
}

void KivoCallBackItem::callBackGetInventoryItemList(CommonMap reply) {
    if (reply->ok()) InventoryItemDataManager::getInstance()->sync(reply->data());
}
