/*
 * Checks the loosely typed values of the engine, their way through property lists, and the
 * containers that hold counted objects. Common to all is that bad input gives a zero, an empty
 * value or null instead of an error, so callers can chain lookups without asking first.
 */
#include "engine/Value.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/Containers.h"
#include "engine/Files.h"

using namespace engine;

TEST(Value, TakesTheLeadingNumberOfAText) {
    // The whole number stops at the first character that isn't a digit, so "1e2" is 1 as a whole
    // but 100 as a real. Numbers too large for an int end at its limit.
    const struct {
        const char* text;
        int whole;
        double real;
    } cases[] = {{"12 eggs", 12, 12},   {"", 0, 0},      {"x1", 0, 0},     {" -3", -3, -3},   {"+4", 4, 4},
                 {"1.75", 1, 1.75},     {".5", 0, 0.5},  {"nan", 0, 0},    {"inf", 0, 0},     {"-", 0, 0},
                 {"+-1", 0, 0},         {"0x10", 0, 0},  {"1e2", 1, 100},  {"--1", 0, 0},
                 {"9999999999", std::numeric_limits<int>::max(), 9999999999.0}};
    for (const auto& c : cases) {
        EXPECT_EQ(toInt(c.text), c.whole) << c.text;
        EXPECT_EQ(toDouble(c.text), c.real) << c.text;
    }
    EXPECT_EQ(toInt64("-9223372036854775809"), std::numeric_limits<int64_t>::min());
    // Only these exact texts mean false, so "00" is true although its number is 0.
    for (const char* no : {"", "0", "false"}) EXPECT_FALSE(toBool(no)) << no;
    for (const char* yes : {"1", "true", "00"}) EXPECT_TRUE(toBool(yes)) << yes;
    EXPECT_EQ(Value(1e300).number(), std::numeric_limits<int>::max());
}

TEST(Value, GoesThroughAPropertyList) {
    Value shop;
    shop.at("name") = "Brot & Käse <1>";
    shop.at("blank") = "  ";
    shop.at("gold") = int64_t{5'000'000'000};
    shop.at("rate") = 0.25;
    shop.at("open") = true;
    // The first append turns the empty value into a list.
    shop.at("floors").append(1);
    shop.at("floors").append(ValueMap{{"pets", ValueList{}}});
    ASSERT_TRUE(writePropertyList("shop.plist", shop));
    const Value read = readPropertyList("shop.plist");
    EXPECT_EQ(read, shop);
    EXPECT_EQ(read["gold"].text(), "5000000000");
    // A missing index gives an empty value, and looking up a key in that gives another.
    EXPECT_TRUE(read["floors"][7]["nothing"].empty());
}

TEST(Value, IsEmptyForABrokenPropertyList) {
    EXPECT_TRUE(readPropertyList("missing.plist").empty());
    for (const char* xml : {"", "no xml", "<plist><dict><key>a</key>", "<html/>", "<plist/>"})
        EXPECT_TRUE(parsePropertyList(xml).empty()) << xml;
    EXPECT_EQ(
        parsePropertyList("<plist><dict><key>a</key><!-- b --><string>x<![CDATA[<y>]]></string></dict></plist>")["a"]
            .text(),
        "x<y>");
}

TEST(Containers, HoldMixedKindsAndSurviveWhatTheyHold) {
    struct Tenant : Ref {
        Array* house = nullptr;
        // Runs while the house is removing this very tenant, so the house must already be in order
        // when it lets go.
        ~Tenant() override { house->removeLast(); }
    };
    Array house;
    auto* tenant = new Tenant;
    tenant->house = &house;
    house.add(tenant);
    // From here the house alone keeps the tenant alive.
    tenant->release();
    house.add(nullptr);
    house.add(make<Text>("12 eggs"));
    EXPECT_EQ(house.at<Text>(2)->number(), 12);
    EXPECT_EQ(house.at<Array>(2), nullptr);
    EXPECT_EQ(house.at(1), nullptr);
    EXPECT_EQ(house.at(9), nullptr);
    // Of tenant, null and text, the first goes by index and the text through the tenant's
    // destructor. Only the null stays.
    house.removeAt(0);  // and its last neighbour goes with it
    EXPECT_EQ(house.count(), 1);
    // An index below 0 means the front.
    house.insert(make<Text>("first"), -5);
    EXPECT_EQ(house.at<Text>(0)->text(), "first");

    // Declared after `house`, so it ends first and lets go of a house that still stands.
    Dictionary names;
    names.set("b", "two");
    names.set("a", &house);
    Dictionary* copy = names.copy();
    names.remove("b");
    EXPECT_EQ(copy->text("b"), "two");
    EXPECT_EQ(copy->keys(), (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(names.text("a"), "");
    drainAutoreleased();
}
