// Rewarded ads.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/NotBuilt.h"

namespace engine {
class Node;
}

// How many ads of a kind the player has watched, as the server counts them.
struct AdMobRewardInfo {
    int type = 0, count = 0;
    int64_t lastTime = 0;  // the server's second
};

class AdMobManager {
public:
    enum AdKind { kNone = -1, kAllKinds = 0, kOrderBoard = 1, kPostBox = 2, kSalesman = 3 };

    static AdMobManager* getInstance() {
        static AdMobManager* const manager = new AdMobManager;
        return manager;
    }
    void checkLoadAd(float seconds) NOT_BUILT();  // each frame
    int getCurrentEventType() const { return m_watched; }       // the kind of the ad that is being watched
    void setCurrentEventType(int kind) { m_watched = kind; }
    bool getCheckStart() const { return m_isChecked; }          // the server has told all kinds
    void setCheckStart(bool checked) { m_isChecked = checked; }
    const AdMobRewardInfo* getAdMobRewardInfo(int type) const;  // null for a kind that the server never told
    void setAdMobRewardInfo(const AdMobRewardInfo& info);
    void removeAllAdMobRewardInfoList() { m_rewards.clear(); }
    void clearIconNameBoxNumData() NOT_BUILT();
    void setIconNameBoxNumData(const std::string& icon, int box) NOT_BUILT();  // one more reward
    void setSpOrderAdIcon(engine::Node* balloon) NOT_BUILT();  // it shows and hides both of them
    void setSpOrderNewIcon(engine::Node* mark) NOT_BUILT();

private:
    std::vector<AdMobRewardInfo> m_rewards;
    int m_watched = kNone;
    bool m_isChecked = false;
};
