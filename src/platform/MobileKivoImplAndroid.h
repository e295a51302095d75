// The login object of the platform.
#pragma once

#include "core/NotBuilt.h"

class MobileKivoImplAndroid {
public:
    static MobileKivoImplAndroid* getInstance() {
        static MobileKivoImplAndroid* const login = new MobileKivoImplAndroid;
        return login;
    }
    void AdbCheckStep(int step) NOT_BUILT();  // a new player has come this far
    void showAgreeMent() NOT_BUILT();  // the host's view with the terms
    void OpenKeyBoardCoupon() NOT_BUILT();
    void SendCoupon() NOT_BUILT();      // the host answers with what was typed
    void CloseKeyBoard() NOT_BUILT();
    void HideAgreeMent() NOT_BUILT();
};
