// The hash by which screens tell their layout's elements apart: `case hashStr("btn_buy"):`.
#pragma once

#include <cstdint>
#include <string_view>

// 5381 for an empty text; otherwise 33 times the hash of what follows the first character, XOR that character.
constexpr uint32_t hashStr(std::string_view text, int from = 0) {
    uint32_t hash = 5381;
    for (size_t i = text.size(); i > static_cast<size_t>(from); --i)
        hash = hash * 33 ^ static_cast<uint32_t>(static_cast<signed char>(text[i - 1]));
    return hash;
}
