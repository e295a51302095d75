// The rows of a data table: a property list that holds one array of dictionaries.
//
// A game has more than a hundred tables, all read at start. So the file is parsed in place and its cells stay where
// they were read; they become numbers only where somebody asks.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Table;

// One row: texts by the name of their column.
class QZStrDict {
public:
    // The cell's text; null when the row has no such column. A column that occurs twice counts with its last cell.
    const char* text(std::string_view column) const;
    // The same by the column's number in the table, for those who read many rows.
    const char* cell(int column) const;

    // The leading number of the text.
    int number(std::string_view column, int otherwise = 0) const;

private:
    friend class Table;
    QZStrDict(const Table* table, uint32_t first, uint32_t end) : m_table(table), m_first(first), m_end(end) {}

    const Table* m_table;
    uint32_t m_first, m_end;
};

class Table {
public:
    // By path, absolute or within the search paths. Null when the file is missing, broken or without a row.
    static std::shared_ptr<const Table> read(const std::string& path);
    static std::shared_ptr<const Table> parse(std::string xml);

    int size() const { return static_cast<int>(m_rows.size()); }
    const QZStrDict& operator[](int row) const { return m_rows[static_cast<size_t>(row)]; }
    auto begin() const { return m_rows.begin(); }
    auto end() const { return m_rows.end(); }

    // The first row whose column holds this number; null when there is none.
    const QZStrDict* find(std::string_view column, int number) const;

    // A column's number, or -1 when no row has it.
    int column(std::string_view name) const;
    const std::vector<std::string_view>& columns() const { return m_columns; }

    // Calls with the column's number and the text of each cell of the row, in the order of the file.
    template <class Use>
    void eachCell(const QZStrDict& row, Use use) const {
        for (uint32_t i = row.m_first; i < row.m_end; ++i) use(m_cells[i].column, m_cells[i].text);
    }

private:
    friend class QZStrDict;
    struct Cell {
        int column;
        const char* text;
    };

    Table() = default;
    Table(const Table&) = delete;
    int columnFor(const char* name, int guess);

    std::string m_xml;
    std::shared_ptr<const void> m_parsed;  // holds the texts when the file was in another encoding
    std::vector<std::string_view> m_columns;
    std::vector<Cell> m_cells;
    std::vector<QZStrDict> m_rows;
};
