// What comes of a battle: the report, the reward, and the time until the heroes are back.
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "screens/battle/BattleField.h"
#include "screens/battle/BattleVerdict.h"
#include "screens/battle/RewardChest.h"
#include "screens/dialogs/Offers.h"
#include "screens/dungeons/UIDungeonAttackLayer.h"
#include "screens/growth/PopupMercenaryLevelUp.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/player/PlayerNotes.h"
#include "ui/LoadingLayer.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/dialogs/Notices.h"

namespace {

WorldMapDataManager& worldMap() { return *WorldMapDataManager::getInstance(); }

// Whether this visit opens the next place of the deck.
bool opensSlot(const DungeonData& dungeon) {
    // A dungeon with one open place waits for slot2Unlock and one with two for slot3Unlock. With
    // more places needed stays -1, and the answer is false.
    const int slots = worldMap().getOpenSlots(dungeon.id),
              needed = slots == 1 ? dungeon.slot2Unlock : slots == 2 ? dungeon.slot3Unlock : -1;
    // The stored clearCount does not hold this visit yet, hence the + 1. With slot2Unlock at 5 and
    // a clearCount of 4, 4 + 1 >= 5 opens the second place.
    return needed >= 0 && worldMap().getOpenDungeonData(dungeon.id).clearCount + 1 >= needed;
}

// A level that the battle has brought may open a place. Its first dungeon stands for it.
void rememberOpenedStage() {
    // The closed stages are noted before checkOpenStage runs, because afterwards a stage it has
    // just opened looks the same as one open long ago.
    std::vector<int> closed;
    for (const _StageMapData& stage : worldMap().getStageMapDataList())
        if (!worldMap().isOpenStage(stage.id)) closed.push_back(stage.id);
    worldMap().checkOpenStage();
    // Only stages that were closed before and are open now count. One without dungeons in the list
    // is passed over, as front() needs an element.
    for (int stage : closed)
        if (const auto dungeons = worldMap().getDungeonDatas(stage, 1);
            worldMap().isOpenStage(stage) && !dungeons.empty())
            PlayerNotes::sharedData()->setDungeonOpenPop(dungeons.front()->id);
}

}  // namespace

// --- Won or lost

void UIDungeonAttackLayer::runRewardBoxAction() {
    // m_chest is set from here until rewardsTaken empties it, so a second call in between adds no
    // second chest and does not repeat the cheering.
    if (m_chest) return;
    m_field->cheer(kAllies);
    m_field->fadeEnemies();
    m_field->showTitle("UI_Resources_Q/Image_World/text_victory");
    m_chest = make<RewardChest>(Point{480, 78});
    // A victory is reported only when the chest is opened; until then nothing has been drawn or
    // sent.
    m_chest->onOpen({this, &UIDungeonAttackLayer::requestComplete});
    add(m_chest, 20);
}

// Shows a defeat or a draw; the title both names the picture and tells the two apart.
// requestComplete has to come before the verdict is made, since it draws the rewards whose gold
// the verdict shows. A draw skips the mourning and its verdict comes after 0, a defeat's after
// kMourning.
void UIDungeonAttackLayer::showDefeat(const char* title) {
    KivoSoundManager::getInstance()->PlaySoundBGM_Defeat();
    const bool isDraw = std::string(title) == "text_draw";
    requestComplete();
    if (!isDraw) m_field->mournAfter(title);
    if (isTaught()) return showWayOut();  // the arrow points there, and nothing else can be touched
    auto* verdict =
        make<BattleVerdict>(title, m_rewards.drawn().gold,
                            Callback<>{this, [this] {
                                           // The way home is told by the callback handed to the
                                           // level popups. With less than one second left there is
                                           // nothing to wait for, so the layer closes instead of
                                           // offering the quick return.
                                           PopupMercenaryLevelUp::showAll({m_field, &BattleField::tellWayHome});
                                           if (secondsLeft() < 1) return closeSoon();
                                           waitForEnd();
                                       }});
    verdict->showAfter(isDraw ? 0 : BattleVerdict::kMourning);
    add(verdict, 40);
}

