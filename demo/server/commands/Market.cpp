// Stalls: the player's own, where neighbours buy after a while; theirs; and the travelling merchants.
#include <algorithm>
#include <map>
#include <utility>

#include "server/Neighbours.h"
#include "server/Rooms.h"

namespace demo {
namespace {

enum OfferColumn {
    offerKey, offerKind, offerItem, offerCount, offerPrice, offerBuyer, offerAdvert, offerAdvertTime, offerSlot,
    offerBuyerMember, offerBuyerPhoto, offerPin, offerSince,
};
constexpr int64_t secondsUntilSold = 10 * 60, secondsUntilSoldByAdvert = 3 * 60;   // at the lowest price
constexpr int64_t offersADay = 20;
constexpr int64_t kKeys = 1000;   // of a neighbour's offers: his number, and that of the goods
// An advert stands for an hour. The game lets the next one begin when no more than so much of it is left.
constexpr int64_t secondsOfAdvert = 60 * 60, secondsLeftForNext = 45 * 60;

int bagType(int64_t kind) { return kind <= 5 ? material : static_cast<int>(kind); }

Value& offers(Player& player) {
    Value& offers = player.more["stall"]["offers"];
    if (offers.isNull()) offers = list();
    return offers;
}

struct Prices {
    int64_t least, most;
};
Prices pricesOf(Call& call, int64_t kind, int64_t item) {
    const TableRow& row = kind == goods          ? call.needRow("recipe", {{"RecipeNum", item}, {"lv", 1}})
                          : kind == specialGoods ? call.needRow("SpecialRecipe", {{"No", item}, {"lv", 1}})
                                                 : call.needRow("recipe_mtrl", {{"mtrlNum", item}});
    const int64_t price = row.number("Price");
    return {row.number("trade_min_cost", price), row.number("trade_max_cost", 2 * price)};
}

// The highest price takes four times as long as the lowest, and a heap as long as the armfuls that it is made of.
int64_t secondsToWait(Call& call, const Value& offer) {
    constexpr int64_t longer = 3, armful = 80;
    const int64_t shortest = offer[offerAdvert] == 1 ? secondsUntilSoldByAdvert : secondsUntilSold;
    const Prices prices = pricesOf(call, numberOf(offer[offerKind]), numberOf(offer[offerItem]));
    const int64_t above = std::max<int64_t>(0, numberOf(offer[offerPrice]) - prices.least);
    const int64_t armfuls = (numberOf(offer[offerCount]) + armful - 1) / armful;
    return armfuls * (shortest + longer * shortest * above / std::max<int64_t>(1, prices.most - prices.least));
}

// Whoever walks by buys what has stood there for some time, unless it is kept for somebody who knows a number.
void sellToNeighbours(Call& call) {
    for (Value& offer : offers(call.player)) {
        const int64_t wait = secondsToWait(call, offer);
        if (offer[offerBuyer] != 0 || numberOf(offer[offerPin]) > 0 || numberOf(offer[offerSince]) + wait > call.now)
            continue;
        const Neighbour* buyer =
            passerBy(call.player, numberOf(offer[offerKey]), numberOf(offer[offerSince]) + wait);
        if (!buyer) return;
        offer[offerBuyer] = buyer->id;
        offer[offerBuyerMember] = std::to_string(buyer->id);
        offer[offerAdvert] = 0;   // it has done its work, and the next one is free
    }
}

// What the player's orders still ask for is on the stall of one who can bake it, for as long as the day lasts.
const Value& wantedToday(Call& call) {
    Value& wanted = call.player.more["stall"]["wanted"];
    if (wanted["day"] != dayOf(call.now)) {
        wanted = Value(Json::objectValue);
        wanted["day"] = dayOf(call.now);
        wanted["goods"] = Value(Json::objectValue);
    }
    std::map<int64_t, int64_t> needed;   // by all orders together
    for (const Value& order : std::as_const(call.player.more)["orders"])
        for (const Value& box : order["boxes"]) {
            enum { kind, item, count, state };
            if (box[kind] == goods && box[state] == 0) needed[numberOf(box[item])] += numberOf(box[count]);
        }
    for (const auto& [item, count] : needed)
        if (const int64_t missing = count - call.player.count(goods, item); missing > 0) {
            Value& known = wanted["goods"][std::to_string(item)];
            known = std::max(numberOf(known), missing);
        }
    return wanted["goods"];
}

int64_t batchOf(int64_t now) { return now / (2 * 3600); }

const TableRow& recipeOf(Call& call, int64_t item) { return call.needRow("recipe", {{"RecipeNum", item}, {"lv", 1}}); }

// What a neighbour has heard that the player needs, and some of what he bakes best. Every two hours he has something
// else, and what the player bought is there again. For what an order lacks he asks a little more than a stand brings,
// and less than the order pays; for all else twice as much as a stand, or the player could sell it dearer himself.
Value offersOf(Call& call, const Neighbour& host) {
    constexpr int64_t few = 5, fromHisOven = 3, percentForOrders = 125, percent = 200;
    const int64_t batch = batchOf(call.now);
    Value rows = list();
    const Value& wanted = wantedToday(call);
    const auto offer = [&](int64_t item) {
        const int64_t key = host.id * kKeys + item, count = numberOf(wanted.get(std::to_string(item), few)),
                      price = recipeOf(call, item).number("Price") *
                              (wanted.isMember(std::to_string(item)) ? percentForOrders : percent) / 100;
        const int64_t buyer = call.player.more["bought"][std::to_string(key)] == batch ? call.player.id : 0;
        if (!findRow(rows, key))
            rows.append(list(key, goods, item, count, price, buyer, 0, 0, rows.size(), "", "", 0));
    };
    for (const std::string& item : wanted.getMemberNames())
        if (const Neighbour* baker = bakerOf(call, std::stoll(item)); baker && baker->id == host.id)
            offer(std::stoll(item));
    const std::vector<int64_t>& best = goodsOf(host);
    for (int64_t i = 0; i < fromHisOven; ++i) offer(best[static_cast<size_t>(batch + i) % best.size()]);
    return rows;
}

// How many more things may be offered today.
Value& offersLeft(Call& call) {
    Value& stall = call.player.more["stall"];
    const std::string today = dayOf(call.now);
    if (textOf(stall["day"]) != today) {
        stall["day"] = today;
        stall["left"] = offersADay;
    }
    return stall["left"];
}

void addOffers(Call& call, int64_t count) { offersLeft(call) = numberOf(offersLeft(call)) + count; }

Value stall(Call& call) {
    Value rows = offers(call.player);
    for (Value& row : rows) row.resize(offerSince);
    return list(numberOf(call.player.more["stall"]["level"]), offersLeft(call), rows);
}

Value trade(Call& call, const Value& rows) {
    call.allTotals = true;
    return list(list(0, offersLeft(call), rows, call.player.inventory));
}

Value show(Call& call) {
    if (const Neighbour* host = neighbour(call.number(0))) {
        constexpr int64_t placesAtFirst = 3;
        const Value rows = offersOf(call, *host);
        return list(std::max<int64_t>(0, std::ssize(rows) - placesAtFirst), 0, rows);
    }
    sellToNeighbours(call);
    return stall(call);
}

// The next one needs some patience, or a gem that was paid before.
void advertise(Call& call) {
    Value& paid = call.player.more["stall"]["advert"];
    for (const Value& other : offers(call.player))
        call.need(numberOf(paid) || other[offerAdvert] != 1 ||
                  numberOf(other[offerAdvertTime]) - secondsLeftForNext < call.now + kClocksApart);
    paid = 0;
}

Value offer(Call& call) {
    const int64_t kind = call.number(1), item = call.number(2), count = call.number(3), price = call.number(4);
    call.need(count > 0 && price > 0 && price <= pricesOf(call, kind, item).most && numberOf(offersLeft(call)) > 0);
    for (const Value& other : offers(call.player)) call.need(other[offerSlot] != call.number(6));
    if (call.number(5)) advertise(call);
    call.use(bagType(kind), item, count);
    offers(call.player)
        .append(list(nextKey(offers(call.player)), kind, item, count, price, 0, call.number(5),
                     call.now + secondsOfAdvert, call.number(6), "", "", call.number(9), call.now));
    addOffers(call, -1);
    return trade(call, stall(call)[2]);
}

Value buy(Call& call) {
    const int64_t key = call.number(1);
    const Neighbour& host = needNeighbour(call, key / kKeys);
    Value offers = offersOf(call, host);
    const Value offer = call.need(findRow(offers, key));
    call.need(offer[offerBuyer] == 0);
    call.pay("gold", numberOf(offer[offerPrice]) * numberOf(offer[offerCount]));
    call.player.add(goods, numberOf(offer[offerItem]), numberOf(offer[offerCount]));
    call.player.more["bought"][std::to_string(key)] = batchOf(call.now);
    return trade(call, offersOf(call, host));
}

Value collect(Call& call) {
    const Value sold = call.need(findRow(offers(call.player), call.number(1)));
    call.need(sold[offerBuyer] != 0);
    call.player["gold"] += numberOf(sold[offerPrice]) * numberOf(sold[offerCount]);
    removeRow(offers(call.player), call.number(1));
    call.allTotals = true;
    return stall(call);
}

Value takeBack(Call& call) {
    sellToNeighbours(call);
    const Value offer = call.need(findRow(offers(call.player), call.number(1)));
    call.need(offer[offerBuyer] == 0);
    call.player.add(bagType(numberOf(offer[offerKind])), numberOf(offer[offerItem]), numberOf(offer[offerCount]));
    removeRow(offers(call.player), call.number(1));
    return trade(call, stall(call)[2]);
}

Value buySlot(Call& call) {
    Value& level = call.player.more["stall"]["level"];
    level = numberOf(level) + 1;   // the price stands in the row of the level before, which are counted from 1
    const int64_t price = call.needRow("Trade_slot", {{"level", numberOf(level)}}).number("cash_cost");
    call.need(price > 0 && call.number(2) == price);
    call.pay("cash", price);
    addOffers(call, 1);
    return Value(textOf(level));
}

Value buyMoreOffers(Call& call) {
    const auto& rules = call.tables.all("gameData");
    const int64_t price = rules.empty() ? 1 : rules.front().number("tradeslot_additional_registration", 1);
    call.need(call.number(1) == price);
    call.pay("cash", price);
    addOffers(call, 1);
    call.allTotals = true;
    return list();
}

// What the player needs comes first.
Value adverts(Call& call) {
    const Value wanted = wantedToday(call);
    Value rows = list();
    for (const bool isWanted : {true, false})
        for (const Neighbour& host : neighbours())
            for (const Value& offer : offersOf(call, host)) {
                if (offer[offerBuyer] != 0 || wanted.isMember(textOf(offer[offerItem])) != isWanted) continue;
                rows.append(list("0", std::to_string(host.id), textOf(offer[offerKind]), textOf(offer[offerItem]),
                                 textOf(offer[offerCount]), textOf(offer[offerPrice]), "", std::to_string(host.id), "",
                                 "0"));
            }
    return rows;
}

// The game draws what the merchants bring; the server keeps it for as long as it is fresh.
enum BundleColumn { bundleId, bundleKind, bundleItem, bundleCount, bundleCurrency, bundlePrice, bundleBought };

// The city's takes twice the gold.
bool isFromTheTable(Call& call, const Value& bundle, bool ofTheCity) {
    enum { forGold = 1 };
    const int64_t currency = numberOf(bundle[bundleCurrency]), dearer = ofTheCity && currency == forGold ? 2 : 1;
    return std::ranges::any_of(call.tables.all("Trade_slot_NPCitem"), [&](const TableRow& row) {
        return row.number("item_kind") == numberOf(bundle[bundleKind]) &&
               row.number("item_no") == numberOf(bundle[bundleItem]) &&
               row.number("item_qty") == numberOf(bundle[bundleCount]) && row.number("item_costtype") == currency &&
               row.number("item_cost") * dearer == numberOf(bundle[bundlePrice]);
    });
}

Value& merchant(Call& call, int64_t ofTheCity) { return call.player.more["merchants"][ofTheCity ? "city" : "street"]; }

Value saveBundles(Call& call) {
    Value& offer = merchant(call, call.number(2));
    const bool drawnAnew = call.data.size() > 2;
    call.pay("cash", call.number(3));
    for (const Value& bundle : call.rows(1)) call.need(isFromTheTable(call, bundle, call.number(2)));
    if (drawnAnew || offer.isNull()) offer["since"] = call.now;
    // Never the numbers of those before: whoever still sees these would buy something else.
    int64_t key = nextKey(offer["bundles"]);
    offer["bundles"] = call.rows(1);
    for (Value& bundle : offer["bundles"]) bundle[bundleId] = key++;
    return list();
}

Value buyBundle(Call& call) {
    enum { forGold = 1 };
    Value& bundle = call.need(findRow(merchant(call, call.number(2))["bundles"], call.number(1)));
    call.need(bundle[bundleBought] == 0);
    call.pay(bundle[bundleCurrency] == forGold ? "gold" : "cash", numberOf(bundle[bundlePrice]));
    call.player.add(bagType(numberOf(bundle[bundleKind])), numberOf(bundle[bundleItem]), numberOf(bundle[bundleCount]));
    bundle[bundleBought] = 1;
    call.allTotals = true;
    return list(0, call.player.inventory);
}

// Madame Olive runs errands for whoever has hired her, and rests after each.
constexpr int64_t restAfterErrand = 30 * 60;

Value& olive(Call& call) { return call.player.more["olive"]; }

Value hire(Call& call) {
    enum { hours, unused, price, columns };
    const int64_t option = call.number(1);
    Value& errands = olive(call);
    if (option > 0) {   // 0 only asks
        const auto offers = call.tables.all("gameData").at(0).numbers("CityMerchantBuyingInfo");   // three numbers each
        const auto at = static_cast<size_t>(option - 1) * columns;
        call.need(at + price < offers.size());
        call.pay("cash", offers[at + price]);
        errands["hired"] = std::max(call.now, numberOf(errands["hired"])) + offers[at + hours] * 3600;
    }
    // The game forgets what she has found when it is closed, so she looks again.
    if (errands["found"].isArray() && numberOf(errands["searched"]) < numberOf(call.player.more["entered"]))
        errands["rests"] = errands["found"] = Value();
    const int64_t end = numberOf(errands["hired"]), rests = numberOf(errands["rests"]);
    return list(end > call.now ? end : -1, rests > call.now ? rests : -1);
}

Value search(Call& call) {
    Value& errands = olive(call);
    call.need(numberOf(errands["hired"]) > call.now && numberOf(errands["rests"]) <= call.now);
    const int64_t kind = call.number(1), item = call.number(2);
    const TableRow& row = kind == goods ? call.needRow("recipe", {{"RecipeNum", item}, {"lv", 1}})
                                        : call.needRow("recipe_mtrl", {{"mtrlNum", item}});
    const int64_t least = row.number("trade_min_cost");
    call.need(least > 0);
    Value found = list();
    const int64_t heaps = 1 + item % 3, lacking = numberOf(wantedToday(call).get(std::to_string(item), 0));
    for (int64_t i = 1; i <= heaps; ++i)  // the largest is the cheapest, and fills an order
        found.append(list(i, std::max(5 * i, i == heaps ? lacking : 0), least + heaps - i));
    errands["rests"] = call.now + restAfterErrand;
    errands["searched"] = call.now;
    errands["found"] = list(kind, item, found);
    return list(found, errands["rests"]);
}

Value buyFound(Call& call) {
    enum { kind, item, found };
    enum { key, count, price };
    Value& errands = olive(call);
    call.need(errands["found"].isArray());
    const Value offer = call.need(findRow(errands["found"][found], call.number(1)));
    call.pay("gold", numberOf(offer[count]) * numberOf(offer[price]));
    call.player.add(bagType(numberOf(errands["found"][kind])), numberOf(errands["found"][item]),
                    numberOf(offer[count]));
    errands["found"] = Value();
    call.allTotals = true;
    return list(errands["rests"], list(call.player.inventory));
}

const Commands market{
    {"marketitemlist", show},
    {"saleitemadd",
     {Is::number, Is::number, Is::count, Is::amount, Is::flag, Is::number, Is::text, Is::text, Is::number},
     offer},
    {"buyitem", {Is::number}, buy},
    {"salecomplete", {Is::number}, collect},
    {"returnitem", {Is::number}, takeBack},
    {"buypanel", {Is::number, Is::amount}, buySlot},
    {"addcountbuy", {Is::amount}, buyMoreOffers},
    {"adlist", adverts},
    {"adusecash",
     [](Call& call) {
         call.pay("cash", 1);
         call.player.more["stall"]["advert"] = 1;
         return list();
     }},
    {"npcmarketlist",
     {Is::flag},
     [](Call& call) {
         const Value& offer = merchant(call, call.number(1));
         return offer.isNull() ? list() : list(offer["bundles"], offer["since"]);
     }},
    {"npcmarketsave", {Is::rows, Is::flag, Is::amount}, saveBundles},
    {"npcmarketbuy", {Is::number, Is::flag}, buyBundle},
    {"get_city_shop", {Is::number}, hire},
    {"search_city_shop", {Is::number, Is::number}, search},
    {"buy_city_shop", {Is::number}, buyFound},
};

}  // namespace
}  // namespace demo
