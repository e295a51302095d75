// Adverts of other players' stalls, with the visiting merchant's own among them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"

struct MarketNewsData {
    static constexpr int kMerchant = 200;      // his number in place of an owner's

    int number = 0;                            // the server's
    int64_t owner = kMerchant;                     // his user id
    std::string ownerMember = "200", ownerPhoto;
    int kind = 0, id = 0, count = 0, price = 0;
    std::string note;
    int64_t vipEnd = 0;                        // the owner's; the server's second
    bool isBlank = false;                      // an empty place in the list
};

// News: there are other adverts.
struct AdvertsChanged {};

class MarketNewsDataManager : public Lasting<MarketNewsDataManager, Until::otherPlayer> {
public:
    void forget() override {
        m_news.clear();
        m_friendNickName.clear();
    }
    void forgetShop() override { m_friendNickName.clear(); }

    void addNewsItem(MarketNewsData news) { m_news.push_back(std::move(news)); }
    void removeMarketNewsData() { m_news.clear(); }
    void removeSold(int64_t owner, int kind, int id) {
        std::erase_if(
            m_news, [&](const MarketNewsData& one) { return one.owner == owner && one.kind == kind && one.id == id; });
    }
    const std::vector<MarketNewsData>& getKioskNewsList() const { return m_news; }
    // The same as it is laid out, column by column, two in each.
    std::vector<MarketNewsData> getKioskNewsListWithMerchant() const;

    // The owner of the stall that is visited.
    const std::string& getKioskFriendNickName() const { return m_friendNickName; }
    void setKioskFriendNickName(const std::string& name) { m_friendNickName = name; }

private:
    std::vector<MarketNewsData> m_news;
    std::string m_friendNickName;
};
