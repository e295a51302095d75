// Requests about notices, push messages, the clock and action points, and small reports.
#include "core/Format.h"
#include "engine/Log.h"
#include "network/KivoCallBackUser.h"
#include "network/KivoSendDataUser.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoGameData.h"
#include "state/mercenary/DungeonDataManager.h"

namespace {

constexpr int kPlatform = 2;

// Older servers know only the first four kinds of messages.
constexpr int kKinds = 6, kKindsOfOldServers = 4;

// The values 1 and 0 mean off and on.
void addPushOptions(std::vector<Request::Item>& data) {
    const KivoGameData& player = *KivoGameData::sharedData();
    const int kinds = player.getPushOption(kKinds) ? kKindsOfOldServers : kKinds;
    for (int i = 0; i < kinds; ++i) data.push_back(!player.getPushOption(i));
}

}  // namespace

// --- Notices

void KivoSendDataUser::callGetNoticeList() {
    Request r("notice", Procedure::notice);
    r.data = {kPlatform};
    r.send(&KivoCallBackUser::callBackGetNoticeList);
}

void KivoSendDataUser::callInGameNoticeList() {
    Request r("noticeinapp", Procedure::notice);
    r.data = {kPlatform};
    r.send(&KivoCallBackUser::callBackInGameNoticeList);
}

// --- Push messages and statistics

void KivoSendDataUser::callGetPushToken(int userId) {
    Request r("getpushoption", Procedure::push);
    r.data = {userId};
    r.send(&KivoCallBackUser::callBackgetpushoption);
}

void KivoSendDataUser::callSavePushToken() {
    Request r("savepushtoken", Procedure::push);
    r.data = {std::to_string(userId()), kPlatform, VXRManagerAndroid::getInstance()->getGCMRegistrationId()};
    addPushOptions(r.data);
    r.send();
}

void KivoSendDataUser::callSetPushToken() {
    Request r("setpushoption", Procedure::push);
    r.data = {userId()};
    addPushOptions(r.data);
    r.send();
}

void KivoSendDataUser::callSetPushclerkwork(int64_t time, const std::string& text) {
    Request r("pushclerkwork", Procedure::push);
    r.data = {userId(), text, time, time};
    r.send();
}

void KivoSendDataUser::callAddPlayStepStat(int step) {
    Request r("addplaystepstat", Procedure::user);
    r.data = {step};
    r.send();
}

void KivoSendDataUser::callGetUserLevelEvent(int event) {
    Request r("getuserlevelevent", Procedure::user);
    r.data = {userId(), event};
    r.send(&KivoCallBackUser::callBackGetUserLevelEvent);
}

void KivoSendDataUser::callSaveLevelEvent(int level) {
    Request r("savelevelevent", Procedure::user);
    r.data = {userId(), level};
    r.send();
}

// --- Clock and action points. The clock asks by itself, and again and again: one open request is enough.

void KivoSendDataUser::callGetServerTime() {
    Request("rdate", Procedure::user).sendOnce(&KivoCallBackUser::callBackServerTime);
}

void KivoSendDataUser::callUpdateApData() {
    Request r("updateap", Procedure::battlezone);
    r.data = {userId()};
    r.sendOnce(&KivoCallBackUser::callBackUpdateApData);
}

void KivoSendDataUser::callGetActionPoint(int amount, bool timed) {
    Request r("apget", Procedure::battlezone);
    r.data = {userId(), amount, timed};
    if (timed) r.sendOnce(&KivoCallBackUser::callBackGetActionPoint);
    else r.send(&KivoCallBackUser::callBackGetActionPoint);
}

void KivoSendDataUser::callBuyActionPoint(int step) {
    Request r("apbuy", Procedure::battlezone);
    r.data = {userId(), step};
    r.send(&KivoCallBackUser::callBackBuyActionPoint);
}

// --- Small reports

void KivoSendDataUser::callDailyCheck(int type, int value, int count, int day, int kind) {
    Request r("dailycheck", Procedure::user);
    r.data = {userId(), type, value, count, kind};
    r.echo = {day, kind};
    r.send(&KivoCallBackUser::callBackDailyCheck);
}

void KivoSendDataUser::callUserBaseInfo() {
    engine::log(MakeStr("------------callUserBaseInfo----------------> user_id: %d", userId()));
    Request r("userbaseinfo", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackUserBaseInfo);
}

void KivoSendDataUser::callDungeonView(int dungeon) {
    Request r("battlezone_view", Procedure::battlezone);
    r.data = {userId(), dungeon};
    r.send();
}

// The answer goes to the world map, once that has asked for one itself.
void KivoSendDataUser::callDungeonAttackEnd(int dungeon) {
    Request r("battlezone_end", Procedure::battlezone);
    r.data = {userId(), dungeon, 0};
    if (const DungeonData* row = DungeonDataManager::getInstance()->getItemById(dungeon))
        r.echo = {-1, dungeon, row->stage, row->difficulty};
    r.send();
}

void KivoSendDataUser::callStoryStepUpdate() {
    const KivoGameData& player = *KivoGameData::sharedData();
    Request r("storystepupdate", Procedure::user);
    r.data = {userId(), player.getEpisodeStep(), player.getStoryStep()};
    r.send();
}
