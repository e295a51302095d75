#include <algorithm>

#include "core/Format.h"
#include "core/KivoStringUtils.h"
#include "core/KivoUtility.h"
#include "core/Letters.h"
#include "data/StringDefineDataManager.h"

namespace {

constexpr int kMinute = 60, kHour = 3600, kDay = 86400;  // seconds

// From these amounts on a price is shown in thousands, in millions, and as the largest one there is.
constexpr int64_t kFirstInK = 1'000'000'000, kFirstInM = 100'000'000'000, kTooLong = 10'000'000'000'000;

// Two digits, with the zero written only below 10.
std::string twoDigits(int number, char unit) {
    return MakeStr(number < 10 ? "0%d%c" : "%d%c", number, unit);
}

}  // namespace

const char* KivoUtility::getConvertGrade(int grade) {
    constexpr const char* kGrades[] = {"E", "D", "C", "B", "A", "S", "SS", "SS+"};
    return grade > 0 && grade < 8 ? kGrades[grade] : kGrades[0];
}

std::string KivoUtility::getPriceString(int64_t amount) {
    return amount < kFirstInK ? KivoStringUtils::toCommaString(amount) : getPriceKChangeString(amount);
}

std::string KivoUtility::getPriceKChangeString(int64_t amount) {
    if (amount == 0) return "0";
    return amount < kFirstInM ? KivoStringUtils::toCommaString(amount / 1000) + "K" : getPriceMChangeString(amount);
}

std::string KivoUtility::getPriceMChangeString(int64_t amount) {
    if (amount == 0) return "0";
    return amount < kTooLong ? KivoStringUtils::toCommaString(amount / 1'000'000) + "M" : "9,999,999M";
}

std::string KivoUtility::getRemainTimeString(int seconds) {
    const int hours = seconds / kHour, minutes = seconds / kMinute % 60;
    if (seconds / kDay != 0) return textOf("GUILDUSERINFOLAYER_RECENTTIME_DAY", seconds / kDay);
    return hours != 0 ? textOf("GUILDUSERINFOLAYER_RECENTTIME_HOUR", hours, minutes)
                      : textOf("GUILDUSERINFOLAYER_RECENTTIME_MIN", minutes);
}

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
        if (units & unit.bit * 2 && unit.inNextLarger) value %= unit.inNextLarger;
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
    if (seconds % kMinute > 0) text += twoDigits(seconds % kMinute, 's');
    return text;
}

std::string KivoUtility::makeIntString(int number) {
    return std::to_string(number);
}
