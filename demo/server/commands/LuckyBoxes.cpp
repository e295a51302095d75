// The lucky boxes, and the tickets for real goods that some of them are paid with.
#include <algorithm>
#include <random>

#include "server/Reward.h"

namespace demo {
namespace {

// The kinds of prizes, as give reads them. The cost_type and RewardType of a box and the kinds in
// the bonus table are numbered differently, so they must be translated first.
enum Kind { gold = 1, cash = 2, ingredient = 3, energy = 7, drawTicket = 12, furniture = 15, realTicket = 99 };
constexpr int64_t inRealTickets = 99;                  // among the currencies

Value& listOf(Call& call, const char* name) {
    Value& rows = call.player.more[name];
    if (rows.isNull()) rows = list();
    return rows;
}

// [their end, how many]: the oldest go first.
Value& ticketsOf(Call& call) {
    // A batch that ends in this very second is dropped too. The shortened list is stored before it
    // is returned, so payTickets takes from the player's own batches and not from a copy.
    Value left = list();
    for (const Value& batch : listOf(call, "realTickets"))
        if (numberOf(batch[0]) > call.now) left.append(batch);
    return call.player.more["realTickets"] = left;
}

void payTickets(Call& call, int64_t count) {
    Value& batches = ticketsOf(call);
    while (count > 0) {
        call.need(!batches.empty());
        Value& oldest = batches[0];
        // With batches of 3 and 5 and a cost of 4, the first gives 3 and is removed, and the
        // second gives 1 and keeps 4.
        const int64_t used = std::min(count, numberOf(oldest[1]));
        oldest[1] = numberOf(oldest[1]) - used;
        count -= used;
        if (oldest[1] == 0) batches.removeIndex(0, nullptr);  // another one may end in the same second
    }
}

// What value means depends on the kind: for ingredients and furniture it is the number of the
// item, and count says how many. For the others it is the amount itself, and count is ignored. An
// unknown kind gives nothing.
void give(Call& call, int64_t kind, int64_t value, int64_t count) {
    constexpr int64_t month = 30 * kDay;
    Player& player = call.player;
    switch (kind) {
        case gold: player["gold"] += value; break;
        case cash: player["cash"] += value; break;
        case energy: player["ap"] += value; break;
        case drawTicket: player["ticket"] += value; break;
        case ingredient: player.add(material, value, count); break;
        case furniture: player.owned(value) = numberOf(player.owned(value)) + count; break;
        case realTicket:  // until a midnight, when the game asks for those that are left
            // The division cuts off the part of the day that has passed: a ticket won at noon of
            // day 100 ends when day 131 begins. Later wins never end sooner, so appending keeps
            // the oldest in front.
            listOf(call, "realTickets").append(list((call.now / kDay + 1) * kDay + month, value));
            break;
    }
}

// Whether his shop has a place for one more of its kind. What stands in the attic waits for one already.
bool hasPlaceFor(Call& call, int64_t type) {
    constexpr std::pair<int64_t, const char*> limits[] = {{7, "SPECIAL_RECIPE"}, {8, "CART"}, {13, "BAKERY"},
                                                          {33, "BAKERY_DISPLAY"}, {53, "TASTE_TRY"}};
    const auto kindOf = [&](int64_t one) { return call.tables.find("ShopItems", {{"ObjectNum", one}}).number("Kind"); };
    const int64_t kind = kindOf(type);
    const auto limit = std::ranges::find(limits, kind, [](const auto& one) { return one.first; });
    if (limit == std::end(limits)) return true;
    int64_t held = 0;
    call.player.owned(type);                            // what stands in the shop is counted with the first question
    const Value& owned = call.player.more["owned"];
    for (const std::string& one : owned.getMemberNames())
        if (kindOf(numberOf(one)) == kind) held += numberOf(owned[one]);
    // With a limit of 4, a fourth piece still fits and a fifth does not. Where the table has no
    // number, held + 1 stands in for it, which means no limit.
    return held < call.tables.find("level_cap", {{"level", call.player["level"]}}).number(limit->second, held + 1);
}

const TableRow& draw(Call& call, int64_t box) {
    std::vector<const TableRow*> rows;
    std::vector<double> rates;
    for (const TableRow& row : call.tables.all("LuckyBoxItems"))
        if (row.number("BoxID") == box) {
            rows.push_back(&row);
            rates.push_back(static_cast<double>(row.number("rate")));
        }
    call.need(!rows.empty());
    // Rates are weights and need no fixed sum. If rates are 50, 30 and 20 and the last has no
    // place, the others are drawn with 62.5 and 37.5 percent.
    std::vector<double> useful = rates;
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i]->number("kind") == furniture && !hasPlaceFor(call, rows[i]->number("value"))) useful[i] = 0;
    // If nothing useful is left, the first rates hold, so a box with only such furniture still
    // yields a prize. A distribution cannot be built from zeros alone.
    if (std::ranges::any_of(useful, [](double rate) { return rate > 0; })) rates = useful;
    return *rows[std::discrete_distribution<size_t>(rates.begin(), rates.end())(call.player.luck)];
}

