// What the platform reports about itself and the player's account. Each result moves the login on, or tells the title
// or the shop floor (src/entry).
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct PlatformFriend {
    int64_t member;
    std::string nickname, photo;
};

class MobileKivoCallBack {
public:
    static MobileKivoCallBack* getInstance() {
        static MobileKivoCallBack* const results = new MobileKivoCallBack;
        return results;
    }

    // --- Answers of the login server
    void initializeRes(int status);                           // of the service; 0: it has answered
    void onLogin();
    void getUserProfileRes(const std::string& nickname);
    void getRelationsRes(const std::vector<PlatformFriend>& friends);

    // --- The account
    void onLoginFailed();
    void beforeLogout();
    void beforeDeviceReset() { beforeLogout(); }
    void onChangedNickname(const std::string& nickname);
    void onChangedPhoto();
    void onClose();                                           // the platform's view

private:
    bool m_logsOut = false;
};
