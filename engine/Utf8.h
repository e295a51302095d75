// The characters of UTF-8 texts, one by one.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// The next character of a text, which is taken off its front. What is none, or broke off, counts as one: U+FFFD.
char32_t takeLetter(std::string_view& text);
void addLetter(std::string& text, char32_t letter);

// Whether a new character begins with this byte, and it is not the rest of one.
constexpr bool beginsLetter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) != 0x80; }

}  // namespace engine
