/*
 * Takes the server's answers about attendance, quests, missions and achievements into the game's
 * state and shows their results. The handlers leave a failed reply without changing state, read
 * the server's values from data() and what the request had carried from asked(). They update
 * QuestBook, DWMQuestManager or PlayerOffers first and only then open a page, show a reward or
 * send MissionsChanged, so that screens read the new values. Attendance ends in settleDay(),
 * either because nothing is due or because the bonus has been collected.
 */
#include "commands/quests/KivoCallBackQuest.h"

#include "commands/Gains.h"
#include "commands/account/KivoSendDataUser.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/quests/KivoSendDataQuest.h"
#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/InstanceManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/quests/PannelDWMQuest.h"
#include "state/StateManager.h"
#include "state/items/RewardPostData.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerOffers.h"
#include "state/quests/DWMQuestManager.h"
#include "state/quests/QuestBook.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/Notices.h"

namespace {

PlayerOffers& player() { return *PlayerOffers::sharedData(); }
QuestBook& book() { return *QuestBook::getInstance(); }
DWMQuestManager& missions() { return *DWMQuestManager::getInstance(); }

// Nothing more is due today.
void settleDay() {
    // A day of 0 is not stored, so the saved value stays as it was. The flag below is set in
    // either case.
    if (const int today = PlayerClock::sharedData()->today()) {
        engine::settings::set("DAILY", today);
        engine::settings::flush();
    }
    StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
}

void openMissions() { openPopup(new PannelDWMQuest, {.tag = Tag::missions, .move = tUiMove::fromRight}); }

// In a row below the words.
void showRewards(Node* window, const std::vector<DWMQuestRewardData>& rewards) {
    constexpr double kStep = 0.25;
    // Centres the row around 0.5: three rewards stand at 0.25, 0.5 and 0.75, a single one at 0.5.
    // For an empty list the unsigned size() - 1 wraps round, but x is then never used.
    double x = 0.5 - kStep * static_cast<double>(rewards.size() - 1) / 2;
    for (const DWMQuestRewardData& reward : rewards) {
        // A type without a picture still gets its amount.
        if (const char* picture = rewardPicture(RewardType{reward.reward_type}, RewardPicture::small))
            addPicture(window, picture, part(x, 0.5));
        addText(window, KivoUtility::getPriceString(reward.reward_value), part(x, 0.36), {.size = 13});
        x += kStep;
    }
}

// Accepts any range of rewards and copies it, because the window's listener draws them later, when
// the caller's list may be gone.
template <class Rewards>
void tellOfReward(const Rewards& all) {
    constexpr int kFanfare = 5;
    std::vector<DWMQuestRewardData> rewards(std::begin(all), std::end(all));
    // Unused places go before the row is laid out, or they would take up room and push the others
    // off centre.
    std::erase_if(rewards, [](const auto& reward) { return reward.reward_type == 0 || reward.reward_value == 0; });
    auto* thanks = CommonAlertPopup::create();
    thanks->setMessageKey("GET_DWM_REWARD", {0.5f, 0.68f})
        ->setOnLoadCompletedListener(
            {thanks, [rewards](UIContiner*, const AlertComponent& alert) { showRewards(alert.subPop, rewards); }})
        ->show(KivoUtility::floorNode(), Z::top - 1);
    playSound(kFanfare);
}

// Into the shop.
void dropReward(const Gains& gains) {
    // Without a shop on the screen only the effects are left out; the callers go on with the rest
    // of the answer.
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (!floor) return;
    // A fixed point of the screen is turned into a map cell, which places both effects.
    const IntPoint cell = CIsometricMap::sharedMap()->getMapPosFromScrPos({300, 100}, 0);
    const Point at{static_cast<float>(cell.x), static_cast<float>(cell.y)};
    if (gains.gold > 0) EffectManager::sharedMng()->addEffectActionGold(floor, static_cast<int>(gains.gold), at);
    if (gains.exp > 0) EffectManager::sharedMng()->addEffectActionExp(floor, static_cast<int>(gains.exp), at);
}

// How far new players get.
void reportLesson(int story) {
    // Stories 1 to 6 are reported as steps 4 to 9; others are not reported.
    constexpr int kLessons = 6, kStepsBefore = 3;
    if (story >= 1 && story <= kLessons) KivoSendDataUser::callAddPlayStepStat(story + kStepsBefore);
}

// A reply without hearts gives -1 and leaves the known number alone, while 0 is a real count and
// is stored.
void readHearts(Row totals) {
    if (const int64_t hearts = totals.number("heart", -1); hearts >= 0)
        PlayerFriends::sharedData()->setM_socialHeart(static_cast<int>(hearts));
}

}  // namespace

