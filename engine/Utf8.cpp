/*
 * Reads and writes UTF-8 one character at a time; both ways derive the byte count from fixed
 * limits, but only reading checks what it gets.
 */
#include "engine/Utf8.h"

namespace engine {
namespace {

// By how many bytes follow the first one.
constexpr unsigned char kFirstBytes[] = {0, 0xC0, 0xE0, 0xF0};
constexpr char32_t kSmallest[] = {0, 0x80, 0x800, 0x10000}, kLargest = 0x10FFFF;

bool isHalfOfAPair(char32_t letter) { return letter >= 0xD800 && letter < 0xE000; }

}  // namespace

char32_t takeLetter(std::string_view& text) {
    // The text must not be empty.
    const auto first = static_cast<unsigned char>(text.front());
    const size_t more = first < 0xC0 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
    char32_t letter = more == 0 ? first : first & (0x3F >> more);
    const bool isFirst = (first < 0x80 || first >= 0xC0) && first < 0xF8;
    size_t bytes = 1;
    // Stops at a byte that begins a character, so that one that broke off doesn't swallow its
    // neighbour.
    for (; isFirst && bytes <= more && bytes < text.size() && !beginsLetter(text[bytes]); ++bytes)
        letter = letter << 6 | (static_cast<unsigned char>(text[bytes]) & 0x3F);
    text.remove_prefix(bytes);
    const bool isWhole = isFirst && bytes == more + 1;
    // Refuses what is written with more bytes than it needs: C0 80 gives 0, which is below 0x80.
    const bool isLetter = letter >= kSmallest[more] && letter <= kLargest && !isHalfOfAPair(letter);
    return isWhole && isLetter ? letter : U'\uFFFD';
}

void addLetter(std::string& text, char32_t letter) {
    const size_t more = letter < 0x80 ? 0 : letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
    // 0xE9 needs one more byte: C0 | 3 is C3, then 80 | 29 is A9.
    text += static_cast<char>(kFirstBytes[more] | (letter >> (6 * more)));
    for (size_t left = more; left-- > 0;) text += static_cast<char>(0x80 | ((letter >> (6 * left)) & 0x3F));
}

}  // namespace engine
