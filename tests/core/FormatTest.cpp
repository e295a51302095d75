/*
 * MakeStr is checked against printf for valid patterns, and then for patterns whose types or
 * arguments do not fit. It returns a pointer into one of 128 buffers that its thread uses in turn,
 * so a result lasts for a limited number of calls and has a greatest length. The tables of cases
 * rely on this: they keep their results while the later ones are made, and hold far fewer than
 * 128.
 */
#include <gtest/gtest.h>

#include <set>
#include <thread>

#include "core/Format.h"

TEST(Format, WritesValidPatternsAsPrintfDoes) {
    // As a float 1.255 lies just below its written value, so two decimals give 1.25. The tie 2.25
    // goes to the even digit and gives 2.2. The star takes its width, 4, from the arguments.
    const struct {
        const char *made, *expected;
    } cases[] = {
        {MakeStr("DESC_TIME%s_2%c", "OWN", 'D'), "DESC_TIMEOWN_2D"},
        {MakeStr("%02d:%5d|%-5d|%+d", 7, 42, 42, 3), "07:   42|42   |+3"},
        {MakeStr("%lld %u", int64_t{-5000000000}, 4000000000u), "-5000000000 4000000000"},
        {MakeStr("%.2f %f %5.1lf", 1.255f, 0.5, 2.25), "1.25 0.500000   2.2"},
        {MakeStr("%x %02hhX %08x", -1, static_cast<unsigned char>(10), 255u), "ffffffff 0A 000000ff"},
        {MakeStr("%8s|%-4s|%.3s|%*d", "left", "ab", "abcdef", 4, 7), "    left|ab  |abc|   7"},
        {MakeStr("100%% %s", std::string("sure")), "100% sure"},
        {MakeStr("%d %d", true, 'A'), "1 65"},
    };
    for (const auto& [made, expected] : cases) EXPECT_STREQ(made, expected);
}

TEST(Format, FillsPlaceholdersByTheRealTypeAndLeavesTheRest) {
    // The argument decides and not the letter: 2.9 under %d is cut to 2. A placeholder without an
    // argument stays as written, and %n uses none up, so the 5 goes to the %d after it. The huge
    // width is held to 1000, which puts the x at index 999.
    const struct {
        const char *made, *expected;
    } cases[] = {
        {MakeStr("%s coins", 12), "12 coins"},
        {MakeStr("%d coins", "many"), "many coins"},
        {MakeStr("%d", int64_t{5000000000}), "5000000000"},
        {MakeStr("%d %f", 2.9, 3), "2 3.000000"},
        {MakeStr("%d of %d, %s", 1), "1 of %d, %s"},
        {MakeStr("%n%d", 5), "%n5"},
        {MakeStr("%99999999s", "x") + 999, "x"},
        {MakeStr("half %"), "half %"},
        {MakeStr("%s", static_cast<const char*>(nullptr)), ""},
    };
    for (const auto& [made, expected] : cases) EXPECT_STREQ(made, expected);
}

TEST(Format, KeepsATextForTheNext127CallsOfItsThread) {
    const char* first = MakeStr("first");
    // The 300 calls of another thread must leave this thread's buffers alone, or first would be
    // overwritten.
    std::thread([] {
        for (int i = 0; i < 300; ++i) MakeStr("elsewhere %d", i);
    }).join();
    std::set<const void*> others;
    for (int i = 0; i < 127; ++i) others.insert(MakeStr("%d", i));
    EXPECT_EQ(others.size(), 127u);
    EXPECT_STREQ(first, "first");
    // After first and 127 others the 128 buffers are used up, so this call gets the first one
    // again.
    EXPECT_EQ(MakeStr("next"), first);
}

TEST(Format, CutsWhatIsLongerThanItsBuffer) {
    const std::string text(20000, 'x');
    // One byte of each buffer is kept for the closing zero: 16384 - 1 = 16383.
    EXPECT_EQ(std::string(MakeStr("%s", text)).size(), 16383u);
    EXPECT_EQ(std::string(MakeStrForName("%s", text)).size(), 511u);
    EXPECT_EQ(MakeCCString("%s", text)->length(), 16383u);
    EXPECT_EQ(MakeCCStringIOS("%s", text)->length(), 5119u);
    // KIVOLOG returns the full length, uncut.
    EXPECT_EQ(KIVOLOG("%s", text), 20000);
    engine::drainAutoreleased();
}

TEST(Format, CutsPiecesOfATextByBytes) {
    EXPECT_EQ(spliteStr("201222", 0, 6), "201222");
    EXPECT_EQ(spliteStr("12", 1, 5), "2");
    EXPECT_EQ(spliteStr("12", 2, 1), "");
    // A start behind the end gives an empty text, where std::string::substr would throw.
    EXPECT_EQ(spliteStr("12", 9, 1), "");
    EXPECT_EQ(IntToStr(-5), "-5");
}
