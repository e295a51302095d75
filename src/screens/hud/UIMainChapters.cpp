// Where each tutorial chapter points on the shop floor and its HUD, and where a player goes on who has broken it off.
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/quests/GuideTutorialHelper.h"
#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnituresManager.h"
#include "data/mercenary/MercenaryUpgradeTables.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/TaskMtrlManager.h"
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
#include "map/people/BakingManager.h"
#include "platform/TrackingSDK.h"
#include "scene/GameSceneTouch.h"
#include "screens/farm/UIFarm.h"
#include "screens/heroes/MercenaryManage.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/Cost.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/orders/OrderMaker.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"

using GuideTutorial::boxOf;
using GuideTutorial::Target;

namespace {

GuideTutorialManager* tutorial() { return GuideTutorialManager::getInstance(); }

void track(int step) { TrackingSDK::getInstance()->setAdjustStep(step); }

// --- Furniture to point at

template <class Fits>
Furniture* findPiece(Fits fits) {
    // Takes the first piece that fits on the floor in view, or null. A piece without a sprite is
    // passed over, so callers may use the sprite of what they get unchecked.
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
        // A stand stops fitting once something is on sale there. shownByShop reads a null from
        // here as goods displayed.
        return one && one->isMainFurniture() && one->state() == SaleState::empty;
    });
}
Furniture* freeWorkplace() {
    return findPiece([](const Furniture& piece) {
        const auto* works = dynamic_cast<const FurnitureFunc*>(&piece);
        // A workplace with a clerk has another key than -1, so after hiring, the search goes on to
        // the next free one or finds none.
        return works && piece.isMainFurniture() && CFurnitureUtil::isBakingFurniture(piece.getKind()) &&
               works->getClerkKey() == -1;
    });
}
Furniture* field() {
    return findPiece([](const Furniture& piece) { return piece.getKind() == kindField; });
}

using Find = Furniture* (*)();

// The piece is looked up again whenever the box is asked for, so the arrow follows a scrolled
// floor or a piece that has been replaced. While there is none, the box is an empty Rect.
GuideTutorial::Box boxOfPiece(Find find) {
    return {KivoUtility::getGameScenePtr(), [find] {
                const Furniture* piece = find();
                return piece ? KivoUtility::getRectInMap(piece->getM_sprite(), 0, 0) : Rect{};
            }};
}

// The touch handlers that open() calls take no argument; the selection on the map is what names
// the piece for them.
void select(Find find) {
    const Furniture* piece = find();
    if (!piece) return;
    CIsometricMap::sharedMap()->setM_isFurnitureSelected(true);
    CIsometricMap::sharedMap()->setM_selectedFurnitureID(piece->getM_objectID());
}

// Nobody can scroll the floor while an arrow points at something on it.
void bringIntoView(Find find) {
    // Spans x 60 to 580 and y 60 to 180. A piece whose middle is at (300, 200) lies outside and
    // makes the floor scroll; one at (300, 100) leaves it where it is.
    const Rect free{60, 60, 520, 120};  // between the main HUD's buttons, with room above for the arrow
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Furniture* piece = find();
    if (!floor || !piece || free.contains(boxOfPiece(find)().middle())) return;
    floor->moveMapAtMapObject(piece->getM_sprite(), 0, 15, 0);
}

// Joins the box for the arrow, what a touch does, and the scrolling that brings the piece into
// view. Without a second argument a touch does nothing more here, which suits steps that merely
// talk about the piece.
Target pieceAt(Find find, std::function<void()> touched = [] {}) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    return {boxOfPiece(find), {floor, std::move(touched)}, {floor, [find] { bringIntoView(find); }}};
}

// As if the player had tapped the piece.
void open(Find find, void (GameSceneTouch::*touched)()) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    // Has to come before the handler, which would otherwise work on whatever was selected earlier.
    select(find);
    if (floor && floor->getM_isGameSceneTouch()) (floor->getM_isGameSceneTouch()->*touched)();
}

// --- What the chapters ask for. Nothing else can be touched meanwhile, so nobody could get it then.

const CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// Once the crop is planted its price no longer matters. Before that he must be able to pay for it;
// a crop without data doesn't hold the chapter back.
bool hasSeed(int progress) {
    const TaskMtrlData* crop = TaskMtrlManager::getInstance()->getItemByTaskNum(UIFarm::kFirstCrop);
    return progress >= Learned::planted || !crop || Cost{currencyFrom0(crop->costType), crop->costValue}.canPay();
}

// Something to bake, and later on what came out of the oven.
bool hasBread(int progress) {
    // The cast gives null when there is no oven as well as when the piece is of another class, and
    // both pass below.
    const auto* machine = dynamic_cast<const CFurnitureMake*>(oven());
    const auto* bag = InventoryItemDataManager::getInstance();
    // This late stage needs the opposite of the first: finished goods in the bag, for the stand
    // that comes next.
    if (progress == Learned::breadTaken) return !bag->getInventoryList(InventoryItemData::kGoods).empty();
    if (!machine || progress > Learned::farm) return true;
    // Before baking, the oven's kind decides which recipes count, and the materials of the first
    // known one must be in the bag. A later recipe that he could bake instead is not considered.
    const auto known = RecipeManager::getInstance()->getListByKindJobForStore(
        BakingManager::getRecipeKindByFurKind(machine->getKind()), 0, 0, 0, 0);
    return !known.empty() && !bag->lacks(known.front()->materials);
}

// His level may allow no more of what he is given, or his shop be full.
bool hasRoomForGift() {
    constexpr int kBreadOven = 13, kBreadStand = 33;  // kinds of furniture
    // Both gift chapters share this check and initStandTutorial, so the running chapter tells
    // which piece is meant: 13 during kStand, otherwise 33.
    const int kind = tutorial()->isRunning(GuideTutorial::kStand) ? kBreadOven : kBreadStand;
    const auto* gift = FurnituresManager::getInstance()->findIf([=](const auto& one) { return one.kind == kind; });
    // Three things must hold: the kind exists in the table, its limit isn't reached, and the shop
    // can still take the piece's complexity.
    return gift && !CFurnitureUtil::isLimitForFuncFuniture(kind, 0) &&
           CFurnitureMng::sharedMng()->getCanInstFurCounterComplexity(gift->objectNum);
}

bool hasGoodsToOffer(int progress) {
    // After the offer the goods have left for the stall, so an empty bag mustn't stop him from
    // finishing.
    return progress >= Learned::offered || !InventoryItemDataManager::getInstance()->getInventoryList(true, 0).empty();
}

bool hasHeroToPlace(int progress) {
    // Before the draw he needs nobody, as the chapter itself brings one. After it, somebody must
    // still be without a place.
    return progress < Learned::heroDrawn || !heroes().getNonArrangedListForSwap().empty();
}

bool hasFighter(int progress) {
    const DungeonData* first = DungeonDataManager::getInstance()->getDungeonData(0, 1, 1);
    // Needs at least the energy that the first dungeon asks for: with an itemCount of 5, 4 is too
    // little and 5 is enough. Without the dungeon's data energy is no obstacle.
    const bool hasEnergy = !first || PlayerMoney::sharedData()->getM_AP() >= first->itemCount;
    return progress >= Learned::battleBegun || (WorldMapDataManager::getInstance()->hasCome() && hasEnergy &&
                                                !heroes().getInvenListForDaily({}, 0).empty());
}

// Somebody who can be used up for another one, and what that costs.
bool hasTeacher(int) {
    // The pupil himself is excluded from the search, since he can't be used up for his own sake.
    // The price hangs on both grades, and a pair without a row in the table costs nothing here.
    const sMERCENARY* pupil = MercenaryManage::pupil();
    if (!pupil) return false;
    const sMERCENARY* teacher =
        heroes().getNonArrangedNonUseMercFur({.except = pupil->localIndex, .expFood = true}).front();
    const auto* row = CMercenaryUpgradePointDataManager::Instance()->getData(pupil->grade, teacher->grade);
    return !row || Cost{Currency::gold, row->gold}.canPay();
}

// Else his own first order would be taken for the lesson's. An empty bag would cost him gems.
bool knowsOrders(int progress) {
    return FournitureMissionDataManager::getInstance()->isListed() &&
           (progress >= Learned::boxPacked || OrderMaker::canPupilPack());
}

