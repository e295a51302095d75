/*
 * Holds the stall looked at last as a row of slots, beside the merchant's finds and two records
 * kept in the device's settings: who has paid for an advert, and how often a wrong PIN was entered
 * today. The slots are built from the list of sales and the stall's level, which
 * MarketSlotDataManager supplies, so the level must be set before createMarketSlotData runs. The
 * paid adverts are read from the settings at each call, whereas the PIN counts are loaded once at
 * construction and written back after each wrong entry.
 */
#include "state/market/MarketItemDataManager.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoStringUtils.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "engine/Settings.h"
#include "engine/Value.h"
#include "state/KivoUtilityTime.h"
#include "state/market/MarketSlotDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerVisit.h"

namespace {

using D = MarketItemData;

constexpr const char *kWrongPinsKey = "PASSWORDINPUTDATA", *kPaidAdvertKey = "CASH_ADD_BUY",
                     *kAdvertPayerKey = "CASH_ADD_BUYER";

std::string ownId() { return std::to_string(PlayerLogin::sharedData()->userID()); }

// Those of this device whose next advert is paid.
std::vector<std::string> advertPayers() {
    // The flag decides whether the text is read at all; without it nobody has paid, whatever the
    // text holds.
    const bool isAnybody = engine::settings::flag(kPaidAdvertKey);
    return isAnybody ? KivoStringUtils::split(engine::settings::text(kAdvertPayerKey), ',')
                     : std::vector<std::string>();
}

void keepAdvertPayers(const std::vector<std::string>& payers) {
    // Flag and list are written together, so an emptied list also switches the flag off.
    engine::settings::set(kPaidAdvertKey, !payers.empty());
    engine::settings::set(kAdvertPayerKey, KivoStringUtils::insert(payers, ","));
    engine::settings::flush();
}

// Only the player can buy a slot more, and only at his own stall.
bool canBuySlot() {
    return !isVisiting() && MarketItemDataManager::getInstance()->isOwn &&
           MarketSlotDataManager::getInstance()->canAddLastLockSlot();
}

D ownSlot(int slot, int state) {
    D made;
    made.slot = slot;
    made.state = state;
    return made;
}

}  // namespace

void MarketItemDataManager::forget() {
    // The wrong PIN counts are left alone, so a change of player does not reset them.
    m_slots.clear();
    m_found.clear();
    isOwn = true;
    searchRestEnd = 0;
}

void MarketItemDataManager::forgetShop() {
    // The merchant's finds and his rest time are kept here, unlike in forget.
    m_slots.clear();
    isOwn = true;
    news::tell(OwnStallTold{});  // nothing is known to be sold there
}

// --- The stall

void MarketItemDataManager::createMarketSlotData(const List& sales) {
    const auto* levels = MarketSlotDataManager::getInstance();
    const MarketSlotData* level = levels->getItemByLevel(levels->getMarketSlotLevel());
    // Slots that exist are never rebuilt: call removeMarketSlotData first to show another stall or
    // new sales.
    if (!level || !m_slots.empty()) return;
    for (int slot = 0; slot < level->slots; ++slot) {
        // A sale is matched by its slot number, not by its place in the list. One whose number is
        // beyond the level's slots is left out.
        const D* sale = firstOf(sales, [slot](const D& one) { return one.slot == slot; });
        m_slots.push_back(sale ? *sale : ownSlot(slot, D::kEmpty));
    }
    // The size is the next free number: after slots 0 to 3 the locked one becomes slot 4.
    if (canBuySlot()) m_slots.push_back(ownSlot(static_cast<int>(m_slots.size()), D::kLocked));
}

void MarketItemDataManager::createNewSlot() {
    if (m_slots.empty() || isVisiting()) return;
    // This takes the last slot to be the locked one. The check below reads the level as it is now,
    // so whether another locked slot follows depends on the level set before this call.
    m_slots.back().state = D::kEmpty;
    if (canBuySlot()) m_slots.push_back(ownSlot(static_cast<int>(m_slots.size()), D::kLocked));
}

