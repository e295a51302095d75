// The bonus of each day that the player comes: one attendance for every day, and up to three special ones.
#pragma once

#include <string>

#include "data/TableStore.h"

struct DailyBonusData {
    int table = -1, order = -1;                // the day within the table, from 1
    int rewardType = 0, rewardValue = -1, rewardQty = -1;
    std::string rewardText, image;
};

struct AttendanceAnswered {  // news
    int kind;
    bool isRewarded;
};

class DailyBonusDataManager : public TableStore<DailyBonusData> {
public:
    static constexpr int kSpecials = 3;        // special attendances, numbered from 1; the regular one is 0

    static DailyBonusDataManager* getInstance() {
        static DailyBonusDataManager* const manager = new DailyBonusDataManager;
        return manager;
    }

    const DailyBonusData* getRewardDataByIdx(int table, int order) const {
        return findIf([=](const DailyBonusData& row) { return row.table == table && row.order == order; });
    }
    std::vector<const DailyBonusData*> getRewardListByTableIdx(int table) const {
        return findAll(&DailyBonusData::table, table);
    }

    // Where the player stands in an attendance.
    struct Attendance {
        int table = 0;                         // 0: it does not take place
        int days = 0;                          // that he has been rewarded for in this round
        bool isDue = false;                    // today's reward waits
    };
    const Attendance& attendance(int kind) const { return m_attendances[kind]; }
    bool isDue(int kind) const { return m_attendances[kind].isDue; }

    // As the server tells it: the day of the last reward is a date "YYYY-MM-DD", "0" for none to come, or empty when
    // there was none yet.
    void setAttendance(int kind, int table, int days, const std::string& lastReward);
    void beginDay();  // the next reward of each attendance waits; the regular one begins anew once it is full
    void rewardTaken(int kind, int day);
    void passOver(int kind) { m_attendances[kind].isDue = false; }  // there is no reward today

private:
    DailyBonusDataManager()
        : TableStore("AttendReward.plist", {{"index", &DailyBonusData::table},
                                            {"order", &DailyBonusData::order},
                                            {"reward_type", &DailyBonusData::rewardType},
                                            {"reward_value", &DailyBonusData::rewardValue},
                                            {"reward_qty", &DailyBonusData::rewardQty},
                                            {"reward_text", &DailyBonusData::rewardText},
                                            {"image", &DailyBonusData::image}}) {}

    bool hasRewardAfter(int table, int days) const;

    Attendance m_attendances[kSpecials + 1] = {{.table = 1, .isDue = true}};
};
