/*
 * Row reads values out of an answer without failing on a wrong type, a missing name or a bad
 * index, and the default stands in for them. The Json tests cover the text form that such answers
 * have: how it is written, read back and refused.
 */
#include <gtest/gtest.h>

#include "core/Json.h"
#include "core/Row.h"

using engine::Value;

TEST(Row, GivesTheDefaultForWhatDoesNotFit) {
    const Value answer =
        parseJson(R"({"end": 5000000000, "list": [1, "12 eggs", "-3", "x", null, 2.5, true, [7], ""]})");
    const Row row = answer;
    EXPECT_EQ(row.number("end"), 5'000'000'000);
    EXPECT_EQ(row.number("absent", -1), -1);
    // Integers are held to 1,000,000,000, so the sum of two, 2,000,000,000, still fits below
    // 2,147,483,647.
    EXPECT_EQ(row.integer("end"), 1'000'000'000);
    EXPECT_GT(row.integer("end") + row.integer("end"), 0) << "two can be added up";
    const Row list = row.row("list");
    // Leading digits are enough, so "12 eggs" gives 12. The null, 2.5, true, the inner list, the
    // empty text and the index behind the end all give the default.
    const int64_t expected[] = {1, 12, -3, -9, -9, -9, -9, -9, -9, -9};
    for (int i = 0; i < 10; ++i) EXPECT_EQ(list.number(i, -9), expected[i]) << i;
    EXPECT_EQ(list.number(-1, -9), -9);
    EXPECT_EQ(list.real(5), 2.5);
    EXPECT_EQ(list.text(0), "1");
    EXPECT_EQ(list.text(7, "none"), "none");
    EXPECT_EQ(list.row(7).number(0), 7);
    int count = 0;
    for (Row item : list) count += item.isThere();
    // Nine entries less the null.
    EXPECT_EQ(count, 8);
    for (Row item : row.row("absent").row(3)) ADD_FAILURE() << item.asText();
}

TEST(Json, IsWrittenCompactWithSortedNames) {
    Value request;
    request.at("mode") = "chat";
    request.at("data") = engine::ValueList{5, "5", -1.5, "a\"b\\c\n빵", Value(), true, engine::ValueList()};
    const std::string text = jsonText(request);
    // An empty list is written as null, so the two are the same after reading back.
    EXPECT_EQ(text, R"({"data":[5,"5",-1.5,"a\"b\\c\u000a빵",null,true,null],"mode":"chat"})");
    EXPECT_EQ(jsonText(parseJson(text)), text);
}

TEST(Json, IsEmptyWhenBroken) {
    std::string error;
    // The 100,000 open brackets check that deep nesting ends in an error and does not exhaust the
    // stack.
    for (const std::string& text : {std::string("[1,"), std::string(), std::string("{]"), std::string(100'000, '[')}) {
        error.clear();
        EXPECT_TRUE(parseJson(text, &error).empty());
        EXPECT_FALSE(error.empty());
    }
}
