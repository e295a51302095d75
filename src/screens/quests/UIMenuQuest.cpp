/*
 * Puts a quest line's button on the HUD and keeps its marks in step with the quest book, which
 * holds all the quest state; the button stores only its line number. refresh reads the line's
 * current quest and picks between the new mark, the check and a balloon with counts. A tap goes
 * back to the book, which opens the quest at once or after a recount that a timer waits for. The
 * arrows keep no page of their own and only pass the turn on to the book.
 */
#include "screens/quests/UIMenuQuest.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "state/player/PlayerLogin.h"
#include "state/quests/QuestBook.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/UIBasePopup.h"

namespace {

constexpr Color kBrown{127, 85, 24, 255};
constexpr const char* kOpening = "openCounted";

// Any line without a picture of its own gets the extra icon, so a button can be made for every
// number.
const char* iconOf(int line) {
    switch (line) {
        case 1: return "UI_Resources_Q/Image_UI_Quest/mystory.png";
        case 2: return "UI_Resources_Q/Image_UI_Quest/main_icon.png";
        case 3: return "UI_Resources_Q/Image_UI_Quest/sub_icon.png";
        case questbook::kEventLine: return "UI_Resources_Q/Image_UI_Quest/evenquest_icon.png";
        case questbook::kDailyLine: return "UI_Resources_Q/Image_UI_Quest/quest_daily_icon.png";
        default: return "UI_Resources_Q/Image_UI_Quest/extra_icon.png";
    }
}

}  // namespace

UIQuestArrow::UIQuestArrow() {
    constexpr Point kUp{9, 95}, kDown{33, 95};  // over the first button
    const auto addArrow = [this](const char* image, Point at, void (QuestBook::*turn)()) {
        engine::Button* arrow = KivoUtility::buttonWithFile(image);
        // A missing picture leaves out just this arrow; the other one is still made.
        if (!arrow) return;
        arrow->onClick({this, [turn] { (QuestBook::getInstance()->*turn)(); }});
        put(arrow, this, points(at.x, at.y));
    };
    addArrow("UI_Resources_Q/Image_Legacy/quest_arrow_t.png", kUp, &QuestBook::PageChangeUp);
    addArrow("UI_Resources_Q/Image_Legacy/quest_arrow_b.png", kDown, &QuestBook::PageChange);
}

UIMenuQuest::UIMenuQuest(int line) : m_line(line) {
    m_button = KivoUtility::buttonWithFile(iconOf(line));
    // Without its picture the button stays empty: the marks remain null, and refresh returns early
    // for the same reason.
    if (!m_button) return;
    m_button->onClick({this, &UIMenuQuest::onBtnQuest});
    add(m_button);
    m_new = addPicture(m_button, "UI_Resources_Q/Image_Main/icon_new.png", part(0.9, 0.9));
    m_done = addPicture(m_button, "UI_Resources_Q/Image_order_guild/icon_check.png", part(0.9, 0.9));
    refresh();
}

// Needs the parent's width, so the button must be added before it is placed; without a parent
// nothing changes. Places go downwards by 48 points: 0 is at y 57, 1 at 9, 2 at -39. Place 3 or a
// negative one is hidden.
void UIMenuQuest::SetPosArrage(int place) {
    constexpr float kApart = 48;
    constexpr Point kFirst{0.416f, 57};          // a part of the width; points
    const Node* column = parent();
    if (!column) return;
    const Point at{kFirst.x * column->size().width, kFirst.y - kApart * static_cast<float>(place)};
    constexpr int kRight = 1;
    setPosition(PlayerLogin::sharedData()->getIsNotch() ? KivoUtility::getNotchPosition(at, kRight) : at);
    setVisible(place >= 0 && place < kOnPage);
}

// An unread, unfinished quest shows the new mark, a finished one only the check, and a read,
// unfinished one the balloon. Without a current quest the marks stay as they were.
void UIMenuQuest::refresh() {
    const QuestData* quest = QuestBook::getInstance()->get_cur_quest(m_line);
    if (!quest || !m_button) return;
    if (m_new) m_new->setVisible(!quest->s_read && !quest->isDone());
    if (m_done) m_done->setVisible(quest->isDone());  // also of one that the shop had done before he read it
    if (m_balloon) m_balloon->removeFromParent();     // it told of one step less
    m_balloon = nullptr;
    if (quest->s_read && !quest->isDone()) showProgress();
}

// Call it only from where the quest is known to exist, as refresh does: the pointer is used here
// without a check.
void UIMenuQuest::showProgress() {
    constexpr float kSeconds = 5;
    const QuestData& quest = *QuestBook::getInstance()->get_cur_quest(m_line);
    m_balloon = addPicture(this, "UI_Resources_Q/Image_Main/balloon_quest.png", points(24, -6), {0, 0.5f});
    if (!m_balloon) return;
    // Two objectives stand at y 24 and 13; a single one starts at 18, about the middle between
    // them.
    double y = quest.objectives[1].isThere() ? 24 : 18;
    for (const QuestObjective& objective : quest.objectives) {
        if (!objective.isThere()) continue;
        addText(m_balloon, objective.title, points(12, y),
                {.size = 9, .color = kBrown, .maxWidth = 98, .anchor = {0, 0.5f}});
        const std::string progress = KivoUtility::progressText(QuestBook::shownProgress(objective), objective.goal);
        addText(m_balloon, "(" + progress + ")", points(128, y), {.size = 9, .color = kBrown});
        y -= 11;
    }
    showFor(m_balloon, kSeconds);
}

// Only a running line is recounted. If the book reports that a recount is under way, the quest
// opens later through openCounted; otherwise it opens now. In states other than running or
// teaching a tap does nothing.
void UIMenuQuest::onBtnQuest() {
    QuestBook* book = QuestBook::getInstance();
    const int state = book->line(m_line)->state;
    if (state == lineRuns && book->ReComputeQuest(m_line)) every(0.1f, {this, &UIMenuQuest::openCounted}, kOpening);
    else if (state == lineTeaches || state == lineRuns) book->OpenQuestIconMenu(m_line);
}

// The server books first what the shop had already.
void UIMenuQuest::openCounted() {
    QuestBook* book = QuestBook::getInstance();
    if (UIBasePopup::popupCount > 0) return stopTimer(kOpening);  // the player hasn't waited
    // Not ready yet: the timer is left on, and the next tick a tenth of a second later asks again.
    if (book->line(m_line)->state != lineRuns) return;
    stopTimer(kOpening);
    book->OpenQuestIconMenu(m_line);
}

static TourStop stop{"quest buttons", [] {
                         auto* view = make<Node>();
                         KivoUtility::addToGameScene(view, Z::top, Node::kNoTag);
                         for (int line = 1; line <= questbook::kStoryLines; ++line)
                             QuestBook::getInstance()->Change_Quest_Read(line);
                         return view;
                     }};
