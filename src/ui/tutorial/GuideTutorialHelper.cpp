/*
 * Records how far the player is in the guided tutorial, tells the server and the tracking, and
 * leads through the reward at a chapter's end. The popup's button stores what comes next in m_next
 * and calls setProgressStep(); a good reply goes on to rewarded(), a refusal to notRewarded(). The
 * progress is kept both here and in the player's data, and both are written before the server
 * answers.
 */
#include "ui/tutorial/GuideTutorialHelper.h"

#include "data/quests/TutorialDataManager.h"
#include "network/Reply.h"
#include "network/PlayerRequest.h"
#include "platform/TrackingSDK.h"
#include "state/KivoGameData.h"
#include "state/levels/LevelUpManager.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

// Clears only this object's copy; init() reads the progress from the player's data again.
void GuideTutorialHelper::forget() {
    m_progress = 0;
    m_next = {};
}

void GuideTutorialHelper::init() { m_progress = KivoGameData::sharedData()->getGuideTutorialStep(); }

bool GuideTutorialHelper::isComplete() const { return m_progress == GuideTutorial::kAllLearned; }

namespace {

// Null for a progress that ends no chapter: 18 has an event, 19 has none.
const char* eventOf(int progress) {
    switch (progress) {
        case 18: return "KioskGuideTutorialComplete";
        case 20: return "FournitureGuideTutorialComplete";
        case 22: return "MercenaryGuideTutorialComplete";
        case 24: return "BattleZoneGuideTutorialComplete";
        case 25: return "EquipmentGuideTutorialComplete";
        case 26: return "PackcenterGuideTutorialComplete";
        case 27: return "EnchantGuideTutorialComplete";
        default: return nullptr;
    }
}

}  // namespace

void GuideTutorialHelper::setProgressStep(int progress, int reward) {
    KivoGameData* player = KivoGameData::sharedData();
    // Has to be read before the new step is written, since a refusal goes back to it.
    const int before = player->getGuideTutorialStep();
    m_progress = progress;
    player->setGuideTutorialStep(progress);

    // Sent as they are when there is no reward, or no row for it.
    int type = 2, value = 0;
    if (const TutorialData* row = reward ? TutorialDataManager::getInstance()->getItemByIdx(reward) : nullptr) {
        type = row->reward_type, value = row->reward_value;
        TrackingSDK::getInstance()->setAdjustEvent("Tutorialcomplete", reward);
        TrackingSDK::getInstance()->setFacebookTutorialComplete(reward);
    }
    if (const char* event = eventOf(progress)) TrackingSDK::getInstance()->setAdjustEvent(event, "");

    PlayerRequest r("set_tutorial", Procedure::user, {progress, type, value});
    // Only a step with something waiting in m_next is taken back on refusal; the handler is chosen
    // here, so m_next must be set before this call.
    if (m_next) r.refused({player, [before] { getInstance()->notRewarded(before); }});
    r.send([](int code, Reply* reply) {
        if (code == 0) getInstance()->rewarded(reply);
    });
}

// Goes on at once, without waiting for the reply. Nothing is saved when another tutorial, or none,
// is running.
void GuideTutorialHelper::confirm(int tutorial, int progress) {
    GuideTutorialManager* manager = GuideTutorialManager::getInstance();
    if (!manager->isRunning(tutorial)) return;
    setProgressStep(progress, 0);
    manager->resume();
}

// The totals are in the player's hands already; a new level is announced before the tutorial goes on.
void GuideTutorialHelper::rewarded(Reply*) {
    // m_next is not taken on this path, so it is still there after the pause.
    if (LevelUpManager::getInstance()->getM_bLevelUp()) return GuideTutorialManager::getInstance()->pause();
    takeRwdCallBack()();
}

// The chapter is not over without its reward: its end comes again with the next one that would start. Until then the shop
// is the player's.
void GuideTutorialHelper::notRewarded(int before) {
    // Undoes what was written ahead of the reply: after a refused step from 17 to 18, both copies
    // hold 17 again. Without its m_next the refused reward cannot lead on later.
    m_next = {};
    m_progress = before;
    KivoGameData::sharedData()->setGuideTutorialStep(before);
    GuideTutorialManager::getInstance()->purgeManager();
}

void GuideTutorialHelper::runRewardPopup(int progress, int reward, Callback<> next) {
    const TutorialData* row = TutorialDataManager::getInstance()->getItemByIdx(reward);
    std::string text;
    // Empty lines leave no gap: "A", "" and "B" become "A\nB". Without a row the popup still
    // comes, with no text.
    for (int i = 0; row && i < 3; ++i)
        if (!row->rwd_ment[static_cast<size_t>(i)].empty())
            text += (text.empty() ? "" : "\n") + row->rwd_ment[static_cast<size_t>(i)];
    const auto take = [this, progress, reward, next] {
        m_next = next;
        setProgressStep(progress, reward);
    };
    auto* popup = CommonAlertPopup::create()
                      ->setMessage(text, {0.5f, 0.55f})
                      ->setPositiveButton({next.target(), take})
                      ->show(nullptr, Z::top);
    if (Node* close = popup->element("btn_x")) close->setVisible(false);  // a chapter ends with its reward alone
}
