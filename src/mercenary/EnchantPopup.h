// Makes a piece of gear better by using up others.
#pragma once

#include "ui/NotBuiltScreen.h"

struct _UserEquipmentData;

class EnchantPopup : public NotBuiltScreen {
public:
    explicit EnchantPopup(const _UserEquipmentData&) : NotBuiltScreen("EnchantPopup") {}
};
