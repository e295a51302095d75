// The platform manager: logins and facts about the device, through the Java host.
#pragma once

#include <cstdint>
#include <string>

#include "core/NotBuilt.h"

class MenuScene;

class VXRManagerAndroid {
public:
    enum LoginStep { kFetchMessengerUser = 10 };

    static VXRManagerAndroid* getInstance() {
        static auto* const instance = new VXRManagerAndroid;
        return instance;
    }

    void init(MenuScene* title) NOT_BUILT();              // begins the platform's login
    void forgetMenuScene(const MenuScene* title) NOT_BUILT();
    void setLoginStep(LoginStep step) NOT_BUILT();

    std::string getClientVersion();                       // "1.0.0"; empty without a host
    std::string getIMEI();                                // names the device
    int64_t getFree_InternalMemory() NOT_BUILT(1024);     // megabytes
    void showPopupMovieAnd(const char* name) NOT_BUILT();  // tells when it has ended
    void openUrl(const std::string& url) NOT_BUILT();     // in the browser
    void openCustomUrl(const std::string& url) NOT_BUILT();  // outside the game
    void openEventUrl(const std::string& url, bool flag) NOT_BUILT();
    void sendMessage(int message) NOT_BUILT();            // to the host
    void setEditStep(int step) NOT_BUILT();               // what the keyboard is for
    void openLaunchingUrl(const char* key) NOT_BUILT();   // one that the platform gave at its start
};
