// The clerks: those hired, and those to hire.
#pragma once

#include "ui/NotBuiltScreen.h"

class ClerkData;
class UIEmployeesDP;

class UIEmployees : public NotBuiltScreen {
public:
    UIEmployees(int, int, int) : NotBuiltScreen("UIEmployees") {}
    void initGuideTutorial() NOT_BUILT();
    void setDPList(int npcId) NOT_BUILT();                  // fills the list anew; this one is selected, -2 for none
    UIEmployeesDP* getDPfromIndex(int cell) NOT_BUILT(nullptr);  // the card of the NPC at this place of the table
    void callbackAddLoveDegree(bool tell, ClerkData* clerk) NOT_BUILT();
    void setLabelGold() NOT_BUILT();
    void setLabelCash() NOT_BUILT();
    void setLabelGift() NOT_BUILT();
    void setLabelEmployees() NOT_BUILT();
};
