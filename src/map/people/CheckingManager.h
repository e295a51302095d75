// Who serves whom: each cashier has a queue of guests who want to pay, and each waiter one of guests who ordered a
// beer.
//
// The cashiers' part rests, as their own work does: guests queue at a counter by themselves (CFurniturePos).
#pragma once

#include <map>
#include <vector>

class GCharacter;

class CheckingManager {
public:
    static CheckingManager* getInstance() {
        static auto* const instance = new CheckingManager;
        return instance;
    }
    void check_reset();  // nobody serves, and nobody waits

    // --- Cashiers
    void registCashier(const GCharacter& cashier);
    void unregistCashier(const GCharacter& cashier);
    GCharacter* getCashier() const;             // the one who came last; null: nobody
    GCharacter* getCashierForCheck(int guest);  // sends the guest to a cashier's queue; null without any
    GCharacter* getGuestForCheck(int cashier);  // the next one, who leaves the queue; null: nobody waits
    void cancelWaitForCheck(int guest);
    int getCountWaiting() const { return shortest(m_cashiers); }  // in the shortest queue
    void allGuestOut();                                           // all who wait leave the shop

    // --- Waiters
    void registWaiter(const GCharacter& waiter);
    void unregistWaiter(const GCharacter& waiter);
    bool hasWaiter() const { return !m_waiters.empty(); }
    GCharacter* getWaiterForCheck(int guest);
    GCharacter* getTableGuestForCheck(int waiter);
    void cancelOrderBeerForCheck(int guest);
    int getCountBeerOrderWaiting() const { return shortest(m_waiters); }
    bool myBeerInOrderList(int guest) const;

private:
    using Queues = std::map<int, std::vector<int>>;  // of guests, by who serves them

    static int shortest(const Queues& queues);
    static GCharacter* join(Queues& queues, int guest, int busyState);
    static GCharacter* callNext(Queues& queues, int server);
    static bool leave(Queues& queues, int guest);  // true when he waited

    Queues m_cashiers, m_waiters;
};
