// What a tap on a piece of furniture does.
#include "commands/friends/KivoSendDataSocial.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/recipes/KivoSendDataStand.h"
#include "commands/staff/KivoSendDataSis.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/InstanceManager.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelRewardManager.h"
#include "data/quests/QuestKind.h"
#include "data/staff/NpcManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureTrain.h"
#include "map/icons/CIconFurnitureSISMng.h"
#include "map/people/BakingManager.h"
#include "scene/GameSceneTouch.h"
#include "screens/farm/UIFarm.h"
#include "screens/farm/UILaboratory.h"
#include "screens/heroes/PopupMercenaryTask.h"
#include "screens/heroes/PopupMercenaryTaskState.h"
#include "screens/recipes/PopupRecipeCreateState.h"
#include "screens/staff/PopupAlbaState.h"
#include "screens/staff/UIEmployees.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

constexpr int kLaboratoryLevel = 25;
constexpr int kCareTaps = 3;                       // on one visit

PlayerMoney& player() { return *PlayerMoney::sharedData(); }

}  // namespace

// The selected piece may be one part of a larger one, so its main piece is what gets cast. The
// result is null when nothing is selected or when the main piece is of another type, and callers
// must test for both at once.
template <class T>
T* GameSceneTouch::selected() const {
    Furniture* piece = CFurnitureMng::sharedMng()->getSelectedFurniture();
    return dynamic_cast<T*>(piece ? piece->mainPiece() : nullptr);
}

// Shows the gold and experience rising from the piece and books both with PlayerEarnings. A piece
// without a sprite leaves early, so nothing is shown and nothing is booked.
void GameSceneTouch::dropReward(const Furniture& from, int gold, int exp) {
    if (!from.getM_sprite()) return;
    // One kFloorHeight is added for each floor, so on floor 2 the effect starts at the sprite's
    // position plus 2 * kFloorHeight - 5.
    const Point at = from.getM_sprite()->position() +
                     Point{0, CIsometricMap::kFloorHeight * static_cast<float>(from.getM_floor()) - 5};
    auto* effects = EffectManager::sharedMng();
    if (gold > 0) effects->addEffectActionGold(m_scene, gold, at);
    if (exp > 0) effects->addEffectActionExp(m_scene, exp, at, {0, 8});
    // The effects are skipped for amounts of zero, but the booking gets both numbers as they came,
    // so a gold-only reward is saved with 0 experience.
    PlayerEarnings::sharedData()->saveSaveActivity(gold, exp);
}

// --- Production and sale

void GameSceneTouch::onTouchFurnitureStand() {
    // On a visit the care tap goes first. If it has nothing to do, the tap goes on to select the
    // stand, unlike baking machines and counters, where a visitor's tap ends with the care.
    if (isVisiting() && touchFriendCare()) return;
    if (auto* stand = selected<FurnitureFunc>()) stand->selectFurniture();
}

// What the tap means follows from the state of the machine: choose a recipe, find a clerk, look at
// the progress or take what is ready.
void GameSceneTouch::onTouchFurnitureBaking() {
    if (isVisiting()) return void(touchFriendCare());
    auto* machine = selected<CFurnitureMake>();
    if (!machine) return;
    // It matters only in the ready state, where it skips the check for space and is passed on with
    // the command.
    const bool isTutorial = GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kRecipeCreate);
    switch (machine->getMakeState()) {
        case eRCP_MAKE_FUR_STATE::noRecipe:
            m_scene->onStartRecipeCreate(machine, BakingManager::getRecipeKindByFurKind(machine->getKind()));
            break;
        case eRCP_MAKE_FUR_STATE::noClerk:
            openEmployees(BakingManager::getJobTypeByFurKind(machine->getKind()), machine->getKeyForDB());
            break;
        case eRCP_MAKE_FUR_STATE::firstHalf:
        case eRCP_MAKE_FUR_STATE::secondHalf:
            openPopup(new PopupRecipeCreateState(machine), {.tag = Tag::making});
            break;
        case eRCP_MAKE_FUR_STATE::ready:
            // The check for space must come before the command: when the batch does not fit, the
            // alert ends the tap and no request to take it is sent.
            if (!isTutorial && !InventoryItemDataManager::getInstance()->checkCanRecipeTake(machine->getRcpId(),
                                                                                           machine->getMakeCnt()))
                return CommonAlertPopupHelper::showNoSpaceMtrlInventory(nullptr, Z::top);
            KivoSendDataStand::callFuncRecipeTake(
                machine->getKeyForDB(), machine->getM_objectID(),
                ClerkInven::getInstance()->getClerkBuffRate(NpcWorkSkillData::kMoreExp, machine->getClerkKey()),
                isTutorial);
            break;
        default: break;
    }
}