const D* MarketItemDataManager::getMarketItemBySlotNum(int slot) const {
    return firstOf(m_slots, [slot](const D& one) { return one.slot == slot; });
}

bool MarketItemDataManager::checkSoldOutItem() const {
    return firstOf(m_slots, [](const D& one) { return one.state == D::kSold; });
}

int64_t MarketItemDataManager::getAdvertiseRemainTime() const {
    constexpr int kBetweenAdverts = 2700;  // seconds
    int64_t last = 0;
    for (const D& slot : m_slots)
        if (slot.isAdvertised == 1) last = std::max<int64_t>(last, slot.advertTime);
    return last - PlayerClock::sharedData()->get_totalsecond() - kBetweenAdverts;
}

bool MarketItemDataManager::hasPaidAdvert() {
    const auto payers = advertPayers();
    return std::find(payers.begin(), payers.end(), ownId()) != payers.end();
}

void MarketItemDataManager::payAdvert() {
    // Without this check a second payment would enter the same id twice.
    if (hasPaidAdvert()) return;
    auto payers = advertPayers();
    payers.push_back(ownId());
    keepAdvertPayers(payers);
}

void MarketItemDataManager::usePaidAdvert() {
    auto payers = advertPayers();
    // The settings are written only if an entry was really removed.
    if (std::erase(payers, ownId()) > 0) keepAdvertPayers(payers);
}

// --- What the merchant has found

const D* MarketItemDataManager::getSearchItemByIdx(int place) const {
    return firstOf(m_found, [place](const D& one) { return one.slot == place; });
}

const D* MarketItemDataManager::getSearchItemByRegKey(int registration) const {
    return firstOf(m_found, [registration](const D& one) { return one.registration == registration; });
}

void MarketItemDataManager::setItemSoldOut(int registration) {
    // Changes the merchant's finds only; the slots of the stall keep their state.
    for (D& item : m_found)
        if (item.registration == registration) item.state = D::kSold;
}

// --- Wrong PINs, kept as "owner/count/day,…"

int MarketItemDataManager::getWorngPassInputCount(int64_t owner) const {
    const auto found = m_wrongPins.find(owner);
    // A count from another day reads as 0, so the first wrong PIN of a new day is returned as 1.
    return found != m_wrongPins.end() && found->second.day == KivoUtility::getCurrentDate() ? found->second.count : 0;
}

int MarketItemDataManager::setWrongPassInputRecodeAndReturnCount(int64_t owner) {
    const int count = getWorngPassInputCount(owner) + 1;
    m_wrongPins[owner] = {count, KivoUtility::getCurrentDate()};
    savePassInputCount();
    return count;
}

void MarketItemDataManager::loadInputCount() {
    const int today = KivoUtility::getCurrentDate();
    for (const std::string& record : KivoStringUtils::split(engine::settings::text(kWrongPinsKey), ',')) {
        const auto parts = KivoStringUtils::split(record, '/');
        // With today as 5, "12/3/5" gives owner 12 three wrong entries, while "12/3/4" is dropped.
        // A record without exactly three parts is dropped too.
        if (parts.size() == 3 && engine::toInt(parts[2]) == today)
            m_wrongPins.emplace(engine::toInt64(parts[0]), WrongPins{engine::toInt(parts[1]), today});
    }
}

void MarketItemDataManager::savePassInputCount() const {
    const int today = KivoUtility::getCurrentDate();
    std::vector<std::string> records;
    // Counts of other days stay in the map but are not written, which keeps the stored text from
    // growing day by day.
    for (const auto& [owner, pins] : m_wrongPins)
        if (pins.day == today) records.emplace_back(MakeStr("%d/%d/%d", owner, pins.count, pins.day));
    engine::settings::set(kWrongPinsKey, KivoStringUtils::insert(records, ","));
    engine::settings::flush();
}
