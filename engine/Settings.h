// The key-value store for options and small local state. Written values read back at once; the file is written once, at
// the end of the frame or before the application closes, so `flush` costs nothing.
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

void flush();        // asks for writing at the end of the frame
void writeNow();     // for the loop, and before the application closes

}  // namespace engine::settings
