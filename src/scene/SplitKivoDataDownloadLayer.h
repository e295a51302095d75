// Fetches the animation data, which comes in pieces.
#pragma once

#include "ui/NotBuiltScreen.h"

class SplitKivoDataDownloadLayer : public NotBuiltScreen {
public:
    SplitKivoDataDownloadLayer() : NotBuiltScreen("SplitKivoDataDownloadLayer") {}
};
