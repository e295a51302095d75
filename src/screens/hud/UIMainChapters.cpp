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
    static const std::vector<Chapter> all{
        {3, &UIMain::initFarmTutorial},          {8, &UIMain::initRecipeCreateTutorial},
        {10, &UIMain::initStandTutorial},        {12, &UIMain::initClerkHireTutorial},
        {14, &UIMain::initRecipeLearnTutorial},  {16, &UIMain::initDisplayTutorial},
        {18, &UIMain::initKioskTutorial},        {20, &UIMain::initFournitureTutorial},
        {22, &UIMain::initMercGachaTutorial},    {24, &UIMain::initBattleZoneGuideTutorial},
        {25, &UIMain::initEquipmentEquipTutorial}, {26, &UIMain::initPackCenterTutorial},
        {27, &UIMain::initMercEnhanceTutorial}};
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
        if (progress == 1) tutorial()->setStep(9);  // it grows already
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
        GuideTutorialHelper::getInstance()->setProgressStep(2, 0);
        track(9);
    };
    runChapter(GuideTutorial::kFarm, progress == 1 ? 3 : progress == 2 ? 13 : 1, 13,
               {{1, {.row = 1, .part = 0}},
                {2, {.row = 1, .part = 1}},
                {3, {.target = boxOf(m_btnFarm.get()), .offset = {2, -13}, .completed = {this, toFarm}}},
                {4, {.row = 1, .part = 2}},
                {5, at(field, {.completed = {this, openField}})},
                {8, {.row = 1, .part = 4, .prepared = backToFloor}},
                {9, at(field, {.prepared = {this, look}, .completed = {this, showTime}})},
                {12, {.target = boxOf(m_btnZuna.get()), .offset = {2, -13}, .prepared = backToFloor, .completed = {this, home}}},
                {13, {.row = 1, .part = 5}}},
               rewardedEnd(3, 1, [] { track(10); }));
}

void UIMain::initRecipeCreateTutorial(int progress) {
    constexpr int kFirst[] = {1, 1, 1, 1, 6, 10, 11, 14};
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
        constexpr int kTakenOut = 11;
        const auto* machine = dynamic_cast<const CFurnitureMake*>(oven());
        const bool isReady = machine && machine->getMakeState() == eRCP_MAKE_FUR_STATE::ready;
        atOven(14)();
        if (isReady) tutorial()->setStep(kTakenOut);
    };
    const auto atStand = [] {
        tutorial()->pause();
        select(stand);
        open(&GameSceneTouch::onTouchFurnitureStand);
        track(18);
    };
    runChapter(GuideTutorial::kRecipeCreate, kFirst[std::clamp(progress, 0, 7)], 14,
               {{1, {.row = 2, .part = 0}},
                {2, at(oven, {.row = 2, .part = 1, .offset = {0, 14}})},
                {3, at(oven, {.offset = {0, 14}, .completed = {this, atOven(12)}})},
                {6, at(oven, {.row = 2, .part = 3, .delay = 1.5f, .prepared = backToFloor})},
                {7, at(oven, {.completed = {this, lookInside}})},
                {10, at(oven, {.offset = {0, 14}, .delay = 2.5f, .prepared = backToFloor, .completed = {this, atOven(17)}})},
                {11, at(stand, {.row = 2, .part = 4, .offset = {0, 14}})},
                {12, at(stand, {.offset = {0, 14}, .completed = {this, atStand}})},
                {14, {.row = 2, .part = 5}}},
               rewardedEnd(8, 2, [] { track(20); }));
}

void UIMain::initStandTutorial(int progress) {
    runChapter(GuideTutorial::kStand, progress == 9 ? 13 : 1, 13,
               {{1, {.row = 3, .part = 0}},
                {2, {.row = 3, .part = 1}},
                {3, menuStep()},
                {4, decoShopStep()},
                {13, {.row = 3, .part = 4, .prepared = backToFloor, .completed = [] { track(23); }}}},
               rewardedEnd(10, 3));
}

void UIMain::initClerkHireTutorial(int progress) {
    const auto atWorkplace = [] {
        tutorial()->pause();
        select(freeWorkplace);
        open(&GameSceneTouch::onTouchFurnitureBaking);
        track(25);
    };
    runChapter(GuideTutorial::kClerkHire, progress == 11 ? 9 : 1, 9,
               {{1, {.row = 4, .part = 0}},
                {2, at(freeWorkplace, {.offset = {0, 14}, .completed = {this, atWorkplace}})},
                {9, {.row = 4, .part = 3, .prepared = backToFloor}}},
               rewardedEnd(12, 4));
}

