// An item as stalls, adverts and merchants show it.
#pragma once

#include "ui/MadeInCode.h"

Node* addItemIcon(Node* parent, int kind, int id, float size, Place place);  // null without a parent or a picture

// What one of it may cost on a stall.
struct PriceRange {
    int least = 0, most = 0;
};
PriceRange tradePriceOf(int kind, int id);