bool needsNothing(int) { return true; }

// --- What he has begun by himself. A lesson could only lead him around in it, so he needs none.

// The first order is his own, and rests or asks for what he hasn't got.
bool hasOwnOrder() {
    const auto* orders = FournitureMissionDataManager::getInstance();
    // An order that is merely offered, or less, can still serve the lesson.
    if (orders->getMissionState(0) <= FournitureMissionData::kOffered) return false;
    const FournitureSubMissionData* box = orders->getSubMissionData(0, 0);
    // Begun, but with an open first box whose goods are all there, it can serve too. A missing
    // box, a closed one or one short of goods makes it his own.
    return !box || !box->isOpen() || !box->isCovered();
}

bool hasFullStall() {
    const auto* stall = MarketItemDataManager::getInstance();
    const auto& places = stall->getMarketList();
    // The list may be that of somebody else's stall, and an empty list tells nothing about places,
    // so neither counts as full.
    return stall->isOwn && !places.empty() &&
           std::ranges::find(places, MarketItemData::kEmpty, &MarketItemData::state) == places.end();
}

bool hasSentSomebodyOut() {
    const auto* map = WorldMapDataManager::getInstance();
    return std::ranges::any_of(map->getDungeonDataList(),
                               [=](const DungeonData& one) { return map->isDungeonAttackProgress(one.id); });
}

// The cases name what was learned last, but the answer is about the chapter that follows. At
// Learned::bread, for instance, level 4 is enough to have that next chapter skipped.
bool isKnown(int progress) {
    constexpr int kNeedsNoOven = 4, kTaughtTheRest = 9;
    const int level = PlayerMoney::sharedData()->getM_level();
    switch (progress) {
        case Learned::bread: return level >= kNeedsNoOven;
        case Learned::stand: return hasFullStall();
        case Learned::stall: return hasOwnOrder();
        // Here the level alone isn't enough: somebody must have a place and nobody be waiting for
        // one. With one still waiting, the chapter has something to show and is taught.
        case Learned::heroDrawn:
            return level >= kTaughtTheRest && !heroes().getArrangedList().empty() &&
                   heroes().getNonArrangedListForSwap().empty();
        case Learned::recruiting: return hasSentSomebodyOut();
        default: return false;
    }
}

// How far his shop shows that he is. What he did last may be booked, and not written down as learned: the game may have
// ended in between.
int shownByShop(int progress) {
    // A missing field or oven ends up as null and reads as not growing or not baking, the same as
    // one that stands idle.
    const auto* soil = dynamic_cast<const CFurnitureHarvest*>(field());
    const auto* machine = dynamic_cast<const CFurnitureMake*>(oven());
    const bool grows = soil && soil->getTaskData(), bakes = machine && machine->getRcpId() > 0;
    // Goes forward or stays, never back. At Learned::planted a field where nothing grows means
    // harvested; at Learned::farm a busy oven means baking.
    switch (progress) {
        case 0: return grows ? Learned::planted : progress;
        case Learned::planted: return grows ? progress : Learned::harvested;
        case Learned::farm: return bakes ? Learned::baking : progress;
        case Learned::baking:
        // Both stages end in the same way: an oven without a recipe means that the bread is out,
        // whether or not it was hurried.
        case Learned::hurried: return bakes ? progress : Learned::breadTaken;
        // stand() finds empty stands alone, so none found is taken as the bread being on display.
        case Learned::breadTaken: return stand() ? progress : Learned::displayed;
        default: return progress;
    }
}

}  // namespace

