// The base of popups and most screens: while one is on stage the main HUD is hidden, and its buttons are polled.
//
//     makeButton("btn_close", {this, &PopupStock::BackToGamePlay}, element("bg"));
#pragma once

#include <vector>

#include "ui/UIBase.h"

namespace engine {
class Widget;
}

enum class tUiMove;

class UIBasePopup : public UIBase {
public:
    static int popupCount;  // of those alive; the floor hides its people while there is one

    UIBasePopup();
    ~UIBasePopup() override;

    void BackToGamePlay() override { BackToGamePlayWithIconControl(true); }
    virtual void BackToGamePlayWithIconControl(bool restoreHud);  // leaves; false keeps the HUD hidden
    virtual void closePopup(int popupState) {}
    void slideOut(tUiMove move);  // then BackToGamePlay; its buttons do nothing any more

    // A button of the layout, on the parent. Its handler runs from the popup's next poll, one a frame, and not while the
    // popup slides out.
    cUIButtonAction* makeButton(const char* id, KivoSpriteTouch::TapHandler handler, Node* parent);
    cUIButtonAction* makeButton(UIResource* element, KivoSpriteTouch::TapHandler handler, Node* parent) {
        return makeButton(element->id.c_str(), std::move(handler), parent);
    }
    // A picture of the layout, with its anchor in the middle, on the parent.
    Sprite* makeSprite(UIResource* element, Node* parent);

    // Takes care of a button made elsewhere: one of the game's, or one of the engine's.
    void poll(KivoSpriteTouch* button);
    void poll(engine::Widget* button, Callback<engine::Widget*> handler);
    void stopPolling(Node* button);

    void onEnter() override;
    void onExit() override;

protected:
    bool m_restoreHud = true;

    // Runs the first tapped button's handler; each frame.
    virtual void loopCheckTouched(float seconds);

private:
    struct PolledWidget {
        Ptr<engine::Widget> widget;
        Callback<engine::Widget*> handler;
        std::weak_ptr<void> press;
        bool clicked = false;
    };
    void clicked(engine::Widget* widget);

    std::vector<Ptr<KivoSpriteTouch>> m_buttons;
    std::vector<PolledWidget> m_widgets;
};

// A modal popup: nothing below it hears of a touch while it is open.
class UISwallowPopup : public UIBasePopup {
public:
    void BackToGamePlay() override { BackToGamePlayWithIconControl(m_restoreHud); }
    void onEnter() override;
};
