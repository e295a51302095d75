/*
 * Puts one line of the tutorial table on the screen, with the mentor and a touch area as large as
 * the window. The voice starts when the box enters the scene and lowers the music until the box
 * leaves. A touch ends it through read(), which removes the box and then tells the caller where
 * the touch was. While it is open, keepOff moves it away from what the words are about.
 */
#include "ui/tutorial/TutorialNpcTalkBox.h"

#include <utility>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/TutorialDataManager.h"
#include "engine/App.h"
#include "engine/Widget.h"
#include "state/player/PlayerNotes.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// Empty for an unknown row or a part outside 0 to 9.
std::string lineOf(int row, int part) {
    const TutorialData* lines = TutorialDataManager::getInstance()->getItemByIdx(row);
    return lines && part >= 0 && part < 10 ? lines->ment[static_cast<size_t>(part)] : "";
}

}  // namespace

// A line of spaces or line breaks is blank on purpose. An empty one is not: the constructor shows
// its row and part instead.
bool TutorialNpcTalkBox::isBlank(int row, int part) {
    const std::string line = lineOf(row, part);
    return !line.empty() && line.find_first_not_of(" \n") == std::string::npos;
}

class TutorialNpcTalkBox::Area : public engine::Widget {
public:
    using Widget::Widget;
    Point touched;                                 // there he was touched last

protected:
    void touchEnded(Touch& touch) override {
        // Noted before the base class handles the touch, so that read() finds the point even if
        // the click is reported at once.
        touched = touch.point;
        Widget::touchEnded(touch);
    }
};

TutorialNpcTalkBox::TutorialNpcTalkBox(int row, int part, Callback<Point> closed)
    : TalkBox(false), m_closed(std::move(closed)) {
    const std::string line = lineOf(row, part);
    // A line that isn't empty proves that the row exists and the part is in range.
    if (!line.empty())
        m_voice = TutorialDataManager::getInstance()->getItemByIdx(row)->ment_voice[static_cast<size_t>(part)];
    PlayerNotes::sharedData()->setGuideTutorialBlock(true);
    m_area = make<Area>(engine::app().windowSize());
    m_area->setAnchor({0, 0});
    m_area->setTakesTouches(true);
    m_area->onClick({this, &TutorialNpcTalkBox::tapped});
    add(m_area, -1);
    load("UI_Resources_Q/Xml/quest_dialogue.xml");
    Node* mentor = addMentor();
    // Nobody would know that an empty box waits for his touch.
    speak(mentor, textOf("NPC_NAME_AIKE"), line.empty() ? MakeStr("empty ment: %d,%d,%d", row, part, -1) : line);
}

void TutorialNpcTalkBox::onEnter() {
    TalkBox::onEnter();
    playVoice(m_voice);
}

// In whatever way he leaves, the music is as loud again as it was.
void TutorialNpcTalkBox::onExit() {
    // Stops other sound effects too, not just the voice.
    KivoSoundManager::getInstance()->StopAllSoundEffects();
    KivoSoundManager::getInstance()->setBGMVolume(1);
    TalkBox::onExit();
}

void TutorialNpcTalkBox::keepOff(const Rect& box) {
    constexpr float kHeight = 136;                 // up to her hair
    const float wayUp = engine::app().windowSize().height - kHeight;
    const bool isHidden = box.width > 0 && box.y < kHeight && box.top() < wayUp;
    // Moves on a change alone, so repeated calls with the same box don't add up. In a window 640
    // high wayUp is 504: a box from 100 to 180 sends it up, an empty one brings it back.
    if (isHidden == std::exchange(m_isAbove, isHidden)) return;
    setY(position().y + (isHidden ? wayUp : -wayUp));
    // The area moves along as a child; this keeps it over the window.
    m_area->setY(isHidden ? -wayUp : 0);
}

void TutorialNpcTalkBox::playVoice(const std::string& file) {
    if (file.empty()) return;
    KivoSoundManager::getInstance()->PlaySoundEffec(KivoUtility::getResourceFilePath("/Sound/Voice", file));
    KivoSoundManager::getInstance()->setBGMVolume(0.5f);
}

void TutorialNpcTalkBox::read() {
    const auto closed = std::exchange(m_closed, {});
    // Taken along with the callback before the removal, which may destroy this box. Nothing below
    // may use a member.
    const Point at = m_area->touched;
    removeFromParent();
    closed(at);
}

static TourStop stop{"mentor", [] {
                         auto* box = make<TutorialNpcTalkBox>(1, 0, Callback<Point>{});
                         KivoUtility::addToGameScene(box, Z::top, Node::kNoTag);
                         return box;
                     }};
