#include "network/KivoSendDataSis.h"

#include "network/KivoCallBackSis.h"
#include "network/StandRequest.h"

void KivoSendDataSis::callSisCollect(int key, int objectId) {
    askItem("shopitemcollect", {key}, {objectId}, &KivoCallBackSis::callBackSisCollect);
}

void KivoSendDataSis::callSisUpgrade(int type) {
    askItem("shopitemlevelup", {type}, {type}, &KivoCallBackSis::callBackSisUpgrade);
}
