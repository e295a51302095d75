// The clerks: those hired, and those to hire. It reads the player's money and gifts in each frame, as the HUD does.
#pragma once

#include "core/News.h"
#include "state/staff/StaffNews.h"
#include "ui/NotBuiltScreen.h"

class UIEmployees : public NotBuiltScreen {
public:
    UIEmployees(int, int, int) : NotBuiltScreen("UIEmployees") {
        constexpr int kNobody = -2;
        news::hear<ClerkHired>({this, [this] { setDPList(kNobody); }});
        news::hear<ClerkFired>({this, &UIEmployees::showFired});
        news::hear<ClerkLoved>({this, &UIEmployees::callbackAddLoveDegree});
    }
    void initGuideTutorial() NOT_BUILT();
    void setLabelEmployees() NOT_BUILT();                    // how many there are

private:
    void setDPList(int npcId) NOT_BUILT();                   // fills the list anew; this one is selected
    void showFired(const ClerkFired& fired) NOT_BUILT();     // his card offers him again
    void callbackAddLoveDegree(const ClerkLoved& loved) NOT_BUILT();
};
