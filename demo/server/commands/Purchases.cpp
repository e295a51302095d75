// What is bought with cash, and cash itself: the demo's store takes no money.
#include <cstdlib>

#include "server/Command.h"

namespace demo {
namespace {

// Products are called "bs101" for the first row of the gold table, and so on.
Value buyGold(Call& call) {
    const auto& offers = call.tables.all("Gold");
    const std::string product = call.text(1);
    const size_t number = product.starts_with("bs10") ? static_cast<size_t>(std::atoi(product.c_str() + 4)) : 0;
    call.need(number >= 1 && number <= offers.size());
    call.pay("cash", offers[number - 1].number("Cash"));
    call.player["gold"] += offers[number - 1].number("Gold");
    call.allTotals = true;
    return list();
}

Value buyExperience(Call& call) {
    const TableRow& row = call.needRow("XP_Shop", {{"No", call.number(1)}});
    call.pay("cash", row.number("Price"));
    call.player["exp"] += row.number("Exp");
    Value& counts = call.player.more["experienceBought"];
    if (counts.isNull()) counts = list();
    Value* count = findRow(counts, call.number(1));
    if (!count) count = &counts.append(list(call.number(1), 0));
    (*count)[1] = numberOf((*count)[1]) + 1;
    return counts;
}

// The host has sold a product, whose name ends in the number of its row. Each order is credited once.
Value creditPurchase(Call& call) {
    const std::string order = call.text(4), product = call.text(5);
    const auto& products = call.tables.all("Cash");
    const int64_t number = numberOf(product.substr(product.rfind('.') + 1));
    call.need(number >= 1 && number <= static_cast<int64_t>(products.size()));
    Value& credited = call.player.more["creditedOrders"][order];
    const TableRow& row = products[static_cast<size_t>(number - 1)];
    if (credited.isNull() || order == "0") {
        const int64_t cash = row.number("TotalCash", row.number("Cash"));
        call.player["cash"] += cash;
        call.player.countForBonus("charged", cash);
    }
    credited = product;
    call.allTotals = true;
    Value packages(Json::objectValue);
    for (const char* none : {"C", "D", "J"}) packages[none] = list();
    return list(list(), packages);
}

// Cash once more, in a nicer box. The game reads all of it as texts.
Value packages(Call& call) {
    constexpr int64_t firstId = 7, tab = 1, often = 99;
    Value packages = list();
    for (const TableRow& product : call.tables.all("Cash")) {
        const int64_t place = packages.size(), number = place + 1;
        const Value row = list("zunaen.item." + std::to_string(number), product.text("Name"), product.text("dollar"), "0",
                               -1, place == 0 ? 1 : 0, place == 0 ? 1 : 0, 200101, 991231, 0, tab, often, "0", "0", number,
                               place, firstId + place, 0);
        Value& texts = packages.append(list());
        for (const Value& value : row) texts.append(textOf(value));
    }
    return packages;
}

Value buyTrashCollector(Call& call) {
    enum { forGold = 1, forCash = 2 };
    const TableRow& row = call.needRow("allcleanItem", {{"no", call.number(1)}});
    const int64_t costType = row.number("costtype");
    call.pay(costType == forCash ? "cash" : "gold", row.number("cost"));
    return list(costType, call.player["cash"], dateText(call.now + row.number("Time")));
}

Value buyStandBuff(Call& call) {
    const TableRow& row = call.needRow("showcasebonus", {{"no", call.number(2)}});
    call.need(call.player.piece(call.number(1)));
    call.pay("cash", row.number("cost"));
    return list(0, call.player["cash"], dateText(call.now + row.number("Time")));
}

const Commands purchases{
    {"buygold", buyGold},
    {"buy_exp", buyExperience},
    {"getpaymentkey", [](Call&) { return Value("demo-payment"); }},
    {"checkitem", creditPurchase},
    {"checkitemf", creditPurchase},
    {"checkpayment", noted},
    {"checkpaymentone", noted},
    {"payitems", packages},
    {"growuppackage", noted},
    {"mpointlist", noted},
    {"webzunacheck", [](Call&) { return Value(""); }},
    {"icon_update", [](Call&) { return list(0, 0); }},
    {"chkfirstpayment", [](Call&) { return list(0); }},    // no offer for the month,
    {"checkspecialitem", [](Call&) { return list(0); }},   // nor for the day
    {"getmonthpay", noted},
    {"checkpresentcash", [](Call&) { return list(0); }},
    {"checkgivecash", [](Call&) { return list(0); }},
    {"buygarbagefinditem", buyTrashCollector},
    {"buyfitembuff", buyStandBuff},
};

}  // namespace
}  // namespace demo
