// What the title says when the servers rest, when a patch takes long, and when the download list does not come.
#pragma once

#include "ui/NotBuiltScreen.h"

class RWPopupServerErr : public NotBuiltScreen {
public:
    enum PopupServerErrType { kMaintenance = 0, kRepatch = 1, kNoDownloadList = 2 };
    explicit RWPopupServerErr(PopupServerErrType kind) : NotBuiltScreen("RWPopupServerErr") {}
};
