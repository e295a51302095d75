// Milestones of the player's way, for the attribution service of the Java host.
//
// Screens report every milestone by its name. The text table gives the service's token of each one that this edition
// counts, as "ADJUST_Levelup7"; the others go nowhere.
#pragma once

#include <string>

class TrackingSDK {
public:
    static TrackingSDK* getInstance() {
        static auto* const instance = new TrackingSDK;
        return instance;
    }
    std::string getTokken(const std::string& event) const;                // empty for one that does not count
    void setAdjustEvent(const std::string& event, const std::string& value);
    void setAdjustEvent(const std::string& event, int number) { setAdjustEvent(event + std::to_string(number), ""); }
    void setAdjustStep(int step) { setAdjustEvent("Step", step); }        // of the tutorial
    void setAdjustRevenue(const std::string& price);
    void setFacebookTutorialComplete(int tutorial);
    void setFacebookRevenue(const std::string& price);
};