// The tap does something only while the counter has no cashier; in its other states it is left
// alone.
void GameSceneTouch::onTouchFurnitureCounter() {
    if (isVisiting()) return void(touchFriendCare());
    const auto* counter = selected<CFurniturePos>();
    if (counter && counter->getCounterState() == eCOUNTER_FUR_STATE::noCashier)
        openEmployees(jobCashier, counter->getKeyForDB());
}

// Somebody for this job: first one who is at home, then one who can be hired.
void GameSceneTouch::openEmployees(int job, int furnitureKey) {
    const ClerkData* idle = ClerkInven::getInstance()->getClerkDataCanPutIn(job);
    // The NpcManager is asked only if no clerk is idle, so a new one is never proposed while one
    // of the player's own could do the job.
    const NpcData* person = idle ? nullptr : NpcManager::getInstance()->getNpcDataCanHire(player().getM_level(), job);
    if (person) return m_scene->onStartEmployee(employeesToHire, person->npcId, furnitureKey);
    // Reached with an idle clerk or with nobody at all. In the second case the page of hired staff
    // still opens, with kNobody in place of an id.
    m_scene->onStartEmployee(employeesHired, idle ? idle->m_npcId : UIEmployees::kNobody, furnitureKey);
}

// --- Chairs and tables

void GameSceneTouch::onTouchFurnitureSofa() {
    auto* chair = selected<CFurnitureSofa>();
    // Only a messed-up chair pays, so taps on a tidy one neither drop gold nor count for the
    // quest.
    if (!chair || !chair->isMessedUp()) return;
    chair->arrangeChair();
    dropReward(*chair, KivoRuleData::sharedData()->m_chair_theorem, 0);
    news::tell(Deed{questTidyChair});
}

void GameSceneTouch::onTouchFurnitureTable() {
    auto* table = selected<CFurnitureTable>();
    if (!table) return;
    // Without a reward icon the tap can at most put away the icon of a formed party; the table is
    // not cleared.
    if (!table->isRewardShown()) {
        if (table->m_isPartyFormed) table->hidePartyIcon();
        return;
    }
    // A level without a row in the table costs only the reward: the icon still goes and all seats
    // are still arranged.
    if (const LevelRewardData* row = LevelRewardManager::getInstance()->getCurrentLevelData(player().getM_level()))
        dropReward(*table, row->partyGold, row->partyExp);
    table->hideRewardIcon();
    table->arrangeTable(CFurnitureTable::kAllSeats);
    // A table tidied at a friend's still pays, but it is not reported as a deed for the quests.
    if (!isVisiting()) news::tell(Deed{questTidyTable});
}

// --- Shops in the shop, play zones and training

void GameSceneTouch::onTouchFurnitureSis() {
    auto* piece = selected<CFurnitureSIS>();
    if (!piece) return;
    // A piece with nothing to collect opens its window on visits too, while collecting is left to
    // the owner.
    if (!piece->m_isCollectable)
        m_scene->onStartShopInShop(piece);
    else if (!isVisiting())
        KivoSendDataSis::callSisCollect(piece->getKeyForDB(), piece->getM_objectID());
}

void GameSceneTouch::onTouchFurniturePlayZone() {
    auto* zone = selected<CFurniturePlayZone>();
    if (!zone || isVisiting()) return;
    // While the zone is collecting, the tap goes to the piece itself; in every other state the
    // popup shows how it stands.
    if (zone->m_state == PlayZoneState::collecting)
        zone->selectFurniture();
    else
        openPopup(new PopupAlbaState(zone), {.tag = Tag::playZone});
}

