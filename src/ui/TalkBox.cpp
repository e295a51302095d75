/*
 * Runs one spoken line through three states: being written, written but not yet open to touches,
 * and touchable. speak fills the box, onEnter starts the line, and tapped either completes the
 * text or passes on to read. The two flags hold the state between these calls.
 */
#include "ui/TalkBox.h"

#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

void TalkBox::createControl(UIResource* r) {
    const bool isArrow = r->id == "_btn_arrow" || r->id == "_btn_arrow1";
    // The layout has an arrow for each side; only the one on the speaker's side is made.
    if (isArrow && (r->id == "_btn_arrow1") != m_isRight) return;
    Sprite* made = createSprite(r->id.c_str());
    if (made && isArrow) made->setOpacity(0);
    constexpr float kFartherIn = 16;                // he stands not quite as near to the edge as those on the left
    // Mirrors the left edge and keeps the anchor's distance from it. In a window 640 wide, a plate
    // with its left edge at 30, width 100 and position 80 goes to 544, so its right edge is 46
    // from the window's: 30 and the 16 farther in.
    if (made && m_isRight && r->id == "_sub_back")  // the name stands beside the speaker
        made->setX(engine::app().windowSize().width - made->box().x - made->size().width + made->position().x -
                   made->box().x - kFartherIn);
}

void TalkBox::speak(Node* speaker, const std::string& name, const std::string& text, float secondsPerLetter) {
    m_text = text;
    m_secondsPerLetter = secondsPerLetter;
    for (Node* part : {element("_sub_dialog"), element("_sub_back"), elementIfAny("shadow"), speaker})
        if (part) part->setVisible(!text.empty());
    addText(element("_sub_back"), name, part(0.5, 0.5),
            {.size = 16,
             .color = {202, 119, 29, 255},
             .outline = 2,
             .outlineColor = {253, 246, 232, 255},
             .maxWidth = 110});
    // A line to be typed starts empty; startLine fills it in from m_text.
    m_line = addText(element("_sub_dialog"), secondsPerLetter > 0 ? "" : text, points(m_isRight ? 475 : 112, 50),
                     {.color = {106, 54, 27, 255},
                      .alignX = m_isRight ? engine::AlignX::right : engine::AlignX::left,
                      .anchor = {m_isRight ? 1.f : 0.f, 0.5f}});
}

void TalkBox::onEnter() {
    UIBase::onEnter();
    startLine();
}

void TalkBox::startLine() {
    constexpr float kReadFor = 0.5f;  // seconds before a touch ends a line, so that none is tapped away unread
    const auto allShown = [this] { written(kReadFor); };
    m_isWritten = m_isTouchable = false;
    // An empty line has nothing to read, so a touch may end it at once, and no arrow blinks.
    if (m_text.empty())
        m_isWritten = m_isTouchable = true;
    else if (m_secondsPerLetter > 0 && m_line)
        typeText(m_line, m_text, m_secondsPerLetter, {this, allShown});
    else
        allShown();
}

// The text is complete from here on, but touches count only after `readFor` seconds, when the
// arrow starts to blink.
void TalkBox::written(float readFor) {
    m_isWritten = true;
    once(readFor, {this, [this] {
                       m_isTouchable = true;
                       if (Node* arrow = element(m_isRight ? "_btn_arrow1" : "_btn_arrow"))
                           arrow->run(act::forever(act::sequence(
                               {act::fadeIn(0.1f), act::delay(0.6f), act::fadeOut(0.1f), act::delay(0.6f)})));
                   }});
}

void TalkBox::tapped() {
    if (m_isTouchable) return read();
    // In the pause after the text is complete, a tap does nothing.
    if (m_isWritten || !m_line) return;
    // The typing has to stop first, or it would go on writing over the whole text set next.
    m_line->stopTimer("typeText");
    m_line->setText(m_text);
    written(m_hurriedFor);
}
