// The answers about production, display stands and play zones.
#pragma once

#include "network/Request.h"

// The handlers are spread over three source files by subject, as the groups below show. Those for
// stands find their piece through the reply and pass over the steps on it when it is gone.
class KivoCallBackStand : public ReplyHandlers<KivoCallBackStand> {
public:
    // --- Production (KivoCallBackStandBaking.cpp)
    void callBackRecipeCreate(CommonMap reply);
    void callBackRecipeCreateComplete(CommonMap reply);
    void callBackRecipeCreateDiscard(CommonMap reply);
    void callBackRecipeCreateHarvest(CommonMap reply);
    void callBackRecipeCreateHarvestCash(CommonMap reply);
    void callBackRecipeQuickTime(CommonMap reply);
    void callBackFurnRecipeTake(CommonMap reply);

    // --- Stands
    void callBackStandDisplay(CommonMap reply);
    // The echo's second value is the number sold, not what remains.
    void callBackStandSell(CommonMap reply);
    // Ends the whole sale at once and pays for it, without a separate collecting step.
    void callBackStandSellInstantNew(CommonMap reply);
    void callBackStandCollectNew(CommonMap reply);
    // What stays on the stand goes on as a new sale.
    void callBackStandRecipeTake(CommonMap reply);
    void callBackRecipeDisplayFromInventory(CommonMap reply);

    // --- Play zones (KivoCallBackStandPlayZone.cpp)
    void callBackPlayZoneWorking(CommonMap reply);
    void callBackPlayZoneWordDone(CommonMap reply);
    void callBackPlayZoneCollect(CommonMap reply);
    void callBackPlayZoneSetPassword(CommonMap reply);
};