// --- Attendance

void KivoCallBackQuest::callBackGameJoinDays(CommonMap reply) {
    enum { kDays, kIsSettled };
    constexpr unsigned kShowHud = 23;
    if (!reply->ok()) return;
    const Row data = reply->data();
    // Must be read before the flag is set in the next line. A failed reply has returned already,
    // so the next good one still counts as the first.
    const bool isFirst = !player().get_IsCheckDailyBonus();
    player().set_IsCheckDailyBonus(true);
    // The bonus has been collected already. The month's sale is asked for only at the first
    // answer, not again at each later one.
    if (data.number(kIsSettled) == 1) {
        if (isFirst) KivoSendDataUser::callMonthSale();
        return settleDay();
    }
    player().dailyBonusCombo = data.integer(kDays);
    if (player().dailyBonusCombo == 0) return settleDay();
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const GameSceneUI* hud = KivoUtility::getGameSceneUI();
    // The bonus must not open over another window, the friend list or while the shop is being
    // rearranged. The day is not settled here, so a later answer can still show it.
    if (!floor || UIBasePopup::popupCount > 0 || (hud && hud->isFriendListOpen()) || floor->getM_isInteriorMode() ||
        floor->getM_isRelocateMode())
        return;
    PopupManager::getInstance()->pushPopupOneButton(kShowHud);
    KivoSendDataUser::callMonthSale();
}

void KivoCallBackQuest::callBackMyDailyBonus(CommonMap reply) {
    enum { kGold = 1, kCash = 4 };
    constexpr Point kAt{200, 100};
    if (!reply->ok()) return;
    // Comes before the look at the floor, so the day is closed even if no shop is there to show
    // the effect. Types other than gold and cash settle it too, without an effect.
    settleDay();
    const int64_t type = reply->data().number(0);
    const int amount = reply->data().integer(1);
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (floor && type == kCash) EffectManager::sharedMng()->addEffectActionCash(floor, amount, kAt);
    if (floor && type == kGold) EffectManager::sharedMng()->addEffectActionGold(floor, amount, kAt);
}

// --- The quest book

void KivoCallBackQuest::callBackQuestState(CommonMap reply) {
    if (reply->ok()) book().readQuests(reply->data());
}

// Three outcomes: a result of 0 or more brings the reward and the next quest; a negative or absent
// one means recorded for an unfinished quest, but refused for one reported as complete.
void KivoCallBackQuest::callBackGameQuestUpdate(CommonMap reply) {
    constexpr int kWithRecipe = 4;
    if (!reply->ok()) return;
    // A place in the block that blockOf() builds for the request; the two must change together.
    constexpr int kIsComplete = 8;
    const Row quest = reply->asked().row(1);
    const int line = quest.integer(0);
    const int64_t result = reply->data().number(0, -1);
    if (result < 0 && quest.number(kIsComplete) != 0) return book().refused(line);  // its reward is not given
    if (result < 0) return book().Response_OK(line, QuestBook::kRecorded);
    dropReward(Gains(reply));
    readHearts(reply->totals());
    // Read while the finished quest is still in its line, before Response_OK() is told to go on to
    // the next.
    if (const QuestStateData* done = line == 1 ? book().line(1) : nullptr) reportLesson(done->story);
    book().Response_OK(line, QuestBook::kNextQuest);
    if (result == kWithRecipe) KivoSendDataRecipe::callRecipeList();
}

