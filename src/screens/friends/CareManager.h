// The care icons over furniture, and the profiles of friends who cared.
#pragma once

#include "core/NotBuilt.h"

class CareManager {
public:
    static CareManager* getInstance() {
        static auto* const instance = new CareManager;
        return instance;
    }
    void initCareState() NOT_BUILT();
    void removeAllCareIcon() NOT_BUILT();
    bool getVisibleProfileBalloon() const NOT_BUILT(false);
    void setVisibleProfileBalloon(bool visible) NOT_BUILT();
    void setShowAllCareIconByFloor(int floor) NOT_BUILT();
};
