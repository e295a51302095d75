// The main HUD's own steps of each tutorial chapter. The screens that a chapter opens bring the steps between.
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/quests/GuideTutorialHelper.h"
#include "core/KivoUtilityScene.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "platform/TrackingSDK.h"
#include "scene/GameSceneTouch.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/quests/QuestBook.h"
#include "ui/Tags.h"

using GuideTutorial::boxOf;
using GuideTutorial::Plan;

namespace {

GuideTutorialManager* tutorial() { return GuideTutorialManager::getInstance(); }

void track(int step) { TrackingSDK::getInstance()->setAdjustStep(step); }

// The steps stand on the floor again after a screen had them.
void backToFloor() { tutorial()->setParent(KivoUtility::getGameScenePtr(), Z::hud); }

// --- Furniture to point at

template <class Fits>
Furniture* findPiece(Fits fits) {
    const int floor = CIsometricMap::sharedMap()->m_focusedFloor;
    for (const auto& piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList())
        if (piece && piece->getM_sprite() && piece->getM_floor() == floor && fits(*piece)) return piece;
    return nullptr;
}

Furniture* oven() {
    return findPiece([](const Furniture& piece) { return CFurnitureUtil::isBakingFurniture(piece.getKind()); });
}
Furniture* stand() {
    return findPiece([](const Furniture& piece) {  // goods can be put on this one
        const auto* one = dynamic_cast<const FurnitureFuncStand*>(&piece);
        return one && one->isMainFurniture() && one->state() == SaleState::empty;
    });
}
Furniture* freeWorkplace() {
    return findPiece([](const Furniture& piece) {
        const auto* works = dynamic_cast<const FurnitureFunc*>(&piece);
        return works && piece.isMainFurniture() && CFurnitureUtil::isBakingFurniture(piece.getKind()) &&
               works->getClerkKey() == -1;
    });
}
Furniture* field() {
    return findPiece([](const Furniture& piece) { return piece.getKind() == kindField; });
}

using Find = Furniture* (*)();

GuideTutorial::Box boxOfPiece(Find find) {
    return {KivoUtility::getGameScenePtr(), [find] {
                const Furniture* piece = find();
                return piece ? KivoUtility::getRectInMap(piece->getM_sprite(), 0, 0) : Rect{};
            }};
}

void select(Find find) {
    const Furniture* piece = find();
    if (!piece) return;
    CIsometricMap::sharedMap()->setM_isFurnitureSelected(true);
    CIsometricMap::sharedMap()->setM_selectedFurnitureID(piece->getM_objectID());
}

// Nobody can scroll the floor while an arrow points at something on it.
void bringIntoView(Find find) {
    const Rect free{60, 60, 520, 120};  // between the main HUD's buttons, with room above for the arrow
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Furniture* piece = find();
    if (!floor || !piece || free.contains(boxOfPiece(find)().middle())) return;
    floor->moveMapAtMapObject(piece->getM_sprite(), 0, 15, 0);
}

Plan at(Find find, Plan plan) {
    plan.target = boxOfPiece(find);
    plan.prepared = {KivoUtility::getGameScenePtr(), [find, before = plan.prepared] {
                         before();
                         bringIntoView(find);
                     }};
    return plan;
}

// As if the player had tapped the piece.
void open(void (GameSceneTouch::*touched)()) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (floor && floor->getM_isGameSceneTouch()) (floor->getM_isGameSceneTouch()->*touched)();
}

}  // namespace

const std::vector<UIMain::Chapter>& UIMain::chapters() {
    static const std::vector<Chapter> all{{Learned::farm, &UIMain::initFarmTutorial},
                                          {Learned::bread, &UIMain::initRecipeCreateTutorial},
                                          {Learned::oven, &UIMain::initStandTutorial},
                                          {Learned::hiring, &UIMain::initClerkHireTutorial},
                                          {Learned::recipes, &UIMain::initRecipeLearnTutorial},
                                          {Learned::stand, &UIMain::initDisplayTutorial},
                                          {Learned::stall, &UIMain::initKioskTutorial},
                                          {Learned::orders, &UIMain::initFournitureTutorial},
                                          {Learned::recruiting, &UIMain::initMercGachaTutorial},
                                          {Learned::battle, &UIMain::initBattleZoneGuideTutorial},
                                          {Learned::gear, &UIMain::initEquipmentEquipTutorial},
                                          {Learned::storage, &UIMain::initPackCenterTutorial},
                                          {Learned::all, &UIMain::initMercEnhanceTutorial}};
    return all;
}

// --- Steps that several chapters have