// Answers several lines at once. Each row names its own line, so the echo isn't needed: a row with
// result -1 is recorded, one with 0 or more moves its line on.
void KivoCallBackQuest::callBackGameQuestUpdateMulti(CommonMap reply) {
    enum { kLine = 0, kResult = 3 };
    if (!reply->ok()) return;
    const Row rows = reply->data();
    // No rows at all still counts as an answer, and the lines must not be left waiting for it.
    if (rows.size() == 0) return book().answerAll(QuestBook::kRecorded);
    for (Row row : rows)
        book().Response_OK(row.integer(kLine),
                           row.number(kResult, -1) < 0 ? QuestBook::kRecorded : QuestBook::kNextQuest);
    readHearts(reply->totals());
}

// --- Missions and achievements

void KivoCallBackQuest::callBackDWMInfo(CommonMap reply) {
    if (!reply->ok()) return;
    missions().readMissions(reply->data());
    // The request's openPanel comes back as the echo. Either the page opens with the data just
    // read, or pages that are already open are told to refresh.
    if (reply->asked().number(0) != 0) openMissions();
    else news::tell(MissionsChanged{});
}

void KivoCallBackQuest::callBackDWMQuestUpdate(CommonMap reply) {
    enum { kIndex = 0, kProgress = 4, kIsTaken = 7, kPeriod = 9 };
    const Row data = reply->data();
    const int64_t action = reply->asked().number(0);
    // Progress reports use this handler too, but only these two actions bring a message on failure
    // and a window on success.
    const bool isReward = action == KivoSendDataQuest::kTakeReward || action == KivoSendDataQuest::kTakeAllClear;
    if (!reply->ok() && isReward) tell(textOf("MISSION_OVER"));   // midnight has come since the page was shown
    if (!reply->ok()) return;
    std::vector<DWMQuestRewardData> rewards;
    if (action == KivoSendDataQuest::kTakeAllClear) {
        // 10 gives 0 and 20 gives 1, the places of day and week. A missing value would give -1 and
        // is raised to 0.
        const int64_t period = data.number(kPeriod) / 10 - 1;  // 10 for the day, 20 for the week
        if (DWMAllClearData* all = missions().allClear(static_cast<int>(std::max<int64_t>(0, period))))
            all->reward_taken = true, rewards = all->rewards;
    } else if (DWMQuestData* quest = missions().getDWMDataByIdx(data.integer(kIndex))) {
        // The server's count replaces the local one, even when the action was a mere report.
        quest->progress = data.integer(kProgress);
        quest->reward_taken = data.number(kIsTaken) == 1;
        rewards = quest->rewards;
    }
    if (isReward) tellOfReward(rewards);
    news::tell(MissionsChanged{});
}

void KivoCallBackQuest::callBackAchievementLog(CommonMap reply) {
    if (!reply->ok()) return;
    missions().readAchievementLog(reply->data());
    // A quiet request only refreshes the log; otherwise newly completed achievements are looked
    // for before the screens hear of the change.
    if (reply->asked().number(0) != 0) return;
    missions().checkAchieveComplete();
    news::tell(MissionsChanged{});
}

void KivoCallBackQuest::callBackAchievementReward(CommonMap reply) {
    if (!reply->ok()) return;
    // The index comes from the request, as nothing is read from the reply's data. The reward is
    // marked as taken first, so that the refreshed page no longer offers it.
    const Row echo = reply->asked();
    missions().setGottenRewardAchieve(echo.integer(0));
    if (const DWMAchieveData* reached = missions().getAchieveInfoDataByIdx(echo.integer(0)))
        tellOfReward(reached->rewards);
    news::tell(MissionsChanged{});
}

void KivoCallBackQuest::callBackNewDailyQuestList(CommonMap reply) {
    if (!reply->ok()) return;
    missions().readNewDaily(reply->data());
    if (reply->asked().number(0) == 1) openMissions();
    else news::tell(MissionsChanged{});
}

void KivoCallBackQuest::callBackNewDailyQuestUpdate(CommonMap reply) {
    enum { kAction, kStep };
    if (!reply->ok()) return;
    missions().readNewDaily(reply->data());
    const Row echo = reply->asked();
    news::tell(MissionsChanged{});
    // The echo tells what was asked. Only an opened box changes the inventory, which is therefore
    // fetched again before the box's own news goes out.
    if (echo.number(kAction) != KivoSendDataQuest::kOpenBox) return;
    KivoSendDataItem::callGetInventoryItemList();
    news::tell(MissionBoxOpened{echo.integer(kStep)});
}
