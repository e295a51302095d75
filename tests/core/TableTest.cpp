/*
 * Tables are parsed from plist texts built in place, and their cells are read back as text and as
 * numbers. The cases fix what a reader may rely on: rows can differ in their columns, a missing
 * column is told apart from an empty one, and a table that exists has at least one row. Two tests
 * go through files instead, one for a missing table and one for the older reader in KivoUtility.
 */
#include <gtest/gtest.h>

#include "core/KivoUtility.h"
#include "core/Table.h"
#include "engine/Files.h"

namespace {

std::string plist(const std::string& rows) {
    return "<?xml version=\"1.0\"?><plist><array>" + rows + "</array></plist>";
}

}  // namespace

TEST(Table, ReadsRowsOfDifferentColumns) {
    // The note is no dict and makes no row. True and false become "1" and "0", and "5 kg" counts
    // as 5.
    const auto table =
        Table::parse(plist("<note/><dict><key>id</key><integer>4</integer><key>name</key><string>Rye &amp; "
                           "oat</string></dict><dict><key>open</key><true/><key>id</key><integer>5 kg"
                           "</integer><key>shut</key><false/><key>text</key><string/></dict>"));
    ASSERT_TRUE(table);
    ASSERT_EQ(table->size(), 2);
    EXPECT_STREQ((*table)[0].text("name"), "Rye & oat");
    // A column the row lacks gives null, whereas the empty string element in the other row gives
    // "".
    EXPECT_EQ((*table)[0].text("open"), nullptr);
    // find returns a pointer into the table, so the row lives no longer than the table does.
    const QZStrDict* row = table->find("id", 5);
    ASSERT_EQ(row, &(*table)[1]);
    EXPECT_STREQ(row->text("open"), "1");
    EXPECT_STREQ(row->text("shut"), "0");
    EXPECT_STREQ(row->text("text"), "");
    EXPECT_EQ(row->number("id"), 5);
    EXPECT_EQ(row->number("none", -1), -1);
    EXPECT_EQ(KivoUtility::valueForKeyInt(row, "id"), 5);
    // The cast picks the overload for rows. A null row counts as false.
    EXPECT_FALSE(KivoUtility::valueForKeyBool(static_cast<const QZStrDict*>(nullptr), "open"));
    EXPECT_EQ(table->find("id", 6), nullptr);
}

TEST(Table, KeepsTheLastOfARepeatedColumnAndMapsTheFirst) {
    const std::string xml = plist(
        "<dict><key>a</key><string>1</string><key>b</key><string>2</string><key>a</key><string>3</string></dict>");
    EXPECT_EQ((*Table::parse(xml))[0].number("a"), 3);
    engine::files::write("rows.plist", xml);
    // For the same text with a twice, Table gives the last value, 3, and this reader the first, 1.
    // Moving a caller from one to the other can change its result.
    EXPECT_EQ(KivoUtility::getVectorFromXml("rows.plist").at(0)["a"].number(), 1);
}

TEST(Table, IsNullWithoutRows) {
    // No rows, a broken row, an empty text and a missing file all end the same way, so a caller
    // needs one check.
    EXPECT_FALSE(Table::parse(plist("")));
    EXPECT_FALSE(Table::parse(plist("<dict>")));
    EXPECT_FALSE(Table::parse(""));
    EXPECT_FALSE(Table::read("missing.plist"));
}

TEST(Table, ReadsOtherEncodings) {
    const auto table = Table::parse(
        "<?xml version=\"1.0\" encoding=\"ISO-8859-1\"?><plist><array><dict><key>n</key>"
        "<string>caf\xE9</string></dict></array></plist>");
    // The single byte E9 of the Latin-1 text comes out as é in UTF-8.
    EXPECT_STREQ((*table)[0].text("n"), "café");
}
