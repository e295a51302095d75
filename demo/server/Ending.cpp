/*
 * Keeps a shared list of functions: constructing an Ending adds one, and settleAll calls them in
 * the order in which they were added. Such a function can hand what was left over to sendUntaken,
 * which turns it into letters.
 */
#include "server/Ending.h"

#include "server/Reward.h"

namespace demo {
namespace {

// Made at its first use, since global Endings in other files may be constructed before the globals
// of this one.
std::vector<void (*)(Call&)>& endings() {
    static std::vector<void (*)(Call&)> all;
    return all;
}

}  // namespace

Ending::Ending(void (*settle)(Call&)) { endings().push_back(settle); }

void Ending::settleAll(Call& call) {
    for (const auto settle : endings()) settle(call);
}

void sendUntaken(Call& call, const std::string& title, const Prizes& prizes) {
    int64_t gold = 0, experience = 0, gems = 0;
    const auto send = [&](int64_t type, const std::string& value) {
        sendPost(call, type, value, title, "Time was up, but it is yours.");
    };
    for (const auto& [type, value] : prizes)
        switch (type) {
            case goldReward: gold += numberOf(value); break;
            case experienceReward: experience += numberOf(value); break;
            case cashReward: gems += numberOf(value); break;
            default: send(type, value);
        }
    // Gold of 300 and 200 with experience of 50 goes out as one letter, "500,50"; gems always get
    // their own.
    if (gold > 0 && experience > 0) send(friendGiftReward, std::to_string(gold) + "," + std::to_string(experience));
    else if (gold > 0) send(goldReward, std::to_string(gold));
    else if (experience > 0) send(experienceReward, std::to_string(experience));
    if (gems > 0) send(cashReward, std::to_string(gems));
}

}  // namespace demo
