/*
 * Builds an alert from chained setters and lays it out once it is shown. The setters run before
 * show, when the popup has no size yet, so the message's place and the button captions are only
 * stored. During show, createControl makes the background and the close button, and layOut then
 * adds the answer buttons and places the message. The answer handlers each run their callback
 * before the popup goes.
 */
#include "ui/dialogs/CommonAlertPopup.h"

#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

namespace act = engine::act;

CommonAlertPopup* CommonAlertPopup::setMessage(const std::string& text, Point part) {
    if (!m_component.message) {
        const bool usual = m_xmlFile == kLayout;
        // The first text decides the font size for good; a later call changes only the words and
        // the place. In the usual layout 59 bytes still get 14, and 60 get 11.
        const float size = usual ? (text.size() < 60 ? 14 : 11) : (text.size() < 40 ? 10 : 8);
        m_component.message = addText(this, text, points(0, 0), {.size = size, .lineHeight = 40, .z = 1});
    }
    m_component.message->setText(text);
    m_messagePos = part;
    return this;
}

CommonAlertPopup* CommonAlertPopup::setMessageKey(const std::string& key, Point part) {
    return setMessage(textOf(key.c_str()), part);
}

// Like the other setMessageLabel calls, this does nothing until setMessage has made the label.
CommonAlertPopup* CommonAlertPopup::setMessageLabelLineHeight(float pixels) {
    if (Label* message = m_component.message) message->setLineHeight(pixels);
    return this;
}

CommonAlertPopup* CommonAlertPopup::setMessageLabelAlignment(engine::AlignY vertical, engine::AlignX horizontal) {
    if (Label* message = m_component.message) message->setAlign(horizontal, vertical);
    return this;
}

CommonAlertPopup* CommonAlertPopup::setMessageLabelDimensions(float width, float height) {
    if (Label* message = m_component.message) message->setBox({width, height});
    return this;
}

CommonAlertPopup* CommonAlertPopup::setMessageLabelAdditionalKerning(float pixels) {
    if (Label* message = m_component.message) message->setSpacing(pixels);
    return this;
}

CommonAlertPopup* CommonAlertPopup::setPositiveButton(Pressed pressed, const std::string& caption) {
    m_positiveCallback = std::move(pressed);
    m_positiveText = caption;
    return this;
}

CommonAlertPopup* CommonAlertPopup::setNegativeButton(Pressed pressed, const std::string& caption) {
    // Set even for an empty callback, since this flag alone makes layOut build two buttons.
    m_hasNegative = true;
    m_negativeCallback = std::move(pressed);
    m_negativeText = caption;
    return this;
}

void CommonAlertPopup::layOut() {
    initButtons();
    Label* message = m_component.message;
    if (!message) return;
    message->setPosition(part(m_messagePos.x, m_messagePos.y).in(*this));
    // A popup 300 wide lets the text run to 276 before it is boxed. Without a width there is no
    // limit to apply, and the label stays as it is.
    const float widest = size().width * 0.92f;
    if (widest > 0 && message->size().width > widest) message->setBox({widest, 0});
}

void CommonAlertPopup::createControl(UIResource* r) {
    if (r->id == "sub_pop") m_component.subPop = createSprite("sub_pop");
    if (r->id == "btn_x") addButton("btn_x", "", {this, &CommonAlertPopup::closeX});
}

engine::Button* CommonAlertPopup::addButton(const char* id, const std::string& caption,
                                            Callback<engine::Widget*> pressed) {
    engine::Button* button = standsFor(id, uiutil::ButtonWithResource(resource(id)));
    // Callers have to reckon with null and leave out the placing.
    if (!button) return nullptr;
    add(button);
    poll(button, std::move(pressed));
    if (!caption.empty()) addCaption(button, caption, 14);
    return button;
}

void CommonAlertPopup::initButtons() {
    const auto captionOr = [](const std::string& own, const char* key) { return own.empty() ? textOf(key) : own; };
    const float width = size().width;
    // References into m_component, so the buttons reach the listener that show calls after layOut.
    engine::Button*& yes = m_component.positiveButton;
    engine::Button*& no = m_component.negativeButton;
    if (!m_hasNegative) {
        yes = addButton("btn_confirm", captionOr(m_positiveText, "SCRIPT_STR_CONFIRM"),
                        {this, &CommonAlertPopup::positive});
        if (yes) yes->setX((width - yes->size().width) / 2);
        return;
    }
    constexpr float kGap = 10;
    yes = addButton("btn_ok", captionOr(m_positiveText, "SCRIPT_STR_YES"), {this, &CommonAlertPopup::positive});
    no = addButton("btn_cancel", captionOr(m_negativeText, "SCRIPT_STR_NO"), {this, &CommonAlertPopup::negative});
    if (!yes || !no) return;
    // Centres the pair with its gap. In a width of 300, buttons of 100 and 80 start at 55 and 165,
    // which leaves 55 on either side.
    const float left = (width - yes->size().width - kGap - no->size().width) / 2;
    yes->setX(left);
    no->setX(left + yes->size().width + kGap);
}

void CommonAlertPopup::positive() {
    click();
    m_positiveCallback(this);
    BackToGamePlay();
}

// Vanishes at once but stays in the tree for another 0.3 seconds before it removes itself.
void CommonAlertPopup::negative() {
    constexpr float kStays = 0.3f;
    click();
    m_negativeCallback(this);
    setVisible(false);
    setLeaving(true);
    run(act::sequence({act::delay(kStays), act::removeSelf()}));
}

// Counts as a "no": the negative callback runs here even when the popup has a single button.
void CommonAlertPopup::closeX() {
    click();
    m_negativeCallback(this);
    removeFromParent();
}

void CommonAlertPopup::editReturned(engine::EditBox* box) { m_commonValue = box->text(); }
