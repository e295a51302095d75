/*
 * Sends the lucky box requests; a purchase also sends box and tag as its echo, from which the
 * answer is matched.
 */
#include "commands/shop/KivoSendDataBox.h"

#include "commands/shop/KivoCallBackBox.h"
#include "network/PlayerRequest.h"

void KivoSendDataBox::callLuckyBoxLog() {
    PlayerRequest("luckyboxbuylog", Procedure::box).send(&KivoCallBackBox::callBackLuckyBoxLog);
}

void KivoSendDataBox::callLuckyBoxBuy(int box, int tag) {
    PlayerRequest("luckyboxbuy", Procedure::box, {box}, {box, tag}).send(&KivoCallBackBox::callBackLuckyBoxBuy);
}
