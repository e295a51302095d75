/*
 * Reads the server's date texts, compares them with the present and writes durations as texts. Two
 * clocks are in play: deviceTime takes the device's local time, while PlayerClock holds what the
 * server has told. Date texts pass through field and dateReading, which count them as if they were
 * UTC. Whoever sets such a reading against Unix seconds must therefore subtract clockOffset, while
 * two readings can be subtracted directly because the offset cancels out.
 */
#include "state/KivoUtilityTime.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Letters.h"
#include "data/StringDefineDataManager.h"
#include "engine/Clock.h"
#include "state/player/PlayerClock.h"

namespace {

constexpr int kMinute = 60, kHour = 3600, kDay = 86400;  // seconds

// Places in a date text.
enum : size_t { atYear = 0, atMonth = 2, atDayOfMonth = 4, atHour = 6, atMinute = 8, atSecond = 10 };

constexpr size_t kDateLength = 6, kMinuteLength = 10, kWholeLength = 12;

// A place past the end counts as 0, so a text of six digits reads as midnight; the check also
// keeps substr from throwing.
int field(std::string_view date, size_t at) {
    return at < date.size() ? engine::toInt(date.substr(at, 2)) : 0;
}

// Callers take 0 as "no time given". Unlike dateReading, this refuses a bare date, which would
// otherwise pass for midnight.
int64_t readingToTheMinute(std::string_view date) {
    return date.size() < kMinuteLength ? 0 : KivoUtility::dateReading(date);
}

std::tm deviceTime() {
    const std::time_t now = engine::nowSeconds();
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}

// Two digits, with the zero written only below 10.
std::string twoDigits(int number, char unit) {
    return MakeStr(number < 10 ? "0%d%c" : "%d%c", number, unit);
}

std::string_view serverDate() {
    return PlayerClock::sharedData()->getM_todayDate();
}

}  // namespace

int64_t KivoUtility::getCurrentTime() {
    return engine::nowMilliseconds();
}

int64_t KivoUtility::getCurrentTimeSecond() {
    const int64_t server = PlayerClock::sharedData()->get_totalsecond();
    // Until the server's clock is above 0, the device's clock stands in.
    return server > 0 ? server : engine::nowSeconds();
}

int KivoUtility::getCurrentHour() {
    return deviceTime().tm_hour;
}

int KivoUtility::getCurrentDay() {
    return deviceTime().tm_mday;
}

int KivoUtility::getCurrentDate() {
    const std::tm now = deviceTime();
    // std::tm counts years from 1900 and months from 0: 5 March 2024 has tm_year 124 and tm_mon 2,
    // which gives 240000 + 300 + 5 = 240305.
    return now.tm_year % 100 * 10000 + (now.tm_mon + 1) * 100 + now.tm_mday;
}

int64_t KivoUtility::dateReading(std::string_view date) {
    if (date.size() < kDateLength) return 0;
    std::tm utc{};
    // Adding 100 to the two digits puts every year into the 2000s, as tm_year starts at 1900.
    utc.tm_year = field(date, atYear) + 100;
    utc.tm_mon = field(date, atMonth) - 1;
    utc.tm_mday = field(date, atDayOfMonth);
    utc.tm_hour = field(date, atHour);
    utc.tm_min = field(date, atMinute);
    utc.tm_sec = field(date, atSecond);
    // timegm ignores the device's time zone, which mktime would mix in: "240305" gives 1709596800
    // everywhere.
    return timegm(&utc);
}

int64_t KivoUtility::calcTotalSec(std::string_view date) {
    // With a clockOffset of 32400, a text that says 09:00:00 becomes 00:00:00 UTC of that day.
    return date.size() < kWholeLength ? 0 : dateReading(date) - PlayerClock::sharedData()->clockOffset;
}

int64_t KivoUtility::calcRemainTimeForSec(std::string_view deadline) {
    const int64_t end = readingToTheMinute(deadline);
    const auto* state = PlayerClock::sharedData();
    // A deadline without seconds is enough here. The 0 for a text that is too short is the same as
    // for a deadline reached this very second.
    return end ? end - state->get_totalsecond() - state->clockOffset : 0;
}