// Those who open many of one kind get more, by post.
void addBonus(Call& call, int64_t box, int64_t opened) {
    // Furniture has its own number in the bonus table and another in the post. Other kinds go to
    // the post unchanged.
    enum { boxFurniture = 3 };
    const TableRow& row = call.tables.find("LuckyBoxBonus", {{"BoxID", box}});
    int bonus = 0;
    for (const int64_t count : {2, 10, 25, 50}) {
        // Counted before the line that skips, so that 2 belongs to Reward_1, 10 to Reward_2, 25 to
        // Reward_3 and 50 to Reward_4.
        ++bonus;
        if (opened != count || row.empty()) continue;
        const std::string name = "Reward_" + std::to_string(bonus);
        const int64_t kind = row.number(name + "_kind");
        sendPost(call, kind == boxFurniture ? int64_t{furnitureReward} : kind, row.text(name + "_qty"), "Lucky you",
                 "You have opened " + std::to_string(opened) + " of these boxes!");
    }
}

Value buy(Call& call) {
    constexpr int64_t countedTo = 50;
    const int64_t no = call.number(1);
    const TableRow& box = call.needRow("LuckyBoxList", {{"No", no}});
    call.need(call.player["level"] >= box.number("Level"));
    call.need(!box.number("VIP_Buy") || numberOf(call.player.more["vipEnd"]) > call.now);
    // The box counts the other currencies one higher than pay does, hence the 1 taken off.
    if (box.number("cost_type") == inRealTickets) payTickets(call, box.number("cost"));
    else call.pay(box.number("cost_type") - 1, box.number("cost"));

    enum GoodsType { goodsGold = 1, goodsEnergy = 5 };
    give(call, box.number("RewardType") == goodsEnergy ? energy : gold, box.number("RewardInfo"), 1);
    const TableRow& prize = draw(call, no);
    const int64_t kind = prize.number("kind"), value = prize.number("value"), count = prize.number("qty", 1);
    give(call, kind, value, count);

    Value& opened = listOf(call, "luckyBoxes");
    Value* log = findRow(opened, no);
    if (!log) log = &opened.append(list(no, 0));
    // The log starts again at 50, but addBonus gets the full number: after 49 it sees 50 and sends
    // the last bonus, while 0 is stored. The next round earns the bonuses again.
    const int64_t times = numberOf((*log)[1]) + 1;
    (*log)[1] = times % countedTo;
    addBonus(call, no, times);
    call.allTotals = true;
    return list(list(kind, value, count));
}

const Commands luckyBoxes{
    {"getgoldkey", noted},
    {"luckyboxbuylog", [](Call& call) { return listOf(call, "luckyBoxes"); }},
    {"luckyboxbuy", {Is::number}, buy},
    {"mpointlist", ticketsOf},
};

}  // namespace
}  // namespace demo
