// The popup for questions and short notices: a window with one button, or with yes and no.
//
//     auto* popup = new CommonPopup(CommonPopup::kYesNo, CommonPopup::kWide);
//     addText(popup, textOf("SELL_ALL"), part(0.5, 0.6), {.size = 14});
//     popup->setCostBar({Currency::cash, 30})->m_yesCallback = {this, &UIFarm::sellAll};
//     openPopup(popup);
//
// A callback gets the popup and closes it, with `BackToGamePlay`. Where there is none, the button only closes. For one
// text and nothing else, see Notices.h.
#pragma once

#include "state/Cost.h"
#include "ui/UIBasePopup.h"

class CommonPopup : public UISwallowPopup {
public:
    enum ButtonType { kConfirm = 1, kYesNo = 2 };
    enum COMMONPOPUP_SIZE_TYPE { kSmall = 0, kMiddle = 1, kWide = 2 };

    // `selected` takes the place of `m_yesCallback`, and gets the button.
    CommonPopup(int buttonType, int sizeType, KivoSpriteTouch::TapHandler selected = {});

    Callback<CommonPopup*> m_yesCallback;  // of the confirm button, too
    Callback<CommonPopup*> m_noCallback;

    void onBtnYes();
    void onBtnNo();

    // What the answer costs or brings. The second form is captioned "COST", and stands where it is told.
    CommonPopup* setCostBar(const Cost& cost, float yOffset = 0);
    CommonPopup* setCostBar(const Cost& cost, Point at);
    CommonPopup* setMtrlIcon(int material, int count);

    void setIsNeedIconVisibleChange(bool on) { m_restoreHud = on; }  // false: the HUD stays hidden afterwards
    // Where the buttons stand, as a part of the popup's height: the middle of yes and no, the lower edge of a single
    // one.
    void setBtnYPosRate(float rate);

    // The HUD comes back with the last popup only.
    void BackToGamePlay() override;
    void createControl(UIResource* element) override;
    void onExit() override;

protected:
    CommonPopup() = default;  // for popups with a layout and buttons of their own

    void placeCostBar();  // again once the popup has its size

    static constexpr int kClickSound = 23;  // of the sound table

private:
    KivoSpriteTouch::TapHandler m_selected;
    int m_buttonType = 0;
    cUIButtonAction *m_btnYes = nullptr, *m_btnNo = nullptr;  // children
    Node* m_costBar = nullptr;                                // a child, too
    float m_costOffset = 0;
};
