// The answers about machines for desserts and coffee.
//
// Rests: no item of the shop makes such a machine at present.
#pragma once

#include "network/Request.h"

class KivoCallBackCoffee : public ReplyHandlers<KivoCallBackCoffee> {
public:
    void callBackCoffeeReady(CommonMap reply);
    void callBackCoffeeDisplay(CommonMap reply);
    void callBackCoffeeSell(CommonMap reply);
    void callBackCoffeeSellInstantNew(CommonMap reply);
    void callBackCoffeeCollectNew(CommonMap reply);
};
