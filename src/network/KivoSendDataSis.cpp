/*
 * Sends the requests to collect from a shop item and to upgrade one, both through sendOnce and
 * with an echo for the handler.
 */
#include "network/KivoSendDataSis.h"

#include "network/KivoCallBackSis.h"
#include "network/PlayerRequest.h"

void KivoSendDataSis::callSisCollect(int key, int objectId) {
    PlayerRequest("shopitemcollect", Procedure::item, {key}, {objectId}).sendOnce(&KivoCallBackSis::callBackSisCollect);
}

void KivoSendDataSis::callSisUpgrade(int type) {
    PlayerRequest("shopitemlevelup", Procedure::item, {type}, {type}).sendOnce(&KivoCallBackSis::callBackSisUpgrade);
}
