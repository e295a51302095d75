// Four digits that lock a play zone: its owner sets them, and a friend who wants to help there enters them.
#pragma once

#include <array>

#include "ui/UIBasePopup.h"

class PopupPlayzonePassword : public UISwallowPopup {
public:
    // `right` is called once a friend has entered the right one. The owner's pad has none: it sets a new one.
    PopupPlayzonePassword(int zoneKey, Callback<> right = {}, bool isCheck = false);

    void onBtnNumber(int digit);
    void onBtnBack();
    void onBtnYes();

    void createControl(UIResource* r) override;

private:
    static constexpr int kDigits = 4;
    int entered() const;                           // as a number; 0 are four zeros
    void showSlots();

    const int m_zone;
    const bool m_isCheck;
    const Callback<> m_right;
    std::array<int, kDigits> m_digits{};
    std::array<Ptr<Node>, kDigits> m_slots;        // still empty ones
    int m_count = 0;
    Ptr<Node> m_yes;
};