// Pictures the result without a chest or a verdict. rewardsTaken comes here when the heroes still
// have time to go, and m_isWon chooses between celebrating and mourning.
void UIDungeonAttackLayer::showOutcome() {
    if (m_isWon) {
        addPicture(this, "UI_Resources_Q/Image_World/text_victory", points(200, 253), {0, 0});
        m_field->celebrate();
    } else {
        KivoSoundManager::getInstance()->PlaySoundBGM_Defeat();
        m_field->mourn();
    }
    m_field->tellWayHome();
    waitForEnd();
    showWayOut();
}

void UIDungeonAttackLayer::waitForEnd() {
    // In the lesson nothing waits for the end, as the lesson's fight runs on a clock of its own.
    m_isWaiting = !isTaught();
    // Paying for a quick return makes sense only while time is left, and only after the server has
    // accepted the report, which is what sets isRewardReceived.
    if (m_btnQuickComplete) m_btnQuickComplete->setVisible(secondsLeft() > 0 && m_attack.isRewardReceived);
}

// --- The report

void UIDungeonAttackLayer::requestComplete() {
    // Keeps the report from going out twice: an accepted one has set isRewardReceived, and under a
    // loading layer the call is dropped.
    if (m_attack.isRewardReceived || LoadingLayer::covers(*this)) return;
    // The request carries the drawn rewards, so they are drawn first. If that fails for lack of
    // room, nothing is sent and isRewardReceived stays false, which leaves the report still to be
    // made.
    if (!m_rewards.draw(m_isWon)) {
        CommonAlertPopupHelper::showNoSpaceMtrlInventory(this, Z::alert);
        showWayOut();
        return m_chest->close();
    }
    // The difficulty is kept per stage: stage 3 has the key WORLD_DIFFCULT_3, and a later battle
    // there overwrites it.
    engine::settings::set(MakeStr("WORLD_DIFFCULT_%d", m_dungeon.stage), m_dungeon.difficulty);
    engine::settings::flush();
    int power = 0;
    // A place with -1 is empty and adds no power. The borrowed hero, if there is one, counts along
    // with the own ones.
    for (int localIndex : m_attack.deck)
        if (localIndex != -1) power += CMercenaryDataManager::getBattlePower(localIndex);
    // Indexes 0 to 2 are the player's own heroes and 3 is the borrowed one. A deck of three or
    // fewer has no such index, so -1 is sent.
    constexpr size_t kFriendPlace = 3;
    WorldMapNetworkHelper::requestDungeonAttackComplete(
        {this, &UIDungeonAttackLayer::completed},
        {.dungeon = m_dungeon.id,
         .rewards = m_rewards.drawn(),
         .opensSlot = opensSlot(m_dungeon),
         .isWon = m_isWon,
         .isTutorial = isTaught(),
         .friendSlot = m_attack.deck.size() > kFriendPlace ? m_attack.deck[kFriendPlace] : -1,
         .battlePower = power});
}

// Any code but 0 is a refusal. It leaves isRewardReceived false, so requestComplete can send the
// report again. After a defeat there is no chest, hence the check before closing it.
void UIDungeonAttackLayer::completed(const WorldMapNetwork::_HttpResponse& answer) {
    m_isRefused = answer.code != 0;
    if (m_isRefused) {
        if (m_chest) m_chest->close();
        showWayOut();
        return tell(textOf("WORLDMAP_DUNGEON_ALERT_ERROR", answer.code));
    }
    // From here on requestComplete does nothing. A defeat ends after the stages are checked; only
    // a victory goes on to the dungeons and the chest's contents.
    m_attack.isRewardReceived = true;
    rememberOpenedStage();
    if (m_isWon) reportOpenDungeons();
}

// What the victory has opened. The chest opens whatever the server says: the map tells it once more.
void UIDungeonAttackLayer::reportOpenDungeons() {
    worldMap().checkOpenDungeon();
    // With nothing new to tell the server the reward follows at once. Otherwise it waits for the
    // answer, and each path reaches runRewardItemAction just once.
    if (!worldMap().hasUnsynchronizedOpenDungeon()) return runRewardItemAction();
    WorldMapNetworkHelper::requestDungeonOpen({this,
                                               [this](const WorldMapNetwork::_HttpResponse& answer) {
                                                   // Only an accepted answer marks the dungeons as
                                                   // synchronized. After an error they stay on the list
                                                   // to be sent.
                                                   if (answer.code == 0)
                                                       worldMap().synchronizedOpenDungeon();
                                                   else
                                                       tell(textOf("WORLDMAP_DUNGEON_ALERT_ERROR_B", answer.code));
                                                   runRewardItemAction();
                                               }},
                                              worldMap().getUnsynchronizedOpenDungeonIds());
}

