// The characters of a UTF-8 text. Names are cut and stories typed by these, never by bytes.
#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

// for (std::string_view letter : letters(text)) …   They point into the text, up to its first zero byte.
// A last character of which bytes are missing is left out.
std::vector<std::string_view> letters(std::string_view text);
template <std::same_as<std::string> T>
void letters(T&& text) = delete;  // a passing text would be gone before its letters

// A word that stands alone, with a capital; other than Latin letters stay as they are.
std::string capitalized(std::string word);

// The text's first `count` characters.
std::string_view firstLetters(std::string_view text, int count);
