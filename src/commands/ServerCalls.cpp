/*
 * Lets the rest of the game ask the server for something without knowing the command classes: each
 * function passes straight on to one or two of their static calls. Arguments that are the same for
 * every caller, such as flags and list kinds, are fixed here. Nothing is returned, so the answers
 * arrive through the callbacks of those commands.
 */
#include "state/ServerCalls.h"

#include "commands/account/KivoSendDataUser.h"
#include "commands/arena/KivoSendDataArena.h"
#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/market/KivoSendDataMarket.h"
#include "commands/quests/KivoSendDataQuest.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "network/KivoSendData.h"
#include "state/player/PlayerLogin.h"

void server::askTime() { KivoSendDataUser::callGetServerTime(); }
void server::askEnergy() { KivoSendDataUser::callGetActionPoint(1, true); }
void server::askTraining() { KivoSendDataTraining::callDataTrainingOrderList(); }
void server::askOwnStall() { KivoSendDataMarket::callMarketList(KivoSendDataMarket::kOwnInBackground); }
void server::askNotices() { KivoSendDataUser::callInGameNoticeList(); }
void server::askFreeItem() { KivoSendDataQuest::callGameJoinDays(); }
void server::askLevelUp() { KivoSendData::callConfirmLevelUp(); }
void server::askFilmReward(int kind) { KivoSendDataUser::callGetAdMobReward(kind); }
void server::tellStoryStep() { KivoSendDataUser::callStoryStepUpdate(); }

void server::askMissions() {
    // Two requests, because the missions come from two separate lists; refreshing one leaves the
    // other as it was.
    KivoSendDataQuest::callDWMQuestInfo(0);
    KivoSendDataQuest::callNewDailyQuestList(false);
}
void server::countForMission(int mission) {
    constexpr int kCounted = 0;
    KivoSendDataQuest::callDWMQuestUpdate(kCounted, mission);
}
void server::reportQuests(const std::vector<QuestData*>& quests) {
    KivoSendDataQuest::callGameQuestUpdateMulti(quests);
}

// Reads the id at the moment of the call, so the login must have filled it in before.
void server::askGear() { KivoSendDataItem::callEquipmentList(PlayerLogin::sharedData()->userID()); }
void server::endDungeonAttack(int dungeon) { KivoSendDataUser::callDungeonAttackEnd(dungeon); }
void server::giveUpDailyDungeon(int group, int stage) {
    // Fixes the same pair of flags as giveUpArenaFight, false and then true, so callers name only
    // the dungeon.
    KivoSendDataEventDungeon::callEventDungeonComplete(group, stage, false, true, 0, false);
}
void server::giveUpArenaFight(int64_t userId) { KivoSendDataArena::callTargetBattleComplete(userId, false, true); }
void server::endRental(int64_t request) { KivoSendDataMercenary::sendDataMercenaryRantalComplete(request, -1); }
