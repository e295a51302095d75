/*
 * Checks how tables written as plist files become typed records and flags, and how lists are
 * registered, refilled and split. The table tests write rows with the small helpers, let a manager
 * read the files, and then ask for the result; the files must be in place before the manager reads
 * them. A store ties column names to fields of a record and fills itself at a lookup after
 * loading. The other tests need no files and work on objects or text of their own.
 */
#include <gtest/gtest.h>

#include <array>

#include "core/Json.h"
#include "data/CommonDataManager.h"
#include "data/InstanceManager.h"
#include "data/Refill.h"
#include "data/TableStore.h"
#include "engine/Containers.h"
#include "engine/Files.h"
#include "engine/Log.h"

namespace {

void writeTable(const std::string& file, const std::string& rows) {
    engine::files::write(file, "<plist><array>" + rows + "</array></plist>");
}

std::string cell(const std::string& column, const std::string& text) {
    return "<key>" + column + "</key><string>" + text + "</string>";
}

// The defaults differ from what the rows hold, so a field that no column filled can be told apart.
// No column is tied to index; the store sets it to the row's position, 0 for the first.
struct Level {
    int level = -1, regen = 30, index = -1;
    std::string name = "none";
    std::array<int, 3> stars{9, 9, 9};
    std::vector<int> recipes;
    int64_t gold = 0;
    int both = 0;
};

class Levels : public TableStore<Level> {
public:
    // The third value depends on the field: for star3 it is the place in the array, so "1,2" and
    // "5" give {1, 2, 5}; for recipes it is the set of characters that separate the numbers.
    Levels()
        : TableStore("level_cap.plist", {{"level", &Level::level},
                                         {"RegenTime", &Level::regen},
                                         {"name", &Level::name},
                                         {"stars", &Level::stars},
                                         {"star3", &Level::stars, 2},
                                         {"recipes", &Level::recipes, ":;"},
                                         {"gold", &Level::gold}}) {}

private:
    // Receives the raw row for fields that need more than one column: a = 1 and b = 2 make both =
    // 3.
    void complete(Level& level, const QZStrDict& row) const override { level.both = row.number("a") + row.number("b"); }
};

struct Screen : Ref {
    int refreshed = 0;
    // The entry registers the screen under its name and lives as long as the screen does, so a
    // released screen is no longer found.
    InstanceManager::Entry entry{"Screen", this};
};

}  // namespace

