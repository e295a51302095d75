/*
 * Fills printf-like patterns from values that know their own kind, so the kind decides how a value
 * is read and the letter only how it looks. Formatter walks the pattern and hands each piece to
 * Output, which cuts at the buffer's end but counts the full length. formatText uses this to
 * measure first and write second. The ring functions return pointers into buffers of the calling
 * thread, which later calls use again.
 */
#include "core/Format.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <memory>

namespace {

// Takes the text piece by piece, keeps what fits and counts it all.
class Output {
public:
    // One byte is kept for the end: a size of 8 holds 7 letters. With size 0 nothing is written at
    // all, so the buffer may be null.
    Output(char* buffer, size_t size) : m_buffer(buffer), m_room(size ? size - 1 : 0), m_hasEnd(size > 0) {}
    // The text gets its end only here, so the buffer can't be read as a string while the Output
    // lives.
    ~Output() {
        if (m_hasEnd) m_buffer[std::min(m_length, m_room)] = 0;
    }
    void put(std::string_view piece) {
        // Once the length has passed the room, the subtraction would wrap round to a huge count;
        // the test prevents that.
        if (m_length < m_room)
            std::memcpy(m_buffer + m_length, piece.data(), std::min(piece.size(), m_room - m_length));
        m_length += piece.size();
    }
    void fill(char letter, size_t count) {
        if (m_length < m_room) std::memset(m_buffer + m_length, letter, std::min(count, m_room - m_length));
        m_length += count;
    }
    size_t length() const { return m_length; }

private:
    char* m_buffer;
    size_t m_room, m_length = 0;
    bool m_hasEnd;
};

// "%-08.3lld": what stands between the percent sign and the letter that ends the placeholder.
struct Placeholder {
    // A view into the pattern, without a terminating zero.
    std::string_view flags;
    int width = 0;
    // -1 means none was given, which differs from 0: "%.0s" prints nothing.
    int precision = -1;
    char letter = 0;
};

// Widths and precisions beyond this come from a broken table, not from a layout.
constexpr int kWidest = 1000;

class Formatter {
public:
    Formatter(Output& out, FormatValues values) : m_out(out), m_values(values) {}

    void run(std::string_view pattern) {
        while (!pattern.empty()) {
            const size_t sign = std::min(pattern.find('%'), pattern.size());
            m_out.put(pattern.substr(0, sign));
            pattern.remove_prefix(sign);
            if (pattern.empty()) return;
            const size_t length = fill(pattern);
            // A sign that begins no usable placeholder is printed as it is, and the text after it
            // is read on as usual: "%y" stays "%y".
            if (length == 0) m_out.put(pattern.substr(0, 1));
            pattern.remove_prefix(std::max<size_t>(length, 1));
        }
    }

private:
    // Writes the value for the placeholder that the text begins with; answers the placeholder's length, or 0 when it
    // is none or has no value.
    size_t fill(std::string_view text) {
        // Stars take values before the letter is known. If the placeholder then fails, they are
        // given back for the next one.
        const size_t firstUsed = m_used;
        Placeholder place;
        size_t at = 1;
        const size_t flagsEnd = std::min(text.find_first_not_of("-+ #0", at), text.size());
        place.flags = text.substr(at, flagsEnd - at);
        at = flagsEnd;
        place.width = number(text, at);
        // A point without digits means precision 0, as in printf.
        if (at < text.size() && text[at] == '.') place.precision = number(text, ++at);
        // Size letters are skipped, since each value brings its own size.
        at = std::min(text.find_first_not_of("hlLqjzt", at), text.size());
        place.letter = at < text.size() ? text[at] : '\0';
        if (place.letter == '%') {
            m_out.put("%");
            return at + 1;
        }
        // strchr also finds the terminating zero, so an absent letter has to be ruled out first.
        if (!place.letter || !std::strchr("diuoxXcsfFeEgGaA", place.letter) || m_used >= m_values.size()) {
            m_used = firstUsed;
            return 0;
        }
        write(place, m_values[m_used++]);
        return at + 1;
    }

    // The digits at `at`, or the next value for a star.
    int number(std::string_view text, size_t& at) {
        if (at < text.size() && text[at] == '*') {
            ++at;
            // A star without a value counts as 0. A negative width aligns left, and a negative
            // precision counts as none.
            const int64_t wanted = m_used < m_values.size() ? m_values[m_used++].whole : 0;
            return static_cast<int>(std::clamp<int64_t>(wanted, -kWidest, kWidest));
        }
        int value = 0;
        // Cut after each digit, so that a long row of them can't overflow: 99999 goes 9, 99, 999,
        // 1000, 1000.
        for (; at < text.size() && text[at] >= '0' && text[at] <= '9'; ++at)
            value = std::min(value * 10 + (text[at] - '0'), kWidest);
        return value;
    }

    // A letter that doesn't suit the value still gives sensible text: a text under %d is printed
    // as text, a fraction under %s as with %g, a whole number under %f as a fraction. Precision
    // shortens a text only under %s.
    void write(const Placeholder& place, const FormatValue& value) {
        using Kind = FormatValue::Kind;
        const bool wantsReal = std::strchr("fFeEgGaA", place.letter);
        const bool wantsText = place.letter == 's';
        const char character = static_cast<char>(value.whole);
        if (value.kind == Kind::text)
            writeText(place, wantsText && place.precision >= 0
                                 ? value.text.substr(0, static_cast<size_t>(place.precision))
                                 : value.text);
        else if (place.letter == 'c' ? value.kind != Kind::real : wantsText && value.kind == Kind::character)
            writeText(place, {&character, 1});
        else if (wantsReal || (wantsText && value.kind == Kind::real))
            writeNumber(place, wantsReal ? place.letter : 'g',
                        value.kind == Kind::real ? value.real : static_cast<double>(value.whole), "");
        else
            writeWhole(place, value);
    }

