// What a play zone is at, and who may help there.
#pragma once

#include "core/News.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "ui/NotBuiltScreen.h"

class PopupAlbaState : public NotBuiltScreen {
public:
    explicit PopupAlbaState(CFurniturePlayZone*) : NotBuiltScreen("PopupAlbaState") {
        news::hear<PlayZonePasswordSet>({this, &PopupAlbaState::updatePwdPtn});
    }

private:
    void updatePwdPtn(const PlayZonePasswordSet& set) NOT_BUILT();
};
