/*
 * Keeps the latest lines in memory and prints them to the standard error stream or a file. The
 * state sits in one book, made at first use and guarded by its mutex, so lines from several
 * threads come out whole and in the order kept. Keeping comes before the printing switch, so lines
 * that were not printed can still be read back.
 */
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
    std::FILE* file = nullptr;
};

// Never destroyed: threads may still write while the process ends.
Book& book() {
    static Book* book = new Book;
    return *book;
}

void print(std::FILE* to, std::string_view line) {
    // A view need not end in a zero, so its length is passed along.
    std::fprintf(to, "%.*s\n", static_cast<int>(line.size()), line.data());
    std::fflush(to);
}

void write(std::string_view line, bool alwaysShown) {
    Book& b = book();
    std::lock_guard lock(b.mutex);
    b.lines.emplace_back(line);
    if (b.lines.size() > kKeptLines) b.lines.pop_front();
    if (!b.print) return;
    if (b.file) print(b.file, line);
    if (!b.file || alwaysShown) print(stderr, line);
}

}  // namespace

void log(std::string_view line) { write(line, false); }

void tell(std::string_view line) { write(line, true); }

bool logInto(const std::string& path) {
    Book& b = book();
    std::lock_guard lock(b.mutex);
    if (b.file) std::fclose(b.file);
    // When this fails the file is null and lines go to the standard error stream again; the former
    // file is already closed.
    b.file = std::fopen(path.c_str(), "w");
    return b.file;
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
