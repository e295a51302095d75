/*
 * Cuts UTF-8 text into views of whole characters, on which the shortening to a number of
 * characters builds. Nothing is copied, so the text must outlive the views.
 */
#include "core/Letters.h"

#include <algorithm>

#include "engine/Utf8.h"

namespace {

// How many bytes a character has, by its first one.
size_t bytesOf(char first) {
    const auto byte = static_cast<unsigned char>(first);
    // Hangul begins with 0xEA to 0xED and so has 3 bytes.
    return byte < 0xC0 ? 1 : byte < 0xE0 ? 2 : byte < 0xF0 ? 3 : 4;
}

}  // namespace

std::vector<std::string_view> letters(std::string_view text) {
    text = text.substr(0, text.find('\0'));
    std::vector<std::string_view> found;
    for (size_t start = 0; start < text.size();) {
        const size_t end = static_cast<size_t>(
            std::find_if(text.begin() + start + 1, text.end(), engine::beginsLetter) - text.begin());
        // Only the last piece is measured: one that begins with 0xED but has just 2 of its 3 bytes
        // is dropped.
        if (end < text.size() || end - start >= bytesOf(text[start])) found.push_back(text.substr(start, end - start));
        start = end;
    }
    return found;
}

std::string capitalized(std::string word) {
    if (!word.empty() && word.front() >= 'a' && word.front() <= 'z')
        word.front() = static_cast<char>(word.front() - 'a' + 'A');
    return word;
}

std::string_view firstLetters(std::string_view text, int count) {
    const auto all = letters(text);
    if (count <= 0 || all.empty()) return {};
    const auto& last = all[std::min(all.size(), static_cast<size_t>(count)) - 1];
    // The views point into the text, so the end of the last one gives the length to keep.
    return text.substr(0, static_cast<size_t>(last.data() + last.size() - text.data()));
}
