// Requests about quests, missions, achievements and attendance.
#pragma once

#include <string>
#include <vector>

struct QuestData;

class KivoSendDataQuest {
public:
    // --- Attendance
    static void callGameJoinDays();
    static void callMyDailyBonus();

    // --- The quest book. A report takes the cash that was used along.
    static void callGameQuestState();
    static void callGameQuestUpdate(QuestData& quest);
    static void callGameQuestUpdateMulti(const std::vector<QuestData*>& quests);

    // --- Missions and achievements; the answers tell `MissionsChanged`.
    enum MissionAction { kCounted, kFinishForCash, kTakeReward, kTakeAllClear };   // the last one names a period
    static void callDWMQuestInfo(int openPanel);
    static void callDWMQuestUpdate(int action, int index);
    static void callAchievementLog(int quiet);       // 1: nobody is told what is reached
    static void callAchievementReward(int index);

    // --- The day's points: of a task, by its number, and the boxes that they open
    enum PointsAction { kTakePoints = 2, kOpenBox = 3 };
    static void callNewDailyQuestList(bool openPanel);
    static void callNewDailyQuestUpdate(int action, int value);
};
