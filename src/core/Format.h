// Texts put together from a pattern and its values.
//
//     MakeStr("DESC_TIME%s_2%c", "OWN", 'H')
//
// Patterns are written as for printf, but they are no code that could read stray memory: texts of the game's tables are
// downloaded, and serve as patterns. Each placeholder is filled by the real type of its value, so "%d" takes 64 bits
// and "%s" a number, too; a placeholder that no value is left for stays as it is written.
#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/Containers.h"

// One value for a placeholder.
class FormatValue {
public:
    enum class Kind { whole, character, real, text };

    template <class T>
    requires(std::integral<T> || std::is_enum_v<T>) FormatValue(T v)
        : kind(std::is_same_v<T, char> ? Kind::character : Kind::whole),
          isSigned(std::is_signed_v<T> || std::is_enum_v<T>),
          bytes(sizeof(T)),
          whole(static_cast<int64_t>(v)) {}
    FormatValue(double v) : kind(Kind::real), real(v) {}
    FormatValue(const char* v) : kind(Kind::text), text(v ? v : "") {}
    FormatValue(std::string_view v) : kind(Kind::text), text(v) {}
    FormatValue(const std::string& v) : kind(Kind::text), text(v) {}
    FormatValue(const engine::Text& v) : kind(Kind::text), text(v.text()) {}

    Kind kind;
    bool isSigned = true;
    uint8_t bytes = 0;  // of a whole number's own type
    int64_t whole = 0;
    double real = 0;
    std::string_view text;
};

using FormatValues = std::span<const FormatValue>;

// Writes at most `size` - 1 bytes and a zero; answers the length of the whole text.
size_t formatInto(char* buffer, size_t size, const char* pattern, FormatValues values);

// The text, cut at `limit` bytes.
std::string formatText(const char* pattern, FormatValues values, size_t limit = std::string::npos);

namespace detail {

inline constexpr size_t kLongText = 16384, kIosText = 5120, kShortText = 512;

const char* formatIntoRing(const char* pattern, FormatValues values);
const char* formatIntoPathRing(const char* pattern, FormatValues values);
const char* formatIntoNameRing(const char* pattern, FormatValues values);

template <class Use, class... V>
auto withValues(Use use, const V&... values) {
    const std::array<FormatValue, sizeof...(V)> list{FormatValue(values)...};
    return use(FormatValues(list));
}

}  // namespace detail

// The text stays as it is during this thread's next 127 calls. It is cut at 16,383 bytes.
template <class... V>
const char* MakeStr(const char* pattern, const V&... values) {
    return detail::withValues([&](FormatValues v) { return detail::formatIntoRing(pattern, v); }, values...);
}

// Short texts of two further rings: each stays during the next 255 calls of the same function, cut at 511 bytes.
template <class... V>
const char* MakeStrForPath(const char* pattern, const V&... values) {
    return detail::withValues([&](FormatValues v) { return detail::formatIntoPathRing(pattern, v); }, values...);
}
template <class... V>
const char* MakeStrForName(const char* pattern, const V&... values) {
    return detail::withValues([&](FormatValues v) { return detail::formatIntoNameRing(pattern, v); }, values...);
}

// Debug text: it is written nowhere. Answers the length that it has.
template <class... V>
int KIVOLOG(const char* pattern, const V&... values) {
    return detail::withValues([&](FormatValues v) { return static_cast<int>(formatInto(nullptr, 0, pattern, v)); },
                              values...);
}

// The same as text objects, which live until the frame ends unless somebody holds them.
template <class... V>
engine::Text* MakeCCString(const char* pattern, const V&... values) {
    return engine::make<engine::Text>(
        detail::withValues([&](FormatValues v) { return formatText(pattern, v, detail::kLongText - 1); }, values...));
}
template <class... V>
engine::Text* MakeCCStringIOS(const char* pattern, const V&... values) {
    return engine::make<engine::Text>(
        detail::withValues([&](FormatValues v) { return formatText(pattern, v, detail::kIosText - 1); }, values...));
}

std::string IntToStr(int value);

// At most `length` bytes of the text, from byte `start` on.
std::string spliteStr(const char* text, int start, int length);
