#pragma once

#include <filesystem>
#include <map>
#include <string>

struct sqlite3;

namespace demo {

// The file in which the server keeps what it has booked: texts by their names.
class Ledger {
public:
    using Values = std::map<std::string, std::string>;

    // Waits a little for a server that is still ending. Throws when the file can't be had, or when a newer server has
    // written it.
    explicit Ledger(const std::filesystem::path& file);
    Ledger(const Ledger&) = delete;
    Ledger& operator=(const Ledger&) = delete;
    ~Ledger();

    const Values& values() const { return m_values; }
    // All of them or, when it throws, none. What has no new value stays.
    void write(const Values& values);

private:
    void run(const char* statement);
    void read();
    [[noreturn]] void fail() const;

    sqlite3* m_database = nullptr;
    Values m_values;   // as they stand in the file
};

}  // namespace demo
