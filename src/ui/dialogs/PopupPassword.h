// The keypad for a PIN of four digits. What is entered can't be read: only how many digits there are.
//
//     openPopup(new PopupPassword({this, &PopupDoubleSlider::setPassword}), {.tag = Tag::named})->says(textOf("PIN_FOR_BUYERS"));
#pragma once

#include <array>

#include "ui/UIBasePopup.h"

class PopupPassword : public UISwallowPopup {
public:
    // The PIN comes as a number, 1 to 9999: four zeros are none. `cancelled` is called when the player changes his
    // mind.
    explicit PopupPassword(Callback<int> entered, Callback<> cancelled = {});

    PopupPassword* says(const std::string& words);  // above it: what the PIN is for

    void onBtnNumber(int digit);
    void onBtnBack();
    void onBtnYes();
    void createControl(UIResource* element) override;

protected:
    virtual void take(int pin);                    // four digits are confirmed; 0 are four zeros

private:
    static constexpr int kDigits = 4;
    void showSlots();
    void onBtnNo();

    const Callback<int> m_entered;
    const Callback<> m_cancelled;
    std::array<int, kDigits> m_digits{};
    std::array<Ptr<Node>, kDigits> m_slots;        // still empty ones
    int m_count = 0;
    Ptr<Node> m_yes;
};
