// What the player has bought of the packages.
#include <algorithm>
#include <utility>

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/Refill.h"
#include "state/player/PlayerClock.h"
#include "state/shop/PackageItemDataManager.h"

// The row is flat: 0 is the monthly count, 2 to 4 and 5 to 7 are two daily packages of item, start
// and end, 8 is the grow-up package and 9 to 13 are its reward flags. An empty row leaves the
// earlier values.
void PackageItemDataManager::readCounters(Row counters) {
    if (counters.size() == 0) return;
    enum { kMonthly, kDaily = 2, kSecondDaily = 5, kGrowUp = 8, kGrowRewardsFrom };
    constexpr int kSecondSlotItem = 2;
    m_bought.monthly = counters.integer(kMonthly);

    const auto daily = [&](int at) {
        return DailyReward{counters.integer(at), counters.text(at + 1, "0"), counters.text(at + 2, "0")};
    };
    m_bought.daily = {daily(kDaily), daily(kSecondDaily)};
    // Item 2 moves to the second slot if that one is empty: items 2 and 0 become 0 and 2, while 2
    // and 1 stay as they are.
    if (m_bought.daily[0].item == kSecondSlotItem && m_bought.daily[1].item == 0)
        m_bought.daily = {DailyReward(), m_bought.daily[0]};

    // The smaller grow-up package lacks the last reward.
    constexpr int kLargePackage = 2;
    const int growUp = m_bought.growUp = counters.integer(kGrowUp);
    for (int i = 0; i < kGrowRewards; ++i)
        m_bought.growRewards[i] = growUp >= 1 && (i < kGrowRewards - 1 || growUp == kLargePackage) &&
                           counters.number(kGrowRewardsFrom + i) != 0;
}

// "C" is replaced by each map that arrives, while an empty "D" or "J" and a missing "V" leave the
// earlier values.
void PackageItemDataManager::readPurchases(Row lists) {
    if (!lists.isMap()) return;
    m_bought.growUpData.clear();
    for (Row package : lists.row("C")) m_bought.growUpData.push_back(integersIn(package));
    if (lists.row("D").size() > 0) m_bought.seconds = integersIn(lists.row("D"));
    if (lists.row("V").isThere()) setVipEndTime(lists.number("V"));
    if (lists.row("J").size() > 0) m_bought.resettable = integersIn(lists.row("J"));
}

// Writes the same reward flags as readCounters, so the later call decides them.
void PackageItemDataManager::readGrowUpPackages(Row packages) {
    if (packages.size() == 0) return;
    constexpr const char* kLargePackage = "C2";
    m_bought.growUpPackages.clear();
    m_bought.growRewards = {};
    for (Row package : packages) {
        const std::vector<int> rewards = integersIn(package.row(1));
        // The large package goes into growUp and the flags instead of the map, so
        // isBuyGrowUpPackage does not find it.
        if (package.text(0) != kLargePackage) {
            m_bought.growUpPackages[package.text(0)] = rewards;
            continue;
        }
        m_bought.growUp = 2;
        // Only the number of rewards matters: a list of three marks the first three as taken, and
        // a longer one stops at the last flag.
        std::fill_n(m_bought.growRewards.begin(), std::min(rewards.size(), m_bought.growRewards.size()), true);
    }
}

// Here an empty list does clear the counts. Of two rows for one ticket the later wins.
void PackageItemDataManager::readExpTickets(Row counts) {
    m_bought.expTickets.clear();
    for (Row row : counts) m_bought.expTickets[row.integer(0)] = row.integer(1);
}

bool PackageItemDataManager::getGrowRewardState(int reward) const {
    const bool* taken = at(m_bought.growRewards, reward);
    return !taken || *taken;
}

int PackageItemDataManager::getExpBuyCountByIndex(int ticket) const {
    const auto found = m_bought.expTickets.find(ticket);
    return found == m_bought.expTickets.end() ? 0 : found->second;
}

int PackageItemDataManager::getSecondPackageBuyCount(int place) const {
    const int* count = at(m_bought.seconds, place);
    return count ? *count : -1;
}

int PackageItemDataManager::getResetPkgBuyCount(int package) const {
    const int* count = at(m_bought.resettable, package);
    return count ? *count : -1;
}

int64_t PackageItemDataManager::getVipRemainTime() const {
    return std::max<int64_t>(0, m_bought.vipEnd - PlayerClock::sharedData()->get_totalsecond());
}

void PackageItemDataManager::setVipEndTime(int64_t end) {
    m_bought.vipEnd = end;
    checkVipRemainTime();
}

void PackageItemDataManager::checkVipRemainTime() {
    const bool isVip = getVipRemainTime() > 0;
    // The new state is stored before the news goes out, so a listener that calls this again does
    // not repeat it. Prolonging a VIP time that still runs tells nothing.
    if (std::exchange(m_bought.wasVip, isVip) == isVip) return;
    news::tell(VipChanged{});
}
