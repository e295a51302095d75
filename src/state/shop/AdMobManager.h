// Rewarded ads: at the order board, in the post box and with the travelling salesman.
//
// A film is fetched ahead. While one is loaded, a screen may offer it, and the player watches it. The server gives the
// reward of its kind. `platform` sees to it.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "core/Engine.h"

// How many ads of a kind the player has watched, as the server counts them.
struct AdMobRewardInfo {
    int type = 0, count = 0;
    int64_t lastTime = 0;  // the server's second
};

// News
struct AdOffered {};                                            // at the order board
struct AdWatched { int kind; };
struct AdRewarded { int gold, cash; };

class AdMobManager {
public:
    enum AdKind { kNone = -1, kAllKinds = 0, kOrderBoard = 1, kPostBox = 2, kSalesman = 3 };
    enum AdMobState { kNotStarted = 0, kLoading = 2, kLoaded = 3, kShowRequested = 4, kShowing = 5, kNoFilms = 8 };
    using Reward = std::pair<std::string, int>;                 // icon and box

    static AdMobManager* getInstance() {
        static AdMobManager* const manager = new AdMobManager;
        return manager;
    }

    void checkLoadAd(float seconds);                            // each frame
    AdMobState getAdMobState() const { return m_state; }
    void setAdMobState(AdMobState state) { m_state = state; }
    void watch(AdKind kind);                                    // now, or as soon as the next one is loaded
    bool getCanAdShow(int kind) const;                          // as the rules and the server's counts have it
    int getCurrentEventType() const { return m_watched; }       // the kind of the ad that is being watched
    void setCurrentEventType(int kind) { m_watched = kind; }

    // --- What the server has told
    void adCooltimeCheckStart();                                // asks for it
    bool getCheckStart() const { return m_isChecked; }          // it has told all kinds
    void setCheckStart(bool checked) { m_isChecked = checked; }
    const AdMobRewardInfo* getAdMobRewardInfo(int type) const;  // null for a kind that the server never told
    void setAdMobRewardInfo(const AdMobRewardInfo& info);
    void removeAllAdMobRewardInfoList() { m_rewards.clear(); }

    // --- What the order board's ads give
    void clearIconNameBoxNumData() { m_boxes.clear(); }
    void setIconNameBoxNumData(const std::string& icon, int box) {
        m_boxes.emplace_back(icon, box);
    }                                                             // one more reward
    Reward getIconNameBoxNumDataFirst() const { return box(0); }  // box -1 without one
    Reward getIconNameBoxNumDataSecond() const { return box(1); }

    // --- The order button's marks in the HUD: the ad's balloon stands in the place of the other
    void setSpOrderAdIcon(Node* balloon);
    void setSpOrderNewIcon(Node* mark);

private:
    Reward box(size_t index) const { return index < m_boxes.size() ? m_boxes[index] : Reward{"", -1}; }
    void offer();
    void collectReward();

    std::vector<AdMobRewardInfo> m_rewards;
    std::vector<Reward> m_boxes;
    Weak<Node> m_orderAd, m_orderNew;
    AdMobState m_state = kNotStarted;
    int m_watched = kNone;
    bool m_isChecked = false;
};
