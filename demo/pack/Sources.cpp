// The readable files of the pack's folders: tables, texts, listed pictures and files that are copied.
#include <algorithm>
#include <charconv>
#include <functional>
#include <iostream>
#include <set>
#include <sstream>
#include <stdexcept>

#include "pack/Canvas.h"
#include "pack/Formula.h"
#include "pack/Pack.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

// The line is kept because formulas are calculated after the file has been read, when a fault
// could no longer be traced to its place otherwise. A cell from "@every" keeps the line of the
// "@every".
struct Entry {
    std::string column, text;
    int line;
};
using Row = std::vector<Entry>;

// One table can be filled from several files; "@packaged" in one of them is enough for the whole
// table.
struct Table {
    std::vector<Row> rows;
    bool packaged = false;
};

std::runtime_error faultAt(const fs::path& file, int line, const char* fault) {
    return std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + fault);
}

// Taking "\r" as a blank lets files with Windows line ends read like the others. Text of nothing
// but blanks becomes empty.
std::string trimmed(const std::string& text) {
    const size_t first = text.find_first_not_of(" \t\r");
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

void breakLines(std::string& text) {
    for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, "\n");
}

// Splits at blanks, but a word that begins with a quotation mark runs to the next one and loses
// both.
std::vector<std::string> words(const std::string& line) {
    std::vector<std::string> found;
    for (size_t at = 0; (at = line.find_first_not_of(" \t", at)) != std::string::npos;) {
        const bool quoted = line[at] == '"';
        const size_t end = quoted ? line.find('"', at + 1) : line.find_first_of(" \t", at);
        if (quoted && end == std::string::npos) throw std::runtime_error("a quotation mark is missing");
        // The bool counts as 0 or 1 and skips the opening mark. In a "b c" the quoted word starts
        // at 2 and its closing mark is at 6, so 3 characters from 3 are taken, and the search goes
        // on at 7.
        found.push_back(line.substr(at + quoted, end == std::string::npos ? end : end - at - quoted));
        if (end == std::string::npos) break;
        at = end + quoted;
    }
    return found;
}

// Hands on each trimmed line, empty ones too, since they end a row in a table. Lines with "#" are
// left out but still counted, so the numbers in fault messages match the file.
template <class Use>
void eachNumberedLine(const fs::path& file, Use use) {
    std::istringstream in(readFile(file));
    int number = 0;
    for (std::string line; std::getline(in, line);) {
        ++number;
        line = trimmed(line);
        // An empty line is no problem here: index 0 of an empty std::string is a null character.
        if (line[0] == '#') continue;
        try {
            use(line, number);
        } catch (const std::exception& fault) {
            throw faultAt(file, number, fault.what());
        }
    }
}

// "1..10" stands for ten rows, one with each number.
void addRow(Table& table, const Row& row) {
    // Expands the first range it finds and leaves the others to the calls for the new rows. "1..2"
    // beside "5..6" gives the rows 1 5, 1 6, 2 5 and 2 6. A range that runs downwards, such as
    // "3..1", adds no row.
    for (size_t i = 0; i < row.size(); ++i) {
        const std::string& cell = row[i].text;
        const size_t dots = cell.find("..");
        int first = 0, last = 0;
        if (dots == std::string::npos || std::from_chars(cell.data(), cell.data() + dots, first).ptr != &cell[dots] ||
            std::from_chars(&cell[dots + 2], cell.data() + cell.size(), last).ptr != cell.data() + cell.size())
            continue;
        for (int value = first; value <= last; ++value) {
            Row one = row;
            one[i].text = std::to_string(value);
            addRow(table, one);
        }
        return;
    }
    table.rows.push_back(row);
}

// The cell of this column, with its formulas calculated. A formula that needs itself would never end.
std::string valueOf(const Row& row, const Entry& cell, size_t depth = 0) {
    // Without a circle, a chain of formulas passes through each cell at most once, so a depth
    // beyond the number of cells proves one. With a needing b and b needing a, depth 3 is over the
    // 2 cells and stops it.
    if (depth > row.size()) throw std::runtime_error("the formula of " + cell.column + " needs itself");
    return calculated(cell.text, [&](const std::string& column) {
        const auto other = std::ranges::find(row, column, &Entry::column);
        if (other == row.end()) throw std::runtime_error("the row has no " + column);
        const std::string value = valueOf(row, *other, depth + 1);
        double number = 0;
        // The whole value has to be read as a number; "12a" stops before its end and is refused.
        if (std::from_chars(value.data(), value.data() + value.size(), number).ptr != value.data() + value.size())
            throw std::runtime_error(column + " is no number, but '" + value + "'");
        return number;
    });
}

