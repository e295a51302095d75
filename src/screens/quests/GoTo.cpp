/*
 * Turns a kind of quest and its target into a place on the map or an opened screen. goTo picks the
 * way by kind. Where the place matters, the helpers first bring the HUD to the right area or floor
 * and then have the GameScene or the HUD open something. The current area is read from
 * PlayerFloors and the floor from CIsometricMap, because the HUD buttons used here take no
 * destination. canGoTo answers separately whether a way exists, so a new kind needs both a case in
 * goTo and a yes from canGoTo.
 */
#include "screens/quests/GoTo.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/market/KivoSendDataMarket.h"
#include "core/KivoUtilityScene.h"
#include "data/NpcKinds.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeManager.h"
#include "data/staff/NpcManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/BakingManager.h"
#include "scene/GameSceneTouch.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/recipes/UIRecipePannel.h"
#include "screens/staff/UIEmployees.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerFloors.h"
#include "state/quests/DWMQuestManager.h"
#include "state/recipes/RecipeInven.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

// The button is told no area, so the current one is compared first and nothing is pressed when the
// player is already there.
void showArea(UIMain& hud, int area) {
    if (PlayerFloors::sharedData()->getM_mapArea() != area) hud.onBtnAreaChange();
}

void showGroundFloor(UIMain& hud) {
    if (CIsometricMap::sharedMap()->m_focusedFloor != 0) hud.onBtnFloorChange();
}

// A tab below 0 means the kind is not in that list. Tab 2 on the farm and -1 in the shop gives
// true; 2 and 0 gives false, and so does -1 in both.
bool isSoldOnFarmOnly(int furnitureKind) {
    const auto isSold = [furnitureKind](bool inShop) {
        return FurnituresManager::getKindIdxFromList(furnitureKind, inShop).tab >= 0;
    };
    return isSold(false) && !isSold(true);
}

// Decoration mode is opened before the shop of the wanted kind. In between at most one HUD button
// is pressed: to the farm for what is sold only there, away from the farm for the rest, or down to
// the ground floor when the player is already in the shop.
void openDecoration(GameScene& floor, UIMain& hud, int furnitureKind) {
    // Kinds in this list leave the player on the floor he is looking at; others lead to floor 0.
    constexpr int kOnAnyFloor[] = {kindWindow, kindDecoration, kindTile, kindWall, kindStairs, kindPlayZone};
    floor.setM_isRelocateMode(false);
    floor.initDeco();
    floor.openInteriorMode();
    if (isSoldOnFarmOnly(furnitureKind)) showArea(hud, CIsometricMap::kFarm);
    else if (PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm) hud.onBtnAreaChange();
    else if (std::find(std::begin(kOnAnyFloor), std::end(kOnAnyFloor), furnitureKind) == std::end(kOnAnyFloor))
        showGroundFloor(hud);
    floor.onStartDecoShop(furnitureKind, 0);
}

// Recipe 0 is any: one that can be made at once is best.
const RecipeData* recipeToMake(int recipe) {
    // A known recipe is returned even if he has not learnt it, and make() deals with that. An
    // unknown number falls through to the search for any, just as 0 does.
    if (const RecipeData* row = recipe > 0 ? RecipeManager::getInstance()->getItemByID(recipe) : nullptr) return row;
    const auto own = RecipeInven::getInstance()->getListByKind(-1);
    const auto ready = std::ranges::find_if(own, [](const RecipeData* row) {
        return BakingManager::getInstance()->findUsableMakingFurniture(
            RecipeManager::getInstance()->getMakeFurKindByRecipeID(row->recipeNum));
    });
    // With no free machine for any of his recipes the first one still serves, so that make() can
    // tell what is in the way. Null comes back only when he has no recipes.
    return ready != own.end() ? *ready : own.empty() ? nullptr : own.front();
}

// Ice machines may stand on the farm or in the shop.
void showPlaceOf(const CFurnitureMake& machine, UIMain& hud) {
    const IntPoint cell = machine.tile();
    if (CIsometricMap::sharedMap()->isRealShopTile(cell.x, cell.y, CIsometricMap::kFarm, machine.getM_floor()))
        showArea(hud, CIsometricMap::kFarm);
    else showShop(hud);
}

