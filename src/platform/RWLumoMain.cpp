/*
 * Passes each request to a static method of the host's login class; apart from lumoLogInChk, none
 * hands a result back. Only two things are kept on this side: the tokens, and the count of
 * messages that the host has yet to report on.
 */
#include "platform/RWLumoMain.h"

#include "engine/Settings.h"
#include "platform/JNIGqtMgr.h"

using engine::host::call;

bool RWLumoMain::lumoLogInChk() { return engine::host::flag(kHostLogins, "CPP_LumoLogInChk"); }
void RWLumoMain::lumoLogIn() { call(kHostLogins, "CPP_LumoLogIn"); }
void RWLumoMain::googleLogIn() { call(kHostLogins, "CPP_GoogleLogIn"); }
void RWLumoMain::checkFirebaseTokenComplete() { call(kHostLogins, "CPP_checkFirebaseTokenComplete"); }
void RWLumoMain::firebaseLogout() { call(kHostLogins, "CPP_FirebaseLogout"); }
void RWLumoMain::lumoGuestLoginInfoAlert() { call(kHostLogins, "CPP_lumoGuestLoginInfoAlert"); }
void RWLumoMain::lumoLogOutAlert() { call(kHostLogins, "CPP_LumoLogOutAlert"); }
void RWLumoMain::lumoUnregisterAlert() { call(kHostLogins, "CPP_LumoUnregisterAlert"); }
void RWLumoMain::lumoLogOut() { call(kHostLogins, "CPP_LumoLogOut"); }
void RWLumoMain::lumoUnregister() { call(kHostLogins, "CPP_LumoUnregister"); }
void RWLumoMain::lumoGetLocalUser(int mode) { call(kHostLogins, "CPP_LumoGetLocalUser", {mode}); }
void RWLumoMain::lumoGetFrienList() { call(kHostLogins, "CPP_LumoGetFrienList"); }
void RWLumoMain::lumoGetInviteMember() { call(kHostLogins, "CPP_lumoGetInviteMember"); }
void RWLumoMain::lumoGetInvitePlayer() { call(kHostLogins, "CPP_lumoGetInvitePlayer"); }
void RWLumoMain::lumoSendMessageInfoAlert() { call(kHostLogins, "CPP_LumoSendMessageInfoAlert"); }

void RWLumoMain::lumoSendMessage(const std::string& receiver, int message, int value, const std::string& text) {
    // Counted before the call, so that a report arriving during it is not taken for an old one.
    // After two messages takeReport is true twice, then false until the next one is sent.
    ++m_unreported;
    // The host takes the text second, before the two numbers, unlike the parameters here.
    call(kHostLogins, "CPP_LumoSendMessage", {receiver, text, message, value});
}

// Earlier versions kept the tokens in the settings: they go from there.
void RWLumoMain::setTokens(const std::string& access, const std::string& refresh) {
    m_accessToken = access;
    m_refreshToken = refresh;
    // Overwrites both entries with empty text on each call, also when lumocClearRegistration
    // passes empty tokens.
    for (const char* key : {"LUMO_ACCESS_TOKEN", "LUMO_REFRESH_TOKEN"}) engine::settings::set(key, "");
    engine::settings::flush();
}
