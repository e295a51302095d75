// What the order boards show when an order pays: coins and stars that drop and fly to the top, tickets that rise, items
// that jump into the bag, and the small feast when a whole order is done.
#pragma once

#include <array>
#include <cstdint>

#include "core/Engine.h"
#include "data/shop/BoxItemsDataManager.h"

class OrderEffects {
public:
    enum Kind { kGold, kCash, kExp, kTicket, kKinds };

    explicit OrderEffects(Node& board) : m_board(board) {}

    void drop(Kind kind, int64_t amount);          // one of a kind at a time; nothing for an amount below 1
    Sprite* item(int type, int id, float rests = 0.2f);  // BoxItemType, and the seconds before it flies off; or null
    void pay(int64_t gold, int64_t exp, const BoxFinds& items);  // all of an order
    // Three figures with a parcel; then it calls. Nobody can touch the board meanwhile.
    void celebrate(Callback<> then);

private:
    void fly(Kind kind, Point from);

    Node& m_board;
    std::array<Ptr<Node>, kKinds> m_running;
};
