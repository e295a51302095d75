// The orders of an event: Lantern Week comes round every seventh day and lasts until the next one. Three pages; on the
// last one the player chooses how the story ends.
#include <algorithm>
#include <functional>

#include "server/Bonuses.h"
#include "server/Ending.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Each player gets three pages of orders for the week, and a page goes from open to done to
// rewarded. pages makes them at the first request and afterwards returns what is stored. packOrder
// fills single orders and sets the page to done with the last one, and completePage pays for it.
// The third page has no orders until chooseStory replaces it with a full one. endEvent sends by
// post what was earned but not collected, and clears the event; pages relies on that, as it does
// not compare weeks itself.
enum PageColumn { pageId, pageState, pageOrders, pageGold, pageExperience, pageBoxes, pageEnd, pageType, pageStory };
enum OrderColumn { orderKey, orderKind, orderItem, orderCount, orderDone, orderPay, orderExperience, orderCash };
enum State { open, done, rewarded };
enum Type { plain, toChoose, chosen };

// The 0 says that it is not done yet. An order for 10 at level 4 pays 10 * 6 * 5 = 300 gold and 50
// experience, and its cash price is 10. That price is at least 3.
Value order(int64_t key, int64_t kind, int64_t item, int64_t count, int64_t level) {
    return list(key, kind, item, count, 0, count * 6 * (level + 1), count * (level + 1), std::max<int64_t>(3, count));
}

// A small shop is asked for a few of the first goods. A large one bakes for a whole street, and on each page something
// else: what it has learned last comes first.
Value ordersOfGoods(Call& call, int64_t page) {
    constexpr int64_t largeShop = 16, sorts = 3;
    const int64_t level = call.player["level"];
    const bool isLarge = level >= largeShop;
    std::vector<const TableRow*> recipes;
    for (const TableRow& recipe : call.tables.all("recipe"))
        if (recipe.number("lv") == 1 && (isLarge ? findRow(call.player.recipes, recipe.number("RecipeNum")) != nullptr
                                                 : recipe.number("limit_level") <= level))
            recipes.push_back(&recipe);
    // Stable, so that recipes of the same level keep the order of the table. Each page sorts anew,
    // and they must agree on the order to take different parts of it.
    if (isLarge)
        std::ranges::stable_sort(recipes, std::ranges::greater(),
                                 [](const TableRow* recipe) { return recipe->number("limit_level"); });
    // At level 18 the second page asks for 10 * 2 * 16 / 8 = 40 of each, in a small shop for 10.
    // It starts at the fourth recipe, but with only 5 recipes at the third, so that it still gets
    // three.
    const int64_t count = isLarge ? 10 * page * (level - 2) / 8 : 5 * page,
                  first = isLarge ? std::clamp<int64_t>(std::ssize(recipes) - sorts, 0, sorts * (page - 1)) : 0;
    Value orders = list();
    // Whoever has fewer than three recipes gets fewer orders.
    for (int64_t i = first; i < std::min<int64_t>(first + sorts, std::ssize(recipes)); ++i)
        orders.append(order(orders.size(), goods, recipes[i]->number("RecipeNum"), count,
                            recipes[i]->number("limit_level")));
    return orders;
}

Value page(Call& call, int64_t id, int64_t type, const std::vector<int64_t>& materials) {
    // Rounds up to the end of the running week: in the middle of week 2 it gives the start of week
    // 3.
    const int64_t level = call.player["level"], gold = 120 * (level + 1), end = (call.now / kWeek + 1) * kWeek;
    Value orders = type == toChoose ? list() : ordersOfGoods(call, id);
    // The keys go on where the goods have stopped, so each one equals the order's place on the
    // page.
    if (type != toChoose)
        for (const int64_t one : materials) orders.append(order(orders.size(), material, one, 10 * id, 0));
    return list(id, open, orders, gold * id, 20 * (level + 1) * id, list(1, 2), end, type, 0);
}

// Used by post and by completePage, so a page yields the same boxes either way.
constexpr int64_t boxesOfPage[] = {12, 14};

