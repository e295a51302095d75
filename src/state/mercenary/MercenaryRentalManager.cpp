/*
 * Keeps track of heroes lent between the player and friends, and of the one a story character
 * lends. A record in m_requests or m_received carries a state, and checkTimeExpired adds kExpired
 * to it once its time is over, so the earlier state can still be read from the sum. It also keeps
 * m_borrowed in step with the requests. Questions that must be right between two such runs compare
 * endTime with the player's clock themselves.
 */
#include "state/mercenary/MercenaryRentalManager.h"

#include <algorithm>

#include "data/orders/FournitureSelectItemDataManager.h"
#include "state/KivoRuleData.h"
#include "state/ServerCalls.h"
#include "state/player/PlayerClock.h"

using R = MercenaryRentalData;
using N = NpcMercenaryRentalData;

namespace {

int64_t now() { return PlayerClock::sharedData()->get_totalsecond(); }

const R* ofHero(const MercenaryRentalManager::List& list, int localIndex) {
    return firstOf(list, [=](const R& one) { return one.localIndex == localIndex; });
}

template <class Fits>
bool has(const MercenaryRentalManager::List& list, Fits fits) {
    return std::any_of(list.begin(), list.end(), [&](const R& one) { return fits(one.state); });
}

}  // namespace

// A loan counts from its acceptance and an open request from its asking: accepted at 1000 with a
// cooling time of 600, it ends at 1600. Other states, including those raised by kExpired, count
// from 0, so this is no longer the real end once a record has expired.
int64_t MercenaryRentalData::endTime() const {
    const int64_t start = state == kLent || state == kUsed ? acceptTime : state == kAsked ? requestTime : 0;
    return start + KivoRuleData::sharedData()->getMercernaryCoolTime();
}

MercenaryRentalManager::MercenaryRentalManager()
    : m_npcTable("ziro_Soldier.plist",
                 {{"Index", &N::mercenaryId}, {"time_limit", &N::rentTime}, {"view", &N::view}}) {}

void MercenaryRentalManager::forget() {
    removeAllRentalData();
    m_friendReceived.clear();
    m_borrowed.clear();
    m_remainRequests = 10;
    m_npcState = m_npcId = -1;
    m_npcTime = -1;
}

// The friends' list and m_borrowed are left alone; only forget clears them.
void MercenaryRentalManager::removeAllRentalData() {
    m_requests.clear();
    m_received.clear();
}

int MercenaryRentalManager::getRequestStateByLocalIndex(int localIndex) const {
    const R* request = getRequestDataByLocalIndex(localIndex);
    return request ? request->state : -1;
}

const R* MercenaryRentalManager::getRequestDataByLocalIndex(int localIndex) const {
    return ofHero(m_requests, localIndex);
}

// Passes over refusals that have expired, so they don't hide a later request for the same hero.
const R* MercenaryRentalManager::getRecieveDataByLocalIndex(int localIndex) const {
    return firstOf(m_received, [=](const R& one) {
        return one.localIndex == localIndex && one.state != R::kRefused + R::kExpired;
    });
}

const R* MercenaryRentalManager::getFriendRecieveDataByLocalIndex(int localIndex) const {
    return ofHero(m_friendReceived, localIndex);
}

// Checks the time as well, since the state stays at kLent until checkTimeExpired runs.
bool MercenaryRentalManager::isLent(int localIndex) const {
    const R* lent = getRecieveDataByLocalIndex(localIndex);
    return lent && (lent->state == R::kLent || lent->state == R::kUsed) && lent->endTime() > now();
}

bool MercenaryRentalManager::isWaitingForAnswer() const {
    return has(m_requests, [](int state) { return state == R::kAsked; });
}

// --- Time

void MercenaryRentalManager::checkTimeExpired() {
    // The test against kExpired makes sure it is added only once, which keeps the remainder by
    // kExpired equal to the earlier state.
    for (List* list : {&m_requests, &m_received})
        for (R& one : *list)
            if (one.state < R::kExpired && one.endTime() <= now()) one.state += R::kExpired;
    // Removal comes before adding: a hero with an old expired request and a new loan must end up
    // in m_borrowed, and the other order would drop him.
    for (const R& one : m_requests)
        if (one.state >= R::kExpired) removeFriendMercenaryLocalIndex(one.localIndex);
    for (const R& one : m_requests)
        if (one.state == R::kLent) addFriendMercenaryLocalIndex(one.localIndex);
}

