#include "screens/quests/GoTo.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/people/BakingManager.h"
#include "network/KivoSendDataMarket.h"
#include "scene/GameScene.h"
#include "scene/GameSceneTouch.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "state/quests/DWMQuestManager.h"
#include "ui/Popups.h"

namespace {

constexpr int kAddFriend = 82;

void showArea(UIMain& hud, int area) {
    if (KivoGameData::sharedData()->getM_mapArea() != area) hud.onBtnAreaChange();
}

void showGroundFloor(UIMain& hud) {
    if (CIsometricMap::sharedMap()->m_focusedFloor != 0) hud.onBtnFloorChange();
}

void showShop(UIMain& hud) {
    if (KivoGameData::sharedData()->getM_mapArea() == CIsometricMap::kFarm) hud.onBtnAreaChange();
    else showGroundFloor(hud);
}

void openDecoration(GameScene& floor, UIMain& hud, int furnitureKind) {
    const bool isOnFarm =
        (furnitureKind >= kindField && furnitureKind <= kindPlotFence) || furnitureKind == kindIndustrial;
    constexpr int kOnAnyFloor[] = {kindWindow, kindDecoration, kindTile, kindWall, kindStairs, kindPlayZone};
    floor.setM_isRelocateMode(false);
    floor.initDeco();
    floor.openInteriorMode();
    if (isOnFarm) showArea(hud, CIsometricMap::kFarm);
    else if (KivoGameData::sharedData()->getM_mapArea() == CIsometricMap::kFarm) hud.onBtnAreaChange();
    else if (std::find(std::begin(kOnAnyFloor), std::end(kOnAnyFloor), furnitureKind) == std::end(kOnAnyFloor))
        showGroundFloor(hud);
    floor.onStartDecoShop(furnitureKind, 0);
}

// To a machine that is free, or else to the recipe itself.
void make(GameScene& floor, UIMain& hud, int recipe) {
    const auto* recipes = RecipeManager::getInstance();
    const RecipeData* row = recipes->getItemByID(std::max(1, recipe));
    if (!row) return floor.onStartRecipe(false, -1, 0, false);
    const bool isFactory = row->kind == kindFreeze - 10 || row->kind == kindIndustrial - 10;
    if (isFactory) showArea(hud, CIsometricMap::kFarm);
    else showShop(hud);
    if (CFurnitureMake* machine =
            BakingManager::getInstance()->findUsableMakingFurniture(recipes->getMakeFurKindByRecipeID(row->recipeNum)))
        floor.onStartRecipeCreate(machine, row->kind);
    else
        floor.onStartRecipe(true, row->recipeNum, row->kind, false);
}

}  // namespace

bool canGoTo(int kind) { return kind == kAddFriend || DWMQuestManager::isAvailableQuickGo(kind); }

bool goTo(int kind, int target) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    UIMain* const hud = KivoUtility::getUIMain();
    if (!floor || !hud) return false;
    switch (kind) {
        case 1:
        case 71:
            showArea(*hud, CIsometricMap::kFarm);
            floor->getM_isGameSceneTouch()->onTouchFurnitureField();
            break;
        case 2: make(*floor, *hud, target); break;
        case 3:
        case 4:
            floor->onStartRecipe(RecipeManager::getInstance()->getItemByID(target) != nullptr, target, 0, false);
            break;
        case 6: openDecoration(*floor, *hud, target); break;
        case 18: {
            constexpr int kLargerShop = 4, kLargerFarm = 2;
            const bool isFarm = KivoGameData::sharedData()->getM_mapArea() == CIsometricMap::kFarm;
            hud->ProcessBtnShopDeco(isFarm ? kLargerFarm : kLargerShop);
            break;
        }
        case 25: floor->onStartEmployee(0, -2, -1); break;
        case 43:
        case 63: floor->onStartDelevery(); break;
        case 46:
        case 47:
        case 48:
        case 58:
        case 59: hud->onClickBattleZone(); break;
        case 53: hud->onClickMercenaryTab(3); break;
        case 54: hud->onClickMercenary(true); break;
        case 61:
        case 66: hud->onBtnFourniture(); break;
        case 62: hud->onBtnInventory(); break;
        case 68:
        case 74:
            openDecoration(*floor, *hud, FurnituresManager::getInstance()->getFurnitureKindByObjectID(target));
            break;
        case 75:
        case 76:
        case 77:
        case 78:
        case 79: showArea(*hud, CIsometricMap::kFarm); break;
        case 80: hud->onBtnInventory(true); break;
        case 82:
            KivoSendDataMarket::callMarketNewsList(false);
            KivoUtility::showMapLayer(true);
            break;
        case 83:
        case 84: hud->onClickKiosk(); break;
        case 88:
            openPopup(new PopupProfileGuestBook, {.tag = Tag::guestBook, .z = 415, .move = tUiMove::fromBelow});
            break;
        default: return false;
    }
    return true;
}
