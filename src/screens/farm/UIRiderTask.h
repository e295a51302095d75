// The deliveries of the riders.
#pragma once

#include "core/News.h"
#include "state/riders/RiderInven.h"
#include "ui/NotBuiltScreen.h"

class UIRiderTask : public NotBuiltScreen {
public:
    UIRiderTask(int, int) : NotBuiltScreen("UIRiderTask") {
        news::hear<RiderCalledBack>({this, [this] { BackToGamePlay(); }});
    }
};