Plan UIMain::menuStep() {
    return {.target = boxOf(m_btnMenu.get()), .offset = {0, -20}, .completed = {this, &UIMain::onClickMenu}};
}

Plan UIMain::menuItemStep(engine::Button* item, std::function<void()> open) {
    return {.target = boxOf(item), .offset = {2, -10}, .delay = 0.8f, .completed = {this, [this, open] {
                                                                                       tutorial()->pause();
                                                                                       open();
                                                                                       closeMenu();
                                                                                   }}};
}

Plan UIMain::mercenaryStep() {  // the answer opens their hub
    return menuItemStep(m_btnMenuMercenary, [] { KivoSendDataMercenary::sendDataMercenaryRantalList(1, -1); });
}

Plan UIMain::decoShopStep() {
    return menuItemStep(m_btnMenuItem[kDecoShop], [this] {
        FloorChange(0);  // the tabs that are taught are only there
        ProcessBtnShopDeco(-1);
    });
}

// --- The shop

void UIMain::initFarmTutorial(int progress) {
    track(2);
    const auto toFarm = [this, progress] {
        onBtnAreaChange();
        if (progress == Learned::planted) tutorial()->setStep(FarmStep::tapGrowingField);  // it grows already
        track(3);
    };
    const auto openField = [] {
        select(field);
        open(&GameSceneTouch::onTouchFurnitureField);
        track(4);
    };
    const auto look = [] {
        GameScene* floor = KivoUtility::getGameScenePtr();
        if (const Furniture* piece = field(); piece && floor) floor->moveMapAtMapObject(piece->getM_sprite(), 0, 15, 0);
        select(field);
    };
    const auto showTime = [] {
        GameScene* floor = KivoUtility::getGameScenePtr();
        auto* piece = dynamic_cast<CFurnitureHarvest*>(field());
        constexpr Point kAside{-23, 0};            // the panel stands beside the farmer, and here is none
        if (floor && piece) floor->openFarmRemainTime(boxOfPiece(field)().middle() + kAside, piece);  // a lesson's lies on no map
        track(6);
    };
    const auto home = [this] {
        onBtnAreaChange();
        GuideTutorialHelper::getInstance()->setProgressStep(Learned::harvested, 0);
        track(9);
    };
    runChapter(
        GuideTutorial::kFarm,
        progress == Learned::planted     ? FarmStep::goToFarm
        : progress == Learned::harvested ? FarmStep::farewell
                                         : FarmStep::greeting,
        FarmStep::farewell,
        {{FarmStep::greeting, {.row = 1, .part = 0}},
         {FarmStep::hearAboutField, {.row = 1, .part = 1}},
         {FarmStep::goToFarm, {.target = boxOf(m_btnFarm.get()), .offset = {2, -13}, .completed = {this, toFarm}}},
         {FarmStep::seeField, {.row = 1, .part = 2}},
         {FarmStep::tapField, at(field, {.completed = {this, openField}})},
         {FarmStep::hearItGrows, {.row = 1, .part = 4, .prepared = backToFloor}},
         {FarmStep::tapGrowingField, at(field, {.prepared = {this, look}, .completed = {this, showTime}})},
         {FarmStep::goHome,
          {.target = boxOf(m_btnZuna.get()), .offset = {2, -13}, .prepared = backToFloor, .completed = {this, home}}},
         {FarmStep::farewell, {.row = 1, .part = 5}}},
        rewardedEnd(Learned::farm, 1, [] { track(10); }));
}

void UIMain::initRecipeCreateTutorial(int progress) {
    const int first = progress < Learned::baking        ? BakingStep::greeting
                      : progress == Learned::baking     ? BakingStep::hearItBakes
                      : progress == Learned::hurried    ? BakingStep::takeBread
                      : progress == Learned::breadTaken ? BakingStep::hearAboutStand
                                                        : BakingStep::farewell;
    const auto atOven = [](int event) {
        return [event] {
            tutorial()->pause();
            select(oven);
            open(&GameSceneTouch::onTouchFurnitureBaking);
            track(event);
        };
    };
    // Who let the oven finish by itself takes the bread out at once, and the steps that hurry it are left out.
    const auto lookInside = [atOven] {
        const auto* machine = dynamic_cast<const CFurnitureMake*>(oven());
        const bool isReady = machine && machine->getMakeState() == eRCP_MAKE_FUR_STATE::ready;
        atOven(14)();
        if (isReady) tutorial()->setStep(BakingStep::hearAboutStand);
    };
    const auto atStand = [] {
        tutorial()->pause();
        select(stand);
        open(&GameSceneTouch::onTouchFurnitureStand);
        track(18);
    };
    runChapter(
        GuideTutorial::kRecipeCreate, first, BakingStep::farewell,
        {{BakingStep::greeting, {.row = 2, .part = 0}},
         {BakingStep::seeOven, at(oven, {.row = 2, .part = 1, .offset = {0, 14}})},
         {BakingStep::openOven, at(oven, {.offset = {0, 14}, .completed = {this, atOven(12)}})},
         {BakingStep::hearItBakes, at(oven, {.row = 2, .part = 3, .delay = 1.5f, .prepared = backToFloor})},
         {BakingStep::openBusyOven, at(oven, {.completed = {this, lookInside}})},
         {BakingStep::takeBread,
          at(oven, {.offset = {0, 14}, .delay = 2.5f, .prepared = backToFloor, .completed = {this, atOven(17)}})},
         {BakingStep::hearAboutStand, at(stand, {.row = 2, .part = 4, .offset = {0, 14}})},
         {BakingStep::openStand, at(stand, {.offset = {0, 14}, .completed = {this, atStand}})},
         {BakingStep::farewell, {.row = 2, .part = 5}}},
        rewardedEnd(Learned::bread, 2, [] { track(20); }));
}

