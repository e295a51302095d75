// What heroes out of a box cost: the box's tickets as long as there are enough, else gold or gems; some boxes take only
// tickets.
//
//     const DrawPrice price = priceOfDraws(box, 10);
//     if (!price.canPay) …
#pragma once

#include "ui/MadeInCode.h"

struct BoxListData;

enum eGACHA_MONEY { kDrawGold = 1, kDrawCash, kNormalTicket, kHighTicket, kThemeTicket, kPremiumTicket };
enum eGACHA_DRAW { kOneDraw = 1, kTenDraws = 10 };

struct DrawPrice {
    eGACHA_MONEY money;
    int amount;
    bool canPay;
    bool isTicket() const { return money >= kNormalTicket; }
};

DrawPrice priceOfDraws(const BoxListData& box, int draws);

// Its icon and the amount, side by side around the place.
void addPrice(Node* parent, eGACHA_MONEY money, int amount, Place place, const TextLook& look = {});
