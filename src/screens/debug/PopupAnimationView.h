// Plays every animation.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupAnimationView : public NotBuiltScreen {
public:
    PopupAnimationView() : NotBuiltScreen("PopupAnimationView") {}
};
