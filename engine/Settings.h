// The key-value store for options and small local state. Written values read back at once, from any thread. The file is
// written once, at the end of a frame in which somebody asked for it and before the application closes, so flushes may
// be many.
#pragma once

#include <string>

namespace engine::settings {

bool flag(const std::string& key, bool otherwise = false);
int number(const std::string& key, int otherwise = 0);
float real(const std::string& key, float otherwise = 0);
std::string text(const std::string& key, const std::string& otherwise = {});
bool has(const std::string& key);

void set(const std::string& key, bool value);
void set(const std::string& key, int value);
void set(const std::string& key, float value);
void set(const std::string& key, double value);
void set(const std::string& key, const std::string& value);
void set(const std::string& key, const char* value);
void remove(const std::string& key);
void clear();        // forgets everything

void flush();        // asks for writing at the end of the frame
void endFrame();     // for the loop: writes if somebody asked
void writeNow();     // before the application may end, or the server hears what the file has to know of

}  // namespace engine::settings
