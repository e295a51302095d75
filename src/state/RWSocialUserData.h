// The account that the player has signed in with.
#pragma once

#include <cstdint>
#include <string>

class RWSocialUserData {
public:
    enum LoginPlatform { kGuest = 0, kFacebook = 2, kGooglePlay = 3, kGameCenter = 4 };

    static RWSocialUserData* sharedRWSocialUserData() {
        static RWSocialUserData* const data = new RWSocialUserData;
        return data;
    }

    // The guest account of this device, which the settings keep; empty for none.
    static std::string GetSocialGuestID();
    static void SetSocialGuestID(const std::string& id);

    const std::string& getUserId() const { return m_userId; }
    static int64_t ownMember();             // the same as a number; 0 for nobody
    void setUserId(const std::string& id);  // another one's: the last player's data is forgotten
    void linkTo(const std::string& id) { m_userId = m_lastUserId = id; }  // the same player under another number
    const std::string& getNickname() const { return m_nickname; }
    void setNickname(const std::string& nickname) { m_nickname = nickname; }
    const std::string& getPhoto() const { return m_photo; }  // its address; empty without one
    void setPhoto(const std::string& address) { m_photo = address; }
    void clearUserData();   // signed out; this device forgets its guest, too
    void clearLogin();      // the next login starts anew, and finds the guest again
    bool isGuest() const { return m_isGuest; }
    void setGuestMode(bool on) { m_isGuest = on; }
    void loginAsGuest(const std::string& id);
    void comeBack(const std::string& id);   // still signed in, with what he chose then
    LoginPlatform getLoginPlatform() const { return m_platform; }
    void setLoginPlatform(LoginPlatform platform);  // the settings keep it
    static LoginPlatform signInNumber(int number, LoginPlatform otherwise);  // for one that names no sign-in
    const char* getLoginPlatformName() const;  // "GUEST"; empty for a number without a name

    // Who signs in to the messenger over a running shop, which stays with its own account.
    const std::string& getTempSocialID() const { return m_tempId; }
    void setTempSocialID(const std::string& id) { m_tempId = id; }
    // Whom an invitation is on its way to.
    const std::string& getSendFriendID() const { return m_invitedId; }
    void setSendFriendID(const std::string& id) { m_invitedId = id; }
    int getLumoInviteEventID() const { return m_inviteEvent; }
    void setLumoInviteEventID(int event) { m_inviteEvent = event; }

private:
    std::string m_userId, m_lastUserId, m_nickname, m_photo, m_tempId, m_invitedId;
    bool m_isGuest = false;
    LoginPlatform m_platform = kGuest;
    int m_inviteEvent = -1;
};
