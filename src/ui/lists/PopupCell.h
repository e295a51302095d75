// A cell that is made from a layout when it comes into view, and whose buttons its popup polls with its own.
//
//     class RecipeCell : public PopupCell {
//         explicit RecipeCell(UIBasePopup* book) : PopupCell(book, "UI_Resources_Q/Xml/recipe_list.xml") {}
//         void createControl(UIResource* r) override { … addButton(r, textOf("LEARN"), {this, &RecipeCell::learn}); }
//     };
#pragma once

#include <string>
#include <vector>

#include "ui/lists/cUIScrollitem.h"

namespace engine {
class Button;
class Widget;
}  // namespace engine

class UIBasePopup;

class PopupCell : public cUIScrollitem {
public:
    PopupCell(UIBasePopup* popup, std::string layout);
    void loadSprite() override { load(m_layoutFile.c_str()); }
    void removeSprites() override;

protected:
    // A button of the layout, with its anchor in the middle. A drag that begins on it scrolls the list.
    engine::Button* addButton(UIResource* element, Callback<engine::Widget*> clicked, bool zoom = true);
    // The same with a caption that fits it.
    engine::Button* addButton(UIResource* element, const std::string& caption, Callback<engine::Widget*> clicked,
                              float fontSize = 12);
    // One without a layout.
    engine::Button* addButton(Node* parent, const std::string& image, Point at, Callback<engine::Widget*> clicked);
    // An arrow on a bubble that names something: a tap on either leads to where it is found.
    void addWay(Node* bubble, Point arrow, const Callback<engine::Widget*>& lead);
    UIBasePopup* popup() const { return m_popup; }

private:
    void poll(engine::Widget* button, Callback<engine::Widget*> clicked);

    Weak<UIBasePopup> m_popup;
    std::string m_layoutFile;
    std::vector<Ptr<engine::Widget>> m_buttons;
};
