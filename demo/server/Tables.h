#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace demo {

// A row of a game table. A missing column reads as what the caller expects.
class TableRow : public std::map<std::string, std::string, std::less<>> {
public:
    int64_t number(std::string_view column, int64_t otherwise = 0) const;
};

// The tables that the game downloads; the server's prices and times come from the same files. Each is read once.
class Tables {
public:
    explicit Tables(std::filesystem::path folder) : m_folder(std::move(folder)) {}

    const std::vector<TableRow>& all(const std::string& name);                                // "recipe"
    const TableRow& find(const std::string& name, std::string_view column, int64_t value);   // an empty row without one

private:
    std::filesystem::path m_folder;
    std::map<std::string, std::vector<TableRow>> m_tables;
};

}  // namespace demo
