/*
 * Picks the theme that runs now and works out which reward a player's draws lead to next. Events
 * are kept by box, and the draw count set for one decides its current step. Asking for that step
 * may also fold the stored count back into the cycle.
 */
#include "state/mercenary/GachaDataManager.h"

#include <algorithm>

#include "core/Order.h"
#include "state/KivoUtilityTime.h"

const sThemeInfo& GachaDataManager::getUnderwayTheme() const {
    static const sThemeInfo none;
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    // Searches from the back, so of overlapping themes the last listed wins; both end seconds
    // count as running.
    const auto found = std::find_if(themes.rbegin(), themes.rend(),
                                    [now](const sThemeInfo& one) { return one.start <= now && now <= one.end; });
    return found == themes.rend() ? none : *found;
}

void GachaDataManager::AddGachaEventData(GachaEvent event) {
    if (event.subject != 0) m_events.try_emplace(event.subject, std::move(event));
}

const GachaEvent* GachaDataManager::getGachaEventData(int subject) const {
    const auto found = m_events.find(subject);
    return found == m_events.end() ? nullptr : &found->second;
}

void GachaDataManager::updataGacahEventByMyCount(int subject, int draws) {
    if (const auto found = m_events.find(subject); found != m_events.end()) found->second.drawCount = draws;
}

// After the last step the first one comes again.
int GachaDataManager::getCurrentRewardIndex(int subject) {
    const auto found = m_events.find(subject);
    if (found == m_events.end()) return 0;
    GachaEvent& event = found->second;
    // A full cycle itself isn't folded: with a cycle of 10, a count of 10 stays and 23 becomes 3.
    if (event.resetCycle > 0 && event.drawCount > event.resetCycle) event.drawCount %= event.resetCycle;
    int index = 0;
    for (const RewardItem& step : event.rewards) {
        // Steps given at once are passed over but still counted, so the index fits the whole list
        // of rewards.
        if (step.subject != RewardItem::kAtOnce && event.drawCount < step.count) return index;
        ++index;
    }
    return 0;
}

const RewardItem* GachaDataManager::getCurrentRewardItem(int subject) {
    const int index = getCurrentRewardIndex(subject);
    const GachaEvent* event = getGachaEventData(subject);
    return event ? at(event->rewards, index) : nullptr;
}