    void writeWhole(Placeholder place, const FormatValue& value) {
        // A fraction beyond 64 bits has no whole number.
        const int64_t whole = value.kind != FormatValue::Kind::real         ? value.whole
                              : value.real > -9.2e18 && value.real < 9.2e18 ? static_cast<int64_t>(value.real)
                                                                            : 0;
        if (std::strchr("oxX", place.letter)) {
            // Removes the sign bits that widening to 64 bits has added. For -1 of 4 bytes, 32 bits
            // are shifted out and back, and %x gives ffffffff instead of sixteen f.
            const unsigned unused = value.bytes ? 64 - 8 * value.bytes : 0;
            writeNumber(place, place.letter, static_cast<uint64_t>(whole) << unused >> unused, "ll");
        } else if (value.isSigned) {
            // The sign comes from the value, not from the letter, so a large unsigned number stays
            // positive under %d.
            writeNumber(place, 'd', static_cast<long long>(whole), "ll");
        } else {
            writeNumber(place, 'u', static_cast<unsigned long long>(whole), "ll");
        }
    }

    template <class T>
    void writeNumber(const Placeholder& place, char letter, T value, const char* size) {
        char spec[32];
        // Builds a pattern for snprintf, such as "%-*.*lld", with width and precision passed as
        // arguments. At most 8 flags are taken, which keeps it well within 32 bytes.
        std::snprintf(spec, sizeof spec, "%%%.*s*.*%s%c", static_cast<int>(std::min<size_t>(place.flags.size(), 8)),
                      place.flags.data(), size, letter);
        char digits[2 * kWidest];
        const int length = std::snprintf(digits, sizeof digits, spec, place.width, place.precision, value);
        // snprintf answers the length it wanted, or a negative number on failure; the latter adds
        // nothing.
        m_out.put({digits, std::min<size_t>(length < 0 ? 0 : static_cast<size_t>(length), sizeof digits - 1)});
    }

    void writeText(const Placeholder& place, std::string_view text) {
        // Counts bytes, so letters of several bytes in UTF-8 get fewer blanks. Texts are padded
        // with blanks even when the flag is 0.
        const size_t width = static_cast<size_t>(std::abs(place.width));
        const size_t blanks = width > text.size() ? width - text.size() : 0;
        const bool left = place.width < 0 || place.flags.find('-') != std::string_view::npos;
        if (!left) m_out.fill(' ', blanks);
        m_out.put(text);
        if (left) m_out.fill(' ', blanks);
    }

    Output& m_out;
    FormatValues m_values;
    size_t m_used = 0;
};

// A text stays valid until the same thread has asked this ring for Count more. Keep a copy of what
// has to last longer, and never free the pointer.
template <size_t Count, size_t Size>
struct Ring {
    char buffers[Count][Size];
    size_t next = 0;

    const char* format(const char* pattern, FormatValues values) {
        char* buffer = buffers[next];
        next = (next + 1) % Count;
        formatInto(buffer, Size, pattern, values);
        return buffer;
    }
};

// One ring for each thread, made at the thread's first text.
template <size_t Count, size_t Size, int Name>
const char* formatIntoRingOf(const char* pattern, FormatValues values) {
    // Leaves the buffers uncleared, while next still starts at 0. Name separates rings of equal
    // size, which would otherwise be one and the same.
    thread_local const auto ring = std::make_unique_for_overwrite<Ring<Count, Size>>();
    return ring->format(pattern, values);
}

}  // namespace

// Answers the length of the whole text even if it was cut, so a result of at least size means that
// something is missing. A null pattern counts as empty.
size_t formatInto(char* buffer, size_t size, const char* pattern, FormatValues values) {
    Output out(buffer, size);
    Formatter(out, values).run(pattern ? pattern : "");
    return out.length();
}

// Runs twice over the same values, so what they refer to must last until the end. For "%05d" and
// 42 the first pass counts 5, and the second writes "00042" with its end on the string's own
// terminator.
std::string formatText(const char* pattern, FormatValues values, size_t limit) {
    std::string text(std::min(formatInto(nullptr, 0, pattern, values), limit), '\0');
    formatInto(text.data(), text.size() + 1, pattern, values);
    return text;
}

namespace detail {

const char* formatIntoRing(const char* pattern, FormatValues values) {
    return formatIntoRingOf<128, kLongText, 0>(pattern, values);
}
const char* formatIntoPathRing(const char* pattern, FormatValues values) {
    return formatIntoRingOf<256, kShortText, 1>(pattern, values);
}
const char* formatIntoNameRing(const char* pattern, FormatValues values) {
    return formatIntoRingOf<256, kShortText, 2>(pattern, values);
}

}  // namespace detail

std::string IntToStr(int value) {
    return std::to_string(value);
}

// Counts bytes from 0 and cuts a length that goes too far: "abcdef", 4, 10 gives "ef". A start
// outside the text gives an empty string.
std::string spliteStr(const char* text, int start, int length) {
    const std::string_view whole = text ? text : "";
    if (start < 0 || length <= 0 || static_cast<size_t>(start) >= whole.size()) return {};
    return std::string(whole.substr(static_cast<size_t>(start), static_cast<size_t>(length)));
}
