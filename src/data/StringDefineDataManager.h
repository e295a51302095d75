// Every text that the player reads, by its key.
//
//     label->setText(textOf("SELL_ALL", price));
//     label->setText(translated("%d시간", hours));
#pragma once

#include <string>
#include <unordered_map>

#include "core/Format.h"

class StringDefineDataManager {
public:
    static StringDefineDataManager* getInstance();

    // The pointer stays good. For an unknown key it is a text that names the key, never null.
    const char* getStringForKey(const char* key) const;
    const char* getUIStringForStringKey(const std::string& key) const;  // null for an unknown key

private:
    StringDefineDataManager() = default;
    void read();

    std::unordered_map<std::string, std::string> m_texts;
};

namespace detail {

template <class... V>
std::string filled(const char* text, const V&... values) {
    if constexpr (sizeof...(V) == 0)
        return text;
    else
        return withValues([&](FormatValues v) { return formatText(text, v); }, values...);
}

}  // namespace detail

// The text of the key, its placeholders filled with the values.
template <class... V>
std::string textOf(const char* key, const V&... values) {
    return detail::filled(StringDefineDataManager::getInstance()->getStringForKey(key), values...);
}

// A text that stands in the code in another language is the key of the player's words for it; without any, he reads it
// as it stands.
template <class... V>
std::string translated(const char* literal, const V&... values) {
    const char* text = StringDefineDataManager::getInstance()->getUIStringForStringKey(literal);
    return detail::filled(text ? text : literal, values...);
}
