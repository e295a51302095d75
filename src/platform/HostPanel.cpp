/*
 * Lays out a strip as wide as the design that puts a question to the player, with two buttons and,
 * when a text is given, a line to edit it in. The buttons, the return key of the line and the
 * panel's exit all do no more than set m_answer. An answer does not remove the panel here.
 */
#include "platform/HostPanel.h"

#include "core/Engine.h"
#include "engine/App.h"
#include "engine/Label.h"

namespace {

constexpr float kHeight = 40;  // points, as all below
constexpr float kMargin = 10;
constexpr Size kButton{56, 28};
constexpr Color kPlate{57, 32, 12, 235}, kButtonPlate{214, 140, 60, 255};
constexpr float kWidth = engine::kDesignSize.width;

}  // namespace

HostPanel::HostPanel(const std::string& question, const std::optional<std::string>& text)
    : ColorLayer(kPlate, {kWidth, kHeight}) {
    // Covers the strip and takes the touches that miss the buttons; at order -1 it lies below
    // them, so it does not take theirs.
    auto* blocker = make<engine::Widget>(size());
    blocker->setTakesTouches(true);
    blocker->setPosition(kWidth / 2, kHeight / 2);
    add(blocker, -1);

    auto* title = make<Label>(question, engine::TextStyle{.size = 12});
    title->setAnchor({0, 0.5f});
    title->setPosition(kMargin, kHeight / 2);
    add(title);

    // Laid out from the right, by centres: No lies 10 + 28 = 38 points from the right edge, Yes
    // another 10 + 56 further in, at 104.
    const float noX = kWidth - kMargin - kButton.width / 2;
    const float yesX = noX - kMargin - kButton.width;
    addButton(text ? "OK" : "Yes", yesX, Answer::yes);
    addButton(text ? "Close" : "No", noX, Answer::no);
    if (!text) return;

    const float left = kMargin * 2 + title->size().width;
    // The line fills what is left between title and Yes. A title 100 wide gives left = 120, and
    // the line ends 142 points before the right edge.
    const Size line{yesX - kButton.width / 2 - kMargin - left, kButton.height};
    auto* plate = make<engine::ColorLayer>(engine::kWhite, line);
    plate->setPosition(left, (kHeight - line.height) / 2);
    add(plate);
    m_line = make<engine::EditBox>(line);
    m_line->setPosition(left + line.width / 2, kHeight / 2);
    m_line->setText(*text);
    m_line->setDelegate(this);
    add(m_line);
}

void HostPanel::addButton(const char* title, float x, Answer answer) {
    auto* plate = make<engine::ColorLayer>(kButtonPlate, kButton);
    plate->setPosition(x - kButton.width / 2, (kHeight - kButton.height) / 2);
    add(plate);
    auto* button = make<engine::Button>();
    button->setSize(kButton);
    button->setTitle(title);
    button->setPosition(x, kHeight / 2);
    button->onClick({this, [this, answer] { m_answer = answer; }});
    add(button);
}

void HostPanel::onEnter() {
    ColorLayer::onEnter();
    if (m_line) m_line->openKeyboard();
}

// A new scene takes the panel away: then nobody has answered.
void HostPanel::onExit() {
    if (m_answer == Answer::none) m_answer = Answer::no;
    ColorLayer::onExit();
}

// Return in the line counts as a press on OK.
void HostPanel::editReturned(engine::EditBox*) { m_answer = Answer::yes; }
