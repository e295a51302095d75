// Announces the event for players of a new level.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupLevelEvent : public NotBuiltScreen {
public:
    PopupLevelEvent() : NotBuiltScreen("PopupLevelEvent") {}
};
