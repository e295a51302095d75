// One piece of gear out of several that a letter offers: `getSelectEquipmentDatas`.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupItemSelect : public NotBuiltScreen {
public:
    explicit PopupItemSelect(Callback<int> chosen) : NotBuiltScreen("PopupItemSelect") {}
};
