/*
 * Sends the requests about caring for shops and names for each the KivoCallBackCare method that
 * takes its answer.
 */
#include "commands/friends/KivoSendDataCare.h"

#include "commands/friends/KivoCallBackCare.h"
#include "network/PlayerRequest.h"
#include "state/friends/cFriendManager.h"

void KivoSendDataCare::callHomeCareList() {
    PlayerRequest("getcare", Procedure::lumo).send(&KivoCallBackCare::callBackHomeCareList);
}

void KivoSendDataCare::callSaveCare(Kind kind, int furniture) {
    const tFriendInfo* host = cFriendManager::getInstance()->host();
    // Care belongs to the friend being visited; without a host there is nobody to name, and
    // nothing is sent.
    if (host)
        PlayerRequest("setcare", Procedure::lumo, {host->nUserID, kind}, {furniture})
            .send(&KivoCallBackCare::callBackSaveCare);
}

void KivoSendDataCare::callRewardCare(int care, Kind kind, int furniture, int place) {
    // The request takes a list of items, so the single care is wrapped in a list of one.
    const std::vector<Request::Item> one{Request::Item{care, kind}};
    PlayerRequest("getcarereward", Procedure::lumo, {one}, {care, furniture, place})
        .send(&KivoCallBackCare::callBackRewardCare);
}