int64_t KivoUtility::calcRemainTime(std::string_view deadline) {
    // Both texts are in the server's zone, so clockOffset plays no part; if either is too short,
    // the result is 0.
    const int64_t end = readingToTheMinute(deadline), now = readingToTheMinute(serverDate());
    return end && now ? end - now : 0;
}

// Negative when `to` lies before `from`; 0 also when one of them is too short.
int KivoUtility::calcDateTimeInterval(std::string_view from, std::string_view to) {
    const int64_t start = readingToTheMinute(from), end = readingToTheMinute(to);
    return start && end ? static_cast<int>(end - start) : 0;
}

int64_t KivoUtility::calcToMidnight() {
    const std::tm now = deviceTime();
    // The last second of the day gives 0, and 23:00:00 gives 86399 - 82800 = 3599.
    return kDay - 1 - (now.tm_hour * 3600 + now.tm_min * 60 + now.tm_sec);
}

// The fields keep the digits as written, without the shifts that dateReading makes: "240305" gives
// tm_year 24 and tm_mon 3.
std::tm KivoUtility::StringTimeTotm(const std::string& date) {
    std::tm fields{};
    fields.tm_year = field(date, atYear);
    fields.tm_mon = field(date, atMonth);
    fields.tm_mday = field(date, atDayOfMonth);
    fields.tm_hour = field(date, atHour);
    fields.tm_min = field(date, atMinute);
    fields.tm_sec = field(date, atSecond);
    fields.tm_isdst = -1;
    return fields;
}

bool KivoUtility::IsToday(const std::string& date) {
    return engine::toInt(date.substr(0, kDateLength)) == engine::toInt(serverDate().substr(0, kDateLength));
}

bool KivoUtility::IsSameTodayWithOtherDay(std::string_view date) {
    // Compares the characters themselves, where IsToday compares numbers; the time of day is cut
    // off in both.
    return date.substr(0, kDateLength) == serverDate().substr(0, kDateLength);
}

bool KivoUtility::CheckCleanDate(std::string_view date) {
    const std::string_view now = serverDate();
    // This comes before the look at the server's date: without an earlier date the answer is true
    // even while the server's is still empty.
    if (date.size() < 2) return true;
    if (now.empty()) return false;
    if (field(now, atMonth) != field(date, atMonth) || field(now, atDayOfMonth) != field(date, atDayOfMonth))
        return true;
    // The minutes may be negative and still add up: from 09:15 to 11:14 it is 2 * 60 - 1 = 119,
    // not yet enough, and at 11:15 it is 120.
    const int minutes = (field(now, atHour) - field(date, atHour)) * 60 + field(now, atMinute) - field(date, atMinute);
    return minutes >= 120;
}

int64_t KivoUtility::secondsUntil(WEEKDAY day) {
    auto* state = PlayerClock::sharedData();
    // The date has no time of day, so this is the start of the server's current day, in Unix
    // seconds.
    const int64_t midnight = dateReading(state->getM_sYYMMDD()) - state->clockOffset;
    // Adding 6 keeps the remainder from going negative, and the final 1 makes the range 1 to 7.
    // From Saturday (7) to Monday (2): (2 - 7 + 6) % 7 + 1 = 2 days. The same weekday gives 7, its
    // next beginning.
    const int days = (static_cast<int>(day) - state->get_DayOfWeek() + 6) % 7 + 1;
    return midnight + days * kDay - getCurrentTimeSecond();
}

void KivoUtility::setFuncTimer(bool start) {
    // One start time for all callers: a second start replaces the first, so measurements can't be
    // nested.
    static int64_t started = 0;
    if (start)
        started = getCurrentTime();
    else
        KIVOLOG("함수에 소요된 시간은 : %f초 입니다.", static_cast<float>(getCurrentTime() - started) / 1000);
}

std::string KivoUtility::clockText(int64_t seconds) {
    return MakeStr("%02d:%02d:%02d", seconds / kHour, seconds / kMinute % 60, seconds % kMinute);
}

