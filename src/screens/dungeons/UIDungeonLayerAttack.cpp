// Off they go: an attack on the dungeon, or several visits at once to one that is known.
#include <algorithm>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "map/GameScene.h"
#include "screens/dungeons/CBattleInfoLayer.h"
#include "screens/dungeons/DungeonRewards.h"
#include "screens/dungeons/SweepRewardItemPopup.h"
#include "screens/dungeons/UIDungeonAttackLayer.h"
#include "screens/dungeons/UIDungeonLayer.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/LoadingLayer.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/dialogs/Notices.h"

namespace {

using Shop = CPannelAddCashGoldNew;

WorldMapDataManager& worldMap() { return *WorldMapDataManager::getInstance(); }
bool isTaught() { return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kBattleZone); }

// Opens the shop at the given tab only if the player agrees. A tab other than energy gets the
// question about SP.
void offerPoints(Shop::Tab tab) {
    const char* question = tab == Shop::kEnergy ? "NEED_AP_GO_SHOP" : "NEED_SP_GO_SHOP";
    ask(textOf(question), {KivoUtility::getGameScenePtr(), [tab] {
            // The answer comes later, when the map may be gone, so the scene is fetched anew and
            // tested instead of being captured.
            if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartAddCashGold(tab);
        }});
}

}  // namespace

// Checks the borrowed hero, then the energy, then the strength. The first check that fails ends
// the attempt, so nothing is sent until all three have passed.
void UIDungeonLayer::attackDungeon() {
    constexpr int kSetOutSound = 22;
    // The loan can end while the hero stands in the deck. The place is then emptied and
    // deckChanged recounts, so the player sees what is left before trying again.
    if (const int borrowed = m_deckSlots[kFriendSlot]->who();
        borrowed != -1 && !MercenaryRentalManager::getInstance()->mayStillFight(borrowed)) {
        m_deckSlots[kFriendSlot]->clear();
        deckChanged();
        return tell(textOf("WORLDMAP_DUNGEON_BORROWED_GONE"));
    }
    // itemCount is the price of one visit in AP. The lesson skips this check, so a lack of energy
    // can't stop it here.
    if (PlayerMoney::sharedData()->getM_AP() < m_dungeon.itemCount && !isTaught()) return offerPoints(Shop::kEnergy);
    // impossibleDungeon is a percentage of the monsters' strength. With 50 and monsters of 1000,
    // 50000 is compared with the player's points times 100: 499 is turned away, 500 may go.
    // Multiplying both sides needs no divisor, which could be zero, and int64_t gives the products
    // room.
    if (int64_t{m_dungeon.impossibleDungeon} * m_battleInfo->getMonsterBattlePoint() >
        int64_t{calcPlayerBattlePoint()} * 100)
        return tell(textOf("WORLDMAP_DUNGEON_TOO_WEAK"));
    playSound(kSetOutSound);
    requestAttackDungeon();
}

void UIDungeonLayer::requestAttackDungeon() {
    const Deck deck = this->deck();
    if (std::all_of(deck.begin(), deck.begin() + kOwnSlots, [](int one) { return one == -1; }))
        return tell(textOf("WORLDMAP_DUNGEON_NEED_MERCENARY"));  // a borrowed hero doesn't go alone
    if (LoadingLayer::covers(*this)) return;  // the lesson's arrow reaches through it
    UIDungeonAttackLayer::forgetLast(m_dungeon);
    // Stored before the answer is known, so the choice is kept even if the request fails.
    worldMap().saveDeck(m_dungeon.id, deck, pet());
    WorldMapNetworkHelper::requestDungeonAttack({this, &UIDungeonLayer::attackStarted},
                                                {.dungeon = m_dungeon.id,
                                                 .attackTime = m_dungeon.attackTime,
                                                 .requiredItem = m_dungeon.requiredItem,
                                                 .itemCount = m_dungeon.itemCount,
                                                 .deck = deck,
                                                 .isWon = m_battleInfo->isSuccess(),
                                                 .pet = pet()});
}

void UIDungeonLayer::attackStarted(const WorldMapNetwork::_HttpResponse& answer) {
    constexpr int kArrivedSound = 100;
    if (answer.code != 0) return tell(translated("던전 공략 통신 에러: %d", answer.code));
    playSound(kArrivedSound);
    showAttackLayer(answer.data);
}

void UIDungeonLayer::showAttackLayer(const _DungeonAttackData& attack) {
    closeList();
    if (findOnFloor<UIDungeonAttackLayer>()) return;
    placeOnFloor(new UIDungeonAttackLayer(attack, m_dungeon), Z::panel, Tag::battle);
}

// --- Several visits at once

// They have learned something.
void UIDungeonLayer::showDeckAnew() {
    // Only the player's own places are filled again, since a sweep is refused while a borrowed
    // hero is in the deck.
    for (size_t i = 0; i < kOwnSlots; ++i)
        if (const sMERCENARY* hero = worldMap().getMyMercenaryDataByLocalIdx(m_deckSlots[i]->who()))
            m_deckSlots[i]->put(*hero);
    deckChanged();
}

void UIDungeonLayer::updataSweepLabel() {
    if (m_spLabel) m_spLabel->setText(KivoUtility::getPriceString(PlayerMoney::sharedData()->getM_SP()));
}

void UIDungeonLayer::onBtnSweep(int runs) {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    // This flag dates from the last calcPlayerBattlePoint, so it is right only if deckChanged
    // followed the last change of the deck.
    if (m_lowBattlePoint) return tell(textOf("SCRIPT_SWEEP_LOW_BATTLEPOINT"));
    if (m_deckSlots[kFriendSlot]->who() != -1) return tell(textOf("SCRIPT_SWEEP_NOT_FRIEND"));
    if (player.getM_SP() < runs) return offerPoints(Shop::kSweeps);
    // AP must cover all runs at once: at an itemCount of 6, ten runs ask for 60.
    if (player.getM_AP() < m_dungeon.itemCount * runs) return offerPoints(Shop::kEnergy);
    // The draw comes before the request because its result is sent along. If there is no room for
    // it, nothing has been saved or sent yet.
    DungeonRewards rewards(m_dungeon, deck(), pet());
    if (!rewards.drawAtOnce(runs))
        return CommonAlertPopupHelper::showNoSpaceMtrlInventory(KivoUtility::getGameScenePtr(), Z::alert);
    worldMap().saveDeck(m_dungeon.id, deck(), pet());
    // rewards is captured by value: the local one is gone when the answer arrives, and the popup
    // must show the same draw that was sent.
    WorldMapNetworkHelper::requestSweepDungeon({this,
                                                [this, rewards, runs](const WorldMapNetwork::_HttpResponse& answer) {
                                                    if (answer.code != 0)
                                                        return tell(
                                                            textOf("WORLDMAP_DUNGEON_ALERT_ERROR", answer.code));
                                                    updataSweepLabel();
                                                    showDeckAnew();
                                                    openPopup(new SweepRewardItemPopup(runs, rewards),
                                                              {.tag = Tag::sweepReward, .z = Z::battle});
                                                }},
                                               m_dungeon.id, deck(), rewards.drawn(), runs);
}
