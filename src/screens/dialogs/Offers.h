// What the player is offered when he cannot pay.
//
//     if (!cost.canPay()) return offerMoney(cost.currency);
#pragma once

#include "core/Engine.h"
#include "state/Cost.h"

// Says what is missing, and leads to the shop's page for it. `goes` is called before the shop opens, which lies over
// all that stays: some screens close then.
void offerMoney(Currency currency, Callback<> goes = {});
