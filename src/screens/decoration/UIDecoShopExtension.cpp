// Larger floors: the map grows at once, and the server is told.
#include <algorithm>

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/ShopExtendDataManager.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/decoration/UIDecoShopExtendDP.h"
#include "screens/dialogs/Offers.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/UIMain.h"
#include "state/Cost.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerFriends.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

PlayerFloors& player() { return *PlayerFloors::sharedData(); }

}  // namespace

// The checks run in order and the first that fails ends the call, so the player hears of one
// obstacle at a time. Nothing is paid or built here; the last line only opens the question.
void UIDecoShop::onSelectExtendDPBox(const UIDecoShopExtendDP& cell) {
    constexpr unsigned kNotNext = 44, kLargerThanBelow = 45;
    const ShopExtendData& step = cell.step();
    if (!cell.isNextShopLevel()) return PopupManager::getInstance()->pushPopupOneButton(kNotNext);
    if (m_isShop && cell.isBiggerThanFirstFloor())
        return PopupManager::getInstance()->pushPopupOneButton(kLargerThanBelow);
    const Cost price = cell.price();
    // A step for hearts also asks for decoration points on this floor: if it needs 500, then 499
    // are refused and 500 pass.
    if (price.currency == Currency::hearts && step.deco > player().getMyDecoPoint(m_floor))
        return tell(textOf("POPUP_DECO_NEED_MORE"));
    // For gold and cash, onBtnX runs once the player agrees to go to the money shop. For hearts
    // offerMoney only gives a notice, and onBtnX is not called.
    if (!price.canPay())
        return offerMoney(price.currency, {this, &UIDecoShop::onBtnX});
    // The level binds gold alone; cash or hearts buy the step below it too. As this follows the
    // check of the purse, a player short of both is offered gold first.
    if (price.currency == Currency::gold && cell.isLevelLimit()) return tell(textOf("DECOSHOP_LEVEL", step.level));
    const int kind = price.currency == Currency::gold   ? PopupXmlOneButton::kExtendForGold
                     : price.currency == Currency::cash ? PopupXmlOneButton::kExtendForCash
                                                        : PopupXmlOneButton::kExtendForHearts;
    openPopup(new PopupXmlOneButton(
        kind, {.value2 = static_cast<int>(price.amount), .value3 = step.width, .value4 = step.height}));
}

// The answers tell how much gold and how many gems are left, but no hearts.
void UIDecoShop::payHearts() const {
    const auto* sizes = ShopExtendDataManager::getInstance();
    // Worked out from the level the player has now, so this must run before that level is raised.
    const int next = 1 + (m_isShop ? player().getM_shopLevel(m_floor) : player().getM_farmLevel());
    // Only the first step with that level is charged; if none matches, no hearts are taken.
    for (const ShopExtendData* step : m_isShop ? sizes->getListByTargetFloor(m_floor) : sizes->getListInFarm())
        if (step->shopLevel == next) return PlayerFriends::sharedData()->reduceSocialHeart(std::max(0, step->heart));
}

void UIDecoShop::extend(int offer) {
    constexpr int kHearts = 3;
    // Has to come first: at level 2 it charges for step 3, but once the level is raised it would
    // look up step 4.
    if (offer == kHearts) payHearts();
    if (m_isShop) {
        // Taken before the map grows, since processForShopExtend stores the new level; the server
        // then gets the same number.
        const int level = player().getM_shopLevel(m_floor) + 1;
        processForShopExtend(level);
        KivoSendDataUser::callExtendMap(level, offer, m_floor);
    } else {
        const int level = player().getM_farmLevel() + 1;
        processForFarmExtend(level);
        KivoSendDataUser::callExtendFarm(level, offer);
    }
    if (GameScene* floor = KivoUtility::getGameScenePtr()) {
        floor->setGameState(GameScene::kPlaying);
        floor->allUserCreate();
    }
    MainIconManager::getInstance()->moveLayer(true);
    BackToGamePlay();
}

void UIDecoShop::processForShopExtend(int level) {
    CIsometricMap& map = *CIsometricMap::sharedMap();
    UIMain* hud = KivoUtility::getUIMain();
    // The view moves to the floor that grows before any of its parts are replaced.
    if (map.m_focusedFloor != m_floor && hud) hud->FloorChange(m_floor);
    const bool isGround = m_floor == 0;
    // Runs while the player's data still hold the old level and size.
    if (isGround) map.delShopFrontWall();
    const int size =
        ShopExtendDataManager::getInstance()->getMapSizeByLevel(level, m_floor, ShopExtendDataManager::kShop);
    // Level and size are stored before the tiles are rebuilt, so the map calls below run with the
    // new values. One size serves both sides: floors are square.
    player().setM_shopLevel(level, m_floor);
    player().setM_shopSizeX(size, m_floor);
    player().setM_shopSizeY(size, m_floor);
    // The fence still standing belongs to the level before: on growth to 5, that of 4 goes here
    // and that of 5 is set further down.
    if (isGround) map.delFlowerFence(level - 1);
    map.deleteTiles();
    map.setCheckTile(level, m_floor);
    map.delExpandAndFence(m_floor);
    map.createTileAndWallByExtend(level, m_floor);
    // A copy, so the loops do not depend on the player's list staying unchanged during the map
    // calls.
    const std::vector<int> floors = player().openFloors;
    if (isGround) {
        // When the ground grows, the floors above need new outer tiles: with 0, 1 and 2 open, this
        // reaches 1 and 2, while the later drawing covers all three.
        for (int one : floors)
            if (one >= 1) map.setOuterTile(one);
        map.setFlowerFence(level);
    }
    map.moveMovingwalkByExpand(m_floor);
    for (int one : floors) map.drawAllTile(one);
    map.setIsometricMapVisiblility();
    if (!isGround) map.setExpandAndFence(level, m_floor);
}

void UIDecoShop::processForFarmExtend(int level) {
    CIsometricMap& map = *CIsometricMap::sharedMap();
    UIMain* hud = KivoUtility::getUIMain();
    // The farm lies on floor 0, whichever floor the shop was opened for.
    if (map.m_focusedFloor != 0 && hud) hud->FloorChange(0);
    player().setM_farmLevel(level);
    player().setM_farmSize(
        ShopExtendDataManager::getInstance()->getMapSizeByLevel(level, 0, ShopExtendDataManager::kFarm));
    // `level` is the new one, so the old sign is found under level - 1 and the new one is set
    // last.
    map.delExpandSignInFarm(level - 1);
    map.setCheckTileFarm(level);
    map.setFarmBoundary(level);
    map.setExpandSignInFarm(level);
}