// The results go into a copy, so that each formula sees the others as they were written.
// Calculating in place would make a result depend on the order of the cells and feed finished text
// through the formulas again.
void calculate(const fs::path& file, Row& row) {
    Row results = row;
    for (Entry& cell : results) {
        try {
            cell.text = valueOf(row, cell);
            breakLines(cell.text);
        } catch (const std::exception& fault) {
            throw faultAt(file, cell.line, fault.what());
        }
    }
    row = std::move(results);
}

// "words#" stands for words0, words1 and so on, whichever the row has not yet.
std::string numbered(const std::string& column, const Row& row) {
    if (!column.ends_with('#')) return column;
    const std::string name = column.substr(0, column.size() - 1);
    // The first free number is taken, so numbers written by hand are respected: if the row has
    // words1, two lines of "words#" become words0 and words2.
    int number = 0;
    while (std::ranges::find(row, name + std::to_string(number), &Entry::column) != row.end()) ++number;
    return name + std::to_string(number);
}

// Either a line with the names of the columns and then one line for each row, where "-" leaves a column out; or
// "column = value" lines, with an empty line between rows. "@every column = value" before them is a cell of each row
// that has none of its own.
void readTable(const fs::path& file, Table& table) {
    std::vector<std::string> columns;
    Row every, record;
    // Rows from earlier files of the same table are calculated already; starting here keeps them
    // from being calculated twice.
    const size_t first = table.rows.size();
    // The common cells are added before addRow, so a range in an "@every" line multiplies rows as
    // well. An empty row is ignored, which makes several empty lines in a row harmless.
    const auto endRow = [&](Row& row) {
        if (row.empty()) return;
        for (const Entry& common : every)
            if (std::ranges::find(row, common.column, &Entry::column) == row.end()) row.push_back(common);
        addRow(table, row);
        row.clear();
    };
    eachNumberedLine(file, [&](const std::string& line, int number) {
        const size_t equals = line.find(" = ");
        if (line == "@packaged") {
            table.packaged = true;
        } else if (line.starts_with("@every ") && equals != std::string::npos) {
            every.push_back({trimmed(line.substr(7, equals - 7)), trimmed(line.substr(equals + 3)), number});
        } else if (line.empty()) {
            endRow(record);
        } else if (columns.empty() && equals != std::string::npos) {
            record.push_back(
                {numbered(trimmed(line.substr(0, equals)), record), trimmed(line.substr(equals + 3)), number});
        } else if (columns.empty()) {
            columns = words(line);
        } else {
            // Once the columns are named, a line with " = " in it is split into cells like the
            // others. A cell left out by "-" can still be filled by an "@every" of that column.
            const std::vector<std::string> cells = words(line);
            if (cells.size() != columns.size())
                throw std::runtime_error("the row has " + std::to_string(cells.size()) + " cells for " +
                                         std::to_string(columns.size()) + " columns");
            Row row;
            for (size_t i = 0; i < cells.size(); ++i)
                if (cells[i] != "-") row.push_back({columns[i], cells[i], number});
            endRow(row);
        }
    });
    // The last record needs no empty line after it.
    endRow(record);
    for (size_t i = first; i < table.rows.size(); ++i) calculate(file, table.rows[i]);
}

// The rules of the game stand in one row, whichever folders they come from.
void joinRules(Table& table) {
    // The cells were calculated within their own rows before this, so a formula cannot use a rule
    // from another row. A column that turns up twice is a fault even if both cells agree.
    Row all;
    for (const Row& row : table.rows) {
        for (const Entry& cell : row) {
            if (std::ranges::find(all, cell.column, &Entry::column) != all.end())
                throw std::runtime_error("gameData.table: two folders tell " + cell.column);
            all.push_back(cell);
        }
    }
    table.rows = {std::move(all)};
}

}  // namespace

