// What comes of a run: the report, the chest, and the time until the heroes are back.
#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "screens/battle/BattleField.h"
#include "screens/battle/BattleVerdict.h"
#include "screens/battle/RewardChest.h"
#include "screens/daily/UIDailyDungeonStage.h"
#include "screens/dialogs/Offers.h"
#include "screens/growth/PopupMercenaryLevelUp.h"
#include "state/items/RewardPostData.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/DungeonNews.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/RewardCell.h"

namespace act = engine::act;

namespace {

// Turns a reward into something the chest can throw. Tickets and points have no item row here, so
// they go out as a picture with a counted amount such as "x3". A kind not named in the switch is
// treated as a material with the reward's id.
RewardChest::Thing thingOf(const DailyReward& reward) {
    const int tickets = reward.count;
    switch (static_cast<RewardType>(reward.kind)) {
        case RewardType::ticket: return RewardChest::amount("ticket1.png", tickets, true);
        case RewardType::ticketHigh: return RewardChest::amount("ticket2.png", tickets, true);
        case RewardType::ticketTheme: return RewardChest::amount("ticket3.png", tickets, true);
        case RewardType::specialPoints: return RewardChest::amount("ticket4.png", tickets, true);
        case RewardType::ticketPremium: return RewardChest::amount("ticket5.png", tickets, true);
        case RewardType::equipment: return RewardChest::item({RewardKind::gear, reward.id, reward.count});
        case RewardType::mercenaryByIndex: return RewardChest::item({RewardKind::mercenary, reward.id, reward.count});
        default: return RewardChest::item({RewardKind::material, reward.id, reward.count});
    }
}

// The button and the dialog both take their price from here, so the same seconds left give the
// same price.
int priceOf(int64_t seconds) { return WorldMapDataManager::getInstance()->getDungeonCompleteNeedCash(seconds); }

}  // namespace

void UIDailyDungeonStage::complete(bool settles, int cash) {
    // Set before the command goes out, so that settled already accepts the answer even if it comes
    // back within the call.
    m_isReported = true;
    KivoSendDataEventDungeon::callEventDungeonComplete(m_run.group, m_run.stage, m_isWin, settles, cash, true);
}

void UIDailyDungeonStage::settled(const DailyDungeonSettled& result) {
    // News of a settled run counts only after this window has reported one. While the chest is up,
    // or the heroes are still on their way, the rewards have had their turn and must not start
    // again.
    if (!m_isReported || m_isWaiting || m_chest) return;
    if (m_isWin)
        showRewards(result);
    else
        showFail(static_cast<int>(result.gold));
}

void UIDailyDungeonStage::showRewards(const DailyDungeonSettled& result) {
    m_field->cheer(kAllies);
    m_field->fadeEnemies();
    m_field->showTitle("UI_Resources_Q/Image_World/text_victory");
    std::vector<RewardChest::Thing> things;
    // Gold and rewards with a count of 0 are left out, so the chest throws nothing empty.
    if (result.gold > 0) things.push_back(RewardChest::amount("gold.png", static_cast<int>(result.gold)));
    for (const DailyReward& reward : result.rewards)
        if (reward.count > 0) things.push_back(thingOf(reward));
    // Kept in m_chest not only for the callbacks: while it is set, settled turns away further
    // news.
    m_chest = make<RewardChest>(Point{size().width * 0.75f, 78});
    m_chest->fliesAfter(2);
    m_chest->onOpen({this, [this, things] {
                         // The things are captured by copy, since this method has long returned
                         // when the chest opens. When they have flown away, the chest goes first,
                         // then the level-ups are shown, and only after those the outcome.
                         m_chest->throwOut(things, {this, [this] {
                                                        // The exchange clears the member and holds the chest
                                                        // in a temporary, so it stays alive until
                                                        // removeFromParent has returned.
                                                        std::exchange(m_chest, nullptr)->removeFromParent();
                                                        PopupMercenaryLevelUp::showAll(
                                                            {this, [this] {
                                                                 showOutcome();
                                                                 addPicture(this,
                                                                            "UI_Resources_Q/Image_World/text_victory",
                                                                            points(200, 253), {0, 0});
                                                             }});
                                                    }});
                     }});
    add(m_chest, 20);
}

