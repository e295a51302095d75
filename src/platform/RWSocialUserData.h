// The account that the player has signed in with.
#pragma once

#include <string>

class RWSocialUserData {
public:
    enum LoginPlatform { kGuest = 0, kFacebook = 2, kGooglePlay = 3 };

    static RWSocialUserData* sharedRWSocialUserData() {
        static RWSocialUserData* const data = new RWSocialUserData;
        return data;
    }

    // The guest account of this device, which the settings keep; empty for none.
    static std::string GetSocialGuestID();
    static void SetSocialGuestID(const std::string& id);

    const std::string& getUserId() const { return m_userId; }
    void setUserId(const std::string& id);  // another one's: the last player's data is forgotten
    const std::string& getNickname() const { return m_nickname; }
    void setNickname(const std::string& nickname) { m_nickname = nickname; }
    void clearUserData();   // signed out; this device forgets its guest, too
    void clearLogin();      // the next login starts anew, and finds the guest again
    bool isGuest() const { return m_isGuest; }
    void setGuestMode(bool on) { m_isGuest = on; }
    void loginAsGuest(const std::string& id);
    LoginPlatform getLoginPlatform() const { return m_platform; }
    void setLoginPlatform(LoginPlatform platform) { m_platform = platform; }

private:
    std::string m_userId, m_lastUserId, m_nickname;
    bool m_isGuest = false;
    LoginPlatform m_platform = kGuest;
};
