/*
 * Turns grades, amounts and counts into texts for display. A growing price is passed on from the
 * plain form to thousands and then to millions, each function handing over at its own limit.
 */
#include <algorithm>

#include "core/Format.h"
#include "core/KivoStringUtils.h"
#include "core/KivoUtility.h"
#include "core/Letters.h"

namespace {

// From these amounts on a price is shown in thousands, in millions, and as the largest one there is.
constexpr int64_t kFirstInK = 1'000'000'000, kFirstInM = 100'000'000'000, kTooLong = 10'000'000'000'000;

}  // namespace

// 1 gives "D" and 7 gives "SS+"; 0 and whatever lies outside the table give "E".
const char* KivoUtility::getConvertGrade(int grade) {
    constexpr const char* kGrades[] = {"E", "D", "C", "B", "A", "S", "SS", "SS+"};
    return grade > 0 && grade < 8 ? kGrades[grade] : kGrades[0];
}

std::string KivoUtility::getPriceString(int64_t amount) {
    return amount < kFirstInK ? KivoStringUtils::toCommaString(amount) : getPriceKChangeString(amount);
}

std::string KivoUtility::progressText(int64_t done, int64_t goal) {
    return getPriceString(done) + "/" + getPriceString(goal);
}

// The division drops the rest: 1,234,567,890 gives "1,234,567K". Called directly with 500 it gives
// "0K", while 0 has no letter.
std::string KivoUtility::getPriceKChangeString(int64_t amount) {
    if (amount == 0) return "0";
    return amount < kFirstInM ? KivoStringUtils::toCommaString(amount / 1000) + "K" : getPriceMChangeString(amount);
}

std::string KivoUtility::getPriceMChangeString(int64_t amount) {
    if (amount == 0) return "0";
    return amount < kTooLong ? KivoStringUtils::toCommaString(amount / 1'000'000) + "M" : "9,999,999M";
}

std::string KivoUtility::makeIntString(int number) {
    return std::to_string(number);
}
