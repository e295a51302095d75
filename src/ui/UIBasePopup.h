// The base of popups and most screens: while one is on stage the main HUD is hidden, and its buttons are polled.
//
//     makeButton("btn_close", {this, &PopupStock::BackToGamePlay}, element("bg"));
//     addButton(r, textOf("BUY"), {this, &PopupStock::buy});
//     addMenu(r, {textOf("BY_NAME"), textOf("BY_PRICE")}, {this, &PopupStock::setOrder});
//     fillList({.cell = {103, 80}, .visible = 5, .at = {20, 30}}, ids, [](int id) { return new CraftCell(id); });
#pragma once

#include <vector>

#include "ui/UIBase.h"
#include "ui/lists/CellList.h"
#include "ui/lists/UITabControl.h"

namespace engine {
class Widget;
}

class SortButton;
enum class tUiMove;
struct Place;

class UIBasePopup : public UIBase {
public:
    static int popupCount;  // of those alive; the floor hides its people while there is one

    UIBasePopup();
    ~UIBasePopup() override;

    void BackToGamePlay() override { BackToGamePlayWithIconControl(true); }
    virtual void BackToGamePlayWithIconControl(bool restoreHud);  // leaves; false keeps the HUD hidden
    virtual void closePopup(int popupState) {}
    void slideOut(tUiMove move);  // then BackToGamePlay; its buttons do nothing any more

    // A button of the layout, on the parent. Its handler runs from the popup's next poll, one a frame, and not while
    // the popup slides out.
    cUIButtonAction* makeButton(const char* id, KivoSpriteTouch::TapHandler handler, Node* parent);
    cUIButtonAction* makeButton(UIResource* element, KivoSpriteTouch::TapHandler handler, Node* parent) {
        return makeButton(element->id.c_str(), std::move(handler), parent);
    }
    // The same on the popup itself, with a caption that fits it.
    cUIButtonAction* addButton(UIResource* element, const std::string& caption, KivoSpriteTouch::TapHandler handler,
                               float fontSize = 12);
    // A button that no layout has, with a caption that fits it; null without its picture.
    cUIButtonAction* addPictureButton(Node* parent, const std::string& image, const std::string& caption, Place place,
                                      KivoSpriteTouch::TapHandler handler);
    // A menu in the element's place: it shows the first choice, and `chosen` hears the number of the one that is taken.
    SortButton* addMenu(UIResource* element, const std::vector<std::string>& choices, Callback<int> chosen);
    // A picture of the layout, with its anchor in the middle, on the parent.
    Sprite* makeSprite(UIResource* element, Node* parent);

    // Takes care of a button made elsewhere: one of the game's, or one of the engine's. While the request of one of the
    // engine's is out, which list rows have, all of them rest.
    void poll(KivoSpriteTouch* button);
    void poll(engine::Widget* button, Callback<engine::Widget*> handler);
    void stopPolling(Node* button);

    // A list of cells, one for each item. Filling a list at the same place of the same tab again replaces its cells; it
    // keeps its place, within bounds, unless it turns to another page or look. `make` answers a new cell, or null for
    // none.
    template <class Items, class Make>
    CellList* fillList(const ListLook& look, const Items& items, Make make) {
        std::vector<Ptr<cUIScrollitem>> cells;
        for (const auto& item : items)
            if (cUIScrollitem* cell = make(item)) cells.push_back(Ptr<cUIScrollitem>::adopt(cell));
        return fillList(look, cells);
    }
    CellList* fillList(const ListLook& look, const std::vector<Ptr<cUIScrollitem>>& cells);

    // Tabs of the popup, polled with its buttons.
    void poll(UITabControl& tabs) { m_tabControls.push_back(&tabs); }

    void onTouchEnded(Touch& touch) override;  // hands a tap to the lists' cells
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
        bool clicked = false;
    };
    void clicked(engine::Widget* widget);
    bool isAnotherOpen() const;

    std::vector<Ptr<KivoSpriteTouch>> m_buttons;
    std::vector<PolledWidget> m_widgets;
    std::weak_ptr<void> m_widgetPress;
    std::vector<UITabControl*> m_tabControls;  // members of the popup
    std::vector<Ptr<CellList>> m_lists;
};

// A modal popup: nothing below it hears of a touch while it is open, and all of it lies in the shade.
class UISwallowPopup : public UIBasePopup {
public:
    void BackToGamePlay() override { BackToGamePlayWithIconControl(m_restoreHud); }
    void onEnter() override;
    void visit(engine::Renderer& renderer, const engine::Transform& parent) override;

protected:
    bool m_hasShade = true;  // false: the floor stays bright, or the popup brings a shade of its own
    void loopCheckTouched(float seconds) override;

private:
    float m_shade = 0;  // 1 is the full one
};
