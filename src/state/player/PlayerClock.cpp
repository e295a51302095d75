/*
 * Counts the server's seconds between two answers and hangs the periodic requests on that count.
 * MakeTotalSec sets it from the stored date text. UpdateServerSec, scheduled by CreateGameTimer
 * through KivoGameData, adds one once the frames have gathered a second, and asks for the time
 * again when the count falls behind the device's clock. The action point, training, bubble and
 * love counters move only on such a tick. The calendar functions don't use the count: they work
 * from YYMMDD digits.
 */
#include "state/player/PlayerClock.h"

#include <algorithm>

#include "core/KivoMath.h"
#include "core/KivoUtilityScene.h"
#include "engine/Clock.h"
#include "engine/Scheduler.h"
#include "engine/Value.h"
#include "state/KivoGameData.h"
#include "state/KivoUtilityTime.h"
#include "state/ServerCalls.h"

namespace {

constexpr int kAskEvery = 300;           // seconds between two questions for the server's time
constexpr int kActionPointEvery = 300;   // seconds between two grants
constexpr int kActionPointLevel = 5;     // from which on action points grow
constexpr int kActionPointFirstTicks = 3;
constexpr int kIdle = 10000, kIdleOnVisit = 15000;  // milliseconds
constexpr int kAmountNoticeEvery = 90;   // seconds
constexpr int kBehind = 10;              // seconds that long frames, or a machine asleep, may leave out
constexpr float kReseeded = -1;          // the frame in which the clock was set adds nothing

// Reads up to two digits from that place, so "240229" from 2 gives 2. A text that ends earlier
// gives 0 instead of making substr throw.
int digits(const std::string& text, size_t from) {
    return from < text.size() ? engine::toInt(std::string_view(text).substr(from, 2)) : 0;
}

}  // namespace

// The date text must have been stored with setM_todayDate first. The device's lead is measured
// anew because UpdateServerSec looks at how much it grows, not at its size: a device clock that is
// an hour off causes no questions.
void PlayerClock::MakeTotalSec() {
    m_totalSecond = KivoUtility::calcTotalSec(m_todayDate);
    m_tickFraction = kReseeded;
    m_deviceAhead = engine::nowSeconds() - m_totalSecond;
    m_serverTimeTicks = m_trainingTicks = 0;
}

void PlayerClock::CreateGameTimer() {
    if (m_timerRunning) return;
    m_timerRunning = true;
    engine::scheduler().every(0, {KivoGameData::sharedData(), &KivoGameData::UpdateServerSec});
}

void PlayerClock::DeleteGameTimer() {
    engine::scheduler().stop({KivoGameData::sharedData(), &KivoGameData::UpdateServerSec});
}

void PlayerClock::UpdateServerSec(float seconds) {
    // The smallest lead seen is the yardstick, so small losses add up until they pass kBehind.
    // With a lead of 3 at the start, 14 makes 11 and asks. The 14 then becomes the new yardstick;
    // otherwise each following frame would ask again.
    const int64_t ahead = engine::nowSeconds() - m_totalSecond;
    const bool isBehind = ahead - m_deviceAhead > kBehind;
    m_deviceAhead = isBehind ? ahead : std::min(ahead, m_deviceAhead);
    if (isBehind) server::askTime();

    m_tickFraction = m_tickFraction == kReseeded ? 0 : m_tickFraction + seconds;
    if (m_tickFraction < 1) return;
    // What exceeds the second is dropped, so a frame of 5 seconds moves the count by one. The
    // other 4 show up as a growing lead in the check above.
    m_tickFraction = 0;
    ++m_totalSecond;
    for (int& counter : sceneSeconds) ++counter;

    if (m_serverTimeTicks++ >= kAskEvery) {
        m_serverTimeTicks = 0;
        server::askTime();
    }
    // The order of the conditions matters: the ticks rise only while the level is reached and
    // points are lacking. Setting them back to 0 spaces out the requests while the time of the
    // last grant is still the old one.
    const PlayerMoney& player = *PlayerMoney::sharedData();
    if (player.getM_level() >= kActionPointLevel && player.getM_AP() < player.getM_APlimit() &&
        m_actionPointTicks++ >= kActionPointFirstTicks &&
        m_totalSecond >= player.getLastApGetTime() + kActionPointEvery) {
        m_actionPointTicks = 0;
        server::askEnergy();
    }
    // These ticks stand still on a visit or without a floor, and go on from where they were.
    if (KivoUtility::floorNode() && !isVisiting() && m_trainingTicks++ >= kAskEvery) {
        m_trainingTicks = 0;
        server::askTraining();
        server::askTime();
    }
    if (speechWindowActive && m_speechSeconds++ >= m_speechLimit) {
        m_speechSeconds = 0;
        speechWindowActive = false;
    }
    if (askLoveActive) ++askLoveSeconds;
}

