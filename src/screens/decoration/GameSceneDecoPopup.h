// Asks before decoration mode buys or sells: with the item's picture and its price.
#pragma once

#include <cstdint>

#include "screens/decoration/GameSceneDeco.h"

class GameSceneDecoPopup {
public:
    static void open(GameSceneDeco& deco);
    // The player has answered the open question.
    static void processTouchPopupBuySell(bool cancelled);

    // What an action costs, or brings for a sale.
    static int64_t priceOf(GameSceneDeco& deco);
};
