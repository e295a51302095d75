// Tables of a few rows, written beside the test that reads them.
#pragma once

#include <sstream>
#include <string>

#include "data/cKivoPlistManager.h"
#include "engine/Files.h"

// The first line names the columns; "-" leaves one out of its row.
inline void writeTable(const std::string& name, const std::string& lines) {
    std::istringstream text(lines);
    std::string line, rows, column, cell;
    std::vector<std::string> columns;
    std::getline(text, line);
    for (std::istringstream names(line); names >> column;) columns.push_back(column);
    while (std::getline(text, line)) {
        std::istringstream cells(line);
        rows += "<dict>";
        for (const std::string& one : columns)
            if (cells >> cell && cell != "-") rows += "<key>" + one + "</key><string>" + cell + "</string>";
        rows += "</dict>";
    }
    engine::files::write("Plist/" + name + ".plist", "<plist><array>" + rows + "</array></plist>");
}

inline void loadTables() { cKivoPlistManager::GetInstance()->loadAllPlistFiles(); }
