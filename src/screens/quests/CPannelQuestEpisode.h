// The book of a story line's episodes, open at the running one.
#pragma once

#include "ui/NotBuiltScreen.h"

class CPannelQuestEpisode : public NotBuiltScreen {
public:
    CPannelQuestEpisode(int part, int line) : NotBuiltScreen("CPannelQuestEpisode") {}
};
