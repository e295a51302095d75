// Date and time, and durations as texts.
#pragma once

#include <cstdint>
#include <ctime>
#include <string>
#include <string_view>

// Days of the week as the server counts them.
enum class WEEKDAY { sunday = 1, monday, tuesday, wednesday, thursday, friday, saturday };

// What a duration shows of units that are 0.
enum class TIME_TYPE_OPTION { all, none, notLeading };

namespace KivoUtility {

// The server states every moment as a text YYMMDDhhmmss in its own time zone; seconds are Unix time.
int64_t getCurrentTime();                     // of this device, in milliseconds
int64_t getCurrentTimeSecond();               // of the server, once it has told the time
int getCurrentHour();                         // of this device: 0 to 23
int getCurrentDay();                          // of this device: 1 to 31
int getCurrentDate();                         // of this device: YYMMDD

int64_t calcTotalSec(std::string_view date);  // 0 for a text without seconds
int64_t calcRemainTimeForSec(std::string_view deadline);  // from the running clock; below 0 once it passed
int64_t calcRemainTime(std::string_view deadline);        // from the last time that the server told
int calcDateTimeInterval(std::string_view from, std::string_view to);
int64_t calcToMidnight();                     // to 23:59:59 on this device
int64_t dateReading(std::string_view date);   // the text's seconds as if it were UTC; 0 for a broken one
std::tm StringTimeTotm(const std::string& date);

bool IsToday(const std::string& date);
bool IsSameTodayWithOtherDay(std::string_view date);
bool CheckCleanDate(std::string_view date);   // another day, or two hours ago
int64_t secondsUntil(WEEKDAY day);            // it begins again: a week at most
void setFuncTimer(bool start);

// What is left, on all clocks of the game.
std::string clockText(int64_t seconds);       // 02:09:00, with all its hours
std::string shortClockText(int64_t seconds);  // 09:00 below an hour

std::string getRemainTimeString(int seconds);
// `units` adds up 8 for days, 4 for hours, 2 for minutes and 1 for seconds.
std::string MakeTimeStringBySec(int seconds, bool ownTexts, bool numeric, TIME_TYPE_OPTION zeros, int units);
std::string MakeTimeLabelBySec(int seconds, bool ownTexts, bool numeric, int units);
std::string getSecondString(int seconds);     // 00:07
std::string getMSecondString(int seconds);    // 01h2m05s
std::string lengthText(int seconds);          // 02h 10m 05s, from its first part that counts

// --- Second names for the same
inline int64_t getCurrentTimeForDeco() { return getCurrentTime(); }
inline int64_t calcTotalSecUseStdString(const std::string& date) { return calcTotalSec(date); }

}  // namespace KivoUtility
