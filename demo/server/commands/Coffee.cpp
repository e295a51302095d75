// Coffee machines: brewed from the first material, then sold cup by cup like the goods on a stand.
#include "server/Production.h"

namespace demo {
namespace {

constexpr int beans = 1;

Value& machine(Call& call) { return call.player.more["coffee"][std::to_string(call.number(1))]; }

Value brew(Call& call) {
    recipeRow(call, call.number(2), 1);
    call.need(call.number(3) > 0);
    call.use(material, beans, call.number(5));
    Value& brewing = machine(call);
    brewing["recipe"] = call.number(2);
    brewing["cups"] = call.number(3);
    return list(0, call.player.count(material, beans));
}

Value collect(Call& call) {
    Value& sold = machine(call);
    if (sold.isNull()) return list(0, 0);   // a request that comes again
    const TableRow& row = recipeRow(call, numberOf(sold["recipe"]), 1);
    const int64_t gold = row.number("Price") * numberOf(sold["cups"]), experience = row.number("Exp");
    call.player["gold"] += gold;
    call.player["exp"] += experience;
    sold = Value();
    return list(gold, experience);
}

Value sellAtOnce(Call& call) {
    call.pay("cash", call.number(2));
    return collect(call);
}

const Commands coffee{
    {"cstandready", brew},
    {"cstandworking", noted},
    {"cstandsell", noted},
    {"cstandcollect", collect},
    {"cstandbillcollect", collect},
    {"cstandsellinstant", collect},
    {"cstandsellpromptly", sellAtOnce},
};

}  // namespace
}  // namespace demo
