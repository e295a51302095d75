#include "state/KivoGameData.h"

#include "data/StringDefineDataManager.h"
#include "engine/Containers.h"
#include "engine/Value.h"
#include "state/friends/tFriendInfo.h"

KivoGameData* KivoGameData::sharedData() {
    static KivoGameData* const data = new KivoGameData;
    return data;
}

void KivoGameData::removesharedData() {
    KivoGameData* data = sharedData();
    data->DeleteGameTimer();
    static_cast<PlayerValues&>(*data) = PlayerValues();
}

void KivoGameData::setUserID(const std::string& text) {
    if (m_hasUserID) return;
    m_hasUserID = true;
    m_userID = engine::toInt64(text);
}

bool KivoGameData::isMine(int64_t id) const { return m_hasUserID && m_userID == id; }

void KivoGameData::setSesskey(const std::string& key) {
    if (m_sesskey.empty()) m_sesskey = key;
}

void KivoGameData::setValueDB(const std::string& number) {
    if (m_valueDB.empty()) m_valueDB = number;
}

bool KivoGameData::getPushOption(int index) const {
    const auto at = static_cast<size_t>(index);
    return index < 0 || at >= m_pushOptions.size() || m_pushOptions[at];
}

void KivoGameData::setPushOption(int index, bool on) {
    const auto at = static_cast<size_t>(index);
    if (index >= 0 && at < m_pushOptions.size()) m_pushOptions[at] = on;
}

bool KivoGameData::isDevServer() {
    if (m_isDevServer < 0) {
        const std::string server = textOf("QZ_SERVER_NAME");
        m_isDevServer = server == "DEV" || server == "ALPHA";
    }
    return m_isDevServer;
}

void KivoGameData::reduceGold(int64_t amount) { m_gold = std::max<int64_t>(0, m_gold - amount); }

void KivoGameData::reduceCash(int amount) { m_cash = std::max(0, m_cash - amount); }

MercenaryLevelUp KivoGameData::mercLevelup(int at) const {
    return at >= 0 && at < getMercLevelupDataSize() ? m_mercLevelups[static_cast<size_t>(at)] : MercenaryLevelUp();
}

namespace {

template <class T>
T* held(Ptr<T>& member) {
    if (!member) member = make<T>();
    return member;
}

}  // namespace

void KivoGameData::setM_Recommender(tFriendInfo* record) { m_recommender.reset(record); }

engine::Array* KivoGameData::messengerFriends() { return held(m_messengerFriends); }
