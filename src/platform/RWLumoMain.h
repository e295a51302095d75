// The host's logins: messenger, store account and guest.
#pragma once

#include "core/NotBuilt.h"

class RWLumoMain {
public:
    static RWLumoMain* getInstance() {
        static RWLumoMain* const logins = new RWLumoMain;
        return logins;
    }
    bool lumoLogInChk() NOT_BUILT(false);      // a messenger login is stored on the host
    void lumoLogIn() NOT_BUILT();
    void googleLogIn() NOT_BUILT();
    void checkFirebaseTokenComplete() NOT_BUILT();  // the game server knows the sign-in
    void firebaseLogout() NOT_BUILT();
    void lumoGuestLoginInfoAlert() NOT_BUILT();  // tells what a guest login means, then logs in
    void lumoLogOutAlert() NOT_BUILT();      // asks first; the game ends
    void lumoUnregisterAlert() NOT_BUILT();  // the same, and the account goes
    void createFacebookLoginBtn() NOT_BUILT();
    void removeFacebookLoginBtn() NOT_BUILT();
};
