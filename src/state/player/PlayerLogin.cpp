/*
 * Keeps the identity from the login, where the first value wins: later calls with another user id,
 * session key or database number change nothing. Push options outside the list read as on and
 * can't be set.
 */
#include "state/player/PlayerLogin.h"

#include "data/StringDefineDataManager.h"
#include "engine/Value.h"

void PlayerLogin::setUserID(const std::string& text) {
    if (m_hasUserID) return;
    m_hasUserID = true;
    m_userID = engine::toInt64(text);
}

bool PlayerLogin::isMine(int64_t id) const { return m_hasUserID && m_userID == id; }

void PlayerLogin::setSesskey(const std::string& key) {
    // An empty key doesn't count as set, so a later one is still taken.
    if (m_sesskey.empty()) m_sesskey = key;
}

void PlayerLogin::setValueDB(const std::string& number) {
    if (m_valueDB.empty()) m_valueDB = number;
}

bool PlayerLogin::getPushOption(int index) const {
    const auto at = static_cast<size_t>(index);
    return index < 0 || at >= m_pushOptions.size() || m_pushOptions[at];
}

void PlayerLogin::setPushOption(int index, bool on) {
    const auto at = static_cast<size_t>(index);
    if (index >= 0 && at < m_pushOptions.size()) m_pushOptions[at] = on;
}

bool PlayerLogin::isDevServer() {
    // The first answer is kept, so the texts must be loaded before the first call.
    if (m_isDevServer < 0) {
        const std::string server = textOf("QZ_SERVER_NAME");
        m_isDevServer = server == "DEV" || server == "ALPHA";
    }
    return m_isDevServer;
}
