/*
 * Sends the arena's requests and names the KivoCallBackArena method that takes each answer. The
 * first list of values goes to the server. The second, where there is one, stays with the request
 * and comes back as reply->asked(), where the handler reads it by place, so its order must change
 * together with the handler.
 */
#include "commands/arena/KivoSendDataArena.h"

#include "commands/arena/KivoCallBackArena.h"
#include "network/PlayerRequest.h"
#include "state/player/PlayerClock.h"

using Answers = KivoCallBackArena;

void KivoSendDataArena::callMyArenaInfo() {
    PlayerRequest("myarenainfo", Procedure::arena).send(&Answers::callBackMyArenaInfo);
}

void KivoSendDataArena::callUpdateArenaAp() {
    PlayerRequest("updatearenaap", Procedure::arena).sendOnce(&Answers::callBackUpdateArenaAp);
}

void KivoSendDataArena::callArenaDeckList() {
    PlayerRequest("arenadecklist", Procedure::arena).send(&Answers::callBackArenaDeckList);
}

void KivoSendDataArena::callArenaDeckSave(const std::vector<int>& deck, int formation) {
    PlayerRequest("arenadecksave", Procedure::arena, {deck, formation}).send(&Answers::callBackArenaDeckSave);
}

// --- Rivals of the story

void KivoSendDataArena::callRivalBattleList() {
    PlayerRequest("pverivallist", Procedure::arena).send(&Answers::callBackRivalBattleList);
}

// The deck isn't sent, just kept for the news that begins the fight. Request::Item keeps it as one
// nested list, which the handler reads as row 0.
void KivoSendDataArena::callRivalBattleStart(int rival, const std::vector<int>& deck, bool forCash) {
    PlayerRequest("pverivalfightstart", Procedure::arena, {rival, forCash}, {Request::Item(deck)})
        .send(&Answers::callBackRivalBattleStart);
}

// The server isn't told of `abandoned`; it is kept at place 2, where the handler looks before it
// settles anything.
void KivoSendDataArena::callRivalBattleComplete(int rival, bool won, bool abandoned) {
    PlayerRequest("pverivalfightcomplete", Procedure::arena, {rival, won}, {rival, won, abandoned})
        .send(&Answers::callBackRivalBattleComplete);
}

// --- Other players

void KivoSendDataArena::callPvpList(bool refresh, bool forCash) {
    // `refresh` is kept so that the handler can tell a renewed list from a plain one.
    PlayerRequest("getpvplist", Procedure::arena, {refresh, forCash}, {refresh}).send(&Answers::callBackPvpList);
}

// A plain Request, whose first value is the opponent's id; the others here are PlayerRequests.
void KivoSendDataArena::callTargetDeckData(int64_t userId) {
    Request("gettargetdeckdata", Procedure::arena, {userId}, {userId}).send(&Answers::callBackTargetDeckData);
}

// The time is taken on sending, so the recharge doesn't depend on how long the answer takes: sent
// at 1000 and answered at 1003, it still ends at 1600.
void KivoSendDataArena::callTargetBattleStart(int64_t userId, bool forCash) {
    PlayerRequest("pvpfightstart", Procedure::arena, {userId, forCash},
                  {userId, PlayerClock::sharedData()->get_totalsecond(), forCash})
        .send(&Answers::callBackTargetBattleStart);
}

// As with rivals, `abandoned` is for the handler alone, which then tells no result.
void KivoSendDataArena::callTargetBattleComplete(int64_t userId, bool won, bool abandoned) {
    PlayerRequest("pvpfightcomplete", Procedure::arena, {userId, won}, {userId, won, abandoned})
        .send(&Answers::callBackTargetBattleComplete);
}

// --- Ranking and shop

void KivoSendDataArena::callArenaTopRanking() {
    PlayerRequest("getpvptopranking", Procedure::arena).send(&Answers::callBackArenaTopRanking);
}

void KivoSendDataArena::callRequestArenaWeekReward() {
    PlayerRequest("getpvpweekreward", Procedure::arena).send(&Answers::callBackRequestArenaWeekReward);
}

void KivoSendDataArena::callArenaShopItemBuyRecode() {
    PlayerRequest("pvpshopitembuylist", Procedure::arena).send(&Answers::callBackArenaShopItemBuyRecode);
}

// The item is kept because the news of the purchase names it.
void KivoSendDataArena::callArenaShopItemBuy(int item) {
    PlayerRequest("pvpshopitembuy", Procedure::arena, {item}, {item}).send(&Answers::callBackArenaShopItemBuy);
}
