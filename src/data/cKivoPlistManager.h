// The rows of every data table, from the start of the game until it goes back to the title.
//
// Stores of records take theirs from here on their first use: see TableStore.h.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Cells.h"
#include "core/Table.h"

class cKivoPlistManager {
public:
    static cKivoPlistManager* GetInstance();

    // Reads them all, and starts what waits for them: the icons of the materials and the numbers of the animations.
    // Answers those that are missing or broken.
    std::vector<std::string> loadAllPlistFiles();

    // Frees them all. Records that were made of them stay.
    void init() { m_tables.clear(); }
    void ClearData() { init(); }

    // The rows of a file such as "level_cap.plist"; one that isn't read at the start is read when it is first asked
    // for. Null before the tables are loaded, and without such a file or a row in it. Ask at each use: the rows go when
    // the game returns to the title.
    const Table* table(std::string_view file) const;

    // One cell into a variable, which keeps its value when the row has no such column.
    template <class T, class... Delimiters>
    static void getPlistItemData(const QZStrDict& row, std::string_view column, T& out, Delimiters... delimiters) {
        if (const char* text = row.text(column)) cells::read(text, out, delimiters...);
    }

private:
    mutable std::map<std::string, std::shared_ptr<const Table>, std::less<>> m_tables;  // null for a missing one
};
