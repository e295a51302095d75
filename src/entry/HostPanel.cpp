/*
 * Builds the strip from plain coloured plates, two buttons and, if there is a text, a line to
 * edit. The buttons, the confirmed line and leaving the scene all end in m_answer, which the owner
 * asks for; the panel never closes itself. The layout runs inwards from the right edge, so the
 * line gets the width that the question and the buttons leave.
 */
#include "entry/HostPanel.h"

#include "core/Engine.h"
#include "engine/App.h"
#include "engine/Label.h"

namespace {

constexpr float kHeight = 40;  // points, as all below
constexpr float kMargin = 10;
constexpr Size kButton{56, 28};
constexpr Color kPaper{255, 246, 229, 255}, kWood{138, 84, 48, 255}, kWords{57, 32, 12, 255}, kShade{40, 20, 30, 120};
constexpr Color kYes{245, 176, 65, 255}, kNo{217, 203, 184, 255};
constexpr float kWidth = engine::kDesignSize.width, kHigh = engine::kDesignSize.height;

void addPlate(Node* to, Color color, Rect box, int z = 0) {
    auto* plate = make<engine::ColorLayer>(color, Size{box.width, box.height});
    plate->setPosition(box.x, box.y);
    to->add(plate, z);
}

}  // namespace

HostPanel::HostPanel(const std::string& question, const std::optional<std::string>& text, int most)
    : ColorLayer(kPaper, {kWidth, kHeight}) {
    auto* blocker = make<engine::Widget>(engine::kDesignSize);
    blocker->setTakesTouches(true);
    blocker->setPosition(kWidth / 2, kHigh / 2);
    // It spans the whole design area and takes the touches meant for the game; at -1 it stays
    // behind the panel's own buttons.
    add(blocker, -1);
    addPlate(this, kWood, {0, kHeight, kWidth, 3});
    addPlate(this, kShade, {0, kHeight + 3, kWidth, kHigh});

    auto* title = make<Label>(question, engine::TextStyle{.size = 12});
    title->setTextColor(kWords);
    title->setAnchor({0, 0.5f});
    title->setPosition(kMargin, kHeight / 2);
    add(title);

    // Positions are centres. For a width W, noX is W - 10 - 28 = W - 38 and yesX is W - 38 - 10 -
    // 56 = W - 104, which leaves 10 points between the buttons.
    const float noX = kWidth - kMargin - kButton.width / 2;
    const float yesX = noX - kMargin - kButton.width;
    addButton(text ? "OK" : "Yes", yesX, Answer::yes);
    addButton(text ? "Close" : "No", noX, Answer::no);
    if (!text) return;

    // The line shrinks as the question grows: a title 60 wide puts left at 80, and the line ends
    // 10 points before the first button.
    const float left = kMargin * 2 + title->size().width;
    const Size line{yesX - kButton.width / 2 - kMargin - left, kButton.height};
    addPlate(this, kWood, {left - 1, (kHeight - line.height) / 2 - 1, line.width + 2, line.height + 2});
    addPlate(this, engine::kWhite, {left, (kHeight - line.height) / 2, line.width, line.height});
    m_line = make<engine::EditBox>(line);
    m_line->setPosition(left + line.width / 2, kHeight / 2);
    m_line->setText(*text);
    m_line->setLimit(most);
    m_line->setDelegate(this);
    add(m_line);
    blocker->onClick({this, [this] { m_line->openKeyboard(); }});  // whoever taps the game's own field types on
}

void HostPanel::addButton(const char* title, float x, Answer answer) {
    const Rect plate{x - kButton.width / 2, (kHeight - kButton.height) / 2, kButton.width, kButton.height};
    // The wood goes in before the coloured plate and shows as a border around it: one point at the
    // sides and the top, two below.
    addPlate(this, kWood, {plate.x - 1, plate.y - 2, plate.width + 2, plate.height + 3});
    addPlate(this, answer == Answer::yes ? kYes : kNo, plate);
    auto* button = make<engine::Button>();
    button->setSize(kButton);
    button->setTitle(title);
    button->title()->setTextColor(kWords);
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
    // An answer already given survives the exit; only an open question becomes a no.
    if (m_answer == Answer::none) m_answer = Answer::no;
    ColorLayer::onExit();
}

// Confirming the typed line counts the same as pressing OK.
void HostPanel::editConfirmed(engine::EditBox*) { m_answer = Answer::yes; }