// Asks at once, without the level and the waiting ticks that UpdateServerSec requires. After a
// grant at 1000 it asks from 1300 on, if points are lacking.
void PlayerClock::checkLastGetAPTime() {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    if (player.getLastApGetTime() + kActionPointEvery <= m_totalSecond && player.getM_AP() < player.getM_APlimit())
        server::askEnergy();
}

int PlayerClock::today() const { return engine::toInt(m_sYYMMDD.substr(0, 6)); }

// Zeller's congruence, in which January and February belong to the year before. For 240229 the
// year is 2023 and the sum 29 + 31 + 23 + 5 + 5 - 40 = 53; 53 % 7 is 4, which gives 5, a Thursday.
int PlayerClock::get_DayOfWeek() const {
    const int month = digits(m_sYYMMDD, 2), day = digits(m_sYYMMDD, 4);
    const int year = 2000 + digits(m_sYYMMDD, 0) - (month <= 2 ? 1 : 0);
    const int inCentury = year % 100, century = year / 100;
    const int h =
        (day + (13 * ((month + 9) % 12) + 12) / 5 + inCentury + inCentury / 4 + century / 4 - 2 * century) % 7;
    // The sum can be negative, and so can its remainder in C++; adding 7 brings it back to 0 to 6.
    return (h + 7) % 7 + 1;
}

int PlayerClock::total_days(int year, int month, int day) {
    static constexpr int lengths[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    const bool leap = year % 400 == 0 || (year % 4 == 0 && year % 100 != 0);
    const int past = year - 1;
    int days = 365 * past + past / 4 - past / 100 + past / 400 + day;
    for (int m = 1; m < month && m <= 12; ++m) days += lengths[m - 1] + (m == 2 && leap ? 1 : 0);
    return days;
}

// Negative when the second date is the earlier one. From 240228 to 240301 it is 2, for total_days
// counts the leap day.
int PlayerClock::getDateDiff(const std::string& first, const std::string& second) {
    const auto day = [](const std::string& date) {
        return total_days(2000 + digits(date, 0), digits(date, 2), digits(date, 4));
    };
    return day(second) - day(first);
}

// The seconds start from zero, so a call while the window is open prolongs it. UpdateServerSec
// closes it.
void PlayerClock::CreateMentTimer() {
    m_speechSeconds = 0;
    m_speechLimit = 25 + KivoMath::sharedMath()->randomWithMinMax(0, 10);
    speechWindowActive = true;
}

void PlayerClock::CreateAskLoveTimer() {
    askLoveSeconds = 0;
    askLoveActive = true;
}

void PlayerClock::setTouchTheLastTime() { m_lastTouch = KivoUtility::getCurrentTime(); }

bool PlayerClock::checkTouchTheLastTime() const {
    return KivoUtility::getCurrentTime() - m_lastTouch > (isVisiting() ? kIdleOnVisit : kIdle);
}

void PlayerClock::controlAmountNotice() {
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    if (now >= m_amountNoticeTime) m_amountNoticeTime = now + kAmountNoticeEvery;
}
