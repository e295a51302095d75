// The server's clock, which this counts on by itself between two answers, and what comes round with it.
#pragma once

#include <cstdint>
#include <limits>
#include <string>

class PlayerClock {
public:
    static PlayerClock* sharedData();

    void setM_todayDate(const std::string& text) { m_todayDate = text; }     // YYMMDDhhmmss
    const std::string& getM_todayDate() const { return m_todayDate; }
    std::string& getM_sYYMMDD() { return m_sYYMMDD; }
    int today() const;                         // of the server: YYMMDD; 0 before it has told the time
    void MakeTotalSec();                                     // sets the clock from the server's date text
    int64_t get_totalsecond() const { return m_totalSecond; }
    void CreateGameTimer();
    void DeleteGameTimer();
    void UpdateServerSec(float seconds);
    void checkLastGetAPTime();
    int get_DayOfWeek() const;                               // 1 is Sunday
    static int total_days(int year, int month, int day);     // 1 January of year 1 is day 1
    static int getDateDiff(const std::string& first, const std::string& second);  // YYMMDD each
    int64_t clockOffset = 0;                   // seconds; see MakeTotalSec
    int clockRequest = 0;                      // number of the one whose answer has told the time last
    int sceneSeconds[2] = {0, 0};              // rise every second; the floor reads and resets them
    static float uiActionTime() { return 0.5f; }             // seconds; every slide of the HUD

    void CreateMentTimer();
    bool speechWindowActive = true;            // while it is, no character starts a new bubble
    void CreateAskLoveTimer();
    bool askLoveActive = false;
    int askLoveSeconds = 0;
    void setTouchTheLastTime();
    int64_t getTouchTheLastTime() const { return m_lastTouch; }
    bool checkTouchTheLastTime() const;                      // nobody has touched the floor for a while
    void controlAmountNotice();

private:
    std::string m_todayDate, m_sYYMMDD;        // YYMMDDhhmmss, YYMMDD
    int64_t m_totalSecond = 0, m_serverTimeTicks = 0, m_trainingTicks = 0, m_actionPointTicks = 0;
    int64_t m_deviceAhead = std::numeric_limits<int64_t>::max() / 2;  // seconds by which the device's clock was ahead
    float m_tickFraction = 0;
    bool m_timerRunning = false;
    int m_speechSeconds = 0, m_speechLimit = 30;
    int64_t m_lastTouch = 0;                   // milliseconds
    int64_t m_amountNoticeTime = 30000;        // seconds
};
