// Cells of the demo world's tables that calculate.
#include "pack/Formula.h"

#include <gtest/gtest.h>
#include <sys/wait.h>

#include <fstream>
#include <stdexcept>

#include "World.h"

namespace fs = std::filesystem;

TEST(Formula, CalculatesWithTheRowsOtherCells) {
    // The row has a single column, level, with 7. Any other name throws, which is what makes
    // "=lvl*2" fail.
    const auto cellOf = [](const std::string& column) {
        if (column != "level") throw std::runtime_error("no " + column);
        return 7.0;
    };
    // Results are text. A cell without a formula passes unchanged, comparisons count as 1 or 0,
    // and pick counts from 1: level-5 is 2 and gives 20. That is why pick(0,1) is among the wrong
    // ones.
    const std::pair<const char*, const char*> right[] = {
        {"7", "7"},
        {"a=b", "a=b"},
        {"=60*(level+1)", "480"},
        {"=2+3*4-10/4", "12"},  // 11.5, rounded
        {"=10 - 2 - 3", "5"},
        {"=-level%4", "-3"},
        {"=min(30*level,240,500) + max(1,2)", "212"},
        {"=pick(level-5,10,20,30)", "20"},
        {"=(level>=7)*5+(level<7)", "5"},
        {"2,{=level*2}^{=level}", "2,14^7"},
        {"=earned(level)+earned(31)", "136"},
    };
    for (const auto& [cell, result] : right) EXPECT_EQ(pack::calculated(cell, cellOf), result) << cell;
    for (const char* wrong :
         {"=", "=level/(level-7)", "=5%0", "=(1+2", "=1 2", "=lvl*2", "=pick(0,1)", "=half(2)", "a{=2"})
        EXPECT_THROW(pack::calculated(wrong, cellOf), std::runtime_error) << wrong;
}

TEST(Formula, TellsTheFileAndTheLineOfASlip) {
    const std::string program = builtWorld().parent_path() / "demo/demo_pack";
    const std::pair<const char*, const char*> slips[] = {
        {"level cost\n1..3 =60*(level+1)\n4 =60/(level-4)", "a.table:3: formula '60/(level-4)': divides by zero"},
        {"level = 1\n\nlevel = 2\ncost = =lvl*2\nname = Mill", "a.table:4: the row has no lvl"},
        {"a b\n=b =a", "a.table:2: the formula of "},
    };
    for (const auto& [table, fault] : slips) {
        fs::create_directories("pack");
        // The unnamed stream closes at the end of the statement, so the table is on disk before
        // the program starts.
        std::ofstream("pack/a.table") << table;
        EXPECT_NE(std::system((program + " world pack 2>fault").c_str()), 0);
        std::string told;
        std::getline(std::ifstream("fault"), told);
        EXPECT_NE(told.find(fault), std::string::npos) << told;
        // A failed run must leave no half-built world behind.
        EXPECT_FALSE(fs::exists("world"));
    }
}
