// Every text that the player reads, by its key.
//
//     label->setText(textOf("SELL_ALL", price));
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
    StringDefineDataManager();

    std::unordered_map<std::string, std::string> m_texts;
};

// The text of the key, its placeholders filled with the values.
template <class... V>
std::string textOf(const char* key, const V&... values) {
    const char* text = StringDefineDataManager::getInstance()->getStringForKey(key);
    if constexpr (sizeof...(V) == 0)
        return text;
    else
        return detail::withValues([&](FormatValues v) { return formatText(text, v); }, values...);
}