const std::vector<UIMain::Chapter>& UIMain::chapters() {
    using namespace GuideTutorial;
    // Each row holds a chapter's type, the method that sets up its targets, and the check whether
    // he has what it takes at his present progress. kStand and kDisplay need nothing, because
    // initStandTutorial itself goes to the farewell when the gift has no room.
    static const std::vector<Chapter> all{{kFarm, &UIMain::initFarmTutorial, hasSeed},
                                          {kRecipeCreate, &UIMain::initRecipeCreateTutorial, hasBread},
                                          {kStand, &UIMain::initStandTutorial, needsNothing},
                                          {kClerkHire, &UIMain::initClerkHireTutorial, needsNothing},
                                          {kRecipeLearn, &UIMain::initRecipeLearnTutorial, needsNothing},
                                          {kDisplay, &UIMain::initDisplayTutorial, needsNothing},
                                          {kKiosk, &UIMain::initKioskTutorial, hasGoodsToOffer},
                                          {kOrders, &UIMain::initFournitureTutorial, knowsOrders},
                                          {kRecruit, &UIMain::initMercGachaTutorial, hasHeroToPlace},
                                          {kBattleZone, &UIMain::initBattleZoneGuideTutorial, hasFighter},
                                          {kEquipment, &UIMain::initEquipmentEquipTutorial, needsNothing},
                                          {kPackCenter, &UIMain::initPackCenterTutorial, needsNothing},
                                          {kEnhance, &UIMain::initMercEnhanceTutorial, hasTeacher}};
    return all;
}

// Repeats until neither the shop nor the player's own doings move the progress on, because one
// jump may make the next possible. From 0 with a crop growing, the first pass writes
// Learned::planted; the second finds it still growing and returns that.
int UIMain::learnedSoFar() {
    auto* learned = GuideTutorialHelper::getInstance();
    learned->init();
    for (;;) {
        const int progress = learned->getProgressStep();
        // A chapter he needs no more is passed over whole, by taking the progress that stands at
        // its end. Otherwise the shop is asked for single steps within a chapter.
        const int done =
            isKnown(progress) ? GuideTutorial::chapterOf(chapterAfter(progress)->type).learned : shownByShop(progress);
        if (done == progress) return progress;
        // The loop reads the progress afresh at its top, so what is found has to be written down
        // before the next pass.
        learned->setProgressStep(done, 0);
    }
}

// --- Ways that several chapters take

Target UIMain::inMenu(engine::Button* item, std::function<void()> open) {
    // Closing the menu belongs to the touch, so callers hand over just what their item opens.
    return {boxOf(item), {this, [this, open] {
                              open();
                              closeMenu();
                          }}};
}

// Works for any chapter whose steps include openMenu and openHeroes. The caller chooses the step
// that follows in the hub, so that a resumed chapter can land further on than a new one.
template <class Step>
void UIMain::leadToHeroes(Step next) {
    tutorial()->setObject(Step::openMenu, {boxOf(m_btnMenu.get()), {this, &UIMain::onClickMenu}});
    tutorial()->setObject(Step::openHeroes, inMenu(m_btnMenuMercenary, [next] {
                              KivoSendDataMercenary::sendDataMercenaryRantalList(1, -1);  // the answer opens their hub
                              tutorial()->setStep(next);
                          }));
}

// No argument tells the compiler which steps are meant, so callers have to name the type. It must
// have openMenu and openShop.
template <class Step>
void UIMain::leadToDecoShop() {
    tutorial()->setObject(Step::openMenu, {boxOf(m_btnMenu.get()), {this, &UIMain::onClickMenu}});
    tutorial()->setObject(Step::openShop, inMenu(m_btnMenuItem[kDecoShop], [this] {
                              // The floor has to change before the shop opens, or it would open
                              // for the floor he was on.
                              FloorChange(0);  // the tabs that are taught are only there
                              ProcessBtnShopDeco(-1);
                          }));
}

// --- The shop

