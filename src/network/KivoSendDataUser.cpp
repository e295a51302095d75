/*
 * Builds the requests that load a shop: the player's own at login, a visited one, and single
 * floors. Whose floor is fetched depends on the state of the scene and of KivoGameData, which
 * ownerOfShop reads at the time of the call. The answers go to KivoCallBackUser.
 */
#include "network/KivoSendDataUser.h"

#include "core/KivoUtility.h"
#include "network/KivoCallBackUser.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/GameScene.h"
#include "state/KivoGameData.h"
#include "state/friends/cFriendManager.h"
#include "state/friends/tFriendInfo.h"

namespace {

// The user to whom the shop on show belongs.
int64_t ownerOfShop() {
    const KivoGameData& player = *KivoGameData::sharedData();
    const GameScene* const scene = KivoUtility::getGameScenePtr();
    // Without a game scene, or outside a visit, the shop on show is the player's own.
    if (!scene || !scene->m_bVisitingFriend) return player.userID();
    const tFriendInfo* host = cFriendManager::getInstance()->GetFriendInfoByMemberNo(player.visitedFriendNumber);
    // The friend list comes first; a host who is not in it, or has no positive user ID there, is
    // replaced by the ID in KivoGameData.
    return host && host->userId > 0 ? host->userId : player.getFriendGameID();
}

}  // namespace

int64_t KivoSendDataUser::userId() { return KivoGameData::sharedData()->userID(); }

void KivoSendDataUser::callGameInit(int64_t member) {
    constexpr int kPlatform = 2;
    Request r("init", Procedure::user);
    r.data = {std::to_string(member), kPlatform, "", VXRManagerAndroid::getInstance()->getClientVersion()};
    r.send(&KivoCallBackUser::callBackGameInit);
}

void KivoSendDataUser::callFriendInit() {
    KivoGameData& player = *KivoGameData::sharedData();
    // Reset before the request goes out, so that a value left from an earlier load does not last
    // into this one.
    player.setLastFloorCallBack(false);
    Request r("finit", Procedure::user);
    r.data = {userId(), std::to_string(player.visitedFriendNumber)};
    r.send(&KivoCallBackUser::callBackFriendInit);
}

void KivoSendDataUser::callSetMapInfo(int floor) {
    Request r("setmapinfo", Procedure::user);
    r.data = {userId(), floor, 1};
    r.send(&KivoCallBackUser::callBackSetMapInfo);
}

void KivoSendDataUser::callGetMapInfo(int floor) {
    Request r("getmapinfo", Procedure::user);
    r.data = {ownerOfShop(), floor};
    // The floor goes along a second time, under its own name beside the data.
    r.more.emplace("rdata2", floor);
    r.send(&KivoCallBackUser::callBackGetMapInfo);
}