void UIDungeonAttackLayer::runRewardItemAction() {
    const WorldMapNetwork::Rewards& drawn = m_rewards.drawn();
    // Gold and exp are thrown out even when they are 0, tickets only above 0. Ticket pictures
    // count from 1, so index 0 becomes ticket1.png.
    std::vector<RewardChest::Thing> things{RewardChest::amount("gold.png", drawn.gold),
                                           RewardChest::amount("star.png", drawn.exp)};
    for (size_t kind = 0; kind < drawn.tickets.size(); ++kind)
        if (drawn.tickets[kind] > 0)
            things.push_back(
                RewardChest::amount(MakeStr("ticket%d.png", static_cast<int>(kind) + 1), drawn.tickets[kind], true));
    // An item without a row has nothing to be pictured by and is left out of the show, though it
    // was part of the reported rewards.
    for (const auto& item : drawn.items)
        if (const BoxItemsData* row = m_rewards.rowOf(item)) things.push_back(RewardChest::item(*row, item.type2));
    m_chest->throwOut(std::move(things), {this, &UIDungeonAttackLayer::rewardsTaken});
}

void UIDungeonAttackLayer::rewardsTaken() {
    // m_chest is emptied first, while the returned pointer keeps the chest alive until it has been
    // removed from its parent.
    std::exchange(m_chest, nullptr)->removeFromParent();
    PopupMercenaryLevelUp::showAll({this, [this] {
                      secondsLeft() <= 0 ? closeSoon() : showOutcome();
                  }});
}

// Unless the heroes' levels are still shown: they are followed by it.
void UIDungeonAttackLayer::announceOpenedStage() {
    constexpr int kStageSound = 218;
    PlayerNotes& player = *PlayerNotes::sharedData();
    // The news is read before the note is cleared below, since it is made from the dungeon noted
    // there.
    const std::string opened = worldMap().getOpenNews(player.getDungeonOpenPop());
    PopupMercenaryLevelUp::showAll();
    // Returning here leaves the note in place, so a later call can still announce the stage. Past
    // this point it is set to -1, even if there turns out to be no text.
    if (findOnFloor<PopupMercenaryLevelUp>()) return;
    player.setDungeonOpenPop(-1);
    if (opened.empty()) return;
    playSound(kStageSound);
    tell(opened);
}

// --- The heroes come back at once

void UIDungeonAttackLayer::onBtnQuickComplete() {
    const Cost cost{Currency::cash, getCompleteNeedCash()};
    ask(textOf("WORLDMAP_DUNGEON_ATTACK_CASH_OUT_MSG"), {this, [this] {
            // The price is worked out again on confirming, because time has gone by since the
            // question was shown. The player pays the later price, not the one in the cost bar.
            const Cost now{Currency::cash, getCompleteNeedCash()};
            if (!now.canPay()) return offerMoney(now.currency);
            // Cash is used only if there is a price and the heroes are still away. If they came
            // back while the question was open, the same request goes out with useCash false.
            attackComplete(now.amount != 0 && secondsLeft() > 0);
        }})
        ->setCostBar(cost);
}

void UIDungeonAttackLayer::attackComplete(bool useCash) {
    // A second tap while a loading layer covers this one sends nothing. The layer closes only on
    // code 0; after an error it stays, and the player can try again.
    if (LoadingLayer::covers(*this)) return;
    WorldMapNetworkHelper::requestDungeonAttackEnd({this,
                                                    [this](const WorldMapNetwork::_HttpResponse& answer) {
                                                        if (answer.code != 0)
                                                            return tell(
                                                                textOf("WORLDMAP_DUNGEON_ALERT_ERROR", answer.code));
                                                        closeSoon();
                                                    }},
                                                   m_dungeon.id, useCash);
}