void UIMain::initFarmTutorial(int progress) {
    using Step = GuideTutorial::FarmStep;
    track(2);
    // The same button serves a new chapter and a resumed one. With a crop already in the ground,
    // he mustn't be asked to tap the field for planting again.
    const auto toFarm = [this, progress] {
        onBtnAreaChange();
        if (progress == Learned::planted) tutorial()->setStep(Step::tapGrowingField);  // it grows already
    };
    // Unlike bringIntoView, this moves the floor even when the field is already in view, and it
    // selects the field as well.
    const auto look = [] {
        GameScene* floor = KivoUtility::getGameScenePtr();
        if (const Furniture* piece = field(); piece && floor) floor->moveMapAtMapObject(piece->getM_sprite(), 0, 15, 0);
        select(field);
    };
    const auto showTime = [] {
        GameScene* floor = KivoUtility::getGameScenePtr();
        auto* piece = dynamic_cast<CFurnitureHarvest*>(field());
        // Shifts the panel's point 23 to the left of the field's middle: from x 300 to 277.
        constexpr Point kAside{-23, 0};            // the panel stands beside the farmer, and here is none
        if (floor && piece)
            floor->openFarmRemainTime(boxOfPiece(field)().middle() + kAside, piece);  // a lesson's lies on no map
    };
    tutorial()->setObject(Step::goToFarm, {boxOf(m_btnFarm.get()), {this, toFarm}});
    tutorial()->setObject(Step::tapField, pieceAt(field, [] { open(field, &GameSceneTouch::onTouchFurnitureField); }));
    tutorial()->setObject(Step::tapGrowingField, {boxOfPiece(field), {this, showTime}, {this, look}});
    tutorial()->setObject(Step::goHome, {boxOf(m_btnZuna.get()), {this, [this] { onBtnAreaChange(); }}});
    // What the server refuses there is taught again.
    const bool isThere = PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm;
    // On the farm already, he has no use for the step that leads there and begins with the field.
    if (progress < Learned::planted && isThere) tutorial()->setStep(Step::seeField);
    // Away from the farm he is sent there first, and toFarm then sets tapGrowingField. On the farm
    // he gets that step at once.
    if (progress == Learned::planted) tutorial()->setStep(isThere ? Step::tapGrowingField : Step::goToFarm);
    if (progress == Learned::harvested) tutorial()->setStep(Step::farewell);
}

void UIMain::initRecipeCreateTutorial(int progress) {
    using Step = GuideTutorial::RecipeCreateStep;
    const auto openOven = [] { open(oven, &GameSceneTouch::onTouchFurnitureBaking); };
    // The oven is the target of five steps, but only three of them open it when touched. The other
    // two merely point at it.
    tutorial()->setObject(Step::seeOven, pieceAt(oven));
    tutorial()->setObject(Step::openOven, pieceAt(oven, openOven));
    tutorial()->setObject(Step::hearItBakes, pieceAt(oven));
    tutorial()->setObject(Step::openBusyOven, pieceAt(oven, openOven));
    tutorial()->setObject(Step::takeBread, pieceAt(oven, openOven));
    tutorial()->setObject(Step::hearAboutStand, pieceAt(stand));
    // Needs an empty stand. When the last one has been filled, the search finds nothing, and
    // neither the box nor the touch has a piece to work with.
    tutorial()->setObject(Step::openStand, pieceAt(stand, [] { open(stand, &GameSceneTouch::onTouchFurnitureStand); }));
    // Picks up a chapter that was broken off, after the targets are set so that the step has its
    // own at hand. A progress not listed here leaves the chapter at its beginning.
    switch (progress) {
        case Learned::baking: return tutorial()->setStep(Step::hearItBakes);
        case Learned::hurried: return tutorial()->setStep(Step::takeBread);
        case Learned::breadTaken: return tutorial()->setStep(Step::hearAboutStand);
        case Learned::displayed: return tutorial()->setStep(Step::farewell);
    }
}

// Whoever has filled his shop by himself knows how, and only gets his reward.
void UIMain::initStandTutorial(int progress) {
    using Step = GuideTutorial::StandStep;
    leadToDecoShop<Step>();
    // Serves two chapters, hence both purchases. A gift already bought or without room in the shop
    // leads past the buying to the farewell.
    if (progress == Learned::ovenBought || progress == Learned::standBought || !hasRoomForGift())
        tutorial()->setStep(Step::farewell);
}

void UIMain::initClerkHireTutorial(int progress) {
    using Step = GuideTutorial::ClerkStep;
    // The workplace is searched for again at the touch, so the one that opens is free at that
    // moment.
    tutorial()->setObject(Step::openWorkplace,
                          pieceAt(freeWorkplace, [] { open(freeWorkplace, &GameSceneTouch::onTouchFurnitureBaking); }));
    if (progress == Learned::clerkHired) tutorial()->setStep(Step::farewell);
}

