// Requests about notices, push messages, the clock and action points, and small reports.
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "commands/dungeons/WorldMapNetworkHelper.h"
#include "core/Format.h"
#include "engine/Log.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerNotes.h"

namespace {

using Answers = KivoCallBackUser;

constexpr int kPlatform = 2;

// Older servers know only the first four kinds of messages.
constexpr int kKinds = 6, kKindsOfOldServers = 4;

// The values 1 and 0 mean off and on.
void addPushOptions(std::vector<Request::Item>& data) {
    // The options are stored as true for on, but sent the other way round. On, on, off, on goes
    // out as 0, 0, 1, 0.
    const PlayerLogin& player = *PlayerLogin::sharedData();
    // Index 6 lies just behind the six kinds and is not a kind itself: when set, it marks an older
    // server, and four values are sent in place of six.
    const int kinds = player.getPushOption(kKinds) ? kKindsOfOldServers : kKinds;
    for (int i = 0; i < kinds; ++i) data.push_back(!player.getPushOption(i));
}

}  // namespace

// --- Notices

void KivoSendDataUser::callGetNoticeList() {
    Request("notice", Procedure::notice, {kPlatform}).send(&Answers::callBackGetNoticeList);
}

void KivoSendDataUser::callInGameNoticeList() {
    Request("noticeinapp", Procedure::notice, {kPlatform}).send(&Answers::callBackInGameNoticeList);
}

// --- Push messages and statistics

void KivoSendDataUser::callGetPushToken(int64_t userId) {
    Request("getpushoption", Procedure::push, {userId}).send(&Answers::callBackgetpushoption);
}

void KivoSendDataUser::callSavePushToken() {
    Request r("savepushtoken", Procedure::push,
              {std::to_string(userId()), kPlatform, VXRManagerAndroid::getInstance()->getGCMRegistrationId()});
    // The options must come after the user, platform and token, so they start at the fourth place.
    // There are four or six of them, so nothing with a fixed position can follow.
    addPushOptions(r.data);
    r.send();
}

void KivoSendDataUser::callSetPushToken() {
    PlayerRequest r("setpushoption", Procedure::push);
    // Here the options are the whole list and start at the first place, unlike in
    // `callSavePushToken`.
    addPushOptions(r.data);
    r.send();
}

void KivoSendDataUser::callSetPushclerkwork(int64_t time, const std::string& text) {
    PlayerRequest("pushclerkwork", Procedure::push, {text, time, time}).send();
}

void KivoSendDataUser::callAddPlayStepStat(int step) { Request("addplaystepstat", Procedure::user, {step}).send(); }

void KivoSendDataUser::callGetUserLevelEvent(int event) {
    PlayerRequest("getuserlevelevent", Procedure::user, {event}).send(&Answers::callBackGetUserLevelEvent);
}

void KivoSendDataUser::callSaveLevelEvent(int level) {
    PlayerRequest("savelevelevent", Procedure::user, {level}).send();
}

// --- Clock and action points. The clock asks by itself, and again and again: one open request is enough.

void KivoSendDataUser::callGetServerTime() { Request("rdate", Procedure::user).sendOnce(&Answers::callBackServerTime); }

void KivoSendDataUser::callUpdateApData() {
    PlayerRequest("updateap", Procedure::battlezone).sendOnce(&Answers::callBackUpdateApData);
}

void KivoSendDataUser::callGetActionPoint(int amount, bool timed) {
    PlayerRequest r("apget", Procedure::battlezone, {amount, timed});
    // A timed call can come again while the last one is still open, and one open request is enough
    // for it. A call that is not timed stands for a single event with its own amount, so each is
    // sent.
    if (timed) r.sendOnce(&Answers::callBackGetActionPoint);
    else r.send(&Answers::callBackGetActionPoint);
}

void KivoSendDataUser::callBuyActionPoint(int step) {
    PlayerRequest("apbuy", Procedure::battlezone, {step}).send(&Answers::callBackBuyActionPoint);
}

// --- Small reports

void KivoSendDataUser::callDailyCheck(int type, int value, int count, int day, int kind) {
    // The day is not in the data; it is kept for the answer at index 0, with `kind` at index 1.
    // `kind` is also sent as the fourth value.
    PlayerRequest("dailycheck", Procedure::user, {type, value, count, kind}, {day, kind})
        .send(&Answers::callBackDailyCheck);
}

void KivoSendDataUser::callUserBaseInfo() {
    engine::log(MakeStr("------------callUserBaseInfo----------------> user_id: %d", userId()));
    // The answer refreshes gold and cash through `callBackUserBaseInfo`; nothing is changed in the
    // game before it arrives.
    PlayerRequest("userbaseinfo", Procedure::user).send(&Answers::callBackUserBaseInfo);
}

void KivoSendDataUser::callDungeonView(int dungeon) {
    PlayerRequest("battlezone_view", Procedure::battlezone, {dungeon}).send();
}

// The answer goes to the world map, once that has asked for one itself.
void KivoSendDataUser::callDungeonAttackEnd(int dungeon) {
    // An id without a row gives null. The report is sent all the same, with -1 kept for stage and
    // difficulty.
    const DungeonData* row = DungeonDataManager::getInstance()->getItemById(dungeon);
    // The answer handler captures nothing and finds the dungeon in the kept values, so it does not
    // depend on anything from this call still being alive.
    PlayerRequest("battlezone_end", Procedure::battlezone, {dungeon, 0},
                  {-1, dungeon, row ? row->stage : -1, row ? row->difficulty : -1})
        .send(RequestHTTP::Listener([](int code, CommonMap reply) {
            // Index 1 counts from 0: kept values of -1, 12, 3 and 1 give dungeon 12. A code other
            // than 0 means the request failed, and the world map is then not told.
            if (code == 0) WorldMapNetworkHelper::bringHome(reply->asked().integer(1, -1));
        }));
}

void KivoSendDataUser::callStoryStepUpdate() {
    const PlayerNotes& player = *PlayerNotes::sharedData();
    // Both steps are read at the time of the call, so `PlayerNotes` must hold the new ones before
    // this is called. No answer is handled.
    PlayerRequest("storystepupdate", Procedure::user, {player.getEpisodeStep(), player.getStoryStep()}).send();
}
