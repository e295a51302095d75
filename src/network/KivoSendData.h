// Puts requests together, sends them, and knows those that wait for their answer. Screens send through `Request`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Engine.h"
#include "core/Press.h"
#include "engine/Value.h"
#include "network/Reply.h"

class LoadingLayer;

// One request that waits for its answer, with all who want to hear of it.
struct RequestHTTP {
    using Listener = Callback<int, CommonMap>;  // return code and answer

    std::string command;
    engine::Value data;              // what it asked with, to tell the same request again
    Listener listener;               // takes the answer, as a handler does
    std::vector<Callback<>> undo;    // after a refusal or a loss
    std::vector<Listener> then;      // at the very end; a lost request has an empty answer
    std::vector<Ptr<LoadingLayer>> covers;
    Press::Token press;              // the button that sent it rests meanwhile
    int report = 0;                  // the number of the earnings that it tells of; 0: of none
};

// What the list of packages opens.
enum eOPENUI { kOpenNothing = -1, kOpenCashShop = 0, kOpenPackageOffer = 1, kOpenFirstOffer = 2, kOpenPackage = 3 };

class KivoSendData {
public:
    // Adds to "mode", "data" and what else there is the fields that every request has, and sends it. The floor takes no
    // touches until an answer comes.
    static void callCommonProcess(engine::ValueMap fields, int procedure, RequestHTTP request);

    static bool isOpen(std::string_view command, const engine::Value& data);
    static bool isOpen(std::string_view command);           // whatever it tells; "": any
    static bool isNeedSesskeyDB(std::string_view command);

    // The request that an answer belongs to, no longer open; false when nobody waits for it any more.
    static bool take(int number, RequestHTTP& request);
    static void response(const RequestHTTP& request, Reply* reply);  // undoes what was refused, and tells the listener
    static void settleActivity(const RequestHTTP& request, const Reply& reply);
    static void finish(const RequestHTTP& request, Reply* reply);    // when the answer has taken effect
    static bool lost(int number);                                    // no answer will ever come; false: nobody waits

    static void forget();  // the player leaves, and nobody waits for answers any more

    // --- Packages, store purchases, coupons and events (KivoSendDataEvents.cpp)
    static void callGetPackageItem(eOPENUI opens, int tab = 0);  // what is for sale; its answer opens a screen
    static void callGetPaymentKey(const std::string& product, float price);  // without it the store sells nothing
    static void callConsumeBonusState();                         // the bonus for those who spend cash
    static void callConsumeBonusReward();
    static void callConsumeBonusReset();
    static void callCheckSerial(const std::string& code);        // one that waits since the last start
    static void callEventReward(int event, const std::string& code);
    static void callEventRewardList();
    static void callTnkReward(int64_t amount, const std::string& key);
    static void callLeveleventrewardlist();
    static void callUndelivereProducts() {}                      // the payment check finds them

    // --- The oldest requests (KivoSendDataGeneral.cpp). Servers know them all; most are sent by no screen any more.
    // Orders between players:
    static void callOrderable(const std::string& from, const std::string& to);
    static void callSaveOrder(const std::string& license, int count, const std::string& message, int type);
    static void callOrderListO();                                // that the player has sent
    static void callOrderListR(int status);                      // that he has received; 0: all
    static void callRefuseOder(int order);
    static void acceptOrder(int order);
    static void callAddLicense(int license, bool isFree);

    // Staff, levels and the shop's size:
    static void callSaveActivityNotLevelUp(int gold, int exp);
    static void callSaveStaff(const std::string& staff, const std::string& nickname, const std::string& job);
    static void callSaveExt(int sizeX, int sizeY);
    static void mapExtendInfoSave(int sizeX, int sizeY) { callSaveExt(sizeX, sizeY); }
    static void callConfirmLevelUp();
    static void callShopExtendMap(int type, const engine::Value& furniture, const engine::Value& tiles);
    static void saveEtcFuncs();

    // Players and visits:
    static void callUInfo(const std::string& member = {});       // of the player himself
    static void callAppPlayFriendsInfo(int64_t, const std::string&) {}  // "init" has taken its name
    static void callShopGrade(const std::string& user);
    static void callAppEnterForeground();                        // what the shop has earned meanwhile
    static void callSaveVisitBonus(int points, int exp);
    static void visitTimeLoad(const std::string& user);          // how long the shop has stood alone
    static void callSaveFSlot(int slot, bool isFree);
    static void callGetFSlot();

    // Items, materials and decoration:
    static void callMyMtrlLoad();
    static void callDefaultTileInfo();
    static void callDefaultFurnitureInfo();
    static void callHangerStackLoad();
    static void callDPSave(unsigned id, const engine::ValueMap& display);
    static void callMyItemList();
    static void callBatchClothesSet(const engine::Value& clothes);
    static void callBatchShopDPSetBuyingItem(const engine::Value& items);
    static void callPurchaseFunctionalItem(unsigned item);
    static void callMaterialPurchase(const engine::Value& materials);
    static void callMaterialLevelUp(int material);
    static void callUpdateDpGame(int exp);
    static void callAddPopDeco(int reset);
    static void callSavePopDesigner();
    static void callAddMagicBox(int box, int currency);
    static void callSaveGoldKey();

    // Push messages, letters and names:
    static void callPushDeviceToken();
    static void callDeviceID();
    static void callChangePush(const engine::Value& options);
    static void callInsappushdata();
    static void callInbox();
    static void callLetterSend(const std::string& letter, int kind);  // into the guest book of the shop that is shown
    static void callLetterRemove(int letter);
    static void callChangeNickName(const std::string& nickname);
    static void callSystemAlert();
    static void callViralUpdate(int type, const engine::Value& friends);

    // Rewards for invitations and for other games:
    static void callXPQromotion(int promotion);
    static void callLumoAcceptReward(int64_t inviter);
    static void callLumoInviteReward();
    static void callLumoInfoReward();

    // Scrambles bytes, and scrambled ones back; not those that are shorter than the key.
    static bool XorCrypto(std::string_view key, std::string& bytes);

    // As a text that travels inside another request.
    static std::string getJsonString(const engine::Value& value);
};
