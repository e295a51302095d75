// Notices, push options and reports for the statistics.
#include "server/Command.h"
#include "server/Guilds.h"

namespace demo {
namespace {

// [picture, link] for each page of the notice board: one is soon closed. It tells what his level has brought.
Value notices(Call& call) {
    const int64_t level = call.player["level"];
    const char* race = isBoxDay(call.now) ? "boxes" : "race";
    const char* page = level < 6 ? "welcome" : level < 10 ? "stall" : level < 20 ? "map" : race;
    return list(list(call.files + "/Notice/" + page + ".png", "none"));
}

// Six kinds of messages; 1 is off.
Value& pushOptions(Player& player) {
    Value& options = player.more["push"];
    if (options.isNull()) options = list(0, 0, 0, 0, 0, 0);
    return options;
}

void savePushOptions(Call& call, int first) {
    Value& options = pushOptions(call.player);
    for (int i = 0; first + i < static_cast<int>(call.data.size()) && i < 6; ++i) options[i] = call.number(first + i);
}

const Commands options{
    {"notice", notices},
    {"noticeinapp", noted},
    {"getpushoption", [](Call& call) { return pushOptions(call.player); }},
    {"savepushtoken", {Is::rest}, [](Call& call) { return savePushOptions(call, 3), list(); }},
    {"setpushoption", {Is::rest}, [](Call& call) { return savePushOptions(call, 1), list(); }},
    {"pushclerkwork", noted},
    {"addplaystepstat", noted},
};

}  // namespace
}  // namespace demo
