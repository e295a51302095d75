#pragma once

#include <filesystem>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace demo {

// A row of a game table. A missing column reads as what the caller expects.
class TableRow : public std::map<std::string, std::string, std::less<>> {
public:
    int64_t number(std::string_view column, int64_t otherwise = 0) const;
    std::string text(std::string_view column) const;
    std::vector<int64_t> numbers(std::string_view column) const;   // separated by "^" or ","
};

// The tables that the game downloads; the server's prices and times come from the same files. Each is read once.
class Tables {
public:
    explicit Tables(std::filesystem::path folder) : m_folder(std::move(folder)) {}

    const std::vector<TableRow>& all(const std::string& name);                                // "recipe"
    // The row in which each of these columns has this value: {{"RecipeNum", 501}, {"lv", 1}}. An empty one without it.
    const TableRow& find(const std::string& name, std::initializer_list<std::pair<std::string_view, int64_t>> columns);

private:
    std::filesystem::path m_folder;
    std::map<std::string, std::vector<TableRow>> m_tables;
};

}  // namespace demo
