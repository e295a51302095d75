// The options: music, effects and push messages, and the player's account. Music and effects change at once; push
// options are sent when the popup closes.
#pragma once

#include <array>

#include "ui/UIBasePopup.h"

class COptionPopup : public UISwallowPopup {
public:
    static void open();  // on the shop floor

    COptionPopup();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;

    void clickCheckbox(bool on, int kind);
    void setButtonVisible();  // those of the account

private:
    enum Kind { kMusic = 0, kEffects = 1, kKinds = 6 };  // from 2 on: push messages

    void takePhoto();                                // of the shop, without its HUD
    void addCheckbox(UIResource* element, int kind);
    void addTexts();
    bool isOn(int kind) const;

    struct Checkbox {
        Ptr<engine::Button> on, off;
    };
    std::array<Checkbox, kKinds> m_boxes;
    std::array<bool, kKinds> m_pushBefore;
};
