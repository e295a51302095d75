// The log: lines for whoever runs the game, which a test can read back.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Writes one line to the log. May be called from any thread.
void log(std::string_view line);

// The same, for whoever has started the game: it is printed even while the log goes into a file.
void tell(std::string_view line);

// From now on the lines go into this file, begun anew, instead of the standard error stream. False when it cannot be
// written.
bool logInto(const std::string& path);

// The latest lines, oldest first (the last 1,000 are kept).
std::vector<std::string> logLines();

// True when a kept line contains `part`.
bool logHas(std::string_view part);

// Forgets the kept lines.
void clearLog();

// Whether lines are printed at all. On from the start.
void printLog(bool on);

}  // namespace engine
