// The player's quests.
//
// Each line goes its way in small steps: its quest is loaded, shown, opened by the player, done, rewarded and followed
// by the next one. What the player does anywhere in the game it hears as news.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "core/Row.h"
#include "core/Table.h"
#include "data/quests/QuestData.h"

class UIArrowAni;
class UIMenuQuest;
class UITutorialGuide;

struct QuestStateData {
    std::unique_ptr<QuestData> quest;
    LineKind kind = LineKind::none;
    int story = 0;                  // the running quest's number in the line's table
    int state = lineEmpty, previousState = lineEmpty;
    int returnState = lineEmpty;    // after the server's answer
    bool isShown = false;
    bool isNew = false;             // the server does not know this quest yet
    bool isDoneSeen = false;
    bool isClosed = false;          // nothing follows for now
    bool isLocked = false;          // the player's level is too low
    int paidObjective = 0;          // 1 or 2, until the server confirms that it was finished for cash
    int progressBefore = 0;         // of that objective
    bool waitsForLevel = false;     // in `lineWaits`; else for materials
    int waitsFor = 0;

    Ptr<UIMenuQuest> button;
    QuestMentData talk;
    EpisodeData episode;
    std::vector<EpDataSet> episodeQuests;

    bool counts() const { return isShown && !isClosed && quest && quest->s_read; }
};

struct ObjectivePaid { int line, objective; };  // news: 1 or 2 was finished for cash

class QuestBook : public Ref, public Lasting<QuestBook, Until::floorEnds> {
public:
    void forget() override { ClearQuestState(); }

    // --- The lines, 1 to 21 (QuestBook.cpp)
    QuestStateData* line(int number);                // null for another number
    const QuestStateData* line(int number) const;
    QuestData* get_cur_quest(int number) const;      // null when the line has none
    void set_cur_quest_state(int number, int state);
    int get_live_quest_count() const;
    bool IsQuestActive(int story, int readStory) const;  // line 1 is past the one, or the other is being played
    bool IsQuestEnd(int number, int story) const;    // the line is past that quest
    bool IsTutorialQuest() const;                    // the first ones, which teach the game
    bool isReceived() const { return m_isReceived; } // the server has told the player's quests
    void ClearQuestState();                          // the shop floor ends

    void quest_update(float seconds);                // in each frame of the player's own shop
    void make_next_quest(bool afterTutorial);        // gives a line without a quest its next one
    void Change_Quest_Now() { m_timer = kStep, m_tick = m_tickLimit; }  // goes on in the next frame
    void lookForExtraQuests();                       // the player has reached a new level

    // --- Counting (QuestBookCounting.cpp)
    // So much more of it is done. Kinds are the numbers that quest tables have for it.
    void Change_Quest_Value(int kind, int target, int amount);
    bool ReComputeQuest(int number);                 // counts what the shop already has; whether that did it
    static int shownProgress(const QuestObjective& objective);  // with the furniture that stands there already
    bool Update_Quest_Cash(int number, int objective);   // finishes objective 1 or 2 for cash
    bool IsQuestOK(int number) const;                // all is done
    bool IsQuest(int number) const;                  // there is something left to do
    bool IsLiveQuestKind(int kind) const;
    // What running quests still need of a kind: recipes, materials, goods.
    std::vector<int> getQuestTargetNumberListByQuestKind(int kind) const;
    bool questTargetMatch(int kind, int target) const;

    // --- Reports and the server's answers (QuestBookAnswers.cpp)
    enum Answer { kRecorded = -1, kNextQuest = 1, kLineEnds = 2, kNewEvent = 3, kNewDay = 4 };
    void request_quest_data();                       // asks for all
    void request_quest_update(int number);
    void Change_Quest_Read(int number);
    void Close_Quest_Popup(int number);  // its window has gone: the line goes on, and counts as read
    void Change_Quest_Complete(int number);          // the player claims the reward
    void readQuests(Row rows);                       // as the server keeps them
    void Response_OK(int number, int answer);
    void answerAll(int answer);                      // to every line that waits for one
    void refused(int number);                        // the report was not taken: the player may try again

