/*
 * Takes the answers about the daily dungeons into DungeonDataManager and books the rewards they
 * bring. Two shapes of answer exist: a short one for the list and the start of a fight, and a
 * longer one with heroes and rewards for its end and for opening a group. Both pass through the
 * same small functions for visits, passes and clear counts, and then tell the screens that the
 * dungeons have changed.
 */
#include "commands/dungeons/KivoCallBackEventDungeon.h"

#include <algorithm>

#include "commands/Gains.h"
#include "commands/heroes/HeroRow.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/Refill.h"
#include "data/StringDefineDataManager.h"
#include "state/KivoUtilityTime.h"
#include "state/items/RewardPostData.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/DungeonNews.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/dialogs/Notices.h"

namespace {

DungeonDataManager& dungeons() { return *DungeonDataManager::getInstance(); }
CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// A stage that was cleared, or a run: both begin with [group, stage, -, the deck's four, one more].
MyEventDungeonData visitOf(Row row) {
    enum { kGroup, kStage, kDeck = 3, kExtra = 7 };
    MyEventDungeonData visit;
    visit.group = row.integer(kGroup);
    visit.stage = row.integer(kStage);
    // Place 0 of the deck is read at 3 and place 3 at 6, just before kExtra. What the row lacks
    // becomes -1.
    for (size_t place = 0; place < visit.deck.size(); ++place)
        visit.deck[place] = row.integer(kDeck + static_cast<int>(place), -1);
    visit.extra = row.integer(kExtra, -1);
    return visit;
}

// Replaces all cleared stages and runs at once. If the first list is missing, both stay as they
// are, since the stored data would otherwise be wiped with nothing to put in its place.
void takeVisits(Row cleared, Row runs) {
    enum { kClearCount = 2, kStart = 8, kIsFought };
    constexpr int kFightSeconds = 120;
    if (!cleared.isList()) return;
    dungeons().removeAllEventDungeonData();
    for (Row row : cleared) {
        MyEventDungeonData stage = visitOf(row);
        stage.clearCount = row.integer(kClearCount);
        dungeons().setMyEventDungeonData(stage);
    }
    dungeons().removeAllEveDungeonProgress();
    for (Row row : runs) {
        MyEventDungeonData run = visitOf(row);
        run.startTime = row.number(kStart);
        run.battleFlag = row.number(kIsFought) != 0;
        // A fought run is over 120 seconds after its start: begun at 1000, it is dropped from 1120
        // on. One that wasn't fought stays however old it is, and a start of 0 means there is no
        // run.
        const bool isOver = run.battleFlag && KivoUtility::getCurrentTimeSecond() >= run.startTime + kFightSeconds;
        if (run.startTime > 0 && !isOver) dungeons().setEveDungeonPrgress(run);
    }
}

void takePasses(Row passes) {
    for (Row row : passes) dungeons().setEventDungeonPassData(row.integer(0), row.number(1));
}

// The old count is removed before the new one goes in, so the group ends up with the server's
// number. Groups that aren't listed keep theirs.
void takeClearCounts(Row counts) {
    for (Row row : counts) {
        dungeons().removeEventDungeonClearCount(row.integer(0));
        dungeons().insertEventDungeonClearCount(row.integer(0), row.integer(1));
    }
}

// The clear counts are at place 3 here but at 5 in processForEventDungeonInfo, which has heroes
// and rewards in between.
void processForEventDungeonList(Row data) {
    takeVisits(data.row(0), data.row(1));
    takePasses(data.row(2));
    takeClearCounts(data.row(3));
    news::tell(DailyDungeonsChanged{});
}

// Rows are [kind, id, count], but for a hero the third value is a list of indexes, each of which
// makes a hero of its own. Returns the rewards for the screen to show.
std::vector<DailyReward> takeThings(Row rows) {
    constexpr int kHero = 15;
    std::vector<DailyReward> rewards;
    for (Row row : rows) {
        const int kind = row.integer(0), id = row.integer(1);
        if (kind != kHero) {
            // New equipment isn't added here; the flag marks the stored equipment as out of date.
            if (RewardType{kind} == RewardType::equipment)
                MercenaryEquipmentDataManager::getInstance()->setDataChanged(true);
            rewards.push_back({kind, id, row.integer(2)});
            continue;
        }
        for (const int index : integersIn(row.row(2)))
            if (const auto hero = newHero(id, index)) heroes().AddMercenaryToInvenList(*hero);
        rewards.push_back({kind, id, row.row(2).size() > 0});
    }
    // Asked once after the loop, not for each row, and not at all when nothing was won.
    if (!rewards.empty()) {
        KivoSendDataItem::callGetInventoryItemList();
        news::tell(HeroesChanged{});
    }
    return rewards;
}

std::vector<DailyReward> processForEventDungeonInfo(Row data) {
    enum { kCleared, kRuns, kPasses, kHeroes, kRewards, kClearCounts };
    takeVisits(data.row(kCleared), data.row(kRuns));
    takePasses(data.row(kPasses));
    takeProgress(data.row(kHeroes));
    auto rewards = takeThings(data.row(kRewards));
    takeClearCounts(data.row(kClearCounts));
    news::tell(DailyDungeonsChanged{});
    return rewards;
}

}  // namespace

void KivoCallBackEventDungeon::callBackEventDungeonList(CommonMap reply) {
    if (reply->ok()) processForEventDungeonList(reply->data());
}

void KivoCallBackEventDungeon::callBackEventDungeonGo(CommonMap reply) {
    const Row asked = reply->asked();
    // The player is waiting to enter, so a refusal is shown with its code, where the other
    // handlers here stay silent.
    if (!reply->ok()) return void(tell(translated("던전 공략 통신 에러: %d", reply->code())));
    processForEventDungeonList(reply->data());
    // Group, stage, deck and enemies come from what the request kept. Without them the lists are
    // still updated, but no fight begins.
    if (asked.isThere())
        news::tell(
            DailyDungeonBegun{asked.integer(0), asked.integer(1), integersIn(asked.row(2)), integersIn(asked.row(3))});
}

void KivoCallBackEventDungeon::callBackEventDungeonComplete(CommonMap reply) {
    if (!reply->ok()) return;
    const Gains gains(reply);
    const auto rewards = processForEventDungeonInfo(reply->data());
    // Gold that fell shows as 0: -50 becomes 0. Place 1 of what was asked is `reopen`; place 0 is
    // `settle`.
    news::tell(DailyDungeonSettled{std::max<int64_t>(0, gains.gold), rewards, reply->asked().number(1) == 1});
}

// The rewards are booked as after a fight, though the list for the screen isn't used.
void KivoCallBackEventDungeon::callBackRivalEventDungeonOpen(CommonMap reply) {
    if (reply->ok()) processForEventDungeonInfo(reply->data());
}

void KivoCallBackEventDungeon::callBackEventDungeonMercRank(CommonMap reply) {
    constexpr size_t kMost = 15;
    if (!reply->ok()) return;
    MercPickDataList list{reply->asked().integer(0), reply->asked().integer(1), {}};
    // Keeps the first 15 rows in the server's order and passes over the rest. Place 1 of a row
    // isn't used.
    for (Row row : reply->data())
        if (list.rates.size() < kMost) list.rates.push_back({row.integer(0), static_cast<float>(row.real(2))});
    dungeons().setListMercPickData(list);
    news::tell(DailyPicksKnown{list.group, list.stage});
}

void KivoCallBackEventDungeon::callBackBuyEventDungeonPass(CommonMap reply) {
    if (!reply->ok()) return;
    takePasses(reply->data());
    news::tell(DailyDungeonsChanged{});
}
