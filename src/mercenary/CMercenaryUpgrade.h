// Feeds others to a hero, who learns from them.
#pragma once

#include "ui/NotBuiltScreen.h"

class CMercenaryUpgrade : public NotBuiltScreen {
public:
    explicit CMercenaryUpgrade(int hero) : NotBuiltScreen("CMercenaryUpgrade") {}
};
