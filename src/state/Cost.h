// Prices. Tables, dialogs and the shop's pages number the currencies differently; past these functions there is only
// `Currency`.
#pragma once

#include <cstdint>

enum class Currency { gold, cash, hearts };

Currency currencyFrom0(int number);  // 0 gold, 1 cash
Currency currencyFrom1(int number);  // 0 or 1 gold, 2 cash, 3 hearts

struct Cost {
    Currency currency = Currency::gold;
    int64_t amount = 0;

    bool canPay() const;
    const char* icon() const;  // the currency's picture
};
