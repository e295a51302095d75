// A hero's own screen: he, what he wears, and what makes him better.
#pragma once

#include "ui/NotBuiltScreen.h"

class MercenaryEquipmentLayer : public NotBuiltScreen {
public:
    explicit MercenaryEquipmentLayer(int hero) : NotBuiltScreen("MercenaryEquipmentLayer") {}
};
