#include "platform/AdMobManager.h"

#include <algorithm>

const AdMobRewardInfo* AdMobManager::getAdMobRewardInfo(int type) const {
    const auto found = std::find_if(m_rewards.begin(), m_rewards.end(), [type](const auto& r) { return r.type == type; });
    return found == m_rewards.end() ? nullptr : &*found;
}

void AdMobManager::setAdMobRewardInfo(const AdMobRewardInfo& info) {
    std::erase_if(m_rewards, [&](const auto& known) { return known.type == info.type; });
    m_rewards.push_back(info);
}
