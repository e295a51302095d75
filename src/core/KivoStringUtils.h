// Small operations on texts. Texts are UTF-8; lengths and positions count bytes unless a line says otherwise.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Engine.h"

class KivoStringUtils {
public:
    // "a;;b;" at ';' gives "a", "" and "b".
    static std::vector<std::string> split(const std::string& text, char separator);
    static std::vector<std::string> toArray(const std::string& text);  // its characters
    static int calcCharCount(const std::string& text);                 // how many there are

    static bool isInteger(const std::string& text);       // digits alone, no sign
    static std::string toUpper(const std::string& text);  // of the letters A to Z
    static std::string toLower(const std::string& text);
    static std::string toCommaString(int64_t number);  // 1,234,567

    // Without the blanks at an end: space, tab, line feed. A text of blanks alone stays.
    static std::string trimLeft(const std::string& text);
    static std::string trimRight(const std::string& text);
    static std::string trim(const std::string& text);

    static std::string insert(const std::vector<std::string>& pieces, const std::string& between);  // joins them
    static std::string replaceAll(const std::string& text, const std::string& from, const std::string& to);
    static std::string toString(const std::vector<char>* bytes);
    static Texture* toTexture(const std::string& picture);  // of a picture file's bytes

    // Sets the text, broken into lines no wider than this. A longer word has a line of its own.
    static void autoLineBreakByWidth(const std::string& text, float width, Label* label);
    // Lines that end with the word that reaches `width` bytes.
    static std::string tolineBreak(const std::string& text, int width);
};
