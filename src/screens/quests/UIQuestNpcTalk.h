// The people of a quest talk about it.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIQuestNpcTalk : public NotBuiltScreen {
public:
    UIQuestNpcTalk(int line, int furnitureKind) : NotBuiltScreen("UIQuestNpcTalk") {}
};
