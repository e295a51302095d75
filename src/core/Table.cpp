/*
 * Flattens a property list into one array of cells, with each row as a range of it. parse fills
 * columns, cells and rows in one pass; a lookup by name first turns the name into a number and
 * then compares numbers only. Texts and column names point into buffers the table keeps, and rows
 * point back to their table, so none of them may outlive it.
 */
#include "core/Table.h"

#include <algorithm>
#include <cstring>
#include <pugixml.hpp>

#include "engine/Files.h"
#include "engine/Value.h"

namespace {

const char* textOfCell(pugi::xml_node value) {
    const char* text = value.child_value();
    if (*text) return text;
    // An empty true or false element tells its value by its name alone, so it becomes "1" or "0".
    return !std::strcmp(value.name(), "true") ? "1" : !std::strcmp(value.name(), "false") ? "0" : "";
}

}  // namespace

const char* QZStrDict::text(std::string_view column) const {
    return cell(m_table->column(column));
}

const char* QZStrDict::cell(int column) const {
    // Runs backwards so that the last of two equal columns wins. Reading at i - 1 keeps the
    // unsigned index from having to go below 0 in the first row.
    for (uint32_t i = m_end; i > m_first; --i)
        if (m_table->m_cells[i - 1].column == column) return m_table->m_cells[i - 1].text;
    return nullptr;
}

int QZStrDict::number(std::string_view column, int otherwise) const {
    const char* found = text(column);
    return found ? engine::toInt(found) : otherwise;
}

std::shared_ptr<const Table> Table::read(const std::string& path) {
    return parse(engine::files::read(path));
}

std::shared_ptr<const Table> Table::parse(std::string xml) {
    const std::shared_ptr<Table> table(new Table);
    table->m_xml = std::move(xml);
    const auto document = std::make_shared<pugi::xml_document>();
    const auto result = document->load_buffer_inplace(table->m_xml.data(), table->m_xml.size(),
                                                      pugi::parse_default | pugi::parse_embed_pcdata);
    if (!result) return nullptr;
    // In UTF-8 the texts lie in m_xml and the document may go. After a conversion they lie in the
    // document's own buffer, so it must live as long as the table.
    if (result.encoding != pugi::encoding_utf8) table->m_parsed = document;

    const pugi::xml_node first = document->child("plist").child("array").child("dict");
    for (pugi::xml_node row = first; row; row = row.next_sibling()) {
        if (row.type() != pugi::node_element) continue;
        const auto start = static_cast<uint32_t>(table->m_cells.size());
        int column = -1;
        for (pugi::xml_node key = row.first_child(); key;) {
            // Key and value take turns. A last key without a value gets an empty text, and the
            // null value then ends the loop.
            const pugi::xml_node value = key.next_sibling();
            column = table->columnFor(key.child_value(), column + 1);
            table->m_cells.push_back({column, textOfCell(value)});
            key = value.next_sibling();
        }
        table->m_rows.push_back(QZStrDict(table.get(), start, static_cast<uint32_t>(table->m_cells.size())));
    }
    return table->m_rows.empty() ? nullptr : table;
}

// Rows name their columns in the same order as a rule, so the column after the last one is tried first.
int Table::columnFor(const char* name, int guess) {
    // After a row with a, b, c, a row with only a, c guesses 1 for c, fails, and finds 2 by the
    // search below.
    if (guess < static_cast<int>(m_columns.size()) && m_columns[static_cast<size_t>(guess)] == name) return guess;
    const int known = column(name);
    if (known >= 0) return known;
    m_columns.emplace_back(name);
    return static_cast<int>(m_columns.size()) - 1;
}

const QZStrDict* Table::find(std::string_view column, int number) const {
    // An unknown column gives -1, which no cell has, so the result is null.
    const int place = this->column(column);
    for (const QZStrDict& row : m_rows)
        if (const char* text = row.cell(place); text && engine::toInt(text) == number) return &row;
    return nullptr;
}

int Table::column(std::string_view name) const {
    const auto found = std::find(m_columns.begin(), m_columns.end(), name);
    return found == m_columns.end() ? -1 : static_cast<int>(found - m_columns.begin());
}
