// Researches run for a while and make the shop better until they end.
#include <algorithm>

#include "server/Command.h"

namespace demo {
namespace {

Value& rowsOf(Player& player, const char* name) {
    Value& rows = player.more[name];
    if (rows.isNull()) rows = list();
    return rows;
}
Value& researches(Player& player) { return rowsOf(player, "researches"); }      // [number, start, end, needed items]
Value& tickets(Player& player) { return rowsOf(player, "researchTickets"); }    // [number, count]

void useTicket(Call& call, int64_t number) {
    Value& count = call.need(findRow(tickets(call.player), number))[1];
    call.need(numberOf(count) > 0);
    count = numberOf(count) - 1;
}

// A ticket spares the items, and some researches need one. What is missing may be bought.
Value start(Call& call) {
    const int64_t number = call.number(1);
    const bool buysMissing = call.number(2), withTicket = numberOf(call.request["rdata2"][1]);
    const TableRow& row = call.needRow("Lab_Boost", {{"boost_id", number}});
    call.need(withTicket || row.number("unique") == 0);
    for (const Value& research : researches(call.player)) {   // none that boosts the same may be running
        const bool isOver = numberOf(research[2]) <= call.now;
        call.need(isOver || call.needRow("Lab_Boost", {{"boost_id", numberOf(research[0])}}).number("type") !=
                                row.number("type"));
    }
    if (withTicket) useTicket(call, number);
    for (const Value& item : parseJson(row.text("gem")).value_or(list())) {   // [item type, item, count]
        const int type = static_cast<int>(numberOf(item[0]));
        const int64_t id = numberOf(item[1]), count = numberOf(item[2]),
                      held = std::min(count, call.player.count(type, id));
        if (withTicket) continue;
        if (buysMissing)
            call.pay("cash", (count - held) * call.needRow("recipe_mtrl", {{"mtrlNum", id}}).number("mtrlCash"));
        call.use(type, id, buysMissing ? held : count);
    }
    const Value research = list(number, call.now, call.now + row.number("time") * 3600, list());
    researches(call.player).append(research);
    return list(research[0], research[1], research[2], research[3], call.player.inventory);
}

Value running(Call& call) {
    Value rows = list();
    for (const Value& research : researches(call.player))
        if (numberOf(research[2]) > call.now) rows.append(research);
    researches(call.player) = rows;
    return list(rows, tickets(call.player));
}

const Commands laboratory{{"research_list", running}, {"research_start", {Is::number, Is::flag}, start}};

}  // namespace
}  // namespace demo
