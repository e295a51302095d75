// The records of the quest book.
//
// Quests come in 21 lines of one running quest each. Lines 1 to 3 tell the story; the first six stories of line 1 teach
// the game.
#pragma once

#include <array>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "core/Table.h"

namespace questbook {

constexpr int kLines = 21, kStoryLines = 3;
constexpr int kMainLine = 1, kFirstExtra = 4, kLastExtra = 18, kEventLine = 19, kDailyLine = 20;
constexpr int kTutorials = 6;
constexpr bool isExtra(int line) { return line >= kFirstExtra && line <= kLastExtra; }

}  // namespace questbook

enum class LineKind { none, tutorial, story, extra, event, daily };

// How far a line is. Screens and the server's answers move it on, too.
enum LineState : int {
    lineEmpty = 0,
    lineReceived = 1,       // as the server keeps it
    lineToLoad = 2,
    lineLoading = 3,        // for good, when its table is missing
    lineToLoadTalk = 4,
    lineLoadingTalk = 5,
    lineLoaded = 6,
    lineToShow = 7,
    lineTeaches = 8,        // the player is at it
    lineToOpen = 9,
    linePopupOpen = 10,
    lineEpisodeOpen = 12,
    lineTalkOpen = 14,
    lineSeen = 20,
    linePaid = 25,          // an objective for cash; only ever a state to return to
    lineRuns = 30,
    lineTaught = 40,
    lineToReward = 50,
    lineRewardOpen = 60,
    lineWaits = 80,         // for a level, or for materials
    lineNext = 90,
    lineSent = 100,         // until the server answers
    lineEnded = 200,
};

struct QuestObjective {
    static constexpr int kLastKind = 107;

    std::string title, subject;
    int kind = -1;          // what counts; below 1: there is no such objective
    int target = -1;        // which recipe, item or piece of furniture; 0: any
    int goal = -1;
    int cash = -1;          // that finishes it at once
    int progress = 0;

    bool isThere() const { return kind > 0; }
    bool isDone() const { return isThere() && kind <= kLastKind && progress >= goal; }
};

struct QuestData {
    // What the server keeps.
    int s_quest_type = 0;                                // the line
    int s_episode_num = 0;                               // which extra, event or daily quests these are
    int s_story_num = 1;                                 // the quest's number in its line
    bool s_read = false;                                 // the player has opened it
    bool s_complete = false;                             // its reward is claimed
    int s_cash_used = 0;                                 // since the last report
    int s_sent_reward_type = 0, s_sent_reward_value = 0; // as it was told the reward

    // What its table tells.
    int s_row_index = -1;
    std::string s_title, s_thumb, s_icon_image, s_image;
    int s_level = 0;                                     // the player's, from which on it shows
    int s_story_type = -1;
    std::array<QuestObjective, 2> objectives;
    int s_reward_type = -1, s_reward_value = -1;
    bool s_level_sort = false;                           // the reward goes by the player's level:
    std::vector<std::pair<int, int>> s_level_rewards;    // up to this one, so much
    int s_rwd_npc = 0;                                   // who hands it over, and what he says
    std::string s_rwd_npc_name;
    std::array<std::string, 3> s_rwd_ment;

    enum Period { samePeriod, periodEnded, newPeriod, periodDone };
    int s_period_status = samePeriod;                    // of events and daily quests

    bool isDone() const {
        return objectives[0].isDone() && (!objectives[1].isThere() || objectives[1].isDone());
    }
    int rewardAtLevel(int playerLevel) const;        // 0 when no range holds the level
    void read(const QZStrDict& row);                 // what the row lacks stays as it is
};

// What the figures say about a quest.
struct QuestMentData {
    struct Speaker {
        std::string npc, name, line;
        int action = 15;
    };
    int story = -1;
    std::array<Speaker, 4> speakers;
    std::string before, after;                       // while it runs, and when it is done
    int beforeNpc = -1;

    void read(const QZStrDict& row);
};

// Three quests of a story line in a row.
struct EpisodeData {
    int number = 0, scenario = 0, stars = 0, figure = 0;
    std::string storyTitle, title, subject;
    std::array<int, 3> stories{};

    void read(const QZStrDict& row);
};
struct EpDataSet {
    int story = -1, rewardType = -1, rewardValue = -1;
    std::string title, thumbnail;
};