std::string KivoUtility::shortClockText(int64_t seconds) {
    return seconds >= kHour ? clockText(seconds) : MakeStr("%02d:%02d", seconds / kMinute, seconds % kMinute);
}

// Only the largest unit counts, except that hours bring their minutes: 90000 seconds show 1 day,
// 5400 show 1 hour and 30 minutes, 59 show 0 minutes.
std::string KivoUtility::getRemainTimeString(int seconds) {
    const int hours = seconds / kHour, minutes = seconds / kMinute % 60;
    if (seconds / kDay != 0) return textOf("GUILDUSERINFOLAYER_RECENTTIME_DAY", seconds / kDay);
    return hours != 0 ? textOf("GUILDUSERINFOLAYER_RECENTTIME_HOUR", hours, minutes)
                      : textOf("GUILDUSERINFOLAYER_RECENTTIME_MIN", minutes);
}

// Walks from days down to seconds and adds a piece for each unit asked for. Every piece ends in a
// separator, so the last letter is cut off at the end, by its size in bytes.
std::string KivoUtility::MakeTimeStringBySec(int seconds, bool ownTexts, bool numeric, TIME_TYPE_OPTION zeros,
                                             int units) {
    constexpr struct {
        int bit, seconds, inNextLarger;
        char letter;
    } kUnits[] = {{8, kDay, 0, 'D'}, {4, kHour, 24, 'H'}, {2, kMinute, 60, 'M'}, {1, 1, 60, 'S'}};
    std::string text;
    for (const auto& unit : kUnits) {
        if (!(units & unit.bit)) continue;
        int value = seconds / unit.seconds;
        // The bit of the next larger unit is twice this one's. Only if that unit is asked for does
        // it take its share: 90 seconds give 90 with `units` 1, but 01:30 with `units` 3.
        if (units & unit.bit * 2 && unit.inNextLarger) value %= unit.inNextLarger;
        // For 3605 seconds in numbers with `units` 7, notLeading gives 01:00:05 and none gives
        // 01:05; for 65 seconds, all gives 00:01:05 and notLeading 01:05. Negative values are left
        // out.
        const bool shown = value > 0 || (value == 0 && (zeros == TIME_TYPE_OPTION::all ||
                                                        (zeros == TIME_TYPE_OPTION::notLeading && !text.empty())));
        if (!shown) continue;
        text += numeric ? MakeStr("%02d:", value)
                        : textOf(MakeStr("DESC_TIME%s_2%c", ownTexts ? "OWN" : "ENG", unit.letter), value);
    }
    // What separates the last unit from a next one.
    if (!text.empty()) text.resize(text.size() - letters(text).back().size());
    return text;
}

std::string KivoUtility::MakeTimeLabelBySec(int seconds, bool ownTexts, bool numeric, int units) {
    return MakeTimeStringBySec(seconds, ownTexts, numeric, TIME_TYPE_OPTION::all, units);
}

std::string KivoUtility::getSecondString(int seconds) {
    return MakeStr("00:%02d", std::max(seconds, 0));
}

std::string KivoUtility::getMSecondString(int seconds) {
    const int hours = seconds / kHour, minutes = seconds / kMinute % 60;
    std::string text;
    if (hours > 0)
        text = twoDigits(hours, 'h') + MakeStr("%dm", minutes);
    else if (minutes > 0)
        text = twoDigits(minutes, 'm');
    // Full minutes end without seconds, so 3600 gives "01h0m", and 0 gives an empty text.
    if (seconds % kMinute > 0) text += twoDigits(seconds % kMinute, 's');
    return text;
}

// Built from the back, each larger part put in front: 59 gives "59s", 3600 gives "01h 00m 00s".
std::string KivoUtility::lengthText(int seconds) {
    const std::string rest = MakeStr("%02ds", seconds % kMinute);
    if (seconds < kMinute) return rest;
    const std::string minutes = MakeStr("%02dm ", seconds / kMinute % 60) + rest;
    return seconds < kHour ? minutes : MakeStr("%02dh ", seconds / kHour) + minutes;
}
