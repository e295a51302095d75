/*
 * Reads the game's plist tables from a folder and answers lookups in them. Tables::all parses a
 * file into rows of plain text on first use and keeps them, Tables::find searches those rows, and
 * TableRow converts a cell when a caller asks for it. References to rows stay good as long as the
 * Tables object lives, because a map's nodes do not move and a table is not changed once it is
 * filled.
 */
#include "server/Tables.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <pugixml.hpp>

namespace demo {

int64_t TableRow::number(std::string_view column, int64_t otherwise) const {
    const auto cell = find(column);
    return cell == end() || cell->second.empty() ? otherwise : std::atoll(cell->second.c_str());
}

std::string TableRow::text(std::string_view column) const {
    const auto cell = find(column);
    return cell == end() ? "" : cell->second;
}

std::vector<int64_t> TableRow::numbers(std::string_view column) const {
    std::vector<int64_t> numbers;
    const std::string text = this->text(column);
    for (size_t at = 0; at < text.size();) {
        numbers.push_back(std::atoll(text.c_str() + at));
        // Without another separator this gives size() + 1, which ends the loop. "15^1,0" yields
        // 15, 1 and 0, and an empty text yields no numbers.
        at = std::min(text.find_first_of("^,", at), text.size()) + 1;
    }
    return numbers;
}

const std::vector<TableRow>& Tables::all(const std::string& name) {
    // The entry is made before the file is read, so a missing file leaves an empty table and is
    // not tried again.
    const auto [table, isNew] = m_tables.try_emplace(name);
    if (!isNew) return table->second;
    pugi::xml_document file;
    if (!file.load_file((m_folder / (name + ".plist")).c_str())) {
        std::fprintf(stderr, "%s: there is no such table\n", name.c_str());
        return table->second;
    }
    const pugi::xml_node root = file.child("plist").first_child();
    const auto read = [&](pugi::xml_node dict) {
        TableRow row;
        for (pugi::xml_node key : dict.children("key")) row[key.text().get()] = key.next_sibling().text().get();
        table->second.push_back(std::move(row));
    };
    if (std::string_view(root.name()) == "dict") read(root);
    for (pugi::xml_node dict : root.children("dict")) read(dict);
    return table->second;
}

const TableRow& Tables::find(const std::string& name,
                             std::initializer_list<std::pair<std::string_view, int64_t>> columns) {
    for (const TableRow& row : all(name))
        if (std::ranges::all_of(columns, [&](const auto& wanted) {
                return row.contains(wanted.first) && row.number(wanted.first) == wanted.second;
            }))
            return row;
    static const TableRow none;
    return none;
}

}  // namespace demo
