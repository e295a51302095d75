// Buys clothes and dresses a clerk.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIDressClerk : public NotBuiltScreen {
public:
    UIDressClerk() : NotBuiltScreen("UIDressClerk") {}
    void recvMsg_ChangeBuyCostume() NOT_BUILT();  // bought
    void failMsg_ChangeBuyCostume() NOT_BUILT();  // refused
};
