/*
 * Keeps one queue of guest indices for each registered cashier and waiter, and runs both kinds
 * through the same four helpers. `join` puts a guest into a queue, `callNext` takes the first one
 * out, `leave` withdraws him, and `shortest` tells how crowded it is. Servers must register before
 * a guest can join. Queues hold indices rather than pointers, so a character may vanish while he
 * waits; each index is looked up again before use.
 */
#include "map/people/CheckingManager.h"

#include <algorithm>

#include "core/Format.h"
#include "engine/Log.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/CashierFSM.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/WaiterFSM.h"
#include "state/player/PlayerGuests.h"

using shopfloor::character;

namespace {

template <class... Values>
void note(const char* text, Values... values) {
    engine::log(MakeStr(text, values...));
}

}  // namespace

// The queues go with the servers, so `join` gives null until somebody registers again.
void CheckingManager::check_reset() {
    m_cashiers.clear();
    m_waiters.clear();
}

// --- Queues

int CheckingManager::shortest(const Queues& queues) {
    const auto least = std::min_element(queues.begin(), queues.end(),
                                        [](const auto& a, const auto& b) { return a.second.size() < b.second.size(); });
    // 0 means either that some server has an empty queue or that there is no server at all.
    return least == queues.end() ? 0 : static_cast<int>(least->second.size());
}

// The shortest queue; among empty ones that of somebody who rests rather than that of the first, if he is busy.
GCharacter* CheckingManager::join(Queues& queues, int guest, int busyState) {
    if (queues.empty()) return nullptr;
    const auto isBusy = [=](int server) {
        const GCharacter* one = character(server);
        return one && one->ai()->getM_AIState() == busyState;
    };
    // Only the first server's state is needed here: if he rests, an empty queue of his wins any
    // tie.
    const bool isFirstBusy = isBusy(queues.begin()->first);
    auto best = queues.begin();
    for (auto one = queues.begin(); one != queues.end(); ++one) {
        if (one->second.size() < best->second.size()) {
            // A strict comparison leaves ties with the lower index. With empty queues for 3 and 7,
            // the guest goes to 3, unless 3 is busy and 7 isn't.
            best = one;
        } else if (one->second.empty() && isFirstBusy && !isBusy(one->first)) {
            best = one;
            break;
        }
    }
    GCharacter* server = character(best->first);
    // If the chosen server has vanished, the guest joins no queue and the caller gets null.
    if (server) best->second.push_back(guest);
    return server;
}

// Each index is erased before its guest is judged, so vanished guests are cleared on the way. From
// 4, 9 with 4 gone, the call returns 9 and leaves the queue empty.
GCharacter* CheckingManager::callNext(Queues& queues, int server) {
    const auto found = queues.find(server);
    if (found == queues.end()) return nullptr;
    std::vector<int>& waiting = found->second;
    while (!waiting.empty()) {
        GCharacter* guest = character(waiting.front());
        waiting.erase(waiting.begin());
        if (guest) return guest;  // others have vanished meanwhile
    }
    return nullptr;
}

// He may be in service rather than in a queue, so each server passed is also freed of him as
// partner. That alone doesn't make the result true; only a place in a queue does, and the search
// ends there.
bool CheckingManager::leave(Queues& queues, int guest) {
    for (auto& [server, waiting] : queues) {
        GCharacter* serving = character(server);
        const GCharacter* served = serving ? serving->ai()->m_partner.get() : nullptr;
        if (served && served->getM_charIndex() == guest) serving->ai()->m_partner = nullptr;
        const auto place = std::find(waiting.begin(), waiting.end(), guest);
        if (place == waiting.end()) continue;
        waiting.erase(place);
        return true;
    }
    return false;
}

// --- Cashiers

void CheckingManager::registCashier(const GCharacter& cashier) {
    const int index = cashier.getM_charIndex();
    // A second registration changes nothing: the queue is kept, and so is the index of the cashier
    // who came last.
    if (!m_cashiers.try_emplace(index).second) return;
    note("CheckingManager::registCashier >> CASHIER: %d", index);
    PlayerGuests::sharedData()->set_iCashierIndex(index);
}

// Erasing the entry drops his queue too, so guests still in it wait nowhere afterwards.
void CheckingManager::unregistCashier(const GCharacter& cashier) {
    if (m_cashiers.erase(cashier.getM_charIndex()))
        note("CheckingManager::unregistCashier >> CASHIER: %d", cashier.getM_charIndex());
}

GCharacter* CheckingManager::getCashier() const {
    return character(PlayerGuests::sharedData()->get_iCashierIndex());
}

GCharacter* CheckingManager::getCashierForCheck(int guest) {
    return join(m_cashiers, guest, CashierFSM::kCheck);
}

GCharacter* CheckingManager::getGuestForCheck(int cashier) {
    GCharacter* guest = callNext(m_cashiers, cashier);
    if (guest) note("CheckingManager::getGuestForCheck CASHIER: %d >> GUEST: %d", cashier, guest->getM_charIndex());
    return guest;
}

void CheckingManager::cancelWaitForCheck(int guest) {
    if (leave(m_cashiers, guest)) note("CheckingManager::cancelWaitForCheck GUEST: %d", guest);
}

void CheckingManager::allGuestOut() {
    for (auto& [cashier, waiting] : m_cashiers) {
        // The queue is emptied before its guests are sent away, so a guest who withdraws while
        // leaving can't change the vector this loop walks through. The cashiers stay registered.
        for (int index : std::exchange(waiting, {})) {
            GCharacter* guest = character(index);
            // Characters with another kind of machine leave the queue as well, but aren't told to
            // go.
            if (auto* machine = guest ? dynamic_cast<GuestFSM*>(&guest->ai()->machine()) : nullptr)
                machine->SetActionGuestExit(GuestFSM::kDisappointed);
        }
    }
}

// --- Waiters

void CheckingManager::registWaiter(const GCharacter& waiter) {
    if (m_waiters.try_emplace(waiter.getM_charIndex()).second)
        note("CheckingManager::registWaiter >> WAITER: %d", waiter.getM_charIndex());
}

void CheckingManager::unregistWaiter(const GCharacter& waiter) {
    if (m_waiters.erase(waiter.getM_charIndex()))
        note("CheckingManager::unregistWaiter >> WATER: %d", waiter.getM_charIndex());
}

GCharacter* CheckingManager::getWaiterForCheck(int guest) {
    GCharacter* waiter = join(m_waiters, guest, WaiterFSM::kServing);
    if (waiter) note("CheckingManager::getWaiterForCheck GUEST: %d >> WAITER: %d", guest, waiter->getM_charIndex());
    return waiter;
}

// The guest leaves the queue here, so from now on `myBeerInOrderList` is false for him though he
// may not have his beer yet.
GCharacter* CheckingManager::getTableGuestForCheck(int waiter) {
    GCharacter* guest = callNext(m_waiters, waiter);
    if (guest) note("CheckingManager::getTableGuestForCheck WAITER: %d >> GUEST: %d", waiter, guest->getM_charIndex());
    return guest;
}

// Also ends the service of a waiter who already has him as partner, as `leave` does; only a guest
// taken out of a queue is noted.
void CheckingManager::cancelOrderBeerForCheck(int guest) {
    if (leave(m_waiters, guest)) note("CheckingManager::cancelOrderBeerForCheck GUEST : %d erased", guest);
}

bool CheckingManager::myBeerInOrderList(int guest) const {
    return std::any_of(m_waiters.begin(), m_waiters.end(), [guest](const auto& queue) {
        return std::find(queue.second.begin(), queue.second.end(), guest) != queue.second.end();
    });
}
