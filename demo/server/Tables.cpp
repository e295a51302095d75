#include "server/Tables.h"

#include <cstdlib>
#include <pugixml.hpp>

namespace demo {

int64_t TableRow::number(std::string_view column, int64_t otherwise) const {
    const auto cell = find(column);
    return cell == end() || cell->second.empty() ? otherwise : std::atoll(cell->second.c_str());
}

const std::vector<TableRow>& Tables::all(const std::string& name) {
    const auto [table, isNew] = m_tables.try_emplace(name);
    pugi::xml_document file;
    if (!isNew || !file.load_file((m_folder / (name + ".plist")).c_str())) return table->second;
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

const TableRow& Tables::find(const std::string& name, std::string_view column, int64_t value) {
    for (const TableRow& row : all(name))
        if (row.number(column, value - 1) == value) return row;
    static const TableRow none;
    return none;
}

}  // namespace demo
