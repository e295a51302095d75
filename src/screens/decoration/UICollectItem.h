// The collections.
#pragma once

#include "ui/NotBuiltScreen.h"

class UICollectItem : public NotBuiltScreen {
public:
    explicit UICollectItem(int) : NotBuiltScreen("UICollectItem") {}
};