void UIMain::initStandTutorial(int progress) {
    runChapter(
        GuideTutorial::kStand, progress == Learned::ovenBought ? FurnitureStep::farewell : FurnitureStep::greeting,
        FurnitureStep::farewell,
        {{FurnitureStep::greeting, {.row = 3, .part = 0}},
         {FurnitureStep::hearAboutShop, {.row = 3, .part = 1}},
         {FurnitureStep::openMenu, menuStep()},
         {FurnitureStep::openShop, decoShopStep()},
         {FurnitureStep::farewell, {.row = 3, .part = 4, .prepared = backToFloor, .completed = [] { track(23); }}}},
        rewardedEnd(Learned::oven, 3));
}

void UIMain::initClerkHireTutorial(int progress) {
    const auto atWorkplace = [] {
        tutorial()->pause();
        select(freeWorkplace);
        open(&GameSceneTouch::onTouchFurnitureBaking);
        track(25);
    };
    runChapter(GuideTutorial::kClerkHire, progress == Learned::clerkHired ? HiringStep::farewell : HiringStep::greeting,
               HiringStep::farewell,
               {{HiringStep::greeting, {.row = 4, .part = 0}},
                {HiringStep::openWorkplace, at(freeWorkplace, {.offset = {0, 14}, .completed = {this, atWorkplace}})},
                {HiringStep::farewell, {.row = 4, .part = 3, .prepared = backToFloor}}},
               rewardedEnd(Learned::hiring, 4));
}

void UIMain::initRecipeLearnTutorial(int progress) {
    const auto openBook = [] {
        if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartRecipe(false, 0, 0, false);
    };
    runChapter(GuideTutorial::kRecipeLearn,
               progress == Learned::recipeLearned ? RecipeStep::farewell : RecipeStep::greeting, RecipeStep::farewell,
               {{RecipeStep::greeting, {.row = 5, .part = 0}},
                {RecipeStep::hearAboutBook, {.row = 5, .part = 1}},
                {RecipeStep::openMenu, menuStep()},
                {RecipeStep::openBook, menuItemStep(m_btnMenuItem[kRecipe], openBook)},
                {RecipeStep::farewell, {.row = 5, .part = 4, .prepared = backToFloor}}},
               rewardedEnd(Learned::recipes, 5));
}

void UIMain::initDisplayTutorial(int progress) {
    runChapter(GuideTutorial::kDisplay,
               progress == Learned::standBought ? FurnitureStep::farewell : FurnitureStep::greeting,
               FurnitureStep::farewell,
               {{FurnitureStep::greeting, {.row = 6, .part = 0}},
                {FurnitureStep::hearAboutShop, {.row = 6, .part = 1}},
                {FurnitureStep::openMenu, menuStep()},
                {FurnitureStep::openShop, decoShopStep()},
                {FurnitureStep::farewell, {.row = 6, .part = 4, .prepared = backToFloor}}},
               rewardedEnd(Learned::stand, 6, [] { QuestBook::getInstance()->make_next_quest(true); }));
}

void UIMain::initKioskTutorial(int progress) {
    showHudForTutorial();
    const Plan toKiosk{.target = boxOf(m_btnKiosk.get()), .arrow = GuideTutorial::kRight, .completed = {this, [this] {
                                                                                                          tutorial()->pause();
                                                                                                          onClickKiosk();
                                                                                                      }}};
    // Whoever was there before goes straight back. Otherwise the screens bring that step.
    const bool wasThere = progress == Learned::offered;
    runChapter(GuideTutorial::kKiosk, wasThere ? StallStep::openStallAgain : StallStep::greeting,
               StallStep::closeAdverts,
               wasThere ? Steps{{StallStep::openStallAgain, toKiosk}}
                        : Steps{{StallStep::greeting, {.row = 11, .part = 0}},
                                {StallStep::hearAboutStall, {.row = 11, .part = 1}},
                                {StallStep::openStall, toKiosk}},
               plainEnd(Learned::stall));
}