// The reference lets a caller put another folder in place of the default, which has to happen
// before the functions below read it.
fs::path& sources() {
    static fs::path folder = PACK_SOURCES;
    return folder;
}

void eachLine(const fs::path& file, const std::function<void(const std::string&)>& use) {
    eachNumberedLine(file, [&](const std::string& line, int) { use(line); });
}

void eachLineOf(const std::string& ending, const std::function<void(const std::string&)>& use) {
    for (const fs::path& file : filesIn(sources(), ending)) eachLine(file, use);
}

void addTables(Pack& pack) {
    std::map<std::string, Table> tables;
    for (const fs::path& file : filesIn(sources(), ".table")) {
        std::istringstream names(file.stem());  // "popBase+popBase2" holds the same rows for both
        // Files of the same name in different folders add their rows to the same table, because
        // the map is keyed by name alone.
        for (std::string name; std::getline(names, name, '+');) readTable(file, tables[name]);
    }
    // The rules can be joined only now that every file has been read.
    if (const auto rules = tables.find("gameData"); rules != tables.end()) joinRules(rules->second);
    for (const auto& [name, table] : tables) {
        std::ostringstream out;
        out << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<array>\n";
        for (const Row& row : table.rows) {
            out << "<dict>";
            for (const Entry& cell : row)
                out << "<key>" << escapeXml(cell.column) << "</key><string>" << escapeXml(cell.text) << "</string>";
            out << "</dict>\n";
        }
        out << "</array>\n</plist>\n";
        pack.add((table.packaged ? "Plist/" : "/Plist/") + name + ".plist", out.str());
    }
}

void addTexts(Pack& pack) {
    std::ostringstream out;
    std::set<std::string> known;
    out << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<DATAPACKET>\n<ROWDATA>\n";
    for (const fs::path& file : filesIn(sources(), ".texts")) {
        eachLine(file, [&](const std::string& line) {
            if (line.empty()) return;
            // The first " = " divides the line, so "A = b = c" is the key A with the text "b = c".
            // A line that ends after the "=" is refused, since trimming took the blank behind it.
            const size_t equals = line.find(" = ");
            if (equals == std::string::npos) throw std::runtime_error("expected KEY = text");
            std::string key = trimmed(line.substr(0, equals)), text = trimmed(line.substr(equals + 3));
            breakLines(key);
            breakLines(text);
            if (!known.insert(key).second) {
                std::cerr << "pack: " << file.string() << " tells " << key << " again; the first text stays\n";
                return;
            }
            out << "<t key=\"" << escapeXml(key) << "\" value=\"" << escapeXml(text) << "\"/>\n";
        });
    }
    out << "</ROWDATA>\n</DATAPACKET>\n";
    pack.add("UI_Resources_Q/Xml/StringDefineEN.xml", out.str());
}

void addListedPictures(Pack& pack) {
    eachLineOf(".pictures", [&](const std::string& line) {
        if (line.empty()) return;
        const std::vector<std::string> parts = words(line);
        int width = 0, height = 0;
        // A line such as "/Images/bar 120x40 dayband" makes a canvas 120 wide and 40 high, stored
        // as /Images/bar.png; what follows the design's name is handed to the design.
        if (parts.size() < 3 || std::sscanf(parts[1].c_str(), "%dx%d", &width, &height) != 2)
            throw std::runtime_error("expected PATH WIDTHxHEIGHT DESIGN");
        const auto design = Design::all().find(parts[2]);
        if (design == Design::all().end()) throw std::runtime_error("no design is called " + parts[2]);
        Canvas canvas(width, height);
        const Words rest(parts.begin() + 3, parts.end());
        design->second(canvas, rest);
        rest.expectAllSeen();
        pack.add(parts[0] + ".png", canvas);
    });
}

void addCopies(Pack& pack) {
    for (const auto& entry : fs::recursive_directory_iterator(sources())) {
        if (!entry.is_directory() || entry.path().filename() != "EN") continue;
        // Paths are taken relative to the EN folder, wherever it lies: shop/EN/Images/a.png is
        // stored as Images/a.png.
        for (const auto& file : fs::recursive_directory_iterator(entry))
            if (file.is_regular_file()) pack.add(fs::relative(file, entry).string(), readFile(file));
    }
}

}  // namespace pack
