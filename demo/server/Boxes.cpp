// What comes out of reward boxes: those of orders, dungeons and the shop.
#include <algorithm>
#include <random>

#include "server/Heroes.h"
#include "server/Reward.h"

namespace demo {

namespace {

enum Inside { materialInside = 3, gearInside = 8, heroInside = 11 };

}  // namespace

// The rates are weights, not percentages: rows with 30 and 10 come out in three and in one of four
// draws on average. A box without rows gives an empty static row, so the reference stays valid
// after the return.
const TableRow& drawFromBox(Call& call, int64_t box) {
    static const TableRow nothing;
    std::vector<const TableRow*> rows;
    std::vector<double> rates;
    for (const TableRow& row : call.tables.all("BoxItems"))
        if (row.number("BoxID") == box) {
            rows.push_back(&row);
            // The distribution allows no negative weights.
            rates.push_back(static_cast<double>(std::max<int64_t>(0, row.number("RotaryRate"))));
        }
    return rows.empty() ? nothing
                        : *rows[std::discrete_distribution<size_t>(rates.begin(), rates.end())(call.player.luck)];
}

Value openBox(Call& call, int64_t box) {
    const TableRow& row = drawFromBox(call, box);
    const int64_t kind = row.number("ItemType"), id = row.number("Type1"),
                  count = kind == materialInside ? row.number("Reward_qty", 1) : 1;
    if (kind == materialInside) {
        // Refuses the command when the tables don't know the thing. Its kind tells where it is
        // stored; a row without one counts as material.
        const TableRow& thing = call.needRow("recipe_mtrl", {{"mtrlNum", id}});
        call.player.add(static_cast<int>(thing.number("kind", material)), id, count);
    }
    if (kind == gearInside) obtainGear(call.player, id);
    if (kind == heroInside) recruit(call.player, id);
    return list(kind, id, count);
}

}  // namespace demo
