// Rewarded ads.
#pragma once

#include <string>

#include "core/NotBuilt.h"

class AdMobManager {
public:
    static AdMobManager* getInstance() {
        static AdMobManager* const manager = new AdMobManager;
        return manager;
    }
    void clearIconNameBoxNumData() NOT_BUILT();
    void setIconNameBoxNumData(const std::string& icon, int box) NOT_BUILT();  // one more reward
};
