// Records made of a data table's rows.
//
//     LevelCapManager() : TableStore("level_cap.plist", {{"level", &LevelCapData::level},
//                                                        {"RegenTime", &LevelCapData::regen}}) {}
//
//     const LevelCapData* row = manager->find(&LevelCapData::level, 7);
//     int regen = manager->value(&LevelCapData::level, 7, &LevelCapData::regen, 30);
//
// The rows are turned into records on first use, once for the life of the process, so plain pointers to records stay
// good. Asked before the tables are loaded, a store is empty for that call only. A store may also be a member of a
// manager that has several tables.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Order.h"
#include "data/cKivoPlistManager.h"
#include "engine/Log.h"

// Where the cell of a column goes. A row without the column leaves the member's start value; the log names those that
// no row has.
template <class Record>
class Column {
public:
    // A list column, "3,5,8", fills a vector or an array.
    template <class Member, class Owner>
    Column(const char* name, Member Owner::*member)
        : name(name), read([member](Record& record, const char* text) { cells::read(text, record.*member); }) {}
    template <class Member, class Owner>
    Column(const char* name, Member Owner::*member, const char* delimiters)
        : name(name), read([member, delimiters](Record& record, const char* text) {
              cells::read(text, record.*member, delimiters);
          }) {}

    // One place of an array, for columns "mtrl1", "mtrl2" and so on.
    template <class Member, class Owner>
    Column(const char* name, Member Owner::*member, int place)
        : name(name),
          read([member, place](Record& record, const char* text) { cells::read(text, (record.*member)[place]); }) {}

    // Anything else that a cell means.
    Column(const char* name, std::function<void(Record&, const char*)> read) : name(name), read(std::move(read)) {}

    const char* name;
    std::function<void(Record&, const char*)> read;
};

template <class Record>
class TableStore {
public:
    // A record's member `index`, if it has one, gets the row's place in the table.
    TableStore(const char* file, std::vector<Column<Record>> columns) : m_file(file), m_columns(std::move(columns)) {}
    virtual ~TableStore() = default;

    // In the order of the table.
    const std::vector<Record>& all() const {
        if (m_records.empty())
            if (const Table* table = cKivoPlistManager::GetInstance()->table(m_file)) convert(*table);
        return m_records;
    }
    int size() const { return static_cast<int>(all().size()); }
    const Record* at(int index) const { return ::at(all(), index); }

    // The first record whose member has this value; null when there is none.
    template <class Member, class Value>
    const Record* find(Member member, const Value& wanted) const {
        return findIf([&](const Record& record) { return std::invoke(member, record) == wanted; });
    }
    template <class Fits>
    const Record* findIf(Fits fits) const {
        for (const Record& record : all())
            if (std::invoke(fits, record)) return &record;
        return nullptr;
    }

    // Another member of that record, or what stands in for it.
    template <class Member, class Value, class Wanted, class Result>
    Result value(Member member, const Value& wanted, Wanted asked, Result otherwise) const {
        const Record* record = find(member, wanted);
        return record ? static_cast<Result>(std::invoke(asked, *record)) : otherwise;
    }

    // All records that fit.
    template <class Member, class Value>
    std::vector<const Record*> findAll(Member member, const Value& wanted) const {
        return findAllIf([&](const Record& record) { return std::invoke(member, record) == wanted; });
    }
    template <class Fits>
    std::vector<const Record*> findAllIf(Fits fits) const {
        std::vector<const Record*> found;
        for (const Record& record : all())
            if (std::invoke(fits, record)) found.push_back(&record);
        return found;
    }

protected:
    // For what takes more than one cell: called when a record's columns are read.
    virtual void complete(Record& record, const QZStrDict& row) const {}

private:
    void convert(const Table& table) const {
        std::vector<int> places;
        std::string missing;
        for (const auto& column : m_columns) {
            places.push_back(table.column(column.name));
            if (places.back() < 0) missing += std::string(" ") + column.name;
        }
        if (!missing.empty()) engine::log(m_file + " has no column" + missing);
        m_records.reserve(static_cast<size_t>(table.size()));
        for (const QZStrDict& row : table) {
            Record& record = m_records.emplace_back();
            if constexpr (requires { record.index = 0; }) record.index = static_cast<int>(m_records.size()) - 1;
            for (size_t i = 0; i < m_columns.size(); ++i)
                if (const char* text = row.cell(places[i])) m_columns[i].read(record, text);
            complete(record, row);
        }
    }

    std::string m_file;
    std::vector<Column<Record>> m_columns;
    mutable std::vector<Record> m_records;
};
