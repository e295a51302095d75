// The login object of the platform.
#pragma once

#include "core/NotBuilt.h"

class MobileKivoImplAndroid {
public:
    static MobileKivoImplAndroid* getInstance() {
        static MobileKivoImplAndroid* const login = new MobileKivoImplAndroid;
        return login;
    }
    void showAgreeMent() NOT_BUILT();  // the host's view with the terms
    void HideAgreeMent() NOT_BUILT();
};
