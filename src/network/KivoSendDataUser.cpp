#include "network/KivoSendDataUser.h"

#include "network/KivoCallBackUser.h"
#include "platform/VXRManagerAndroid.h"

void KivoSendDataUser::callGetGuestSocialID() {
    Request r("getnewsid", Procedure::user);
    r.data = {VXRManagerAndroid::getInstance()->getIMEI()};
    r.send(&KivoCallBackUser::callBackGetGuestSocialID);
}
