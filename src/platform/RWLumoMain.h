// The host's logins: messenger, store account and guest. The host answers each call later, through an entry point.
#pragma once

#include <cstdint>
#include <string>

class RWLumoMain {
public:
    static RWLumoMain* getInstance() {
        static RWLumoMain* const logins = new RWLumoMain;
        return logins;
    }
    static RWLumoMain* sharedRWLumoMain() { return getInstance(); }

    bool lumoLogInChk();                    // a messenger login is stored on the host
    void lumoLogIn();
    void googleLogIn();
    void checkFirebaseTokenComplete();      // the game server knows the sign-in
    void firebaseLogout();
    void lumoGuestLoginInfoAlert();         // tells what a guest login means, then logs in
    void lumoLogOutAlert();                 // asks first; the game ends
    void lumoUnregisterAlert();             // the same, and the account goes
    void lumoLogOut();
    void lumoUnregister();

    enum UserMode { kToLogIn = 0 };         // others only refresh what is known
    void lumoGetLocalUser(int mode);
    void lumoGetFrienList();
    void lumoGetInviteMember();
    void lumoGetInvitePlayer();

    // --- Messages to a friend on the messenger
    enum MessageKind { kInvitation = 1 };   // any higher one asks for an item
    void lumoSendMessage(const std::string& receiver, int message, int value, const std::string& text);
    bool takeReport() { return m_unreported > 0 && m_unreported--; }  // false for what the host has reported before
    void lumoSendMessageInfoAlert();
    void initLumoSendItem() { setSendItem(0, 0); }
    void setSendItem(int kind, int item) { m_messageKind = kind, m_messageItem = item; }  // what the next one is about
    int getMessageKind() const { return m_messageKind; }
    int getMessageItem() const { return m_messageItem; }
    int64_t receiver = 0;                   // the member number of whom the last one went to

    // --- The messenger's tokens, for this run: they open the account, so they are not stored.
    const std::string& GetlumoAccessToken() const { return m_accessToken; }
    const std::string& GetlumoRefreshToken() const { return m_refreshToken; }
    void setTokens(const std::string& access, const std::string& refresh);
    void lumocClearRegistration() { setTokens({}, {}); }

    // --- The title has buttons of its own on this system
    void createFacebookLoginBtn() {}
    void removeFacebookLoginBtn() {}

private:
    std::string m_accessToken, m_refreshToken;
    int m_messageKind = 0, m_messageItem = 0, m_unreported = 0;
};
