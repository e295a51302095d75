#include "engine/Log.h"

#include <cstdio>
#include <deque>
#include <mutex>

namespace engine {
namespace {

constexpr size_t kKeptLines = 1000;

struct Book {
    std::mutex mutex;
    std::deque<std::string> lines;
    bool print = true;
};

// Never destroyed: threads may still write while the process ends.
Book& book() {
    static Book* book = new Book;
    return *book;
}

}  // namespace

void log(std::string_view line) {
    Book& b = book();
    std::lock_guard lock(b.mutex);
    b.lines.emplace_back(line);
    if (b.lines.size() > kKeptLines) b.lines.pop_front();
    if (b.print) std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
}

std::vector<std::string> logLines() {
    Book& b = book();
    std::lock_guard lock(b.mutex);
    return {b.lines.begin(), b.lines.end()};
}

bool logHas(std::string_view part) {
    Book& b = book();
    std::lock_guard lock(b.mutex);
    for (const std::string& line : b.lines)
        if (line.find(part) != std::string::npos) return true;
    return false;
}

void clearLog() {
    Book& b = book();
    std::lock_guard lock(b.mutex);
    b.lines.clear();
}

void printLog(bool on) {
    Book& b = book();
    std::lock_guard lock(b.mutex);
    b.print = on;
}

}  // namespace engine
