// The oldest commands, which name their fields and whose answers say "OK" under "return".
#include <algorithm>

#include "server/Command.h"

namespace demo {
namespace {

// How dirty the shop has become since the player was here: 100 after a day, which makes him clean it all at once.
Value visit(Call& call) {
    constexpr int64_t fullDay = 24 * 3600;
    Value& last = call.player.more["lastVisit"];
    const int64_t away = last.isNull() ? 0 : call.now - numberOf(last);
    last = call.now;
    call.answer["return"] = "OK";
    Value data(Json::objectValue);
    data["visit_term"] = std::min<int64_t>(100, away * 100 / fullDay);
    data["dt"] = dateText(call.now);
    return data;
}

Value rename(Call& call) {
    const std::string name = textOf(call.request["nickname"]);
    call.need(!name.empty());
    call.player.name = name;
    call.answer["return"] = "OK";
    return list();
}

Value agreed(Call& call) {
    call.answer["return"] = "OK";
    return list();
}

const Commands general{
    {"visitterm", visit},
    {"setusernm", rename},
    {"confirmlevelup", agreed},
    {"getfslot", agreed},
    {"hangerlist", agreed},
};

}  // namespace
}  // namespace demo
