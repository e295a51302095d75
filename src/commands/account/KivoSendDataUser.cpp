/*
 * Starts the loading of whatever shop is to be shown, the player's own or a friend's, and of its
 * floors. Each call builds one request from the shared login, visit and friend state as it is at
 * that moment, sends it and returns; the result arrives later in a function of `KivoCallBackUser`.
 * The visit must therefore be set up before a call that depends on it.
 */
#include "commands/account/KivoSendDataUser.h"

#include "commands/account/KivoCallBackUser.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "state/friends/cFriendManager.h"
#include "state/friends/tFriendInfo.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerVisit.h"

namespace {

using Answers = KivoCallBackUser;

// The user to whom the shop on show belongs.
int64_t ownerOfShop() {
    const PlayerLogin& player = *PlayerLogin::sharedData();
    if (!isVisiting()) return player.userID();
    // The friend's record counts only with a positive id. Without a record, or with an id of 0 or
    // less, the id kept by the visit is used instead.
    const tFriendInfo* host = cFriendManager::getInstance()->host();
    return host && host->nUserID > 0 ? host->nUserID : PlayerVisit::sharedData()->getFriendGameID();
}

}  // namespace

int64_t KivoSendDataUser::userId() { return PlayerLogin::sharedData()->userID(); }

void KivoSendDataUser::callGameInit(int64_t member) {
    constexpr int kPlatform = 2;
    Request("init", Procedure::user,
            {std::to_string(member), kPlatform, "", VXRManagerAndroid::getInstance()->getClientVersion()})
        .send(&Answers::callBackGameInit);
}

void KivoSendDataUser::callFriendInit() {
    PlayerFloors& player = *PlayerFloors::sharedData();
    player.setLastFloorCallBack(false);
    PlayerRequest("finit", Procedure::user, {std::to_string(PlayerVisit::sharedData()->visitedFriendNumber)})
        .send(&Answers::callBackFriendInit);
}

void KivoSendDataUser::callSetMapInfo(int floor) {
    PlayerRequest("setmapinfo", Procedure::user, {floor, 1}).send(&Answers::callBackSetMapInfo);
}

void KivoSendDataUser::callGetMapInfo(int floor) {
    // The floor goes along twice: in the data, and as a kept value that the answer can read back
    // to know which floor it is for.
    Request("getmapinfo", Procedure::user, {ownerOfShop(), floor}, floor).send(&Answers::callBackGetMapInfo);
}
