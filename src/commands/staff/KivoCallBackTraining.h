// The answers about trainings and part-timers.
#pragma once

#include "network/Request.h"

// Receives the server's replies to the requests of KivoSendDataTraining, which names a handler
// from here with each of them; both forms of the order list share callBackTrainingOrderList.
class KivoCallBackTraining : public ReplyHandlers<KivoCallBackTraining> {
public:
    void callBackMyTrainingList(CommonMap reply);
    void callBackTrainingBuy(CommonMap reply);
    void callBackTrainingOrder(CommonMap reply);
    void callBackTrainingOrderList(CommonMap reply);
    void callBackTrainingAccept(CommonMap reply);
    void callBackTrainingRefuse(CommonMap reply);
    void callBackTrainingComplete(CommonMap reply);
    void callBackTrainingGreceipt(CommonMap reply);
    void callBackTrainingOrderExpand(CommonMap reply);
};
