#include "network/KivoSendDataClerk.h"

#include "network/KivoCallBackClerk.h"
#include "state/KivoGameData.h"

void KivoSendDataClerk::callClerkList() {
    constexpr int kClerks = 2;
    Request r("myclerk", Procedure::clerk);
    r.data = {KivoGameData::sharedData()->userID(), kClerks};
    r.send(&KivoCallBackClerk::callBackClerkList);
}
