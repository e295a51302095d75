// The platform through its Java host: the device, pages and films, the store, and what services of a phone want to
// know. Without a host, or where it lacks a method, all answer empty texts, 0 or false.
#pragma once

#include <cstdint>
#include <string>

#include "platform/VXRManager.h"

class VXRManagerAndroid : public VXRManager {
public:
    static VXRManagerAndroid* getInstance() {
        static auto* const instance = new VXRManagerAndroid;
        return instance;
    }

    static std::string getGameCode();                     // by which the platform knows the game

    // --- The device
    std::string getClientVersion();                       // "1.0.0"
    std::string getStoreVersion();
    std::string getModel();
    std::string getAndroidVersion();
    std::string getDeviceID();
    std::string getIMEI();                                // names the device
    std::string getGCMRegistrationId();                   // by which push messages reach the device
    std::string get_3rdPartyId();                         // the messenger's name for the player
    int64_t getFree_InternalMemory();                     // megabytes
    bool isWifiConnect();
    int GetTextFieldLength();                             // of what is typed on the host's keyboard
    void processKill();                                   // ends the application

    // --- Pages, films, photos and messages
    void openUrl(const std::string& url);                 // in the browser
    void openCustomUrl(const std::string& url);           // outside the game
    bool openEventUrl(const std::string& url, bool closable);  // over the game
    void openLaunchingUrl(const char* key);               // one that the platform gave at its start
    void showPopupMovieAnd(const char* name);             // tells when it has ended
    void stopPopupMovieAnd();
    void presentAdMobMovie();
    void SendPhotoAlbum(const std::string& path);         // the player has chosen this photo
    void refreshMediaStorage();                           // a picture was saved
    bool lumoLink(int kind);
    bool sendMessage(int kind);
    void sendServerCouponNum(const std::string& code);

    // --- The store. A purchase asks the game server for a key, then the store, and then the server whether it is paid.
    void reqBuyCashItem(const std::string& product);
    void reqBuyCashItemStep2(const std::string& paymentKey);
    // The store's word, 0 for a purchase.
    void recvBuyItemAndroid(int result, const std::string& product, const std::string& receipt,
                            const std::string& order, const std::string& signature, const std::string& purchase);
    void recvBuyItemAndroidTstore(int result, const std::string& product, const std::string& signedData,
                                  const std::string& order, const std::string& signature, const std::string& purchase);
    void BuyCompleted(const std::string& product);        // credited: the store may sell it again
    void CheckPayment();                                  // paid before and never credited? The store tells again
    void purchase_consume();                              // all that the store still holds
    double getCashItemPriceFromMap(const std::string& product);  // 0 for an unknown one
    std::string getCashItemTitleFromMap(const std::string& product);
    std::string getCashItemPriceCurrencyCode();
    void sendLumoPayment(float price);

    // --- The download of further packages
    enum eXAPK_DOWN_CONTROL { kContinue = 0, kPause = 1, kAbort = 2 };
    void xApkDownActivityStart();
    void xApkDownControl(eXAPK_DOWN_CONTROL control);

    // --- Reports
    void GQTProcessAfterSetSocialID();                    // server and player
    void SetSmartUserID();                                // whose game a crash report is about
    void SmartBeat_log(const std::string& text);
    void recordDeltaDnaEvent(const std::string& event);
    void setAdjustEvent(int number, const std::string& token, const std::string& value);
    void setAdjustRevenue(const std::string& revenue);
    void setFacebookTutorialComplete(const std::string& tutorial);
    void setFacebookRevenue(const std::string& revenue);

private:
    void reportPurchase(bool isOneStore, int result, const std::string& product, const std::string& receipt,
                        const std::string& order, const std::string& signature, const std::string& purchase);

    std::string m_product;                                // that the player is buying
};
