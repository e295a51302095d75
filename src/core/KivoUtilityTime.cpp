/*
 * Turns date texts of two-digit fields, year first, into seconds and compares them with the
 * server's clock or the device's. Deadlines go through dateReading, which reads them as UTC;
 * clockOffset is then taken off wherever the result meets the server's running count of seconds.
 * Hour, day and midnight questions use the device's local time instead. Zero stands for a date
 * that is missing or too short.
 */
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "engine/Clock.h"
#include "state/KivoGameData.h"

namespace {

constexpr int64_t kDay = 86400, kWeek = 7 * kDay;  // seconds

// Places in a date text.
enum : size_t { kYear = 0, kMonth = 2, kDayOfMonth = 4, kHour = 6, kMinute = 8, kSecond = 10 };

// Lengths of "240315", "2403151430" and "240315143005".
constexpr size_t kDateLength = 6, kMinuteLength = 10, kWholeLength = 12;

int field(std::string_view date, size_t at) {
    // The check keeps substr from throwing past the end; a field that is absent counts as 0, so a
    // bare date means midnight.
    return at < date.size() ? engine::toInt(date.substr(at, 2)) : 0;
}

int64_t readingToTheMinute(std::string_view date) {
    return date.size() < kMinuteLength ? 0 : KivoUtility::dateReading(date);
}

std::tm deviceTime() {
    const std::time_t now = engine::nowSeconds();
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}

std::string_view serverDate() {
    return KivoGameData::sharedData()->getM_todayDate();
}

}  // namespace

int64_t KivoUtility::getCurrentTime() {
    return engine::nowMilliseconds();
}

int64_t KivoUtility::getCurrentTimeSecond() {
    // Until the server's count is above zero, the device's clock stands in.
    const int64_t server = KivoGameData::sharedData()->get_totalsecond();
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
    // 5 March 2024 has tm_year 124 and tm_mon 2, which gives 240000 + 300 + 5 = 240305.
    return now.tm_year % 100 * 10000 + (now.tm_mon + 1) * 100 + now.tm_mday;
}

int64_t KivoUtility::dateReading(std::string_view date) {
    if (date.size() < kDateLength) return 0;
    std::tm utc{};
    // tm counts years from 1900 and months from 0, so "2403" becomes 124 and 2.
    utc.tm_year = field(date, kYear) + 100;
    utc.tm_mon = field(date, kMonth) - 1;
    utc.tm_mday = field(date, kDayOfMonth);
    utc.tm_hour = field(date, kHour);
    utc.tm_min = field(date, kMinute);
    utc.tm_sec = field(date, kSecond);
    // Unlike mktime, timegm ignores the device's time zone, so the same text gives the same number
    // everywhere.
    return timegm(&utc);
}

int64_t KivoUtility::calcTotalSec(std::string_view date) {
    return date.size() < kWholeLength ? 0 : dateReading(date) - KivoGameData::sharedData()->clockOffset;
}

int64_t KivoUtility::calcRemainTimeForSec(std::string_view deadline) {
    const int64_t end = readingToTheMinute(deadline);
    const auto* state = KivoGameData::sharedData();
    // The offset brings the deadline onto the scale of get_totalsecond; a deadline that has passed
    // gives a negative number.
    return end ? end - state->get_totalsecond() - state->clockOffset : 0;
}

int64_t KivoUtility::calcRemainTime(std::string_view deadline) {
    const int64_t end = readingToTheMinute(deadline), now = readingToTheMinute(serverDate());
    // Both sides are readings of the same kind, so no offset is needed here.
    return end && now ? end - now : 0;
}

int KivoUtility::calcDateTimeInterval(std::string_view from, std::string_view to) {
    const int64_t start = readingToTheMinute(from), end = readingToTheMinute(to);
    return start && end ? static_cast<int>(end - start) : 0;
}

int64_t KivoUtility::calcToMidnight() {
    const std::tm now = deviceTime();
    // Counts to 23:59:59, not to 24:00: at 23:00:00 it gives 3599, and in the last second 0.
    return kDay - 1 - (now.tm_hour * 3600 + now.tm_min * 60 + now.tm_sec);
}

std::tm KivoUtility::StringTimeTotm(const std::string& date) {
    std::tm fields{};
    // Unlike in dateReading the numbers stay as written: "2403" gives tm_year 24 and tm_mon 3.
    fields.tm_year = field(date, kYear);
    fields.tm_mon = field(date, kMonth);
    fields.tm_mday = field(date, kDayOfMonth);
    fields.tm_hour = field(date, kHour);
    fields.tm_min = field(date, kMinute);
    fields.tm_sec = field(date, kSecond);
    fields.tm_isdst = -1;
    return fields;
}

bool KivoUtility::IsToday(const std::string& date) {
    return engine::toInt(date.substr(0, kDateLength)) == engine::toInt(serverDate().substr(0, kDateLength));
}

bool KivoUtility::IsSameTodayWithOtherDay(std::string_view date) {
    return date.substr(0, kDateLength) == serverDate().substr(0, kDateLength);
}

bool KivoUtility::CheckCleanDate(std::string_view date) {
    const std::string_view now = serverDate();
    // Comes before the test of the server's date, so a missing date gives true even when both are
    // missing.
    if (date.size() < 2) return true;
    if (now.empty()) return false;
    if (field(now, kMonth) != field(date, kMonth) || field(now, kDayOfMonth) != field(date, kDayOfMonth)) return true;
    // On the same day two hours must have gone by: from 12:45 to 14:30 is 2 * 60 + 30 - 45 = 105,
    // not yet enough.
    const int minutes = (field(now, kHour) - field(date, kHour)) * 60 + field(now, kMinute) - field(date, kMinute);
    return minutes >= 120;
}

int64_t KivoUtility::getNextDayOfTheWeekRemainTimeSecond(WEEKDAY day) {
    auto* state = KivoGameData::sharedData();
    const int64_t midnight = dateReading(state->getM_sYYMMDD()) - state->clockOffset;
    // The added week keeps an earlier weekday ahead: day 1 asked for on day 3 lies -2 + 7 = 5 days
    // after today's midnight. Today's own weekday means a week from that midnight.
    return midnight + (static_cast<int>(day) - state->get_DayOfWeek()) * kDay + kWeek - getCurrentTimeSecond();
}

void KivoUtility::setFuncTimer(bool start) {
    // One start time is shared by all callers, so a second start replaces the first.
    static int64_t started = 0;
    if (start)
        started = getCurrentTime();
    else
        KIVOLOG("함수에 소요된 시간은 : %f초 입니다.", static_cast<float>(getCurrentTime() - started) / 1000);
}
