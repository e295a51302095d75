/*
 * Keeps texts by name in one table of an SQLite file, with a copy of them in m_values. The
 * constructor locks the file, checks it and fills the copy, so values() needs no database
 * afterwards. write() stores what differs from the copy in one transaction and then brings the
 * copy up to date. fail() turns SQLite's last error into an exception, with a type of its own for
 * a damaged file.
 */
#include "server/Ledger.h"

#include <sqlite3.h>

#include <memory>
#include <stdexcept>

namespace demo {
namespace {

constexpr int version = 1;   // of the table; a new name needs none
constexpr int patience = 10'000;   // milliseconds

using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

// This doesn't throw: a statement that can't be prepared comes back null, and sqlite3_step() then
// answers neither a row nor done, which leads the callers to fail().
Statement prepare(sqlite3* database, const char* text) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(database, text, -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
}

std::string column(const Statement& row, int number) {
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(row.get(), number));
    // An empty value comes as a null pointer. The length is SQLite's, so zero bytes within a text
    // are kept.
    return {bytes ? bytes : "", static_cast<size_t>(sqlite3_column_bytes(row.get(), number))};
}

}  // namespace

Ledger::Ledger(const std::filesystem::path& file) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    try {
        if (sqlite3_open(file.c_str(), &m_database) != SQLITE_OK) fail();
        sqlite3_busy_timeout(m_database, patience);
        // Two servers with the same player would each overwrite what the other one has booked.
        run("PRAGMA locking_mode = EXCLUSIVE");
        // What is committed outlives the process; after a power cut the last commands may be missing, but none is half
        // there.
        run("PRAGMA journal_mode = WAL");
        run("PRAGMA synchronous = NORMAL");
        run("BEGIN IMMEDIATE");
        read();
        run("COMMIT");
    } catch (const Damaged& error) {
        // The destructor doesn't run when the constructor throws. Damaged is caught first to keep
        // its type.
        sqlite3_close(m_database);
        throw Damaged(file.string() + ": " + error.what());
    } catch (const std::exception& error) {
        sqlite3_close(m_database);
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

Ledger::~Ledger() { sqlite3_close(m_database); }

void Ledger::read() {
    const Statement found = prepare(m_database, "PRAGMA user_version");
    if (!found || sqlite3_step(found.get()) != SQLITE_ROW) fail();
    // A new file has version 0 and passes. The check comes before the version is written below,
    // which would otherwise lower that of a newer file.
    if (sqlite3_column_int(found.get(), 0) > version)
        throw std::runtime_error("a newer version of the game has written it");
    const Statement check = prepare(m_database, "PRAGMA quick_check");
    if (!check || sqlite3_step(check.get()) != SQLITE_ROW) fail();
    if (column(check, 0) != "ok") throw Damaged(column(check, 0));
    run("CREATE TABLE IF NOT EXISTS kept (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID");
    run(("PRAGMA user_version = " + std::to_string(version)).c_str());
    const Statement rows = prepare(m_database, "SELECT name, value FROM kept");
    int result;
    while ((result = sqlite3_step(rows.get())) == SQLITE_ROW) m_values[column(rows, 0)] = column(rows, 1);
    // The loop also ends on an error, and a part of the values must not pass for all.
    if (result != SQLITE_DONE) fail();
}

void Ledger::write(const Values& values) {
    run("BEGIN IMMEDIATE");
    try {
        const Statement row = prepare(m_database, "INSERT OR REPLACE INTO kept VALUES (?, ?)");
        for (const auto& [name, value] : values) {
            if (const auto old = m_values.find(name); old != m_values.end() && old->second == value) continue;
            sqlite3_bind_text(row.get(), 1, name.data(), static_cast<int>(name.size()), SQLITE_STATIC);
            sqlite3_bind_blob64(row.get(), 2, value.data(), value.size(), SQLITE_STATIC);
            if (sqlite3_step(row.get()) != SQLITE_DONE) fail();
            sqlite3_reset(row.get());
        }
        run("COMMIT");
    } catch (const std::exception&) {
        // Not by run(), whose exception would replace the one that is on its way.
        sqlite3_exec(m_database, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
    // Only after COMMIT: if the copy were ahead of the file, a later write() would skip values
    // that were never stored.
    for (const auto& [name, value] : values) m_values[name] = value;
}

void Ledger::copyTo(const std::filesystem::path& file) {
    const std::filesystem::path aside = file.string() + ".new";
    // VACUUM INTO refuses a file that already holds something, such as the rest of a broken-off
    // copy.
    std::filesystem::remove(aside);
    const Statement copy = prepare(m_database, "VACUUM INTO ?");
    sqlite3_bind_text(copy.get(), 1, aside.c_str(), -1, SQLITE_STATIC);
    if (!copy || sqlite3_step(copy.get()) != SQLITE_DONE) fail();
    std::filesystem::rename(aside, file);
}

void Ledger::run(const char* statement) {
    if (sqlite3_exec(m_database, statement, nullptr, nullptr, nullptr) != SQLITE_OK) fail();
}

void Ledger::fail() const {
    // This is the error of the latest call on the connection, so no other call may come in
    // between.
    const int reason = sqlite3_errcode(m_database);
    if (reason == SQLITE_CORRUPT || reason == SQLITE_NOTADB) throw Damaged(sqlite3_errmsg(m_database));
    throw std::runtime_error(sqlite3_errmsg(m_database));
}

}  // namespace demo
