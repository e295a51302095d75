// The bonus of each day that the player comes.
#pragma once

class DailyBonusDataManager {
public:
    static constexpr int kSpecials = 3;  // special attendances, numbered from 1

    static DailyBonusDataManager* getInstance() {
        static DailyBonusDataManager* const manager = new DailyBonusDataManager;
        return manager;
    }

    // Whether a reward waits: of the regular attendance (0), or of a special one.
    bool isDue(int kind) const { return m_due[kind]; }
    void setDue(int kind, bool due) { m_due[kind] = due; }

    // How many days of the cycle the player has been rewarded for.
    int getDays(int kind) const { return m_days[kind]; }
    void setDays(int kind, int days) { m_days[kind] = days; }
    void rewardTaken(int kind, int day) {
        if (kind < 0 || kind > kSpecials) return;
        m_days[kind] = day;
        m_due[kind] = false;
    }

private:
    bool m_due[kSpecials + 1] = {};
    int m_days[kSpecials + 1] = {};
};