// The next event has pages of its own.
void endEvent(Call& call) {
    Value& event = call.player.more["event"];
    if (!event.isObject() || numberOf(event["week"]) == call.now / kWeek) return;
    Prizes prizes;
    for (const Value& one : event["pages"]) {
        // Open pages have earned nothing, and rewarded ones are paid already.
        if (one[pageState] != done) continue;
        prizes.push_back({goldReward, textOf(one[pageGold])});
        prizes.push_back({experienceReward, textOf(one[pageExperience])});
        for (const int64_t box : boxesOfPage) prizes.push_back({boxReward, writeJson(list(box, 1, 0))});
    }
    sendUntaken(call, "Lantern Week", prizes);
    // Null is the sign for pages to make new ones.
    event = Value();
}

// No command calls endEvent; it is handed over here.
const Ending ending{endEvent};

Value& pages(Call& call) {
    Value& event = call.player.more["event"];
    if (event.isNull()) {
        event["week"] = call.now / kWeek;
        // Made once, so orders and pay keep to the level that the player has now, even if he rises
        // during the week.
        event["pages"] = list(page(call, 1, plain, {1}), page(call, 2, plain, {2}), page(call, 3, toChoose, {}));
    }
    return event["pages"];
}

// For the goods, or for cash in place of what is missing of them.
Value packOrder(Call& call) {
    Value& shown = call.need(findRow(pages(call), call.number(1)));
    // A negative number becomes a huge index here, which isValidIndex then refuses.
    const auto place = static_cast<Json::ArrayIndex>(call.number(2));
    call.need(shown[pageState] == open && shown[pageOrders].isValidIndex(place));
    Value& wish = shown[pageOrders][place];
    call.need(wish[orderDone] == 0);
    const int type = static_cast<int>(numberOf(wish[orderKind]));
    const int64_t item = numberOf(wish[orderItem]), wanted = numberOf(wish[orderCount]);
    const int64_t held = std::min(wanted, call.player.count(type, item));
    const bool pays = call.number(3);
    call.need(pays || held == wanted);
    // Only the missing share is charged: with 4 of 10 held and a price of 10, it is 6 * 10 / 10 =
    // 6. Who chooses to pay gives at least 3, even if little or nothing is missing.
    if (pays) call.pay("cash", std::max<int64_t>(3, (wanted - held) * numberOf(wish[orderCash]) / wanted));
    if (held > 0) call.use(type, item, held);
    wish[orderDone] = 1;
    call.player["gold"] += researchedCount(call, numberOf(wish[orderPay]), orderGold);
    call.player["exp"] += numberOf(wish[orderExperience]);
    // Looks at the orders after this one was marked, so the last order finishes the page.
    if (std::ranges::all_of(shown[pageOrders], [](const Value& one) { return one[orderDone] == 1; }))
        shown[pageState] = done;
    call.allTotals = true;
    return list(pages(call), call.player.inventory);
}

Value completePage(Call& call) {
    Value& shown = call.need(findRow(pages(call), call.number(1)));
    // Together with the next line this lets a page be paid only once.
    call.need(shown[pageState] == done);
    shown[pageState] = rewarded;
    call.player["gold"] += numberOf(shown[pageGold]);
    call.player["exp"] += numberOf(shown[pageExperience]);
    return list(pages(call), list(openBox(call, boxesOfPage[0]), openBox(call, boxesOfPage[1])));
}

Value chooseStory(Call& call) {
    Value& shown = call.need(findRow(pages(call), call.number(1)));
    const TableRow& story = call.needRow("event_order_story", {{"index", call.number(1)}});
    const auto choices = story.numbers("order_select_list");
    // The choice must be on the list of this page's story. It is final, as the new page is of type
    // chosen and does not pass here again.
    call.need(shown[pageType] == toChoose && std::ranges::find(choices, call.number(2)) != choices.end());
    const TableRow& next = call.needRow("event_order_story", {{"index", call.number(2)}});
    shown = page(call, call.number(1), chosen, next.numbers("order_select_mtrl"));
    // After the line above, because page writes a 0 there.
    shown[pageStory] = call.number(2);
    return pages(call);
}

const Commands events{{"eventoslist", [](Call& call) { return pages(call); }},
                      {"eventosmscom", {Is::number, Is::number, Is::flag}, packOrder},
                      {"eventospagecom", {Is::number}, completePage},
                      {"eventosselect", {Is::number, Is::number}, chooseStory}};

}  // namespace
}  // namespace demo
