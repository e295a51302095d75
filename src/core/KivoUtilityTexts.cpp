/*
 * Splits texts, breaks them to a width and reads a player type. Of the two splitters one drops
 * empty pieces, the other keeps them.
 */
#include <algorithm>

#include "core/KivoUtility.h"
#include "core/Letters.h"

std::vector<std::string> KivoUtility::ArrayByString(std::string_view text, std::string_view delimiters) {
    std::vector<std::string> pieces;
    for (size_t end = 0;;) {
        const size_t start = text.find_first_not_of(delimiters, end);
        if (start == std::string_view::npos) return pieces;
        // Each character of the delimiters separates by itself and a run counts once: "a,;b" at
        // ",;" gives "a" and "b".
        end = std::min(text.find_first_of(delimiters, start), text.size());
        pieces.emplace_back(text.substr(start, end - start));
    }
}

std::vector<std::string> KivoUtility::VectorByString(std::string_view text, std::string_view delimiter) {
    std::vector<std::string> pieces;
    while (!delimiter.empty()) {
        const size_t end = text.find(delimiter);
        if (end == std::string_view::npos) break;
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + delimiter.size());
    }
    // The rest counts even when empty, so "a,," at "," gives "a", "" and "".
    pieces.emplace_back(text);
    return pieces;
}

std::string KivoUtility::getReturnString(const std::string& text, int width) {
    std::string broken;
    int reached = 0;
    for (std::string_view letter : letters(text)) {
        broken += letter;
        reached += letter.size() > 1 ? 2 : 1;  // Hangul is as wide as two letters
        // Zero must be ruled out before the remainder. With width 4, "ab" and one Hangul reach 1,
        // 2 and 4, so the break follows the Hangul.
        if (width != 0 && reached % width == 0) broken += '\n';
    }
    return broken;
}

int KivoUtility::GetPlayerType(std::string_view text) {
    const bool known = text.size() == 2 && text[0] == '3' && text[1] >= '0' && text[1] <= '7';
    return known ? engine::toInt(text) : 0;
}