TEST(TableStore, IsFilledOnceTheTablesAreLoadedAndThenKeepsItsRecords) {
    // The cells hold the awkward cases: "12 s" reads as 12, the empty part in "3:4;;5" is skipped,
    // and 5000000000 doesn't fit in 32 bits. Level 7 comes twice, in the first and the last row;
    // find gives the first and findAll both.
    writeTable("Plist/level_cap.plist",
               "<dict>" + cell("level", "7") + cell("RegenTime", "12 s") + cell("stars", "1,2") + cell("star3", "5") +
                   cell("recipes", "3:4;;5") + cell("gold", "5000000000") + cell("a", "1") + cell("b", "2") +
                   "</dict><dict>" + cell("level", "8") + "</dict><dict>" + cell("level", "7") + "</dict>");
    writeTable("EN/Plist/trancend_cost.plist", "<dict>" + cell("id", "1") + "</dict>");
    Levels levels;
    // A lookup before loading finds nothing, and that empty result must not stick, since the same
    // store has to fill itself later.
    EXPECT_EQ(levels.find(&Level::level, 7), nullptr);

    auto* loader = cKivoPlistManager::GetInstance();
    loader->loadAllPlistFiles();
    EXPECT_TRUE(engine::logHas("Tables: 2 loaded"));
    const Level* seven = levels.find(&Level::level, 7);
    ASSERT_TRUE(seven);
    EXPECT_TRUE(engine::logHas("level_cap.plist has no column name"));
    EXPECT_EQ(seven->index, 0);
    EXPECT_EQ(seven->regen, 12);
    EXPECT_EQ(seven->stars, (std::array<int, 3>{1, 2, 5}));
    EXPECT_EQ(seven->recipes, (std::vector<int>{3, 4, 5}));
    EXPECT_EQ(seven->gold, 5'000'000'000);
    EXPECT_EQ(seven->both, 3);
    // Row 8 exists but has no RegenTime, so the record's own default of 30 wins over the fallback
    // 1. The fallback is for a level without a row, as with 9.
    EXPECT_EQ(levels.value(&Level::level, 8, &Level::regen, 1), 30);
    EXPECT_EQ(levels.value(&Level::level, 9, &Level::regen, 1), 1);
    EXPECT_EQ(levels.findAll(&Level::level, 7).size(), 2u);
    EXPECT_EQ(levels.at(3), nullptr);

    // Init empties the loader's tables, but the store's records stay at the same address, so
    // pointers taken earlier remain valid.
    loader->init();
    EXPECT_EQ(loader->table("level_cap.plist"), nullptr);
    EXPECT_EQ(levels.find(&Level::level, 7), seven);
}

TEST(CommonData, TakesItsFlagsFromTheLastRowThatHasThem) {
    // The second row overrules pvp but has no fps, so the 2 of the first row stands and counts as
    // true. The word "yes" doesn't count as true, and the package tab is shown though no row
    // mentions it.
    writeTable("EN/Plist/config.plist", "<dict>" + cell("fps", "2") + cell("pvp", "1") + cell("merc_awaken", "yes") +
                                            "</dict><dict>" + cell("pvp", "0") + "<key>guild</key><true/></dict>");
    const auto* flags = CommonDataManager::getInstance();
    EXPECT_TRUE(flags->getIsFPS());
    EXPECT_TRUE(flags->getShowPackageTab());
    EXPECT_TRUE(flags->getGuild());
    EXPECT_FALSE(flags->getPVP());
    EXPECT_FALSE(flags->getUseMercAwaken());
}

TEST(Screens, TheNextOneTakesThePlaceOfTheFirst) {
    EXPECT_EQ(InstanceManager::getInstance()->getItem("Screen"), nullptr);
    auto* first = new Screen;
    auto* second = new Screen;
    auto* third = new Screen;
    EXPECT_EQ(InstanceManager::getInstance()->getItem("Screen"), first);
    // Releasing a screen that waits behind the first changes nothing, but it must drop out of the
    // queue: when the first goes, the third follows and not the second.
    second->release();
    EXPECT_EQ(InstanceManager::getInstance()->getItem("Screen"), first);
    first->release();
    EXPECT_EQ(InstanceManager::getInstance()->getItem("Screen"), third);
    third->release();
    EXPECT_EQ(InstanceManager::getInstance()->getItem("Screen"), nullptr);
}

TEST(Refill, SwapsTheListOnlyForAnAnswerThatHasIt) {
    const auto answer = parseJson(R"({"items": [[1, 5], [2, 0], [3, 1]], "none": []})");
    std::vector<std::unique_ptr<int>> items;
    // A null from the reader leaves the row out, so [2, 0] is dropped and the list holds 1 and 3.
    // A missing key keeps the old list and returns false, while an empty one is an answer and
    // clears it.
    auto read = [](Row row) { return row.number(1) > 0 ? std::make_unique<int>(row.number(0)) : nullptr; };
    EXPECT_TRUE(refill(items, Row(answer).row("items"), read));
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(*items[1], 3);
    EXPECT_FALSE(refill(items, Row(answer).row("absent"), read));
    EXPECT_EQ(items.size(), 2u);
    EXPECT_TRUE(refill(items, Row(answer).row("none"), read));
    EXPECT_TRUE(items.empty());
}

TEST(Cells, AMissingNumberIsThatOfTheListBefore) {
    using Rows = std::vector<std::array<int, 3>>;
    // Lists are split at ^. "3" lacks its last two numbers and takes 0 and 4 from "2,0,4" before
    // it; the first list has none before it and gets zeros. A fourth number, the 8, is dropped.
    EXPECT_EQ(cells::rowsIn<3>("1^2,0,4^3^5,6,7,8"), (Rows{{1, 0, 0}, {2, 0, 4}, {3, 0, 4}, {5, 6, 7}}));
    EXPECT_EQ(cells::rowsIn<3>(""), Rows());
}
