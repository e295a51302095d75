// What the player is offered when he cannot pay.
//
//     if (!cost.canPay()) return offerMoney(cost.currency);
#pragma once

#include "state/Cost.h"

// Says what is missing, and leads to the shop's page for it.
void offerMoney(Currency currency);
