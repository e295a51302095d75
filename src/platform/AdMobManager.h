// Rewarded ads.
#pragma once

#include <string>

#include "core/NotBuilt.h"

namespace engine {
class Node;
}

class AdMobManager {
public:
    static AdMobManager* getInstance() {
        static AdMobManager* const manager = new AdMobManager;
        return manager;
    }
    void checkLoadAd(float seconds) NOT_BUILT();  // each frame
    void clearIconNameBoxNumData() NOT_BUILT();
    void setIconNameBoxNumData(const std::string& icon, int box) NOT_BUILT();  // one more reward
    void setSpOrderAdIcon(engine::Node* balloon) NOT_BUILT();  // it shows and hides both of them
    void setSpOrderNewIcon(engine::Node* mark) NOT_BUILT();
};
