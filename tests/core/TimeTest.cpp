/*
 * Checks date arithmetic on twelve-digit texts against known moments. The fixture gives the device
 * and the server zones that disagree, then tells the shared game data a time, which the
 * KivoUtility functions read. Reckoning that slips into device time is off by hours and shows at
 * once.
 */
#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "state/KivoGameData.h"
#include "state/KivoUtilityTime.h"

namespace {

// The server stands nine hours ahead of UTC, and this device somewhere with daylight saving.
class ServerTime : public testing::Test {
protected:
    ServerTime() {
        setenv("TZ", "America/New_York", 1);
        tzset();
        state->clockOffset = 9 * 3600;
        tell("201221100000");  // a Monday
    }
    // The day and the full text have to agree, so both are set before MakeTotalSec runs; an empty
    // date leaves both empty.
    void tell(const std::string& date) {
        state->setM_todayDate(date);
        state->getM_sYYMMDD() = date.substr(0, 6);
        state->MakeTotalSec();
    }
    KivoGameData* state = KivoGameData::sharedData();
};

}  // namespace

TEST_F(ServerTime, TurnsDateTextsIntoUnixTime) {
    // 10:00 nine hours ahead of UTC is 01:00 UTC, hence 1608512400.
    EXPECT_EQ(KivoUtility::calcTotalSec("201221100000"), 1608512400);
    EXPECT_EQ(KivoUtility::calcTotalSec("20122110000"), 0);
    EXPECT_EQ(KivoUtility::calcRemainTimeForSec("201221100130"), 90);
    EXPECT_EQ(KivoUtility::calcRemainTime("201221095900"), -60);
    EXPECT_EQ(KivoUtility::calcDateTimeInterval("201221235900", "201222000100"), 120);
    // Half a year on, beyond a change of this device's clocks.
    EXPECT_EQ(KivoUtility::calcRemainTimeForSec("210621100000"), 182 * 86400);
    for (const char* broken : {"", "-1", "201221100"}) {
        EXPECT_EQ(KivoUtility::calcRemainTimeForSec(broken), 0);
        EXPECT_EQ(KivoUtility::calcRemainTime(broken), 0);
        EXPECT_EQ(KivoUtility::calcDateTimeInterval(broken, "201222000100"), 0);
    }
}

TEST_F(ServerTime, CountsDownToNextWeek) {
    // Asked on a Monday, it means the next one: seven days less the ten hours already gone.
    EXPECT_EQ(KivoUtility::secondsUntil(WEEKDAY::monday), 7 * 86400 - 10 * 3600);
    tell("201226100000");  // Saturday
    EXPECT_EQ(KivoUtility::secondsUntil(WEEKDAY::monday), 2 * 86400 - 10 * 3600);
    tell("201227100000");  // Sunday
    EXPECT_EQ(KivoUtility::secondsUntil(WEEKDAY::monday), 86400 - 10 * 3600);
}

TEST_F(ServerTime, ComparesDays) {
    EXPECT_TRUE(KivoUtility::IsToday("201221"));
    EXPECT_FALSE(KivoUtility::IsToday("201222100000"));
    EXPECT_TRUE(KivoUtility::IsSameTodayWithOtherDay("201221235959"));
    // With the time at 10:00 the line falls at 08:00: that moment still gives true, a minute later
    // gives false.
    const std::pair<const char*, bool> cases[] = {
        {"201221080100", false}, {"201221080000", true}, {"201221110000", false}, {"201220110000", true}, {"", true}};
    for (const auto& [date, expected] : cases) EXPECT_EQ(KivoUtility::CheckCleanDate(date), expected) << date;
}

TEST_F(ServerTime, GoesByThisDeviceUntilTheServerHasTold) {
    engine::setClock(1608512400);
    tell("");
    // 01:00 UTC is 20:00 on the 20th in New York, and the countdown ends at 23:59:59, one second
    // short of four hours.
    EXPECT_EQ(KivoUtility::getCurrentTimeSecond(), 1608512400);
    EXPECT_EQ(KivoUtility::getCurrentHour(), 20);
    EXPECT_EQ(KivoUtility::getCurrentDay(), 20);
    EXPECT_EQ(KivoUtility::calcToMidnight(), 4 * 3600 - 1);
}
