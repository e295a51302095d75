// Requests about the player: login, state, map, purchases, notices and clock.
//
// Each answer goes to the function of `KivoCallBackUser` with the same name behind "callBack".
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/Value.h"

// The screens that may follow when what was earned is saved, as the server numbers them.
enum tActivityNextMenuType {
    kNextNothing, kNextQuests, kNextCashShop, kNextTraining, kNextRecipeCreate, kNextDecoShop, kNextDecoShopKind,
    kNextEmployee, kNextRecipe = 9, kNextCollection, kNextCollect, kNextFriend, kNextDelivery = 14, kNextDeliveryList,
    kNextRanking = 17, kNextMercenary, kNextInventory, kNextMaterialShop, kNextOrders, kNextSpecialRecipe = 23,
    kNextSpecialRecipeToo, kNextKiosk,
};

class KivoSendDataUser {
public:
    // --- Entering the game (KivoSendDataUser.cpp)
    static void callGameInit(int64_t member);    // the whole of the player's shop
    static void callFriendInit();                // the shop that is visited, or one's own again
    static void callGetMapInfo(int floor);       // a further floor
    static void callSetMapInfo(int floor);       // opens one, for testers

    // --- Accounts and names (KivoSendDataUserAccount.cpp). A platform is one of RWSocialUserData's.
    static void callGetGuestSocialID();                                     // for a device without an account
    static void callCheckFirebaseToken(const std::string& token, int platform);  // confirms a sign-in
    static void callFirebaseLinkForGuest(const std::string& token, int mode);  // joins a guest to a sign-in
    static void callSwapFirebaseUIDForGuest(const std::string& account);
    static void callSocialIdLink(const std::string& socialId, int platform);
    static void callFendraIdLink(const std::string&) {}                     // ended
    static void callCheckNickname(const std::string& nickname, bool change);
    static void callChangeNickname(const std::string& nickname);
    // Of pairs: the kind of a part, and the clothes on it.
    static void callNewCharacMake(int character, const std::vector<std::pair<int, int>>& clothes);

    // --- A larger shop (KivoSendDataUserShop.cpp). The option tells which offer the player has taken.
    static void callExtendMap(int level, int option, int floor);
    static void callExtendFarm(int level, int option);
    static void callDeliveryZoneBuy(int zone);

    // --- Purchases (KivoSendDataUserPurchases.cpp)
    static void callBuyExpTicket(int number);
    static void callBuyGold();                                              // the package that is chosen
    // Reports what the store has sold. Receipt, order and signature come from the store.
    static void callBuyCash(const std::string& receipt, const std::string& order, const std::string& signature,
                            const std::string& purchase, bool isOneStore, const std::string& product);
    static void callCheckBuyCash(const engine::Value& purchase, const std::string& purchaseId);  // once more
    static void callCheckBuyCashOnMC(const std::string&, const std::string&) {}
    static void callCheckPayment(const engine::Value& purchases);
    static void callCheckPaymentOne(const engine::Value& purchases);

    // --- Sales, gifts and paid items (the same file)
    static void callMonthSale();
    static void callDailySale();
    static void callGetMonthlyCash();
    static void callGiftCashReceive();                                      // gifts for the player
    static void callGiftCashThank();                                        // thanks for his own
    static void callGetAutoTrashInfo() {}                                   // a purchase tells it
    static void callBuyAutoTrash(int item, int costType, int cost, int time);
    static void callBuyFitemBuff(int standKey, int standId, int buff);      // a bonus for a stand
    static void callMStarAdd();
    static void callAddNpcGift();

    // --- Offers and rewards (KivoSendDataUserOffers.cpp)
    static void callGetGrowupPackage();
    static void callGetRealTicketData();
    static void callGetRealTicketChangeUrl();
    static void callGetStateUpdateInfo();                                   // which lists have news
    static void callGetAdMobReward(int kind);                               // 0 asks for all kinds
    static void callCheckReview();
    static void callSetReview();
    static void callCheckHiddenPkg(int) {}                                  // ended

    // --- Notices, push messages and statistics (KivoSendDataUserReports.cpp)
    static void callGetNoticeList();
    static void callInGameNoticeList();
    static void callGetPushToken(int64_t userId);                               // the player's push options
    static void callSavePushToken();
    static void callSetPushToken();                                         // tells the options
    static void callSetPushclerkwork(int64_t time, const std::string& text);
    static void callAddPlayStepStat(int step);
    static void callGetUserLevelEvent(int event);
    static void callSaveLevelEvent(int level);

    // --- Clock, action points and small reports (the same file)
    static void callGetServerTime();
    static void callUpdateApData();
    static void callGetActionPoint(int amount, bool timed);
    static void callBuyActionPoint(int step);
    static void callDailyCheck(int type, int value, int count, int day, int kind);  // takes the day's reward
    static void callUserBaseInfo();                                         // gold and cash
    static void callDungeonView(int dungeon);
    static void callDungeonAttackEnd(int dungeon);
    static void callStoryStepUpdate();

    // --- Other ways to report what was earned on the floor (KivoSendDataUserActivity.cpp). They rest: the game
    // books it with `PlayerEarnings::saveSaveActivity`, and it goes along with other requests.
    static void callSaveActivityArray(int gold, int exp, int hearts);  // the same; the server hears of no hearts
    // Reports it by itself, with pairs of item and count. Without items, and not `now`, it waits for the next such
    // report in memory alone, and is lost when the game ends.
    static void callSaveActivityNew(int gold, int exp, const engine::Value& items, int hearts, bool now);
    // Opens the screen that was to follow a report, with what that needs to know.
    static void callSaveActivityToServer(tActivityNextMenuType next, int a1 = 0, int a2 = 0, int a3 = 0);

private:
    static int64_t userId();
};