void UIDailyDungeonStage::showFail(int gold) {
    KivoSoundManager::getInstance()->PlaySoundBGM_Opening();
    // Running out of time changes only the title: the run still takes the losing path and shows
    // the same verdict with its gold.
    const char* title = m_isTimeOver ? "text_draw" : "text_lose";
    m_field->mournAfter(title);
    auto* verdict = make<BattleVerdict>(title, gold, Callback<>{this, [this] {
                                                                    openMap();
                                                                    BackToGamePlay();
                                                                }});
    // The verdict waits for BattleVerdict::kMourning, so that it does not cover the mourning
    // started above. Its callback opens the map and then closes this window.
    verdict->showAfter(BattleVerdict::kMourning);
    add(verdict, 40);
}

// The heroes stay until their time is over, or until they are called.
void UIDailyDungeonStage::showOutcome() {
    KivoSoundManager::getInstance()->PlaySoundBGM_Opening();
    if (m_isWin)
        m_field->celebrate();
    else
        m_field->mourn();
    m_field->tellWayHome();
    // Has to be set before the button is made, which reads it to choose between hurrying and
    // closing. Without progress there is nothing to wait for.
    m_isWaiting = progress() != nullptr;
    createCashOutBtn();
}

void UIDailyDungeonStage::createCashOutBtn() {
    // One button serves two ends: with time left it offers to finish for cash, otherwise it
    // carries the closing text and leaves. The decision is made once, when the button is drawn.
    const bool canHurry = m_isWaiting && secondsLeft() > 0;
    m_cashOutButton = addPictureButton(
        this, "UI_Resources_Q/Image_Common/btn_orange_2", canHurry ? "" : textOf("SCRIPT_STR_CLOSE"), points(320, 38),
        {this, canHurry ? &UIDailyDungeonStage::onBtnCashOut : &UIDailyDungeonStage::onBtnExit});
    if (!m_cashOutButton || !canHurry) return;
    constexpr float kSafe = 2;  // a second tap on the heroes' cards, which stood there, would meet it
    m_cashOutButton->setVisible(false);
    m_cashOutButton->run(act::sequence({act::delay(kSafe), act::show()}));
    addPicture(m_cashOutButton, "UI_Resources_Q/Image_Common/icon_cash_s", part(0.15, 0.55));
    // This price is written once and does not follow the clock; onBtnCashOut works it out anew.
    addText(m_cashOutButton, std::to_string(priceOf(secondsLeft())), part(0.26, 0.55), {.anchor = {0, 0.5f}});
    addText(m_cashOutButton, textOf("WORLDMAP_DUNGEON_ATTACK_CASH_COMPLETE"), part(0.64, 0.55));
}

void UIDailyDungeonStage::onBtnCashOut() {
    ask(textOf("WORLDMAP_DUNGEON_ATTACK_CASH_OUT_MSG"), {this, [this] {
            // Time runs on while the question is open, so the price is taken again at the answer,
            // and is 0 if the time has run out by then. The cost bar below shows the price at the
            // moment of asking.
            const Cost now{Currency::cash, secondsLeft() > 0 ? priceOf(secondsLeft()) : 0};
            if (!now.canPay()) return offerMoney(now.currency);
            m_isWaiting = false;
            // The amount just checked with canPay is the one sent, so the report cannot name
            // another price than the one tested.
            complete(true, static_cast<int>(now.amount));
            openMap();
            BackToGamePlay();
        }})
        ->setCostBar({Currency::cash, priceOf(secondsLeft())});
}
