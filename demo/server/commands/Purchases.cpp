// What is bought with gems.
#include <cstdlib>

#include "server/Packages.h"

namespace demo {
namespace {

// Products are called "bs101" for the first row of the gold table, and so on.
Value buyGold(Call& call) {
    const auto& offers = call.tables.all("Gold");
    const std::string product = call.text(1);
    // The number starts after the four characters of "bs10", so "bs101" gives 1 and "bs1012" gives
    // 12. Names that begin otherwise give 0, which the next check refuses. A negative number turns
    // into a huge size and fails there too.
    const size_t number = product.starts_with("bs10") ? static_cast<size_t>(std::atoi(product.c_str() + 4)) : 0;
    call.need(number >= 1 && number <= offers.size());
    call.pay("cash", offers[number - 1].number("Cash"));
    call.player["gold"] += offers[number - 1].number("Gold") + vipBonus(call, offers[number - 1]);
    call.allTotals = true;
    return list();
}

Value buyExperience(Call& call) {
    enum { forCash = 2 };
    const TableRow& row = call.needRow("XP_Shop", {{"No", call.number(1)}});
    Value& counts = call.player.more["experienceBought"];
    if (counts.isNull()) counts = list();
    // Each offer has a row [number, times bought], which is added at 0 when it is first asked for.
    Value* count = findRow(counts, call.number(1));
    if (!count) count = &counts.append(list(call.number(1), 0));
    // Number is how often the offer can be bought: with 3 in the table, a fourth purchase is
    // refused before anything is paid.
    call.need(call.player["level"] >= row.number("Level") && numberOf((*count)[1]) < row.number("Number"));
    call.pay(row.number("Money") == forCash ? "cash" : "gold", row.number("Price"));
    call.player["exp"] += row.number("Exp");
    (*count)[1] = numberOf((*count)[1]) + 1;
    return counts;
}

Value buyTrashCollector(Call& call) {
    enum { forGold = 1, forCash = 2 };
    const TableRow& row = call.needRow("allcleanItem", {{"no", call.number(1)}});
    const int64_t costType = row.number("costtype");
    call.pay(costType == forCash ? "cash" : "gold", row.number("cost"));
    // Time is in minutes here, so 30 ends 1800 seconds from now.
    return list(costType, call.player["cash"], dateText(call.now + 60 * row.number("Time")));
}

Value buyStandBuff(Call& call) {
    const TableRow& row = call.needRow("showcasebonus", {{"no", call.number(2)}});
    // The piece only has to exist, and neither its kind nor its state is looked at.
    call.need(call.player.piece(call.number(1)));
    call.pay("cash", row.number("cost"));
    // This table gives Time in seconds, unlike the one for the trash collector, so it is added as
    // it stands.
    return list(0, call.player["cash"], dateText(call.now + row.number("Time")));
}

// Requests answered with a fixed value change nothing for the player.
const Commands purchases{
    {"buygold", {Is::text}, buyGold},
    {"buy_exp", {Is::number}, buyExperience},
    {"webzunacheck", [](Call&) { return Value(""); }},
    {"icon_update", [](Call&) { return list(0, 0); }},
    {"chkfirstpayment", [](Call&) { return list(0); }},    // no offer for the month,
    {"checkspecialitem", [](Call&) { return list(0); }},   // nor for the day
    {"getmonthpay", noted},
    {"checkpresentcash", [](Call&) { return list(0); }},
    {"checkgivecash", [](Call&) { return list(0); }},
    {"buygarbagefinditem", {Is::number}, buyTrashCollector},
    {"buyfitembuff", {Is::piece, Is::number}, buyStandBuff},
};

}  // namespace
}  // namespace demo
