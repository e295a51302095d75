/*
 * Turns friendship points into a level and its name, and counts today's entries in the messenger's
 * list. The list is created on first use and shared by whoever asks for it.
 */
#include "state/player/PlayerFriends.h"

#include <iterator>

#include "data/StringDefineDataManager.h"
#include "engine/Containers.h"
#include "state/friends/tFriendInfo.h"
#include "state/player/PlayerClock.h"

namespace {

struct Friendship {
    int points;
    const char* name;
};
// Must stay in rising order of points: the last row reached decides, and level - 1 is the index of
// its name. 250 points reach the third row and so level 3. Row 0 is never compared, so negative
// points still give level 1.
constexpr Friendship kFriendships[] = {{0, "SCRIPT_VISIT_NEIGHBORS"},
                                       {100, "SCRIPT_VISIT_FRIENDS"},
                                       {200, "SCRIPT_VISIT_CLOSE_FRIEND"},
                                       {300, "SCRIPT_VISIT_BEST_FRIENDS"}};

}  // namespace

// Pointers obtained earlier from getM_Recommender may be dangling after this.
void PlayerFriends::setM_Recommender(tFriendInfo* record) { m_recommender.reset(record); }

engine::Array* PlayerFriends::messengerFriends() {
    if (!m_messengerFriends) m_messengerFriends = make<engine::Array>();
    return m_messengerFriends;
}

int PlayerFriends::getViralFriendLevel(int points) {
    int level = 1;
    for (int i = 1; i < static_cast<int>(std::size(kFriendships)); ++i)
        if (points >= kFriendships[i].points) level = i + 1;
    return level;
}

std::string PlayerFriends::getViralFriendLevelName(int points) {
    return textOf(kFriendships[getViralFriendLevel(points) - 1].name);
}

int PlayerFriends::getMsgTodayLumoFriends() {
    const std::string& today = PlayerClock::sharedData()->getM_sYYMMDD();
    int count = 0;
    // A row counts with today's date in place 0 and a 1 in place 2; one without these texts is
    // skipped.
    for (const auto& row : messengerFriends()->items()) {
        const auto* items = engine::as<engine::Array>(row);
        const auto* date = items ? items->at<engine::Text>(0) : nullptr;
        const auto* state = items ? items->at<engine::Text>(2) : nullptr;
        if (date && state && state->number() == 1 && date->text() == today) ++count;
    }
    return count;
}
