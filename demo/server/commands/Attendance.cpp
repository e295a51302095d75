// The reward for coming back each day. It arrives in the post box.
#include "server/Reward.h"

namespace demo {
namespace {

Value joinedDays(Call& call) {
    enum { settled = 1 };
    return list(numberOf(call.player.more["attendance"]["days"]), settled, 0);
}

Value stamp(Call& call) {
    Value& attendance = call.player.more["attendance"];
    const std::string today = dateText(call.now).substr(0, 6);
    if (attendance["last"] == today) return list();   // a stamp that comes again
    const int64_t type = call.number(1), id = call.number(2), count = call.number(3);
    const std::string value = type == itemReward ? "[" + std::to_string(material) + "," + std::to_string(id) + "," +
                                                       std::to_string(count) + "]"
                                                 : std::to_string(id);
    sendPost(call, type, value, "Welcome back", "Thank you for opening your shop today.");
    attendance["last"] = today;
    attendance["days"] = numberOf(attendance["days"]) + 1;
    return list();
}

const Commands attendance{
    {"dailycnt", joinedDays},
    {"dailycheck", stamp},
    {"rewarddaily", [](Call&) { return list(0, 0); }},
};

}  // namespace
}  // namespace demo
