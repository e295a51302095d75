/*
 * Applies the server's answers about riders to RiderInven, the player's money and his bag, and
 * then brings the map up to date if one is open. A key leads to a rider in both places:
 * getInvenRiderByDBKey finds his record, figureOf his character. What an answer does not repeat,
 * such as the key, is read from asked(), the echo that KivoSendDataRider passed along. Records are
 * changed before the map and the news, so that both work from the new state.
 */
#include "commands/farm/KivoCallBackRider.h"

#include "commands/KivoCallBack.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/riders/RiderDataManager.h"
#include "engine/Random.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectManager.h"
#include "map/icons/CIconCollecting.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/riders/RiderInven.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/LowSheet.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kThanks = 49;  // a balloon

RiderInven& riders() { return *RiderInven::getInstance(); }

// Works on a record that is already there, so it has to follow riders().add; an unknown key is
// passed over.
void markHired(int key) {
    if (InvenRiderInfo* rider = riders().getInvenRiderByDBKey(key)) rider->isHired = true;
}

// Who shows the rider on the map; null without one.
GCharacter* figureOf(const GameScene& floor, int rider) {
    // A figure's chain index is compared with the rider's key, and the first match wins. The
    // manager's list holds the figure; the caller gets a bare pointer for use at once.
    for (const Ptr<GCharacter>& one : floor.getM_charManager()->getM_charInstance())
        if (one->getChainIndex() == rider) return one;
    return nullptr;
}

// What a task brings drops into the middle of the window, wherever the map is.
Point dropPoint() { return CIsometricMap::sharedMap()->getMapPosFromScrPos({300, 100}, 0).point(); }

void showMaterial(GameScene& floor, Row reward) {
    constexpr int kMaterial = 1;
    constexpr Point kBeside{15, 0};
    // The material's number is in the reward's second column; zero or less shows nothing.
    if (const int material = reward.integer(kMaterial); material > 0)
        EffectManager::sharedMng()->addEffectActionLicMtrl(&floor, material, dropPoint() + kBeside, {}, kindNone);
}

// He was called back for cash.
void payAtOnce(GameScene& floor, int64_t gold, int64_t exp) {
    // These are effects for the eye: they start from the drop point instead of the figure, and an
    // amount of zero gets none. The clerks are made anew before the news is told.
    auto* effects = EffectManager::sharedMng();
    if (gold > 0) effects->addEffectActionGold(&floor, static_cast<int>(gold), dropPoint());
    if (exp > 0) effects->addEffectActionExp(&floor, static_cast<int>(exp), dropPoint());
    floor.chainclerkCreate();
    news::tell(RiderCalledBack{});
}

// His bubble was tapped.
void payFromBubble(const GameScene& floor, GCharacter& figure) {
    constexpr int kIdle[] = {285, 290, 295};
    if (auto* bubble = floor.getM_charManager()->getIconWithTargetChar(&figure)) bubble->callBackCollecting();
    // The bounds 0 and 2 go with the three entries of kIdle; a longer or shorter list needs them
    // changed too.
    const int action = kIdle[engine::randomBetween(0, 2)];
    figure.getM_kivoCharacter()->setAnimation(action, 1, CkivoCharacter::kEndless, false, false);
}

}  // namespace

void KivoCallBackRider::processForRiderList(Row list) {
    enum { kKey, kNumber, kPlaced, kTask, kTaskEnd, kGold, kExp };
    // The placed column has more than two states: 1 adds the rider as on the map, 2 adds him as
    // off the map but marks him as hired, and another value adds him as off the map without that
    // mark.
    constexpr int kRests = 2;
    if (!list.isList()) return;
    // The list replaces everything known, so a rider who is missing from it is gone afterwards.
    // Something that is no list has already been turned away and clears nothing.
    riders().listClear();
    for (Row row : list) {
        // A row without a key is skipped, as no later answer could find its rider.
        if (row.number(kKey, -1) == -1) continue;
        riders().add(row.integer(kKey), row.integer(kNumber), row.number(kPlaced) == 1, row.integer(kTask),
                     row.number(kTaskEnd), row.integer(kGold), row.integer(kExp));
        if (row.number(kPlaced) == kRests) markHired(row.integer(kKey));
    }
}

void KivoCallBackRider::callBackRiderInfo(CommonMap reply) {
    if (reply->ok()) processForRiderList(reply->data());
}

void KivoCallBackRider::callBackRiderOpen(CommonMap reply) {
    if (!reply->ok()) return;
    // callRiderOpen passes the bare key as its echo, hence asInteger; the requests that pass
    // braces are read by place.
    const int key = reply->asked().asInteger(-1);
    riders().setOnMapState(key, true);
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (GCharacter* figure = floor ? figureOf(*floor, key) : nullptr) {
        // The old balloon goes first, so that the thanks take its place.
        figure->removeStateBalloon();
        floor->AddStateBalloonWithKind(kThanks, figure, true, -1, false, 0, -1);
    }
    lowerSheet(*CommonAlertPopup::create()
                    ->setMessageKey("DESC_POPUP_RIDER_MENT_11", {0.5f, 0.55f})
                    ->show(nullptr, Z::top - 1));
    KivoCallBack::updateUserData(reply);
}