void UIMain::initRecipeLearnTutorial(int progress) {
    using Step = GuideTutorial::RecipeLearnStep;
    tutorial()->setObject(Step::openMenu, {boxOf(m_btnMenu.get()), {this, &UIMain::onClickMenu}});
    tutorial()->setObject(Step::openBook, inMenu(m_btnMenuItem[kRecipe], [] {
                              if (GameScene* floor = KivoUtility::getGameScenePtr())
                                  floor->onStartRecipe(false, 0, 0, false);
                          }));
    // Nothing is left to do once the recipe is learned, so the way through the menu is skipped.
    if (progress == Learned::recipeLearned) tutorial()->setStep(Step::farewell);
}

// Display runs on the steps of StandStep too. Which gift is meant comes from the running chapter,
// in hasRoomForGift, so nothing needs to be passed on.
void UIMain::initDisplayTutorial(int progress) { initStandTutorial(progress); }

// Whoever was there before goes straight back to where he was.
void UIMain::initKioskTutorial(int progress) {
    using Step = GuideTutorial::KioskStep;
    const bool wasThere = progress == Learned::offered;
    tutorial()->setObject(Step::openStall, {boxOf(m_btnKiosk.get()), {this, [this, wasThere] {
                                                onClickKiosk();
                                                // Replaces the usual next step: a newcomer is shown
                                                // the places, while one who has already made his
                                                // offer is shown that.
                                                tutorial()->setStep(wasThere ? Step::seeOffer : Step::seePlaces);
                                            }}});
    // The stall's screen isn't open after a break, so even then he starts with its button, and the
    // touch takes him to the later step.
    if (wasThere) tutorial()->setStep(Step::openStall);
}

void UIMain::initFournitureTutorial(int progress) {
    using Step = GuideTutorial::FournitureStep;
    // Taken once, when the chapter is set up, and copied into the touch. Progress made afterwards
    // doesn't change where this button leads.
    const bool wasThere = progress == Learned::boxPacked;
    tutorial()->setObject(Step::openOrders, {boxOf(m_btnFourniture.get()), {this, [this, wasThere] {
                                                 onBtnFourniture();
                                                 tutorial()->setStep(wasThere ? Step::hearAllIsPacked
                                                                              : Step::seeOrders);
                                             }}});
    // As with the stall, the orders have to be opened again before he can hear that all is packed.
    if (wasThere) tutorial()->setStep(Step::openOrders);
}

// --- Mercenaries

void UIMain::initMercGachaTutorial(int progress) {
    using Step = GuideTutorial::MercGachaStep;
    const bool wasThere = progress == Learned::heroDrawn;
    // The target for the hub carries the later step from the start: whoever has drawn his hero
    // goes on with the places and doesn't draw again.
    leadToHeroes(wasThere ? Step::hearAboutPlaces : Step::seeHeroes);
    // The hub is reached through the menu, so a resumed chapter begins there.
    if (wasThere) tutorial()->setStep(Step::openMenu);
}

void UIMain::initBattleZoneGuideTutorial(int progress) {
    using Step = GuideTutorial::BattleZoneStep;
    tutorial()->setObject(Step::openMap, {boxOf(m_btnWorldMap.get()), {this, &UIMain::onClickBattleZone}});
    // With the battle begun he isn't sent to the map again, which could cost him energy a second
    // time.
    if (progress == Learned::battleBegun) tutorial()->setStep(Step::farewell);
}

// Takes no notice of the progress: a chapter broken off here begins again with the menu. The same
// goes for the two below.
void UIMain::initEquipmentEquipTutorial(int) { leadToHeroes(GuideTutorial::EquipmentEquipStep::seeHeroes); }

// With no step set here, the way through the menu to the decoration shop is taken again after a
// break.
void UIMain::initPackCenterTutorial(int) { leadToDecoShop<GuideTutorial::PackCenterStep>(); }

// Whether there is a pupil, and somebody to use up for him, is settled by hasTeacher in the table
// of chapters, so it isn't asked again here.
void UIMain::initMercEnhanceTutorial(int) { leadToHeroes(GuideTutorial::MercEnhanceStep::seeHeroes); }
