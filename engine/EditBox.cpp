/*
 * A field for typed text: a label in a clipping window, over an optional background. One weak
 * pointer, shared by all boxes, tells which of them has the keyboard; a touch hands it over, and a
 * newline gives it back. Typed text changes `m_text`, `show` derives the label from it, and then
 * the delegate hears of it. The delegate may close the screen in any call, so the box holds itself
 * meanwhile and asks isRunning() before some of the later calls.
 */
#include <algorithm>

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/Utf8.h"
#include "engine/Widget.h"

namespace engine {
namespace {

constexpr float kMargin = 9;  // points between the box and its text

// Never freed, so it is still there for boxes that go while the process ends.
Weak<EditBox>& keyboardOwner() {
    static auto* owner = new Weak<EditBox>;
    return *owner;
}

// Letters, not bytes or signs: a flag counts as two.
int lengthOf(std::string_view text) {
    return static_cast<int>(std::ranges::count_if(text, beginsLetter));
}

// How many bytes the first sign of a text has: a letter, or a picture that is joined of several, as a family is, a flag
// or a hand with the colour of its skin.
size_t firstSign(std::string_view text) {
    constexpr char32_t joiner = 0x200D, asPicture = 0xFE0F, frame = 0x20E3;
    const auto isBetween = [](char32_t letter, char32_t first, char32_t last) {
        return letter >= first && letter <= last;
    };
    const auto isOfFlag = [&](char32_t letter) { return isBetween(letter, 0x1F1E6, 0x1F1FF); };
    std::string_view rest = text;
    char32_t last = takeLetter(rest);
    // Looks at the next letter through a copy and takes it only if it belongs to the sign. The
    // half flag is used up after one step, so four flag letters in a row make two flags.
    for (bool isHalfFlag = isOfFlag(last); !rest.empty();) {
        std::string_view after = rest;
        const char32_t next = takeLetter(after);
        const bool goesOn = last == joiner || next == joiner || next == asPicture || next == frame ||
                            isBetween(next, 0x1F3FB, 0x1F3FF) || (isHalfFlag && isOfFlag(next));
        if (!goesOn) break;
        isHalfFlag = false;
        last = next;
        rest = after;
    }
    return text.size() - rest.size();
}

}  // namespace

EditBox::EditBox(Size size, NinePatch* background) : Widget(size) {
    setPassesOpacity(true);
    if (background) {
        background->setSize(size);
        background->setPosition(size.width / 2, size.height / 2);
        add(background, -1);
    }
    auto* window = make<ClipBox>(size);
    window->setPassesOpacity(true);
    add(window);
    m_label = make<Label>();
    // Anchored at its left edge, so the position set in `show` is where the text begins.
    m_label->setAnchor({0, 0.5f});
    window->add(m_label);
    setTakesTouches(true);
    show();
}

void EditBox::setText(const std::string& text) {
    m_text = text;
    show();
}

void EditBox::setPlaceholder(const std::string& text, Color color) {
    m_placeholder = text;
    m_placeholderColor = color;
    show();
}

void EditBox::setFont(const std::string& font, float size) {
    TextStyle style = m_label->style();
    style.font = font;
    style.size = size;
    m_label->setStyle(style);
    show();
}

void EditBox::setTextColor(Color color) {
    m_textColor = color;
    show();
}

// To be called after every change of text, colours, input kind or keyboard, as nothing else
// updates the label.
void EditBox::show() {
    const bool typing = hasKeyboard(), empty = m_text.empty() && !typing;
    std::string shown = m_input == Input::password ? std::string(static_cast<size_t>(lengthOf(m_text)), '*') : m_text;
    // The cursor is only in the label, never in `m_text`.
    if (typing) shown += '|';
    m_label->setText(empty ? m_placeholder : shown);
    m_label->setTextColor(empty ? m_placeholderColor : m_textColor);
    // Of a text that is too long, the end shows while it is written.
    const float beyond = m_label->size().width + 2 * kMargin - size().width;
    // In a box 100 wide, a text of 120 is 38 too long and begins at -29, so it ends at 91, a
    // margin before the edge.
    m_label->setPosition(kMargin - (typing ? std::max(beyond, 0.0f) : 0), size().height / 2);
}

EditBox* EditBox::withKeyboard() {
    return keyboardOwner().get();
}

bool EditBox::hasKeyboard() const {
    return withKeyboard() == this;
}

void EditBox::openKeyboard() {
    if (hasKeyboard() || !isRunning()) return;
    const Hold held(this);
    // The other box closes first, so its delegate hears of the end before this one hears of the
    // beginning.
    if (EditBox* other = withKeyboard()) other->closeKeyboard();
    keyboardOwner() = this;
    show();
    if (m_delegate) m_delegate->editBegan(this);
}

void EditBox::closeKeyboard() {
    if (!hasKeyboard()) return;
    const Hold held(this);
    // Given up before the delegate is called, so a handler that closes the keyboard again returns
    // at once.
    keyboardOwner() = nullptr;
    show();
    if (m_delegate) m_delegate->editEnded(this);
    if (m_delegate && isRunning()) m_delegate->editReturned(this);  // the delegate may have closed its screen
}

void EditBox::onExit() {
    // The delegate is often the screen that holds the box, and may be dying.
    if (hasKeyboard()) keyboardOwner() = nullptr;
    Widget::onExit();
}

void EditBox::touchEnded(Touch& touch) {
    Widget::touchEnded(touch);
    if (isEnabled() && hit(touch.point)) openKeyboard();
}

bool EditBox::takes(const std::string& letter) const {
    // Without the cast, bytes of letters beyond ASCII could be negative and be dropped as control
    // signs.
    if (static_cast<unsigned char>(letter[0]) < ' ') return false;
    if (m_limit > 0 && lengthOf(m_text) + lengthOf(letter) > m_limit) return false;
    const bool digit = letter[0] >= '0' && letter[0] <= '9';
    // A minus may only come first: "-5" is taken, and of "5-" only the 5.
    return m_input != Input::number || digit || (letter == "-" && m_text.empty());
}

// Works sign by sign; what follows a newline is dropped, so "12\n3" adds 12.
void EditBox::typed(const std::string& text) {
    const Hold held(this);
    const std::string before = m_text;
    bool done = false;
    for (size_t at = 0; at < text.size() && !done;) {
        const std::string letter = text.substr(at, firstSign(std::string_view(text).substr(at)));
        if (letter == "\n") {
            done = true;
        } else if (letter == "\b") {
            // Where the last sign begins can only be found from the front, since signs differ in
            // length. An empty text stays empty.
            size_t last = 0;
            for (size_t sign = 0; sign < m_text.size(); sign += firstSign(std::string_view(m_text).substr(sign)))
                last = sign;
            m_text.resize(last);
        } else if (takes(letter)) {
            m_text += letter;
        }
        at += letter.size();
    }
    // One call tells the delegate once at most, and not at all if the text ends up as it was.
    if (m_text != before) {
        show();
        // The delegate gets a copy, so it may call setText while it still reads its argument.
        if (m_delegate) m_delegate->editChanged(this, std::string(m_text));
    }
    if (!done) return;
    // editEnded and editReturned thus come before editConfirmed, and either may have taken the box
    // off the screen.
    closeKeyboard();
    if (m_delegate && isRunning()) m_delegate->editConfirmed(this);
}

}  // namespace engine