void UIMain::initFournitureTutorial(int progress) {
    showHudForTutorial();
    const Plan toOrders{.target = boxOf(m_btnFourniture.get()), .arrow = GuideTutorial::kRight, .completed = {this, [this] {
                                                                                                                tutorial()->pause();
                                                                                                                onBtnFourniture();
                                                                                                            }}};
    const bool wasThere = progress == Learned::boxPacked;
    runChapter(GuideTutorial::kOrders, wasThere ? OrderStep::openOrdersAgain : OrderStep::greeting,
               OrderStep::closeOrders,
               wasThere ? Steps{{OrderStep::openOrdersAgain, toOrders}}
                        : Steps{{OrderStep::greeting, {.row = 9, .part = 0}},
                                {OrderStep::hearAboutBoard, {.row = 9, .part = 1}},
                                {OrderStep::openOrders, toOrders}},
               plainEnd(-1));
}

// --- Mercenaries

void UIMain::initMercGachaTutorial(int progress) {
    showHudForTutorial();
    const bool wasThere = progress == Learned::heroDrawn;
    runChapter(GuideTutorial::kRecruit, wasThere ? RecruitingStep::openMenuAgain : RecruitingStep::greeting,
               RecruitingStep::closeHeroes,
               wasThere ? Steps{{RecruitingStep::openMenuAgain, menuStep()},
                                {RecruitingStep::openHeroesAgain, mercenaryStep()}}
                        : Steps{{RecruitingStep::greeting, {.row = 7, .part = 0}},
                                {RecruitingStep::hearAboutHeroes, {.row = 7, .part = 1}},
                                {RecruitingStep::openMenu, menuStep()},
                                {RecruitingStep::openHeroes, mercenaryStep()}},
               plainEnd(-1));
}

void UIMain::initBattleZoneGuideTutorial(int progress) {
    showHudForTutorial();
    const bool wasThere = progress == Learned::battleBegun;
    runChapter(GuideTutorial::kBattleZone, wasThere ? BattleStep::farewell : BattleStep::greeting, BattleStep::farewell,
               {{BattleStep::greeting, {.row = 8, .part = 0}},
                {BattleStep::hearAboutWorld, {.row = 8, .part = 1}},
                {BattleStep::openMap,
                 {.target = boxOf(m_btnWorldMap.get()),
                  .arrow = GuideTutorial::kRight,
                  .offset = {20, 0},
                  .completed = {this, &UIMain::onClickBattleZone}}},
                {BattleStep::farewell, {.row = 8, .part = 5, .prepared = backToFloor}}},
               plainEnd(wasThere ? Learned::battle : -1));
}

void UIMain::initEquipmentEquipTutorial(int) {
    showHudForTutorial();
    runChapter(GuideTutorial::kEquipment, HeroStep::greeting, GearStep::farewell,
               {{HeroStep::greeting, {.row = 12, .part = 0}},
                {HeroStep::hearAboutHeroes, {.row = 12, .part = 1}},
                {HeroStep::openMenu, menuStep()},
                {HeroStep::openHeroes, mercenaryStep()}},
               plainEnd(-1));
}

void UIMain::initPackCenterTutorial(int) {
    showHudForTutorial();
    runChapter(GuideTutorial::kPackCenter, StorageStep::greeting, StorageStep::closeShop,
               {{StorageStep::greeting, {.row = 10, .part = 0}},
                {StorageStep::hearAboutStorage, {.row = 10, .part = 1}},
                {StorageStep::hearWhereItIs, {.row = 10, .part = 2}},
                {StorageStep::openMenu, menuStep()},
                {StorageStep::openShop, decoShopStep()}},
               plainEnd(Learned::storage));
}

void UIMain::initMercEnhanceTutorial(int) {
    showHudForTutorial();
    runChapter(GuideTutorial::kEnhance, HeroStep::greeting, GrowthStep::farewell,
               {{HeroStep::greeting, {.row = 13, .part = 0}},
                {HeroStep::hearAboutHeroes, {.row = 13, .part = 1}},
                {HeroStep::openMenu, menuStep()},
                {HeroStep::openHeroes, mercenaryStep()}},
               plainEnd(-1));
}
