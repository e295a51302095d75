// Buys clothes and dresses a clerk.
#pragma once

#include "core/News.h"
#include "state/staff/StaffNews.h"
#include "ui/NotBuiltScreen.h"

class UIDressClerk : public NotBuiltScreen {
public:
    UIDressClerk() : NotBuiltScreen("UIDressClerk") {
        news::hear<ClothesAnswered>({this, [this](const ClothesAnswered& clothes) {
                                         clothes.isBought ? recvMsg_ChangeBuyCostume() : failMsg_ChangeBuyCostume();
                                     }});
    }

private:
    void recvMsg_ChangeBuyCostume() NOT_BUILT();
    void failMsg_ChangeBuyCostume() NOT_BUILT();
};
