/*
 * Leads a rewarded film from loading to its reward, one state at a time, as checkLoadAd is called
 * again and again. A loaded film is offered at the order board, watch() asks for it to be shown,
 * and after it closes the reward is claimed from the server and the next film is loaded. Records
 * of films watched, one for each kind, decide whether another may be offered.
 */
#include "state/shop/AdMobManager.h"

#include <algorithm>

#include "core/News.h"
#include "core/Order.h"
#include "data/Player.h"
#include "data/StringDefineDataManager.h"
#include "engine/Node.h"
#include "platform/RewardedVideo.h"
#include "state/KivoRuleData.h"
#include "state/ServerCalls.h"
#include "state/items/PostDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"

namespace {

// The icons are held weakly: one that is gone or was never set is passed over.
void show(const Weak<Node>& node, bool visible) {
    if (node) node->setVisible(visible);
}

}  // namespace

void AdMobManager::checkLoadAd(float) {
    switch (m_state) {
        case kNotStarted:
            m_state =
                RewardedVideo::load(textOf(PlayerLogin::sharedData()->isDevServer() ? "AD_UNIT_TEST" : "AD_UNIT"))
                    ? kLoading
                    : kNoFilms;
            break;
        case kLoading:
            if (RewardedVideo::isLoaded()) m_state = kLoaded;
            break;
        // The state stays kLoaded, so the conditions for an offer are tested anew at each call
        // until watch() is called.
        case kLoaded: offer(); break;
        case kShowRequested:
            // watch() is accepted during loading too, so the film may not be there yet; the
            // request waits here until it is.
            if (!RewardedVideo::isLoaded()) break;
            RewardedVideo::show();
            m_state = kShowing;
            break;
        case kShowing:
            if (RewardedVideo::isOpen()) break;
            // The reward is looked for after the film has closed. Without one nothing is
            // collected, but the next film is loaded all the same.
            if (RewardedVideo::takeReward()) collectReward();
            m_state = kNotStarted;
            break;
        case kNoFilms: break;
    }
}

// While a film opens, the finger may still be on the button: that asks for no other one, or this one's reward would be
// lost.
void AdMobManager::watch(AdKind kind) {
    if (m_state != kLoading && m_state != kLoaded) return;
    // Kept until the film has closed, because collectReward needs the kind many calls later.
    m_watched = kind;
    m_state = kShowRequested;
}

void AdMobManager::offer() {
    const bool isBoardOpen = PlayerMoney::sharedData()->getM_level() >= FournitureMissionDataManager::kFirstLevel;
    if (!m_isChecked || !isBoardOpen || player::isInLesson() || !getCanAdShow(kOrderBoard)) return;
    news::tell(AdOffered{});
    show(m_orderAd, true);
    show(m_orderNew, false);
}

void AdMobManager::collectReward() {
    news::tell(AdWatched{m_watched});
    PostDataManager::getInstance()->setAddMoviePost(false);
    show(m_orderAd, false);
    server::askFilmReward(m_watched);
}

// Example: with at most 5 films and a pause of 300 seconds, a record of 4 films, the last at
// second 1000, allows the next from second 1300 on. With a count of 5 the answer is no, however
// long ago the last one was.
bool AdMobManager::getCanAdShow(int kind) const {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    int most = 0, pause = 60;  // seconds
    if (kind == kOrderBoard) most = rules.getOrderSheetAdMax(), pause = rules.getOrderSheetAdCoolTime();
    if (kind == kPostBox) most = rules.getPostAdMax(), pause = rules.getPostAdCoolTime();
    // A maximum of 0 turns the films of these two kinds off, even for a player without a record,
    // whom the last line would let through.
    if (most <= 0 && (kind == kOrderBoard || kind == kPostBox)) return false;
    const AdMobRewardInfo* watched = getAdMobRewardInfo(kind);
    return !watched ||
           (watched->count < most && PlayerClock::sharedData()->get_totalsecond() >= watched->lastTime + pause);
}

void AdMobManager::setSpOrderAdIcon(Node* balloon) { m_orderAd = balloon; }

void AdMobManager::setSpOrderNewIcon(Node* mark) { m_orderNew = mark; }

void AdMobManager::adCooltimeCheckStart() { server::askFilmReward(kAllKinds); }

// Null for a kind without a record. The pointer leads into m_rewards and must not be kept across
// setAdMobRewardInfo, which erases and adds there.
const AdMobRewardInfo* AdMobManager::getAdMobRewardInfo(int type) const {
    return firstOf(m_rewards, [type](const auto& r) { return r.type == type; });
}

void AdMobManager::setAdMobRewardInfo(const AdMobRewardInfo& info) {
    // The old record goes first, so that a kind has one at most. `info` must therefore not refer
    // to a record in m_rewards itself: it would be erased before it is copied.
    std::erase_if(m_rewards, [&](const auto& known) { return known.type == info.type; });
    m_rewards.push_back(info);
}
