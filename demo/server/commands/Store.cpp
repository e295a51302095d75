// What is bought with real money: gems and packages. The demo's store takes none.
#include <algorithm>

#include "server/Clock.h"
#include "server/Packages.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Products are called "zunaen.item.3", the third row of "Cash", and "zunaen.pack.20", the package with this id.
constexpr const char *gems = "zunaen.item.", *pack = "zunaen.pack.";
// Both are values of the column "kind": the first opens a floor when credited, the second is
// counted anew each week.
constexpr const char *floorPackage = "M", *resettable = "J";

Value& boughtPackages(Call& call) {
    Value& bought = call.player.more["packages"];
    if (bought.isNull()) bought = list();
    return bought;
}

// Of a weekly one only this week's count: [id, times, week].
int64_t timesBought(Call& call, const TableRow& package) {
    // The old row stays until the next purchase; it is just not counted. Three bought last week
    // are 0 today, and credit then writes 1 with the new week.
    const Value* count = findRow(boughtPackages(call), package.number("id"));
    const bool isOver = package.text("kind") == resettable && count && numberOf((*count)[2]) != weekOf(call.now);
    return count && !isOver ? numberOf((*count)[1]) : 0;
}

}  // namespace

// "D" has a count for each package in the order of the table, so a row may not be left out. "J"
// has the weekly ones at the place that their "value" names.
Value packageCounters(Call& call) {
    Value counts(Json::objectValue);
    for (const char* kind : {"C", "D", "J"}) counts[kind] = list();
    for (const TableRow& row : call.tables.all("Packages")) {
        counts["D"].append(timesBought(call, row));
        if (row.text("kind") == resettable)
            counts["J"][static_cast<Json::ArrayIndex>(row.number("value"))] = timesBought(call, row);
    }
    for (Value& count : counts["J"])
        if (count.isNull()) count = 0;
    counts["V"] = std::to_string(numberOf(call.player.more["vipEnd"]));
    return counts;
}

// Holds while the end lies after now; in the very second of the end there is no bonus any more.
int64_t vipBonus(const Call& call, const TableRow& wares) {
    return numberOf(call.player.more["vipEnd"]) > call.now ? wares.number("VIP_bonus") : 0;
}

namespace {

void credit(Call& call, const TableRow& package) {
    Player& player = call.player;
    const int64_t id = package.number("id"), limit = package.number("limit");
    // Read before the row is replaced below, which needs it for the new count.
    const int64_t before = timesBought(call, package);
    // A limit of 0 means none.
    call.need(limit == 0 || before < limit);
    // The columns of the table bear the same names as the player's balances.
    for (const char* money : {"gold", "cash", "ap", "ticket", "ticket2"}) player[money] += package.number(money);
    // Comes before the days are added, so a package that starts the membership earns no bonus by
    // its own days.
    player["cash"] += vipBonus(call, package);
    if (const int64_t days = package.number("vip")) prolong(call, player.more["vipEnd"], days);
    if (package.text("kind") == floorPackage) {
        const int64_t value = package.number("value");
        // A value above 100 is the basement, -1; others count from 1, so 2 opens floor 1. A floor
        // that the player already has keeps its size and furniture.
        player.floors.try_emplace(value > 100 ? -1 : static_cast<int>(value) - 1);
    }
    if (const std::string item = package.text("item"); !item.empty())
        sendPost(call, itemReward, "[" + item + "]", package.text("Name"), "With the best wishes of the shop.");
    if (const int64_t piece = package.number("furniture"))
        sendPost(call, furnitureReward, std::to_string(piece), package.text("Name"), "Here is your furniture.");
    // Removed and appended again, so that there is one row for each package.
    removeRow(boughtPackages(call), id);
    boughtPackages(call).append(list(id, before + 1, weekOf(call.now)));
}

// Each order is credited once; "0" stands for none.
Value creditPurchase(Call& call) {
    const std::string order = call.text(4), product = call.text(5);
    call.need(!order.empty() && order != "0");
    // What follows the last dot: "zunaen.item.3" gives 3.
    const int64_t number = numberOf(product.substr(product.rfind('.') + 1));
    Value& credited = call.player.more["creditedOrders"][order];
    // Must be asked before the product is written. An order that comes again is not credited, but
    // gets the same kind of answer, so the game can finish it.
    const bool isNew = credited.isNull();
    credited = product;
    if (product.starts_with(pack)) {
        const TableRow& package = call.needRow("Packages", {{"id", number}});
        if (isNew) credit(call, package);
    } else {
        const auto& products = call.tables.all("Cash");
        // The number comes from the game and counts from 1, so it is checked before it becomes an
        // index.
        call.need(product.starts_with(gems) && number >= 1 && number <= static_cast<int64_t>(products.size()));
        const TableRow& row = products[static_cast<size_t>(number - 1)];
        const int64_t cash = row.number("Cash") + vipBonus(call, row);
        if (isNew) {
            call.player["cash"] += cash;
            call.player.countForBonus("charged", cash);
        }
    }
    call.allTotals = true;
    return list(list(), packageCounters(call));
}

// The game reads all of it as texts.
Value packages(Call& call) {
    constexpr int64_t listPicture = 1, windowPicture = 2;
    Value offers = list();
    int64_t place = 0;
    for (const TableRow& row : call.tables.all("Packages")) {
        const std::string id = row.text("id");
        // The order of the columns is what the game reads by. Without an end the package gets the
        // fallback date, and the column after it says that there is none.
        const Value offer =
            list(pack + id, row.text("Name"), row.text("dollar"), row.text("kind"), row.number("value"),
                 row.number("rank"), row.number("new"), row.number("from", 200101), row.number("to", 991231),
                 row.number("to") != 0, row.number("tab"), row.number("limit"), listPicture, windowPicture, place + 1,
                 place, id, row.number("VIP_bonus"));
        ++place;
        Value& texts = offers.append(list());
        for (const Value& value : offer) texts.append(textOf(value));
    }
    return offers;
}

// Each payment has a key of its own, by which its order is known.
Value newPayment(Call& call) {
    // Kept with the player and counted up, so no key comes twice: "payment-1", then "payment-2".
    Value& payments = call.player.more["payments"];
    payments = numberOf(payments) + 1;
    return list("payment-" + std::to_string(numberOf(payments)));
}

// Both "checkitem" commands lead to the same function, so an order sent by one and then by the
// other is still credited once.
const Commands store{
    {"payitems", packages},
    {"getpaymentkey", newPayment},
    {"checkitem", {Is::text, Is::text, Is::text, Is::text, Is::text}, creditPurchase},
    {"checkitemf", {Is::text, Is::text, Is::text, Is::text, Is::text}, creditPurchase},
    {"checkpayment", noted},
    {"checkpaymentone", noted},
    {"growuppackage", noted},
};

}  // namespace
}  // namespace demo
