// Researches run for a while and make the shop better until they end.
#include <algorithm>

#include "server/Command.h"

namespace demo {
namespace {

Value& researches(Player& player) {
    Value& rows = player.more["researches"];   // [number, start, end, needed items]
    if (rows.isNull()) rows = list();
    return rows;
}

// The items are spared by a ticket, and what is missing may be bought.
Value start(Call& call) {
    constexpr int64_t cashPerItem = 1;
    const int64_t number = call.number(1);
    const bool buysMissing = call.number(2), withTicket = numberOf(call.request["rdata2"][1]);
    const TableRow& row = call.needRow("Lab_Boost", {{"boost_id", number}});
    call.need(!findRow(researches(call.player), number));
    for (const Value& item : parseJson(row.text("gem")).value_or(list())) {   // [item type, item, count]
        const int type = static_cast<int>(numberOf(item[0]));
        const int64_t id = numberOf(item[1]), count = numberOf(item[2]), held = std::min(count, call.player.count(type, id));
        if (withTicket) continue;
        if (buysMissing) call.pay("cash", (count - held) * cashPerItem);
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
    return list(rows, list());
}

const Commands laboratory{{"research_list", running}, {"research_start", start}};

}  // namespace
}  // namespace demo
