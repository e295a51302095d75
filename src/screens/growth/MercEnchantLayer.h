// A hero's numbers with his enchant, beside those with the next one.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

class UIBasePopup;
struct sMERCENARY;

class MercEnchantLayer : public Node {
public:
    MercEnchantLayer(UIBasePopup& screen, const sMERCENARY& hero);  // the screen takes care of the button
};
