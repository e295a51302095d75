// The hub of the mercenaries' screens.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIMercenary : public NotBuiltScreen {
public:
    explicit UIMercenary(int tab) : NotBuiltScreen("UIMercenary") {}  // 1 arrangement, 2 roster, 3 recruitment, 4 book
};