// To a machine that is free, to one that is busy, or to where they are sold; and to the book for what he has yet to
// learn.
void make(GameScene& floor, UIMain& hud, int recipe) {
    const RecipeData* row = recipeToMake(recipe);
    if (!row) return floor.onStartRecipe(false, -1, 0, false);
    const int kind = RecipeManager::getInstance()->getMakeFurKindByRecipeID(row->recipeNum);
    // Tested before the machines: for a recipe he lacks, a free machine would be of no use. The
    // book opens at that recipe instead.
    if (!RecipeInven::getInstance()->IsRecipe(row->recipeNum)) {
        showShop(hud);
        return floor.onStartRecipe(true, row->recipeNum, row->kind, false);
    }
    if (CFurnitureMake* machine = BakingManager::getInstance()->findUsableMakingFurniture(kind)) {
        showPlaceOf(*machine, hud);
        floor.onStartRecipeCreate(machine, row->kind);
        // The recipe can only be chosen once onStartRecipeCreate has brought up the book, and the
        // book is looked up because it may not have opened.
        if (auto* book = findOnFloor<UIRecipePannel>()) book->setTargetRecipe(row->recipeNum);
        return;
    }
    // The order is the preference: a machine that only needs emptying comes before one that lacks
    // staff.
    constexpr std::pair<eRCP_MAKE_FUR_STATE, const char*> kReasons[] = {
        {eRCP_MAKE_FUR_STATE::ready, "GO_EMPTY_A_MACHINE"}, {eRCP_MAKE_FUR_STATE::noClerk, "GO_STAFF_A_MACHINE"}};
    // Without a state, any main piece of the kind will do; with one, its making state must match
    // too.
    const auto machineIn = [kind](std::optional<eRCP_MAKE_FUR_STATE> state) {
        return CFurnitureMng::sharedMng()->first<CFurnitureMake>([&](const CFurnitureMake& piece) {
            return piece.isMainFurniture() && piece.getKind() == kind && (!state || piece.getMakeState() == *state);
        });
    };
    // No machine of this kind in any state means he owns none, so he is led to where it is sold.
    const auto* taken = machineIn({});
    if (!taken) return openDecoration(floor, hud, kind);
    // Stays when neither state above is found. With one machine at work and one ready, the ready
    // one replaces the first found and the reason becomes GO_EMPTY_A_MACHINE.
    const char* reason = "GO_ALL_MACHINES_BUSY";
    for (const auto& [state, why] : kReasons)
        if (const auto* one = machineIn(state)) {
            taken = one, reason = why;
            break;
        }
    showPlaceOf(*taken, hud);
    floor.moveMapAtMapObject(taken->getM_sprite(), 0, 0, 0.25f);
    constexpr float kSeconds = 3, kHop = 24;
    // The balloon over the machine hops if there is one, otherwise the machine itself. The empty
    // offset brings it back to where it started.
    Sprite* sign = taken->balloon() ? taken->balloon()->picture() : nullptr;
    if (!sign) sign = taken->getM_sprite();
    tell(textOf(reason), {sign, [sign] { sign->run(engine::act::jumpBy(kSeconds, {}, kHop, 5)); }});
}

// They stand outside the shop, beside the first view.
void showVisitor(int type) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    UIMain* hud = KivoUtility::getUIMain();
    if (!floor || !hud) return;
    showShop(*hud);
    // The first of that type ends the search. If none is about, the player is simply left at the
    // shop.
    for (const Ptr<GCharacter>& one : floor->getM_charManager()->getM_charInstance())
        if (one->getM_npcType() == type) return floor->moveMapAtMapObject(one->getM_kivoCharacter(), 0, 0, 0.25f);
}

}  // namespace

void showPet() { showVisitor(npcPet); }
void showRider() { showVisitor(npcChain); }

void showShop(UIMain& hud) {
    if (PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm) hud.onBtnAreaChange();
    else showGroundFloor(hud);
}

// The three kinds named here are accepted whatever isAvailableQuickGo says, and each has its own
// case in goTo.
bool canGoTo(int kind) {
    return kind == questBuyFromMerchant || kind == questSendRider || kind == questPetExperience ||
           DWMQuestManager::isAvailableQuickGo(kind);
}

// What target means depends on the kind: a recipe for making and learning, a kind of furniture or
// a single object for decorating, and nothing for many others. True means that a case was run,
// even if it ended in a notice such as the one about busy machines.
bool goTo(int kind, int target) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    UIMain* const hud = KivoUtility::getUIMain();
    if (!floor || !hud) return false;
    switch (kind) {
        case questConfirmMaterial:
        case questAmountOfMaterial: floor->getGameUI()->onBtnMtrlShop(); break;  // what is harvested does not count
        case questOrderMaterial:
            showArea(*hud, CIsometricMap::kFarm);
            floor->getM_isGameSceneTouch()->onTouchFurnitureField();
            break;
        case questMake: make(*floor, *hud, target); break;
        case questLearn:
        case questMasterRecipe:
            // The first argument tells whether target is a known recipe; otherwise the book opens
            // without one to point at.
            floor->onStartRecipe(RecipeManager::getInstance()->getItemByID(target) != nullptr, target, 0, false);
            break;
        case questFurnitureOfKind: openDecoration(*floor, *hud, target); break;
        case questLargerShop: {
            constexpr int kSizes = 4;
            showShop(*hud);                        // a larger farm does not count
            hud->ProcessBtnShopDeco(kSizes);
            break;
        }
        case questHire: floor->onStartEmployee(employeesToHire, UIEmployees::kNobody, -1); break;
        case questBuyRider:
        case questPlaceRider: floor->onStartDelevery(); break;
        case questSendRider: showRider(); break;
        case questPetExperience: showPet(); break;
        case questAttackDungeon:
        case questDungeonWay:
        case questDungeonWay2:
        case questAttackStage:
        case questWinItem: hud->onClickBattleZone(); break;
        case questRecruit: hud->onClickMercenaryTab(3); break;
        case questArrangeMercenaries: hud->onClickMercenary(true); break;
        case questOrder:
        case questOrderPart: hud->onBtnFourniture(); break;
        case questExtendInventory: hud->onBtnInventory(); break;
        case questFurniture:
        case questManyFurniture:
            // Here target is an object, so its kind is looked up first. For questFurnitureOfKind
            // above it is the kind already.
            openDecoration(*floor, *hud, FurnituresManager::getInstance()->getFurnitureKindByObjectID(target));
            break;
        case questHarvestOfKind:
        case questMakeMaterial:
        case questHarvestField:
        case questHarvestTree:
        case questHarvestLivestock: showArea(*hud, CIsometricMap::kFarm); break;
        case questEnchantGear: hud->onBtnInventory(true); break;
        case questBuyFromMerchant:
            KivoSendDataMarket::callMarketNewsList(false);
            KivoUtility::showMapLayer(true);
            break;
        case questSell:
        case questBuyFromPlayer: hud->onClickKiosk(); break;
        case questPhoto:
            KivoSendDataSocial::callGetUserProfile(RWSocialUserData::ownMember(),
                                                   KivoSendDataSocial::kOwnCard);
            break;
        default: return false;
    }
    return true;
}
