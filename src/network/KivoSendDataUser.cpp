#include "network/KivoSendDataUser.h"

#include "network/KivoCallBackUser.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoGameData.h"

int64_t KivoSendDataUser::userId() { return KivoGameData::sharedData()->userID(); }

void KivoSendDataUser::callGameInit(int64_t member) {
    constexpr int kPlatform = 2;
    Request r("init", Procedure::user);
    r.data = {std::to_string(member), kPlatform, "", VXRManagerAndroid::getInstance()->getClientVersion()};
    r.send(&KivoCallBackUser::callBackGameInit);
}

void KivoSendDataUser::callFriendInit() {
    KivoGameData& player = *KivoGameData::sharedData();
    player.setLastFloorCallBack(false);
    Request r("finit", Procedure::user);
    r.data = {userId(), std::to_string(player.visitedFriendNumber)};
    r.send(&KivoCallBackUser::callBackFriendInit);
}

void KivoSendDataUser::callSetMapInfo(int floor) {
    Request r("setmapinfo", Procedure::user);
    r.data = {KivoGameData::sharedData()->userID(), floor, 1};
    r.send(&KivoCallBackUser::callBackSetMapInfo);
}

void KivoSendDataUser::callGetMapInfo(int floor) {
    Request r("getmapinfo", Procedure::user);
    r.data = {userId(), floor};
    r.more.emplace("rdata2", floor);
    r.send(&KivoCallBackUser::callBackGetMapInfo);
}
