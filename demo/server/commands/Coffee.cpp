// Coffee machines: brewed like bread, then sold cup by cup like the goods on a stand.
#include "server/Production.h"

namespace demo {
namespace {

// Brews coffee in machines and pays for the cups. Each machine is an entry in the player's data
// that is null while free and holds recipe and cups while in use. brew fills a free one, and
// collect pays and empties it, also for sellAtOnce, which takes gems first.
constexpr int beans = 1;

Value& machine(Call& call) { return call.player.more["coffee"][std::to_string(call.number(1))]; }

Value brew(Call& call) {
    Value& brewing = machine(call);
    const TableRow& row = recipeRow(call, call.number(2), 1);
    // A machine in use is refused before any materials are taken.
    call.need(brewing.isNull() && isBatch(call, row, call.number(3)));
    call.useMaterials(row, "mtrl%d_no", "mtrl%d_qty");
    brewing["recipe"] = call.number(2);
    brewing["cups"] = call.number(3);
    return list(0, call.player.count(material, beans));
}

Value collect(Call& call) {
    Value& sold = machine(call);
    if (sold.isNull()) return list(0, 0);   // a request that comes again
    const TableRow& row = recipeRow(call, numberOf(sold["recipe"]), 1);
    // Gold counts for each cup, experience once for the batch: 20 cups at 5 bring 100 gold.
    const int64_t gold = row.number("Price") * numberOf(sold["cups"]), experience = row.number("Exp");
    call.player["gold"] += gold;
    call.player["exp"] += experience;
    // Null frees the machine for brew and keeps a repeated request from paying twice.
    sold = Value();
    return list(gold, experience);
}

Value sellAtOnce(Call& call) {
    call.pay("cash", call.number(2));
    return collect(call);
}

const Commands coffee{
    {"cstandready", {Is::number, Is::recipe, Is::count, Is::number, Is::count}, brew},
    {"cstandworking", noted},
    {"cstandsell", noted},
    {"cstandcollect", {Is::number}, collect},
    {"cstandbillcollect", {Is::number}, collect},
    {"cstandsellinstant", {Is::number}, collect},
    {"cstandsellpromptly", {Is::number, Is::amount}, sellAtOnce},
};

}  // namespace
}  // namespace demo
