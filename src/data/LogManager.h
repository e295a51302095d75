// Messages by key; each key keeps its first.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <map>
#include <string>

class LogManager {
public:
    void addLog(const std::string& key, const std::string& message) { m_messages.emplace(key, message); }
    void LogMessage(const std::string& key, const std::string& message) { addLog(key, message); }
    bool isExistKey(const std::string& key) const { return m_messages.contains(key); }

private:
    std::map<std::string, std::string> m_messages;
};
