// The player's quests, in lines of one running quest each.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

struct QuestData;

class QuestBook {
public:
    static QuestBook* getInstance() {
        static auto* const book = new QuestBook;
        return book;
    }
    void make_next_quest(bool) NOT_BUILT();                        // each line that has none gets its next quest
    void MenuQuestVisible(bool visible) NOT_BUILT();              // the quest list on the main HUD
    void OpenQuestIconMenu(int line) NOT_BUILT();
    void SetVisible_Icon_menu_quest(bool visible) NOT_BUILT();          // the buttons of lines 1 to 4
    bool isReceived() const NOT_BUILT(true);                            // the server has told the player's quests
    void ClearQuestState() NOT_BUILT();                                 // the player leaves: nothing is received any more
    bool IsTutorialQuest() const NOT_BUILT(false);                      // the first ones, which teach the game
    bool IsOnTutorial(int tutorial, int step) const NOT_BUILT(false);   // -1 and -1: any of them
    void Update_Quest_Cash(int quest, int step) NOT_BUILT();            // this part of it is done, for cash
    void quest_update(float seconds) NOT_BUILT();
    void Change_Quest_Value(int kind, int target, int amount) NOT_BUILT();  // so much more of it is done
    // What the running quests of this kind still need, by number.
    std::vector<int> getQuestTargetNumberListByQuestKind(int kind) const NOT_BUILT({});
    void moveQuestBtnMgr(bool show) NOT_BUILT();                        // slides the quest buttons in or out
    void setVisibleMenuQuestDial(bool show) NOT_BUILT();
    bool IsQuestOK(int line) const NOT_BUILT(false);                    // its quest has met its goal
    void Change_Quest_Now() NOT_BUILT();                                // the next quest runs
    void Change_Quest_Read(int line) NOT_BUILT();
    void Change_Quest_Complete(int line) NOT_BUILT();                   // the player takes the reward
    void set_cur_quest_state(int line, int state) NOT_BUILT();
    void HideArrowPositon() NOT_BUILT();                                // the arrow that leads the player
    const QuestData* get_cur_quest(int line) const NOT_BUILT(nullptr);  // null when the line is at its end
};
