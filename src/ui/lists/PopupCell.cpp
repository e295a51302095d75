/*
 * Makes the buttons of a cell and has the popup poll them for as long as the cell's content is
 * loaded. The ways to add a button end in `poll`, which records it in `m_buttons`; `removeSprites`
 * goes through that record to undo it.
 */
#include "ui/lists/PopupCell.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "engine/Widget.h"
#include "ui/MadeInCode.h"
#include "ui/Shield.h"
#include "ui/UIBasePopup.h"
#include "ui/uiutil.h"

PopupCell::PopupCell(UIBasePopup* popup, std::string layout) : m_popup(popup), m_layoutFile(std::move(layout)) {}

void PopupCell::removeSprites() {
    // Polling has to stop before `m_buttons` is cleared, as that is the record of what was handed
    // to the popup.
    for (const auto& button : m_buttons)
        if (m_popup) m_popup->stopPolling(button);
    m_buttons.clear();
    KivoUtility::removeDownloadCallBack(this);
    removeChildren();
}

void PopupCell::poll(engine::Widget* button, Callback<engine::Widget*> clicked) {
    m_buttons.emplace_back(button);
    // Without a popup the button is kept and drawn, but its clicks lead nowhere.
    if (!m_popup) return;
    m_popup->poll(button, {this, [clicked](engine::Widget* widget) {
                               playSound(KivoSpriteTouch::kClickSound);
                               clicked(widget);
                           }});
}

engine::Button* PopupCell::addButton(UIResource* element, Callback<engine::Widget*> clicked, bool zoom) {
    engine::Button* button = standsFor(element->id, uiutil::ButtonWithResource(element));
    if (!button) return nullptr;
    // Read before the anchor moves, since the middle is reckoned from the corner: x 10 and width
    // 40 give 30.
    const Rect box = button->box();
    button->setAnchor({0.5f, 0.5f});
    button->setPosition(box.x + box.width / 2, box.y + box.height / 2);
    button->setPressZoom(zoom ? 0.1f : 0);
    add(button);
    poll(button, std::move(clicked));
    return button;
}

engine::Button* PopupCell::addButton(UIResource* element, const std::string& caption,
                                     Callback<engine::Widget*> clicked, float fontSize) {
    engine::Button* button = addButton(element, std::move(clicked));
    addCaption(button, caption, fontSize);
    return button;
}

engine::Button* PopupCell::addButton(Node* parent, const std::string& image, Point at,
                                     Callback<engine::Widget*> clicked) {
    engine::Button* button = parent ? KivoUtility::buttonWithFile(image) : nullptr;
    if (!button) return nullptr;
    button->setPosition(at);
    parent->add(button);
    poll(button, std::move(clicked));
    return button;
}

void PopupCell::addWay(Node* bubble, Point arrow, const Callback<engine::Widget*>& lead) {
    // Bubble and arrow are polled apart, with the same callback.
    poll(shield(bubble), lead);
    addButton(bubble, "UI_Resources_Q/Image_Common/arrow_right4.png", arrow, lead);
}
