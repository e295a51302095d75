#include "state/market/MarketNewsDataManager.h"

#include <algorithm>

// The merchant has the upper place of the second column. The one of the third stays free.
std::vector<MarketNewsData> MarketNewsDataManager::getKioskNewsListWithMerchant() const {
    constexpr size_t kBeforeMerchant = 2, kBeforeGap = 3;
    const MarketNewsData merchant;
    MarketNewsData blank;
    blank.isBlank = true;
    std::vector<MarketNewsData> list(m_news.begin(), m_news.begin() + std::min(m_news.size(), kBeforeMerchant));
    list.resize(kBeforeMerchant, blank);
    list.push_back(merchant);
    for (size_t i = kBeforeMerchant; i < m_news.size(); ++i) {
        if (i == kBeforeGap) list.push_back(blank);
        list.push_back(m_news[i]);
    }
    return list;
}
