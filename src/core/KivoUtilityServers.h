// The servers of each edition: the text table's selector adds their addresses to it.
#pragma once

#include <string>
#include <unordered_map>

namespace KivoUtility {

using TextMap = std::unordered_map<std::string, std::string>;

// Entries with a key and a value. "SELECTED_SERVER_KEY" is the selector.
void getStrdefFromXml(const std::string& path, TextMap* texts);

void setServerInfoEN(TextMap& texts, const std::string& selector);
void setServerInfo(TextMap& texts, const std::string& selector);  // Korean
void setServerInfoJO(TextMap& texts, const std::string& selector);
void setServerInfoID(TextMap& texts, const std::string& selector);
void setServerInfoJP(TextMap& texts, const std::string& selector);
void setServerInfoTW(TextMap& texts, const std::string& selector);

}  // namespace KivoUtility
