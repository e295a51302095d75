// The care icons over furniture, and the profiles of friends who cared.
#pragma once

#include "core/NotBuilt.h"

class CIconCare;

class CareManager {
public:
    static CareManager* getInstance() {
        static auto* const instance = new CareManager;
        return instance;
    }
    int getCountCareIcon() const NOT_BUILT(0);
    CIconCare* getCareIconAtIndex(int index) const NOT_BUILT(nullptr);
    void onTouchCareIcon(CIconCare* icon) NOT_BUILT();
    void initCareState() NOT_BUILT();
    void removeAllCareIcon() NOT_BUILT();
    void onCompleteCareIconProgress(CIconCare* icon) NOT_BUILT();  // he has done his work
    bool getVisibleProfileBalloon() const NOT_BUILT(false);
    void setVisibleProfileBalloon(bool visible) NOT_BUILT();
    void setShowAllCareIconByFloor(int floor) NOT_BUILT();
};
