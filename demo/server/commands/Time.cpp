// The server's clock, and the action points that grow with it.
#include <algorithm>

#include "server/Packages.h"

namespace demo {
namespace {

constexpr int64_t secondsForOne = 300;

// With the timed flag the player asks for what time has brought; else a mini-game gives the points at once.
Value getPoints(Call& call) {
    Player& player = call.player;
    if (!call.number(2)) {
        player["ap"] += call.believe(Player::actionPoints, call.number(1));
        return player.lastApTime;
    }
    const int64_t grown = (call.now - player.lastApTime) / secondsForOne;
    const int64_t room = std::max<int64_t>(0, call.energyLimit() - player["ap"]);
    if (grown > 0) player["ap"] += std::min(grown, room);
    player.lastApTime = grown >= room ? call.now : player.lastApTime + grown * secondsForOne;
    return player.lastApTime;
}

// The offers are numbered from 1, in the order of their table.
Value buyPoints(Call& call) {
    enum { forDungeons = 0 };
    const auto& offers = call.tables.all("ap_shop");
    const int64_t number = call.number(1);
    call.need(number >= 1 && number <= static_cast<int64_t>(offers.size()));
    const TableRow& offer = offers[static_cast<size_t>(number - 1)];
    call.pay("cash", offer.number("Cash"));
    call.player[offer.number("Kind") == forDungeons ? "ap" : "conap"] += offer.number("AP") + vipBonus(call, offer);
    return list(call.player["ap"], call.now);
}

const Commands time{
    {"rdate", [](Call& call) { return list(dateText(call.now)); }},
    {"updateap", [](Call& call) { return list(call.player["ap"], call.player.lastApTime); }},
    {"apget", {Is::count, Is::flag}, getPoints},
    {"apbuy", {Is::number}, buyPoints},
};

}  // namespace
}  // namespace demo
