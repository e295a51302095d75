// The notices of the layout files, by kind, with one button.
#pragma once

#include <cstdint>
#include <string>

#include "ui/NotBuiltScreen.h"

class PopupXmlOneButton : public NotBuiltScreen {
public:
    enum Kind { kBuyWait = 33, kGiftReceived = 39, kGiftThanks = 40, kMonthlyCash = 57 };

    explicit PopupXmlOneButton(int kind, int64_t value = 0, const std::string& text = {})
        : NotBuiltScreen("PopupXmlOneButton"), m_kind(kind) {}

    static void removeBuyWaitPopup() NOT_BUILT();                            // the store has answered; no other notice goes
    void addGiftReceive(const std::string& sender, int cash) NOT_BUILT();    // shown one after another
    void addGiftThanks(const std::string& name, int64_t member) NOT_BUILT();
    void resetMyProfilePic(Texture* photo) NOT_BUILT();

private:
    int m_kind;
};
