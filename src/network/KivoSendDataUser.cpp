#include "network/KivoSendDataUser.h"

#include "network/KivoCallBackUser.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoGameData.h"

void KivoSendDataUser::callGetGuestSocialID() {
    Request r("getnewsid", Procedure::user);
    r.data = {VXRManagerAndroid::getInstance()->getIMEI()};
    r.send(&KivoCallBackUser::callBackGetGuestSocialID);
}

void KivoSendDataUser::callGameInit(int64_t member) {
    constexpr int kPlatform = 2;
    Request r("init", Procedure::user);
    r.data = {std::to_string(member), kPlatform, "", VXRManagerAndroid::getInstance()->getClientVersion()};
    r.send(&KivoCallBackUser::callBackGameInit);
}

void KivoSendDataUser::callGetMapInfo(int floor) {
    Request r("getmapinfo", Procedure::user);
    r.data = {KivoGameData::sharedData()->userID(), floor};
    r.more.emplace("rdata2", floor);
    r.send(&KivoCallBackUser::callBackGetMapInfo);
}
