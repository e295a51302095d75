// Events for the attribution service of the Java host.
#pragma once

#include <string>

#include "core/NotBuilt.h"

class TrackingSDK {
public:
    static TrackingSDK* getInstance() {
        static auto* const instance = new TrackingSDK;
        return instance;
    }
    void setAdjustStep(int step) NOT_BUILT();  // of the tutorial
    void setAdjustRevenue(const std::string& product) NOT_BUILT();
    void setFacebookRevenue(const std::string& product) NOT_BUILT();
    void setAdjustEvent(const std::string& event, const std::string& value) NOT_BUILT();
};
