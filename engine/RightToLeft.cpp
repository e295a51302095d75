#include "engine/RightToLeft.h"

#include <algorithm>
#include <string_view>

namespace engine {
namespace {

constexpr bool isBetween(char32_t letter, char32_t first, char32_t last) {
    return letter >= first && letter <= last;
}

constexpr bool isDigit(char32_t letter) {
    return isBetween(letter, '0', '9') || isBetween(letter, 0x0660, 0x0669) || isBetween(letter, 0x06F0, 0x06F9);
}

constexpr bool runsLeft(char32_t letter) {
    return (isBetween(letter, 0x0590, 0x08FF) || isBetween(letter, 0xFB1D, 0xFDFF) ||
            isBetween(letter, 0xFE70, 0xFEFE)) &&
           !isDigit(letter);
}

// Signs and blanks go with the letters around them.
constexpr bool runsRight(char32_t letter) {
    return isBetween(letter, 'A', 'Z') || isBetween(letter, 'a', 'z') || isBetween(letter, 0x00C0, 0x058F) ||
           isBetween(letter, 0x0900, 0x1FFF) || isBetween(letter, 0x2E80, 0xD7FF);
}

// --- Arabic letters look different alone, at the end, at the start and in the middle of what is joined. Their forms
// stand in this order; those with two are joined to the letter before only.

struct Forms {
    char32_t letter, first;
    int count;
};

constexpr char32_t kLam = 0x0644, kLengthener = 0x0640;

Forms formsOf(char32_t letter) {
    constexpr std::string_view counts = "122224242444442222444444440000004444444224";  // from U+0621 on
    constexpr char32_t firstLetter = 0x0621, firstForm = 0xFE80;
    constexpr Forms persian[] = {{0x067E, 0xFB56, 4}, {0x0686, 0xFB7A, 4}, {0x0698, 0xFB8A, 2},
                                 {0x06A9, 0xFB8E, 4}, {0x06AF, 0xFB92, 4}, {0x06CC, 0xFBFC, 4}};
    if (letter == kLengthener) return {letter, letter, 4};
    if (isBetween(letter, firstLetter, firstLetter + counts.size() - 1)) {
        char32_t form = firstForm;
        for (char count : counts.substr(0, letter - firstLetter)) form += static_cast<char32_t>(count - '0');
        return {letter, form, counts[letter - firstLetter] - '0'};
    }
    const auto* const found = std::ranges::find(persian, letter, &Forms::letter);
    return found == std::end(persian) ? Forms{letter, letter, 0} : *found;
}

// Vowels above and below don't part letters.
constexpr bool isMark(char32_t letter) {
    return isBetween(letter, 0x0591, 0x05BD) || isBetween(letter, 0x05BF, 0x05C7) ||
           isBetween(letter, 0x0610, 0x061A) || isBetween(letter, 0x064B, 0x065F) || letter == 0x0670;
}

std::u32string joined(const std::u32string& line) {
    std::u32string seen;
    bool goesOn = false;  // the letter before reaches for this one
    for (size_t i = 0; i < line.size(); ++i) {
        const Forms forms = formsOf(line[i]);
        if (isMark(line[i])) {
            seen += line[i];
            continue;
        }
        const bool isJoined = goesOn && forms.count >= 2;
        // Lam and alef are one sign.
        constexpr std::u32string_view alefs = U"\u0622\u0623\u0625\u0627";
        const size_t alef = line[i] == kLam && i + 1 < line.size() ? alefs.find(line[i + 1]) : alefs.npos;
        if (alef != alefs.npos) {
            seen += static_cast<char32_t>(0xFEF5 + 2 * alef + isJoined);
            goesOn = false;
            ++i;
            continue;
        }
        size_t next = i + 1;
        while (next < line.size() && isMark(line[next])) ++next;
        goesOn = forms.count == 4 && next < line.size() && formsOf(line[next]).count >= 2;
        seen += line[i] == kLengthener || forms.count == 0 ? line[i]
                                                           : forms.first + static_cast<char32_t>(isJoined + 2 * goesOn);
    }
    return seen;
}

char32_t mirrored(char32_t sign) {
    constexpr std::u32string_view pairs = U"()[]{}<>«»‹›";
    const size_t at = pairs.find(sign);
    return at == pairs.npos ? sign : pairs[at ^ 1];
}

}  // namespace

void arrangeRightToLeft(std::u32string& line) {
    if (std::ranges::none_of(line, runsLeft)) return;
    line = joined(line);
    for (auto from = std::ranges::find_if(line, runsLeft); from != line.end();) {
        auto to = from;
        for (auto next = from; next != line.end() && !runsRight(*next); ++next)
            if (runsLeft(*next) || isDigit(*next)) to = next + 1;
        std::reverse(from, to);
        std::transform(from, to, from, mirrored);
        // Numbers read as everywhere.
        for (auto digit = std::find_if(from, to, isDigit); digit != to; digit = std::find_if(digit, to, isDigit)) {
            const auto end = std::find_if_not(
                digit, to, [](char32_t sign) { return isDigit(sign) || sign == '.' || sign == ',' || sign == ':'; });
            auto last = end;
            while (!isDigit(last[-1])) --last;
            std::reverse(digit, last);
            digit = last;
        }
        from = std::find_if(to, line.end(), runsLeft);
    }
}

}  // namespace engine
