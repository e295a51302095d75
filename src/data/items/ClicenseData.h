// The outfit licences, where the application's package has a table of them.
//
// Rests with CLevelUpNewItem, which alone asks for it.
#pragma once

class Table;

class ClicenseData {
public:
    static const Table* getLicensePtr();  // null without the table
};
