#pragma once

#include "server/Command.h"

// Much ends with time: a day's tasks, a week in the arena, a sheet of the guild's orders. What the player had reached
// by then and not taken is his all the same, and comes by post. Each family tells how it ends, in its file:
//
//     void endDay(Call& call) { if (isOver(call)) sendUntaken(call, "Tasks of the day", {{goldReward, "300"}}); }
//     const Ending tasks{endDay};
namespace demo {

class Ending {
public:
    explicit Ending(void (*settle)(Call&));
    static void settleAll(Call& call);   // before each command: whatever he asks, nothing is older than now
};

// As letters name them, see Reward.h.
struct Prize {
    int64_t type;
    std::string value;
};
using Prizes = std::vector<Prize>;

// In as few letters as can be: gold and experience come together.
void sendUntaken(Call& call, const std::string& title, const Prizes& prizes);

}  // namespace demo
