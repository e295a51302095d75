// The post box.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class PopupPostBox : public NotBuiltScreen {
public:
    PopupPostBox() : NotBuiltScreen("PopupPostBox") {}
    void allReceive() NOT_BUILT();
    void removeMoviePostItem() NOT_BUILT();        // the ads among the letters, while no film is ready

private:
    InstanceManager::Entry m_entry{"PopupPostBox", this};
};
