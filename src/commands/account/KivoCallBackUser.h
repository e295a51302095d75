// The answers about the player.
#pragma once

#include "network/Request.h"

class GameScene;

// The return codes with which the store refuses a purchase.
inline bool isRefusedByStore(int code) { return code == 152 || code == 153; }

class KivoCallBackUser : public ReplyHandlers<KivoCallBackUser> {
public:
    // --- Accounts and names (KivoCallBackUserAccount.cpp)
    void callBackGetGuestSocialID(CommonMap reply);
    void callBackCheckFirebaseToken(CommonMap reply);
    void callBackFirebaseLinkForGuest(CommonMap reply);
    void callBackSwapFirebaseUIDForGuest(CommonMap reply);
    void callBackSocialidlink(CommonMap reply);
    void callBackCheckNickname(CommonMap reply);
    void callBackChangeNickname(CommonMap reply);
    void callBackNewCharacMake(CommonMap reply);

    // --- What costs money (KivoCallBackUserPurchases.cpp)
    void callBackExtendMap(CommonMap reply);
    void callBackDeliveryZoneBuy(CommonMap reply);
    void callBackBuyExpTicket(CommonMap reply);
    void callBackBuyGold(CommonMap reply);
    void callBackBuyCash(CommonMap reply);
    void callBackCheckPayment(CommonMap reply);
    void callBackIsMonthSale(CommonMap reply);
    void callBackDailySale(CommonMap reply);
    void callBackGetMonthlyCash(CommonMap reply);
    void callBackGiftCashReceive(CommonMap reply);
    void callBackGiftCashThank(CommonMap reply);
    void callBackBuyAutoTrash(CommonMap reply);
    void callBackBuyFitemBuff(CommonMap reply);
    void callBackUserMStarAdd(CommonMap reply);
    void callBackAddNpcGift(CommonMap reply);

    // --- Offers and rewards (KivoCallBackUserOffers.cpp)
    void callBackGetGrowUpPackage(CommonMap reply);
    void callBackGetRealTicketData(CommonMap reply);
    void callBackGetRealTicketChangeUrl(CommonMap reply);
    void callBackGetStateUpdateInfo(CommonMap reply);
    void callBackGetAdMobReward(CommonMap reply);
    void callBackCheckReview(CommonMap reply);

    // --- Notices, push messages, clock and small reports (KivoCallBackUserReports.cpp)
    void callBackGetNoticeList(CommonMap reply);
    void callBackInGameNoticeList(CommonMap reply);
    void callBackgetpushoption(CommonMap reply);
    void callBackGetUserLevelEvent(CommonMap reply);
    void callBackServerTime(CommonMap reply);
    void callBackUpdateApData(CommonMap reply);
    void callBackGetActionPoint(CommonMap reply);
    void callBackBuyActionPoint(CommonMap reply);
    void callBackDailyCheck(CommonMap reply);
    void callBackUserBaseInfo(CommonMap reply);

    // --- The player's shop (KivoCallBackUserInit.cpp)
    void callBackGameInit(CommonMap reply);
    static void askForDay();   // what counts by the day: visits, care, help, what is borrowed and bought
    void callBackFriendInit(CommonMap reply);
    // What else the floor needs, once the shop's pictures are here: recipes, goods, orders and the other floors.
    static void callSeverAfterLoadResource();
    void callBackSetMapInfo(CommonMap reply);
    void callBackGetMapInfo(CommonMap reply);
    static void processAfterGetMapInfo(Row data, int floor);

    // The floor has the size of this step from now on.
    static void openFloor(int floor, int level);

private:
    bool s_bCallOnce = true;  // the lists of stalls and rentals were never asked for
    static void callBackGameInitExistUser(CommonMap reply);
    static void readOffers(Row data);  // packages, attendance, events (KivoCallBackUserInitOffers.cpp)
};
