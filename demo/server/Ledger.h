#pragma once

#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>

struct sqlite3;

namespace demo {

// The file is there and free, but what stands in it is no player.
struct Damaged : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The file in which the server keeps what it has booked: texts by their names.
class Ledger {
public:
    using Values = std::map<std::string, std::string>;

    // Waits a little for a server that is still ending. Throws when the file can't be had, when a newer server has
    // written it, or when it is Damaged.
    explicit Ledger(const std::filesystem::path& file);
    Ledger(const Ledger&) = delete;
    Ledger& operator=(const Ledger&) = delete;
    ~Ledger();

    const Values& values() const { return m_values; }
    // All of them or, when it throws, none. What has no new value stays.
    void write(const Values& values);
    void copyTo(const std::filesystem::path& file);   // which stands there only once it is whole

private:
    void run(const char* statement);
    void read();
    [[noreturn]] void fail() const;

    sqlite3* m_database = nullptr;
    Values m_values;   // as they stand in the file
};

}  // namespace demo