    // --- Tables (QuestBookTables.cpp)
    int getNextQuestStoryNumber(int number, int story) const;  // -1 after the last one
    std::string getQuestStoryTitle(int number, int story) const;
    std::vector<EpisodeData> episodes(int number) const;           // all of a story line

    // --- The buttons on the main HUD, three to a page, and what they open (QuestBookMenu.cpp)
    void ShowMenuQuest(int number);                  // new quests and finished ones come first
    void HideMenuQuest(int number);
    void MenuQuestVisible(bool visible);             // all of them
    void PageChange() { turnPage(1); }               // after the last page comes the first one
    void PageChangeUp() { turnPage(-1); }
    void OpenQuestIconMenu(int number);              // a tap on the button
    void OpenQuestMenu(int number);
    void OpenEpisodeMenu(int number);
    void OpenNpcTalk(int number);
    void OpenReward(int number);

    // --- The first quests show the player what to touch (QuestBookGuide.cpp)
    bool IsOnTutorial(int tutorial, int step) const { return false; }
    bool isCompleteTutorial(int story);              // its goal is reached, and counted
    void SetArrowPosition();
    void HideArrowPositon();
    void SetTutorialGuide(bool touched);             // the mentor speaks; `touched`: his last line was just read
    void HideTutorialGuide();
    bool isTutorialGuideVisible() const;
    void goOnTeaching();                             // the player has read the mentor's line
    int m_guide_step = 0;                             // of the lesson; screens that it leads through set it, too
    int m_arrow_mode = 0;                             // other than 0: the screen has changed below the arrow

private:
    friend Lasting;
    static constexpr float kStep = 0.5f;             // seconds

    QuestBook();                                     // it listens to the news (QuestBookNews.cpp)

    static bool isDayBegun();                        // the daily bonus was offered: quests may open
    // --- Steps of a line, by its state
    bool step(int number);                           // false ends the pass
    void classify(int number);
    void load(int number);
    void loadTalk(int number);
    void present(int number);
    void place(int number);
    bool lookAtGoal(int number);
    void goOnSoon() { if (m_isBurst) Change_Quest_Now(); }

    void begin(int number, LineKind kind, int story, int episode = 0);
    void end(int number);
    bool beginExtra(int number, int level);
    bool beginEvent(int number);
    bool beginDaily(int number);
    int lastExtraAt(int level) const;
    bool followStory(int number);
    bool followInPeriod(int number);
    void rewarded(int number);
    void confirmed(int number);
    void report(int number, int returnState);
    void settle(int number);
    void arrangeButtons();
    void moveUp(std::vector<int>::iterator place);
    int lastPage() const;
    void turnPage(int by);
    void pointAt(Point at, int direction, bool onMap);
    void pointAtFurniture(int kind, Point beside, int direction);
    void SetArrowPositionFromOutside();
    void stopTeaching();

    // --- Tables
    std::shared_ptr<const Table> table(const std::string& file) const;   // null while it is missing
    std::string questFile(int number) const;
    std::string talkFile(int number) const;
    const std::vector<int>& stories(int number) const;             // of a story line, by the level that they open at
    bool isInRange(int number, int story) const;
    void SetQuestData(int number);
    void SetEpisodeData(int number);

    std::array<QuestStateData, questbook::kLines> m_quest_state;
    std::vector<int> m_buttons;                      // lines, from the top
    int m_page = 0;
    Ptr<UIArrowAni> m_arrow;
    Ptr<UITutorialGuide> m_guide;
    std::array<int, questbook::kLines> m_counts{};      // quests of the extra, event and daily lines
    mutable std::array<std::vector<int>, questbook::kStoryLines> m_story_numbers;
    mutable std::map<std::string, std::shared_ptr<const Table>> m_tables;

    bool m_isReceived = false, m_isStarted = false;
    bool m_isBurst = false;                          // quests have just come: they are shown without a pause
    bool m_looksForExtra = true;
    float m_timer = 0;
    int m_tick = 0, m_tickLimit = 1;
};