// --- The player's riders

void KivoCallBackRider::callBackRiderBuy(CommonMap reply) {
    enum { kKey, kNumber, kGold, kCash };
    const Row data = reply->data();
    // An ok answer with no columns is ignored as well; otherwise a rider would be added from
    // missing numbers.
    if (!reply->ok() || data.size() == 0) return;
    const int number = data.integer(kNumber);
    riders().add(data.integer(kKey), number, false, 0, 0, 0, 0);
    // Only after add, since the record is looked up by its key.
    markHired(data.integer(kKey));
    PlayerMoney& player = *PlayerMoney::sharedData();
    // The answer names what was paid, not what is left, so it is subtracted here. A price in one
    // currency leaves the other column at zero, and that one is passed over.
    if (const int64_t gold = data.number(kGold); gold > 0) player.reduceGold(gold);
    if (const int64_t cash = data.number(kCash); cash > 0) player.reduceCash(static_cast<int>(cash));
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->chainclerkCreate();
    news::tell(RiderBought{number});
}

void KivoCallBackRider::callBackRiderSell(CommonMap reply) {
    if (!reply->ok()) return;
    // The record goes before the clerks are made anew, so that they are built without him.
    riders().removeRiderByDBKey(reply->asked().integer(0, -1));
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->chainclerkCreate();
    news::tell(RiderSold{});
}

void KivoCallBackRider::callBackRiderPlace(CommonMap reply) {
    const Row echo = reply->asked();
    const int key = echo.integer(0, -1);
    // The refusal names the rider, so it needs his record; for an unknown key nothing is shown.
    // His place stays as it was, because it is set only further down.
    if (!reply->ok()) {
        if (const InvenRiderInfo* rider = riders().getInvenRiderByDBKey(key))
            tell(textOf("RIDER_NOT_HIRED", rider->rider->name));
        return;
    }
    // The new place comes from the echo of the request, {key, onMap}, not from the answer: an
    // onMap of 1 puts him on the map, 0 takes him off.
    riders().setOnMapState(key, echo.number(1) == 1);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) {
        floor->riderCreate();
        floor->chainclerkCreate();
    }
    news::tell(RiderPlaced{key});
}

// --- Their tasks

void KivoCallBackRider::callBackRiderTaskSet(CommonMap reply) {
    enum { kTaskEnd, kGold, kExp, kInventory };
    constexpr int kLacksMaterials = 403;
    // Must stay ahead of the general check, which would show this refusal as a bare error code.
    if (reply->code() == kLacksMaterials) return void(tell(textOf("POPUP_INVEN_TEXT_01")));
    if (!reply->ok()) return engine::showMessageBox(MakeStr("Error Code : %d", reply->code()), "Notice");
    const Row data = reply->data(), echo = reply->asked();
    InventoryItemDataManager::getInstance()->sync(data.row(kInventory));
    // The echo has the order of callRiderTaskSet, the task first and then the key, unlike the
    // other echoes, which begin with the key.
    const int task = echo.integer(0), key = echo.integer(1, -1);
    if (InvenRiderInfo* rider = riders().getInvenRiderByDBKey(key)) {
        rider->task = task;
        rider->taskEnd = data.number(kTaskEnd);
        rider->gold = data.integer(kGold);
        rider->exp = data.integer(kExp);
        // He sets out only when his record holds the task and its end.
        if (const GameScene* floor = KivoUtility::getGameScenePtr()) floor->getM_charManager()->chainCharGo(key);
    } else {
        engine::showMessageBox(MakeStr("DbKey [ %d ] is null", key), "Error");
    }
    news::tell(Deed{questSendRider, task});
}

void KivoCallBackRider::callBackRiderTaskCollect(CommonMap reply) {
    enum { kForCash, kGold, kExp, kInventory, kReward };
    if (!reply->ok()) return;
    const Row data = reply->data();
    InventoryItemDataManager::getInstance()->sync(data.row(kInventory));
    // After the sync, so that the check sees the bag with what the task has brought.
    FournitureMissionDataManager::getInstance()->checkFournitureSubmissionComplete(-1, -1);
    const int key = reply->asked().asInteger(-1);
    if (InvenRiderInfo* rider = riders().getInvenRiderByDBKey(key)) {
        // Clears the whole task, its pay included, so that the rider can be sent out again. This
        // does not depend on a map being open.
        rider->task = rider->gold = rider->exp = 0;
        rider->taskEnd = 0;
        rider->state = InvenRiderInfo::kIdle;
    }
    KivoCallBack::updateUserData(reply);

    GameScene* floor = KivoUtility::getGameScenePtr();
    // The records are settled by now. Without a map the rest is left out; without a figure just
    // the material is shown, and RiderCalledBack is not told.
    if (!floor) return;
    showMaterial(*floor, data.row(kReward));
    GCharacter* figure = figureOf(*floor, key);
    if (!figure) return;
    // The answer's first column decides who shows the pay: nonzero means called back for cash,
    // with effects made here; zero leaves it to the bubble over the figure's head.
    if (data.number(kForCash) != 0) payAtOnce(*floor, data.number(kGold), data.number(kExp));
    else payFromBubble(*floor, *figure);
}