void UIMain::initRecipeLearnTutorial(int progress) {
    const auto openBook = [] {
        if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartRecipe(false, 0, 0, false);
    };
    runChapter(GuideTutorial::kRecipeLearn, progress == 13 ? 11 : 1, 11,
               {{1, {.row = 5, .part = 0}},
                {2, {.row = 5, .part = 1}},
                {3, menuStep()},
                {4, menuItemStep(m_btnMenuItem[kRecipe], openBook)},
                {11, {.row = 5, .part = 4, .prepared = backToFloor}}},
               rewardedEnd(14, 5));
}

void UIMain::initDisplayTutorial(int progress) {
    runChapter(GuideTutorial::kDisplay, progress == 15 ? 13 : 1, 13,
               {{1, {.row = 6, .part = 0}},
                {2, {.row = 6, .part = 1}},
                {3, menuStep()},
                {4, decoShopStep()},
                {13, {.row = 6, .part = 4, .prepared = backToFloor}}},
               rewardedEnd(16, 6, [] { QuestBook::getInstance()->make_next_quest(true); }));
}

void UIMain::initKioskTutorial(int progress) {
    showHudForTutorial();
    const Plan toKiosk{.target = boxOf(m_btnKiosk.get()), .arrow = GuideTutorial::kRight, .completed = {this, [this] {
                                                                                                          tutorial()->pause();
                                                                                                          onClickKiosk();
                                                                                                      }}};
    // Whoever was there before goes straight back. Otherwise the screens bring step 8.
    const bool wasThere = progress == 17;
    runChapter(GuideTutorial::kKiosk, wasThere ? 8 : 1, 12,
               wasThere ? Steps{{8, toKiosk}}
                        : Steps{{1, {.row = 11, .part = 0}}, {2, {.row = 11, .part = 1}}, {3, toKiosk}},
               plainEnd(18));
}

void UIMain::initFournitureTutorial(int progress) {
    showHudForTutorial();
    const Plan toOrders{.target = boxOf(m_btnFourniture.get()), .arrow = GuideTutorial::kRight, .completed = {this, [this] {
                                                                                                                tutorial()->pause();
                                                                                                                onBtnFourniture();
                                                                                                            }}};
    const bool wasThere = progress == 19;
    runChapter(GuideTutorial::kOrders, wasThere ? 9 : 1, 14,
               wasThere ? Steps{{9, toOrders}}
                        : Steps{{1, {.row = 9, .part = 0}}, {2, {.row = 9, .part = 1}}, {3, toOrders}},
               plainEnd(-1));
}

// --- Mercenaries

void UIMain::initMercGachaTutorial(int progress) {
    showHudForTutorial();
    const bool wasThere = progress == 21;
    runChapter(GuideTutorial::kRecruit, wasThere ? 11 : 1, 16,
               wasThere ? Steps{{11, menuStep()}, {12, mercenaryStep()}}
                        : Steps{{1, {.row = 7, .part = 0}},
                                {2, {.row = 7, .part = 1}},
                                {3, menuStep()},
                                {4, mercenaryStep()}},
               plainEnd(-1));
}

void UIMain::initBattleZoneGuideTutorial(int progress) {
    showHudForTutorial();
    const bool wasThere = progress == 23;
    runChapter(GuideTutorial::kBattleZone, wasThere ? 14 : 1, 14,
               {{1, {.row = 8, .part = 0}},
                {2, {.row = 8, .part = 1}},
                {3, {.target = boxOf(m_btnWorldMap.get()), .arrow = GuideTutorial::kRight, .offset = {20, 0}, .completed = {this, &UIMain::onClickBattleZone}}},
                {14, {.row = 8, .part = 5, .prepared = backToFloor}}},
               plainEnd(wasThere ? 24 : -1));
}

void UIMain::initEquipmentEquipTutorial(int) {
    showHudForTutorial();
    runChapter(GuideTutorial::kEquipment, 1, 10,
               {{1, {.row = 12, .part = 0}}, {2, {.row = 12, .part = 1}}, {3, menuStep()}, {4, mercenaryStep()}},
               plainEnd(-1));
}

void UIMain::initPackCenterTutorial(int) {
    showHudForTutorial();
    runChapter(GuideTutorial::kPackCenter, 1, 13,
               {{1, {.row = 10, .part = 0}},
                {2, {.row = 10, .part = 1}},
                {3, {.row = 10, .part = 2}},
                {4, menuStep()},
                {5, decoShopStep()}},
               plainEnd(26));
}

void UIMain::initMercEnhanceTutorial(int) {
    showHudForTutorial();
    runChapter(GuideTutorial::kEnhance, 1, 10,
               {{1, {.row = 13, .part = 0}}, {2, {.row = 13, .part = 1}}, {3, menuStep()}, {4, mercenaryStep()}},
               plainEnd(-1));
}
