/*
 * Splits, joins, trims, converts and wraps texts, and makes a texture from a picture's bytes. The
 * functions keep no state, and those that give back a text build a new one. The two wrapping
 * functions differ in their measure: one asks a label for its real width, the other counts bytes.
 */
#include "core/KivoStringUtils.h"

#include <algorithm>
#include <sstream>

#include "core/KivoUtility.h"
#include "core/Letters.h"
#include "engine/Label.h"
#include "engine/Texture.h"

namespace {

constexpr const char* kBlanks = " \t\n\v";

// Changes ASCII letters only: no byte of a longer UTF-8 character falls within the range. For
// upper case the shift is -32, which takes 'a' (97) to 'A' (65).
std::string mapped(std::string text, char first, char last, int shift) {
    for (char& letter : text)
        if (letter >= first && letter <= last) letter = static_cast<char>(letter + shift);
    return text;
}

}  // namespace

std::vector<std::string> KivoStringUtils::split(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    std::istringstream rest(text);
    // getline fails once nothing is left, so a separator at the very end adds no empty piece, and
    // an empty text gives no pieces.
    for (std::string piece; std::getline(rest, piece, separator);) pieces.push_back(piece);
    return pieces;
}

std::vector<std::string> KivoStringUtils::toArray(const std::string& text) {
    const auto all = letters(text);
    return {all.begin(), all.end()};
}

int KivoStringUtils::calcCharCount(const std::string& text) {
    return static_cast<int>(letters(text).size());
}

// Says nothing about size: a row of digits too long for an int passes as well.
bool KivoStringUtils::isInteger(const std::string& text) {
    return !text.empty() && text.find_first_not_of("0123456789") == std::string::npos;
}

std::string KivoStringUtils::toUpper(const std::string& text) {
    return mapped(text, 'a', 'z', 'A' - 'a');
}

std::string KivoStringUtils::toLower(const std::string& text) {
    return mapped(text, 'A', 'Z', 'a' - 'A');
}

std::string KivoStringUtils::toCommaString(int64_t number) {
    std::string text = std::to_string(number);
    const size_t first = text.find_first_of("0123456789");
    // Goes from the end to the front, so positions still to come are not shifted. `first` skips a
    // minus sign: -1234567 gets commas at 5 and then at 2, giving -1,234,567, while 123456 stops
    // at 3 without a leading comma.
    for (size_t i = text.size(); i > first + 3;) text.insert(i -= 3, ",");
    return text;
}

std::string KivoStringUtils::trimLeft(const std::string& text) {
    const size_t start = text.find_first_not_of(kBlanks);
    return start == std::string::npos ? text : text.substr(start);
}

std::string KivoStringUtils::trimRight(const std::string& text) {
    const size_t last = text.find_last_not_of(kBlanks);
    return last == std::string::npos ? text : text.substr(0, last + 1);
}

std::string KivoStringUtils::trim(const std::string& text) {
    return trimLeft(trimRight(text));
}

std::string KivoStringUtils::insert(const std::vector<std::string>& pieces, const std::string& between) {
    std::string joined;
    // The first piece is told by its address, since a later piece may hold the same text. The loop
    // variable must therefore stay a reference.
    for (const std::string& piece : pieces) joined += (&piece == pieces.data() ? "" : between) + piece;
    return joined;
}

std::string KivoStringUtils::replaceAll(const std::string& text, const std::string& from, const std::string& to) {
    std::string result = text;
    // An empty `from` would be found at every position, and the loop would not end.
    if (from.empty()) return result;
    // The search goes on behind the inserted text, so replacing "a" by "aa" does not find its own
    // result again.
    for (size_t at = 0; (at = result.find(from, at)) != std::string::npos; at += to.size())
        result.replace(at, from.size(), to);
    return result;
}

std::string KivoStringUtils::toString(const std::vector<char>* bytes) {
    return bytes ? std::string(bytes->begin(), bytes->end()) : std::string();
}

Texture* KivoStringUtils::toTexture(const std::string& picture) {
    return make<Texture>(engine::decodePicture(picture));
}

void KivoStringUtils::autoLineBreakByWidth(const std::string& text, float width, Label* label) {
    if (!label) return;
    std::string accepted;
    for (const std::string& word : KivoUtility::ArrayByString(text, " \n")) {
        if (!accepted.empty() && accepted.back() != ' ') accepted += ' ';
        // The label serves as the ruler: each word is tried in it first, and if that makes it too
        // wide, the word goes behind a line feed instead.
        label->setText(accepted + word + " ");
        accepted = label->size().width > width ? accepted + "\n" + word : label->text();
    }
    // The label still holds the last attempt, which may have been rejected.
    label->setText(accepted);
}

std::string KivoStringUtils::tolineBreak(const std::string& text, int width) {
    const auto words = KivoUtility::ArrayByString(text, " ");
    // Two short words get a limit of their own: "Mystery Box" stays on one line, as 7 is below 12,
    // while "Congratulations friend" breaks after 15 bytes.
    if (words.size() == 2 && text.size() < 26) width = 12;
    std::string broken;
    size_t lineStart = 0;
    for (const std::string& word : words) {
        if (&word != words.data()) {
            // Measures the line so far, without the coming word, so lines may run past `width`.
            // With 10, "one two three four" breaks only after "three": 3 and 7 leave room, 13 does
            // not.
            const bool roomLeft = static_cast<int>(broken.size() - lineStart) < width;
            broken += roomLeft ? ' ' : '\n';
            if (!roomLeft) lineStart = broken.size();
        }
        broken += word;
    }
    return broken;
}
