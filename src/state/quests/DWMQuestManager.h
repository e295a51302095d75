// Missions and achievements: daily and weekly quests, what the player reaches over the years, and the points of a day.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "core/Row.h"
#include "data/TableStore.h"

enum DWMTYPE : int { missionDaily = 0, missionWeekly = 1, achievements = 2, missionPoints = 3 };

struct DWMQuestRewardData {
    int reward_type = 0, reward_value = 0;
};

// A daily or weekly quest. Its kind is what the quest book counts.
struct DWMQuestData {
    int period = missionDaily;
    int quest_index = -1;              // the server's
    int kind = 0, target = 0, goal = 0, progress = 0;
    int clear_price = 0;               // cash that finishes it at once
    bool reward_taken = false;
    std::vector<DWMQuestRewardData> rewards;

    bool isDone() const { return progress >= goal; }
    int key() const { return quest_index; }
    static DWMQuestData* find(int index);
};

// The reward for all of a period.
struct DWMAllClearData {
    bool isKnown = false;
    int remain_days = 0, remain_hours = 0, remain_minutes = 0;  // until the period begins anew, when it was told
    int64_t ends = 0;                                           // server second
    bool reward_taken = false;
    std::vector<DWMQuestRewardData> rewards;
};

struct DWMQuestInfoData {
    int kind = -1, target = -1;
    std::string quest_name, quest_subject, explain;
};

struct DWMAchieveData {
    int index = -1, sortnum = -1;
    int pre_achievement = -1;          // comes first; 0: none
    int achieve_kind = -1, achieve_target = -1, achieve_value = -1;
    std::string title, description;
    std::array<DWMQuestRewardData, 3> rewards;

    // The player's.
    int progress = 0;
    bool rewarded = false;
    bool noticed = false;              // the banner has told that it is reached

    bool isDone() const { return progress >= achieve_value; }
};

// Quests of a day that bring points; enough points open a box.
struct NewDailyQuestProgressData {
    int quest_id = 0, kind = 0, target = 0, goal = 0, progress = 0;
    int quest_points = 0, reward_state = 0;
    std::vector<int> reward_types, reward_values;

    bool isDone() const { return progress >= goal; }
    bool isTaken() const { return reward_state != 0; }  // its points count
};
struct NewDailyQuestStepReward {
    int type = -1, amount = -1, itemType = -1, item = -1;
};
struct NewDailyQuestStepRwdData {
    int step = 0, point = 0;
    std::vector<NewDailyQuestStepReward> rewards;
};

// News
struct MissionsChanged {};             // missions or achievements
struct MissionBoxOpened { int step; };
struct AchievementReached {};

class DWMQuestManager : public Lasting<DWMQuestManager, Until::otherPlayer> {
public:
    void forget() override;

    static bool isAvailableQuickGo(int kind);        // a button leads to where it is done
    static bool isOnlyCheckKind(int kind);           // any target counts
    static constexpr int getOpenLevel() { return 8; }
    bool isOpenLevel() const;
    bool isNew() const;                              // the player has not looked at the missions today

    // --- Daily and weekly quests
    void readMissions(Row periods);                  // daily, weekly, the rewards for all
    void refreshMissions();                          // asks for them when they open, and when a period has ended
    const std::vector<DWMQuestData>& quests() const { return m_quests; }
    std::vector<const DWMQuestData*> getListByDWM(int period) const;  // as they are listed
    DWMQuestData* getDWMDataByIdx(int index);
    const DWMQuestInfoData* getDWMInfoData(int kind, int target) const;
    DWMAllClearData* allClear(int period);           // null for another period
    bool isAllClearQuest(int period) const;          // its reward can be taken
    bool isHaveCompleteQuest(int period) const;      // some reward can
    bool isHaveCompleteQuest() const { return isHaveCompleteQuest(missionDaily) || isHaveCompleteQuest(missionWeekly); }

    // --- Achievements
    void readAchievementLog(Row log);  // [index, progress, 1 once it is rewarded] for each that has changed
    // Those that the player can go for: each waits until the one before it is rewarded.
    std::vector<DWMAchieveData> achieveList() const;
    std::optional<DWMAchieveData> getAchieveDataByIdx(int index) const;
    void setGottenRewardAchieve(int index) { m_achieved[index].rewarded = true; }
    void checkAchieveComplete();                     // tells the player of what he has reached
    bool isHaveCompleteAchieve() const;

    // --- The day's points
    void readNewDaily(Row data);
    const std::vector<NewDailyQuestProgressData>& newDailyQuests() const { return m_newDailyQuests; }
    int getNewDailyQuestTargetByKind(int kind) const;
    const std::vector<NewDailyQuestStepRwdData>& newDailySteps() const { return m_newDailySteps; }
    const NewDailyQuestStepRwdData* getNewDailyQuestStepRwdDataByStep(int step) const;
    int getNewDailyQuestMaxPoint() const;            // -1 without steps
    int getNewDailyQuestPoint() const { return m_newDailyPoint; }
    int getNewDailyQuestRwdGet() const { return m_newDailyRewards; }  // boxes that he has opened
    bool isHaveOpenBox() const;                      // the next one can be opened
    bool isHaveNewDailyReward() const;               // that, or points of a task wait

    // --- Second ways: `rewardPicture` (state/items/RewardPostData.h), and `getAchieveDataByIdx`
    int getRewardType(int type) const;               // 0 to 4
    const DWMAchieveData* getAchieveInfoDataByIdx(int index) const {
        return m_achieveTable.find(&DWMAchieveData::index, index);
    }

private:
    friend Lasting;
    DWMQuestManager();

    struct Achieved {
        int progress = 0;
        bool rewarded = false, noticed = false;
    };
    TableStore<DWMAchieveData> m_achieveTable;
    mutable std::vector<DWMQuestInfoData> m_names;
    std::vector<int> m_reward_types;                 // in the order in which the first missions had them

    std::vector<DWMQuestData> m_quests;
    std::array<DWMAllClearData, 2> m_allClear;
    int64_t m_refreshAt = 0;                         // server second
    int m_level = 0;                                 // the player's, when they were told
    std::map<int, Achieved> m_achieved;
    std::vector<NewDailyQuestProgressData> m_newDailyQuests;
    std::vector<NewDailyQuestStepRwdData> m_newDailySteps;
    int m_newDailyPoint = 0, m_newDailyRewards = 0;
};
