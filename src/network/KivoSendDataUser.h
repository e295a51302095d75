// Requests about the player: login, state, map, purchases, notices and clock.
//
// Each answer goes to the function of `KivoCallBackUser` with the same name behind "callBack".
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "core/NotBuilt.h"
#include "engine/Value.h"

// The screens that may follow when what was earned is saved, as the server numbers them.
enum tActivityNextMenuType {
    kNextQuests = 1, kNextCashShop, kNextTraining, kNextRecipeCreate, kNextDecoShop, kNextDecoShopKind, kNextEmployee,
    kNextBeverage, kNextRecipe, kNextCollection, kNextCollect, kNextFriend, kNextOrderMaterial, kNextDelivery,
    kNextDeliveryList, kNextRanking = 17, kNextMercenary, kNextInventory, kNextMaterialShop, kNextOrders,
    kNextSpecialRecipe = 23, kNextSpecialRecipeToo, kNextKiosk,
};

class KivoSendDataUser {
public:
    // --- Entering the game (KivoSendDataUser.cpp)
    static void callGetGuestSocialID();          // for a device without an account
    static void callGameInit(int64_t member);    // the whole of the player's shop
    static void callFriendInit() NOT_BUILT();    // the shop that is visited, or one's own again
    static void callGetMapInfo(int floor);       // a further floor

    // --- Accounts and names (KivoSendDataUserAccount.cpp). A platform is one of RWSocialUserData's.
    static void callCheckFirebaseToken(const std::string& token, int platform) NOT_BUILT();  // confirms a sign-in
    static void callFirebaseLinkForGuest(const std::string& token, int mode) NOT_BUILT();    // joins a guest to a sign-in
    static void callSwapFirebaseUIDForGuest(const std::string& account) NOT_BUILT();
    static void callSocialIdLink(const std::string& socialId, int platform) NOT_BUILT();
    static void callFendraIdLink(const std::string&) {}                                      // ended
    static void callCheckNickname(const std::string& nickname, bool change) NOT_BUILT();
    static void callChangeNickname(const std::string& nickname) NOT_BUILT();
    // Of pairs: the kind of a part, and the clothes on it.
    static void callNewCharacMake(int character, const std::vector<std::pair<int, int>>& clothes) NOT_BUILT();

    // --- A larger shop (KivoSendDataUserShop.cpp). The option tells which offer the player has taken.
    static void callExtendMap(int level, int option, int floor) NOT_BUILT();
    static void callExtendFarm(int level, int option) NOT_BUILT();
    static void callDeliveryZoneBuy(int zone) NOT_BUILT();

    // --- Purchases (KivoSendDataUserPurchases.cpp)
    static void callBuyExpTicket(int number) NOT_BUILT();
    static void callBuyGold() NOT_BUILT();                                                   // the package that is chosen
    // Reports what the store has sold. Receipt, order and signature come from the store.
    static void callBuyCash(const std::string& receipt, const std::string& order, const std::string& signature,
                            const std::string& purchase, bool isOneStore, const std::string& product) NOT_BUILT();
    static void callCheckBuyCash(const engine::Value& purchase, const std::string& purchaseId) NOT_BUILT();  // once more
    static void callCheckBuyCashOnMC(const std::string&, const std::string&) {}
    static void callCheckPayment(const engine::Value& purchases) NOT_BUILT();
    static void callCheckPaymentOne(const engine::Value& purchases) NOT_BUILT();

    // --- Sales, gifts and paid items (the same file)
    static void callMonthSale() NOT_BUILT();
    static void callDailySale() NOT_BUILT();
    static void callGetMonthlyCash() NOT_BUILT();
    static void callGiftCashReceive() NOT_BUILT();                                           // gifts for the player
    static void callGiftCashThank() NOT_BUILT();                                             // thanks for his own
    static void callGetAutoTrashInfo() {}                                                    // a purchase tells it
    static void callBuyAutoTrash(int item, int costType, int cost, int time) NOT_BUILT();
    static void callBuyFitemBuff(int standKey, int standId, int buff) NOT_BUILT();           // a bonus for a stand
    static void callMStarAdd() NOT_BUILT();
    static void callAddNpcGift() NOT_BUILT();

    // --- Offers and rewards (KivoSendDataUserOffers.cpp)
    static void callGetGrowupPackage() NOT_BUILT();
    static void callGetRealTicketData() NOT_BUILT();
    static void callGetRealTicketChangeUrl() NOT_BUILT();
    static void callGetStateUpdateInfo() NOT_BUILT();                                        // which lists have news
    static void callGetAdMobReward(int kind) NOT_BUILT();                                    // 0 asks for all kinds
    static void callCheckReview() NOT_BUILT();
    static void callSetReview() NOT_BUILT();
    static void callCheckHiddenPkg(int) {}                                                   // ended

    // --- Notices, push messages and statistics (KivoSendDataUserReports.cpp)
    static void callGetNoticeList() NOT_BUILT();
    static void callInGameNoticeList() NOT_BUILT();
    static void callGetPushToken(int userId) NOT_BUILT();                                    // the player's push options
    static void callSavePushToken() NOT_BUILT();
    static void callSetPushToken() NOT_BUILT();                                              // tells the options
    static void callSetPushclerkwork(int64_t time, const std::string& text) NOT_BUILT();
    static void callAddPlayStepStat(int step) NOT_BUILT();
    static void callGetUserLevelEvent(int event) NOT_BUILT();
    static void callSaveLevelEvent(int level) NOT_BUILT();

    // --- Clock, action points and small reports (the same file)
    static void callGetServerTime() NOT_BUILT();
    static void callUpdateApData() NOT_BUILT();
    static void callGetActionPoint(int amount, bool timed) NOT_BUILT();
    static void callBuyActionPoint(int step) NOT_BUILT();
    static void callDailyCheck(int type, int value, int count, int day, int kind) NOT_BUILT();  // takes the day's reward
    static void callUserBaseInfo() NOT_BUILT();                                              // gold and cash
    static void callDungeonView(int dungeon) NOT_BUILT();
    static void callDungeonAttackEnd(const std::string& id, int dungeon) NOT_BUILT();
    static void callStoryStepUpdate() NOT_BUILT();

    // --- What was earned on the floor (KivoSendDataUserActivity.cpp). As a rule it goes along with other requests.
    // Pairs of item and count, as texts.
    static void callSaveActivityNew(int gold, unsigned exp, const engine::Value& items, int hearts, bool now) NOT_BUILT();
    static void callSaveActivityArray(int gold, int exp, int hearts, bool now) NOT_BUILT();
    static void callSaveActivityToServer(tActivityNextMenuType next, int a1 = 0, int a2 = 0, int a3 = 0, int a4 = 0,
                                         int a5 = 0) NOT_BUILT();
    static bool callSaveDataValueZero() NOT_BUILT(false);  // whether anything that is kept here waits for its report
};
