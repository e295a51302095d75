#include "server/Pages.h"

#include <algorithm>
#include <map>

#include "server/Neighbours.h"
#include "server/Town.h"

namespace demo {
namespace {

// What heroes can play on this day, and who has done most for his guests since Monday.
std::string inTownToday(Tables& tables, int64_t level, int64_t now) {
    constexpr const char* days[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
    std::string text = std::string(days[weekdayOf(now)]) + " in town!";
    std::string games;
    const auto& rules = tables.all("gameData");
    for (const TableRow& row : tables.all("event_dungeon")) {
        const bool isOpen = !rules.empty() && level >= rules[0].number("Event_Dungeon_Level");
        if (isOpen && row.number("stage") == 0 && isPlayed(row, now)) games += "\n" + row.text("dungeonName");
    }
    if (!games.empty()) text += "\nHeroes play today (Map, Daily):" + games;
    const auto points = [now](const Neighbour& one) { return hasBoard(one) ? orderPoints(one, weekOf(now), now) : 0; };
    const Neighbour& first = *std::ranges::max_element(neighbours(), {}, points);
    if (points(first) > 0) text += "\nMost orders this week: " + first.name + ".";
    return text;
}

}  // namespace

std::string pageAt(const std::string& path, Tables& tables, int64_t level, int64_t now) {
    static const std::map<std::string, std::string> pages = {
        {"/community/forum",
         "The bakers' table\nOtto: \"Who bakes while he sleeps?\"\nLotte: \"Whoever fills his ovens last thing at night.\""},
        {"/community/news", "The town's paper\nSomebody has eaten the weather report. It smelled of butter."},
        {"/community/pictures", "Pictures of the town\nAll of them show Toast. He was in front of everything."},
        {"/community/chat", "The bakers' chat\nEverybody is busy at the oven. Come back at tea time!"},
        {"/store", "Thank you!\nMina reads each kind word aloud to the dough. It rises better."},
    };
    if (path == "/game/webevent/event.php") return inTownToday(tables, level, now);
    const auto page = pages.find(path);
    return page == pages.end() ? "" : page->second;
}

}  // namespace demo