void MercenaryRentalManager::removeExpiredRefuseRcvData() {
    // Needed first, because the loop below recognises only states that have already been raised.
    checkTimeExpired();
    // The end is worked out from requestTime here, as endTime counts expired states from 0.
    const int64_t wait = KivoRuleData::sharedData()->getMercernaryCoolTime();
    for (const R& one : m_received)
        if ((one.state == R::kRefused + R::kExpired || one.state == R::kAsked + R::kExpired) &&
            one.requestTime + wait <= now())
            server::endRental(one.requestId);
}

// Index 0 stands for the story character's hero and depends on his remaining time. A friend's hero
// needs a request at kLent; unlike in isLent, kUsed isn't enough.
bool MercenaryRentalManager::mayStillFight(int localIndex) const {
    constexpr int kOfStory = 0;  // whom a story character has lent
    const R* request = getRequestDataByLocalIndex(localIndex);
    return localIndex == kOfStory ? getRemainRentTime() > 0
                                  : request && request->state == R::kLent && request->endTime() > now();
}

void MercenaryRentalManager::addFriendMercenaryLocalIndex(int localIndex) {
    if (std::find(m_borrowed.begin(), m_borrowed.end(), localIndex) == m_borrowed.end())
        m_borrowed.push_back(localIndex);
}

void MercenaryRentalManager::removeFriendMercenaryLocalIndex(int localIndex) { std::erase(m_borrowed, localIndex); }

// --- Bubbles

bool MercenaryRentalManager::showMapBubble() const {
    return has(m_requests, [](int state) { return state == R::kLent; });
}

bool MercenaryRentalManager::showReqBubble() const {
    return has(m_received, [](int state) { return state == R::kAsked; });
}

bool MercenaryRentalManager::showBackBubble() const {
    return has(m_received, [](int state) { return state > R::kExpired && state <= R::kUsed + R::kExpired; });
}

// The remainder strips kExpired, so a loan counts whether or not checkTimeExpired has marked it.
// For marked ones the time isn't asked, since their endTime no longer means anything.
bool MercenaryRentalManager::hasPresent() const {
    return std::ranges::any_of(m_received, [](const R& one) {
        return one.state % R::kExpired >= R::kLent && (one.state > R::kExpired || one.endTime() <= now());
    });
}

// With a rate of 30, draws below 30 give one of the extensions and the rest a weighted choice from
// the goods. If that choice yields nothing, an extension is given too.
int MercenaryRentalManager::getMercenaryRentRewardItemIDUseOrderSheetDatas() const {
    constexpr int kExtensions[] = {21, 22, 23};  // materials that extend the shop
    const auto goods = FournitureSelectItemDataManager::getInstance()->getItemListForRentReward();
    const auto* drawn = randomPercent() < KivoRuleData::sharedData()->getExtendItemRentRewardRate()
                            ? nullptr
                            : pickWeighted(goods, &FournitureSelectItemData::selectPoint);
    return drawn ? drawn->mtrlId : *pick(kExtensions);
}

// --- Whom a story character lends

std::vector<const N*> MercenaryRentalManager::getNpcMercList() const {
    return m_npcTable.findAllIf([](const N& row) { return row.view != -1; });
}

// A hero without a row in the table gets twelve hours.
int MercenaryRentalManager::getRentTimeByMercID(int npcId) const {
    constexpr int kHalfDay = 43200;  // seconds
    return m_npcTable.value(&N::mercenaryId, npcId, &N::rentTime, kHalfDay);
}

// Taken at 1000 for 43200 seconds, at 40000 there are 4200 left. The result turns negative once
// the time is over, so compare it with > 0.
int64_t MercenaryRentalManager::getRemainRentTime() const {
    return m_npcState == 0 || m_npcState == 1 ? m_npcTime + getRentTimeByMercID(m_npcId) - now() : 0;
}
