// Loading all data tables, against what the XML parser alone needs for the same files.
#include <benchmark/benchmark.h>

#include <filesystem>
#include <pugixml.hpp>

#include "data/cKivoPlistManager.h"
#include "engine/Files.h"
#include "engine/Log.h"

namespace {

// The number of names in kFiles has to fit kTables: a longer list doesn't compile, and a shorter
// one leaves null names that writeTables would read.
constexpr int kTables = 20, kRows = 100, kColumns = 16;

// The names are those of tables that the game loads.
constexpr const char* kFiles[kTables] = {"gameData",    "ShopItems", "NPC_ment",   "NPC",        "level_cap",
                                         "sound",       "Gold",      "Cash",       "cloth",      "recipe",
                                         "recipe_mtrl", "level_xp",  "selectment", "resultment", "collect",
                                         "shopstep",    "Dungeon",   "Monster",    "gear",       "skill"};

// Writes the same content under each of the names and returns the full paths, which the parser
// needs; the game's loader is given none.
std::vector<std::string> writeTables(int rows) {
    // The empty last part puts a separator at the end, so that "Plist/" can simply be appended.
    const std::string folder = (std::filesystem::temp_directory_path() / "zuna-bench-tables" / "").string();
    engine::files::setWritablePath(folder);
    std::string xml = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<array>\n";
    for (int row = 0; row < rows; ++row) {
        xml += "\t<dict>\n";
        // Columns 0, 4, 8 and 12 hold text with an entity that has to be decoded, the others a
        // number: row 7, column 5 gives 35.
        for (int column = 0; column < kColumns; ++column)
            xml += "\t\t<key>column_" + std::to_string(column) + "</key>\n\t\t<string>" +
                   (column % 4 ? std::to_string(row * column) : "Bread of the day &amp; more") + "</string>\n";
        xml += "\t</dict>\n";
    }
    xml += "</array>\n</plist>\n";
    std::vector<std::string> paths;
    for (const char* file : kFiles) {
        paths.push_back(folder + "Plist/" + file + ".plist");
        engine::files::write(paths.back(), xml);
    }
    return paths;
}

void parserAlone(benchmark::State& state) {
    const auto paths = writeTables(kRows * static_cast<int>(state.range(0)));
    for (auto _ : state)
        for (const std::string& path : paths) {
            // Made anew for each file, so freeing the tree is part of the time.
            pugi::xml_document document;
            benchmark::DoNotOptimize(document.load_file(path.c_str()));
        }
}
BENCHMARK(parserAlone)->Arg(1)->Arg(50)->Unit(benchmark::kMillisecond);

void allTables(benchmark::State& state) {
    // An argument of 1 gives 100 rows a table, and 50 gives 5000.
    writeTables(kRows * static_cast<int>(state.range(0)));
    engine::printLog(false);
    for (auto _ : state) cKivoPlistManager::GetInstance()->loadAllPlistFiles();
    const Table* table = cKivoPlistManager::GetInstance()->table("skill.plist");
    // A load that found no files would look very fast, so the rows of one table are counted after
    // the timing.
    if (!table || table->size() != kRows * state.range(0)) state.SkipWithError("the tables are not there");
    cKivoPlistManager::GetInstance()->init();
}
BENCHMARK(allTables)->Arg(1)->Arg(50)->Unit(benchmark::kMillisecond);

}  // namespace
