// The platform manager: logins and facts about the device, through the Java host.
#pragma once

#include <cstdint>
#include <string>

#include "core/NotBuilt.h"

class MenuScene;

class VXRManagerAndroid {
public:
    enum LoginStep { kLoginComplete = 5, kLoginFailed = 6, kFetchMessengerUser = 10 };

    static VXRManagerAndroid* getInstance() {
        static auto* const instance = new VXRManagerAndroid;
        return instance;
    }

    void init(MenuScene* title) NOT_BUILT();              // begins the platform's login
    void forgetMenuScene(const MenuScene* title) NOT_BUILT();
    void setLoginStep(LoginStep step) NOT_BUILT();

    std::string getClientVersion();                       // "1.0.0"; empty without a host
    std::string getIMEI();                                // names the device
    // What the player has typed for his shop's new owner.
    const std::string& getNickName() const { return m_nickname; }
    void setNickName(const std::string& nickname) { if (!nickname.empty()) m_nickname = nickname; }
    int64_t getFree_InternalMemory() NOT_BUILT(1024);     // megabytes
    void showPopupMovieAnd(const char* name) NOT_BUILT();  // tells when it has ended
    std::string getGCMRegistrationId() NOT_BUILT({});     // by which push messages reach the device
    std::string get_3rdPartyId() NOT_BUILT({});           // the messenger's name for the game
    void BuyCompleted(const std::string& product) NOT_BUILT();  // credited: the store may sell it again
    void purchase_consume() NOT_BUILT();                  // all that the store still holds
    void openUrl(const std::string& url) NOT_BUILT();     // in the browser
    void openCustomUrl(const std::string& url) NOT_BUILT();  // outside the game
    void openEventUrl(const std::string& url, bool flag) NOT_BUILT();
    void sendMessage(int message) NOT_BUILT();            // to the host
    void setEditStep(int step) NOT_BUILT();               // what the keyboard is for
    void openLaunchingUrl(const char* key) NOT_BUILT();   // one that the platform gave at its start

private:
    std::string m_nickname;
};
