/*
 * Everything that handles visible or stored text is checked here: splitting and line breaks,
 * prices and durations, the table of texts with its server entries, and encrypted settings. Tests
 * that need texts first write their own table to the path given in writeTexts. Other shared state,
 * such as the cipher key and the settings, is set inside the test that reads it.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "core/KeyValues.h"
#include "core/KivoStringUtils.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityServers.h"
#include "data/StringDefineDataManager.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Settings.h"
#include "state/KivoUtilityTime.h"
#include "state/StoredValues.h"
#include "state/player/PlayerLogin.h"

using Texts = std::vector<std::string>;

namespace {

// The file is replaced as a whole, so a test must name every entry it needs in one call.
void writeTexts(const std::string& entries) {
    engine::files::write("EN/UI_Resources_Q/Xml/StringDefineEN.xml",
                         "<DATAPACKET><ROWDATA>" + entries + "</ROWDATA></DATAPACKET>");
}

// Key and value go into the attributes unescaped, so a caller must escape them, as the &#10;
// further down does for a line feed.
std::string entry(const std::string& key, const std::string& value) {
    return "<ROW key=\"" + key + "\" value=\"" + value + "\"/>";
}

}  // namespace

TEST(KivoStringUtils, SplitsAndJoins) {
    // The three splitters differ in empty pieces. split keeps them except for one behind the last
    // separator, ArrayByString drops them, and VectorByString keeps even the last.
    EXPECT_EQ(KivoStringUtils::split("a;;b;", ';'), (Texts{"a", "", "b"}));
    EXPECT_EQ(KivoStringUtils::split(";a", ';'), (Texts{"", "a"}));
    EXPECT_EQ(KivoStringUtils::split("", ';'), Texts{});
    EXPECT_EQ(KivoUtility::ArrayByString(",a,,b%s,", ","), (Texts{"a", "b%s"}));
    EXPECT_EQ(KivoUtility::VectorByString("a,,b,", ","), (Texts{"a", "", "b", ""}));
    EXPECT_EQ(KivoStringUtils::insert({"a", "b"}, ", "), "a, b");
    EXPECT_EQ(KivoStringUtils::toArray("빵집a"), (Texts{"빵", "집", "a"}));
}

TEST(KivoStringUtils, ChangesTexts) {
    EXPECT_EQ(KivoStringUtils::replaceAll("a-b-c", "-", "--"), "a--b--c");
    // Spaces and tabs are trimmed but the carriage return stays. A text of nothing but blanks
    // comes back from trimLeft unchanged.
    EXPECT_EQ(KivoStringUtils::trim(" \ta b\r "), "a b\r");
    EXPECT_EQ(KivoStringUtils::trimLeft("   "), "   ");
    // Letters outside ASCII keep their case.
    EXPECT_EQ(KivoStringUtils::toUpper("é1b"), "é1B");
    EXPECT_TRUE(KivoStringUtils::isInteger("007"));
    EXPECT_FALSE(KivoStringUtils::isInteger("-1"));
    // Breaks after each 2 units and at the end. A limit below 1 acts as 1, and the bread sign
    // counts as two units, so each stands on its own line.
    EXPECT_EQ(KivoUtility::getReturnString("abcd", 2), "ab\ncd\n");
    EXPECT_EQ(KivoUtility::getReturnString("a빵", -1), "a\n빵\n");
    EXPECT_EQ(KivoUtility::getReturnString("🍞🍞", 2), "🍞\n🍞\n");
    EXPECT_EQ(KivoStringUtils::tolineBreak("ab cd", 1), "ab cd");
    // Words stay whole: with a limit of 6 the first line still holds the seven characters of "one
    // two".
    EXPECT_EQ(KivoStringUtils::tolineBreak("one two three four", 6), "one two\nthree four");
    EXPECT_EQ(KivoUtility::GetPlayerType("35"), 35);
    EXPECT_EQ(KivoUtility::GetPlayerType("38"), 0);
}

TEST(KivoStringUtils, BreaksLinesByTheLabelsWidth) {
    Label label;
    // At a width that is never reached, the old line break and the double space each become one
    // space, and every word is followed by one.
    KivoStringUtils::autoLineBreakByWidth("one two\nthree  four", 10000, &label);
    EXPECT_EQ(label.text(), "one two three four ");
    // The width of the one-line text is measured first, so 0.6 of it forces a break into two lines
    // whatever the font.
    const float width = label.size().width;
    KivoStringUtils::autoLineBreakByWidth("one two\nthree  four", width * 0.6f, &label);
    EXPECT_EQ(label.text(), "one two \nthree four ");
}

TEST(KivoUtility, ShortensLongPrices) {
    // From 1,000,000,000 on, thousands are shown, and from 100,000,000,000 on, millions. The rest
    // is cut off and not rounded: 99,999,999,999 gives 99,999,999K. Above 9,999,999M the text no
    // longer grows.
    const std::pair<int64_t, const char*> cases[] = {
        {0, "0"},
        {999, "999"},
        {-1234, "-1,234"},
        {-100, "-100"},
        {999'999'999, "999,999,999"},
        {1'000'000'000, "1,000,000K"},
        {99'999'999'999, "99,999,999K"},
        {100'000'000'000, "100,000M"},
        {9'999'999'999'999, "9,999,999M"},
        {10'000'000'000'000, "9,999,999M"},
    };
    for (const auto& [amount, text] : cases) EXPECT_EQ(KivoUtility::getPriceString(amount), text);
}

TEST(KivoUtility, WritesDurations) {
    writeTexts(entry("DESC_TIMEOWN_2M", "%dmin ") + entry("DESC_TIMEOWN_2S", "%d초") +
               entry("GUILDUSERINFOLAYER_RECENTTIME_DAY", "%d days") +
               entry("GUILDUSERINFOLAYER_RECENTTIME_HOUR", "%d h %d m") +
               entry("GUILDUSERINFOLAYER_RECENTTIME_MIN", "%d m"));
    using enum TIME_TYPE_OPTION;
    // 3661 is 3600 + 60 + 1. The option decides about zeros: notLeading drops the empty hours of
    // 61, and none drops the minutes and seconds of 3600 too.
    EXPECT_EQ(KivoUtility::MakeTimeStringBySec(3661, false, true, all, 7), "01:01:01");
    EXPECT_EQ(KivoUtility::MakeTimeStringBySec(61, false, true, notLeading, 7), "01:01");
    EXPECT_EQ(KivoUtility::MakeTimeStringBySec(3600, false, true, none, 7), "01");
    // With 3 instead of 7 the hours are left out and go into the minutes: 5405 = 90 * 60 + 5.
    EXPECT_EQ(KivoUtility::MakeTimeStringBySec(5405, true, false, all, 3), "90min 5");
    // The largest unit wins and the rest is cut: 90000 seconds are 25 hours and give 1 day. Hours
    // alone also show their minutes.
    EXPECT_EQ(KivoUtility::getRemainTimeString(90000), "1 days");
    EXPECT_EQ(KivoUtility::getRemainTimeString(7500), "2 h 5 m");
    EXPECT_EQ(KivoUtility::getRemainTimeString(125), "2 m");

    // Minutes have two digits when they lead and no padding behind hours, as 3725 = 3600 + 2 * 60
    // + 5 shows. Seconds of 0 are left out, so 0 gives an empty text.
    const std::pair<int, const char*> cases[] = {{0, ""},      {5, "05s"},         {65, "01m05s"},
                                                 {600, "10m"}, {3725, "01h2m05s"}, {36000, "10h0m"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(KivoUtility::getMSecondString(seconds), text);
    EXPECT_EQ(KivoUtility::getSecondString(-3), "00:00");
    EXPECT_EQ(KivoUtility::getSecondString(9), "00:09");
}

TEST(StringDefine, AnswersTheFirstTextOfAKey) {
    writeTexts(entry("QZ_WEB_ROOT", "http://here") + entry("SELECTED_SERVER_KEY", "H6V89LA") +
               entry("QZ_HOST_DEV_CONTENT", "late") + entry("HI", "Hello %s, %d") + entry("HI", "again") +
               entry("%d시간&#10;%d분", "%dh %dm") + "<ROW key=\"EMPTY\"/>");
    const auto* texts = StringDefineDataManager::getInstance();
    EXPECT_STREQ(texts->getStringForKey("HI"), "Hello %s, %d");
    // The placeholder without an argument stays visible.
    EXPECT_EQ(textOf("HI", "you"), "Hello you, %d");
    EXPECT_STREQ(texts->getStringForKey("EMPTY"), "");
    // The &#10; in the table is read as a line feed, which is why this key matches.
    EXPECT_EQ(translated("%d시간\n%d분", 2, 5), "2h 5m");
    // A text without an entry serves as its own translation and is still filled in.
    EXPECT_EQ(translated("%d분", 5), "5분");
    EXPECT_STREQ(texts->getStringForKey("hi"), "Can't Find String that key hi!");
    EXPECT_EQ(texts->getUIStringForStringKey("SELECTED_SERVER_KEY"), nullptr);
    // This name is not in the file but is derived from the selected server, while QZ_WEB_ROOT
    // keeps the value written there. The host entry that follows the selection does not reach the
    // CDN root.
    EXPECT_EQ(textOf("QZ_SERVER_NAME"), "DEV");
    EXPECT_EQ(textOf("QZ_WEB_ROOT"), "http://here");
    EXPECT_EQ(textOf("QZ_CDN_ROOT_IOS"), "http://127.0.0.1/Project_Zuna_EN/");
}

TEST(Servers, DifferByEditionAndProfile) {
    KivoUtility::TextMap texts{{"QZ_HOST_ID_CONTENT", "http://files.example"}};
    KivoUtility::setServerInfoID(texts, "TBY1L_");
    EXPECT_EQ(texts["QZ_SERVER_NAME"], "REAL");
    EXPECT_EQ(texts["QZ_CDN_ROOT_GOOGLE"], "http://files.example/zuna/gamedata/GOOGLE/");
    KivoUtility::TextMap none;
    // A profile it does not know adds nothing to the map.
    KivoUtility::setServerInfoEN(none, "other");
    EXPECT_TRUE(none.empty());
}

TEST(StoredValues, ComeBackUnderTheSameKeyOnly) {
    auto* state = PlayerLogin::sharedData();
    state->cipherKey = "000102030405060708090a0B0c0D0e0f";
    const std::string stored = encryptString("123");
    EXPECT_EQ(decryptString(stored, 1), "123");
    EXPECT_EQ(encryptString("").size(), 25u);  // 24 and a line feed

    // The setting is filled first so that both failures can be told apart. A text that cannot be
    // decrypted gives "" and leaves it alone. An empty text with 0 also gives "", but afterwards
    // the setting decrypts to "0".
    engine::settings::set("SAG", stored);
    EXPECT_EQ(decryptString("AAAA", 1), "");
    EXPECT_EQ(engine::settings::text("SAG"), stored);
    EXPECT_EQ(decryptString("", 0), "");
    EXPECT_EQ(decryptString(engine::settings::text("SAG"), 1), "0");
}

TEST(KeyValues, LeaveTheTargetWithoutTheKey) {
    const engine::ValueMap map{{"level", "7"}, {"list", "a,,b"}};
    int level = 1, other = 3;
    engine::ValueList list;
    SetKeyValueInt(&map, "level", &level);
    // A missing key leaves the target untouched, so the value set beforehand, here 3, acts as the
    // default.
    SetKeyValueInt(&map, "none", &other);
    SetKeyValueVector(&map, "list", &list);
    EXPECT_EQ(level, 7);
    EXPECT_EQ(other, 3);
    // The text is split at commas, and the empty piece in the middle is kept.
    EXPECT_EQ(list, (engine::ValueList{"a", "", "b"}));
}