void GameSceneTouch::onTouchFurnitureFire() {
    auto* piece = selected<CFurniturePickup>();
    // Only a burning piece passes. Since the next line changes m_fire, a second tap stops here and
    // does not ask for the icon's removal again.
    if (!piece || piece->m_fire != CFurniturePickup::kBurning) return;
    piece->m_fire = CFurniturePickup::kPutOut;
    CIconFurnitureSISMng::sharedMng()->removeIconFire(piece->getM_objectID());
}

void GameSceneTouch::onTouchFurnitureTrain() {
    auto* piece = selected<CFurnitureTrain>();
    if (!piece || isVisiting()) return;
    switch (piece->getTrainState()) {
        case eTRAIN_FUR_STATE::done: KivoSendDataMercenary::sendDataMercenaryTrainEnd(piece->getKeyForDB()); break;
        case eTRAIN_FUR_STATE::training: {
            // The piece knows its mercenary only by local id, so the record for the popup is
            // looked up here.
            const int mercenary = piece->getMercenaryLocalId();
            openPopup(new PopupMercenaryTaskState(
                          CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(mercenary), piece),
                      {.tag = Tag::mercenaryTaskState, .z = Z::screen});
            break;
        }
        case eTRAIN_FUR_STATE::free:
            openPopup(new PopupMercenaryTask(piece), {.tag = Tag::mercenaryTask, .z = Z::screen});
            break;
        default: break;
    }
}

// --- Laboratory and farm

void GameSceneTouch::onTouchFurnitureOrderBoard() {
    // A UILaboratory already registered with the InstanceManager ends the tap, so a second one is
    // not opened on top of it.
    if (isVisiting() || InstanceManager::getInstance()->getItem("UILaboratory")) return;
    // At level 24 the player gets a message that names level 25; at 25 the laboratory opens.
    if (player().getM_level() < kLaboratoryLevel) return tell(textOf("SCRIPT_RESEARCH_ORDER_17", kLaboratoryLevel));
    openPopup(new UILaboratory, {.tag = Tag::laboratory, .z = Z::screen});
}

void GameSceneTouch::onTouchFurnitureField() {
    auto* field = selected<CFurnitureField>();
    if (!field || isVisiting()) return;
    const bool isFirst = GuideTutorialManager::getInstance()->getIsRun() && player().getM_level() == 1;
    // A field that is still unset would fail the check below. In the tutorial at level 1 it is
    // made empty here, so that the first tap can open the farm window.
    if (isFirst && field->getMakeState() == eHARVEST_FUR_STATE::unset) field->setMakeState(eHARVEST_FUR_STATE::empty);
    if (field->getMakeState() != eHARVEST_FUR_STATE::empty) return;
    m_scene->closeFarmRemainTime();  // of what grows elsewhere
    UIFarm::open();
    m_scene->moveMapAtMapObject(field->getM_sprite(), 0, 15, 0.25f);
}

// --- At a friend's

bool GameSceneTouch::touchFriendCare() {
    auto* furniture = CFurnitureMng::sharedMng();
    const Furniture* piece = furniture->getSelectedFurniture();
    const int taps = PlayerVisit::sharedData()->getM_friendCareTouchCnt();
    // The order of the tests matters: the piece must be known to exist before its id is used to
    // ask for the balloon. False tells the caller that the tap was not used for care.
    if (!isVisiting() || taps >= kCareTaps || !piece || !furniture->isShowBalloon(piece->getM_objectID()))
        return false;
    // The rate is the chance of getting nothing: with a rate of 30, a roll of 29 drops no gold and
    // a roll of 30 does. The balloon goes and the tap counts in both cases.
    if (randomPercent() >= KivoRuleData::sharedData()->m_Care_MapDrop_Rate)
        dropReward(*piece, LevelRewardManager::getInstance()->getCareReward(player().getM_level()), 0);
    furniture->removeBalloon(piece->getM_objectID());
    // Sent with the first care tap of a visit only, so it must be tested against the count from
    // before this tap.
    if (taps == 0) KivoSendDataSocial::callAllCleanFriendShop();
    PlayerVisit::sharedData()->setM_friendCareTouchCnt(taps + 1);
    // With taps at 2, this is the third one: the count becomes 3, the remaining care balloons go,
    // and later taps fail the check at the top.
    if (taps + 1 >= kCareTaps) furniture->removeCareBalloon();
    news::tell(Deed{questTouchCare});
    return true;
}
