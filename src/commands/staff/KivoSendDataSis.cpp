/*
 * Sends the collecting and upgrading of shop items through sendOnce; the echo tells
 * KivoCallBackSis which object or type was meant.
 */
#include "commands/staff/KivoSendDataSis.h"

#include "commands/staff/KivoCallBackSis.h"
#include "network/PlayerRequest.h"

void KivoSendDataSis::callSisCollect(int key, int objectId) {
    PlayerRequest("shopitemcollect", Procedure::item, {key}, {objectId}).sendOnce(&KivoCallBackSis::callBackSisCollect);
}

void KivoSendDataSis::callSisUpgrade(int type) {
    PlayerRequest("shopitemlevelup", Procedure::item, {type}, {type}).sendOnce(&KivoCallBackSis::callBackSisUpgrade);
}
