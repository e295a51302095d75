// The shop itself: its floors, their size, and the furniture that stands there.
#include "server/Shop.h"

#include <algorithm>

#include "server/Neighbours.h"

namespace demo {
namespace {

enum { notEnough = 12 };   // makes the game leave decoration mode without a change
constexpr int lessonsEnd = 27;

Floor& needFloor(Call& call, int64_t number) {
    const auto floor = call.player.floors.find(static_cast<int>(number));
    call.need(floor != call.player.floors.end());
    return floor->second;
}

Value openFloor(Call& call) {
    const int64_t number = call.number(1);
    call.need(number >= -1 && number <= 2);
    call.player.floors.try_emplace(static_cast<int>(number));
    Value data(Json::objectValue);
    data["openmap"] = number;
    return data;
}

// The first argument names whose shop it is: the player's own or a neighbour's.
Value floorLayout(Call& call) {
    const Neighbour* host = neighbour(call.number(0));
    const Player shop = host ? shopOf(*host, call.now) : call.player;
    const auto floor = shop.floors.find(static_cast<int>(call.number(1)));
    call.need(floor != shop.floors.end());
    Value data(Json::objectValue);
    data["tmap"] = floor->second.tiles;
    data["fmap"] = floor->second.furniture;
    return data;
}

// The game saves the direction of a piece last, but turns it by the value before.
std::string savedFurniture(Call& call, const Value& text) {
    auto rows = parseJson(textOf(text));
    call.need(rows && rows->isArray());
    for (Value& row : *rows) {
        call.need(row.isArray() && row.size() == 7);
        row[5] = row[6];
    }
    return writeJson(*rows);
}

std::string savedTiles(Call& call, const Value& text) {
    const auto rows = parseJson(textOf(text));
    call.need(rows && (rows->isArray() || rows->isNull()));   // the game writes an empty list as null
    return rows->isNull() ? "[]" : writeJson(*rows);
}

void movePieces(Call& call, const Value& moved) {
    if (!moved.isArray()) return;
    for (const Value& row : moved)
        if (Value* piece = call.player.piece(numberOf(row[0]))) {
            (*piece)[pieceX] = numberOf(row[1]);
            (*piece)[pieceY] = numberOf(row[2]);
        }
}

// The second argument tells with what the player pays.
void payForSize(Call& call, const TableRow& row) {
    enum { gold = 1, cash, hearts };
    const int64_t money = call.number(2);
    call.need(money == row.number("price"));
    if (money == gold) call.need(call.player["level"] >= row.number("Level"));
    const char* const name = money == gold ? "gold" : money == cash ? "cash" : "heart";
    call.pay(name, row.number(name));
}

// No more may stand about than he owns. Doors, floors, walls and stairs come with the house.
void needOwned(Call& call) {
    constexpr int64_t ofTheHouse[] = {0, 3, 4, 6};
    std::map<int64_t, int64_t> placed, working;
    const auto count = [&](const std::string& layout) {
        for (const Value& row : parseJson(layout).value_or(list())) ++placed[numberOf(row[2])];
    };
    for (const auto& [number, floor] : call.player.floors) count(floor.furniture);
    count(call.player.farm);
    for (const Value& piece : call.player.pieces) ++working[numberOf(piece[pieceType])];
    for (const auto& all : {placed, working})
        for (const auto& [type, number] : all) {
            const TableRow& item = call.tables.find("ShopItems", {{"ObjectNum", type}});
            if (item.empty() || std::ranges::count(ofTheHouse, item.number("Kind"))) continue;
            call.need(number <= numberOf(call.player.owned(type)), notEnough);
        }
}

Value extendShop(Call& call) {
    const int64_t level = call.number(1);
    Floor& floor = needFloor(call, call.number(6));
    call.player.owned(0);
    call.need(level == floor.level + 1);
    const int64_t number = call.number(6);
    if (number != 0) call.need(level <= needFloor(call, std::max<int64_t>(0, number - 1)).level);
    payForSize(call,
               call.needRow("ShopExtendTable", {{"ShopLevel", level}, {"floor", number < 0 ? number : number + 1}}));
    floor.level = static_cast<int>(level);
    floor.furniture = savedFurniture(call, call.at(3));
    floor.tiles = savedTiles(call, call.at(4));
    movePieces(call, call.at(5));
    needOwned(call);
    return list(level);
}

Value extendFarm(Call& call) {
    const int64_t level = call.number(1);
    call.need(level == call.player.farmLevel + 1);
    payForSize(call, call.needRow("FarmExtendTable", {{"ShopLevel", level}}));
    call.player.farmLevel = static_cast<int>(level);
    return list(level);
}

Value buyDeliveryZone(Call& call) {
    Value& open = call.player.more["zone"];
    const TableRow& zone = call.needRow("riderzone", {{"riderzone", call.number(1)}});
    call.need(call.number(1) == numberOf(open) + 1 && call.player["level"] >= zone.number("unlock_level"));
    call.pay("gold", zone.number("Price"));
    open = call.number(1);
    return list();
}

enum { buying = 1, selling };

// What the deals come to in one currency. Sales bring gold; nothing is bought with money that it has no price in.
int64_t costOf(Call& call, const Value& deals, int currency) {
    enum { gold = 1, hearts = 3 };
    constexpr const char* prices[] = {"Price", "Price_cash", "Price_heart"};
    int64_t cost = 0;
    for (const Value& deal : deals) {
        const int64_t paidIn = numberOf(deal[2]), count = numberOf(deal[3]);
        call.need((deal[1] == buying || deal[1] == selling) && paidIn >= gold && paidIn <= hearts && count > 0);
        if (paidIn != currency) continue;
        const TableRow& item = call.needRow("ShopItems", {{"ObjectNum", numberOf(deal[0])}});
        const int64_t price = item.number(prices[currency - 1]);
        call.need(deal[1] == selling || price > 0);
        cost += count * (deal[1] == buying ? price : currency == gold ? -item.number("Sell") : 0);
    }
    return cost;
}

void trade(Call& call, const Value& deals) {
    for (const Value& deal : deals) {   // [type, buy or sell, currency, count]
        Value& owned = call.player.owned(numberOf(deal[0]));
        owned = numberOf(owned) + (deal[1] == buying ? 1 : -1) * numberOf(deal[3]);
        call.need(numberOf(owned) >= 0, notEnough);
    }
}

// The game knows them by a row without a place.
Value& storedCorners(Player& player) {
    Value& stored = player.more["storedCorners"];
    if (stored.isNull()) stored = list();
    return stored;
}

Value* storedCorner(Player& player, const Value& type) {
    for (Value& corner : storedCorners(player))
        if (corner[pieceType] == type) return &corner;
    return nullptr;
}

// Tables are locked for helpers by a number, which they keep in the attic. There one is like the other.
constexpr int tableKind = 53, tablePin = 3;
Value& storedPins(Player& player) { return player.more["storedPins"]; }

// Else what is on it would be gone. The game refuses it, too, unless an answer is still on its way.
void needIdle(Call& call, int64_t key) {
    constexpr int bench = 7, practice = 217;
    const Value* piece = call.player.piece(key);
    if (!piece) return;
    const int64_t kind = numberOf((*piece)[pieceKind]);
    const bool works = isStand(*piece) || isOven(*piece) || kind == bench || kind == tableKind || kind == practice;
    call.need(!works || numberOf((*piece)[pieceState][0]) < 0, notEnough);
}

void putAway(Player& player, int64_t key) {
    const Value* piece = player.piece(key);
    if (piece && (*piece)[pieceKind] == tableKind && numberOf((*piece)[pieceState][tablePin]) != 0)
        storedPins(player)[textOf((*piece)[pieceType])].append((*piece)[pieceState][tablePin]);
    if (piece && (*piece)[pieceKind] == cornerKind) {
        Value corner = *piece;
        for (const int column : {pieceKey, pieceX, pieceY}) corner[column] = -1;
        if (Value* same = storedCorner(player, corner[pieceType])) *same = corner;
        else storedCorners(player).append(corner);
    }
    removeRow(player.pieces, key);
}

void forgetCorner(Player& player, const Value& type) {
    Value others = list();
    for (const Value& corner : storedCorners(player))
        if (corner[pieceType] != type) others.append(corner);
    storedCorners(player) = others;
}

Value stateOfNew(Call& call, const Value& type, int64_t kind) {
    const TableRow& task = call.tables.find("task_mtrl", {{"furniture_Index", numberOf(type)}});
    if (!task.empty()) return list(task.number("taskNum"), call.now + task.number("time"));   // trees grow at once
    Value state = idleState(kind);
    if (kind == tableKind)
        if (Value& pins = storedPins(call.player)[textOf(type)]; !pins.empty()) pins.removeIndex(0, &state[tablePin]);
    if (const Value* corner = storedCorner(call.player, type)) state[cornerLevel] = (*corner)[pieceState][cornerLevel];
    return state;
}

// A new working piece gets a key, by which all later commands name it.
Value placePieces(Call& call, const Value& added, int floor) {
    constexpr int basement = 101;   // as the answer writes it
    Value rows = list();
    for (const Value& place : added) {   // [type, kind, x, y]
        const int64_t key = nextKey(call.player.pieces);
        call.player.pieces.append(list(std::to_string(key), place[0], place[1], place[2], place[3],
                                       stateOfNew(call, place[0], numberOf(place[1])), -1, 0, 0, 0, floor));
        forgetCorner(call.player, place[0]);
        startCorners(call);
        const Value& state = (*call.player.piece(key))[pieceState];
        rows.append(
            list(key, place[1], place[2], place[3], writeJson(state), floor, 0, 0, floor < 0 ? basement : floor));
    }
    return rows;
}

// All that has changed since decoration mode began, or since its last save.
Value saveDecoration(Call& call) {
    Player& player = call.player;
    const Value& changes = call.at(4);
    call.need(changes.isObject());
    player.owned(0);   // counted before anything changes
    Floor& floor = needFloor(call, call.number(5));
    const bool isGift = call.number(6) != 0;   // of a lesson
    if (isGift) call.need(player.tutorial < lessonsEnd);
    const char* moneys[] = {"gold", "cash", "heart"};
    for (int i = 1; i <= 3; ++i) {   // what was sold may bring more than what was bought
        const int64_t cost = costOf(call, changes["trade"], i);
        call.need(call.number(i) == cost, notEnough);
        if (isGift) continue;
        player[moneys[i - 1]] -= cost;
        call.need(player[moneys[i - 1]] >= 0, notEnough);
    }
    trade(call, changes["trade"]);
    for (const Value& key : changes["fitemout"]) {
        needIdle(call, numberOf(key));
        putAway(player, numberOf(key));
    }
    for (const Value& deal : changes["trade"])
        if (numberOf(player.owned(numberOf(deal[0]))) == 0) {
            forgetCorner(player, deal[0]);
            storedPins(player).removeMember(textOf(deal[0]));
        }
    movePieces(call, changes["fitemmove"]);
    if (changes.isMember("savemap")) floor.furniture = savedFurniture(call, changes["savemap"]);
    if (changes.isMember("savetile")) floor.tiles = savedTiles(call, changes["savetile"]);
    if (changes.isMember("farmsavemap")) player.farm = savedFurniture(call, changes["farmsavemap"]);
    Value placed = placePieces(call, changes["fitemin"], static_cast<int>(call.number(5)));
    needOwned(call);
    return placed;
}

// All that the player owns, also what stands in the shop: the game takes that off.
Value ownedFurniture(Call& call) {
    call.player.owned(0);
    Value rows = list();
    const Value& owned = call.player.more["owned"];
    for (auto type = owned.begin(); type != owned.end(); ++type)
        if (numberOf(*type) > 0) rows.append(list(numberOf(type.name()), *type));
    return rows;
}

const Commands shop{
    {"setmapinfo", {Is::number}, openFloor},
    {"getmapinfo", {Is::number}, floorLayout},
    {"extendmap", {Is::number, Is::currency, Is::text, Is::text, Is::rows, Is::number}, extendShop},
    {"farmextendmap", {Is::number, Is::currency}, extendFarm},
    {"deliveryzonebuy", {Is::number}, buyDeliveryZone},
    {"myshopdp", {Is::balance, Is::balance, Is::balance, Is::changes, Is::number, Is::gift}, saveDecoration},
    {"myitem", ownedFurniture},
    {"mstaradd", [](Call& call) {
         Value& stars = call.player.more["stars"];
         stars = numberOf(stars) + 1;
         return list(stars);
     }},
};

}  // namespace

Value describeShop(const Player& player) {
    Value data(Json::objectValue);
    data["mapsize"] = data["openmap"] = data["openmap_b"] = data["mapsize_b"] = list();
    for (const auto& [number, floor] : player.floors) {
        data[number < 0 ? "openmap_b" : "openmap"].append(number);
        data[number < 0 ? "mapsize_b" : "mapsize"].append(floor.level);
    }
    const Floor& ground = player.floors.at(0);
    data["tmap"] = ground.tiles;
    data["fmap"] = ground.furniture;
    data["farmfmap"] = player.farm;
    data["farmmapsize"] = player.farmLevel;
    data["fitem"] = player.pieces;
    for (const Value& corner : player.more["storedCorners"]) data["fitem"].append(corner);
    data["opendeliveryzone"] = numberOf(player.more["zone"]);
    return data;
}

}  // namespace demo
