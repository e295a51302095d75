/*
 * Turns the numberings of the currencies into one type, and checks a price against what the player
 * has.
 */
#include "state/Cost.h"

#include "state/player/PlayerFriends.h"
#include "state/player/PlayerMoney.h"

// Each number other than 1 counts as gold.
Currency currencyFrom0(int number) { return number == 1 ? Currency::cash : Currency::gold; }

// Unknown numbers fall back to gold: 2 gives cash, 3 hearts, 7 gold.
Currency currencyFrom1(int number) {
    return number == 2 ? Currency::cash : number == 3 ? Currency::hearts : Currency::gold;
}

// Having exactly the amount is enough. Hearts are kept with the friends, not with the money.
bool Cost::canPay() const {
    const auto* player = PlayerMoney::sharedData();
    switch (currency) {
        case Currency::gold: return player->getM_gold() >= amount;
        case Currency::cash: return player->getM_cash() >= amount;
        case Currency::hearts: return PlayerFriends::sharedData()->getM_socialHeart() >= amount;
    }
    return false;
}

const char* Cost::icon() const {
    switch (currency) {
        case Currency::cash: return "UI_Resources_Q/Image_Common/icon_cash";
        case Currency::hearts: return "UI_Resources_Q/Image_Common/icon_heart";
        default: return "UI_Resources_Q/Image_Common/icon_gold";
    }
}
